namespace Veloria.Client;

// A daily fight pays by damage or by enemies defeated: its tiers.
partial class DungeonInfoUI
{
    const int Tiers = 10, ByDamage = 1304, ByKills = 1305;

    [FromLayout] SceneObject RewardObj = null!, rewardItem = null!;
    [FromLayout] UIGrid rewardRuleGrid = null!;
    [FromLayout] UILabel rewardTypeLabel = null!;

    void ShowRuleRewards()
    {
        var rules = Enumerable.Range(Client.FightTarget.dailyRewardRuleId, Tiers).Select(DailyDungeonTable.Instance.GetDailyDungeon)
            .OfType<DailyDungeon>().ToList();
        rewardRuleGrid.Fill(rewardItem, rules, static (cell, rule) => cell.Get<DailyDungeonRewardItemUI>()!.Init(rule));
        rewardTypeLabel.text = rules.LastOrDefault()?.mTargetType switch
        {
            DailyDungeonRewardItemUI.Damage => Dialogs.Text(ByDamage),
            DailyDungeonRewardItemUI.Kills => Dialogs.Text(ByKills),
            _ => "",
        };
    }
}
