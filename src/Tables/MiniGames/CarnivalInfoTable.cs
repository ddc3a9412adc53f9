/*
 * Lists the entries of the mini-game entrance; its file is named sGame_EntranceTable, unlike the
 * class.
 */
namespace Veloria.Tables;

/// <summary>An entry of the mini-game entrance, by its place from 1.</summary>
public sealed class CarnivalInfo(RowReader row)
{
    public int ID { get; init; } = row.Int();
    public string CarnivalName { get; init; } = row.Text();
    public string Referral { get; init; } = row.Text();
}

public sealed class CarnivalInfoTable() : KeyedTable<CarnivalInfoTable, CarnivalInfo>("sGame_EntranceTable", row => new(row))
{
    public bool LoadCarnivalInfoTable(string text) => Load(text);

    public CarnivalInfo? GetCarnivalInfo(int id) => Find(id);

    /// <summary>
    /// Places count from 1, so with no gaps the last entry's place equals this count, not the count
    /// less one.
    /// </summary>
    public int GetCarnivalInfoCount() => mData.Count;
}
