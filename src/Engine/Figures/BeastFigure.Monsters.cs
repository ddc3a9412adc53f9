using System.Numerics;

namespace Veloria.Engine.Figures;

// The bodies that take the most parts.
partial class BeastFigure
{
    void Dragon(Color skin, Color belly)
    {
        mesh.Bone = chest;
        mesh.Paint = palette.Flat(skin);
        var wide = 40 * girth;
        mesh.Tube(11, Vector3.UnitZ,
            [
                new(head.Centre - new Vector3(0, 8, 6), 18, 18, skull), new(new(0, 118, 10), 24, 24, Joint.Between(chest, skull, 0.4f)),
                new(new(0, 94, 0), wide * 0.82f, wide * 0.8f, chest),
                new(new(0, 62, -8), wide, wide, chest), new(new(0, 34, -10), wide * 0.96f, wide * 0.92f, chest),
                new(new(0, 16, -10), wide * 0.6f, wide * 0.6f, chest),
            ]);
        mesh.Paint = palette.Run(Color.Lerp(belly, Color.White, 0.15f), belly);
        for (var i = 0; i < 4; i++)
            mesh.Ball(new(0, 104 - i * 22, 12 + i * 3.4f - i * i * 1.6f + 10 * girth), new(wide * (0.5f + i * 0.09f), 13.5f, 14), 8, 4);
        foreach (var side in Sides)
        {
            mesh.Bone = rig.Add("Leg B" + Letter(side), root, new(side * 34 * girth, 40, -4));
            mesh.Paint = palette.Flat(skin);
            mesh.Ball(new(side * 36 * girth, 34, 0), new(17, 24, 24), 8, 6);
            Paw(new(side * 38 * girth, 0, 14), 14);
            mesh.Bone = rig.Add("Leg F" + Letter(side), chest, new(side * 28 * girth, 92, 12));
            mesh.Tube(6, Vector3.UnitZ, [new(new(side * 26 * girth, 94, 10), 11, 11), new(new(side * 38 * girth, 78, 26), 9, 9),
                new(new(side * 34 * girth, 70, 42), 7.4f, 7.4f), new(new(side * 34 * girth, 69, 50), 0, 0)]);
            mesh.Bone = skull;
            if (look.Headdress is not (Headdress.Horns or Headdress.HornedHelmet or Headdress.Antlers))
                Horn(side, 44, 52, 24, 1.02f, Color.Lerp(trim, cream, 0.4f), 8);
            mesh.Paint = palette.Flat(Shade(skin, 0.85f));
            var fin = head.On(side * 84, 0, 0.96f);
            mesh.Tube(4, new Vector3(0, 0, 1),
                [new(fin, 10, 3), new(fin + new Vector3(side * 15, 7, -7), 11, 3), new(fin + new Vector3(side * 30, 18, -14), 0, 0)]);
        }
        Snout(22, 13, 19, -33, Color.Lerp(skin, belly, 0.35f), Shade(skin, 0.6f));
        mesh.Paint = palette.Flat(trim);
        for (var i = 0; i < 4; i++)
        {
            mesh.Bone = i < 1 ? skull : chest;
            var spine = i == 0 ? head.On(180, 34, 1) : new Vector3(0, 128 - i * 24, -12 - i * 12 * girth);
            mesh.Tube(4, Vector3.UnitX, [new(spine, 4, 12), new(spine + new Vector3(0, 12, -13), 0, 0)]);
        }
        if (!look.Has(AnyTail)) TailBehind([20, 16, 11, 6, 0], 70, -20, skin, trim);
        else
        {
            mesh.Bone = chest;
            mesh.Paint = palette.Flat(skin);
            mesh.Ball(rump, new(22, 20, 22), 8, 5);
        }
    }

