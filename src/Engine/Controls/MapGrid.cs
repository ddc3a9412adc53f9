namespace Veloria.Engine;

/// <summary>Lays its children out one behind the other.</summary>
public sealed class MapGrid : Component
{
    public bool bReset;
    public float Width = 100;

    protected internal override void Frame()
    {
        if (!bReset) return;
        bReset = false;
        ResetPos();
    }

    public void ResetPos() => SpreadInDepth(Owner, Width);

    internal static void SpreadInDepth(SceneObject parent, float step)
    {
        for (var i = 0; i < parent.Children.Count; i++) parent.Children[i].Position = parent.Children[i].Position with { Z = i * step };
    }
}
