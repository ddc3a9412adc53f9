namespace Veloria.Rules;

/// <summary>Every point in which a rule differs between the real-time fight and the instant one.</summary>
public sealed record FightVariant
{
    public static readonly FightVariant RealTime = new();

    public static readonly FightVariant Instant = new()
    {
        EnemyTrainingPasses = 2,
        InnateSkillRepeatsAwakening = true,
        EnemiesHaveStun = true,
        LifePassiveGainsHpRatio = false,
        BulletPvpFactorOnlyInArena = false,
        AnchoredUnitAlwaysStaggers = false,
        ForcedAttackByRole = false,
        ZeroRollsOnlyInArena = false,
        EnemySkillsFollowTraining = false,
        UnitsMakeEntrances = false,
        StateAttacksReachEnemies = false,
        RecordsInFull = true,
    };

    /// <summary>How often the training percentages count for an enemy's life, attack and defence.</summary>
    public int EnemyTrainingPasses { get; init; } = 1;

    /// <summary>An enemy's innate skill adds the awakening row's bonuses once more, in place of its own.</summary>
    public bool InnateSkillRepeatsAwakening { get; init; }

    /// <summary>Enemies sum stun and stun resistance like the rates; otherwise both are 0.</summary>
    public bool EnemiesHaveStun { get; init; }

    /// <summary>A life passive is raised by the dungeon's life ratio.</summary>
    public bool LifePassiveGainsHpRatio { get; init; } = true;

    /// <summary>Bullets take the factor against players in the arena alone; otherwise wherever melee hits do.</summary>
    public bool BulletPvpFactorOnlyInArena { get; init; } = true;

    /// <summary>
    /// A unit that can't be knocked up staggers on the spot at every hit; otherwise only at those that outlast its resistance,
    /// and with their push.
    /// </summary>
    public bool AnchoredUnitAlwaysStaggers { get; init; } = true;

    /// <summary>The role says after how many idle decisions in a row an attack is forced; otherwise a fixed total is exceeded.</summary>
    public bool ForcedAttackByRole { get; init; } = true;

    /// <summary>The AI's rolls count as 0 in the arena alone; otherwise in every fight among players.</summary>
    public bool ZeroRollsOnlyInArena { get; init; } = true;

    /// <summary>The dungeon's training gives an enemy's skills their level, which may be none; otherwise it is 1.</summary>
    public bool EnemySkillsFollowTraining { get; init; } = true;

    /// <summary>
    /// Summons and bosses are out of play while they enter; otherwise a summon acts at once, and a boss has the dungeon's states
    /// from its set-up.
    /// </summary>
    public bool UnitsMakeEntrances { get; init; } = true;

    /// <summary>A unit's attack hands out states that are meant for all enemies; otherwise only a pet's does.</summary>
    public bool StateAttacksReachEnemies { get; init; } = true;

    /// <summary>A recording also holds misses, jumps and swaps, and the sign of a run's speed.</summary>
    public bool RecordsInFull { get; init; }
}
