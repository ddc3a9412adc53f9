namespace Veloria.Client;

partial class GameClient
{
    /// <summary>Whether the player wants to hear anything. This machine remembers it.</summary>
    public bool SoundOn
    {
        get => Audio == 1;
        set
        {
            if (value && !SoundOn) MusicManager.Instance.PlayMusic(MusicType.Misic_Room, true);
            Audio = value ? 1 : 0;
            if (World.Current.ExistingService<ISoundDevice>() is { } device) device.Volume = Audio;
            Kept?.Set("AudioSetting", Audio);
            Kept?.Flush();
        }
    }

    /// <summary>"Sound: on"</summary>
    public string SoundText => Text(161) + Text(SoundOn ? 162 : 163);
}
