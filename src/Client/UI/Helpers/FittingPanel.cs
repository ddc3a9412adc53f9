namespace Veloria.Client;

/// <summary>A panel that gives up the height that it doesn't need. What stands in its head and foot keeps to its edges.</summary>
public sealed class FittingPanel : Component
{
    public SceneObject box = null!;
    [FromLayout] SceneObject head = null!;
    [FromLayout] SceneObject? foot;

    /// <summary>The height in the layout, and where head and foot stand then.</summary>
    [Keep] (float Height, float Head, float Foot)? whole;

    public void GiveUp(float height)
    {
        whole ??= (box.Scale.Y, head.Position.Y, foot?.Position.Y ?? 0);
        var (full, upper, lower) = whole.Value;
        box.Scale = box.Scale with { Y = full - height };
        head.Position = head.Position with { Y = upper - height / 2 };
        foot?.Position = foot.Position with { Y = lower + height / 2 };
    }
}
