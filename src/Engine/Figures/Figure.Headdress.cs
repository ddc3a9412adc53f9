using System.Numerics;

namespace Veloria.Engine.Figures;

// What sits on the head. Hats stand on a plane that is tilted a little backwards, with y up from it.
partial class Figure
{
    protected static readonly Color straw = new(0.94f, 0.8f, 0.48f), lampLight = new(1, 0.88f, 0.45f);

    Matrix4x4 OnTop(float up, float tilt = -8, float lean = 0) =>
        Matrix4x4.CreateRotationX(tilt * MathF.PI / 180) * Matrix4x4.CreateRotationZ(lean * MathF.PI / 180)
            * Matrix4x4.CreateTranslation(head.Centre + new Vector3(0, head.Radius * up, 0));

    protected void Headdresses()
    {
        mesh.Bone = skull;
        var r = head.Radius * 1.13f;
        switch (look.Headdress)
        {
            case Headdress.WizardHat: WizardHat(r); break;
            case Headdress.StrawHat: StrawHat(r); break;
            case Headdress.TopHat: TopHat(r); break;
            case Headdress.Tricorne: Tricorne(r); break;
            case Headdress.Cap: PeakedCap(r); break;
            case Headdress.Hood:
                mesh.Paint = palette.Flat(cloth);
                HoodAround(1.2f);
                break;
            case Headdress.Helmet or Headdress.HornedHelmet: Helmet(); break;
            case Headdress.Crown: Crown(r); break;
            case Headdress.Horns:
                foreach (var side in Sides) Horn(side, 42, 52, 24, 1.04f, Color.Lerp(trim, cream, 0.3f), 9);
                break;
            case Headdress.Antlers:
                mesh.Paint = palette.Run(Shade(wood, 0.9f), Color.Lerp(wood, cream, 0.6f));
                foreach (var side in Sides) Antler(side);
                break;
            case Headdress.EarsCat or Headdress.EarsFox: PointedEars(); break;
            case Headdress.EarsRabbit: RabbitEars(); break;
            case Headdress.Flower: Flower(); break;
            case Headdress.Bow: HairBow(); break;
            case Headdress.Bandana: Bandana(); break;
            case Headdress.Goggles: Goggles(); break;
            case Headdress.Halo: Halo(); break;
            case Headdress.Feather: Feather(); break;
            case Headdress.Lamp: Lamp(); break;
        }
        mesh.Place = Matrix4x4.Identity;
    }

    void PointedEars()
    {
        var tall = look.Headdress == Headdress.EarsFox ? 1.45f : 1.05f;
        // Bears and badgers have round ones.
        var round = look.Headdress == Headdress.EarsCat && look.Build is Build.Stout or Build.Broad;
        foreach (var side in Sides)
            if (round) RoundEar(side, look.HairColour);
            else Ear(side, 46, 50, 27 * tall, 15 + 2 * tall, look.HairColour);
    }

    void RabbitEars()
    {
        foreach (var side in Sides)
        {
            var foot = head.On(side * 40, 66, 1.02f);
            mesh.Paint = palette.Flat(look.Hair == Hair.Bald ? look.Skin : look.HairColour);
            mesh.Tube(6, HeadShape.Out(side * 10, 0), [new(foot, 5, 4), new(foot + new Vector3(side * 3, 18, 0), 8.5f, 4.5f),
                new(foot + new Vector3(side * 8, 42, -3), 8, 4), new(foot + new Vector3(side * 14, 58, -6), 0, 0)]);
            mesh.Paint = palette.Flat(new(1, 0.7f, 0.72f));
            mesh.Tube(4, HeadShape.Out(side * 10, 0), [new(foot + new Vector3(side * 2.5f, 10, 3), 0, 0),
                new(foot + new Vector3(side * 4, 24, 3.4f), 4.5f, 2.4f), new(foot + new Vector3(side * 9, 46, 0), 0, 0)]);
        }
    }

