using System.Numerics;

namespace Veloria.Engine.Figures;

// What strikes, shoots or wards off, upright around the grip like all that the hands hold.
partial class UprightFigure
{
    void Axe(Paint metal)
    {
        Shaft(-22, 46, 2.8f, wood);
        mesh.Paint = metal;
        AxeHead(36, 1.15f);
    }

    void Hammer()
    {
        Shaft(-26, 48, 3.2f, wood);
        mesh.Paint = palette.Flat(Shade(iron, 0.85f));
        mesh.Tube(8, Vector3.UnitY, [new(new(0, 50, -19), 0, 0), new(new(0, 50, -19), 12.5f, 12.5f),
            new(new(0, 50, -12), 14.5f, 14.5f), new(new(0, 50, 12), 14.5f, 14.5f), new(new(0, 50, 19), 12.5f, 12.5f),
            new(new(0, 50, 19), 0, 0)]);
        mesh.Paint = palette.Flat(gold);
        mesh.Hoop(new(0, 50, 0), Vector3.UnitZ, 14, 2.4f, 10);
    }

    void Spear(Paint metal)
    {
        Shaft(-58, 62, 2.4f, wood);
        mesh.Paint = metal;
        mesh.Tube(4, Vector3.UnitX, [new(new(0, 58, 0), 0, 0), new(new(0, 68, 0), 1.8f, 7), new(new(0, 92, 0), 0, 0)]);
        mesh.Paint = palette.Flat(trim);
        mesh.Ball(new(0, 58, 0), new(4.6f, 4, 4.6f), 6, 4);
    }

    void Trident()
    {
        Shaft(-58, 58, 2.5f, gold);
        mesh.Paint = palette.Flat(Color.Lerp(gold, Color.White, 0.35f));
        mesh.Tube(4, Vector3.UnitX, [new(new(0, 56, -14), 3, 3), new(new(0, 56, 0), 3.4f, 3.4f), new(new(0, 56, 14), 3, 3)]);
        for (var i = -1; i < 2; i++)
            mesh.Tube(4, Vector3.UnitX, [new(new(0, 55, i * 13), 2.6f, 2.6f), new(new(0, 72, i * 14), 2.6f, 3.6f),
                new(new(0, i == 0 ? 96 : 88, i * 14), 0, 0)]);
    }

    void Scythe(Paint metal)
    {
        Shaft(-62, 66, 2.6f, Shade(wood, 0.8f));
        mesh.Paint = metal;
        mesh.Tube(4, Vector3.UnitX, [new(new(0, 62, -6), 3, 3), new(new(0, 70, 12), 2, 7.5f), new(new(0, 66, 34), 1.8f, 6),
            new(new(0, 50, 54), 1.2f, 3.6f), new(new(0, 34, 62), 0, 0)]);
    }

    void Crossbow(Paint metal)
    {
        mesh.Paint = palette.Flat(wood);
        mesh.Block(new(0, 12, 0), new(3.4f, 25, 4.4f));
        mesh.Paint = palette.Flat(Shade(iron, 0.8f));
        mesh.Tube(4, Vector3.UnitY, [new(new(-30, 22, 2), 1, 1), new(new(-20, 33, 2), 2.4f, 2.4f), new(new(0, 38, 2), 3.2f, 3.2f),
            new(new(20, 33, 2), 2.4f, 2.4f), new(new(30, 22, 2), 1, 1)]);
        mesh.Paint = palette.Flat(cream);
        mesh.Tube(3, Vector3.UnitZ, [new(new(-30, 22, 2), 0.7f, 0.7f), new(new(0, 16, 3), 0.7f, 0.7f), new(new(30, 22, 2), 0.7f, 0.7f)]);
        mesh.Paint = metal;
        mesh.Tube(3, Vector3.UnitZ,
            [new(new(0, 12, 5), 1.2f, 1.2f), new(new(0, 40, 5), 1.2f, 1.2f), new(new(0, 40, 5), 3, 3), new(new(0, 50, 5), 0, 0)]);
    }

    void Anchor()
    {
        mesh.Paint = palette.Flat(Shade(iron, 0.78f));
        mesh.Tube(6, Vector3.UnitZ, [new(new(0, -20, 0), 3.6f, 3.6f), new(new(0, 70, 0), 4.6f, 4.6f), new(new(0, 74, 0), 0, 0)]);
        mesh.Hoop(new(0, -27, 0), Vector3.UnitX, 8, 2.6f, 10);
        mesh.Block(new(0, -12, 0), new(3, 3, 16));
        mesh.Tube(5, Vector3.UnitX, [new(new(0, 38, -38), 0, 0), new(new(0, 46, -32), 3.5f, 7), new(new(0, 64, -18), 4, 5),
            new(new(0, 72, 0), 4.4f, 5.4f), new(new(0, 64, 18), 4, 5), new(new(0, 46, 32), 3.5f, 7), new(new(0, 38, 38), 0, 0)]);
    }

