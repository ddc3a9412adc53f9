namespace Veloria.Tables;

public sealed class DragonPlayerReward(RowReader row) : BossRankRule(row);

public sealed class DragonPlayerRewardTable()
    : ListTable<DragonPlayerRewardTable, DragonPlayerReward>("DragonPlayerRewardTable", row => new(row))
{
    public bool LoadDragonPlayerReward(string text) => Load(text);

    public IReadOnlyList<DragonPlayerReward> GetRuleList() => mData;
}
