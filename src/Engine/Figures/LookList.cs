using System.Globalization;

namespace Veloria.Engine.Figures;

/// <summary>Reads looks.tsv. A row that can't be read is reported with file and line; all others stand.</summary>
public sealed class LookList
{
    readonly Dictionary<string, FigureLook> looks = [];
    readonly List<string> problems = [];

    public IReadOnlyDictionary<string, FigureLook> Looks => looks;

    /// <summary>What a person has to mend, a line each: "looks.tsv:12: headdress 'wizzard-hat' is unknown; nearest: 'wizard-hat'"</summary>
    public IReadOnlyList<string> Problems => problems;

    public static LookList Read(string file, string text)
    {
        var list = new LookList();
        string[]? columns = null;
        var number = 0;
        foreach (var line in text.AsSpan().EnumerateLines())
        {
            number++;
            if (line.IsWhiteSpace() || line[0] == '#') continue;
            var cells = line.ToString().Split('\t');
            if (columns == null) { columns = cells; continue; }
            try
            {
                var look = Look(columns, cells);
                if (!list.looks.TryAdd(look.Model, look)) throw new FormatException($"there are two rows '{look.Model}'");
            }
            catch (FormatException fault) { list.problems.Add($"{file}:{number}: {fault.Message}"); }
        }
        return list;
    }

    static FigureLook Look(string[] columns, string[] cells)
    {
        if (cells.Length != columns.Length) throw new FormatException($"{cells.Length} cells in place of {columns.Length}");
        string Cell(string column) =>
            Array.IndexOf(columns, column) is >= 0 and var at ? cells[at].Trim() : throw new FormatException($"there is no column '{column}'");
        return new()
        {
            Model = Cell("model"), Rig = Word<RigKind>("rig"), Height = Number("height"), Build = Word<Build>("build"),
            Head = Word<HeadSize>("head"),
            Skin = Colour("skin"), Hair = Word<Hair>("hair"), HairColour = Colour("hairColour"), Body = BodyFor(Word<RigKind>("rig")),
            Colour1 = Colour("colour1"), Colour2 = Colour("colour2"), Colour3 = Colour("colour3"), Headdress = Word<Headdress>("headdress"),
            Right = Word<Held>("right"), Left = Word<Held>("left"), Extra = Extras("extra"), Eyes = Colour("eyes"), Mood = Word<Mood>("mood"),
        };

        T Word<T>(string column) where T : struct, Enum => Words.Parse<T>(column, Cell(column));

        float Number(string column) =>
            float.TryParse(Cell(column), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && number is > 0 and < 10
                ? number : throw new FormatException($"{column} '{Cell(column)}' is no size");

        Color Colour(string column) =>
            Color.TryParse(Cell(column), out var colour) ? colour : throw new FormatException($"{column} '{Cell(column)}' is no colour");

        Extra Extras(string column)
        {
            var all = Extra.None;
            foreach (var word in Cell(column).Split('+')) all |= Words.Parse<Extra>(column, word);
            return all;
        }

        Body BodyFor(RigKind rig)
        {
            var body = Word<Body>("body");
            return body >= Body.Wolf == (rig == RigKind.Beast)
                ? body
                : throw new FormatException($"a {Words.Of(rig)} has no body '{Cell("body")}'");
        }
    }
}

/// <summary>The words of the looks file: "wizard-hat" stands for WizardHat.</summary>
static class Words
{
    public static T Parse<T>(string column, string word) where T : struct, Enum
    {
        if (!word.Contains(',') && !int.TryParse(word, out _) && Enum.TryParse<T>(word.Replace("-", ""), ignoreCase: true, out var value))
            return value;
        throw new FormatException($"{column} '{word}' is unknown{Spelling.Nearest(word, Enum.GetValues<T>().Select(Of))}");
    }

    public static string Of<T>(T value) where T : struct, Enum =>
        string.Concat(value.ToString()
            .Select((letter, i) => char.IsUpper(letter) ? (i > 0 ? "-" : "") + char.ToLowerInvariant(letter) : letter.ToString()));
}
