namespace Veloria.Content;

/// <summary>A row with the place where it was written.</summary>
sealed record SourceRow(string[] Cells, string File, int Line);

/// <summary>All rows of one table, from whichever files they come.</summary>
sealed class SourceTable(string name)
{
    readonly List<SourceRow> rows = [];
    readonly Dictionary<string, SourceRow> byKey = [];

    public string Name => name;

    public string[] Header { get; private set; } = [];

    public IReadOnlyList<SourceRow> Rows => rows;

    public string Text => string.Concat(rows.Select(row => row.Cells).Prepend(Header).Select(cells => string.Join('\t', cells) + "\n"));

    /// <summary>A file brings its header; all files of a table must agree on it.</summary>
    public void Join(string file, string[] header)
    {
        if (Header.Length == 0) Header = header;
        else if (!Header.SequenceEqual(header))
            throw new FormulaException($"the header of {Path.GetFileName(file)} differs from the other file of this table");
    }

    public void Add(SourceRow row)
    {
        rows.Add(row);
        byKey[row.Cells[0]] = row;
    }

    public SourceRow? Find(string key) => byKey.GetValueOrDefault(key);
}
