using System.Numerics;

namespace Veloria.Engine.Figures;

// Parts that several bodies share.
partial class BeastFigure
{
    void Barrel(Vector3 at, float thick, float length, Color skin, Color belly)
    {
        mesh.Bone = chest;
        mesh.Paint = palette.Flat(skin);
        var wide = thick * girth;
        mesh.Tube(10, Vector3.UnitY,
            [
                new(at + new Vector3(0, 2, -length - thick * 0.4f), 0, 0), new(at + new Vector3(0, 2, -length), wide * 0.66f,
                    thick * 0.66f), new(at + new Vector3(0, 0, -length * 0.6f), wide * 1.02f, thick),
                new(at + new Vector3(0, 2, length * 0.3f), wide, thick * 1.02f), new(at + new Vector3(0, 12, length * 0.9f), wide * 0.76f,
                    thick * 0.8f), new(head.Centre - new Vector3(0, head.Radius * 0.3f, head.Radius * 0.3f), wide * 0.5f, thick * 0.5f),
            ]);
        mesh.Paint = palette.Flat(belly);
        mesh.Ball(at + new Vector3(0, 4, length * 0.62f), new(wide * 0.66f, thick * 0.78f, thick * 0.7f), 8, 6);
    }

    void Foot(string corner, Vector3 top, float thick, Color colour, bool hangs = false)
    {
        mesh.Bone = rig.Add("Leg " + corner, root, top);
        mesh.Paint = palette.Flat(colour);
        var low = hangs ? top.Y - 22 : 3;
        mesh.Tube(5, Vector3.UnitZ, [new(top, thick * 0.9f, thick * 0.9f), new(new(top.X, low + 4, top.Z), thick * 0.8f, thick * 0.8f)]);
        if (hangs) mesh.Ball(new(top.X, low, top.Z + 3), new(thick * 1.3f, thick, thick * 1.6f), 6, 4);
        else Paw(new(top.X, 0, top.Z + 5), thick * 1.5f);
    }

    void SideWing(float side, Color colour, Color tip)
    {
        var foot = head.On(side * 88, 4, 0.96f);
        mesh.Bone = rig.Add("Wing " + Letter(side), skull, foot);
        mesh.Paint = palette.Run(colour, tip);
        mesh.Tube(6, new Vector3(side, 0, 0), [new(foot + new Vector3(0, 8, 12), 0, 0), new(foot + new Vector3(side * 3, 0, 6), 16, 5),
            new(foot + new Vector3(side * 9, -20, -10), 19, 5), new(foot + new Vector3(side * 12, -40, -30), 0, 0)]);
        mesh.Bone = skull;
    }

    void BatWing(float side, float size, Color colour)
    {
        var foot = head.On(side * 80, 12, 0.96f);
        mesh.Bone = rig.Add("Wing " + Letter(side), skull, foot);
        mesh.Place = Matrix4x4.CreateScale(side * size, size,
            size) * Matrix4x4.CreateRotationY(side * 0.45f) * Matrix4x4.CreateTranslation(foot);
        mesh.Paint = palette.Flat(colour);
        mesh.Plate([new(0, 0), new(10, 26), new(34, 44), new(70, 46), new(60, 28), new(58, 10), new(46, 14), new(34, -10), new(22, 0),
            new(8, -14)], 3, new(26, 16));
        mesh.Place = Matrix4x4.Identity;
        mesh.Bone = skull;
    }

    /// <summary>Tail feathers.</summary>
    void Fan(Vector3 foot, Color colour)
    {
        mesh.Paint = palette.Run(colour, trim);
        for (var i = -1; i < 2; i++)
            mesh.Tube(4, Vector3.UnitY,
                [new(foot, 7, 3), new(foot + new Vector3(i * 12, 12, -22), 9, 3), new(foot + new Vector3(i * 22, 24, -40), 0, 0)]);
    }

    /// <summary>One of several thin legs around a low body.</summary>
    void Crawler(int which, int of, float high, float reach, float thick, Color colour)
    {
        var side = which < of / 2 ? 1 : -1;
        var row = which % (of / 2);
        var (sin, cos) = MathF.SinCos(0.55f + row * 0.68f);
        var foot = new Vector3(side * 20, high * 0.8f, cos * 14 - 4);
        // Neighbours step in turn.
        mesh.Bone = (row + (side > 0 ? 0 : 1)) % 2 == 0 ? Stepper("A", foot) : Stepper("B", foot);
        mesh.Paint = palette.Run(colour, shoe);
        var knee = new Vector3(side * sin * reach * 0.72f, high * 1.14f, cos * reach * 0.72f);
        mesh.Tube(4, Vector3.UnitY, [new(foot, thick, thick), new(knee, thick * 0.9f, thick * 0.9f),
            new(new(side * sin * reach * 1.16f, high * 0.4f, cos * reach * 1.16f), thick * 0.7f, thick * 0.7f),
            new(new(side * sin * reach * 1.24f, 0, cos * reach * 1.24f), 0, 0)]);
    }
}
