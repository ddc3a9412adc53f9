using System.Globalization;

namespace Veloria.Content;

/// <summary>A sound to be made: when it starts and how long it is held, in beats; its pitch as a key of a keyboard (69 = a4).</summary>
readonly record struct Note(string Instrument, double Start, double Length, int Pitch, float Strength);

/// <summary>A line of a score that cannot be read.</summary>
sealed class ScoreException(int line, string message) : Exception(message)
{
    public int Line { get; } = line;
}

/// <summary>Reads the notation that content/music/README.md describes.</summary>
sealed class Score
{
    sealed class Part
    {
        public readonly List<(double Start, double Length, int[] Steps)> Chords = [];
        public readonly List<Note> Notes = [];
        public readonly Dictionary<string, double> Ends = [];
        public readonly List<(string Instrument, string Pattern, int Line)> Follow = [];
        public readonly List<(string Pattern, int Line)> Drums = [];
        public double Length => Ends.Count == 0 ? 0 : Ends.Values.Max();
    }

    readonly Dictionary<string, Part> parts = [];
    string[] order = [];

    public double Tempo { get; private set; } = 100;
    public int Bar { get; private set; } = 4;
    public bool Loops { get; private set; } = true;
    public double Beats { get; private set; }
    public List<Note> Notes { get; } = [];

    /// <summary>Loudness and place (-1 left, 1 right) of the instruments that have their own.</summary>
    public Dictionary<string, (float Volume, float Place)> Mix { get; } = [];

