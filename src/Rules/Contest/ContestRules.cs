using System.Globalization;

namespace Veloria.Rules;

/// <summary>The <c>state</c> of the contest's home record.</summary>
public enum ContestPhase { Before, Points, Pause, War, Over }

public static class ContestRules
{
    /// <summary>Point and war fights among the kinds of a purchase request.</summary>
    public const int PointPurchase = 5, WarPurchase = 6;

    public const int FreeRefreshes = 10, PointFightsPerDay = 10, WarFightsPerDay = 5;

    const int PlayersPerServer = 100_000, RoundMinutes = 60;

    /// <summary>The minute of a round at which each <see cref="ContestPhase"/> ends.</summary>
    static readonly int[] phaseEnds = [2, 30, 32, 55, RoundMinutes];

    public static int RefreshPrice => GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_COSPointRefresh);

    /// <param name="round">The start of its round; all times in milliseconds since 1970.</param>
    public static long EndOf(ContestPhase phase, long round) => round + phaseEnds[(int)phase] * TimeSpan.MillisecondsPerMinute;

    /// <summary>When a phase begins next.</summary>
    /// <param name="end">The end of the phase that runs now.</param>
    public static long NextStart(ContestPhase phase, ContestPhase now, long end)
    {
        var round = end - phaseEnds[(int)now] * TimeSpan.MillisecondsPerMinute;
        return EndOf(phase - 1, round) + (now < phase ? 0 : RoundMinutes * TimeSpan.MillisecondsPerMinute);
    }

    /// <summary>0 for an id that is no number.</summary>
    public static long ServerOf(string pid) => long.TryParse(pid, CultureInfo.InvariantCulture, out var id) ? id / PlayersPerServer : 0;

    /// <summary>The rows of a table whose ids count from 1; one beyond a gap's reach is left out.</summary>
    public static IEnumerable<T> InOrder<T>(IReadOnlyDictionary<int, T> rows) =>
        Enumerable.Range(1, rows.Count).Where(rows.ContainsKey).Select(id => rows[id]);
}
