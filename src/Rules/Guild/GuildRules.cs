namespace Veloria.Rules;

/// <summary>A member's role, numbered as <see cref="PBMember.job"/>.</summary>
public enum GuildJob { Member, Manager, Leader }

/// <summary>How a guild takes players in, numbered as <see cref="PBGuildInfo.mode"/>.</summary>
public enum GuildMode { Open = 1, OnApplication, Closed }

/// <summary>The codes of <see cref="PBMemberManageRequest.manage"/>.</summary>
public enum MemberAction { Dismiss = -1, Appoint, Remove, Transfer, Accept, Demote, ClearApplications }

/// <summary>The kinds of <see cref="PBGuildRefresh"/>.</summary>
public enum GuildChange { Joined = 1, Removed }

/// <summary>A way to praise a member: its price and the guild coins that it brings the giver.</summary>
public sealed record GuildPraise(int Type, mMoneyType Money, int Price, int Coins);

public static class GuildRules
{
    public const int FoundingPrice = 500, MaxName = 15, MaxNotice = 120, SignBoxes = 3, PraisesPerDay = 3;
    public const int TaskLevel = 2, MaxTaskAttempts = 10, MaxBoxLists = 4;

    /// <summary>The number of the task attempts in <see cref="PBAddPointRequest"/>.</summary>
    public const int TaskAttemptsPoint = 3;

    /// <summary>The text for a guild that takes nobody in.</summary>
    public const int TakesNobody = 1028;

    const int AsksForLevel = 36012, SeatsTaken = 36013;

    const int FeastSignIn = 3, FeastVip = 2;

    /// <summary>The lowest level that a guild can ask of new members, and the one that a new guild asks: that at which guilds open.</summary>
    public static int LowestEntryLevel => OpenUILevelTable.Instance.GetOpenUILevel(OpenUILevel.GUILD, 0);

    public static readonly IReadOnlyList<int> Frames = [1, 2, 3];

    public static readonly IReadOnlyList<GuildPraise> Praises =
    [
        new(1, mMoneyType.MONEY_GOLD, 0, 15),
        new(2, mMoneyType.MONEY_GOLD, 8000, 50),
        new(3, mMoneyType.MONEY_DIAMOND, 20, 150),
    ];

    public static GuildPraise? PraiseOf(int type) => Praises.FirstOrDefault(praise => praise.Type == type);

    /// <summary>0 for a level without a row.</summary>
    public static int Seats(int level) => GuildLevelTable.Instance.GetGuildLevel(level)?.mMaxPeopleNum ?? 0;

    /// <summary>Why a player of some level can't join a guild; null if nothing is against it.</summary>
    public static string? EntryObstacle(PBGuildInfo guild, int level)
    {
        var reason = guild.mode == (int)GuildMode.Closed ? TakesNobody
            : level < guild.need ? AsksForLevel
            : guild.count >= Seats(guild.level) ? SeatsTaken
            : 0;
        return reason == 0 ? null : Placeholders.Fill(FontInfoTable.Instance.getFont(reason), ("$", guild.need));
    }

    public static int VipForSignIn(int kind) => kind == FeastSignIn ? FeastVip : 0;

    /// <summary>A level is passed by more than its experience, one level at a time. The last one stays full.</summary>
    public static (int Level, int Experience) Grow(int level, int experience, int gain)
    {
        var table = GuildLevelTable.Instance;
        var sum = experience + gain;
        if (table.GetGuildLevel(level) is not { } row || sum <= row.mMaxExp) return (level, sum);
        return table.GetGuildLevel(level + 1) == null ? (level, row.mMaxExp) : (level + 1, sum - row.mMaxExp);
    }

    /// <summary>The sign-in progress that opens box 1, 2 or 3; 0 for any other.</summary>
    public static int BoxThreshold(int level, int box) => GuildLevelTable.Instance.GetGuildLevel(level) is not { } row ? 0 : box switch
    {
        1 => row.mSignProgress1,
        2 => row.mSignProgress2,
        3 => row.mSignProgress3,
        _ => 0,
    };

    /// <summary>The day's sign-in progress as far as its bar goes.</summary>
    public static int SignBar(int level, int progress) => Math.Min(progress, GuildLevelTable.Instance.GetGuildLevel(level)?.mSignProgressMax ?? 0);

    public static ActiveTaskReward? BoxReward(int level, int box) =>
        GuildLevelTable.Instance.GetGuildLevel(level)?.rewardList.ElementAtOrDefault(box - 1);

    /// <summary>What a place in the day's damage ranking brings; null for a level without a row.</summary>
    public static ActiveTaskReward? RankReward(int level, int rank) =>
        GuildTaskRankRewardTable.Instance.GetGuildTaskRankRewardInfo(level) is not { } row
            ? null
            : Coins(rank switch { 1 => row.mFirst, 2 => row.mSecond, 3 => row.mThird, _ => 0 });

    public static ActiveTaskReward Coins(int amount) =>
        new(mId: Currencies.Items[mMoneyType.MONEY_GUILD], mType: (int)RewardItemType.Item, mNum: amount);

    /// <summary>Whether a member may do something to another one. Nobody acts on the leader or on an equal.</summary>
    public static bool MayAct(GuildJob own, MemberAction action, GuildJob target) => own > target && action switch
    {
        MemberAction.Remove => true,
        MemberAction.Transfer => own == GuildJob.Leader,
        MemberAction.Appoint => own == GuildJob.Leader && target == GuildJob.Member,
        MemberAction.Demote => own == GuildJob.Leader && target == GuildJob.Manager,
        _ => false,
    };
}
