using System.Globalization;

namespace Veloria.Engine.Maps;

/// <summary>One line of a map file: a piece with its words, "tree every=300 y=-60 leaf=#6dbb4c".</summary>
sealed class MapLine(string name, Dictionary<string, string> words, Dictionary<string, Color> colours, (float From, float To) span)
{
    public string Name => name;

    /// <summary>How far the piece's layer reaches, unless the line says otherwise.</summary>
    public (float From, float To) Span => (Number("from", span.From), Number("to", span.To));

    public bool Has(string word) => words.ContainsKey(word) || word is "snow" or "window" or "light" or "fruit" && colours.ContainsKey(word);

    public string Text(string word) => words.GetValueOrDefault(word) ?? throw new FormatException($"{name} needs the word {word}=");

    public float Number(string word, float otherwise = 0) =>
        !words.TryGetValue(word, out var text) ? otherwise
        : float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new FormatException($"{word} '{text}' is no number");

    /// <summary>The line's own colour of this name, or that of the map; a word may also name one of the map's colours.</summary>
    public Color Colour(string word)
    {
        var text = words.GetValueOrDefault(word, word);
        if (colours.TryGetValue(text, out var known)) return known;
        if (Color.TryParse(text, out var colour)) return colour;
        throw new FormatException($"'{text}' is no colour{Spelling.Nearest(text, colours.Keys)}");
    }
}

/// <summary>
/// A layer, how much of the camera's way it shares (1 = endlessly far), and its pieces with the file and line that they come
/// from.
/// </summary>
sealed record MapLayer(string Name, float Factor, List<(string Source, string Name, Dictionary<string, string> Words)> Pieces);

/// <summary>A map file; content/maps/README.md describes it.</summary>
sealed class MapFile
{
    public Dictionary<string, Color> Colours { get; } = [];
    public List<MapLayer> Layers { get; } = [];

    /// <param name="file">For messages.</param>
    /// <param name="text">The file's lines.</param>
    /// <param name="other">Gives the text of another map by name, for files that begin with "like".</param>
    /// <exception cref="FormatException">Names file and line.</exception>
    public static MapFile Read(string file, string text, Func<string, string?> other)
    {
        var map = new MapFile();
        var number = 0;
        MapLayer? layer = null;
        foreach (var line in text.Split('\n'))
        {
            number++;
            // A '#' that stands alone begins a comment; others belong to colours.
            var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).TakeWhile(word => word != "#").ToArray();
            if (words.Length == 0) continue;
            try
            {
                switch (words[0])
                {
                    case "like" when words.Length == 2:
                        // A map that is like itself, through others perhaps, would have no end.
                        var model = Read($"maps/{words[1]}.map", other(words[1])
                            ?? throw new FormatException($"there is no map '{words[1]}'"), name => name == words[1] ? null : other(name));
                        foreach (var (name, colour) in model.Colours) map.Colours[name] = colour;
                        map.Layers.AddRange(model.Layers);
                        break;
                    case "colour" when words.Length == 3:
                        map.Colours[words[1]] = Color.TryParse(words[2], out var value) ? value
                            : map.Colours.TryGetValue(words[2], out var known) ? known : throw new FormatException($"'{words[2]}' is no colour");
                        break;
                    case "layer" when words.Length == 3
                        && float.TryParse(words[2], NumberStyles.Float, CultureInfo.InvariantCulture, out var factor):
                        layer = new(words[1], factor, []);
                        var at = map.Layers.FindIndex(each => each.Name == layer.Name);
                        if (at < 0) map.Layers.Add(layer);
                        else map.Layers[at] = layer;
                        break;
                    case "more" when words.Length == 2:
                        layer = map.Layers.Find(each => each.Name == words[1])
                            ?? throw new FormatException($"there is no layer '{words[1]}'{Spelling.Nearest(words[1], map.Layers.Select(each => each.Name))}");
                        break;
                    default:
                        if (layer == null) throw new FormatException($"'{words[0]}' stands before any layer");
                        if (!MapPieces.Names.Contains(words[0]))
                            throw new FormatException($"there is no piece '{words[0]}'{Spelling.Nearest(words[0], MapPieces.Names)}");
                        var own = new Dictionary<string, string>();
                        foreach (var word in words.Skip(1))
                        {
                            var equals = word.IndexOf('=');
                            if (equals < 1) throw new FormatException($"'{word}' is not like word=value");
                            own[word[..equals]] = word[(equals + 1)..];
                        }
                        layer.Pieces.Add(($"{file}:{number}", words[0], own));
                        break;
                }
            }
            catch (FormatException fault) when (!fault.Message.StartsWith("maps/", StringComparison.Ordinal))
            {
                throw new FormatException($"{file}:{number}: {fault.Message}");
            }
        }
        return map;
    }
}
