namespace Veloria.Server;

/// <summary>What a team is expected to do against a boss of its level. content/world.md says how it was measured.</summary>
static class BossBalance
{
    const int DamageOfPower = 10, DamageOfMark = 10, BestHitsOfFight = 30, BotLevelsOfStep = 12;

    /// <summary>Against friend bosses the best teams deal so many times what is expected.</summary>
    const int BestTeams = 3;

    public static long Damage(long power) => power * DamageOfPower;

    /// <summary>The power of a bot of that level, roughly.</summary>
    public static long DamageAtLevel(int level) => Damage(130L * level + 12L * level * level / 10);

    /// <summary>Against a friend boss the hero steps count, too.</summary>
    public static long FriendDamage(Player player) =>
        player.Team.Sum(hero => WithSteps(Damage(player.Power()), player.Heroes[hero].Step)) / Math.Max(player.Team.Count, 1);

    /// <summary>
    /// The damage of a sweep, which is a double attack. Its single damage is that of the player's best attack, but no more than this team could
    /// deal, and at least half of what is expected of it: an attack may have been long ago, or never.
    /// </summary>
    public static long SweepDamage(Player player)
    {
        var expected = FriendDamage(player);
        return Math.Clamp(player.BestBossAttack, expected / 2, BestTeams * expected) * HitFormula.DoubleTenths / 10;
    }

    public static long FriendDamageAtLevel(int level) => WithSteps(DamageAtLevel(level), level / BotLevelsOfStep);

    static long WithSteps(long damage, int step) => HitFormula.AgainstWorldBoss(damage, step, masterStep: 0, doubled: false);

    /// <summary>Bots leave so much of a boss's life to players, that no attempt is spent on a rest of nothing.</summary>
    public static long LeftToPlayers(long fullLife) => fullLife / 20;

    public static long BestHit(long damage) => damage / BestHitsOfFight;

    public static long Marks(long damage) => (damage + DamageOfMark - 1) / DamageOfMark;
}
