namespace Veloria.Rules;

/// <summary>The ids of the status records.</summary>
public enum MiniGame { Wall = 1, Board, LuckyDial, LuxuryDial }

/// <summary>What happens on a cell of the board.</summary>
public enum BoardEvent { PlainReward = -1, Shop = 1, MoveAgain, Jump, Reward, LuckyDie }

public static class MiniGameRules
{
    /// <summary>The types of a status record: its time is the game's start, or its end.</summary>
    public const int Upcoming = 1, Open = 2;

    /// <summary>The bits of a status record's flag. The prize is the wall's box or a spin of the board's wheel.</summary>
    public const int AchievementFlag = 1, PrizeFlag = 2;

    /// <summary>The types under which the time of the next hammer and of the next ticket is asked for.</summary>
    public const int HammerPoint = 4, TicketPoint = 5;

    public const int NormalRoll = 1, LuckyRoll = 2, DieFaces = 6;

    /// <summary>Rolls, spins and purchases come singly or as many at once.</summary>
    public const int Batch = 10;

    public const int RankedPlaces = 100;

    /// <summary>The reward types of the dial sectors that pay a share of the pot.</summary>
    public const int SmallShare = -1, LargeShare = -2;

    public static int WallLife => GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_WallBlood);

    /// <summary>Diamonds for more hammers, tickets or spins; nothing for a count below 1.</summary>
    /// <param name="bought">How many have been bought today.</param>
    public static int Price(MiniGame game, int bought, int count) => Enumerable.Range(bought + 1, Math.Max(count, 0))
        .Select(sGameBuyPriceTable.Instance.GetsGameBuyPriceInfo)
        .Sum(row => row == null ? 0 : game switch
        {
            MiniGame.Wall => row.WallPropPrice,
            MiniGame.Board => row.MonopolyPropPrice,
            MiniGame.LuckyDial => row.LuckyDialPropPrice,
            _ => row.LuxuryDialPropPrice,
        });

    public static IReadOnlyList<RankReward> RankRewards(MiniGame game, int group) => game switch
    {
        MiniGame.Wall => WallRankRewardTable.Instance.GetRewardList(group),
        MiniGame.Board => MonopolyRankRewardTable.Instance.GetRewardListById(group),
        MiniGame.LuckyDial => DialLuckyRankRewardTable.Instance.GetRewardList(group),
        _ => (IReadOnlyList<RankReward>?)DialLuxuryRankRewardTable.Instance.GetRewardList(group),
    } ?? [];

    /// <summary>Nothing for a rank of 0 or one beyond the group's last row.</summary>
    public static IEnumerable<ActiveTaskReward> RewardsOfRank(MiniGame game, int group, int rank) =>
        RankRewards(game, group).FirstOrDefault(row => rank > 0 && row.MinRank >= rank)?.Rewards.Where(reward => reward.mType > 0) ?? [];

    public static IEnumerable<ActiveTaskReward> StageRewards(int stage) =>
        WallSceneRewardTable.Instance.GetWallSceneRewardInfo(stage)?.Rewards.Where(reward => reward.mType > 0) ?? [];

    /// <summary>A dial's sectors, from the first.</summary>
    public static List<DialReward> Sectors(MiniGame dial) => dial == MiniGame.LuckyDial
        ? [.. DialLuckyRewardTable.Instance.mData.Values.OrderBy(row => row.ID)]
        : [.. DialLuxuryRewardTable.Instance.mData.Values.OrderBy(row => row.ID)];

    /// <summary>The ring cell of a number that was counted on beyond the last cell.</summary>
    public static int WrapCell(int cell, int ringLength) => cell > ringLength ? cell - ringLength : cell;
}

/// <summary>An achievement of the wall, for walls broken, or of the board, for points.</summary>
public sealed record MiniGameAchievement(int Id, int Goal, ActiveTaskReward Reward)
{
    public const int InProgress = 0, Claimable = 1, Claimed = 2;

    /// <summary>None for the dials.</summary>
    public static IEnumerable<MiniGameAchievement> All(MiniGame game) => game switch
    {
        MiniGame.Wall => WallAchieveRewardTable.Instance.mData.Values.Select(row =>
            new MiniGameAchievement(row.PassSceen, row.PassSceen % 100, new(row.RewardID, row.RewardType, row.RewardNum))),
        MiniGame.Board => MonoAchieveRewardTable.Instance.mData.Values.Select(row =>
            new MiniGameAchievement(row.mID, row.Integral, new(row.RewardID, row.RewardType, row.RewardNum))),
        _ => [],
    };

    public static MiniGameAchievement? Find(MiniGame game, int id) => All(game).FirstOrDefault(achievement => achievement.Id == id);
}
