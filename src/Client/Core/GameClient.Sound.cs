namespace Veloria.Client;

// Whether the player wants to hear anything. This machine remembers it.
partial class GameClient
{
    internal const string KeptAudio = "AudioSetting";
    const int SoundCaption = 161, On = 162, Off = 163;

    /// <summary>1 sound on, 0 off.</summary>
    public int Audio = 1;

    /// <summary>The switch of the settings. Who turns the sound on hears it at once.</summary>
    public bool SoundOn
    {
        get => Audio == 1;
        set
        {
            if (value && !SoundOn) MusicManager.Instance.PlayMusic(MusicType.Misic_Room, true);
            Audio = value ? 1 : 0;
            if (World.Current.ExistingService<ISoundDevice>() is { } device) device.Volume = Audio;
            Kept?.Set(KeptAudio, Audio);
            Kept?.Flush();
        }
    }

    /// <summary>"Sound: on"</summary>
    public string SoundText => Dialogs.Text(SoundCaption) + Dialogs.Text(SoundOn ? On : Off);
}
