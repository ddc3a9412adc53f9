namespace Veloria.Server;

/// <summary>What somebody has done against bosses in one day.</summary>
public sealed class BossScore
{
    public long Marks { get; set; }

    public long BestHit { get; set; }

    public long DragonMarks { get; set; }

    public long DragonDamage { get; set; }

    public bool FoughtDragon { get; set; }

    /// <summary>The milestones that were claimed, by their list.</summary>
    public Dictionary<BOSS_REWARD_TYPE, HashSet<int>> Claimed { get; set; } = [];

    public long Figure(BOSS_RANK_TYPE ranking) => ranking switch
    {
        BOSS_RANK_TYPE.BOSS_HURT_RANK => BestHit,
        BOSS_RANK_TYPE.BOSS_MARK_RANK => Marks,
        BOSS_RANK_TYPE.DRAGON_HURT_RANK => DragonDamage,
        _ => DragonMarks,
    };
}

/// <summary>The scores of one day, and its dragon. It belongs to the realm, since ranks are settled for all players at once.</summary>
public sealed class BossDay
{
    [KeptAhead]
    public DateOnly Date { get; init; }

    /// <summary>Of real players, by their number.</summary>
    public Dictionary<int, BossScore> Scores { get; set; } = [];

    public int DragonsFallen { get; set; }

    /// <summary>Null until somebody has asked for it.</summary>
    public Dragon? Dragon { get; set; }

    /// <summary>To be read; empty for a player who has not taken part.</summary>
    public BossScore Peek(int player) => Scores.GetValueOrDefault(player) ?? new();

    public BossScore Enter(int player) => Scores[player] = Peek(player);

    public int StateOf(int player, BOSS_REWARD_TYPE list, BossMilestone milestone)
    {
        var score = Peek(player);
        var reached = list switch
        {
            BOSS_REWARD_TYPE.BOSS_MARK => score.Marks,
            BOSS_REWARD_TYPE.DRAGON_MARK => score.DragonMarks,
            _ => score.FoughtDragon ? DragonsFallen : 0,
        };
        return score.Claimed.GetValueOrDefault(list)?.Contains(milestone.Id) == true ? BossRules.Claimed
            : reached >= milestone.Goal ? BossRules.Claimable
            : BossRules.NotReached;
    }

    public List<ActiveTaskReward> Unclaimed(int player) =>
    [
        .. from list in Enum.GetValues<BOSS_REWARD_TYPE>()
           from milestone in BossRules.Milestones(list)
           where StateOf(player, list, milestone) == BossRules.Claimable
           select milestone.Reward,
    ];
}

partial class Realm
{
    public BossDay BossDay { get; set; } = new();

    public BossDay FormerBossDay { get; set; } = new();

    /// <summary>The last day whose ranks were paid. A clock that is set back pays none of them again.</summary>
    public DateOnly BossRanksPaid { get; set; }
}
