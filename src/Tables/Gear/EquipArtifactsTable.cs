namespace Veloria.Tables;

public sealed class EquipArtifacts(RowReader row)
{
    /// <summary>The slot, from 1.</summary>
    public int mID { get; init; } = row.Int();
    /// <summary><c>mId</c> holds the refining level, <c>mType</c> the attribute, <c>mNum</c> its value.</summary>
    public IReadOnlyList<ActiveTaskReward> mList { get; init; } =
        row.LevelBonuses(15, bonus => bonus.mId > 0 && bonus.mType > 0);
}

public sealed class EquipArtifactsTable() : KeyedTable<EquipArtifactsTable, EquipArtifacts>("EquipArtifactsTable", row => new(row))
{
    public bool LoadEquipArtifactsTable(string text) => Load(text);

    public IReadOnlyList<ActiveTaskReward>? GetActivateListById(int id) => Find(id)?.mList;
}
