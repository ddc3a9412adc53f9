using System.Globalization;

namespace Veloria.Rules;

/// <summary>The <c>state</c> of the contest's home record.</summary>
public enum ContestPhase { Before, Points, Pause, War, Over }

public static class ContestRules
{
    /// <summary>Point and war fights among the kinds of a purchase request.</summary>
    public const int PointPurchase = 5, WarPurchase = 6;

    public const int FreeRefreshes = 10, PointFightsPerDay = 10, WarFightsPerDay = 5;

    const int PlayersPerServer = 100_000;

    public static int RefreshPrice => GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_COSPointRefresh);

    /// <summary>0 for an id that is no number.</summary>
    public static long ServerOf(string pid) => long.TryParse(pid, CultureInfo.InvariantCulture, out var id) ? id / PlayersPerServer : 0;

    /// <summary>The rows of a table whose ids count from 1; one beyond a gap's reach is left out.</summary>
    public static IEnumerable<T> InOrder<T>(IReadOnlyDictionary<int, T> rows) =>
        Enumerable.Range(1, rows.Count).Where(rows.ContainsKey).Select(id => rows[id]);
}
