namespace Veloria.Client;

/// <summary>On the sign of a tab or button that still answers: it shows while the player's level keeps the feature closed.</summary>
public sealed class LockSign : Component
{
    [FromLayout] OpenUILevel feature;

    // A level may also come while the window is open.
    protected override void Frame() => Get<UISprite>()!.Enabled = !Gates.IsOpen(feature);
}
