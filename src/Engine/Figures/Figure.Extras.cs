using System.Numerics;

namespace Veloria.Engine.Figures;

// What hangs on the body: capes, bags, wings, tails.
partial class Figure
{
    protected void Extras()
    {
        if (look.Has(Extra.Cape)) Cape();
        mesh.Bone = chest;
        if (look.Has(Extra.Scarf)) Scarf();
        if (look.Has(Extra.Beard)) Beard();
        if (look.Has(Extra.Backpack)) Backpack();
        if (look.Has(Extra.Quiver)) Quiver();
        if (look.Has(Extra.Banner)) Banner();
        if (look.Has(Extra.Ring))
        {
            mesh.Paint = palette.Flat(Color.Lerp(gold, trim, 0.25f), 0.4f);
            mesh.Hoop(new(0, neck * 0.98f, back.Z - 14), Vector3.Normalize(new(0, 0.12f, 1)), 50, 3.6f, 18, 4);
        }
        if (look.Has(Extra.Shell))
        {
            mesh.Place = Matrix4x4.CreateRotationX(-0.12f) * Matrix4x4.CreateTranslation(back + new Vector3(0, -2, -5));
            mesh.Paint = palette.Flat(gold);
            mesh.Ball(new(0, 0, 1), new(30, 34, 6), 12, 4);
            mesh.Paint = palette.Run(Color.Lerp(trim, cream, 0.3f), Shade(trim, 0.9f));
            mesh.Ball(new(0, 0, -2), new(27, 31, 17), 10, 7);
            mesh.Place = Matrix4x4.Identity;
        }
        foreach (var side in Sides)
            if (look.Has(AnyWings)) Wing(side);
        if (look.Has(Extra.TailCat)) TailBehind([5, 5, 4.6f, 4, 0], 50, 34, look.HairColour, look.HairColour);
        if (look.Has(Extra.TailFox)) TailBehind([4, 9, 14, 11, 0], 46, 20, look.HairColour, cream);
        if (look.Has(Extra.TailDragon)) TailBehind([13, 11, 8, 5, 0], 64, -14, Color.Lerp(cloth, trim, 0.3f), trim);
    }

    protected virtual void Cape()
    {
        var colour = look.Colour2;
        var top = new Vector3(0, shoulder + 3, -9 * girth);
        var low = neck * 0.2f;
        var bone = Loose("Cape", chest, top, new(0, low + 10, -20), 0.9f);
        mesh.Paint = palette.Run(colour, Shade(colour, 0.82f));
        var wide = shoulders + 4;
        // A crescent around the back, outside and inside.
        static Vector2 Cut(float u)
        {
            var i = (int)MathF.Round(u * 16) % 16;
            var turn = ((i < 8 ? i : 15 - i) / 7f - 0.5f) * 3.3f;
            return new Vector2(MathF.Sin(turn), -MathF.Cos(turn)) * (i < 8 ? 1 : 0.9f);
        }
        mesh.Tube(16, Vector3.UnitZ,
            [
                new(new(0, neck - 4, -1), 9, 8, chest), new(new(0, shoulder + 1, -1), wide, 14 * girth, chest),
                new(new(0, (shoulder + low) * 0.56f, -5), wide + 6, 18 * girth, Joint.Between(chest, bone, 0.6f)),
                new(new(0, low, -9), wide + 14, 23 * girth, bone),
            ], Cut);
        mesh.Paint = palette.Flat(gold);
        mesh.Bone = chest;
        mesh.Ball(new(0, neck - 7, 10 * girth), new(4.6f, 4.6f, 3), 7, 4);
    }

    void Scarf()
    {
        var colour = look.Has(Extra.Cape) || look.Body == Body.Poncho
            ? trim
            : Color.Lerp(trim, new(0.9f, 0.3f, 0.28f), look.Colour2 is { R: > 0.9f, G: > 0.85f } ? 0.8f : 0);
        mesh.Bone = chest;
        mesh.Paint = palette.Flat(colour);
        mesh.Place = Matrix4x4.CreateScale(1, 1, 0.88f) * Matrix4x4.CreateTranslation(throat);
        mesh.Hoop(default, Vector3.Normalize(new(0, 1, 0.12f)), throatWide, 6.4f, 12, 6);
        mesh.Place = Matrix4x4.Identity;
        var knot = throat + new Vector3(throatWide - 1, -2, -throatWide * 0.64f);
        mesh.Ball(knot, new(6, 5.6f, 5.6f), 6, 4);
        mesh.Bone = Loose("Scarf", chest, knot, knot + new Vector3(8, -14, -38), 0.5f);
        mesh.Paint = palette.Run(colour, Shade(colour, 0.85f));
        mesh.Tube(4, Vector3.UnitX, [new(knot, 1.4f, 4), new(knot + new Vector3(6, 0, -15), 1.8f, 7),
            new(knot + new Vector3(8, -9, -32), 1.8f, 8.5f), new(knot + new Vector3(9, -14, -46), 1.4f, 8),
            new(knot + new Vector3(9, -14, -46), 0, 0)]);
    }

