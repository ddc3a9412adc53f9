namespace Veloria.Rules;

/// <summary>The island has twelve points. Each is two nodes of the map: a fight with an odd number, then its box.</summary>
public static class IslandRules
{
    public const int Points = 12, LastNode = 2 * Points;

    public const int BoxFirst = 29004;

    const int FightFirst = 29005, NoRestartsLeft = 29006;

    /// <summary>A run takes about as long as the campaign fights that cost so much stamina.</summary>
    const int StaminaOfRun = 42;

    static readonly (int LastNode, int Worth)[] moneyConfig = [(4, 250), (8, 500), (12, 750), (18, 1000), (LastNode, 1250)];

    static readonly int worthOfRun = Enumerable.Range(1, Points).Sum(static point => WorthAt(NodeOf(point, passed: true)));

    public static int NodeOf(int point, bool passed) => 2 * point - (passed ? 0 : 1);

    public static int PointOf(int node) => (node + 1) / 2;

    /// <summary>The text that says why a run can't be started again now, or null.</summary>
    /// <param name="hasFought">Before the first fight, a restart would gain nothing.</param>
    public static int? RestartObstacle(int restartsLeft, int point, bool passed, bool hasFought) =>
        restartsLeft < 1 ? NoRestartsLeft
        : passed ? BoxFirst
        : point == 1 && !hasFought ? FightFirst
        : null;

    /// <summary>What the box at a node is worth at least, in gold at the shops' prices. Later boxes are never worth less.</summary>
    /// <param name="fullRuns">How often the player has come to the end of the island.</param>
    public static int BoxWorth(int node, int level, int fullRuns) => WorthAt(node) * (level + fullRuns / 20);

    /// <summary>All boxes together pay what the campaign pays in the same time.</summary>
    public static int BoxGold(int point, int level) => ShareOf(point, Campaign.Gold(StaminaOfRun, level));

    /// <summary>All boxes together pay what the wins of a Grim Castle pay, the last one that the level opens.</summary>
    public static int BoxCoins(int point, int level) =>
        ShareOf(point, EliteChapters.CoinsOf(EliteChapters.All.LastOrDefault(chapter => chapter.mOpenLevel <= level)));

    static int ShareOf(int point, int total) =>
        (int)Math.Round((double)total * WorthAt(NodeOf(point, passed: true)) / worthOfRun);

    static int WorthAt(int node) => moneyConfig.FirstOrDefault(tier => node <= tier.LastNode, moneyConfig[0]).Worth;
}
