using Veloria.Engine.Raylib;
using Veloria.Play;
using static Raylib_cs.Raylib;

namespace Veloria.Tests.Screens;

[Collection("window")]
public class SoundTests(WindowThread windows)
{
    [Fact]
    public void A_volume_set_before_the_device_opens_counts_for_the_first_sound() => windows.Run(320, 240, static (_, _) =>
    {
        using var card = new SilentCard();
        using var device = new SoundDevice { Volume = 0.25f };
        Assert.True(SpinWait.SpinUntil(static () => IsAudioDeviceReady(), TimeSpan.FromSeconds(20)), "No sound device opens.");
        // The library is ready a moment before the device knows it.
        SpinWait.SpinUntil(() => device.Play(new("quiet", ".wav", static () => Silence), 1, loop: false) != 0 && GetMasterVolume() == 0.25f, TimeSpan.FromSeconds(20));
        Assert.Equal(0.25f, GetMasterVolume());
        return true;
    });

    /// <summary>A tenth of a second, 8000 samples a second.</summary>
    static byte[] Silence =>
    [
        .. "RIFF"u8, .. BitConverter.GetBytes(36 + 800), .. "WAVEfmt "u8, .. BitConverter.GetBytes(16), 1, 0, 1, 0,
        .. BitConverter.GetBytes(8000), .. BitConverter.GetBytes(8000), 1, 0, 8, 0, .. "data"u8, .. BitConverter.GetBytes(800), .. Enumerable.Repeat((byte)128, 800),
    ];

    /// <summary>Lets machines without a sound card play into nothing.</summary>
    sealed class SilentCard : IDisposable
    {
        const string Server = "PULSE_SERVER";
        readonly string? before = Environment.GetEnvironmentVariable(Server);
        readonly string settings = Path.GetTempFileName();

        public SilentCard()
        {
            if (!OperatingSystem.IsLinux()) return;
            File.WriteAllText(settings, "pcm.!default { type null }\nctl.!default { type null }\n");
            // The first for our own look at the machine, the second for its libraries, which don't see the first.
            Environment.SetEnvironmentVariable(Server, "none");
            _ = VirtualDisplay.SetVariable("ALSA_CONFIG_PATH", settings, 1);
        }

        public void Dispose()
        {
            Environment.SetEnvironmentVariable(Server, before);
            File.Delete(settings);
        }
    }
}
