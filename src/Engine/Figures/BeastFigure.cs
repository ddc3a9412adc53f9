using System.Numerics;

namespace Veloria.Engine.Figures;

/// <summary>
/// Builds beasts: on four legs, round, flying or crawling. One set of bones serves them all; what a beast lacks, its
/// clips pass over.
/// </summary>
sealed partial class BeastFigure : Figure
{
    readonly Joint root;

    public BeastFigure(FigureLook look) : base(look)
    {
        var large = look.Head switch { HeadSize.Small => 0.9f, HeadSize.Big => 1.08f, _ => 1f };
        girth = look.Build switch { Build.Slim => 0.88f, Build.Stout => 1.16f, Build.Broad => 1.2f, _ => 1f };
        head = look.Body switch
        {
            Body.Wolf => new(new(0, 122, 30), 46 * large),
            Body.Cat => new(new(0, 122, 24), 50 * large) { Size = new(1.08f, 0.95f, 1) },
            Body.Mouse => new(new(0, 88, 26), 50 * large) { Taper = 0.16f },
            Body.Ram => new(new(0, 114, 32), 44 * large) { Taper = 0.16f },
            Body.Boar => new(new(0, 96, 34), 52 * large) { Taper = 0.1f },
            Body.Bird => new(new(0, 96, 0), 66) { Taper = -0.05f, Size = new(girth, 1.06f, girth) },
            Body.Slime => new(new(0, 70, 0), 76) { Taper = -0.16f, Size = new(girth * 1.06f, 0.98f, girth) },
            Body.Spider => new(new(0, 74, 32), 42 * large) { Taper = 0.1f },
            Body.Dragon => new(new(0, 146, 22), 46 * large) { Taper = 0.12f, Size = new(1, 0.94f, 1) },
            Body.Turtle => new(new(0, 96, 66), 44 * large) { Taper = 0.1f },
            Body.Mushroom => new(new(0, 72, 0), 52) { Taper = -0.1f, Size = new(girth, 1.1f, girth) },
            Body.Golem => new(new(0, 160, 16), 36 * large) { Taper = 0.05f, Size = new(1.12f, 0.9f, 1) },
            Body.Crab => new(new(0, 74, 0), 62) { Taper = 0.1f, Size = new(1.28f * girth, 0.76f, 0.94f) },
            Body.Frog => new(new(0, 100, 6), 62 * large) { Taper = -0.12f, Size = new(1.16f, 0.84f, 1) },
            Body.Snail => new(new(0, 104, 40), 44 * large) { Taper = 0.1f },
            Body.Bat => new(new(0, 104, 0), 56 * large) { Taper = 0.1f, Size = new(girth, 1, girth) },
            Body.Fish => new(new(0, 104, 0), 58) { Taper = 0.1f, Size = new(0.84f * girth, 0.95f, 1.05f) },
            Body.Plant => new(new(0, 136, 8), 48 * large) { Taper = 0 },
            Body.Bell => new(new(0, 126, 0), 60) { Taper = -0.12f, Size = new(girth, 1.16f, girth) },
            Body.Machine => new(new(0, 118, 30), 42 * large) { Taper = 0.05f },
            Body.Ghost => new(new(0, 118, 0), 62) { Taper = -0.1f, Size = new(girth, 1, girth) },
            _ => new(new(0, 78, 36), 44 * large) { Taper = 0.1f },
        };
        var middle = look.Body switch
        {
            Body.Wolf or Body.Cat => new(0, 66, -16),
            Body.Boar or Body.Ram => new(0, 70, -14),
            Body.Mouse => new(0, 56, -18),
            Body.Machine => new(0, 84, -24),
            Body.Dragon => new(0, 74, -6),
            Body.Golem => new(0, 96, 0),
            Body.Turtle or Body.Beetle or Body.Spider or Body.Snail => new(0, 64, -16),
            Body.Plant => new(0, 50, 0),
            _ => head.Centre - new Vector3(0, head.Radius * 0.6f, 0),
        };
        root = rig.Add("Dummy_root", null, default);
        chest = hips = rig.Add("Dummy_chest", root, middle);
        skull = rig.Add("Dummy_Head", chest, new(0, head.Centre.Y - head.Radius * 0.5f, head.Centre.Z * 0.6f));
        neck = head.Centre.Y - head.Radius * 0.8f;
        shoulder = neck;
        waist = middle.Y;
        hip = middle.Y * 0.6f;
        shoulders = 24;

        throat = head.Centre + new Vector3(0, -head.Radius * 0.78f * head.Size.Y, -head.Radius * 0.2f);
        throatWide = head.Radius * 0.62f * head.Size.X;
        back = IsHead ? head.Centre - new Vector3(0, 0, head.Radius * 0.85f * head.Size.Z) : new(0, middle.Y + 26, middle.Z - 16);
        rump = IsHead ? head.Centre - new Vector3(0, head.Radius * 0.5f, head.Radius * 0.7f) : new(0, middle.Y + 4, middle.Z - 34 * girth);
    }

