namespace Veloria.Content;

/// <summary>
/// The sounds that music is made of, each worked out from its overtones. Blown and bowed ones keep their colour while
/// they last; struck and plucked ones lose their high tones first.
/// </summary>
static class Instruments
{
    public const int Rate = 44100;

    sealed record Sustained(int Lowest, float[] Overtones, float Attack, float Release, float Vibrato = 0, float Spread = 0,
        float Breath = 0, float Level = 1);

    /// <param name="Ratios">Pitches of the overtones against the lowest; none = whole multiples.</param>
    sealed record Struck(int Lowest, float[] Overtones, float Decay, float Damping, float[]? Ratios = null, float Release = 0.12f,
        float Level = 1);

    static readonly Dictionary<string, Sustained> sustained = new()
    {
        ["flute"] = new(60, [1, 0.38f, 0.14f, 0.05f], 0.05f, 0.12f, Vibrato: 0.0035f, Breath: 0.02f),
        ["ocarina"] = new(60, [1, 0.1f, 0.07f], 0.04f, 0.1f, Vibrato: 0.004f, Breath: 0.012f),
        ["clarinet"] = new(55, [1, 0.06f, 0.5f, 0.05f, 0.28f, 0.04f, 0.12f], 0.04f, 0.1f, Vibrato: 0.002f, Level: 0.8f),
        ["fiddle"] = new(55, [1, 0.7f, 0.5f, 0.42f, 0.3f, 0.18f, 0.12f, 0.08f, 0.05f], 0.07f, 0.14f, Vibrato: 0.005f, Level: 0.6f),
        ["strings"] = new(55, [1, 0.6f, 0.4f, 0.26f, 0.16f, 0.1f, 0.06f], 0.16f, 0.3f, Vibrato: 0.002f, Spread: 0.004f, Level: 0.55f),
        ["pad"] = new(55, [1, 0.42f, 0.2f, 0.1f, 0.04f], 0.5f, 0.8f, Spread: 0.005f, Level: 0.6f),
        ["choir"] = new(55, [1, 0.75f, 0.3f, 0.1f, 0.12f, 0.08f], 0.25f, 0.5f, Vibrato: 0.004f, Spread: 0.006f, Level: 0.55f),
        ["horn"] = new(48, [1, 0.75f, 0.5f, 0.3f, 0.17f, 0.09f, 0.05f], 0.06f, 0.16f, Vibrato: 0.0015f, Spread: 0.0015f, Level: 0.65f),
        ["trumpet"] = new(58, [0.8f, 0.9f, 0.85f, 0.6f, 0.42f, 0.28f, 0.18f, 0.1f], 0.03f, 0.09f, Vibrato: 0.002f, Level: 0.45f),
        ["accordion"] = new(55, [1, 0.55f, 0.6f, 0.35f, 0.3f, 0.18f, 0.12f], 0.03f, 0.08f, Spread: 0.004f, Level: 0.5f),
    };

    static readonly Dictionary<string, Struck> struck = new()
    {
        ["harp"] = new(48, Plucked(0.28f, 12), 1.5f, 0.45f, Release: 0.5f),
        ["guitar"] = new(48, Plucked(0.18f, 14), 1.9f, 0.65f, Release: 0.2f),
        ["pizzicato"] = new(55, Plucked(0.32f, 9), 7f, 1.6f, Level: 1.1f),
        ["keys"] = new(52, [1, 0.5f, 0.28f, 0.16f, 0.09f, 0.05f], 1.3f, 0.7f, Release: 0.25f),
        ["bass"] = new(33, [1, 0.8f, 0.45f, 0.2f, 0.08f], 1.6f, 0.9f, Release: 0.1f, Level: 0.8f),
        ["musicbox"] = new(72, [1, 0.16f, 0.22f, 0.05f], 2.6f, 1.4f, [1, 2, 3.01f, 6.27f], Release: 0.9f, Level: 0.8f),
        ["bell"] = new(72, [1, 0.5f, 0.3f, 0.18f], 2.2f, 0.9f, [1, 2.76f, 5.4f, 8.93f], Release: 1.2f, Level: 0.6f),
        ["marimba"] = new(55, [1, 0.3f, 0.08f], 6f, 3f, [1, 3.93f, 9.2f], Release: 0.4f, Level: 1.1f),
    };

