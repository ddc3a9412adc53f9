/*
 * Holds the pieces of decor on the board, with their depth, sprite, position, rotation and grass
 * size.
 */
namespace Veloria.Tables;

/// <summary>A piece of the board's decor.</summary>
public sealed class MonoMapTerrain(RowReader row)
{
    public int mID { get; init; } = row.Int();
    /// <summary>0 grass, above 0 a sprite at this depth, below 0 nothing.</summary>
    public int MapLayer { get; init; } = row.Int();
    public string SpriteName { get; init; } = row.Text();
    public int XPosition { get; init; } = row.Int();
    public int YPosition { get; init; } = row.Int();
    public float ZRotation { get; init; } = row.Float();
    /// <summary>
    /// The grass size is read on every row, whatever MapLayer says, so sprite rows have these two
    /// columns as well.
    /// </summary>
    public float GrassWide { get; init; } = row.Float();
    public float GrassHigh { get; init; } = row.Float();
}

/// <summary>
/// Mind the file names: sGameMonoMapTable holds this decor, while MonoMapTable reads
/// sGameMonoMapInfoTable.
/// </summary>
public sealed class MonoMapTerrainTable() : KeyedTable<MonoMapTerrainTable, MonoMapTerrain>("sGameMonoMapTable", row => new(row))
{
    public bool LoadMonoMapTerrainTable(string text) => Load(text);

    public MonoMapTerrain? GetMonoMapTerrain(int id) => Find(id);

    public int GetMonoMapTerrainCount() => mData.Count;
}
