using System.Numerics;

namespace Veloria.Engine;

/// <summary>Moves its first child so that a side or corner of the child's content lies on this object.</summary>
public sealed class UIAnchorByChilds : Component, IArranges
{
    public enum Side { BottomLeft, Left, TopLeft, Top, TopRight, Right, BottomRight, Bottom, Center }

    public Side side = Side.Center;
    public bool repositionNow;
    public SceneObject? childObj;

    protected internal override void AfterFrame()
    {
        if (!repositionNow) return;
        repositionNow = false;
        Reposition();
    }

    public void Reposition()
    {
        if (Owner.Children.Count > 0) childObj = Owner.Children[0];
        if (childObj is not { Alive: true } child) return;
        child.Get<UIGrid>()?.Reposition();
        child.Get<UITable>()?.Reposition();
        // Then whatever fits itself around them, as tip boxes do.
        foreach (var component in child.Components.ToArray())
            if (component is IArranges arranges and not (UIGrid or UITable)) arranges.Reposition();
        var size = Bounds.OfWidgets(child, null).Size;
        var share = side switch
        {
            Side.BottomLeft => new Vector2(0, 1),
            Side.Left => new(0, 0.5f),
            Side.Top => new(-0.5f, 0),
            Side.TopRight => new(-1, 0),
            Side.Right => new(-1, 0.5f),
            Side.BottomRight => new(-1, 1),
            Side.Bottom => new(-0.5f, 1),
            Side.Center => new(-0.5f, 0.5f),
            _ => default,
        };
        child.WorldPosition = Owner.WorldPosition + new Vector3(share.X * size.X, share.Y * size.Y, 0);
    }
}
