namespace Veloria.Rules;

/// <summary>The stars of a Grim Castle's dungeon, each of which has a condition of its own.</summary>
public static class StarConditions
{
    const int AnyWin = 0, FewDeaths = 1, InTime = 2;

    /// <summary>Bit i is set where condition i is met.</summary>
    /// <param name="steps">How long the last wave took.</param>
    public static int Met(IReadOnlyList<GetStarCondition> conditions, bool won, int deaths, int steps)
    {
        var bits = 0;
        for (var i = 0; won && i < conditions.Count; i++)
        {
            var (type, limit) = conditions[i];
            if (type == AnyWin || type == FewDeaths && deaths <= limit || type == InTime && steps / FightRules.StepsPerSecond <= limit) bits |= 1 << i;
        }
        return bits;
    }
}
