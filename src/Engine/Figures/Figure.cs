using System.Numerics;

namespace Veloria.Engine.Figures;

/// <summary>
/// What people and beasts have in common: a round head with a face, and all that can be put on or around it. Figures
/// are 200 units high, face +z and have their right side at +x.
/// </summary>
abstract partial class Figure
{
    protected readonly FigureLook look;
    protected readonly MeshBuilder mesh = new();
    protected readonly Palette palette = new();
    protected readonly Rig rig = new();
    protected HeadShape head;
    protected Joint chest, skull, hips;
    protected readonly Color cloth, trim, shoe;

    // Heights of the body's parts, half the width of the shoulders and how stout it is.
    protected float neck, shoulder, waist, hip, shoulders, girth = 1;

    /// <summary>Where a scarf lies, a load is carried and a tail begins.</summary>
    protected Vector3 throat, back, rump;
    protected float throatWide = 14;

    readonly List<SwayBone> sways = [];

    protected const Extra AnyWings = Extra.WingsFeather | Extra.WingsBat | Extra.WingsInsect,
    AnyTail = Extra.TailCat | Extra.TailFox | Extra.TailDragon;

    protected static readonly Color wood = new(0.55f, 0.36f, 0.22f), iron = new(0.74f, 0.79f, 0.87f), gold = new(0.96f, 0.76f, 0.28f),
    cream = new(1, 0.96f, 0.86f),
        leather = new(0.5f, 0.33f, 0.22f), dark = new(0.24f, 0.2f, 0.28f);

    protected Figure(FigureLook look)
    {
        this.look = look;
        cloth = look.Colour1;
        trim = look.Colour2;
        shoe = look.Colour3;
    }

    public static FigureModel Model(FigureLook look)
    {
        Figure figure = look.Rig == RigKind.Beast ? new BeastFigure(look) : new UprightFigure(look);
        figure.Make();
        return new(look, figure.mesh.Build(look.Model, figure.rig.Rest()), figure.palette.Texture(look.Model), figure.rig, figure.head,
            figure.sways);
    }

    protected abstract void Make();

    /// <summary>The colour of the head's underside, on beasts that are all head.</summary>
    protected virtual Color? Belly => null;

    public static readonly string[] EyeBones = ["Eyes Closed", "Eyes Laughing", "Eyes Hurt"];

    /// <summary>The bright arc that a heavy blow draws through the air.</summary>
    public const string Swish = "Swish";

    /// <summary>What only clips bring to light.</summary>
    public static IEnumerable<string> HiddenBones => EyeBones.Append(Swish);

    protected static ReadOnlySpan<float> Sides => [1, -1];
    protected static string Letter(float side) => side > 0 ? "R" : "L";

    /// <summary>A bone that trails behind the movement of the figure.</summary>
    protected Joint Loose(string name, Joint parent, Vector3 at, Vector3 tip, float stiff = 1, bool hangs = false)
    {
        var bone = rig.Add(name, parent, at);
        sways.Add(new(bone.First, tip - at, stiff, hangs));
        return bone;
    }

    protected static Color Shade(Color colour, float by) => new(colour.R * by, colour.G * by, colour.B * by);

    protected static float Smooth(float t)
    {
        t = Math.Clamp(t, 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>The head itself with its face, and the eyes that take the place of its own for a moment.</summary>
    protected void Skull()
    {
        mesh.Bone = skull;
        mesh.Paint = palette.Flat(look.Skin);
        Faces.Paint(palette, look, look.Skin, Belly);
        var face = palette.Face;
        mesh.Wrap = (at, _) => Palette.Uv(face, Angles(at));
        // Hair hides most of the crown and the back.
        var bare = look.Rig == RigKind.Beast || look.Hair is Hair.Bald or Hair.Mohawk;
        mesh.Surface(11, bare ? 10 : 8, (u, v) => head.On((u - 0.5f) * 150, (bare ? 90 : 60) - v * (bare ? 173 : 143)));
        mesh.Wrap = null;
        mesh.Surface(6, bare ? 5 : 3, (u, v) => head.On(75 + u * 210, (bare ? 90 : 10) - v * (bare ? 173 : 93)));

        if (look.Rig == RigKind.Upright && look.Hair is Hair.Bald or Hair.Short or Hair.Spiky or Hair.Swept or Hair.Mohawk
            or Hair.Topknot or Hair.Bun or Hair.TwoBuns or Hair.Ponytail or Hair.Braid or Hair.TwinBraids)
            foreach (var side in Sides) mesh.Ball(head.On(side * 86, -12, 1.01f), new(4.5f, 7.5f, 6), 5, 4);

        var up = Faces.Of(look).Up;
        for (var which = 0; which < 3; which++)
        {
            var eyes = palette.Eyes(which, new(0, up));
            mesh.Bone = rig.Add(EyeBones[which], skull, head.Centre);
            mesh.Wrap = (at, _) => Palette.Uv(eyes, Angles(at));
            mesh.Surface(6, 2, (u, v) => head.On((u - 0.5f) * 84, up + 20 - v * 41, 1.018f));
        }
        mesh.Wrap = null;
    }

    /// <summary>The angles on the head of a point of its surface, undoing its taper.</summary>
    Vector2 Angles(Vector3 at)
    {
        var d = (at - head.Centre) / head.Size;
        d.Y /= d.Y < 0 ? 0.9f : 0.96f;
        return new(MathF.Atan2(d.X, d.Z) * 180 / MathF.PI, MathF.Min(MathF.Atan2(d.Y, new Vector2(d.X, d.Z).Length()) * 180 / MathF.PI, 64));
    }
}
