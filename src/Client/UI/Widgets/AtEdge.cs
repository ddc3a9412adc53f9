using System.Numerics;

namespace Veloria.Client;

/// <summary>Keeps a group at an edge or corner of the screen, whatever its shape. The layout's place counts from there.</summary>
public sealed class AtEdge : Component
{
    /// <summary>-1 for left or below, 1 for right or above, 0 for the middle.</summary>
    [FromLayout] Vector2 side;

    /// <summary>On a screen less wide than <see cref="room"/> the group is drawn at this scale.</summary>
    [FromLayout] float tight = 1;
    [FromLayout] float room;

    Vector3 inset;
    Vector2 shown;

    protected override void Created() => inset = Owner.Position;

    protected override void SwitchedOn() => Place();

    protected override void Frame() => Place();

    void Place()
    {
        var size = World.Service<WindowSpace>().Size;
        if (size == shown) return;
        shown = size;
        Owner.Position = inset + new Vector3(side * size / 2, 0);
        if (room > 0) Owner.Scale = new(size.X < room ? tight : 1);
    }
}
