using System.Numerics;

namespace Veloria.Engine.Figures;

// What the hands hold. Everything is made upright around the grip, y up and its edge towards z; clips tilt it.
partial class UprightFigure
{
    void Hands()
    {
        // An archer draws with the right hand.
        var archer = look.Right == Held.Bow;
        Hold(archer ? -1 : 1, look.Right);
        if (!archer) Hold(-1, look.Left);
        mesh.Place = Matrix4x4.Identity;
        var reach = look.Right switch
        {
            Held.Ladle or Held.Axe => 88,
            Held.Hammer => 102,
            Held.Sword => 96,
            Held.Scythe or Held.Anchor => 108,
            Held.Greatsword => 124,
            _ => 0f,
        };
        if (reach > 0) Arc(reach);
    }

    /// <summary>From behind the head over the top and down to the ground ahead, beside the fighting hand.</summary>
    void Arc(float reach)
    {
        const int rings = 7;
        var middle = new Vector3(shoulders + 12, shoulder, 12);
        mesh.Bone = rig.Add(Swish, null, middle);
        mesh.Paint = palette.Flat(new(1, 0.98f, 0.88f), 0);
        var along = new Ring[rings + 1];
        for (var i = 0; i <= rings; i++)
        {
            var t = i / (float)rings;
            var (sin, cos) = MathF.SinCos(-0.2f + t * 2.3f);
            var thick = reach * 0.13f * MathF.Pow(t, 0.8f) * MathF.Sqrt(1 - t) * 2;
            along[i] = new(middle + new Vector3(0, cos, sin) * (reach - thick), thick, 1);
        }
        mesh.Tube(3, Vector3.UnitX, along);
    }

    void Hold(float side, Held held)
    {
        var bone = rig[$"Hold {Letter(side)}"];
        mesh.Bone = bone;
        // Everything is a little too large, or it would be lost beside the heads.
        mesh.Place = Matrix4x4.CreateScale(1.22f) * Matrix4x4.CreateTranslation(rig.At(bone));
        var metal = palette.Run(Shade(iron, 0.92f), Color.Lerp(iron, Color.White, 0.5f));
        switch (held)
        {
            case Held.Sword: Blade(58, 5.4f, 1.5f, metal); break;
            case Held.Greatsword: Blade(98, 9, 2.2f, metal, grip: 14); break;
            case Held.Dagger: Blade(29, 4.4f, 1.3f, metal); break;
            case Held.Axe: Axe(metal); break;
            case Held.Hammer: Hammer(); break;
            case Held.Spear: Spear(metal); break;
            case Held.Trident: Trident(); break;
            case Held.Scythe: Scythe(metal); break;
            case Held.Staff: Staff(); break;
            case Held.Wand: Wand(); break;
            case Held.Bow: LongBow(); break;
            case Held.Crossbow: Crossbow(metal); break;
            case Held.ShieldRound: Shield(side, round: true); break;
            case Held.ShieldKite: Shield(side, round: false); break;
            case Held.Book: Book(); break;
            case Held.Orb: Orb(); break;
            case Held.Lute: Lute(); break;
            case Held.Lantern: Lantern(); break;
            case Held.Fan: Fan(); break;
            case Held.Flask: Flask(); break;
            case Held.Umbrella: Umbrella(side); break;
            case Held.Anchor: Anchor(); break;
            case Held.Ladle: Ladle(metal); break;
        }
    }

    void Wand()
    {
        Shaft(-8, 26, 1.9f, wood);
        mesh.Paint = palette.Flat(lampLight, 0.2f);
        Star(34, 13, 5);
    }

    void Book()
    {
        var grip = mesh.Place;
        foreach (var half in Sides)
        {
            mesh.Place = Matrix4x4.CreateRotationZ(half * 0.3f) * Matrix4x4.CreateTranslation(0, 6, 5) * grip;
            mesh.Paint = palette.Flat(trim);
            mesh.Block(new(half * 11, 0, 0), new(11.5f, 1.2f, 15));
            mesh.Paint = palette.Flat(cream, 0.6f);
            mesh.Block(new(half * 10, 3, 0), new(10, 2, 13));
        }
    }

