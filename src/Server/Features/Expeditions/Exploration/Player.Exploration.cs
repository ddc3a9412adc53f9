namespace Veloria.Server;

partial class Day
{
    /// <summary>When the player helped which bot; each has one collapse a day.</summary>
    public Dictionary<string, long> BotsRescued { get; set; } = [];
}

partial class Player
{
    /// <summary>Maps are won in their order, so this is also the id of the last.</summary>
    [Limits(0, 1000)]
    public int ExplorationMaps { get; set; }

    /// <summary>By map, until their finds are claimed.</summary>
    public Dictionary<int, Exploration> Explorations { get; set; } = [];

    public int ExplorationHelpsLeft() => Math.Max(0, ExplorationRules.HelpsPerDay - DoneToday(Deed.ExplorationHelped));

    public Exploration Explore(int mapId, int costCode, int hero, long now, Random random)
    {
        if (mapId > ExplorationMaps || MysticalInfoTable.Instance.GetMysticalInfo(mapId) is not { } map)
            throw new Refusal("The guards of this place are still there.");
        if (Explorations.ContainsKey(mapId)) throw new Refusal("Somebody is exploring here already.");
        if (!Heroes.ContainsKey(hero) || Explorations.Values.Any(other => other.Hero == hero)) throw new Refusal("This hero can't set out.");
        if (ExploreCostTable.Instance.GetExploreCost(costCode) is not { } cost) throw new Refusal("Nobody travels that way.");
        if (Vip < ExplorationRules.VipLevelOf(ExplorationRules.KindAndLength(costCode).Kind)) throw new Refusal("This takes a higher VIP level.");
        if (cost.mCostType != ExplorationRules.CostsEnergy) Pay(mMoneyType.MONEY_DIAMOND, cost.mCostNum);
        else if (Energy.Count < cost.mCostNum) throw new Refusal("You are short of energy.");
        else Energy.Add(-cost.mCostNum);
        Did(Deed.ExplorationStarted);
        return Explorations[mapId] = Exploration.Draw(map, cost, hero, now, random);
    }

    public void ClaimExploration(int map, long now)
    {
        // The window offers the finds in the last second already.
        const long Slack = 1000;
        if (!Explorations.TryGetValue(map, out var exploration)) throw new Refusal("There is nothing to claim here.");
        if (exploration.End > now + Slack) throw new Refusal("Your hero is still on the way.");
        Explorations.Remove(map);
        Give(ExplorationRules.Yield(exploration.Record(map, now)));
    }
}
