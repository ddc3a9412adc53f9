using System.Numerics;

namespace Veloria.Engine.Figures;

// Things that have come to life.
partial class BeastFigure
{
    /// <summary>A bell that hops on two small feet; its face is on the waist.</summary>
    void Bell(Color skin, Color belly)
    {
        mesh.Paint = palette.Run(Color.Lerp(skin, Color.White, 0.1f), Shade(skin, 0.86f));
        mesh.Tube(16, new Ring(0, 86, 0, 57 * girth), new Ring(0, 64, 0, 66 * girth), new Ring(0, 42, 0, 76 * girth),
            new Ring(0, 28, 0, 92 * girth), new Ring(0, 21, 0, 90 * girth), new Ring(0, 28, 0, 76 * girth), new Ring(0, 70, 0, 40));
        mesh.Paint = palette.Flat(belly);
        mesh.Hoop(new(0, 42, 0), Vector3.UnitY, 76 * girth, 4, 18);
        mesh.Hoop(new(0, 172, 0), Vector3.UnitY, 46 * girth, 4);
        // The crown, by which it hung.
        mesh.Hoop(new(0, 202, 0), Vector3.UnitX, 15, 7, 12, 5);
        mesh.Hoop(new(0, 202, 0), Vector3.UnitZ, 15, 7, 12, 5);
        mesh.Bone = Loose("Clapper", skull, new(0, 60, 0), new(0, 14, 0), 0.7f, hangs: true);
        mesh.Paint = palette.Flat(trim);
        mesh.Ball(new(0, 17, 0), new(17, 16, 17));
        foreach (var side in Sides) Foot("F" + Letter(side), new(side * 44 * girth, 34, 10), 12, shoe);
    }

    /// <summary>A harvester: the reel turns with the head, the wheels stand still under a body that shakes.</summary>
    void Machine(Color skin, Color belly)
    {
        mesh.Bone = chest;
        mesh.Paint = palette.Run(Color.Lerp(skin, Color.White, 0.1f), Shade(skin, 0.88f));
        mesh.Block(new(0, 84, -24), new(44 * girth, 38, 58));
        mesh.Paint = palette.Flat(trim);
        mesh.Block(new(0, 125, -34), new(48 * girth, 5, 50));
        mesh.Paint = palette.Flat(belly);
        mesh.Tube(8, new Ring(-26, 124, -58, 9), new Ring(-26, 176, -58, 9), new Ring(-26, 178, -58, 14), new Ring(-26, 190, -58, 14),
            new Ring(-26, 184, -58, 0));
        foreach (var side in Sides)
        {
            Wheel("B" + Letter(side), new(side * 54 * girth, 40, -46), 40, belly);
            Wheel("F" + Letter(side), new(side * 52 * girth, 24, 22), 24, belly);
        }
        mesh.Bone = skull;
        mesh.Paint = palette.Flat(trim);
        var reel = new Vector3(0, 38, 84);
        foreach (var side in Sides)
        {
            mesh.Hoop(reel + new Vector3(side * 56 * girth, 0, 0), Vector3.UnitX, 28, 4, 10);
            mesh.Tube(4, Vector3.UnitY, [new(reel + new Vector3(side * 56 * girth, 0, 0), 5, 5), new(new(side * 40 * girth, 70, 26), 5, 5)]);
        }
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6 + 0.3f);
            mesh.Paint = palette.Flat(i % 2 == 0 ? iron : belly);
            mesh.Block(reel + new Vector3(0, sin * 28, cos * 28), new(58 * girth, 5, 5));
        }
    }

    void Wheel(string corner, Vector3 at, float radius, Color hub)
    {
        mesh.Bone = rig.Add("Leg " + corner, root, at);
        mesh.Paint = palette.Flat(shoe);
        mesh.Hoop(at, Vector3.UnitX, radius - 8, 8, 14, 5);
        mesh.Paint = palette.Flat(hub);
        mesh.Ball(at, new(5, radius - 11, radius - 11), 6, 8);
    }
}
