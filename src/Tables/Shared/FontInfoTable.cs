namespace Veloria.Tables;

/// <summary>A text that the player sees, by its number.</summary>
public sealed class FontInfo(RowReader row)
{
    public int id { get; init; } = row.Int();
    /// <summary>Line breaks are written as "\n", since a row is one line.</summary>
    public string text { get; init; } = row.Text().Replace("\\n", "\n");
}

public sealed class FontInfoTable() : KeyedTable<FontInfoTable, FontInfo>("fontinfoTable", row => new(row))
{
    public IReadOnlyDictionary<int, FontInfo> mFontData => mData;

    public bool loadFontInfoTable(string text) => Load(text);

    public string getFont(int id) => Find(id)?.text ?? "";
}
