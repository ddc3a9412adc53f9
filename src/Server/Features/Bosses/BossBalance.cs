namespace Veloria.Server;

/// <summary>What a team is expected to do against a boss of its level. content/world.md says how it was measured.</summary>
static class BossBalance
{
    const int DamageOfPower = 10, DamageOfMark = 10, BestHitsOfFight = 30, BotLevelsOfStep = 12;

    public static long Damage(long power) => power * DamageOfPower;

    /// <summary>The power of a bot of that level, roughly.</summary>
    public static long DamageAtLevel(int level) => Damage(130L * level + 12L * level * level / 10);

    /// <summary>Against a friend boss the hero steps count, too.</summary>
    public static long FriendDamage(Player player) =>
        player.Team.Sum(hero => WithSteps(Damage(player.Power()), player.Heroes[hero].Step)) / Math.Max(player.Team.Count, 1);

    /// <summary>
    /// The damage of a sweep, which is a double attack. Its single damage is that of the player's best attack, but no more than is expected of
    /// the team; before the first attack it is half of that.
    /// </summary>
    public static long SweepDamage(Player player) =>
        Math.Min(FriendDamage(player), player.BestBossAttack > 0 ? player.BestBossAttack : FriendDamage(player) / 2) * HitFormula.DoubleTenths / 10;

    public static long FriendDamageAtLevel(int level) => WithSteps(DamageAtLevel(level), level / BotLevelsOfStep);

    static long WithSteps(long damage, int step) => HitFormula.AgainstWorldBoss(damage, step, masterStep: 0, doubled: false);

    public static long BestHit(long damage) => damage / BestHitsOfFight;

    public static long Marks(long damage) => (damage + DamageOfMark - 1) / DamageOfMark;
}
