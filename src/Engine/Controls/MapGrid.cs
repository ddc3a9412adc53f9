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

    public void ResetPos()
    {
        for (var i = 0; i < Owner.Children.Count; i++)
        {
            var child = Owner.Children[i];
            child.Position = child.Position with { Z = i * Width };
        }
    }
}
