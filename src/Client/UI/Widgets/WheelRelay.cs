namespace Veloria.Client;

/// <summary>
/// Hands the wheel to the window, but only over its object. Over the rest of a window that turns its pages by the wheel, a turn would take
/// away what the player has chosen there.
/// </summary>
public sealed class WheelRelay : Component, IWheelTarget
{
    [FromLayout, RootByDefault] SceneObject? window;

    public bool Wheel(float notches)
    {
        window?.Send("OnWheel", notches);
        return true;
    }
}