    void Golem(Color skin, Color belly)
    {
        mesh.Bone = chest;
        mesh.Paint = palette.Run(Color.Lerp(skin, Color.White, 0.1f), Shade(skin, 0.9f));
        Func<float, Vector2> squarish = static u =>
        {
            var turn = (u - 0.5f) * MathF.Tau;
            var (sin, cos) = MathF.SinCos(turn);
            return new Vector2(sin, cos) / MathF.Pow(MathF.Pow(MathF.Abs(sin), 4) + MathF.Pow(MathF.Abs(cos), 4), 0.25f) * 0.94f;
        };
        mesh.Tube(12, Vector3.UnitZ, [new(0, 158, 0, 0), new(0, 156, 0, 34 * girth, 28), new(0, 140, 0, 56 * girth, 40),
            new(0, 104, 0, 54 * girth, 42), new(0, 66, 0, 36 * girth, 32), new(0, 58, 0, 26, 24), new(0, 58, 0, 0)], squarish);
        mesh.Paint = palette.Flat(trim, 0.2f);
        mesh.Place = Facing(new(0, 112, 41), Vector3.UnitZ);
        mesh.Plate([new(0, 14), new(10, 5), new(7, -9), new(-7, -9), new(-10, 5)], 4);
        mesh.Place = Matrix4x4.Identity;
        mesh.Paint = palette.Flat(belly);
        foreach (var side in Sides) mesh.Ball(new(side * 30 * girth, 152, -6), new(22, 13, 20), 7, 5);
        foreach (var side in Sides)
        {
            mesh.Bone = rig.Add("Leg F" + Letter(side), chest, new(side * 64 * girth, 138, 0));
            mesh.Paint = palette.Run(Color.Lerp(skin, Color.White, 0.1f), Shade(skin, 0.85f));
            mesh.Ball(new(side * 68 * girth, 136, 0), new(24, 22, 24), 8, 6);
            mesh.Tube(7, Vector3.UnitZ, [new(new(side * 74 * girth, 126, 0), 12, 12), new(new(side * 82 * girth, 96, 4), 15, 15),
                new(new(side * 84 * girth, 70, 8), 21, 21), new(new(side * 84 * girth, 42, 10), 23, 22),
                new(new(side * 84 * girth, 32, 10), 14, 14), new(new(side * 84 * girth, 31, 10), 0, 0)], squarish);
            mesh.Paint = palette.Flat(belly);
            mesh.Hoop(new(side * 84 * girth, 74, 8), Vector3.UnitY, 20, 4, 9, 4);
            mesh.Bone = rig.Add("Leg B" + Letter(side), root, new(side * 22 * girth, 58, 0));
            mesh.Paint = palette.Run(Shade(skin, 0.95f), Shade(skin, 0.8f));
            mesh.Tube(7, Vector3.UnitZ, [new(new(side * 22 * girth, 64, 0), 15, 15), new(new(side * 25 * girth, 26, 2), 18, 18),
                new(new(side * 26 * girth, 2, 4), 23, 25), new(new(side * 26 * girth, 1, 4), 0, 0)], squarish);
        }
    }

    void Beetle(Color skin, Color belly)
    {
        mesh.Bone = chest;
        mesh.Paint = palette.Run(Color.Lerp(skin, Color.White, 0.12f), Shade(skin, 0.86f));
        mesh.Ball(new(0, 74, -22), new(54 * girth, 50, 58), 12, 8);
        // Rings make a wasp of it, a seam down the back a beetle.
        mesh.Paint = palette.Flat(belly);
        if (look.Has(Extra.WingsInsect))
        {
            for (var i = 0; i < 3; i++)
                mesh.Hoop(new(0, 74, -56 + i * 22), Vector3.UnitZ, (i == 0 ? 43 : i == 1 ? 52 : 51) * girth, 4.4f, 12, 4);
            mesh.Tube(5, Vector3.UnitY, [new(new(0, 70, -76), 7, 7), new(new(0, 64, -104), 0, 0)]);
        }
        else
        {
            mesh.Hoop(new(0, 74, -22), Vector3.UnitX, 52, 2.4f, 16, 3);
            foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(34, 0), (38, -36), (20, -62)])
                foreach (var side in Sides) mesh.Ball(new(side * x * girth, 74 + 38 - x * 0.12f, -22 + (z + 22) * 0.8f), new(8, 6, 8), 6, 4);
        }
        for (var i = 0; i < 6; i++) Crawler(i, 6, 48, 62 * girth, 5, Shade(skin, 0.7f));
        mesh.Bone = skull;
        mesh.Paint = palette.Flat(Shade(skin, 0.6f));
        foreach (var side in Sides)
        {
            var root1 = head.On(side * 24, 62, 0.96f);
            mesh.Tube(4, Vector3.UnitZ, [new(root1, 2.4f, 2.4f), new(root1 + new Vector3(side * 8, 22, 6), 2, 2),
                new(root1 + new Vector3(side * 18, 34, 16), 1.6f, 1.6f)]);
            mesh.Ball(root1 + new Vector3(side * 19, 36, 17), new(5, 5, 5), 6, 4);
        }
    }
}
