using System.Globalization;

namespace Veloria.Play;

/// <summary>The command line: a command, names, and options.</summary>
sealed class Arguments
{
    const int LargestPicture = 4096, LatestMoment = 600;

    readonly Dictionary<string, string> options = [];

    /// <param name="usage">Says which options there are; see <see cref="ICommand.Usage"/>.</param>
    public Arguments(string[] args, string usage)
    {
        Command = args[0];
        for (var i = 1; i < args.Length; i++)
        {
            var word = args[i];
            if (!word.StartsWith("--", StringComparison.Ordinal)) Names.Add(word);
            else if (usage.Contains($"[{word}]")) options[word] = "";
            else if (!usage.Contains(word + " ")) throw new UsageException($"There is no option {word}.");
            else options[word] = ++i < args.Length ? args[i] : throw new UsageException($"{word} needs a value.");
        }
    }

    public string Command { get; }

    public List<string> Names { get; } = [];

    public string? Pictures => Text("--pictures");

    public (int Width, int Height)? Size => Text("--size") is { } text ? ParseSize(text) : null;

    /// <summary>The seconds of "--at 0.5,1", in order.</summary>
    public float[]? Moments => Text("--at")?.Split(',').Select(ParseMoment).Order().ToArray();

    public bool Has(string option) => options.ContainsKey(option);

    public string? Text(string option) => options.GetValueOrDefault(option);

    public int? Number(string option) => Text(option) is not { } text ? null
        : int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw new UsageException($"{option} takes a whole number.");

    public static (int, int) ParseSize(string text) =>
        text.Split('x') is [var width, var height] && int.TryParse(width, out var w) && int.TryParse(height, out var h)
        && w is > 0 and <= LargestPicture && h is > 0 and <= LargestPicture ? (w, h) : throw new UsageException($"'{text}' is no size.");

    static float ParseMoment(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var at) && at is >= 0 and < LatestMoment
            ? at : throw new UsageException($"'{text}' is no number of seconds.");
}
