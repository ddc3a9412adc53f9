using System.Numerics;

namespace Veloria.Client;

/// <summary>On a list cell: keeps the open tip beside the cell while the list is dragged.</summary>
public sealed class TipFollower : Component
{
    const float LeastDrag = 5;

    Vector2 DeltaMove;

    public void OnPress(bool down) => DeltaMove = default;

    public void OnDrag(Vector2 delta)
    {
        DeltaMove += Vector2.Abs(delta);
        if (DeltaMove is { X: > LeastDrag, Y: > LeastDrag }) TipsUI.Opened?.SetTipsPos(true);
    }
}
