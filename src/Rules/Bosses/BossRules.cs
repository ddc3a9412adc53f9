using System.Globalization;

namespace Veloria.Rules;

/// <summary>A reward for a number of marks, or of fallen dragons, in one day.</summary>
public sealed record BossMilestone(int Id, int Goal, ActiveTaskReward Reward);

/// <summary>Prices, hours and rewards of friend bosses and dragons.</summary>
public static class BossRules
{
    /// <summary>The states of a milestone in a list of rewards.</summary>
    public const int NotReached = 0, Claimable = 1, Claimed = 2;

    /// <summary>The dragon's states, and the type by which its next attempt is asked for.</summary>
    public const int DragonAway = 0, DragonPresent = 1, DragonAttemptType = 6;

    /// <summary>A blow pays extra when the dragon's percentage then ends in this digit.</summary>
    public const int LuckyDigit = 7;

    const int CoinsOfUnit = 50;

    public static int MaxDragonAttempts => GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_DragonNum);

    public static bool IsHalfPrice(int hour) => hour is 12 or 13;

    public static bool DoublesMarks(int hour) => hour is 18 or 19;

    /// <summary>"84.47", and never 0 while there is life.</summary>
    public static string PercentLeft(long life, long most) =>
        (life > 0 && most > 0 ? Math.Max(life * 100.0 / most, 0.01) : 0).ToString("0.00", CultureInfo.InvariantCulture);

    public static bool IsLucky(long life, long most) => PercentLeft(life, most)[^1] - '0' == LuckyDigit;

    /// <summary>The tickets for a double fight or a sweep.</summary>
    public static int DoubleCost(int hour) => IsHalfPrice(hour) ? 1 : 2;

    /// <param name="coin">The unit that the end of a fight or sweep names.</param>
    public static int Coins(int tickets, int coin) => int.CreateSaturating((long)tickets * coin * CoinsOfUnit);

    /// <summary>None for an unknown list.</summary>
    public static IEnumerable<BossMilestone> Milestones(BOSS_REWARD_TYPE list) => list switch
    {
        BOSS_REWARD_TYPE.BOSS_MARK => WorldBossPointTable.Instance.mData.Values.Select(ForMarks),
        BOSS_REWARD_TYPE.DRAGON_MARK => DragonPointTable.Instance.mData.Values.Select(ForMarks),
        BOSS_REWARD_TYPE.DRAGON_KILLS => DragonKillsTable.Instance.mData.Values
            .Select(row => new BossMilestone(row.mID, row.mKills, new(row.mRewardId, row.mRewardType, row.mRewardNum))),
        _ => [],
    };

    static BossMilestone ForMarks(MarkReward row) => new(row.mID, row.mPoint, new(row.mRewardId, row.mRewardType, row.mRewardNum));

    public static BossMilestone? Milestone(BOSS_REWARD_TYPE list, int id) => Milestones(list).FirstOrDefault(row => row.Id == id);

    /// <summary>Equal marks share a rank, and the next skips the shared places: 9, 9, 7 rank 1, 1, 3.</summary>
    public static List<(PBBossRank Row, int Rank)> WithRanks(List<PBBossRank> rows)
    {
        List<(PBBossRank Row, int Rank)> ranked = [];
        foreach (var row in rows) ranked.Add((row, ranked is [.., var last] && last.Row.mark == row.mark ? last.Rank : ranked.Count + 1));
        return ranked;
    }
}
