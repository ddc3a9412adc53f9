namespace Veloria.Client;

// The panel that switches the sound.
partial class MainBtnUI
{
    public SceneObject systemPanel = null!;
    public UILabel soundLab = null!;

    void OpenSystemPanel()
    {
        soundLab.text = Client.SoundText;
        systemPanel.Active = true;
    }

    void SwitchSound()
    {
        Client.SoundOn = !Client.SoundOn;
        soundLab.text = Client.SoundText;
    }
}
