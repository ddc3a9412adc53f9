namespace Veloria.Tables;

public sealed class WorldBossRewardRule(RowReader row) : BossRankRule(row);

public sealed class WorldBossRewardRuleTable()
    : ListTable<WorldBossRewardRuleTable, WorldBossRewardRule>("WorldBossRewardRuleTable", row => new(row))
{
    public bool LoadWorldRewardRule(string text) => Load(text);

    public IReadOnlyList<WorldBossRewardRule> GetRuleList() => mData;
}
