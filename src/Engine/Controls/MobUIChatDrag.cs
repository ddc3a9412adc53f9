namespace Veloria.Engine;

/// <summary>Catches touches on the chat list, so that nothing behind it gets them.</summary>
public sealed class MobUIChatDrag : Component
{
    protected internal override void Created()
    {
        if (Get<BoxCollider>() is { } box) box.centre = new(0, 0, -1);
    }
}
