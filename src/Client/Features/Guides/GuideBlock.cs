namespace Veloria.Client;

/// <summary>Lies behind a raised control and holds off all other presses. Each makes the pointer jump.</summary>
public sealed class GuideBlock : Component
{
    public void OnPress(bool down)
    {
        if (down) Owner.GetAbove<Highlight>()?.Beckon();
    }
}