    static readonly Dictionary<char, string> drums = new()
    {
        ['k'] = "kick", ['s'] = "snare", ['h'] = "hat", ['t'] = "shaker", ['d'] = "drum", ['c'] = "clap", ['w'] = "wood", ['x'] = "cymbal",
        ['p'] = "pop", ['r'] = "rustle",
    };

    public static string? Drum(char letter) => drums.GetValueOrDefault(letter);
    public static bool Exists(string name) => sustained.ContainsKey(name) || struck.ContainsKey(name) || drums.ContainsValue(name);

    /// <summary>Where the accompaniment of an instrument begins.</summary>
    public static int Lowest(string name) => sustained.GetValueOrDefault(name)?.Lowest ?? struck.GetValueOrDefault(name)?.Lowest ?? 60;

    public static float[] Play(string name, int pitch, double seconds)
    {
        var tone = 440 * MathF.Pow(2, (pitch - 69) / 12f);
        if (sustained.TryGetValue(name, out var blown)) return Hold(blown, tone, (float)seconds);
        if (struck.TryGetValue(name, out var hit)) return Strike(hit, tone, (float)seconds);
        return Beat(name);
    }

    /// <summary>A string plucked at a share of its length sounds its overtones unevenly.</summary>
    static float[] Plucked(float place, int count) =>
        [.. Enumerable.Range(1, count).Select(n => MathF.Abs(MathF.Sin(MathF.PI * n * place)) / MathF.Pow(n, 1.35f))];

    static float[] Hold(Sustained kind, float tone, float seconds)
    {
        const int Cycle = 2048;
        var wave = new float[Cycle + 1];
        for (var n = 0; n < kind.Overtones.Length && tone * (n + 1) < Rate * 0.45f; n++)
            for (var i = 0; i <= Cycle; i++) wave[i] += kind.Overtones[n] * MathF.Sin(2 * MathF.PI * i * (n + 1) / Cycle);

        var sound = new float[(int)((seconds + kind.Release) * Rate)];
        var voices = kind.Spread > 0 ? 3 : 1;
        var level = kind.Level / (kind.Overtones.Sum() * MathF.Sqrt(voices));
        var noise = new Noise(17);
        for (var voice = 0; voice < voices; voice++)
        {
            var place = voice * 617f;
            var speed = tone * (1 + kind.Spread * (voice - (voices - 1) / 2f)) * Cycle / Rate;
            for (var i = 0; i < sound.Length; i++)
            {
                var time = (float)i / Rate;
                var sway = kind.Vibrato == 0
                    ? 0
                    : kind.Vibrato * Math.Clamp((time - 0.18f) * 4, 0, 1) * MathF.Sin(2 * MathF.PI * (5.1f + voice * 0.37f) * time + voice);
                place += speed * (1 + sway);
                if (place >= Cycle) place -= Cycle;
                var at = (int)place;
                var rise = Math.Min(1, time / kind.Attack);
                var fall = time < seconds ? 1 : 1 - (time - seconds) / kind.Release;
                sound[i] += level * rise * (2 - rise) * fall * fall * (wave[at] + (wave[at + 1] - wave[at]) * (place - at));
            }
        }
        if (kind.Breath > 0)
        {
            var soft = 0f;
            for (var i = 0; i < sound.Length; i++)
            {
                soft += (noise.Next() - soft) * 0.25f;
                sound[i] += soft * kind.Breath * Math.Clamp((float)i / Rate / kind.Attack, 0,
                    1) * Math.Clamp((sound.Length - i) / (kind.Release * Rate), 0, 1);
            }
        }
        return sound;
    }

