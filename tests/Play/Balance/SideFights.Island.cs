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
    sealed record IslandStep(int Point, IslandEncounter Kind, FightPace Fight, double LifeLeft);

    IEnumerable<string> IslandTable() =>
    [
        "",
        "| island at level | points passed | rivals: seconds | bosses: seconds | life left after points 1, 2, ... 12, % |",
        "|---|---|---|---|---|",
        .. from level in islandLevels
           from byHand in (bool[])[false, true]
           let runs = Teams(team => CrossIsland(level, team, byHand))
           select $"| {level} {(byHand ? "by hand" : "on auto")} "
               + $"| {string.Join(", ", runs.Select(static run => run.Count(static step => step.Fight.Won)))} "
               + $"| {Seconds(runs, IslandEncounter.Rival)} | {Seconds(runs, IslandEncounter.Boss)} | {LifeByPoint(runs)} |",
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
        while (steps.Count < IslandRules.Points && (steps.Count == 0 || steps[^1].Fight.Won))
        {
            var point = ReadPlayer(static player => player.Island!.Present());
            var fight = FightOnIsland(byHand);
            steps.Add(new(steps.Count + 1, point.Kind, fight,
                ReadPlayer(static player => player.Team.Average(hero => Life(player.Island!.Heroes.GetValueOrDefault(hero))))));
            EditPlayer(static player => player.Island!.Advance());
            TcpSendBuf.Instance.ReqIslandHomeRequest();
            Wait(1);
        }
        UIManager.Instance.CloseAllUI();
        return steps;
    }

    static double Life(IslandUnit? hero) => hero == null ? 100 : 100.0 * hero.Life / hero.FullLife;

    FightPace FightOnIsland(bool byHand)
    {
        TcpSendBuf.Instance.ReqIslandInRequest();
        Wait(1);
        var team = ReadPlayer(static player => player.Team.FindAll(hero => !IslandRun.HasFallen(player.Island!.Heroes, hero)));
        Client.FormationList.Clear();
        Client.FormationList.AddRange(team);
        Director.FightHeroData.Clear();
        Director.FightEnemyData.Clear();
        TcpSendBuf.Instance.ReqIslandStartRequest(team.ConvertAll(static hero => $"{hero}"));
        WaitUntil(static () => Director.FightHeroData.Count > 0);
        (Client.mRunFightType, Client.mControlID) = (RunFightType.RunFightType_Normal, team[0]);
        UIManager.Instance.OpenUI("PVELoadingUI");
        UIManager.Instance.CloseAllUI();
        Client.StartORV();
        var pace = Watch(byHand);
        WaitFor("FightResultUI/BackRoom");
        Tap("FightResultUI/BackRoom");
        WaitUntil(static () => Sees("ORVMapUI") && !Sees("WaitingUI") && !Sees("LoadingUI"));
        return pace;
    }
}
