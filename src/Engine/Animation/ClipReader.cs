using System.Globalization;
using System.Numerics;

namespace Veloria.Engine;

/// <summary>Reads clip files; content/clips/README.md describes them.</summary>
sealed class ClipReader(string file)
{
    sealed record Key(float Time, Vector4 Value, int Count, Ease Way);

    readonly Dictionary<string, string> names = [];
    readonly List<AnimationClip> clips = [];

    // Of the clip being read.
    readonly Dictionary<(string Path, string Field), List<Key>> tracks = [];
    readonly List<ClipEvent> events = [];
    string? name;
    float length, pose = -1;
    ClipWrap wrap;
    Ease way = Ease.Smooth, poseWay = Ease.Smooth;

    public IReadOnlyList<AnimationClip> Clips => clips;

    /// <summary>What can't be read, a line each; the rest counts all the same.</summary>
    public List<string> Problems { get; } = [];

    public void Read(string text)
    {
        var number = 0;
        foreach (var line in text.AsSpan().EnumerateLines())
        {
            number++;
            var words = Words(line);
            if (words.Count == 0) continue;
            try { Line(words); }
            catch (FormatException fault) { Problems.Add($"{file}:{number}: {fault.Message}"); }
        }
        End();
    }

    static List<string> Words(ReadOnlySpan<char> line)
    {
        var words = new List<string>();
        for (var at = 0; at < line.Length;)
        {
            if (char.IsWhiteSpace(line[at])) { at++; continue; }
            // A '#' within a word is a colour.
            if (line[at] == '#' && (at + 1 == line.Length || char.IsWhiteSpace(line[at + 1]))) break;
            var quoted = line[at] == '"';
            if (quoted) at++;
            var end = at;
            while (end < line.Length && (quoted ? line[end] != '"' : !char.IsWhiteSpace(line[end]))) end++;
            words.Add(line[at..end].ToString());
            at = end + (quoted ? 1 : 0);
        }
        return words;
    }

    void Line(List<string> words)
    {
        switch (words[0])
        {
            case "let" when words.Count >= 4 && words[2] == "=": names[words[1]] = string.Join(' ', words.Skip(3)); return;
            case "clip": Begin(words); return;
            case var _ when name == null: throw new FormatException("no clip has begun yet");
            case "pose" when words.Count >= 2: Pose(words); return;
            case "call" when words.Count is 3 or 4:
                events.Add(new(Number(words[1]), words[2], words.Count > 3 ? Argument(words[3]) : null));
                return;
        }
        if (words.Count < 3) throw new FormatException("a line names an object, a field and its values");
        if (words[2].Contains(':')) Track(words);
        else Posed(words);
    }

    void Begin(List<string> words)
    {
        End();
        if (words.Count < 3) throw new FormatException("a clip has a name and a length: clip stand00 1.2 loop");
        name = words[1];
        length = Number(words[2]);
        wrap = ClipWrap.Once;
        way = Ease.Smooth;
        pose = -1;
        foreach (var word in words.Skip(3))
            if (Ease.TryParse(word, out var usual)) way = usual;
            else if (!Enum.TryParse(word, ignoreCase: true, out wrap))
                throw new FormatException($"'{word}' is neither once, loop nor pingpong, nor a way of moving");
        poseWay = way;
    }

    /// <summary>"pose 0.4 out" begins a pose, "pose 0.8 = 0" repeats an earlier one.</summary>
    void Pose(List<string> words)
    {
        pose = Number(words[1]);
        var rest = words.Skip(2).ToList();
        if (rest.Count > 0 && Ease.TryParse(rest[0], out poseWay)) rest.RemoveAt(0);
        else poseWay = way;
        if (rest.Count == 0) return;
        if (rest is not ["=", var earlier])
            throw new FormatException($"'{string.Join(' ', rest)}' is no way of moving{Spelling.Nearest(rest[0], Ease.Names)}");
        var time = Number(earlier);
        var any = false;
        foreach (var keys in tracks.Values)
            if (keys.Find(key => key.Time == time) is { } key)
            {
                keys.Add(key with { Time = pose, Way = poseWay });
                any = true;
            }
        if (!any) throw new FormatException($"there is no pose at {earlier} yet");
    }