    static float[] Strike(Struck kind, float tone, float seconds)
    {
        var sound = new float[(int)((Math.Min(seconds, 5) + kind.Release) * Rate)];
        var level = kind.Level / kind.Overtones.Sum();
        var pace = MathF.Pow(tone / 262, 0.5f); // short strings fall silent sooner
        for (var n = 0; n < kind.Overtones.Length; n++)
        {
            var pitch = tone * (kind.Ratios?[n] ?? n + 1);
            if (pitch > Rate * 0.45f) break;
            var turn = 2 * MathF.PI * pitch / Rate;
            var fade = MathF.Exp(-(kind.Decay + kind.Damping * n) * pace / Rate);
            float cos = MathF.Cos(turn) * fade, sin = MathF.Sin(turn) * fade, x = 0, y = level * kind.Overtones[n];
            for (var i = 0; i < sound.Length; i++)
            {
                sound[i] += x;
                (x, y) = (x * cos + y * sin, y * cos - x * sin);
            }
        }
        var release = (int)(kind.Release * Rate);
        for (var i = 0; i < release; i++) sound[^(i + 1)] *= (float)i / release;
        for (var i = 0; i < 90 && i < sound.Length; i++) sound[i] *= i / 90f;
        return sound;
    }

    static float[] Beat(string name)
    {
        var noise = new Noise(name[0] * 31 + name.Length);
        float Tone(float time, float from, float to, float speed) =>
            MathF.Sin(2 * MathF.PI * (to * time + (from - to) / speed * (1 - MathF.Exp(-speed * time))));
        float Fade(float time, float speed) => MathF.Exp(-speed * time);
        var (seconds, level, sound) = name switch
        {
            "kick" => (0.35f, 0.5f, t => Tone(t, 150, 48, 28) * Fade(t, 11)),
            "drum" => (0.9f, 0.55f,
                t => (Tone(t, 130, 66, 14) + 0.4f * Tone(t, 210, 112, 14)) * Fade(t, 5.5f) + noise.Next() * 0.25f * Fade(t, 70)),
            "snare" => (0.25f, 0.42f, t => Tone(t, 240, 185, 30) * 0.6f * Fade(t, 24) + noise.High() * 0.8f * Fade(t, 19)),
            "hat" => (0.09f, 0.2f, t => noise.High() * Fade(t, 60)),
            "shaker" => (0.12f, 0.2f, t => noise.High() * Math.Min(1, t * 45) * Fade(t, 34)),
            "clap" => (0.2f, 0.4f, t => noise.Band() * (Fade(t % 0.011f, 200) * (t < 0.033f ? 1 : 0) + Fade(t, 26))),
            "wood" => (0.12f, 0.5f, t => (Tone(t, 900, 860, 50) + 0.4f * Tone(t, 2150, 2100, 50)) * Fade(t, 55)),
            "cymbal" => (1.6f, 0.25f, t => noise.High() * Math.Min(1, t * 200) * Fade(t, 2.8f)),
            "pop" => (0.1f, 0.7f, t => Tone(t, 320, 760, 40) * Math.Min(1, t * 900) * Fade(t, 45)),
            "rustle" => (0.22f, 0.35f, (Func<float, float>)(t => noise.Band() * MathF.Sin(MathF.PI * Math.Clamp(t / 0.22f, 0, 1)))),
            _ => throw new ArgumentException($"There is no drum '{name}'.", nameof(name)),
        };
        var samples = new float[(int)(seconds * Rate)];
        for (var i = 0; i < samples.Length; i++) samples[i] = level * sound((float)i / Rate) * Math.Min(1, (samples.Length - i) / 200f);
        return samples;
    }

    /// <summary>Noise that is the same in every build.</summary>
    sealed class Noise(int seed)
    {
        uint state = (uint)seed * 2654435761u + 1;
        float last, low;

        public float Next()
        {
            state = state * 1664525 + 1013904223;
            return (state >> 8) / 8388608f - 1;
        }

        public float High()
        {
            var next = Next();
            (var step, last) = (next - last, next);
            return step * 0.7f;
        }

        public float Band()
        {
            low += (High() - low) * 0.35f;
            return low * 1.6f;
        }
    }
}
