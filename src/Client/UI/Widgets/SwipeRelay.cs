using System.Numerics;

namespace Veloria.Client;

/// <summary>Hands presses and drags on its object to the window, so that the window can be swiped here.</summary>
public sealed class SwipeRelay : Component
{
    [FromLayout, RootByDefault] SceneObject? window;

    public void OnPress(bool down) => window?.Send("OnPress", down);

    public void OnDrag(Vector2 by) => window?.Send("OnDrag", by);
}
