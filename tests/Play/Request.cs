using System.Globalization;

namespace Veloria.Play;

/// <summary>What the command line asks for; null when that can't be told.</summary>
sealed record Request(string Command, List<string> Names, string? Pictures, (int Width, int Height)? Size, float[]? Moments)
{
    public static Request? Read(string[] args)
    {
        if (args is not [("home" or "show" or "gallery" or "list") and var command, .. var rest]) return null;
        var request = new Request(command, [], null, null, null);
        for (var i = 0; i < rest.Length; i++)
            switch (rest[i])
            {
                case "--pictures" when i + 1 < rest.Length: request = request with { Pictures = rest[++i] }; break;
                case "--size" when i + 1 < rest.Length && ReadSize(rest[++i]) is { } size: request = request with { Size = size }; break;
                case "--at" when i + 1 < rest.Length && ReadMoments(rest[++i]) is { } moments: request = request with { Moments = moments }; break;
                case var name when name.StartsWith("--", StringComparison.Ordinal): return null;
                default: request.Names.Add(rest[i]); break;
            }
        if (command is "home" or "gallery" && request.Pictures == null || command == "show" && request.Names.Count == 0) return null;
        return request;
    }

    static (int, int)? ReadSize(string text) =>
        text.Split('x') is [var width, var height] && int.TryParse(width, out var w) && int.TryParse(height, out var h) && w is > 0 and <= 4096 && h is > 0 and <= 4096 ? (w, h) : null;

    static float[]? ReadMoments(string text)
    {
        var moments = new List<float>();
        foreach (var part in text.Split(','))
            if (float.TryParse(part, CultureInfo.InvariantCulture, out var at) && at is >= 0 and < 600) moments.Add(at);
            else return null;
        return [.. moments.Order()];
    }
}
