namespace Veloria.Tests;

/// <summary>What a plain player does between fights: takes every reward, and spends it evenly on the first four heroes.</summary>
public static class Spending
{
    const int TeamSize = 4, StageBeforeDraw = 10103, DrawLesson = 6;

    public static void CollectAndGrow(GameServer server, string account) => server.Edit(account, player => CollectAndGrow(player, server.Random.Next, server.Now));

    static void CollectAndGrow(Player player, Func<int, int> below, long now)
    {
        Collect(player);
        if (player.Heroes.Count == 2 && player.Stages.ContainsKey(StageBeforeDraw)) DrawAsTaught(player, below, now);
        Try(() => player.Team = player.CheckTeam([.. player.Team.Union(player.Heroes.Keys).Take(TeamSize)]));
        Evenly(player, hero => player.StepUp(hero));
        Evenly(player, hero => player.Train(hero, below(100)));
        Evenly(player, (hero, slot) => player.StepUpGear(hero, slot));
        Evenly(player, (hero, slot) => player.StrengthenGear(hero, slot, 1, below));
        Evenly(player, (hero, slot) => player.RefineGear(hero, slot, WhetstonesForLevel(player, player.OwnedGear(hero, slot))));
        for (var kind = 0; kind < HeroGrowth.Potions.Length; kind++)
        {
            List<int> one = [.. HeroGrowth.Potions.Select((_, i) => i == kind ? 1 : 0)];
            Evenly(player, hero => player.DrinkPotions(hero, one));
        }
    }

    public static bool HasSoulsFor(Player player, DungeonInfo stage) =>
        stage.mDropItemList.Any(drop => player.Team.Exists(hero => HeroGrowth.SoulOf(hero) == drop.mID));

    /// <summary>Null before the day's first look into the shop; -1 where it doesn't sell these goods.</summary>
    public static int? PositionInShop(Player player, ShopType shop, int goods) =>
        (shop == ShopType.market_shop ? new() : player.Day.Shelves.GetValueOrDefault(shop))?.Wares((int)shop).FindIndex(ware => ware.Id == goods);

    public static string Describe(Player player) => $"{player.Owns(mMoneyType.MONEY_GOLD)} gold, " + string.Join(", ",
        from id in player.Team
        let hero = player.HeroRecord(id)!
        select $"{id}: level {hero.Level()} step {hero.Step()} training {hero.TrainingLevel()} gear {hero.props[0].strLevel}/{hero.props[0].step}/{hero.props[0].refineLevel}");

    static void Collect(Player player)
    {
        foreach (var task in player.Tasks().ToList()) Try(() => player.TakeTask(task.tid));
        foreach (var task in player.DailyTasks().ToList()) Try(() => player.TakeDailyTask(task.tid));
        foreach (var box in player.Stages.Keys.Select(DungeonBoxTable.Instance.GetDungeonBoxById))
            if (box != null && player.StageBoxes.Add(box.mID)) player.Give(box.mRewardList);
    }

    static void DrawAsTaught(Player player, Func<int, int> below, long now)
    {
        var point = player.GuidePoint;
        player.GuidePoint = DrawLesson;
        player.Draw(DrawKind.Luxury, 1, free: true, now, below);
        player.GuidePoint = point;
    }

    /// <summary>Hero after hero, until nobody can go on.</summary>
    static void Evenly(Player player, Action<int> grow)
    {
        while (player.Team.Count(hero => Try(() => grow(hero))) > 0) { }
    }

    /// <summary>The piece that lags behind comes first.</summary>
    static void Evenly(Player player, Action<int, int> grow)
    {
        var pieces = player.Team.SelectMany(hero => player.Heroes[hero].Gear.Select((piece, slot) => (hero, slot, piece))).ToList();
        while (pieces.OrderBy(worn => (worn.piece.Level, worn.piece.Refinement)).Any(worn => Try(() => grow(worn.hero, worn.slot)))) { }
    }

    static List<protobuf.PBIntIntEntry> WhetstonesForLevel(Player player, GearPiece piece) =>
        GearGrowth.WhetstonesFor(GearGrowth.RefineExperienceOf(piece.Refinement) - piece.RefineExperience, player.Owns);

    /// <summary>False if the server refuses.</summary>
    public static bool Try(Action action)
    {
        try { action(); }
        catch (Refusal) { return false; }
        return true;
    }
}
