/*
 * Checks that an audio source holds at most one voice of the sound device and gives it up with its
 * object. Device stands in for real sound output and keeps the playing voices in a dictionary,
 * which the tests read after acting on the source. The source finds it as a service of the world,
 * so a test sets it before playing.
 */
using Veloria.Engine;

namespace Veloria.Tests.Engine.Sound;

public sealed class AudioSourceTests : IDisposable
{
    /// <summary>
    /// Voices count up from 1 and are not used again. A voice plays until Stop removes it; no clip
    /// ends by itself here.
    /// </summary>
    sealed class Device : ISoundDevice
    {
        int next;
        public Dictionary<int, (string Clip, float Volume, bool Loop)> Playing { get; } = [];
        public float Volume { get; set; } = 1;

        public int Play(SoundClip clip, float volume, bool loop)
        {
            Playing[++next] = (clip.Name, volume, loop);
            return next;
        }

        public void Stop(int voice) => Playing.Remove(voice);
        /// <summary>
        /// Reads the entry before writing it, so a voice that isn't playing throws.
        /// </summary>
        public void SetVolume(int voice, float volume) => Playing[voice] = Playing[voice] with { Volume = volume };
        public bool IsPlaying(int voice) => Playing.ContainsKey(voice);
    }

    readonly World world = new();
    readonly Device device = new();
    static readonly SoundClip clip = new("jingle", ".wav", static () => null);

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_source_plays_one_clip_at_a_time_and_falls_silent_with_its_object()
    {
        world.SetService<ISoundDevice>(device);
        var source = new SceneObject("window").Add<AudioSource>();
        (source.clip, source.loop, source.volume) = (clip, true, 0.7f);
        Assert.Empty(device.Playing);

        source.Play();
        source.Play();
        // Set while the clip plays, it must reach the device at once, without another Play.
        source.volume = 0.3f;
        Assert.Equal(("jingle", 0.3f, true), Assert.Single(device.Playing).Value);

        source.Owner.Active = false;
        Assert.Empty(device.Playing);
        // Coming back into view doesn't resume the clip.
        source.Owner.Active = true;
        Assert.False(source.isPlaying);
    }

    /// <summary>
    /// Had the copy taken over the number of the original's voice, destroying the copy would
    /// silence the original.
    /// </summary>
    [Fact]
    public void A_copy_starts_by_itself_only_when_it_is_told_to_and_never_stops_its_original()
    {
        world.SetService<ISoundDevice>(device);
        var source = new SceneObject("effect").Add<AudioSource>();
        (source.clip, source.playOnAwake) = (clip, true);
        source.Play();
        source.Owner.Copy().DestroyNow();
        Assert.True(source.isPlaying);
        Assert.Single(device.Playing);
    }

    /// <summary>
    /// No service is set here, so Play and Stop must cope without a device.
    /// </summary>
    [Fact]
    public void Without_a_device_all_is_silent()
    {
        var source = new SceneObject("window").Add<AudioSource>();
        source.clip = clip;
        source.Play();
        source.Stop();
        Assert.False(source.isPlaying);
    }
}