    void Beard()
    {
        mesh.Bone = skull;
        var colour = look.HairColour;
        mesh.Paint = palette.Run(Color.Lerp(colour, Color.White, 0.1f), Shade(colour, 0.86f));
        // From ear to ear around the mouth, full over the chin, with its ends cut in points.
        mesh.Surface(10, 4, (u, v) =>
        {
            var aside = MathF.Abs(u - 0.5f) * 2;
            var top = -48 + 50 * Smooth((aside - 0.2f) / 0.75f);
            var around = (u - 0.5f) * 172;
            var down = MathF.Min(v / 0.75f, 1);
            if (v > 0.9f) return head.On(around * 0.5f, -80, 0.9f);
            var at = head.On(around * (1 - 0.3f * down), top + (-70 - top) * down, 1.03f + 0.13f * MathF.Sin(down * 2.2f));
            var point = (int)MathF.Round(u * 10) % 2 == 0 ? 1 : 0.55f;
            return at - new Vector3(0, down * down * point * 15 * (1.1f - aside), 0);
        });
        foreach (var side in Sides) Lock(side * 1, -33, side * 30, -42, 15, 10, 1.07f, 1.14f);
    }

    void Backpack()
    {
        var colour = Color.Lerp(leather, cloth, 0.15f);
        mesh.Paint = palette.Run(Color.Lerp(colour, Color.White, 0.15f), colour);
        var at = back + new Vector3(0, 0, -14);
        mesh.Tube(8, Vector3.UnitZ, [new(at + new Vector3(0, 25, 2), 0, 0), new(at + new Vector3(0, 23, 2), 15, 9),
            new(at + new Vector3(0, 6, 0), 22, 14), new(at + new Vector3(0, -17, 0), 21, 14), new(at + new Vector3(0, -24, 2), 14, 9),
            new(at + new Vector3(0, -25, 2), 0, 0)]);
        mesh.Paint = palette.Flat(trim);
        mesh.Tube(7, Vector3.UnitZ, [new(at + new Vector3(-27, 28, 0), 0, 0), new(at + new Vector3(-27, 28, 0), 9, 9),
            new(at + new Vector3(27, 28, 0), 9, 9), new(at + new Vector3(27, 28, 0), 0, 0)]);
        mesh.Paint = palette.Flat(gold);
        mesh.Ball(at + new Vector3(18, -4, -6), new(5, 5, 5), 6, 4);
    }

    void Quiver()
    {
        mesh.Place = Matrix4x4.CreateRotationZ(-0.5f) * Matrix4x4.CreateTranslation(back + new Vector3(4, 2, -7));
        mesh.Paint = palette.Flat(leather);
        mesh.Tube(7, new(0, -28, 0, 0), new(0, -27, 0, 6), new(0, 22, 0, 8.4f), new(0, 21, 0, 6));
        mesh.Paint = palette.Flat(gold);
        mesh.Hoop(new(0, 19, 0), Vector3.UnitY, 8.2f, 1.6f, 8, 3);
        for (var i = 0; i < 3; i++)
        {
            var x = (i - 1) * 4.4f;
            var z = i % 2 * 3 - 1.5f;
            mesh.Paint = palette.Flat(i == 1 ? trim : cream);
            mesh.Tube(3, new(x, 16, z, 1), new(x, 32, z, 1), new(x * 1.2f, 36, z, 3.4f), new(x * 1.2f, 46, z, 3), new(x * 1.2f, 47, z, 0));
        }
        mesh.Place = Matrix4x4.Identity;
    }

