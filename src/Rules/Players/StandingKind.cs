namespace Veloria.Rules;

/// <summary>What a player has reached, as goals measure it.</summary>
public enum StandingKind
{
    Level,
    Power,
    CampaignStars,

    /// <summary>The number of the last chapter won, in the normal and in the elite series.</summary>
    CampaignChapter,
    EliteChapter,
    Heroes,
    HeroStep,
    HeroTraining,
    BestGearLevel,

    /// <summary>The level of a hero's least strengthened piece, for the hero where it is highest.</summary>
    FullGearLevel,
    BestGearRefinement,
    TowerFloor,

    /// <summary>The best place so far; 0 without one.</summary>
    ArenaPlace,
    GuildLevel,
}

public static class Standings
{
    public static bool Meets(this StandingKind kind, int standing, int goal) =>
        kind == StandingKind.ArenaPlace ? standing > 0 && standing <= goal : standing >= goal;
}
