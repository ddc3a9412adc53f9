namespace Veloria.Rules;

/// <summary>What a player's level takes and brings.</summary>
public static class PlayerGrowth
{
    public const int MaxLevel = 100;

    /// <summary>Stamina is spent on fights; a point of it brings so much experience.</summary>
    public const int ExperienceOfStamina = 27;

    /// <summary>What reaching a level gives back. From level 25 on that is less than the level took, or sweeps would pay for themselves.</summary>
    public static int StaminaOf(int level) => Math.Min(15 + level / 2, 40);

    /// <summary>Each level from the one at which energy is first shown brings so much of it.</summary>
    public const int EnergyOfLevel = 10;

    /// <summary>The experience that leads out of a level.</summary>
    public static int ExperienceOf(int level) => 30 + 30 * level;

    public static int MaxStamina(int level) => 100 + level;

    /// <summary>Contests take energy, bosses take tickets; neither grows with the level.</summary>
    public const int MaxEnergy = 30, MaxBossTickets = 10;

    /// <summary>Heroes can't outgrow their player.</summary>
    public static int MaxHeroLevel(int level) => level;
}