    void Orb()
    {
        mesh.Paint = palette.Flat(Color.Lerp(trim, new(0.6f, 0.95f, 1), 0.5f), 0.25f);
        mesh.Ball(0, 20, 0, 10.5f, 10, 7);
        mesh.Paint = palette.Flat(gold, 0.5f);
        mesh.Hoop(new(0, 20, 0), Vector3.Normalize(new(0.4f, 1, 0.3f)), 15.5f, 1.4f, 14, 3);
    }

    void Lute()
    {
        // Across the belly, its neck towards the left hand.
        mesh.Bone = chest;
        mesh.Place = Matrix4x4.CreateScale(1.05f) * Matrix4x4.CreateRotationZ(0.95f) * Matrix4x4.CreateTranslation(7, waist + 9,
            17 * girth);
        mesh.Paint = palette.Run(Shade(wood, 1.25f), Shade(wood, 1.05f));
        mesh.Tube(10, Vector3.UnitZ, [new(new(0, -26, 0), 0, 0), new(new(0, -24, 0), 9, 4), new(new(0, -12, 0), 16, 8),
            new(new(0, 2, 0), 12, 7), new(new(0, 14, 0), 4, 4), new(new(0, 16, 0), 0, 0)]);
        mesh.Paint = palette.Flat(dark);
        mesh.Ball(new(0, -6, 6.6f), new(4.6f, 4.6f, 1.6f), 8, 3);
        Shaft(10, 44, 2.4f, Shade(wood, 0.7f));
        mesh.Paint = palette.Flat(gold);
        mesh.Block(new(0, 46, -2), new(4.4f, 6, 2));
    }

