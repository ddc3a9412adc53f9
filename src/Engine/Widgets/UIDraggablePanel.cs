using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// Scrolls what lies below a clipping panel: the panel's object moves, its clip rectangle moves the other way and so
/// stays where it is. Fingers pull it by its own object, by its buttons and by cells with <see cref="UIDragPanelContents"/>.
/// </summary>
public sealed partial class UIDraggablePanel : Component, IWheelTarget
{
    public enum ShowCondition { Always, OnlyIfNeeded, WhenDragging }

    /// <summary>The directions in which the content may be dragged.</summary>
    public bool horizontal, vertical = true;

    /// <summary>Room that stays between the ends of the content and the clip rectangle.</summary>
    public Vector2 padding;

    public UIScrollBar? horizontalScrollBar, verticalScrollBar;
    public ShowCondition showScrollBars = ShowCondition.OnlyIfNeeded;

    UIPanel? ownPanel;
    Bounds content;
    int seenOrder = -1;

    public UIPanel panel => ownPanel is { Alive: true } ? ownPanel : ownPanel = Owner.GetOrAdd<UIPanel>();

    /// <summary>A finger is on the content.</summary>
    public bool touched { get; private set; }

    public bool shouldMoveHorizontally => horizontal && content.Size.X + 2 * padding.X > panel.clipRange.Z + 0.5f;
    public bool shouldMoveVertically => vertical && content.Size.Y + 2 * padding.Y > panel.clipRange.W + 0.5f;

    /// <summary>There is more content than the view shows.</summary>
    internal bool CanMove => shouldMoveHorizontally || shouldMoveVertically;

    protected internal override void Created()
    {
        if (horizontalScrollBar != null) horizontalScrollBar.Follow = x => Scroll(new(x, null));
        if (verticalScrollBar != null) verticalScrollBar.Follow = y => Scroll(new(null, y));
    }

    /// <summary>Goes back to the start: the content's left and top edges stand at those of the clip rectangle.</summary>
    public void ResetPosition()
    {
        StopSpring();
        SetDragAmount(0, 0, false);
        UpdateBars();
    }

    /// <summary>Scrolls to a place: 0 is the left or upper end, 1 the right or lower one.</summary>
    public void SetDragAmount(float x, float y, bool updateScrollbars)
    {
        StopSpring();
        Scroll(new(x, y));
        if (updateScrollbars) UpdateBars();
    }

    /// <summary>Scrolls a part of the content to the middle, or as near to it as the ends allow.</summary>
    public void Reveal(SceneObject part)
    {
        StopSpring();
        Measure();
        var (clip, middle) = (panel.clipRange, Bounds.OfWidgets(part, Owner).Centre);
        MoveContent(new(shouldMoveHorizontally ? clip.X - middle.X : 0, shouldMoveVertically ? clip.Y - middle.Y : 0, 0));
        PullBack();
    }

    /// <summary>Whether the view shows all of a part of the content.</summary>
    public bool Shows(SceneObject part)
    {
        // Less than the rim of a plate may be cut off.
        const float Rim = 4;
        var (clip, bounds) = (panel.clipRange, Bounds.OfWidgets(part, Owner));
        bool Fits(float low, float high, float middle, float size) => low >= middle - size / 2 - Rim && high <= middle + size / 2 + Rim;
        return (!horizontal || Fits(bounds.Min.X, bounds.Max.X, clip.X, clip.Z)) && (!vertical || Fits(bounds.Min.Y, bounds.Max.Y, clip.Y, clip.W));
    }

    readonly record struct Amount(float? X, float? Y);

    void Scroll(Amount amount)
    {
        Measure();
        var (start, end) = Ends();
        if (!shouldMoveHorizontally) end.X = start.X;
        if (!shouldMoveVertically) end.Y = start.Y;
        var by = Vector3.Zero;
        if (horizontal && amount.X is { } x) by.X = start.X + (end.X - start.X) * x;
        if (vertical && amount.Y is { } y) by.Y = start.Y + (end.Y - start.Y) * y;
        MoveContent(by);
    }

    /// <summary>Moves the content by an offset in the space of the panel's parent.</summary>
    public void MoveBy(Vector3 offset)
    {
        var scale = Owner.Scale;
        MoveContent(new(scale.X == 0 ? 0 : offset.X / scale.X, scale.Y == 0 ? 0 : offset.Y / scale.Y, 0));
    }

    /// <summary>Moves the content by an offset in world units.</summary>
    public void MoveByWorld(Vector3 offset)
    {
        if (Matrix4x4.Invert(Owner.Matrix, out var back)) MoveContent(Vector3.TransformNormal(offset, back));
    }

    /// <summary>Brings content that was moved too far back to its ends.</summary>
    public void PullBack()
    {
        Measure();
        MoveContent(Overshoot());
        ShowOnBars();
    }

    /// <summary>For content that was made anew: it begins at its start, or keeps its place.</summary>
    public void Settle(bool toStart)
    {
        if (toStart) ResetPosition();
        else PullBack();
    }

    /// <summary>Makes the bars show the present place and the present size of the content.</summary>
    public void UpdateBars()
    {
        Measure();
        ShowOnBars();
    }

    void ShowOnBars()
    {
        var (start, end) = Ends();
        Show(horizontalScrollBar, shouldMoveHorizontally, start.X, end.X, panel.clipRange.Z / (content.Size.X + 2 * padding.X));
        Show(verticalScrollBar, shouldMoveVertically, start.Y, end.Y, panel.clipRange.W / (content.Size.Y + 2 * padding.Y));
    }

    // The ends are exact, so that whoever listens can tell them.
    static void Show(UIScrollBar? bar, bool moves, float toStart, float toEnd, float part) =>
        bar?.Show(!moves || MathF.Abs(toStart) < 0.5f ? 0 : MathF.Abs(toEnd) < 0.5f ? 1 : toStart / (toStart - toEnd), moves ? part : 1);

    void Measure()
    {
        content = Bounds.OfWidgets(Owner);
        seenOrder = World.OrderVersion;
    }

    /// <summary>The offsets that would bring the content's first and last edges to those of the clip rectangle.</summary>
    (Vector2 Start, Vector2 End) Ends()
    {
        var clip = panel.clipRange;
        return (new(clip.X - clip.Z / 2 + padding.X - content.Min.X, clip.Y + clip.W / 2 - padding.Y - content.Max.Y),
            new(clip.X + clip.Z / 2 - padding.X - content.Max.X, clip.Y - clip.W / 2 + padding.Y - content.Min.Y));
    }

    /// <summary>The way back for content that was moved past its ends.</summary>
    Vector3 Overshoot()
    {
        var (start, end) = Ends();
        return new(horizontal ? Back(start.X, end.X) : 0, vertical ? Back(start.Y, end.Y) : 0, 0);

        static float Back(float a, float b) => MathF.Min(a, b) > 0 ? MathF.Min(a, b) : MathF.Max(a, b) < 0 ? MathF.Max(a, b) : 0;
    }

    void MoveContent(Vector3 by)
    {
        if (by == default) return;
        Owner.Position += Vector3.TransformNormal(by, Owner.LocalMatrix);
        panel.clipRange -= new Vector4(by.X, by.Y, 0, 0);
        if (Owner.Get<BoxCollider>() is { } box) box.centre -= by;
    }
}
