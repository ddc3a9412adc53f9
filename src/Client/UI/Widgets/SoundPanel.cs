namespace Veloria.Client;

/// <summary>The panel that switches the sound.</summary>
public sealed class SoundPanel : Component
{
    public UILabel soundLab = null!;

    /// <summary>The pictures for sound and for silence.</summary>
    [FromLayout] SceneObject singer = null!, listener = null!;

    static GameClient Client => GameClient.Instance;

    public void Open()
    {
        ShowState();
        Owner.Active = true;
    }

    void ShowState()
    {
        soundLab.text = Client.SoundText;
        singer.Active = Client.SoundOn;
        listener.Active = !Client.SoundOn;
    }

    public void Close() => Owner.Active = false;

    public void Switch()
    {
        Client.SoundOn = !Client.SoundOn;
        ShowState();
    }
}
