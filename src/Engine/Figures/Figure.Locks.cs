using System.Numerics;

namespace Veloria.Engine.Figures;

// What the cuts of hair are made of.
partial class Figure
{
    /// <summary>Hair close to the skull: its edge lies at these heights in front, at the temples and behind.</summary>
    void Cap(float front, float temple, float back, float grow = 1.08f)
    {
        cap = grow;
        // What curls or a hat hide may be coarse.
        var (columns, rows) = look.Hair == Hair.Curls ? (12, 6) : Covered ? (16, 6) : (18, 7);
        mesh.Surface(columns, rows, (u, v) =>
        {
            var around = (u - 0.5f) * 360;
            var away = MathF.Abs(around);
            var edge = away < 75 ? front + (temple - front) * Smooth((away - 35) / 40) : temple + (back - temple) * Smooth((away - 75) / 50);
            return v > 0.95f ? head.On(around, edge + 2, 0.97f) : head.On(around, 90 - v * rows / (rows - 1f) * (90 - edge), grow);
        });
        mesh.Paint = lockPaint;
    }

    /// <summary>A pointed lock over the head from one place to another; the last two numbers are how far it stands off.</summary>
    protected void Lock(float around, float up, float toAround, float toUp, float wide, float thick, float grow, float tipGrow)
    {
        var rings = new Ring[5];
        for (var i = 0; i < rings.Length; i++)
        {
            var t = i / 4f;
            var bend = MathF.Sin(t * MathF.PI) * 0.05f;
            var width = i == 4 ? 0 : (i == 0 ? 0.7f : 1.05f - t * t * 0.85f);
            var at = up + (toUp - up) * t;
            var off = grow + (tipGrow - grow) * t * t + bend;
            if (Pressed && at > 10) off = MathF.Min(off, 1.03f);
            rings[i] = new(head.On(around + (toAround - around) * t * (0.6f + 0.4f * t), at, off), wide * width * 0.5f, thick * width * 0.5f);
        }
        mesh.Tube(3, HeadShape.Out((around + toAround) / 2, (up + toUp) / 2), rings, Ridge);
    }

    /// <summary>A strand's cut: one edge outside, flat towards the head.</summary>
    protected static Vector2 Ridge(float u) => ((int)MathF.Round(u * 3) % 3) switch { 0 => new(-1, -0.4f), 1 => new(0, 1), _ => new(1, -0.4f) };

    /// <summary>Locks over the brow: they start at the hairline and end at these heights, the middle ones higher.</summary>
    void Fringe(ReadOnlySpan<float> arounds, float ends, float sweep, float wide)
    {
        for (var i = 0; i < arounds.Length; i++)
        {
            var around = arounds[i];
            var low = ends - MathF.Abs(around) * 0.34f + (i % 2 == 0 ? -4 : 3);
            Lock(around * 0.8f, 52, around + sweep * 0.5f, low, wide * 1.7f * head.Radius / 42, 8, cap - 0.05f, cap + 0.03f);
        }
    }

    /// <summary>Short points at the back of the neck and before the ears.</summary>
    void Nape(float low, float sweep, float grow = 1.06f)
    {
        foreach (var side in Sides)
        {
            Lock(side * 74, 18, side * 70, -22, 9, 6, 1.05f, 1.06f);
            Lock(side * 116, -8, side * (116 + sweep), low - 8, 16, 8, grow, grow + 0.08f);
            Lock(side * 152, -12, side * (150 + sweep), low - 10, 16, 8, grow, grow + 0.1f);
        }
    }

    /// <summary>Hair drawn from a parting to both sides of the brow.</summary>
    void Parting()
    {
        foreach (var side in Sides)
        {
            Lock(side * 2, 66, side * 64, 4, 20, 8, 1.05f, 1.08f);
            Lock(side * 14, 70, side * 82, -10, 20, 8, 1.05f, 1.08f);
        }
    }

    protected void Spike(float around, float up, float wide, float reach, float lean = 0)
    {
        var foot = head.On(around, up, 0.98f);
        var tip = head.On(around, up + (around is 0 ? lean : -lean), reach);
        var middle = Vector3.Lerp(foot, tip, 0.5f) + new Vector3(0, 2, 0);
        mesh.Tube(5, Vector3.UnitX, [new(foot, wide * 0.62f, wide * 0.62f), new(middle, wide * 0.4f, wide * 0.4f), new(tip, 0, 0)]);
    }

    protected void Bunch(float around, float up, float radius)
    {
        var at = head.On(around, up, 1.1f) + HeadShape.Out(around, up) * (radius * 0.5f);
        mesh.Ball(at, new(radius, radius * 0.92f, radius), 9, 6);
        mesh.Paint = palette.Flat(trim);
        mesh.Hoop(head.On(around, up, 1.1f), HeadShape.Out(around, up), radius * 0.62f, 2.6f, 9);
        mesh.Paint = lockPaint;
    }

