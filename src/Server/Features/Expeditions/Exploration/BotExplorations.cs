namespace Veloria.Server;

/// <summary>A bot's maps follow from its level and the clock: its team sets out again as soon as it is back.</summary>
static class BotExplorations
{
    public static int MapsOf(PlayerView bot) => Math.Max(1, MysticalInfoTable.Instance.mData.Values
        .Count(map => DungeonInfoTable.Instance.getDungeonInfo(map.mDungeonID)?.mMinLevel <= bot.Level));

    /// <summary>One of them has collapsed, until <paramref name="viewer"/> helps on that day.</summary>
    public static Dictionary<int, Exploration> Of(GameServer server, PlayerView bot, Player viewer)
    {
        var cost = ExploreCostTable.Instance.GetExploreCost(ExplorationRules.CostCode(kind: 0, length: 2))!;
        var duration = Exploration.Duration(cost);
        var last = MapsOf(bot);
        var count = Math.Min(last, bot.Team.Count);
        var collapsed = server.Population.Roll("collapse", count, bot.Id, server.Today.DayNumber);
        Dictionary<int, Exploration> explorations = [];
        for (var i = 0; i < count; i++)
        {
            var map = MysticalInfoTable.Instance.GetMysticalInfo(last - i)!;
            var start = server.Now - (server.Now + server.Population.Roll("departure", (int)duration, bot.Id, map.mId)) % duration;
            var random = new Random(server.Population.Roll("exploration", int.MaxValue, bot.Id, start));
            var exploration = explorations[map.mId] = Exploration.Draw(map, cost, bot.Team[i], start, random);
            exploration.Collapse = null;
            var helped = viewer.Day.BotsRescued.TryGetValue(bot.Pid, out var helpedAt);
            if (i != collapsed || helped && helpedAt < start) continue;
            exploration.CollapseAt(start, random);
            if (helped) exploration.RescueBy(viewer.Name, helpedAt);
        }
        return explorations;
    }
}
