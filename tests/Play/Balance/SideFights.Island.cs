using System.Globalization;
using Veloria.Client;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tests;

namespace Veloria.Play;

// Whole ways across the island, with wounds that last and without a change of heroes.
partial class SideFights
{
    static readonly int[] islandLevels = [30, 45, 60, 80, 95];

    /// <param name="LifeLeft">After the fight, of the whole team, in percent.</param>
    /// <param name="Seconds">From the press on the door to the open box.</param>
    sealed record IslandStep(int Point, IslandEncounter Kind, FightPace Fight, double LifeLeft, double Seconds);

    IEnumerable<string> IslandTable() =>
    [
        "",
        "| island at level | points passed | rivals: seconds | bosses: seconds | a point with its way and box: seconds | life left after points 1, 2, ... 12, % |",
        "|---|---|---|---|---|---|",
        .. from level in islandLevels
           from byHand in (bool[])[false, true]
           let runs = Teams(team => CrossIsland(level, team, byHand))
           select $"| {level} {(byHand ? "by hand" : "on auto")} "
               + $"| {string.Join(", ", runs.Select(static run => run.Count(static step => step.Fight.Won)))} "
               + $"| {Seconds(runs, IslandEncounter.Rival)} | {Seconds(runs, IslandEncounter.Boss)} "
               + $"| {runs.SelectMany(static run => run).Where(static step => step.Fight.Won).Average(static step => step.Seconds):F0} "
               + $"| {LifeByPoint(runs)} |",
    ];

    static string Seconds(List<List<IslandStep>> runs, IslandEncounter kind) =>
        Mean(runs.SelectMany(static run => run).Where(step => step.Kind == kind).Select(static step => step.Fight), static fight => fight.Seconds);

    static string LifeByPoint(List<List<IslandStep>> runs) => string.Join(' ',
        from step in runs.SelectMany(static run => run)
        group step by step.Point into point
        orderby point.Key
        select point.Average(static step => step.LifeLeft).ToString("F0", CultureInfo.InvariantCulture));

    /// <summary>The fights up to the first defeat. No point is free.</summary>
    List<IslandStep> CrossIsland(int level, int team, bool byHand)
    {
        Simulation.Server.TakeBotTeam(Account, level, team);
        EditPlayer(static player => player.Island = null);
        LogInAgain();
        MainBtnUI.Instance.GoTo("ORVMapUI");
        WaitUntil(static () => Sees("ORVMapUI") && !Sees("WaitingUI"));
        EditPlayer(static player => player.Island!.Points = player.Island.Points.ConvertAll(static point =>
            point.Kind == IslandEncounter.FreePass ? point with { Kind = IslandEncounter.Rival } : point));
        List<IslandStep> steps = [];
        do steps.Add(PassPoint(steps.Count + 1, byHand));
        while (steps.Count < IslandRules.Points && steps[^1].Fight.Won);
        UIManager.Instance.CloseAllUI();
        return steps;
    }

    IslandStep PassPoint(int point, bool byHand)
    {
        var began = Now;
        var kind = ReadPlayer(static player => player.Island!.Present().Kind);
        var fight = FightOnIsland(byHand);
        if (fight.Won)
        {
            Tap(IslandMap.PresentNode);
            WaitFor("BoxOKButton");
            Wait(1);
            // A box can hold several heroes, who are presented one after the other.
            while (Sees("GetRoleUI"))
            {
                Tap("GetRoleUI/CloseUIBtn");
                Wait(1);
            }
            Tap("BoxOKButton");
        }
        return new(point, kind, fight, ReadPlayer(static player => player.Team.Average(hero => Life(player.Island!.Heroes.GetValueOrDefault(hero)))),
            Now - began);
    }

    static double Life(IslandUnit? hero) => hero == null ? 100 : 100.0 * hero.Life / hero.FullLife;

    /// <summary>From the map through a door and the fight back to the map.</summary>
    FightPace FightOnIsland(bool byHand)
    {
        Tap(IslandMap.PresentNode);
        Tap("DoorBtn_Center");
        Tap("GoFightBtn");
        Tap("DungeonReadyUI/StartFight");
        var pace = Watch(byHand);
        WaitFor("FightResultUI/BackRoom");
        Tap("FightResultUI/BackRoom");
        WaitUntil(static () => Sees("ORVMapUI") && !Sees("WaitingUI") && !Sees("LoadingUI"));
        return pace;
    }
}
