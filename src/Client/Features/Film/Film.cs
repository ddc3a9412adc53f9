using System.Globalization;
using System.Numerics;
using System.Text;

namespace Veloria.Client;

/// <summary>A file of films/, read: shots with a land, actors and a moving camera. content/films/README.md describes it.</summary>
public sealed class Film
{
    public string Music { get; private set; } = "";

    public List<FilmShot> Shots { get; } = [];

    /// <summary>All that the film shows, without doublets, so that it can be loaded before the first shot.</summary>
    public IEnumerable<string> Assets => Shots.SelectMany(static shot => shot.Actors.Select(static actor => actor.Asset).Prepend(shot.Land)).Distinct();

    public static void Provide(AssetStore store) => store.Provide("Film/", path =>
    {
        var file = $"films/{path["Film/".Length..]}.film";
        return store.Read(file) is { } text ? Read(file, Encoding.UTF8.GetString(text)) : null;
    });

    /// <exception cref="FormatException">Names file and line.</exception>
    public static Film Read(string file, string text)
    {
        var film = new Film();
        var number = 0;
        foreach (var line in text.Split('\n'))
        {
            number++;
            // A '#' that stands alone begins a comment; others belong to colours.
            var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).TakeWhile(static word => word != "#").ToArray();
            if (words.Length == 0) continue;
            try { film.Take(words); }
            catch (Exception fault) when (fault is FormatException or IndexOutOfRangeException)
            {
                throw new FormatException($"{file}:{number}: {(fault is FormatException ? fault.Message : $"'{words[0]}' needs more words")}");
            }
        }
        return film;
    }

    void Take(string[] words)
    {
        if (words[0] == "music") Music = "Music/" + words[1];
        else if (words[0] == "shot") Shots.Add(new("Map/" + words[1], Positive(words[2])));
        else if (Shots.Count == 0) throw new FormatException($"'{words[0]}' stands before the first shot");
        else Shots[^1].Take(words);
    }

    internal static float Number(string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"'{word}' is no number");

    internal static float Positive(string word) => Number(word) is > 0 and var number ? number : throw new FormatException($"'{word}' is not above 0");
}

/// <summary>What stands or moves in a shot. Growing x leads along the road, y is the height on the picture.</summary>
public sealed record FilmActor(string Name, string Asset, Vector2 At, float Size, bool FacesLeft);

/// <summary>Something that an actor does at a time; without an actor, a sound.</summary>
public sealed record FilmCue(float Time, string Actor, string Action, string[] Words);

public sealed record FilmCaption(float From, float To, string Text);

public sealed class FilmShot(string land, float seconds)
{
    static readonly string[] actions = ["clip", "go", "left", "right", "show", "hide"];

    readonly List<(float Time, Vector3 Place)> looks = [];
    AnimationCurve[]? camera;

    public string Land => land;
    public float Seconds => seconds;
    public float FadeIn { get; private set; } = 0.8f;
    public float FadeOut { get; private set; } = 0.8f;

    /// <summary>Falls on all actors.</summary>
    public Color Light { get; private set; } = Color.White;
    public List<FilmActor> Actors { get; } = [];
    public List<FilmCue> Cues { get; } = [];
    public List<FilmCaption> Captions { get; } = [];

    internal void Take(string[] words)
    {
        switch (words[0])
        {
            case "look": looks.Add((Film.Number(words[1]), new(Film.Number(words[2]), Film.Number(words[3]), Film.Positive(words[4])))); break;
            case "fade": (FadeIn, FadeOut) = (Film.Number(words[1]), Film.Number(words[2])); break;
            case "light": Light = Color.TryParse(words[1], out var light) ? light : throw new FormatException($"'{words[1]}' is no colour"); break;
            case "put":
                Actors.Add(new(words[1], words[2], new(Film.Number(words[3]), Film.Number(words[4])),
                    words.Length > 5 && words[5] != "left" ? Film.Number(words[5]) : 1, words[^1] == "left"));
                break;
            case "at": AddCue(new(Film.Number(words[1]), words[2], words[3], words[4..])); break;
            case "sound":
                foreach (var loudness in words[3..]) _ = Film.Number(loudness);
                Cues.Add(new(Film.Number(words[1]), "", words[2], words[3..]));
                break;
            case "say": Captions.Add(new(Film.Number(words[1]), Film.Number(words[2]), string.Join(' ', [words[3], .. words[4..]]))); break;
            default: throw new FormatException($"there is no word '{words[0]}'");
        }
    }

    void AddCue(FilmCue cue)
    {
        if (!Actors.Exists(actor => actor.Name == cue.Actor)) throw new FormatException($"nobody in this shot is called '{cue.Actor}'");
        if (!actions.Contains(cue.Action)) throw new FormatException($"'{cue.Action}' is none of {string.Join(", ", actions)}");
        if (cue.Words.Length < cue.Action switch { "go" => 3, "left" or "right" => 0, _ => 1 }) throw new FormatException($"'{cue.Action}' needs more words");
        if (cue.Action == "go") _ = Film.Number(cue.Words[0]) + Film.Number(cue.Words[1]) + Film.Positive(cue.Words[2]);
        Cues.Add(cue);
    }

    /// <summary>Where the camera looks, and how wide the picture is there.</summary>
    public Vector3 LookAt(float time)
    {
        if (looks.Count == 0) return new(1000, 0, 1600);
        camera ??= [.. Enumerable.Range(0, 3).Select(axis => Glide([.. looks.Select(look => (look.Time, look.Place[axis]))]))];
        return new(camera[0].Evaluate(time), camera[1].Evaluate(time), camera[2].Evaluate(time));
    }

    /// <summary>Passes through all points without a stop. A shot begins and ends in motion, since its fades hide both.</summary>
    static AnimationCurve Glide((float Time, float Value)[] points)
    {
        var keys = new CurveKey[points.Length];
        for (var i = 0; i < keys.Length; i++)
        {
            var (before, after) = (points[Math.Max(i - 1, 0)], points[Math.Min(i + 1, keys.Length - 1)]);
            var slope = after.Time > before.Time ? (after.Value - before.Value) / (after.Time - before.Time) : 0;
            keys[i] = new(points[i].Time, points[i].Value, slope, slope);
        }
        return new(keys);
    }
}
