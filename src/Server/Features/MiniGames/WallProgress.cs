namespace Veloria.Server;

/// <summary>The present wall of one player.</summary>
public sealed class WallProgress
{
    const int Pieces = 9, OneBlowPercent = 3, DropPercent = 40;

    static readonly (int Item, int Count, int Weight)[] dropOdds =
        [(4001, 2, 30), (8001, 2, 25), (8072, 2, 15), (8020, 1, 15), (4002, 1, 8), (8030, 1, 5), (8060, 1, 2)];

    [Limits(1, 1000)]
    public int Stage { get; set; } = 1;

    public int Damage { get; set; }

    /// <summary>What has fallen out of this wall; it is paid with the stage's box.</summary>
    public List<ActiveTaskReward> Drops { get; set; } = [];

    public int Life() => Math.Max(MiniGameRules.WallLife - Damage, 0);

    public int WallsBroken() => Life() == 0 ? Stage : Stage - 1;

    /// <summary>Takes at least a piece's share of the life, so that the wall is down before its pieces run out.</summary>
    internal (int Damage, ActiveTaskReward? Drop) Strike(Random random)
    {
        var least = (MiniGameRules.WallLife + Pieces - 1) / Pieces;
        var damage = Damage == 0 && random.Next(100) < OneBlowPercent ? Life() : Math.Min(random.Next(least, 2 * least), Life());
        Damage += damage;
        if (random.Next(100) >= DropPercent) return (damage, null);
        var (item, count, _) = random.Weighted(dropOdds, odds => odds.Weight);
        Drops.Add(new(item, (int)RewardItemType.Item, count));
        return (damage, Drops[^1]);
    }

    /// <summary>Hands out what the fallen wall held and goes on to the next.</summary>
    internal List<ActiveTaskReward> OpenBox()
    {
        List<ActiveTaskReward> rewards = [.. MiniGameRules.StageRewards(Stage), .. Drops];
        Stage++;
        Damage = 0;
        Drops = [];
        return rewards;
    }

    /// <summary>When the game is over: the box of a fallen wall, or what has dropped out of a standing one.</summary>
    internal List<ActiveTaskReward> TakeUncollected()
    {
        if (Life() == 0) return OpenBox();
        var drops = Drops;
        Drops = [];
        return drops;
    }
}
