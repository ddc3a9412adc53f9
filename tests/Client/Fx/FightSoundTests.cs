using System.Runtime.InteropServices;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tests.Client.Fights;
using Xunit.Abstractions;

namespace Veloria.Tests.Client.Fx;

public sealed class FightSoundTests(ITestOutputHelper output) : DirectorTest
{
    /// <summary>Notes what a device would play, and adds its samples up as a device does.</summary>
    sealed class Tape : ISoundDevice
    {
        public readonly List<(SoundClip Clip, float Volume, bool Loop, double From, double To)> Voices = [];
        public float Volume { get; set; } = 1;

        public int Play(SoundClip clip, float volume, bool loop)
        {
            Voices.Add((clip, volume, loop, Time.Real, double.MaxValue));
            return Voices.Count;
        }

        public void Stop(int voice) => Voices[voice - 1] = Voices[voice - 1] with { To = Time.Real };
        public void SetVolume(int voice, float volume) => Voices[voice - 1] = Voices[voice - 1] with { Volume = volume };
        public bool IsPlaying(int voice) => false;

        /// <summary>The loudest sample of either side; 1 is full scale.</summary>
        public float Peak()
        {
            const int Rate = 44100, Header = 44;
            var mix = new float[2 * (int)(Time.Real * Rate + 1)];
            foreach (var voices in Voices.GroupBy(static voice => voice.Clip))
            {
                var file = voices.Key.File()!;
                var (channels, rate) = (BitConverter.ToInt16(file, 22), BitConverter.ToInt32(file, 24));
                var samples = MemoryMarshal.Cast<byte, short>(file.AsSpan(Header));
                var frames = samples.Length / channels;
                foreach (var (_, volume, loop, from, to) in voices)
                    for (int start = (int)(from * Rate), at = start, end = (int)(Math.Min(to, Time.Real) * Rate); at < end; at++)
                    {
                        var frame = (int)((long)(at - start) * rate / Rate);
                        if (frame >= frames && !loop) break;
                        for (var side = 0; side < 2; side++)
                            mix[2 * at + side] += volume * samples[frame % frames * channels + side % channels] / 32768;
                    }
            }
            return Math.Max(mix.Max(), -mix.Min());
        }
    }

    readonly Tape tape = new();

    [Fact]
    public void Equal_sounds_of_one_step_are_heard_once_and_a_reused_effect_sounds_again()
    {
        game.World.SetService<ISoundDevice>(tape);
        var (asset, holder) = (AssetStore.Find<SceneObject>("Effect/hit_Sound")!, new SceneObject("effects"));
        for (var round = 1; round <= 2; round++)
        {
            var copies = Enumerable.Range(0, 6).Select(_ => EffectCopies.Make(asset, holder, default)).ToList();
            for (var frame = 0; frame < 10; frame++) game.World.Frame(0.05f);
            copies.ForEach(EffectCopies.Remove);
            Assert.Equal(round, tape.Voices.Count(static voice => voice.Clip.Name == "hit"));
        }
    }

    [Theory]
    [InlineData(1.2f)]
    [InlineData(3f)]
    public void A_crowded_fight_is_heard_in_full_and_does_not_clip_over_its_music(float speed)
    {
        SetTeam(attack: 1, 101, 103, 108, 115);
        SetWaves([[Minion, Minion, Archer, Archer, Elite]]);
        game.World.SetService<ISoundDevice>(tape);
        Begin();
        foreach (var hero in Director.RoleList) hero.changeAuto(true);
        const int SecondsOfFight = 66;
        for (var frame = 0; frame < 60 * SecondsOfFight / speed; frame++)
        {
            if (Time.Scale > 0) Time.Scale = speed;
            if (frame == 600) Living.First().mHP = 1;
            game.World.Frame(1 / 60f);
        }
        StepTo(FightState.FightState_Fight);
        End(won: true);
        StepToResult();
        for (var frame = 0; frame < 100; frame++) game.World.Frame(0.05f);

        var (heard, peak) = (tape.Voices.Select(static voice => voice.Clip.Name).ToHashSet(), tape.Peak());
        output.WriteLine($"{tape.Voices.Count} sounds, peak {peak:F2}");
        Assert.Empty(((string[])["swing", "arrow", "magic", "great", "heal", "cut", "fall", "cheer"]).Except(heard));
        Assert.InRange(peak, 0.3f, 1);
    }
}