    protected override Color? Belly => look.Body is Body.Bird or Body.Crab or Body.Frog or Body.Bat or Body.Fish ? cloth : null;

    /// <summary>Some beasts are all head.</summary>
    bool IsHead => look.Body is Body.Bird or Body.Slime or Body.Mushroom or Body.Crab or Body.Frog or Body.Bat or Body.Fish or Body.Ghost
        or Body.Bell;

    protected override void Make()
    {
        Skull();
        mesh.Bone = skull;
        Trunk();
        Fur();
        Headdresses();
        Extras();
    }

    /// <summary>Beasts wear it across the back.</summary>
    protected override void Cape()
    {
        if (IsHead)
        {
            mesh.Bone = skull;
            mesh.Paint = palette.Run(trim, Shade(trim, 0.8f));
            mesh.Surface(12, 4, (u, v) => v > 0.9f ? head.On(90 + u * 180, -50, 1.02f) : head.On(90 + u * 180, -20 - v * 52, 1.06f + v * 0.3f));
            return;
        }
        mesh.Bone = chest;
        mesh.Paint = palette.Run(trim, Shade(trim, 0.85f));
        var at = rig.At(chest);
        var wide = 44 * girth;
        mesh.Tube(10, Vector3.UnitY, [new(at + new Vector3(0, 0, -40 * girth), wide * 0.82f, wide * 0.86f),
            new(at + new Vector3(0, 2, -18), wide, wide), new(at + new Vector3(0, 4, 12), wide * 0.94f, wide * 0.96f)],
            static u =>
            {
                var i = (int)MathF.Round(u * 10) % 10;
                var turn = ((i < 5 ? i : 9 - i) / 4f - 0.5f) * 2.9f;
                return new Vector2(MathF.Sin(turn), MathF.Cos(turn)) * (i < 5 ? 1.04f : 0.94f);
            });
    }

