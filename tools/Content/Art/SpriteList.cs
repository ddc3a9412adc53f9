namespace Veloria.Content;

/// <summary>A sprite of an atlas: which drawing it shows and the colours it gives it; the line of the list that says so, or 0.</summary>
sealed record Sprite(string Atlas, string Name, string Drawing, IReadOnlyDictionary<string, string> Colours, string List, int Line);

/// <summary>
/// Which sprites there are: every drawing in an atlas's folder, under its file name, and the rows of the lists
/// (lists/*.tsv): atlas, sprite, description, colour ({main}), drawing, further colours (name=value).
/// </summary>
static class SpriteList
{
    public static IEnumerable<Sprite> Read(string art)
    {
        foreach (var folder in Directory.GetDirectories(art).Where(IsAtlas))
            foreach (var file in Directory.GetFiles(folder, "*.svg"))
                yield return new(Path.GetFileName(folder), Path.GetFileNameWithoutExtension(file), file, new Dictionary<string, string>(),
                    file, 0);

        foreach (var list in Directory.GetFiles(art, "*.tsv", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var number = 1;
            foreach (var row in File.ReadLines(list).Skip(1))
            {
                number++;
                var cells = row.Split('\t');
                if (row.StartsWith('#') || cells.Length < 5 || cells[4].Length == 0) continue;
                var colours = new Dictionary<string, string>();
                foreach (var cell in cells.Skip(5))
                    if (cell.Split('=', 2) is [var name, var value]) colours[name] = value;
                if (cells[3].Length > 0) colours["main"] = cells[3];
                yield return new(cells[0], cells[1], Path.Combine(art, cells[4] + ".svg"), colours, list, number);
            }
        }
    }

    // Folders in small letters hold drawings that only the lists use.
    static bool IsAtlas(string folder) => char.IsUpper(Path.GetFileName(folder)[0]);
}