    void Fan()
    {
        mesh.Paint = palette.Run(trim, cloth);
        var leaf = new Vector2[12];
        for (var i = 0; i < 11; i++)
        {
            var (sin, cos) = MathF.SinCos((i - 5) * 0.26f);
            leaf[i] = new Vector2(sin, cos) * (i % 2 == 0 ? 40 : 36);
        }
        leaf[11] = new(0, -3);
        mesh.Place = Matrix4x4.CreateRotationY(MathF.PI / 2) * mesh.Place;
        mesh.Plate(leaf, 1.6f, new(0, 12));
        mesh.Paint = palette.Flat(gold);
        for (var i = -1; i < 2; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 0.78f);
            mesh.Tube(3, Vector3.UnitZ,
                [new(new(0, -3, 0), 2.4f, 2.4f), new(new(sin * 37, cos * 37, 0), 1.6f, 2), new(new(sin * 38, cos * 38, 0), 0, 0)]);
        }
    }

    void Flask()
    {
        mesh.Paint = palette.Flat(Color.Lerp(look.Eyes, new(0.5f, 1, 0.6f), 0.45f), 0.35f);
        mesh.Ball(0, 9, 0, 11.5f, 9, 6);
        mesh.Paint = palette.Flat(new(0.86f, 0.95f, 0.98f));
        mesh.Tube(7, new(0, 16, 0, 4.6f), new(0, 26, 0, 4.2f), new(0, 28, 0, 5.6f), new(0, 30, 0, 0));
        mesh.Paint = palette.Flat(wood);
        mesh.Ball(new(0, 30, 0), new(3.8f, 4, 3.8f), 6, 4);
    }

    void Umbrella(float side)
    {
        // Furled in the fighting hand, open over the shoulder in the other.
        var open = side < 0;
        if (open) mesh.Place = Matrix4x4.CreateRotationZ(0.3f) * Matrix4x4.CreateRotationX(-0.25f) * mesh.Place;
        Shaft(-16, open ? 92 : 62, 1.9f, wood);
        mesh.Paint = palette.Run(trim, cloth);
        if (open) mesh.Tube(10, Vector3.UnitZ, [new(new(0, 98, 0), 0, 0), new(new(0, 93, 0), 20, 20), new(new(0, 82, 0), 40, 40),
            new(new(0, 66, 0), 52, 52), new(new(0, 70, 0), 44, 44), new(new(0, 86, 0), 0, 0)]);
        else mesh.Tube(6, Vector3.UnitZ, [new(new(0, 62, 0), 0, 0), new(new(0, 54, 0), 4, 4), new(new(0, 20, 0), 8, 8),
            new(new(0, 12, 0), 9, 9), new(new(0, 14, 0), 0, 0)]);
        mesh.Paint = palette.Flat(gold);
        mesh.Ball(0, open ? 99 : 64, 0, 3.4f, 6, 4);
        mesh.Hoop(new(0, -18, 5), Vector3.UnitX, 5, 1.8f, 8);
    }

    void Ladle(Paint metal)
    {
        Shaft(-12, 34, 2.2f, Shade(iron, 0.9f));
        mesh.Paint = metal;
        mesh.Tube(9, Vector3.UnitY, [new(new(0, 42, 14), 8, 8), new(new(0, 42, 12), 11, 11), new(new(0, 42, 4), 10, 10),
            new(new(0, 42, -1), 5, 5), new(new(0, 42, -2), 0, 0)]);
    }

    void Shaft(float low, float high, float thick, Color colour)
    {
        mesh.Paint = palette.Flat(colour);
        mesh.Tube(5, new(0, low - 1, 0, 0), new(0, low, 0, thick), new(0, high, 0, thick), new(0, high + 1, 0, 0));
    }

    void Star(float at, float big, float small)
    {
        var points = new Vector2[10];
        for (var i = 0; i < 10; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 5);
            points[i] = new Vector2(sin, cos) * (i % 2 == 0 ? big : small) + new Vector2(0, at);
        }
        mesh.Place = Matrix4x4.CreateRotationY(MathF.PI / 2 - 0.7f) * mesh.Place;
        mesh.Plate(points, 4.5f);
    }

    void Staff()
    {
        mesh.Paint = palette.Flat(wood);
        mesh.Tube(6, new(0, -56, -14, 2.4f), new(0, -12, -2, 2.8f), new(0, 20, 0, 2.8f), new(0, 52, 0, 3.4f), new(0, 60, -5, 3.2f), new(0, 74, -10, 2.6f),
            new(0, 86, -4, 2), new(0, 90, 5, 1.4f), new(0, 86, 11, 0));
        mesh.Paint = palette.Flat(Color.Lerp(trim, look.Eyes, 0.35f), 0.2f);
        mesh.Ball(0, 73, 3, 9, 9, 6);
        mesh.Paint = palette.Flat(gold);
        mesh.Hoop(new(0, 50, 0), Vector3.UnitY, 4, 1.8f, 8);
    }

    void Lantern()
    {
        var hold = mesh.Bone;
        mesh.Bone = Loose($"Lantern {rig.Count}", hold, rig.At(hold), rig.At(hold) - new Vector3(0, 40, 0), 0.6f, hangs: true);
        mesh.Paint = palette.Flat(Shade(iron, 0.55f));
        mesh.Hoop(new(0, -3, 0), Vector3.UnitX, 6, 1.4f, 8, 3);
        mesh.Tube(6, new Ring(0, -9, 0, 0), new Ring(0, -10, 0, 4), new Ring(0, -16, 0, 12), new Ring(0, -17, 0, 8));
        mesh.Tube(6, new Ring(0, -37, 0, 8), new Ring(0, -37.5f, 0, 11), new Ring(0, -41, 0, 11), new Ring(0, -42, 0, 0));
        mesh.Paint = palette.Flat(lampLight, 0);
        mesh.Tube(6, new Ring(0, -16, 0, 7.5f), new Ring(0, -26, 0, 9.5f), new Ring(0, -37, 0, 8));
        mesh.Paint = palette.Flat(Shade(iron, 0.55f));
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + 0.6f);
            mesh.Tube(3, new Ring(sin * 9.4f, -16, cos * 9.4f, 1.2f), new Ring(sin * 10, -38, cos * 10, 1.2f));
        }
    }
}
