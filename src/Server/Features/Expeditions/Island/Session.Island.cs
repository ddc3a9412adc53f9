using System.Globalization;
using static Veloria.Rules.FightOutcome;

namespace Veloria.Server;

partial class Session
{
    const int BossStepsFromLevel = 12, LevelsOfBossStep = 6;

    PBIslandHomeResponse Answer(PBIslandHomeRequest _)
    {
        var run = OpenIsland();
        return new()
        {
            num = Player.IslandRestartsLeft(), full_num = Player.IslandFullRuns, point = run.Point, pass = run.IsPassed,
            isEnd = run.IsOver() ? 1 : 0, heroes = [.. run.Heroes.Values.Select(hero => hero.Record())],
        };
    }

    PBIslandInResponse Answer(PBIslandInRequest _)
    {
        var run = OpenIsland();
        var point = run.Present();
        // No request tells of walking through a free door, so looking at it is enough.
        if (point.Kind == IslandEncounter.FreePass) run.IsPassed = true;
        else if (run.IsPassed) throw new Refusal("The way is free already.");
        var rival = server.Population.Require(point.Rival);
        var boss = IslandBoss(point);
        return new()
        {
            stat = (int)point.Kind, player = IslandRival(rival), heroes = rival.ArenaInfo(0).heros,
            fid = boss.mID, target_level = rival.Level, step = IslandBossStep(rival), star = boss.mEnemyStar,
            target = [.. run.Enemies.Values.Select(enemy => enemy.Record())], stat_array = [.. run.Doors],
        };
    }

    PBIslandDoorResponse Answer(PBIslandDoorRequest request)
    {
        if (!request.stat_array.Order().SequenceEqual(Enum.GetValues<IslandEncounter>().Select(kind => (int)kind)))
            throw new Refusal("The island has no such doors.");
        OpenIsland().Doors = request.stat_array;
        return new();
    }

    PBIslandStartResponse Answer(PBIslandStartRequest request)
    {
        var run = OpenIsland();
        var point = run.Present();
        if (run.IsPassed || point.Kind == IslandEncounter.FreePass) throw new Refusal("The way is free already.");
        var team = Player.CheckTeam(request.fight.ConvertAll(hero => int.TryParse(hero, CultureInfo.InvariantCulture, out var id) ? id : 0));
        if (team.Exists(hero => IslandRun.HasFallen(run.Heroes, hero))) throw new Refusal("A fallen hero rests until you start again.");
        var rival = server.Population.Require(point.Rival);
        var boss = IslandBoss(point);
        var rivals = point.Kind == IslandEncounter.Boss ? [] : rival.Fighters().FindAll(hero => !IslandRun.HasFallen(run.Enemies, hero.hid));
        run.Fight = new(team, point.Kind == IslandEncounter.Boss ? [boss.mBossModel] : rivals.ConvertAll(hero => hero.hid));
        return new()
        {
            stat = (int)point.Kind, self_heroes = Fighters(team), target_heroes = rivals,
            fid = boss.mID, level = rival.Level, step = IslandBossStep(rival), star = boss.mEnemyStar,
        };
    }

    PBIslandEndResponse Answer(PBIslandEndRequest request)
    {
        var run = OpenIsland();
        if (run.Fight is not { } fight || request.win is not (Won or Lost or TimeUp)) throw new Refusal("This fight is over.");
        if (fight.IsSettled) return new();
        run.Fight = fight with { IsSettled = true };
        IslandRun.Keep(run.Heroes, fight.Team, request.heroes);
        IslandRun.Keep(run.Enemies, fight.Enemies, request.target);
        // When both sides fall at once, nobody is left to bar the way.
        run.IsPassed = request.win != Lost || fight.Enemies.TrueForAll(enemy => IslandRun.HasFallen(run.Enemies, enemy));
        return new();
    }

    PBIslandBoxResponse Answer(PBIslandBoxRequest _) => Player.OpenIslandBox(OpenIsland());

    PBIslandBuyResponse Answer(PBIslandBuyRequest _)
    {
        var run = OpenIsland();
        if (IslandRules.RestartObstacle(Player.IslandRestartsLeft(), run.Point, run.IsPassed, run.HasFought()) is { } reason)
            throw new Refusal(FontInfoTable.Instance.getFont(reason));
        Player.Day.IslandRestarts++;
        Player.Island = IslandRun.Draw(server, Player);
        return new();
    }

    PBIslandPointResponse Answer(PBIslandPointRequest request)
    {
        var run = OpenIsland();
        if (request.point < 1 || request.point > run.Point - (run.IsPassed ? 0 : 1)) throw new Refusal("You haven't been there yet.");
        var point = run.Points[request.point - 1];
        var rival = server.Population.Require(point.Rival);
        var boss = IslandBoss(point);
        return new()
        {
            point = request.point, stat = (int)point.Kind, player = IslandRival(rival), heroes = rival.ArenaInfo(0).heros,
            fid = boss.mID, level = rival.Level, step = IslandBossStep(rival), star = boss.mEnemyStar,
        };
    }

    /// <summary>The island pays in the coins of the Grim Castles, and shares their shop, whose window asks for the goods itself.</summary>
    PBIslandShopResponse Answer(PBIslandShopRequest _)
    {
        var shop = Answer(new PBShopHomeRequest { shop = (int)ShopType.grimhold_shop, type = ShopRules.ListOnly });
        return new() { num = shop.num, next = shop.next, money = Player.Owns(mMoneyType.MONEY_GRIMHOLD) };
    }

    IslandRun OpenIsland() => Player.IsOpen(OpenUILevel.ORV)
        ? Player.Island ??= IslandRun.Draw(server, Player)
        : throw new Refusal("You are too young for the island.");

    static DungeonInfo IslandBoss(IslandPoint point) => DungeonInfoTable.Instance.getDungeonInfo(point.Dungeon)!;

    /// <summary>Rises with the rival: a fixed step would be a wall for a player who has just reached the island, and easy for others.</summary>
    static int IslandBossStep(PlayerView rival) => Math.Max(0, rival.Level - BossStepsFromLevel) / LevelsOfBossStep;

    static PBPInfo IslandRival(PlayerView rival) =>
        new() { pid = rival.Pid, nick_name = rival.Name, icon = rival.Icon, frame = rival.Frame, level = rival.Level, sociaty = rival.GuildName };
}
