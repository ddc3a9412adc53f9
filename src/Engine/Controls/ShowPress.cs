namespace Veloria.Engine;

/// <summary>Shows a highlight while its control is held.</summary>
public sealed class ShowPress : Component
{
    public SceneObject? PressAni;

    /// <summary>Kept for layouts; a press always shows the highlight in full.</summary>
    public bool isAlph;

    protected internal override void FirstFrame()
    {
        if (PressAni != null) PressAni.Active = false;
    }

    public void OnPress(bool down)
    {
        if (PressAni == null) return;
        PressAni.Active = down;
        if (PressAni.Get<UISprite>() is { } sprite) sprite.alpha = down ? 1 : 0;
    }
}
