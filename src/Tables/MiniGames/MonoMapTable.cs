/*
 * Holds the cells of the board walk: what kind each is, what it gives, and where and how its
 * sprite is shown.
 */
namespace Veloria.Tables;

/// <summary>A cell of the board walk; the start cell has no row.</summary>
public sealed class MonoMapInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public int MapType { get; init; } = row.Int();
    /// <summary>
    /// Kept as text and not parsed here, so its form is up to whoever handles the cell's MapType.
    /// </summary>
    public string Argument { get; init; } = row.Text();
    public int RewardType { get; init; } = row.Int();
    /// <summary>
    /// Read as a bare number without a link, unlike the RewardID of the board game's shop and
    /// achievement rows.
    /// </summary>
    public int RewardID { get; init; } = row.Int();
    public int RewardNumMin { get; init; } = row.Int();
    public int RewardNumMax { get; init; } = row.Int();
    public int IsEvent { get; init; } = row.Int();
    public string Preview { get; init; } = row.Text();
    public string SpriteName { get; init; } = row.Text();
    public float XPosition { get; init; } = row.Float();
    public float YPosition { get; init; } = row.Float();
    public int TrainRotate { get; init; } = row.Int();
}

public sealed class MonoMapTable() : KeyedTable<MonoMapTable, MonoMapInfo>("sGameMonoMapInfoTable", row => new(row))
{
    public bool LoadMonoMapTable(string text) => Load(text);

    public MonoMapInfo? GetMonoMapInfo(int id) => Find(id);

    /// <summary>
    /// The start cell is not counted: 30 rows make a board of 31 cells.
    /// </summary>
    public int GetMonoMapInfoCount() => mData.Count;
}