    /// <summary>A tail bound at a place on the head that swings freely.</summary>
    void Tail(float around, float up, float grow, float wide, float low, float aside)
    {
        var foot = head.On(around, up, grow);
        var out1 = HeadShape.Out(around, up);
        var top = foot + out1 * wide * 1.1f;
        var end = new Vector3(top.X + out1.X * 10 * aside, low, top.Z + out1.Z * 12);
        var bone = Loose($"Tail {sways.Count}", skull, foot, Vector3.Lerp(top, end, 0.7f), 0.8f);
        mesh.Bone = bone;
        mesh.Tube(6, Vector3.UnitZ,
            [
                new(foot - out1 * 3, 0, 0, skull), new(foot, wide * 0.42f, wide * 0.42f, Joint.Between(skull, bone, 0.5f)),
                new(top + new Vector3(0, wide * 0.25f, 0), wide * 0.85f, wide * 0.85f),
                new(Vector3.Lerp(top, end, 0.4f) + new Vector3(out1.X, 0, out1.Z) * 5, wide, wide),
                new(Vector3.Lerp(top, end, 0.75f), wide * 0.72f, wide * 0.72f), new(end, 0, 0),
            ]);
        mesh.Bone = skull;
        mesh.Paint = palette.Flat(trim);
        mesh.Hoop(foot + out1 * 2, out1, wide * 0.5f, 2.8f, 8);
        mesh.Paint = lockPaint;
    }

    /// <summary>Long hair down the back.</summary>
    protected void Fall(float low, float full)
    {
        var top = head.On(180, 10, 0.75f);
        var bone = Loose("Hair", skull, new(0, neck + 6, -head.Radius * 0.6f), new(0, low, -head.Radius * 0.9f), 1.2f);
        var wide = head.Radius * 0.92f * (0.9f + full * 0.12f);
        mesh.Tube(10, Vector3.UnitZ,
            [
                new(top + new Vector3(0, 8, 4), 0, 0, skull), new(top, wide * 0.7f, 10, skull),
                new(new(0, neck + 8, -head.Radius * 0.66f), wide, 15 * full, Joint.Between(skull, bone, 0.4f)),
                new(new(0, (neck + low) / 2 + 6, -head.Radius * 0.74f), wide * 0.94f, 13 * full, bone),
                new(new(0, low + 9, -head.Radius * 0.8f), wide * 0.72f, 9, bone), new(new(0, low, -head.Radius * 0.84f), 0, 0, bone),
            ],
            // Waves, so that it reads as strands.
            u => new Vector2(MathF.Sin((u - 0.5f) * MathF.Tau),
                MathF.Cos((u - 0.5f) * MathF.Tau)) * ((int)MathF.Round(u * 10) % 2 == 0 ? 1.06f : 0.9f));
    }

    /// <summary>A strand before the ear that hangs down to a height.</summary>
    void SideLock(float side, float low, float wide)
    {
        var top = head.On(side * 66, 26, 1.04f);
        var middle = head.On(side * 66, -28, 1.1f);
        mesh.Tube(4, HeadShape.Out(side * 66, 0), [new(top, wide * 0.6f, 3), new(head.On(side * 70, 0, 1.08f), wide, 4),
            new(middle, wide, 4), new(new(middle.X * 0.96f, MathF.Min(low, middle.Y - 6), middle.Z), 0, 0)]);
    }

    protected void Curls()
    {
        ReadOnlySpan<(float Around, float Up, float Size)> places =
        [
            (-38, 38, 16), (-2, 44, 17), (34, 40, 16), (-74, 20, 17), (72, 20, 17), (-92, -14, 16), (92, -14, 16), (-40, 74, 19),
            (50, 74, 19), (-112, 44, 19), (112, 44, 19),
            (-136, -20, 18), (136, -20, 18), (180, 30, 20),
        ];
        foreach (var (around, up, size) in places)
            if (!Covered || up < 25) mesh.Ball(head.On(around, up, 1.05f), new(size * head.Radius / 42), 6, 5);
    }

    /// <summary>A braid that lies over the shoulder.</summary>
    void Braid(float side, float around)
    {
        var foot = head.On(side * around, -30, 1);
        var low = neck * 0.6f;
        var tip = new Vector3(side * (shoulders + 7), low, 13);
        var bone = Loose($"Braid {Letter(side)}", skull, foot, tip, 1.6f);
        mesh.Bone = bone;
        for (var i = 0; i < 6; i++)
        {
            var t = i / 5f;
            var at = Vector3.Lerp(foot, tip, t) + new Vector3(side * MathF.Sin(t * MathF.PI) * 8, 0, MathF.Sin(t * MathF.PI) * 5);
            mesh.Ball(at, new(8.6f - t * 2, 7, 8 - t * 1.6f), 5, 4);
        }
        mesh.Tube(5, new Ring(tip + new Vector3(0, -4, 0), 3.4f, 3.4f), new(tip + new Vector3(0, -9, 0), 5.5f, 5.5f),
            new(tip + new Vector3(0, -16, 0), 0, 0));
        mesh.Paint = palette.Flat(trim);
        mesh.Ball(tip + new Vector3(0, -7, 0), new(6.4f, 3, 6.4f), 6, 3);
        mesh.Paint = lockPaint;
        mesh.Bone = skull;
    }
}
