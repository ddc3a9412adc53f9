namespace Veloria.Server;

/// <param name="Row">Of the exploration's table of events.</param>
public sealed record ExplorationEvent(int Row, long Time, string Helper = "");

/// <summary>A hero's stay on a map. All that happens in it is drawn when it begins; only the rescue is left open.</summary>
public sealed class Exploration
{
    /// <summary>Rows of the events' table: finds stand below the line that tells of the soul stones, collapses above it.</summary>
    const int SoulsRow = 200;

    const int OneSoulStoneIn = 8, OneCollapseIn = 3;

    public int CostCode { get; set; }

    public int Hero { get; set; }

    public long End { get; set; }

    public int Souls { get; set; }

    public List<ExplorationEvent> Finds { get; set; } = [];

    public ExplorationEvent? Collapse { get; set; }

    public ExplorationEvent? Rescue { get; set; }

    internal static long Duration(ExploreCost cost) => cost.mHour * Hour;

    internal static Exploration Draw(MysticalInfo map, ExploreCost cost, int hero, long start, Random random)
    {
        var (least, most) = ExplorationRules.Souls(ExplorationRules.KindAndLength(cost.mId).Length);
        var duration = Duration(cost);
        var period = cost.mRewardTime * Second;
        var drawn = new Exploration { CostCode = cost.mId, Hero = hero, End = start + duration, Souls = random.Next(least, most + 1) };
        var goods = FindsOf(map.mReward);
        var stones = FindsOf(map.mHeroPatch);
        for (var time = start + period; time <= drawn.End; time += period)
            if ((random.Next(OneSoulStoneIn) == 0 ? stones : goods) is { Count: > 0 } rows)
                drawn.Finds.Add(new(rows[random.Next(rows.Count)], time));
        if (random.Next(OneCollapseIn) == 0) drawn.CollapseAt(start + random.NextInt64(duration / 10, duration / 2), random);
        return drawn;
    }

    internal void CollapseAt(long time, Random random)
    {
        List<int> rows = [.. ExploreInfoTable.Instance.mData.Keys.Where(id => id is > SoulsRow and < SoulsRow + ExplorationRules.RescueOffset)];
        Collapse = new(rows[random.Next(rows.Count)], time);
    }

    public bool NeedsHelp(long now) => Collapse?.Time <= now && now < End && Rescue == null;

    public void RescueBy(string helper, long time) => Rescue = new(Collapse!.Row + ExplorationRules.RescueOffset, time, helper);

    /// <summary>The finds to come are told in advance, and the window holds them back; a collapse only once it has happened.</summary>
    public PBMystical Record(int map, long now)
    {
        var record = new PBMystical
        {
            id = map, clear = 1, consume = CostCode, hero = Hero, overTime = End, heroItemNum = Souls, heroItemEvent = SoulsRow,
            reward = Finds.ConvertAll(find => new PBMysticalReward { id = find.Row, time = find.Time }),
            bollapse = NeedsHelp(now) ? 1 : 0,
        };
        if (Collapse?.Time <= now) record.bollapseEvent.Add(Record(Collapse, ExplorationRules.Collapse));
        if (Rescue != null) record.bollapseEvent.Add(Record(Rescue, ExplorationRules.Rescue));
        return record;
    }

    static PBBollapseEvent Record(ExplorationEvent happened, int type) =>
        new() { type = type, eventid = happened.Row, time = happened.Time, saveName = happened.Helper };

    static List<int> FindsOf(IReadOnlyList<ItemInfo> items) =>
    [
        .. from row in ExploreInfoTable.Instance.mData.Values
           where row.mId < SoulsRow && items.Any(item => item.mID == row.mRewardID)
           select row.mId,
    ];
}
