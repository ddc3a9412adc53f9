using System.Numerics;
using Veloria.Engine;

namespace Veloria.Play;

/// <summary>One kind of thing that can be looked at. New kinds join the list in <see cref="PreviewSources"/>.</summary>
abstract class PreviewSource(Game game)
{
    protected Game Game { get; } = game;

    /// <summary>What it is called on the command line.</summary>
    public abstract string Kind { get; }

    /// <summary>All there is of this kind.</summary>
    public abstract IEnumerable<string> Names { get; }

    /// <summary>The size of a picture, in window units.</summary>
    public virtual (int Width, int Height) Size(string name) => (1136, 640);

    /// <summary>How large one picture stands on a sheet.</summary>
    public virtual float SheetScale => 0.5f;

    /// <summary>Each picture is a whole sheet, with all names on it.</summary>
    public virtual bool FillsSheet => false;

    /// <summary>Seconds after the start at which pictures are taken; several come side by side.</summary>
    public virtual float[] Moments(string name) => [0.5f];

    /// <summary>Puts it into the empty scene. Answers false when there is no such thing.</summary>
    public abstract bool Put(string name);

    /// <summary>The camera that looks at windows and figures from the front, half the picture's height in units.</summary>
    protected static Camera AddCamera(float half, string background = "7fb2d9")
    {
        var camera = new SceneObject("UICamera").Add<Camera>();
        camera.OrthoSize = half;
        camera.Background = Color.TryParse(background, out var colour) ? colour : Color.Grey;
        return camera;
    }

    /// <summary>A copy of an asset in the scene, in the windows' layer.</summary>
    protected SceneObject? Copy(string path, Vector3 at = default)
    {
        if (Game.Assets.Load<SceneObject>(path)?.Copy() is not { } copy) return null;
        copy.Position += at;
        copy.Active = true;
        return copy;
    }

    /// <summary>A line of text that begins at a place.</summary>
    protected UILabel Line(string text, float size, Vector3 at, string font = "Main")
    {
        var label = new SceneObject("line") { Position = at, Scale = new(size, size, 1) }.Add<UILabel>();
        (label.font, label.text, label.pivot) = (Game.Assets.Load<UIFontSet>("Fonts/" + font), text, Pivot.Left);
        return label;
    }
}
