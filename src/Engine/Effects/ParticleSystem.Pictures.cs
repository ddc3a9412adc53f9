/*
 * Turns the living particles into coloured quads, four corners each, as the last step of a frame,
 * after flight and births. Draw only reads the particles: from the part of life gone by it takes
 * size, colour and sheet cell, then builds a centre and two half axes from the object's basis or
 * the screen. Quads follow the order of the array, which decides what lies on top.
 */
using System.Numerics;

namespace Veloria.Engine;

partial class ParticleSystem
{
    /// <summary>The ground is seen edge on; what lies or circles there is drawn as if from a little above.</summary>
    const float Flatness = 0.3f;

    void Draw(in ViewBasis basis)
    {
        if (living == 0) return;
        var pictures = Pictures;
        var window = basis.Nearer.X == 0;
        var right = window ? Vector3.UnitX : Vector3.UnitZ;
        var up = Vector3.UnitY;
        var shift = basis.Nearer * nearer;
        var grown = new Vector3(basis.Scale, 1);
        Quads.Reserve(particles.Length * 4);
        var corners = Quads.Grow(living * 4);
        for (var i = 0; i < living; i++)
        {
            ref readonly var particle = ref particles[i];
            var part = particle.Life > 0 ? particle.Age / particle.Life : particle.Age % 1;
            // The index was drawn at birth, so it is held inside the list as it is now.
            var picture = pictures[Math.Min(particle.Picture, pictures.Length - 1)];
            var wide = particle.Size * (size?.Evaluate(part) ?? 1) / 2;
            // Both are half measures. With a size of 20, no curves, a height of 1 and a picture of
            // 40 by 20, wide is 10 and high is 5.
            var high = (tall == null ? wide : particle.Size * tall.Evaluate(part) / 2) * height * (picture.Size.X > 0
                ? picture.Size.Y / picture.Size.X : 1);

            // Those left behind already hold world places sorted by Flat, so the object's basis
            // must not touch them again. For the others depth becomes a drop on the screen.
            var centre = leftBehind ? right * particle.At.X + up * particle.At.Y + basis.Nearer * particle.At.Z
                : basis.Place((particle.At with { Y = particle.At.Y - particle.At.Z * Flatness }) * grown);
            var (ahead, rise) = facing == ParticleFacing.Object ? (basis.Forward, basis.Up) : (right, up);
            var turn = particle.Turn;
            if (facing == ParticleFacing.Way)
            {
                var way = leftBehind ? right * particle.Way.X + up * particle.Way.Y : basis.Way(particle.Way * grown);
                // Flying straight up gives 90 degrees, which turns the picture's ahead to up.
                turn += MathF.Atan2(way.Y, Vector3.Dot(way, right)) * (180 / MathF.PI);
            }
            if (turn != 0)
            {
                var (sin, cos) = MathF.SinCos(turn * (MathF.PI / 180));
                (ahead, rise) = (ahead * cos + rise * sin, rise * cos - ahead * sin);
            }
            // Only after the turn, so that a spinning picture turns within the ground and isn't a
            // squashed one that tumbles.
            if (facing == ParticleFacing.Ground) (ahead, rise) = (Flatten(ahead), Flatten(rise));
            ahead *= wide;
            rise *= high;
            centre += shift;

            var color = Between(colors, part) * tint;
            if (alpha != null) color = color.With(color.A * alpha.Evaluate(part));
            var shade = color.Packed;
            var (from, to) = CellOf(picture, particle.Cell, part);
            var four = corners.Slice(i * 4, 4);
            four[0] = new(centre - ahead + rise, from, shade);
            four[1] = new(centre + ahead + rise, new(to.X, from.Y), shade);
            four[2] = new(centre + ahead - rise, to, shade);
            four[3] = new(centre - ahead - rise, new(from.X, to.Y), shade);
        }
    }

    static Vector3 Flatten(Vector3 way) => way with { Y = way.Y * Flatness };

    (Vector2 From, Vector2 To) CellOf(AtlasSprite picture, float drawn, float part)
    {
        var all = (int)(cells.X * cells.Y);
        if (all <= 1) return (picture.From, picture.To);
        // On a sheet of 4 by 2 with one round, part 0.7 gives cell 5: column 1, row 1, counted
        // from 0. The limit keeps a draw of exactly 1 on the sheet.
        var cell = Math.Min((int)((cellRounds > 0 ? part * cellRounds % 1 : drawn) * all), all - 1);
        var size = (picture.To - picture.From) / cells;
        var from = picture.From + size * new Vector2(cell % (int)cells.X, cell / (int)cells.X);
        return (from, from + size);
    }
}
