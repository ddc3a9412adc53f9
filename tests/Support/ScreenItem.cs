using System.Numerics;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests;

/// <summary>An upright rectangle of the windows' plane.</summary>
readonly record struct Area(Vector2 Min, Vector2 Max)
{
    public static readonly Area Everywhere = new(new(-1e6f), new(1e6f));

    public bool IsEmpty => Min.X >= Max.X || Min.Y >= Max.Y;
    public Vector2 Centre => (Min + Max) / 2;
    public Vector2 Size => Max - Min;

    public static Area Around(ReadOnlySpan<Corner> corners)
    {
        var area = new Area(new(float.MaxValue), new(float.MinValue));
        foreach (var corner in corners) area = area.Union(new(corner.Position.AsVector2(), corner.Position.AsVector2()));
        return area;
    }

    /// <summary>What a clip rectangle and those around it let through.</summary>
    public static Area Of(ClipArea? clip)
    {
        if (clip == null) return Everywhere;
        var a = clip.Space.ToWorld(new(clip.Centre - clip.Size / 2, 0)).AsVector2();
        var b = clip.Space.ToWorld(new(clip.Centre + clip.Size / 2, 0)).AsVector2();
        return new Area(Vector2.Min(a, b), Vector2.Max(a, b)).Intersect(Of(clip.Outer));
    }

    public Area Union(Area other) => new(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));
    public Area Intersect(Area other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));
    public Area Shrunk(float by) => new(Vector2.Min(Min + new Vector2(by), Centre), Vector2.Max(Max - new Vector2(by), Centre));
    public bool Holds(Vector2 point) => point == Vector2.Clamp(point, Min, Max) && !IsEmpty;

    /// <summary>How far it reaches out of another one, across and up; negative while it is inside.</summary>
    public Vector2 Beyond(Area frame) => Vector2.Max(frame.Min - Min, Max - frame.Max);
}

/// <summary>A text or picture as it is drawn at this moment.</summary>
sealed class ScreenItem
{
    /// <summary>The piece of a letter is larger than its ink by this share of the letter size, on every side.</summary>
    const float LetterMargin = 0.09f;

    ScreenItem(Visual visual)
    {
        Visual = visual;
        Text = visual switch { UILabel label => label.processedText, UIDynLabel label => label.processedText, _ => null };
        Opacity = visual switch { Widget widget => widget.alpha, UIDynLabel label => label.color.A, _ => 0 };
        Clip = Area.Of(visual.Clip);
        var margin = Text == null ? 0 : LetterMargin * Math.Abs(Owner.WorldScale.Y);
        foreach (var pass in visual.Passes)
            for (var i = 0; i < pass.Quads.Count; i += 4) Pieces.Add(Area.Around(pass.Quads.Corners.Slice(i, 4)).Shrunk(margin));
        if (Pieces.Count > 0) Bounds = Pieces.Aggregate(static (all, piece) => all.Union(piece));
    }

    public Visual Visual { get; }
    public SceneObject Owner => Visual.Owner;

    /// <summary>Null for a picture.</summary>
    public string? Text { get; }

    public float Opacity { get; }
    public Area Clip { get; }
    public Area Bounds { get; }
    public Area Shown => Bounds.Intersect(Clip);

    /// <summary>Of a text, its letters.</summary>
    public List<Area> Pieces { get; } = [];

    /// <summary>All that the windows draw, back to front.</summary>
    public static List<ScreenItem> All() =>
    [
        .. from visual in UIManager.UIManagerObj.AllBelow<Visual>()
           where visual is Widget or UIDynLabel && visual.Running
           let item = new ScreenItem(visual)
           where item.Opacity > 0 && !item.Shown.IsEmpty
           orderby -MathF.Round(visual.SortPoint.Z * 64), visual.depth
           select item,
    ];

    public override string ToString() => $"\"{Text?.ReplaceLineEndings(" ")}\" ({ScreenCheck.NameOf(Owner)})";
}
