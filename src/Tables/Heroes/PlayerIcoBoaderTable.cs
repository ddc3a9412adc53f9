/*
 * Describes portrait frames by id, with a type and a description for each. The three cells are
 * read in property order, and a lookup can return null.
 */
namespace Veloria.Tables;

/// <summary>A frame for the player's portrait.</summary>
public sealed class PlayerIcoBoaderInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int mType { get; init; } = row.Int();
    public string mDescription { get; init; } = row.Text();
}

public sealed class PlayerIcoBoaderTable() : KeyedTable<PlayerIcoBoaderTable, PlayerIcoBoaderInfo>("PlayerIcoBoaderTable", row => new(row))
{
    public bool LoadPlayerIcoBoaderTable(string text) => Load(text);

    public PlayerIcoBoaderInfo? GetPlayerIcoBoaderInfo(int id) => Find(id);
}
