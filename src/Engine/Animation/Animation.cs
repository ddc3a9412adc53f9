using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// Plays recorded movements on the objects below its own, one at a time: window clips, figures, shaking cameras. Where a
/// clip ends or is stopped, the pose stays. Objects that a clip names and that don't exist are passed over.
/// </summary>
public sealed partial class Animation : Component
{
    /// <summary>The clips that an asset brings, each under its own name.</summary>
    public List<AnimationClip> clips = [];

    /// <summary>Played by <see cref="Play()"/> and, with <see cref="playAutomatically"/>, whenever the object appears.</summary>
    public AnimationClip? clip;

    public bool playAutomatically = true;

    /// <summary>Follows real time: windows move while the game's time stands still.</summary>
    public bool realTime;

    /// <summary>Receives the clip events that no component on this object handles.</summary>
    [RootByDefault] public SceneObject? eventReceiver;

    sealed class Entry(string name, AnimationClip clip)
    {
        public string Name => name;
        public AnimationClip Clip => clip;
        public float Speed = 1;
        public Track[] Tracks = [];
        public int SeenOrder = -1;
    }

    sealed class Track(ClipTrack track, SceneObject thing, ClipTarget target)
    {
        public readonly SceneObject Thing = thing;
        public readonly ClipTrack Source = track;
        public readonly ClipTarget Target = target;
        public readonly bool Partial = track.Channels.AsSpan(0, target.Width).Contains(null);

        /// <summary>The value when the present cross-fade began.</summary>
        public Vector4 Before;
    }

    readonly List<Entry> entries = [];
    readonly List<(Entry Entry, float Fade)> queue = [];
    Entry? current;
    float time, fade, faded;
    bool fresh, startedUnseen;

    /// <summary>Takes a clip in under a name, in place of one that has it already.</summary>
    public void AddClip(AnimationClip clip, string name)
    {
        RemoveClip(name);
        entries.Add(new(name, clip));
    }

    public void RemoveClip(string name)
    {
        if (Find(name) is not { } entry) return;
        if (current == entry) Stop();
        queue.RemoveAll(next => next.Entry == entry);
        entries.Remove(entry);
        clips.RemoveAll(clip => clip.Name == name);
        if (clip?.Name == name) clip = null;
    }

    public bool HasClip(string name) => Find(name) != null;
    public AnimationClip? GetClip(string name) => Find(name)?.Clip;

    /// <summary>Seconds at normal speed; 0 for a clip that isn't there.</summary>
    public float Length(string name) => Find(name)?.Clip.Length ?? 0;

    public float GetSpeed(string name) => Find(name)?.Speed ?? 1;

    public void SetSpeed(string name, float speed)
    {
        if (Find(name) is { } entry) entry.Speed = speed;
    }

    public void SetSpeed(float speed)
    {
        Adopt();
        foreach (var entry in entries) entry.Speed = speed;
    }

    /// <summary>The clip that plays now.</summary>
    public string? Playing => current?.Name;

    public bool IsPlaying() => current != null;
    public bool IsPlaying(string name) => current?.Name == name;

    /// <summary>Plays the default clip from its beginning.</summary>
    public bool Play() => clip != null && Play(clip.Name);

    /// <summary>Plays a clip from its beginning and stops every other; a name that isn't there changes nothing.</summary>
    public bool Play(string name) => CrossFade(name, 0);

    /// <summary>Goes over from the present pose to a clip that starts now.</summary>
    public bool CrossFade(string name, float seconds = 0.3f)
    {
        if (Find(name) is not { } entry) return false;
        queue.Clear();
        Begin(entry, seconds);
        return true;
    }

    /// <summary>Plays a clip once the present one and those queued before it have ended.</summary>
    public bool PlayQueued(string name) => CrossFadeQueued(name, 0);

    public bool CrossFadeQueued(string name, float seconds = 0.3f)
    {
        if (Find(name) is not { } entry) return false;
        if (current == null) Begin(entry, seconds);
        else queue.Add((entry, seconds));
        return true;
    }

    public void Stop()
    {
        current = null;
        queue.Clear();
    }

    public void Stop(string name)
    {
        queue.RemoveAll(next => next.Entry.Name == name);
        if (current?.Name != name) return;
        current = null;
        Next();
    }

    Entry? Find(string name)
    {
        Adopt();
        foreach (var entry in entries)
            if (entry.Name == name) return entry;
        return null;
    }

    /// <summary>Takes in what the asset's fields hold; they may also be set by code after the player was made.</summary>
    void Adopt()
    {
        for (var i = 0; i < clips.Count; i++) Adopt(clips[i]);
        if (clip != null) Adopt(clip);
    }

    void Adopt(AnimationClip clip)
    {
        foreach (var entry in entries)
            if (entry.Name == clip.Name) return;
        entries.Add(new(clip.Name, clip));
    }

    void Begin(Entry entry, float seconds)
    {
        current = entry;
        time = 0;
        fade = seconds;
        faded = 0;
        fresh = true;
        startedUnseen = !Running;
        if (entry.SeenOrder != World.OrderVersion) FindTracks(entry);
        if (seconds > 0)
            foreach (var track in entry.Tracks) track.Before = track.Target.Value;
        Apply(entry.Tracks);
    }

    void Next()
    {
        if (queue.Count == 0) return;
        var (entry, seconds) = queue[0];
        queue.RemoveAt(0);
        Begin(entry, seconds);
    }

    protected internal override void Copied(Component source)
    {
        foreach (var entry in ((Animation)source).entries) entries.Add(new(entry.Name, entry.Clip) { Speed = entry.Speed });
    }

    protected internal override void SwitchedOn()
    {
        if (playAutomatically && !startedUnseen) Play();
        startedUnseen = false;
    }

    protected internal override void Frame()
    {
        if (current == null) return;
        Advance(Pace.Of(Time, realTime, starting: fresh));
    }

    void Advance(float seconds)
    {
        var entry = current!;
        var clip = entry.Clip;
        var from = time;
        faded += seconds;
        time += seconds * entry.Speed;
        var over = clip.Wrap == ClipWrap.Once && time >= clip.Length;
        if (over) time = clip.Length;
        if (fresh && entry.SeenOrder != World.OrderVersion) FindTracks(entry);
        Apply(entry.Tracks);
        Call(clip, from, time);
        // An event may have started something else.
        if (current != entry) return;
        // Two rounds, so that a clip that goes to and fro keeps its direction.
        if (clip.Wrap != ClipWrap.Once && clip.Length > 0 && time >= 2 * clip.Length) time -= 2 * clip.Length;
        if (!over || time < clip.Length) return;
        current = null;
        Next();
    }

    void Apply(Track[] tracks)
    {
        var at = Fold(current!.Clip, time);
        var share = fade > 0 ? MathF.Min(faded / fade, 1) : 1;
        foreach (var track in tracks)
        {
            var target = track.Target;
            if (!target.Alive) continue;
            var value = track.Source.At(at, track.Partial ? target.Value : default);
            target.Value = share < 1 ? target.Blend(track.Before, value, share) : value;
        }
    }

    static float Fold(AnimationClip clip, float time)
    {
        if (clip.Wrap == ClipWrap.Once || clip.Length <= 0) return Math.Clamp(time, 0, clip.Length);
        var round = MathF.Floor(time / clip.Length);
        var part = time - round * clip.Length;
        return clip.Wrap == ClipWrap.PingPong && (long)round % 2 != 0 ? clip.Length - part : part;
    }
}
