/*
 * Keeps a row for each strengthening level, with two maps by item quality filled from consecutive
 * cells. Callers look levels up in the exposed dictionary.
 */
namespace Veloria.Tables;

public sealed class EquipStrongInfo(RowReader row)
{
    public int mStrongLevel { get; init; } = row.Int();
    /// <summary>Attributes in percent, by quality.</summary>
    public IReadOnlyDictionary<ItemQualityType, int> mShuXingScale { get; init; } = ByQuality(row, nameof(mShuXingScale));
    public IReadOnlyDictionary<ItemQualityType, int> mEquipExpDic { get; init; } = ByQuality(row, nameof(mEquipExpDic));

    /// <summary>
    /// Takes one cell per quality in ascending enum order, so a new enum member needs a cell in
    /// both maps' columns.
    /// </summary>
    static Dictionary<ItemQualityType, int> ByQuality(RowReader row, string column) =>
        Enum.GetValues<ItemQualityType>().ToDictionary(quality => quality, _ => row.Int(column));
}

public sealed class EquipStrongTable() : KeyedTable<EquipStrongTable, EquipStrongInfo>("EquipStrongTable", row => new(row))
{
    public IReadOnlyDictionary<int, EquipStrongInfo> mEquipStrongData => mData;

    public bool loadEquipStrongTable(string text) => Load(text);
}
