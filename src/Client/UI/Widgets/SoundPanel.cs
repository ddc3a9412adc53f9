namespace Veloria.Client;

/// <summary>The panel that switches the sound.</summary>
public sealed class SoundPanel : Component
{
    public UILabel soundLab = null!;

    static GameClient Client => GameClient.Instance;

    public void Open()
    {
        soundLab.text = Client.SoundText;
        Owner.Active = true;
    }

    public void Close() => Owner.Active = false;

    public void Switch()
    {
        Client.SoundOn = !Client.SoundOn;
        soundLab.text = Client.SoundText;
    }
}