    void Blade(float length, float wide, float thick, Paint metal, float grip = 7)
    {
        Shaft(-grip, 4, 2.3f, leather);
        mesh.Paint = palette.Flat(gold);
        mesh.Ball(0, -grip - 2, 0, 3.2f, 6, 4);
        mesh.Tube(4, Vector3.UnitX, [new(new(0, 6, -wide * 2.1f), 0, 0), new(new(0, 5, -wide * 1.9f), 2, 2.2f),
            new(new(0, 4.6f, 0), 2.6f, 3), new(new(0, 5, wide * 1.9f), 2, 2.2f), new(new(0, 6, wide * 2.1f), 0, 0)]);
        mesh.Paint = metal;
        mesh.Tube(4, Vector3.UnitX, [new(new(0, 5, 0), thick, wide * 0.9f), new(new(0, 5 + length * 0.8f, 0), thick, wide),
            new(new(0, 5 + length, 0), 0, 0)],
            u => ((int)MathF.Round(u * 4) % 4) switch { 0 => new(0, -1), 1 => new(-1, 0), 2 => new(0, 1), _ => new(1, 0) });
    }

    void AxeHead(float at, float size)
    {
        mesh.Place = Matrix4x4.CreateRotationY(-MathF.PI / 2) * mesh.Place;
        mesh.Plate([new(-6, at - 5), new(4, at - 6), new(18 * size, at - 18 * size), new(25 * size, at - 8), new(26 * size, at + 4),
            new(19 * size, at + 18 * size), new(4, at + 7), new(-6, at + 6), new(-10, at)], 4, new(4, at));
    }

    void LongBow()
    {
        mesh.Paint = palette.Run(Shade(wood, 1.2f), wood);
        mesh.Tube(5, Vector3.UnitX, [new(new(0, 56, -14), 0, 0), new(new(0, 50, -10), 2, 2), new(new(0, 34, 3), 2.4f, 3),
            new(new(0, 14, 5), 2.6f, 3.4f), new(new(0, 0, 1), 3, 3.2f), new(new(0, -14, 5), 2.6f, 3.4f), new(new(0, -34, 3), 2.4f, 3),
            new(new(0, -50, -10), 2, 2), new(new(0, -56, -14), 0, 0)]);
        mesh.Paint = palette.Flat(trim);
        mesh.Tube(6, new Ring(0, -6, 1, 3.6f), new Ring(0, 6, 1, 3.6f));
        mesh.Paint = palette.Flat(cream);
        var hold = mesh.Bone;
        var cord = rig.Add("String", hold, rig.At(hold));
        mesh.Tube(3, Vector3.UnitZ,
            [new(new(0, 51, -11), 0.7f, 0.7f, hold), new(new(0, 0, -12), 0.7f, 0.7f, cord), new(new(0, -51, -11), 0.7f, 0.7f, hold)]);

        // The arrow shows only while the bow is drawn.
        mesh.Bone = rig.Add("Arrow", cord, rig.At(hold));
        mesh.Tube(4, Vector3.UnitX,
            [new(new(0, 0, -12), 1.1f, 1.1f), new(new(0, 0, 34), 1.1f, 1.1f), new(new(0, 0, 34), 3.4f, 3.4f), new(new(0, 0, 44), 0, 0)]);
        mesh.Paint = palette.Flat(trim);
        mesh.Tube(3, Vector3.UnitY,
            [new(new(0, 0, 8), 1, 1), new(new(0, 0, 0), 4.4f, 4.4f), new(new(0, 0, -10), 3.8f, 3.8f), new(new(0, 0, -7), 0, 0)]);
    }

    void Shield(float side, bool round)
    {
        // Worn on the outside of the hand, looking forward.
        mesh.Place = Matrix4x4.CreateRotationY(side * 0.5f) * Matrix4x4.CreateTranslation(rig.At(mesh.Bone) + new Vector3(side * 5, 4, 9));
        var outline = new Vector2[round ? 14 : 10];
        if (round)
        {
            for (var i = 0; i < 14; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 14);
                outline[i] = new Vector2(sin, cos) * 30;
            }
        }
        else outline = [new(0, 32), new(14, 30), new(24, 24), new(25, 4), new(18, -18), new(0, -42), new(-18, -18), new(-25, 4),
            new(-24, 24), new(-14, 30)];
        mesh.Paint = palette.Flat(look.Body == Body.Armour ? Shade(cloth, 0.9f) : gold);
        mesh.Plate(outline, 3);
        for (var i = 0; i < outline.Length; i++) outline[i] *= 0.84f;
        mesh.Place = Matrix4x4.CreateTranslation(0, 0, 2.2f) * mesh.Place;
        mesh.Paint = palette.Flat(trim);
        mesh.Plate(outline, 4);
        mesh.Paint = palette.Flat(gold);
        if (round) mesh.Ball(new(0, 0, 3), new(8, 8, 5), 8, 4);
        else mesh.Plate([new(0, 17), new(3.5f, 4), new(13, 0), new(3.5f, -4), new(0, -22), new(-3.5f, -4), new(-13, 0), new(-3.5f, 4)], 7);
    }
}
