using System.Numerics;

namespace Veloria.Tables;

/// <summary>A chest on a chapter's map; its id is that of the dungeon before it.</summary>
public sealed class DungeonBox(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public IReadOnlyList<ActiveTaskReward> mRewardList { get; init; } = row.Rewards(4, reward => reward.mId > 0);
    public Vector3 mPos { get; init; } = row.Place();
}

public sealed class DungeonBoxTable() : ListedTable<DungeonBoxTable, DungeonBox>("DungeonBoxTable", row => new(row))
{
    public IReadOnlyList<DungeonBox> MDungeonBoxList => Listed;

    public bool LoadDungeonBoxTable(string text) => Load(text);

    public DungeonBox? GetDungeonBoxById(int id) => Find(id);
}