    void Flower()
    {
        mesh.Place = Facing(head.On(56, 42, 1.14f), HeadShape.Out(56, 30));
        mesh.Paint = palette.Flat(Flowery());
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
            mesh.Ball(new(sin * 9.5f, cos * 9.5f, 0), new(7.6f, 7.6f, 3.4f), 6, 4);
        }
        mesh.Paint = palette.Flat(gold);
        mesh.Ball(new(0, 0, 3), new(5, 5, 3.4f), 6, 4);
    }

    void HairBow()
    {
        mesh.Place = Facing(head.On(34, 58, 1.12f), HeadShape.Out(34, 24));
        mesh.Paint = palette.Flat(trim);
        foreach (var side in Sides)
            mesh.Tube(6, Vector3.UnitZ, [new(new(0, 0, 0), 0, 0), new(new(side * 8, 1, 0), 7, 4),
                new(new(side * 20, 4, 0), 12, 5.5f), new(new(side * 22, 4, 0), 8, 2), new(new(side * 16, 3, 0), 0, 0)]);
        mesh.Paint = palette.Flat(Shade(trim, 0.86f));
        mesh.Ball(new(0, 0, 2), new(5, 5.5f, 4.6f), 6, 4);
    }

    void Bandana()
    {
        mesh.Paint = palette.Flat(trim);
        mesh.Surface(16, 5, (u, v) =>
        {
            var around = (u - 0.5f) * 360;
            var edge = 26 - 34 * Smooth((MathF.Abs(around) - 50) / 90);
            return v > 0.95f ? head.On(around, edge + 1, 1) : head.On(around, 90 - v * 1.25f * (90 - edge), 1.16f);
        });
        var knot = head.On(140, -6, 1.16f);
        mesh.Ball(knot, new(6, 5, 5), 6, 4);
        var tails = Loose("Bandana", skull, knot, knot + new Vector3(10, -24, -16), 0.7f);
        mesh.Bone = tails;
        mesh.Tube(4, HeadShape.Out(140, 0),
            [new(knot, 2, 1), new(knot + new Vector3(8, -10, -8), 5, 1.4f), new(knot + new Vector3(9, -27, -18), 0, 0)]);
        mesh.Tube(4, HeadShape.Out(140, 0),
            [new(knot, 2, 1), new(knot + new Vector3(12, -4, -3), 5, 1.4f), new(knot + new Vector3(21, -17, -8), 0, 0)]);
    }

    void Goggles()
    {
        Strap(30, 12, 16, 1.17f);
        foreach (var side in Sides)
        {
            var at = head.On(side * 24, 38, 1.16f);
            var out1 = HeadShape.Out(side * 22, 34);
            mesh.Paint = palette.Flat(gold);
            mesh.Hoop(at + out1 * 2, out1, 10.5f, 3, 10);
            mesh.Paint = palette.Flat(new(0.5f, 0.85f, 0.95f), 0.5f);
            mesh.Place = Facing(at + out1 * 2, out1);
            mesh.Ball(default, new(9.5f, 9.5f, 3.6f), 8, 4);
            mesh.Place = Matrix4x4.Identity;
        }
    }

    void Halo()
    {
        mesh.Paint = palette.Flat(new(1, 0.9f, 0.5f), 0.15f);
        mesh.Hoop(head.Centre + new Vector3(0, head.Radius * 1.45f, -6), Vector3.Normalize(new(0, 1, -0.25f)), head.Radius * 0.62f,
            3.2f, 18, 5);
    }

    void Feather()
    {
        Strap(24, 9, 14, 1.16f);
        var root = head.On(70, 26, 1.15f);
        Plume(root, root + new Vector3(8, 30, -12), root + new Vector3(2, 62, -38), 11, trim);
    }

    void Lamp()
    {
        Strap(30, 10, 16, 1.17f);
        mesh.Place = Facing(head.On(4, 40, 1.18f), HeadShape.Out(4, 26));
        mesh.Paint = palette.Flat(gold);
        mesh.Tube(8, Vector3.UnitY,
            [new(new(0, 0, -4), 0, 0), new(new(0, 0, -3), 10, 10), new(new(0, 0, 9), 12, 12), new(new(0, 0, 8), 9, 9)]);
        mesh.Paint = palette.Flat(lampLight, 0);
        mesh.Ball(new(0, 0, 6), new(9.6f, 9.6f, 6), 8, 5);
    }

    /// <summary>Leather around the head, lower behind than on the brow.</summary>
    void Strap(float up, float high, float drop, float grow)
    {
        mesh.Paint = palette.Flat(leather);
        mesh.Surface(16, 3, (u, v) => head.On((u - 0.5f) * 360, up + v * high - drop * Smooth((MathF.Abs(u - 0.5f) * 2 - 0.15f) * 1.6f),
            v is > 0.1f and < 0.9f ? grow : 1.04f));
    }

    Color Flowery() => look.Colour2 is { R: > 0.9f, G: > 0.9f } ? new(1, 0.55f, 0.66f) : trim;

    /// <summary>Stands the x-y plane at a place so that z looks outwards.</summary>
    protected static Matrix4x4 Facing(Vector3 at, Vector3 out1)
    {
        var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, out1));
        var up = Vector3.Cross(out1, side);
        return new(side.X, side.Y, side.Z, 0, up.X, up.Y, up.Z, 0, out1.X, out1.Y, out1.Z, 0, at.X, at.Y, at.Z, 1);
    }

    protected void Horn(float side, float around, float up, float length, float grow, Color colour, float thick)
    {
        mesh.Paint = palette.Run(Shade(colour, 0.8f), colour);
        var foot = head.On(side * around, up, grow - 0.06f);
        var out1 = HeadShape.Out(side * around, up);
        mesh.Tube(6, Vector3.UnitZ,
            [new(foot, thick, thick), new(foot + out1 * length * 0.5f, thick * 0.86f, thick * 0.86f),
                new(foot + out1 * length * 0.95f + new Vector3(0, length * 0.4f, 0), thick * 0.55f, thick * 0.55f),
                new(foot + out1 * length * 1.05f + new Vector3(0, length * 1.15f, 0), 0, 0)]);
    }

    void Antler(float side)
    {
        var foot = head.On(side * 36, 64, 1);
        Vector3 At(float x, float y, float z) => foot + new Vector3(side * x, y, z);
        mesh.Tube(5, Vector3.UnitZ,
            [new(foot, 4.5f, 4.5f), new(At(10, 16, 0), 3.8f, 3.8f), new(At(24, 30, -4), 3.4f, 3.4f), new(At(30, 52, -6), 0, 0)]);
        mesh.Tube(4, Vector3.UnitZ, [new(At(10, 16, 0), 3, 3), new(At(8, 30, 8), 2.6f, 2.6f), new(At(11, 44, 10), 0, 0)]);
        mesh.Tube(4, Vector3.UnitZ, [new(At(22, 28, -4), 3, 3), new(At(36, 32, -4), 2.4f, 2.4f), new(At(44, 44, -4), 0, 0)]);
    }

    protected void Ear(float side, float around, float up, float tall, float wide, Color colour)
    {
        var foot = head.On(side * around, up, 0.98f);
        var tip = foot + new Vector3(side * tall * 0.42f, tall, -3);
        mesh.Paint = palette.Flat(colour);
        mesh.Tube(6, HeadShape.Out(side * 20, 0),
            [new(foot - new Vector3(0, 4, 0), wide * 0.7f, 6), new(Vector3.Lerp(foot, tip, 0.35f), wide * 0.68f, 5), new(tip, 0, 0)]);
        mesh.Paint = palette.Flat(new(1, 0.72f, 0.7f));
        mesh.Tube(3, HeadShape.Out(side * 20, 0), [new(foot + new Vector3(side * 2, 3, 5), wide * 0.42f, 3),
            new(Vector3.Lerp(foot, tip, 0.35f) + new Vector3(0, 0, 3.4f), wide * 0.4f, 3),
            new(Vector3.Lerp(foot, tip, 0.8f) + new Vector3(0, 0, 1), 0, 0)], Ridge);
    }

    protected void RoundEar(float side, Color colour, float size = 1)
    {
        mesh.Place = Matrix4x4.CreateScale(size) * Facing(head.On(side * 48, 46, 1.12f), HeadShape.Out(side * 14, 0));
        mesh.Paint = palette.Flat(colour);
        mesh.Ball(default, new(14, 14, 6), 8, 5);
        mesh.Paint = palette.Flat(Color.Lerp(colour, new(1, 0.75f, 0.7f), 0.55f));
        mesh.Ball(new(0, -1, 3.4f), new(8, 8, 4), 7, 4);
        mesh.Place = Matrix4x4.Identity;
    }

    void Plume(Vector3 root, Vector3 middle, Vector3 tip, float wide, Color colour)
    {
        mesh.Paint = palette.Run(colour, Color.Lerp(colour, Color.White, 0.35f));
        mesh.Tube(4, Vector3.UnitX, [new(root, 1, 1), new(Vector3.Lerp(root, middle, 0.6f), 2, wide * 0.7f), new(middle, 2.4f, wide),
            new(Vector3.Lerp(middle, tip, 0.6f), 2, wide * 0.8f), new(tip, 0, 0)]);
    }
}
