using Veloria.Tables;

namespace Veloria.Content;

/// <summary>Joins the plain rows, the design sheets and the texts of content/tables into whole tables.</summary>
sealed class TableSources(string folder)
{
    /// <summary>The table that holds every text; its rows lie in files by feature.</summary>
    const string Texts = "fontinfoTable";

    const int FirstRangedText = 10_000, TextsPerFile = 1000;

    readonly Dictionary<string, SourceTable> tables = [];
    readonly List<TableProblem> problems = [];

    public IReadOnlyList<TableProblem> Problems => problems;

    /// <summary>Every file that a table is made of.</summary>
    public static IEnumerable<string> Files(string folder) =>
        Directory.EnumerateFiles(folder, "*.tsv", SearchOption.AllDirectories).Order(StringComparer.Ordinal);

    public IReadOnlyList<SourceTable> ReadAll()
    {
        var names = Files(folder)
            .Where(file => Path.GetDirectoryName(file) is var home && (home == folder || Path.GetFileName(home) == "sheets"))
            .Select(file => Path.GetFileNameWithoutExtension(file)).Append(Texts).Distinct().Order(StringComparer.Ordinal);
        return [.. names.Select(Read)];
    }

    public void Report(string file, int line, int column, string message) => problems.Add(new(Relative(file), line, column, message));

    public string Relative(string file) => Path.GetRelativePath(folder, file).Replace('\\', '/');

    public object Cell(string table, string key, string column)
    {
        var source = Read(table);
        var row = source.Find(key) ?? throw new FormulaException($"{table} has no row {key}");
        var place = Array.IndexOf(source.Header, column);
        return place >= 0 ? row.Cells[place] : throw new FormulaException($"{table} has no column {column}");
    }

    SourceTable Read(string name)
    {
        // A sheet may look back at the rows that its own table has so far.
        if (tables.TryGetValue(name, out var known)) return known;
        var table = tables[name] = new(name);
        if (name == Texts) ReadTexts(table);
        var plain = Path.Combine(folder, name + ".tsv");
        if (File.Exists(plain)) ReadPlain(table, plain);
        var sheet = Path.Combine(folder, "sheets", name + ".tsv");
        if (File.Exists(sheet)) new Sheet(sheet, this).Read(table);
        return table;
    }

    void ReadTexts(SourceTable table)
    {
        var texts = Path.Combine(folder, "texts");
        if (!Directory.Exists(texts)) return;
        var places = new Dictionary<string, SourceRow>();
        foreach (var file in Files(texts))
        {
            var from = table.Rows.Count;
            ReadPlain(table, file);
            foreach (var row in table.Rows.Skip(from))
            {
                if (!places.TryAdd(row.Cells[0], row))
                    Report(file, row.Line, 1, $"text {row.Cells[0]} stands in {Path.GetFileName(places[row.Cells[0]].File)}, too");
                CheckTextRange(file, row);
            }
        }
    }

    /// <summary>From <see cref="FirstRangedText"/> on, file "NN-name" owns a thousand ids, so that two features never pick the same.</summary>
    void CheckTextRange(string file, SourceRow row)
    {
        if (!int.TryParse(row.Cells[0], out var id) || id < FirstRangedText) return;
        if (!int.TryParse(Path.GetFileName(file).Split('-')[0], out var number)) return;
        var first = FirstRangedText + number * TextsPerFile;
        if (id < first || id >= first + TextsPerFile)
            Report(file, row.Line, 1, $"text {id} lies outside this file's ids, {first} to {first + TextsPerFile - 1}");
    }

    void ReadPlain(SourceTable table, string file)
    {
        var line = 0;
        foreach (var text in File.ReadLines(file))
        {
            line++;
            if (text == "") continue;
            var cells = text.Split('\t');
            try
            {
                if (line == 1) table.Join(file, cells);
                else if (cells.Length != table.Header.Length) Report(file, line, 0, $"{cells.Length} cells instead of {table.Header.Length}");
                else table.Add(new(cells, file, line));
            }
            catch (FormulaException problem)
            {
                Report(file, line, 0, problem.Message);
            }
        }
    }
}
