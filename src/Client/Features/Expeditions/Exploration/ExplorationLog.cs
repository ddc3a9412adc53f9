namespace Veloria.Client;

/// <summary>The dated lines that tell of an exploration.</summary>
public static class ExplorationLog
{
    /// <summary>The result page shows events this many milliseconds early.</summary>
    public const long Slack = 1000;

    const int NextFindText = 5842;

    /// <summary>The newest first.</summary>
    public static List<string> Lines(PBMystical exploration, long now)
    {
        var until = now + Slack;
        var hero = RoleTable.Instance.getRoleData(exploration.hero)?.mName ?? "";
        // The sort is stable: of a find and an event at the same time, the find comes first.
        List<string> lines =
        [
            .. exploration.reward.Select(find => (find.time, Line: SetLogType(find, hero)))
                .Concat(exploration.bollapseEvent.Select(happened => (happened.time, Line: SetBollapseEventLog(happened))))
                .Where(entry => entry.time <= until).OrderBy(entry => entry.time).Select(entry => entry.Line),
        ];
        if (exploration.overTime <= now - Slack) lines.AddRange([SetHeroPatchLog(exploration, hero), Dialogs.Text(MysticalUI.BackText)]);
        else if (NextFind(exploration, until) is { } next) lines.Add(Dialogs.Text(NextFindText, ("time", Clock(next))));
        lines.Reverse();
        return lines;
    }

    /// <summary>The first moment at which the page will read differently; never once it is complete.</summary>
    public static long NextChange(PBMystical exploration, long now) =>
        NextFind(exploration, now + Slack) - Slack ?? (now < exploration.overTime + Slack ? exploration.overTime + Slack : long.MaxValue);

    static long? NextFind(PBMystical exploration, long after) =>
        exploration.reward.Select(find => (long?)find.time).Append(exploration.overTime).FirstOrDefault(time => time > after);

    static string SetLogType(PBMysticalReward find, string hero) => Row(find.id) is { } row
        ? Line(find.time, row, hero, Item(row.mRewardID, row.mRewardNum))
        : "";

    static string SetBollapseEventLog(PBBollapseEvent happened) =>
        happened.type is ExplorationRules.Collapse or ExplorationRules.Rescue && Row(happened.eventid) is { } row
            ? Line(happened.time, row, PlayerText.Escape(happened.saveName), "")
            : "";

    static string SetHeroPatchLog(PBMystical exploration, string hero) => Row(exploration.heroItemEvent) is { } row
        ? Line(exploration.overTime, row, hero, Item(ExplorationRules.SoulStoneOf(exploration.hero), exploration.heroItemNum))
        : "";

    static string Line(long time, ExploreInfo row, string name, string item) =>
        $"[{Clock(time)}] {Placeholders.Fill(row.mDescription, ("name", name), ("item", item))}";

    static string Item(int id, int count) => ItemInfoTable.Instance.getItemData(id) is { } item ? $"{item.mItemName} {Times(count)}" : "UnknownItem";

    static string Clock(long time) => UIManager.Instance.GetResTime(time);

    static ExploreInfo? Row(int id) => ExploreInfoTable.Instance.GetExploreInfo(id);
}
