namespace Veloria.Client;

/// <summary>The lists and texts that the windows of friend boss and dragon have in common.</summary>
static class BossLists
{
    public const int MarksLead = 1175;
    public const string ClaimButton = "getPointReward";

    const int ClaimText = 1173, MarksGoal = 1666, KillsGoal = 1753;

    static readonly Color ready = new(0, 1, 152 / 255f);

    public static string Numeral(long number) => GameClient.Instance.GetNumeralByLong(number);

    /// <summary>" (Rank 12)" or " (unranked)", to stand behind a figure.</summary>
    public static string RankNote(int rank) => rank >= 1 ? $" ({Dialogs.Text(Texts.Rank)} {Digits(rank)})" : $" ({Dialogs.Text(Texts.Unranked)})";

    /// <summary>The cached states of a list's milestones; null for an unknown list.</summary>
    public static List<PBIntIntEntry>? StatesOf(BOSS_REWARD_TYPE list) => list switch
    {
        BOSS_REWARD_TYPE.BOSS_MARK => TcpMessageManage.Instance.WBossAwardList,
        BOSS_REWARD_TYPE.DRAGON_MARK => TcpMessageManage.Instance.DragonMarkList,
        BOSS_REWARD_TYPE.DRAGON_KILLS => TcpMessageManage.Instance.DragonKillsList,
        _ => null,
    };

    public static bool HasClaimable(BOSS_REWARD_TYPE list) => StatesOf(list)!.Exists(static state => state.value == BossRules.Claimable);

    public static void MarkReached(BOSS_REWARD_TYPE list, long marks)
    {
        foreach (var state in StatesOf(list)!)
        {
            if (state.value != BossRules.Claimed && marks >= BossRules.Milestone(list, state.key)?.Goal) state.value = BossRules.Claimable;
        }
        ChallengeDots.CheckBossRewards();
    }

    /// <summary>Milestones that the tables lack are left out.</summary>
    public static void FillMilestones(this VirtualGrid grid, SceneObject template, BOSS_REWARD_TYPE list, bool toStart)
    {
        List<(BossMilestone Milestone, int State)> rows =
        [
            .. from state in StatesOf(list)!
               let milestone = BossRules.Milestone(list, state.key)
               where milestone != null
               select (milestone, state.value),
        ];
        grid.Fill(template, rows, (cell, row) => FillMilestone(cell, row.Milestone, row.State, list),
            static row => $"pointRewardGo{Digits(row.Milestone.Reward.mId)}:{Digits(row.Milestone.Id)}", toStart);
        if (!toStart) return;
        var claimable = rows.FindIndex(static row => row.State == BossRules.Claimable);
        grid.OpenAt(claimable >= 0 ? claimable : rows.FindIndex(static row => row.State == BossRules.NotReached));
    }

    public static void FillRules(this UIGrid grid, SceneObject template, IEnumerable<BossRankRule> rules) =>
        grid.Fill(template, rules, static (row, rule) =>
        {
            row.SetText("RankingNum", rule.mRank);
            row.SetText("pointRankLab", Digits(rule.mPointReward));
            row.SetText("hurtNumLab", Digits(rule.mHurtReward));
        });

    /// <summary>The rewards of the player's own rank are in sight.</summary>
    public static void OpenAtRank(this UIGrid grid, IEnumerable<BossRankRule> rules, int? rank) =>
        grid.OpenAt(rules.RowOfRank(rank ?? 0, static rule => rule.mMinRank));

    /// <summary>Rows are named by a prefix and their rank, which equal marks share.</summary>
    public static void FillRanks(this VirtualGrid grid, SceneObject template, string prefix, List<PBBossRank> ranks, bool guilds = false) =>
        grid.Fill(template, BossRules.WithRanks(ranks), (cell, entry) =>
        {
            if (guilds) cell.Get<RankItem>()!.InitBossGuildRank(entry.Row, entry.Rank);
            else cell.Get<RankItem>()!.InitBossRank(entry.Row, entry.Rank);
        }, entry => prefix + Digits(entry.Rank));

    public static ActiveTaskReward Reward(this PBWBossAwardResponse claim) => new(claim.iid, claim.type, claim.num);

    /// <summary>Shows a friend boss's name in the colour of its quality.</summary>
    public static void ShowBossName(this UILabel label, WorldBoss boss) =>
        (label.text, label.color) = (boss.mBossName, BossUI.GetBossNameColor(boss.mQuality));

    /// <summary>Shows the boss of a dungeon as a live figure.</summary>
    public static void ShowBossOf(this ShowModel place, int dungeon, bool isGrey = false)
    {
        var boss = DungeonInfoTable.Instance.getDungeonInfo(dungeon)?.mBossModel ?? 0;
        // The same figure would begin its clip again.
        if (place.mAddID == boss && place.bGray == isGrey) return;
        place.bGray = isGrey;
        place.AddShowModel(boss, "RoleUI/", 0);
    }

    static void FillMilestone(SceneObject cell, BossMilestone milestone, int state, BOSS_REWARD_TYPE list)
    {
        cell.SetText("goal", Dialogs.Text(list == BOSS_REWARD_TYPE.DRAGON_KILLS ? KillsGoal : MarksGoal, ("$", Numeral(milestone.Goal))));
        cell.GetBelow<RewardCell>(inactive: true)!.Show(milestone.Reward);
        var (claimable, claimed) = (state == BossRules.Claimable, state == BossRules.Claimed);
        var claim = cell.GetBelow<ClaimLook>(inactive: true)!;
        claim.Owner.Name = ClaimButton + Digits(milestone.Id);
        claim.Show(claimed ? Texts.Claimed : ClaimText, claimable, claimed);
        if (claimable) claim.Owner.GetBelow<UILabel>()!.color = ready;
        cell.Show("glow", claimable);
    }
}
