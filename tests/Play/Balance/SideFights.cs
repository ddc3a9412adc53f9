using System.Globalization;
using protobuf;
using Veloria.Client;
using Veloria.Tables;
using Veloria.Tests;
using static Veloria.Client.ReadyType;

namespace Veloria.Play;

/// <summary>
/// Lets bots' teams of the enemies' level fight beside the campaign, on auto and by hand. The server doesn't know of these fights,
/// except on the island, where wounds last.
/// </summary>
sealed partial class SideFights : SimulationDriver
{
    const int TeamsOfStage = 4, LongestFight = 400, FirstFloor = 5000;

    // Levels, cool-downs and life count differently in some kinds of fights.
    static readonly (string Name, ReadyType Mode, int[] Stages)[] kinds =
    [
        ("daily fights", Ready_Daily, [20101, 20102, 20103, 20104, 20105, 20106, 20107]),
        ("trials", Ready_PVE, [22141, 22143, 22145, 22146, 22147, 22148]),
        ("book: verses", Ready_DiamondDungeon, [21011, 21031, 21051, 21081]),
        ("book: bosses", Ready_DiamondDungeon, [21010, 21030, 21050, 21080]),
        ("guards", Ready_mystical, [23001, 23003, 23005, 23008]),
        ("grim castles", Ready_Grimhold, [30101, 30106, 30206, 30406, 30606]),
        ("tower", Ready_Tower, [5001, 5008, 5015, 5022, 5030, 5037, 5045, 5053, 5060, 5068, 5077, 5084, 5092, 5100]),
    ];

    static FightRender Director => FightRender.Instance;

    /// <param name="names">The kinds to measure; all if there are none.</param>
    public string Table(List<string> names)
    {
        Enter(Start.Newcomer);
        return string.Join('\n',
        [
            "| fight | level | won | seconds | life left, % |",
            "|---|---|---|---|---|",
            .. from kind in kinds
               where IsMeant(kind.Name)
               from stage in kind.Stages
               let auto = Teams(team => Fight(kind.Mode, stage, team, byHand: false))
               let hand = Teams(team => Fight(kind.Mode, stage, team, byHand: true))
               select $"| {kind.Name} | {auto[0].Stage.mEnemyLevel} | {Won(auto)} / {Won(hand)} of {TeamsOfStage} "
                   + $"| {Mean(auto, static fight => fight.Seconds)} / {Mean(hand, static fight => fight.Seconds)} "
                   + $"| {Mean(auto, static fight => fight.LifeLeft)} / {Mean(hand, static fight => fight.LifeLeft)} |",
            .. IsMeant("island") ? IslandTable() : [],
        ]);

        bool IsMeant(string kind) => names.Count == 0 || names.Exists(kind.StartsWith);
    }

    static List<T> Teams<T>(Func<int, T> measure) => [.. Enumerable.Range(0, TeamsOfStage).Select(measure)];

    static int Won(List<FightPace> fights) => fights.Count(static fight => fight.Won);

    static string Mean(IEnumerable<FightPace> fights, Func<FightPace, double> of) =>
        fights.Where(static fight => fight.Won).Select(of).DefaultIfEmpty().Average().ToString("F0", CultureInfo.InvariantCulture);

    FightPace Fight(ReadyType mode, int stage, int team, bool byHand)
    {
        Simulation.Server.TakeBotTeam(Account, DungeonInfoTable.Instance.getDungeonInfo(stage)!.mEnemyLevel, team);
        Wait(1);
        (Client.mReadyType, Client.SelDungeonID) = (mode, stage);
        if (TowerTable.Instance.GetTowerInfo(stage - FirstFloor) is { } floor)
            Client.FightTarget.TowerEnemies = [.. floor.mMonsterList.Select(static kind => new PBIntIntEntry { key = kind.mId, value = kind.mNum })];
        Client.FormationList.Clear();
        Director.FightHeroData.Clear();
        foreach (var hero in ReadPlayer(static player => player.Fighters(player.Team)))
        {
            Client.FormationList.Add(hero.hid);
            Director.FightHeroData[hero.hid] = hero;
        }
        SetRoleReadyUI.Instance.StartFight();
        var pace = Watch(byHand);
        WaitFor("MessageBoxUI/OKBtn");
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(static () => Client.mGameState == GameState.GameState_Room && !Sees("LoadingUI"));
        UIManager.Instance.CloseAllUI();
        Wait(1);
        return pace;
    }

    FightPace Watch(bool byHand)
    {
        WaitUntil(Director.isFight);
        if (RoleControl.Instance.Auto == byHand) RoleControl.Instance.SetAuto();
        var (meter, steering) = (new FightMeter(Now), new SteeringPlayer());
        for (var end = Now + LongestFight; Director.FightState is not (FightState.FightState_SlowPlay or FightState.FightState_Wait); meter.Look(Now))
        {
            Check(Now < end, "the fight ends");
            if (byHand) steering.Act(Now);
            Frame();
        }
        return meter.Result();
    }
}