    void Banner()
    {
        var foot = back + new Vector3(-8, -20, -4);
        // Leans back, clear of the head.
        var top = foot with { Y = 212 } + new Vector3(-4, 0, -74);
        // Clips lay it aside when its bearer lies down.
        var pole = mesh.Bone = rig.Add("Pole", chest, foot);
        mesh.Paint = palette.Flat(wood);
        mesh.Tube(5, Vector3.UnitZ, [new(foot, 2, 2), new(top, 2, 2), new(top + new Vector3(0, 2, 0), 0, 0)]);
        mesh.Paint = palette.Flat(gold);
        mesh.Ball(top + new Vector3(0, 3, 0), new(4, 4, 4), 6, 4);
        mesh.Bone = Loose("Banner", pole, top, top + new Vector3(0, -14, -50), 0.5f);
        mesh.Paint = palette.Run(trim, cloth);
        mesh.Tube(4, Vector3.UnitX, [new(top + new Vector3(0, -17, 6), 15, 1), new(top + new Vector3(3, -19, -14), 15, 1.2f),
            new(top + new Vector3(-2, -21, -36), 13, 1.2f), new(top + new Vector3(0, -20, -58), 4, 1),
            new(top + new Vector3(0, -20, -59), 0, 0)]);
        mesh.Bone = chest;
    }

    void Wing(float side)
    {
        var foot = back + new Vector3(side * 7, 8, -2);
        var bone = rig.Add($"Wing {Letter(side)}", chest, foot);
        mesh.Bone = bone;
        // Spread sideways and a little back, seen from in front.
        mesh.Place = Matrix4x4.CreateScale(side, 1, 1) * Matrix4x4.CreateRotationY(side * 0.5f) * Matrix4x4.CreateTranslation(foot);
        if (look.Has(Extra.WingsFeather))
        {
            var colour = Color.Lerp(Color.White, trim, 0.15f);
            mesh.Paint = palette.Run(colour, Shade(colour, 0.88f));
            for (var i = 0; i < 5; i++)
            {
                var (sin, cos) = MathF.SinCos(0.55f + i * 0.36f);
                var length = 74 - i * 8f;
                var start = new Vector3(6 + sin * 8, cos * 8 + 4, i * 0.9f);
                var end = start + new Vector3(sin * length, cos * length, 0);
                mesh.Tube(4, Vector3.UnitZ, [new(start, 4, 2.4f), new(Vector3.Lerp(start, end, 0.45f), 10, 3),
                    new(Vector3.Lerp(start, end, 0.8f), 9, 2.4f), new(end, 0, 0)]);
            }
            mesh.Ball(new(14, 12, 3), new(14, 9, 5), 6, 4);
        }
        else if (look.Has(Extra.WingsBat))
        {
            var colour = Color.Lerp(dark, trim, 0.35f);
            mesh.Paint = palette.Flat(colour);
            mesh.Plate([new(0, 0), new(10, 30), new(34, 52), new(74, 54), new(62, 34), new(60, 14), new(46, 20), new(36, -8), new(24, 4),
                new(10, -18)], 3, new(26, 20));
            mesh.Paint = palette.Flat(Shade(colour, 0.75f));
            foreach (var end in (ReadOnlySpan<Vector3>)[new(74, 55, 1), new(60, 14, 1), new(36, -8, 1)])
                mesh.Tube(4, Vector3.UnitZ, [new(new(32, 50, 1), 2.4f, 2.6f), new(end, 0.8f, 0.8f)]);
            mesh.Tube(4, Vector3.UnitZ, [new(new(0, 0, 1), 3, 3), new(new(32, 51, 1), 2.8f, 2.8f), new(new(36, 60, 1), 0, 0)]);
        }
        else
        {
            var colour = Color.Lerp(new(0.8f, 0.96f, 1), trim, 0.2f);
            mesh.Paint = palette.Flat(colour, 0.35f);
            mesh.Plate([new(0, 4), new(10, 26), new(30, 46), new(54, 52), new(64, 42), new(56, 24), new(34, 8), new(12, 0)], 1.6f);
            mesh.Plate([new(0, 0), new(16, 2), new(38, -4), new(48, -16), new(42, -28), new(26, -28), new(10, -14)], 1.6f);
        }
        mesh.Place = Matrix4x4.Identity;
        mesh.Bone = chest;
    }

    protected void TailBehind(ReadOnlySpan<float> thick, float length, float rise, Color colour, Color end)
    {
        var foot = rump;
        // Aside, so that it shows beside the body.
        Vector3 At(float t) => foot
            + new Vector3(MathF.Sin(t * 3) * 5, rise * t * t + MathF.Sin(t * MathF.PI) * -8, -length * t + MathF.Max(0, rise) * 0.3f * t * t);
        var bone = Loose("Tail", hips, foot, At(0.8f), 0.8f);
        mesh.Paint = palette.Run(colour, end);
        var rings = new Ring[thick.Length];
        for (var i = 0; i < rings.Length; i++)
        {
            var t = i / (rings.Length - 1f);
            rings[i] = new(At(t), thick[i], thick[i], i == 0 ? hips : bone);
        }
        mesh.Tube(7, Vector3.UnitX, rings);
    }
}
