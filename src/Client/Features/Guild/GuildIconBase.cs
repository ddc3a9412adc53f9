namespace Veloria.Client;

/// <summary>The cell of a guild's mark: a picture in a frame.</summary>
public sealed class GuildIconBase : Component
{
    [FromLayout] UISprite icon = null!, frame = null!;

    public static string FrameName(int frame) => Global.GuildMarkIconFrameSprName + Digits(frame);

    public void SetGuildInfo(string icon, string frame) => (this.icon.spriteName, this.frame.spriteName) = (icon, frame);
}
