namespace Veloria.Client;

// Sound, and the way out.
partial class MainBtnUI
{
    const int Sound = 161, On = 162, Off = 163;
    const string KeptAudio = "AudioSetting";

    public SceneObject systemPanel = null!;
    public UILabel soundLab = null!;

    void OpenSystemPanel()
    {
        SetAudio(Client.Audio == 1);
        systemPanel.Active = true;
    }

    public void SetAudio(bool flag)
    {
        World.ExistingService<ISoundDevice>()?.Volume = flag ? 1 : 0;
        Client.Audio = flag ? 1 : 0;
        soundLab.text = Dialogs.Text(Sound) + Dialogs.Text(flag ? On : Off);
    }

    void SwitchSound()
    {
        var on = Client.Audio != 1;
        if (on) MusicManager.Instance.PlayMusic(MusicType.Misic_Room, true);
        SetAudio(on);
        if (World.ExistingService<Settings>() is not { } kept) return;
        kept.Set(KeptAudio, Client.Audio);
        kept.Flush();
    }

    public void BackToLogin(bool bOK)
    {
        if (bOK) Client.LogOut();
    }
}
