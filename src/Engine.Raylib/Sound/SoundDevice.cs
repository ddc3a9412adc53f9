using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>
/// Plays through the machine's speakers. The device is opened on another thread, since some take a second to answer;
/// what is asked of it before then begins when it is ready.
/// </summary>
public sealed class SoundDevice : ISoundDevice, IDisposable
{
    const int MostVoices = 32, BufferFrames = 16384;

    /// <summary>Something that plays or waits for the device.</summary>
    sealed class Voice(int number, SoundClip clip, float volume, bool loop)
    {
        public readonly int Number = number;
        public readonly SoundClip Clip = clip;
        public readonly bool Loop = loop;
        public float Volume = volume;
        public bool Started;
        public Sound Short;
        public Music Long;
        public MappedFile? File;
        public bool IsMusic => Clip.MusicFile != null;
    }

    readonly List<Voice> voices = [];
    readonly Task opening;
    int next;
    float volume = 1;

    public SoundDevice() => opening = IsThere ? Task.Run(Open) : Task.CompletedTask;

    static void Open()
    {
        Rl.SetTraceLogLevel(TraceLogLevel.Error);
        Rl.SetAudioStreamBufferSizeDefault(BufferFrames);
        Rl.InitAudioDevice();
    }

    // Opening a sound card that doesn't exist makes the system libraries write to stderr.
    static bool IsThere
    {
        get
        {
            if (!OperatingSystem.IsLinux()) return true;
            var runtime = Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "/run/user/0";
            return Environment.GetEnvironmentVariable("PULSE_SERVER") is { Length: > 0 } || File.Exists(Path.Combine(runtime, "pulse/native"))
                || Directory.Exists("/dev/snd") && Directory.EnumerateFiles("/dev/snd", "pcm*p").Any();
        }
    }

    bool IsOpen => opening.IsCompletedSuccessfully && Rl.IsAudioDeviceReady();

    public float Volume
    {
        get => volume;
        set
        {
            volume = Math.Clamp(value, 0, 1);
            if (IsOpen) Rl.SetMasterVolume(volume);
        }
    }

    public int Play(SoundClip clip, float volume, bool loop)
    {
        if (opening.IsCompleted && !IsOpen) return 0;
        if (voices.Count == MostVoices) Stop((voices.Find(static voice => !voice.Loop) ?? voices[0]).Number);
        voices.Add(new(++next, clip, volume, loop));
        if (IsOpen) Start(voices[^1]);
        return next;
    }

    void Start(Voice voice)
    {
        voice.Started = true;
        // It may have been set before the device was there.
        Rl.SetMasterVolume(volume);
        if (voice.IsMusic ? !OpenLong(voice) : !OpenShort(voice))
        {
            Log.WarnOnce($"Sound '{voice.Clip.Name}' can't be played.");
            voices.Remove(voice);
            return;
        }
        SetVolume(voice, voice.Volume);
        if (voice.IsMusic) Rl.PlayMusicStream(voice.Long);
        else Rl.PlaySound(voice.Short);
    }

    static unsafe bool OpenLong(Voice voice)
    {
        try { voice.File = new(voice.Clip.MusicFile!); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or ArgumentException) { return false; }
        fixed (byte* kind = Terminated(voice.Clip.Kind)) voice.Long = Rl.LoadMusicStreamFromMemory((sbyte*)kind, voice.File.Data,
            voice.File.Length);
        if (!Rl.IsMusicValid(voice.Long))
        {
            voice.File.Dispose();
            return false;
        }
        voice.Long.Looping = voice.Loop;
        return true;
    }

    static unsafe bool OpenShort(Voice voice)
    {
        if (voice.Clip.Handle is not Sound whole)
        {
            if (voice.Clip.File() is not { Length: > 0 } file) return false;
            Wave wave;
            fixed (byte* kind = Terminated(voice.Clip.Kind), bytes = file) wave = Rl.LoadWaveFromMemory((sbyte*)kind, bytes, file.Length);
            if (!Rl.IsWaveValid(wave)) return false;
            whole = Rl.LoadSoundFromWave(wave);
            Rl.UnloadWave(wave);
            voice.Clip.Handle = whole;
        }
        // The same clip may sound several times at once.
        voice.Short = Rl.LoadSoundAlias(whole);
        return Rl.IsSoundValid(voice.Short);
    }

    static byte[] Terminated(string text) => System.Text.Encoding.ASCII.GetBytes(text + "\0");

    public void Stop(int number)
    {
        if (voices.Find(voice => voice.Number == number) is not { } found) return;
        voices.Remove(found);
        Free(found);
    }

    static void Free(Voice voice)
    {
        if (!voice.Started) return;
        if (!voice.IsMusic)
        {
            Rl.StopSound(voice.Short);
            Rl.UnloadSoundAlias(voice.Short);
            return;
        }
        Rl.StopMusicStream(voice.Long);
        Rl.UnloadMusicStream(voice.Long);
        voice.File!.Dispose();
    }

    public void SetVolume(int number, float volume)
    {
        if (voices.Find(voice => voice.Number == number) is { } found) SetVolume(found, volume);
    }

    static void SetVolume(Voice voice, float volume)
    {
        voice.Volume = volume;
        if (!voice.Started) return;
        if (voice.IsMusic) Rl.SetMusicVolume(voice.Long, volume);
        else Rl.SetSoundVolume(voice.Short, volume);
    }

    public bool IsPlaying(int number) => voices.Exists(voice => voice.Number == number);

    /// <summary>Refills the music streams; called every frame.</summary>
    public void Update()
    {
        if (!IsOpen)
        {
            if (opening.IsCompleted) voices.Clear();
            return;
        }
        for (var i = voices.Count - 1; i >= 0; i--)
        {
            var voice = voices[i];
            if (!voice.Started)
            {
                Start(voice);
                continue;
            }
            if (voice.IsMusic) Rl.UpdateMusicStream(voice.Long);
            if (voice.IsMusic ? Rl.IsMusicStreamPlaying(voice.Long) : Rl.IsSoundPlaying(voice.Short)) continue;
            if (voice.Loop) Rl.PlaySound(voice.Short);
            else Stop(voice.Number);
        }
    }

    // A device that still hasn't answered is left to the end of the process.
    public void Dispose()
    {
        if (!IsOpen) return;
        foreach (var voice in voices) Free(voice);
        voices.Clear();
        Rl.CloseAudioDevice();
    }
}
