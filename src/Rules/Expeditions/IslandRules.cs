namespace Veloria.Rules;

/// <summary>The island has twelve points. Each is two nodes of the map: a fight with an odd number, then its box.</summary>
public static class IslandRules
{
    public const int Points = 12, LastNode = 2 * Points;

    static readonly (int LastNode, int Gold)[] moneyConfig = [(4, 250), (8, 500), (12, 750), (18, 1000), (LastNode, 1250)];

    public static int NodeOf(int point, bool passed) => 2 * point - (passed ? 0 : 1);

    public static int PointOf(int node) => (node + 1) / 2;

    /// <summary>The gold of a box at a node. Later boxes never hold less.</summary>
    /// <param name="fullRuns">How often the player has come to the end of the island.</param>
    public static int BoxGold(int node, int level, int fullRuns) =>
        moneyConfig.FirstOrDefault(tier => node <= tier.LastNode, moneyConfig[0]).Gold * (level + fullRuns / 20);
}