    /// <summary>What the hair column means for beasts: manes, crests, tufts.</summary>
    void Fur()
    {
        mesh.Bone = skull;
        var colour = look.HairColour;
        hairPaint = palette.Run(Color.Lerp(colour, Color.White, 0.08f), colour);
        mesh.Paint = lockPaint = palette.Run(colour, Shade(colour, 0.86f));
        switch (look.Hair)
        {
            case Hair.Mane or Hair.Long when look.Body == Body.Slime:
                for (var i = 0; i < 9; i++) Lock(i * 40, 76, i * 40 + 12, 26 - i % 2 * 12, 34, 12, 1.01f, 1.08f);
                break;
            case Hair.Mane or Hair.Long:
                // All round the face, the lower ones longer.
                for (var i = 0; i < 14; i++)
                {
                    var turn = i * MathF.Tau / 14;
                    var (around, up) = Rim(turn, 66);
                    var (toAround, toUp) = Rim(turn, 96);
                    Lock(around, up, toAround, toUp, 27, 14, 1.01f, (look.Hair == Hair.Long ? 1.52f : 1.38f) - 0.14f * MathF.Sin(turn));
                }
                break;
            case Hair.Mohawk:
                for (var i = 0; i < 5; i++)
                {
                    var up = 62 + i * 27f;
                    Spike(up > 90 ? 180 : 0, up > 90 ? 180 - up : up, 15, 1.34f, lean: 12);
                }
                break;
            case Hair.Spiky:
                for (var i = -1; i < 2; i++) Spike(i * 60, 72 - MathF.Abs(i) * 6, 13, 1.34f);
                for (var i = 0; i < 4; i++) Spike(120 + i * 40, 30 - i % 2 * 30, 16, 1.32f);
                break;
            case Hair.Curls: Curls(); break;
            case Hair.Bun: Bunch(180, 74, 19); break;
            case Hair.Short or Hair.Swept or Hair.Bob or Hair.Braid:
                for (var i = -1; i < 2; i++) Lock(i * 10, 78, i * 24 + 8, 34, 18, 9, 1.02f, 1.14f);
                break;
        }
    }

    /// <summary>A place on the head this far from the middle of the face.</summary>
    static (float Around, float Up) Rim(float turn, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        var at = new Vector3(MathF.Cos(turn) * sin, MathF.Sin(turn) * sin, cos);
        return (MathF.Atan2(at.X, at.Z) * 180 / MathF.PI, MathF.Asin(at.Y) * 180 / MathF.PI);
    }

    /// <summary>A leg that swings from the body; the clips know it by its corner: F and B, R and L.</summary>
    void Leg(string corner, Vector3 top, float thick, Color foot, float forward = 0)
    {
        var bone = rig.Add("Leg " + corner, root, top);
        mesh.Bone = bone;
        mesh.Paint = palette.Run(look.Skin, Color.Lerp(look.Skin, foot, 0.4f));
        mesh.Tube(7, Vector3.UnitZ, [new(top + new Vector3(0, thick * 0.7f, 0), 0, 0), new(top, thick * 1.15f, thick * 1.25f),
            new(new(top.X, 12, top.Z + forward), thick * 0.86f, thick * 0.86f),
            new(new(top.X, 8, top.Z + forward), thick * 0.5f, thick * 0.5f)]);
        mesh.Paint = palette.Flat(foot);
        Paw(new(top.X, 0, top.Z + forward + 2), thick);
    }

    void Paw(Vector3 at, float thick) => mesh.Surface(8, 4, (u, v) =>
    {
        var (round, down) = ((u - 0.5f) * MathF.Tau, v * MathF.PI);
        var point = at + new Vector3(MathF.Sin(round) * MathF.Sin(down) * thick * 1.08f, thick * 0.62f + MathF.Cos(down) * thick * 0.72f,
            MathF.Cos(round) * MathF.Sin(down) * thick * 1.36f);
        return point with { Y = MathF.Max(point.Y, 0.3f) };
    });

    void Snout(float wide, float high, float length, float up, Color colour, Color nose)
    {
        mesh.Bone = skull;
        var foot = head.On(0, up, 0.92f);
        mesh.Paint = palette.Flat(colour, 0.6f);
        mesh.Tube(9, Vector3.UnitY, [new(foot, wide * 1.15f, high * 1.15f), new(foot + new Vector3(0, -1, length * 0.6f), wide, high),
            new(foot + new Vector3(0, -1, length), wide * 0.72f, high * 0.72f), new(foot + new Vector3(0, -1, length * 1.06f), 0, 0)]);
        mesh.Paint = palette.Flat(nose);
        mesh.Ball(foot + new Vector3(0, high * 0.55f, length * 0.96f), new(wide * 0.42f, high * 0.36f, 5), 7, 4);
    }
}