    void Posed(List<string> words)
    {
        if (pose < 0) throw new FormatException($"'{words[2]}' is no key; write time:value, or begin a pose");
        var how = poseWay;
        if (words.Count > 3 && Ease.TryParse(words[^1], out var own))
        {
            how = own;
            words.RemoveAt(words.Count - 1);
        }
        var (value, count) = Value(words[1], string.Join(' ', words.Skip(2)));
        Keys(words).Add(new(pose, value, count, how));
    }

    void Track(List<string> words)
    {
        var keys = Keys(words);
        foreach (var word in words.Skip(2))
        {
            var parts = word.Split(':');
            if (parts.Length is not (2 or 3)) throw new FormatException($"'{word}' is no key; write time:value or time:value:way");
            var how = way;
            if (parts.Length == 3 && !Ease.TryParse(parts[2], out how))
                throw new FormatException($"'{parts[2]}' is no way of moving{Spelling.Nearest(parts[2], Ease.Names)}");
            var (value, count) = Value(words[1], parts[1]);
            keys.Add(new(Number(parts[0]), value, count, how));
        }
    }

    List<Key> Keys(List<string> words)
    {
        var path = words[0] == "." ? "" : names.GetValueOrDefault(words[0], words[0]);
        if (!tracks.TryGetValue((path, words[1]), out var keys)) tracks[(path, words[1])] = keys = [];
        return keys;
    }

    void End()
    {
        if (name == null) return;
        var made = new List<ClipTrack>();
        foreach (var ((path, written), keys) in tracks)
        {
            if (keys.Count == 0) continue;
            var (field, channel) = Channel(written);
            var ordered = keys.OrderBy(key => key.Time).ToList();
            var count = ordered.Max(key => key.Count);
            var curves = new AnimationCurve?[4];
            if (channel >= 0) curves[channel] = Curve(ordered, 0);
            else if (IsTurn(field) && count == 1) curves[2] = Curve(ordered, 2);
            else for (var i = 0; i < count; i++) curves[i] = Curve(ordered, i);
            made.Add(new(path, field, curves));
        }
        clips.Add(new(name, length, wrap, [.. made], [.. events.OrderBy(call => call.Time)]));
        tracks.Clear();
        events.Clear();
        name = null;
    }

    AnimationCurve Curve(List<Key> keys, int channel) =>
        new(Ease.Keys([.. keys.Select(key => new EasedKey(key.Time, key.Value[channel], key.Way))], wrap == ClipWrap.Loop));

    /// <summary>"position.y" and "MeshAnimation.MainColor.a" name a single channel.</summary>
    static (string Field, int Channel) Channel(string written)
    {
        if (written.Length > 2 && written[^2] == '.')
        {
            var channel = "xyzw".IndexOf(written[^1]);
            if (channel < 0) channel = "rgba".IndexOf(written[^1]);
            if (channel >= 0) return (written[..^2], channel);
        }
        return (written, -1);
    }

    static bool IsTurn(string field) => field is "rotation" or "turn";

    /// <summary>One number turns about z, or scales all sides.</summary>
    static (Vector4 Value, int Count) Spread(string field, Vector4 value, int count) => (field, count) switch
    {
        ("rotation" or "turn", 1) => (new(0, 0, value.X, 0), 1),
        ("scale", 1) => (new(value.X), 3),
        ("scale", 2) => (new(value.X, value.Y, 1, 0), 3),
        _ => (value, count),
    };

    static (Vector4 Value, int Count) Value(string field, string text)
    {
        if (text.StartsWith('#'))
            return Color.TryParse(text, out var colour) ? (colour, 4) : throw new FormatException($"'{text}' is no colour");
        if (text is "true" or "on") return (Vector4.One, 1);
        if (text is "false" or "off") return (Vector4.Zero, 1);
        return LayoutValues.Numbers(text, out var numbers, 4) is > 0 and var count
            ? Spread(field, numbers, count)
            : throw new FormatException($"'{text}' is no value");
    }

    static object Argument(string text) =>
        text is "true" or "false" ? text == "true"
        : int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var whole) ? whole
        : float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : text;

    static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && number >= 0
            ? number
            : throw new FormatException($"'{text}' is no time");
}
