using System.Numerics;

namespace Veloria.Engine.Figures;

// Hair is a cap with single locks over its edge, and what the cut adds: tails, buns, braids.
partial class Figure
{
    protected Paint hairPaint, lockPaint;

    /// <summary>How far the hair stands off the head.</summary>
    float cap = 1.08f;

    /// <summary>Hats flatten what stands up.</summary>
    bool Covered =>
        look.Headdress is Headdress.WizardHat or Headdress.StrawHat or Headdress.TopHat or Headdress.Tricorne or Headdress.Cap or Headdress.Hood
        or Headdress.Helmet or Headdress.HornedHelmet or Headdress.Bandana;

    /// <summary>Close hats lie right on the hair.</summary>
    bool Pressed => look.Headdress is Headdress.Cap or Headdress.Hood or Headdress.Helmet or Headdress.HornedHelmet or Headdress.Bandana;

    protected void HairOnHead()
    {
        mesh.Bone = skull;
        var colour = look.HairColour;
        hairPaint = palette.Run(Color.Lerp(colour, Color.White, 0.1f), colour);
        lockPaint = palette.Run(Color.Lerp(colour, Color.White, 0.06f), Shade(colour, 0.86f));
        mesh.Paint = hairPaint;
        switch (look.Hair)
        {
            case Hair.Bald:
                break;
            case Hair.Short:
                Cap(34, -8, -34);
                Fringe([-52, -30, -8, 14, 36, 56], 14, 16, 9);
                Nape(-36, 6);
                if (!Covered) Lock(10, 80, -50, 62, 8, 6, 1.06f, 1.22f);
                break;
            case Hair.Bob:
                Cap(32, -30, -48, look.Headdress == Headdress.Hood ? 1.08f : 1.12f);
                Fringe([-50, -30, -10, 10, 30, 50], 10, 4, 12);
                if (look.Headdress == Headdress.Hood) break; // the rest would come through its cloth
                foreach (var side in Sides) Lock(side * 64, 20, side * 58, -50, 13, 8, 1.08f, 1.12f);
                Nape(-52, -4, 1.1f);
                break;
            case Hair.Bowl:
                mesh.Surface(20, 5, (u, v) =>
                {
                    var around = (u - 0.5f) * 360;
                    var edge = MathF.Abs(around) < 70 ? 6 : -16;
                    return v > 0.95f ? head.On(around, edge + 3, 0.98f) : head.On(around, 90 - v / 0.8f * (90 - edge), 1.07f + 0.09f * v);
                });
                break;
            case Hair.Long:
                Cap(34, -14, -40);
                Fringe([-50, -26, -6, 12, 34, 52], 12, 8, 11);
                Fall(neck * 0.42f, 1);
                foreach (var side in Sides) SideLock(side, neck * 0.72f, 6.5f);
                break;
            case Hair.Mane:
                Cap(34, -20, -45, 1.12f);
                Fringe([-46, -22, 2, 26, 48], 14, 14, 12);
                Fall(neck * 0.58f, 1.3f);
                foreach (var side in Sides)
                    for (var i = 0; i < 4; i++) Lock(side * (70 + i * 26), 42 - i * 14, side * (92 + i * 20), -14 - i * 12, 15, 9, 1.1f, 1.42f);
                break;
            case Hair.Spiky:
                Cap(34, -6, -34);
                Fringe([-48, -24, 0, 24, 48], 14, 12, 10);
                for (var i = 0; i < 9; i++)
                {
                    var around = i * 40 + 20;
                    if (!Covered || MathF.Abs(around - 180) < 90) Spike(around, Covered ? -8 : 42 - i % 2 * 22, 15, 1.46f);
                }
                if (!Covered) Spike(0, 74, 15, 1.4f);
                break;
            case Hair.Swept:
                Cap(40, -8, -36);
                for (var i = 0; i < 6; i++) Lock(-52 + i * 20, 34 + i * 4, 62 + i * 12, 40 - i * 11, 13, 8, 1.07f, Covered ? 1.08f : 1.26f);
                Lock(-40, 44, -58, -4, 10, 6, 1.05f, 1.1f);
                Nape(-36, 6);
                break;
            case Hair.Ponytail:
                Cap(34, -10, -30);
                Fringe([-50, -30, -8, 16, 40], 12, 12, 10);
                foreach (var side in Sides) SideLock(side, neck * 0.98f, 4.5f);
                Tail(180, Covered ? 0 : 34, 1.05f, 13, neck * 0.62f, 0.9f);
                break;
            case Hair.TwinTails:
                Cap(32, -8, -28);
                Fringe([-50, -26, -4, 20, 44], 10, 10, 11);
                foreach (var side in Sides) Tail(side * 104, Covered ? -4 : 22, 1.04f, 12, neck * 0.52f, 1.4f);
                break;
            case Hair.Bun:
                Cap(38, -6, -34);
                Parting();
                Bunch(180, 34, 17);
                break;
            case Hair.TwoBuns:
                Cap(32, -8, -34);
                Fringe([-48, -24, 0, 24, 48], 10, 6, 11);
                foreach (var side in Sides) Bunch(side * 78, 50, 15);
                break;
            case Hair.Topknot:
                Cap(44, 0, -30);
                Parting();
                Bunch(180, 78, 10);
                if (!Covered) Spike(180, 84, 9, 1.75f);
                break;
            case Hair.Curls:
                Cap(32, -20, -42, 1.06f);
                Curls();
                break;
            case Hair.Braid:
                Cap(38, -10, -34);
                Fringe([-44, -16, 18, 46], 14, 10, 11);
                Braid(1, 98);
                break;
            case Hair.TwinBraids:
                Cap(34, -10, -34);
                Parting();
                foreach (var side in Sides) Braid(side, 92);
                break;
            case Hair.Mohawk:
                var shaved = Color.Lerp(look.Skin, look.HairColour, 0.35f);
                mesh.Paint = palette.Flat(shaved);
                Cap(40, 6, -26, 1.015f);
                mesh.Paint = lockPaint;
                if (Covered) { Spike(180, 4, 12, 1.5f); break; }
                for (var i = 0; i < 6; i++)
                {
                    var up = 48 + i * 27f;
                    var (around, over) = up > 90 ? (180f, 180 - up) : (0f, up);
                    Spike(around, over, 12, i is 0 or 5 ? 1.35f : 1.52f, lean: 14);
                }
                break;
        }
    }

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
