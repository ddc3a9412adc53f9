/*
 * Finds the two captions by the day in the row's first cell; a day without a row gives null, so
 * the caller needs a caption of its own or none.
 */
namespace Veloria.Tables;

/// <summary>The captions of a day's two task pages.</summary>
public sealed class StartGameTaskNameInfo(RowReader row)
{
    public int day { get; init; } = row.Int();
    public string mName_1 { get; init; } = row.Text();
    public string mName_2 { get; init; } = row.Text();
}

public sealed class StartGameTaskNameTable()
    : KeyedTable<StartGameTaskNameTable, StartGameTaskNameInfo>("StartGameTaskNameTable", row => new(row))
{
    public bool LoadStartGameTaskNameTable(string text) => Load(text);

    public StartGameTaskNameInfo? GetStartGameTaskNameInfo(int day) => Find(day);
}
