using Veloria.Client;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>Lets bots' teams of the enemies' level fight beside the campaign, on auto. The server doesn't know of these fights.</summary>
sealed class SideFights : SimulationDriver
{
    const int TeamsOfStage = 4, LongestFight = 400;

    static readonly (string Name, int[] Stages)[] kinds =
    [
        ("daily fights", [20101, 20102, 20103, 20104, 20105, 20106, 20107]),
        ("trials", [22101, 22103, 22105, 22108]),
        ("book: verses", [21011, 21031, 21051, 21081]),
        ("book: bosses", [21010, 21030, 21050, 21080]),
        ("guards", [23001, 23003, 23005, 23008]),
        ("elite chapters", [30101, 30106, 30206, 30406, 30606]),
    ];

    static FightRender Director => FightRender.Instance;

    public string Table()
    {
        Enter(Start.Newcomer);
        return string.Join('\n',
        [
            "| fight | level | won | seconds | life left, % |",
            "|---|---|---|---|---|",
            .. from kind in kinds
               from stage in kind.Stages
               let fights = Enumerable.Range(0, TeamsOfStage).Select(team => Fight(stage, team)).ToList()
               let won = fights.FindAll(static fight => fight.Won)
               select $"| {kind.Name} | {fights[0].Stage.mEnemyLevel} | {won.Count} of {fights.Count} "
                   + $"| {won.Select(static fight => fight.Seconds).DefaultIfEmpty().Average():F0} "
                   + $"| {won.Select(static fight => fight.LifeLeft).DefaultIfEmpty().Average():F0} |",
        ]);
    }

    FightPace Fight(int stage, int team)
    {
        Simulation.Server.TakeBotTeam(Account, DungeonInfoTable.Instance.getDungeonInfo(stage)!.mEnemyLevel, team);
        Wait(1);
        (Client.mReadyType, Client.SelDungeonID) = (ReadyType.Ready_PVE, stage);
        Client.FormationList.Clear();
        Director.FightHeroData.Clear();
        foreach (var hero in ReadPlayer(static player => player.Fighters(player.Team)))
        {
            Client.FormationList.Add(hero.hid);
            Director.FightHeroData[hero.hid] = hero;
        }
        SetRoleReadyUI.Instance.StartFight();
        WaitUntil(Director.isFight);
        if (!RoleControl.Instance.Auto) RoleControl.Instance.SetAuto();
        var meter = new FightMeter(Now);
        for (var end = Now + LongestFight; Director.FightState is not (FightState.FightState_SlowPlay or FightState.FightState_Wait); meter.Look(Now))
        {
            Check(Now < end, "the fight ends");
            Frame();
        }
        WaitFor("MessageBoxUI/OKBtn");
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(static () => (Sees("DungeonMapUI") || Sees("TryTrainUI")) && !Sees("LoadingUI"));
        UIManager.Instance.CloseAllUI();
        Wait(1);
        return meter.Result();
    }
}
