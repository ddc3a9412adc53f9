using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// Takes charge of all widgets below it and may clip them. A widget belongs to the nearest panel above: a panel that
/// clips nothing frees its widgets from the clip rectangles farther up, one that clips keeps to those as well.
/// </summary>
public sealed class UIPanel : Component
{
    [Keep] Vector4 clip;
    ClipArea? area;
    int seenOrder = -1;

    /// <summary>The clip rectangle in the panel's own space: centre x and y, width, height. Without a size nothing is clipped.</summary>
    public Vector4 clipRange
    {
        get => clip;
        set
        {
            if (clip == value) return;
            var clipped = Clips;
            clip = value;
            if (Owner == null) return;
            if (area != null) Measure(area);
            World.Service<WidgetList>().Surroundings++;
            if (Clips != clipped) World.OrderChanged();
        }
    }

    public bool Clips => clip.Z > 0 && clip.W > 0;

    /// <summary>The clip rectangle as drawing takes it, or none.</summary>
    public ClipArea? Area
    {
        get
        {
            if (!Clips) return null;
            if (seenOrder == World.OrderVersion) return area;
            seenOrder = World.OrderVersion;
            area ??= new(Owner);
            Measure(area);
            area.Outer = Owner.Parent?.GetAbove<UIPanel>()?.Area;
            return area;
        }
    }

    void Measure(ClipArea area)
    {
        area.Centre = new(clip.X, clip.Y);
        area.Size = new(clip.Z, clip.W);
    }

    /// <summary>Whether a widget lies at least partly inside the clip rectangle.</summary>
    public bool IsVisible(Widget widget)
    {
        if (!Clips) return true;
        var size = widget.relativeSize;
        var from = widget.pivotOffset * size;
        var to = from + size * new Vector2(1, -1);
        for (var at = Area; at != null; at = at.Outer)
        {
            if (!Matrix4x4.Invert(at.Space.Matrix, out var matrix)) return false;
            matrix = widget.Owner.Matrix * matrix;
            if (!Meets(at, Vector3.Transform(new(from, 0), matrix), Vector3.Transform(new(to.X, from.Y, 0), matrix),
                Vector3.Transform(new(from.X, to.Y, 0), matrix), Vector3.Transform(new(to, 0), matrix))) return false;
        }
        return true;
    }

    /// <summary>Whether a rectangle of the panel's own space meets the clip rectangle; touching the edge is enough.</summary>
    public bool IsVisibleLocal(Vector3 a, Vector3 b, Vector3 c, Vector3 d) => Area is not { } own || Meets(own, a, b, c, d);

    static bool Meets(ClipArea area, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        var least = Vector3.Min(Vector3.Min(a, b), Vector3.Min(c, d));
        var most = Vector3.Max(Vector3.Max(a, b), Vector3.Max(c, d));
        return area.Centre.X - area.Size.X / 2 <= most.X && area.Centre.Y - area.Size.Y / 2 <= most.Y
            && least.X <= area.Centre.X + area.Size.X / 2 && least.Y <= area.Centre.Y + area.Size.Y / 2;
    }

    /// <summary>Moves an object so that its widgets lie within the clip rectangle; what is too large keeps its top left corner inside.</summary>
    public void KeepInside(SceneObject content)
    {
        if (!Clips) return;
        var bounds = Bounds.OfWidgets(content, Owner);
        var left = clip.X - clip.Z / 2;
        var top = clip.Y + clip.W / 2;
        var by = new Vector3(
            MathF.Max(left - bounds.Min.X, MathF.Min(0, left + clip.Z - bounds.Max.X)),
            MathF.Min(top - bounds.Max.Y, MathF.Max(0, top - clip.W - bounds.Min.Y)), 0);
        if (by != default) content.WorldPosition += Vector3.TransformNormal(by, Owner.Matrix);
    }

    /// <summary>
    /// Takes all active widgets of an object, and the touch boxes beside them, out of play, or gives them back. Their own
    /// switches stay as they are: a mark that is off does not light up when its cell comes back.
    /// </summary>
    public static void HideWidgets(SceneObject below, bool hide)
    {
        if (!below.Active) return;
        var any = false;
        foreach (var component in below.Components)
            if (component is Widget widget)
            {
                widget.Culled = hide;
                any = true;
            }
        if (any && below.Get<BoxCollider>() is { } box) box.Culled = hide;
        foreach (var child in below.Children) HideWidgets(child, hide);
    }
}
