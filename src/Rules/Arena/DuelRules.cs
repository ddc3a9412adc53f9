namespace Veloria.Rules;

/// <summary>Fights between two players' teams: arena, contest and jewel contest.</summary>
public static class DuelRules
{
    /// <summary>From here on everybody may skip these fights, so they can last.</summary>
    const int FirstLongLevel = 20;

    /// <summary>
    /// The life of both teams, in percent of their own. Blows grow faster than life, so strong teams would fall before their
    /// skills are ready.
    /// </summary>
    public static int LifePercent(int level)
    {
        var above = level - FirstLongLevel;
        return above < 0 ? 100 : 110 + above * above / 50;
    }
}