    public Score(string text)
    {
        var part = parts[""] = new Part();
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).TakeWhile(word => word[0] != '#').ToArray();
            if (words.Length == 0) continue;
            try
            {
                switch (words[0])
                {
                    case "tempo": Tempo = Positive(words[1]); break;
                    case "beats": Bar = (int)Math.Ceiling(Positive(words[1])); break;
                    case "once": Loops = false; break;
                    case "play": order = words[1..]; break;
                    case "mix": Mix[Known(words[1])] = ((float)Number(words[2]), words.Length > 3 ? (float)Number(words[3]) : 0); break;
                    case "part": parts[words[1]] = part = new Part(); break;
                    case "chords": ReadChords(part, words[1..]); break;
                    case "tune": ReadTune(part, Known(words[1]), words[2..]); break;
                    case "with": part.Follow.Add((Known(words[1]), string.Join(' ', words[2..]), number)); break;
                    case "drums": part.Drums.Add((words[1], number)); break;
                    default: throw new FormatException($"'{words[0]}' begins no line of a score.");
                }
            }
            catch (Exception fault) when (fault is FormatException or IndexOutOfRangeException or KeyNotFoundException)
            {
                throw new ScoreException(number, fault is IndexOutOfRangeException ? $"'{words[0]}' lacks something." : fault.Message);
            }
        }
        foreach (var name in order.Length > 0 ? order : [""])
            Append(parts.GetValueOrDefault(name) ?? throw new ScoreException(1, $"there is no part '{name}' to play."));
    }

    void Append(Part part)
    {
        foreach (var note in part.Notes) Notes.Add(note with { Start = note.Start + Beats });
        foreach (var (instrument, pattern, line) in part.Follow) Accompany(part, instrument, pattern, line);
        foreach (var (pattern, line) in part.Drums) Drum(part, pattern, line);
        Beats += part.Length;
    }

    void ReadChords(Part part, string[] words)
    {
        var start = part.Ends.GetValueOrDefault("chords");
        foreach (var word in words.Where(word => word != "|"))
        {
            var (name, length) = Split(word, Bar);
            part.Chords.Add((start, length, Chord(name)));
            start += length;
        }
        part.Ends["chords"] = start;
    }

    void ReadTune(Part part, string instrument, string[] words)
    {
        var start = part.Ends.GetValueOrDefault(instrument);
        var bar = start;
        foreach (var word in words)
        {
            if (word == "|")
            {
                if (Math.Abs(start - bar - Bar) > 0.001 && start > bar)
                    throw new FormatException(FormattableString.Invariant($"a bar of {instrument} lasts {start - bar:0.##} beats, not {Bar}."));
                bar = start;
                continue;
            }
            var (names, length) = Split(word, 1);
            if (names == "-")
            {
                // Holds what sounded last.
                for (var i = part.Notes.Count - 1; i >= 0 && part.Notes[i].Instrument == instrument
                    && part.Notes[i].Start + part.Notes[i].Length > start - 0.001; i--)
                    part.Notes[i] = part.Notes[i] with { Length = part.Notes[i].Length + length };
            }
            else if (names != ".")
            {
                foreach (var name in names.Split('+'))
                    part.Notes.Add(new(instrument, start, length, Pitch(name), Accent(start)));
            }
            start += length;
        }
        part.Ends[instrument] = start;
    }

    /// <summary>Chord notes in a pattern that fills each bar: 1 3 5 are the chord, 8 10 12 the same an octave higher.</summary>
    void Accompany(Part part, string instrument, string pattern, int line)
    {
        var steps = pattern.Split(' ');
        var length = (double)Bar / steps.Length;
        var bottom = Instruments.Lowest(instrument);
        for (var start = 0.0; start < part.Length - 0.001; start += Bar)
        {
            for (var i = 0; i < steps.Length; i++)
            {
                if (steps[i] is "." or "-") continue;
                var held = 1;
                while (i + held < steps.Length && steps[i + held] == "-") held++;
                var at = start + i * length;
                var chord = part.Chords.Find(chord => chord.Start <= at + 0.001 && chord.Start + chord.Length > at + 0.001).Steps;
                if (chord == null) continue;
                foreach (var name in steps[i].Split('+'))
                {
                    if (!int.TryParse(name, CultureInfo.InvariantCulture, out var degree) || degree < 1)
                        throw new ScoreException(line, $"'{name}' is no step of a chord.");
                    var root = bottom + (chord[0] - bottom % 12 + 12) % 12;
                    var above = ((degree - 1) % 7) switch
                    {
                        0 => 0,
                        2 => chord[1],
                        4 => chord[2],
                        6 => chord[3],
                        var other => throw new ScoreException(line, $"a chord has no step {other + 1}."),
                    };
                    Notes.Add(new(instrument, Beats + at, held * length, root + above + (degree - 1) / 7 * 12, Accent(at) * 0.9f));
                }
            }
        }
    }

    void Drum(Part part, string pattern, int line)
    {
        var length = (double)Bar / pattern.Length;
        for (var start = 0.0; start < part.Length - 0.001; start += Bar)
        {
            for (var i = 0; i < pattern.Length; i++)
            {
                if (pattern[i] == '.') continue;
                if (Instruments.Drum(pattern[i]) is not { } drum) throw new ScoreException(line, $"'{pattern[i]}' is no drum.");
                Notes.Add(new(drum, Beats + start + i * length, length, 60, Accent(start + i * length)));
            }
        }
    }

    float Accent(double beat) => beat % Bar < 0.001 ? 1 : beat % 1 < 0.001 ? 0.88f : 0.78f;

    static string Known(string instrument) =>
        Instruments.Exists(instrument) ? instrument : throw new FormatException($"there is no instrument '{instrument}'.");

    /// <summary>"c5:2" lasts two beats, "c5/2" half a beat.</summary>
    static (string Name, double Length) Split(string word, double usual)
    {
        var at = word.IndexOfAny([':', '/']);
        if (at < 0) return (word, usual);
        var number = Positive(word[(at + 1)..]);
        return (word[..at], word[at] == ':' ? number : 1 / number);
    }

    static double Number(string word) =>
        double.TryParse(word, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"'{word}' is no number.");

    static double Positive(string word) =>
        Number(word) is > 0 and < 1000 and var number ? number : throw new FormatException($"'{word}' must be above 0 and below 1000.");

    static int Key(string name, out int read)
    {
        var step = name.Length > 0 ? "c.d.ef.g.a.b".IndexOf(char.ToLowerInvariant(name[0])) : -1;
        if (step < 0 || name[0] == '.') throw new FormatException($"'{name}' is no note.");
        read = 1;
        if (name.Length > 1 && name[1] == '#') (step, read) = (step + 1, 2);
        else if (name.Length > 1 && name[1] == 'b') (step, read) = (step + 11, 2);
        return step;
    }

    static int Pitch(string name)
    {
        var step = Key(name, out var read);
        var octave = (int)Number(name[read..]);
        return 12 * (octave + 1) + step - (name.Length > 1 && name[1] == 'b' ? 12 : 0);
    }

    /// <summary>Root, third, fifth and seventh of a chord such as C, Am, G7, Fmaj7, Dsus or Bdim; the last three above the root.</summary>
    static int[] Chord(string name)
    {
        var root = Key(name, out var read) % 12;
        return name[read..] switch
        {
            "" => [root, 4, 7, 12],
            "m" => [root, 3, 7, 12],
            "7" => [root, 4, 7, 10],
            "m7" => [root, 3, 7, 10],
            "maj7" => [root, 4, 7, 11],
            "sus" => [root, 5, 7, 12],
            "dim" => [root, 3, 6, 9],
            var kind => throw new FormatException($"'{kind}' is no kind of chord."),
        };
    }
}
