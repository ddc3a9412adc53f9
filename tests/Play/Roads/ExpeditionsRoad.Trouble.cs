using Veloria.Client;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tests;

namespace Veloria.Play;

// Fights of exploration, paddock and island whose ends reach the server twice, or never.
sealed partial class ExpeditionsRoad
{
    [Leg]
    void GuardsLostReply()
    {
        var diamonds = Diamonds;
        ChallengeGuards();
        WinWithLostReply(player => player.ExplorationMaps == 4);
        WaitFor("map4/addBtn");
        CheckEqual(diamonds + 50, Diamonds);
        LeaveExploration();
    }

    /// <summary>No login outlasts the server, so the fight is lost to the player, and nothing else is.</summary>
    [Leg]
    void GuardsOverRestart()
    {
        LogWatch.Allow("fit the session's key");
        LogWatch.Allow("the server closed it");
        var diamonds = Diamonds;
        ChallengeGuards();
        WaitForFight();
        CutConnection();
        Simulation.RestartServer();
        Tap("ControlUI/auto");
        WaitUntil(() => Sees("MessageBoxUI"), seconds: 120);
        Tap("MessageBoxUI/OKBtn");
        LogIn();
        WaitForHome();
        CheckEqual(diamonds, Diamonds);
        ChallengeGuards();
        Check(PlayFight(), "the guards are beaten");
        CheckEqual(diamonds + 50, Diamonds);
        LeaveExploration();
    }

    [Leg]
    void PetDungeonLostReply()
    {
        OpenChallengeHub("petDunBtn");
        var acorns = Holds(9012);
        Tap("enemy0");
        Tap("fight");
        Tap("SetRoleReadyUI/StartFight");
        WinWithLostReply(player => player.PetDungeon!.Beaten == 1);
        CheckEqual((acorns + 7, 1), (Holds(9012), Paddock.open));
        CheckPaddockAgrees();

        // Of a quick fight, the start is answered and the end is not.
        Tap("enemy1");
        Tap("quickFight");
        Simulation.Network.BreaksWhen = () => ReadPlayer(player => player.PetDungeon!.Beaten == 2);
        PlayThroughCut(() => Tap("quickFightTipsPanel/OKBtn"));
        CheckEqual((acorns + 7 + 9, 2), (Holds(9012), Paddock.open));
        CheckPaddockAgrees();
        Picture("after-the-cut");
        CheckEqual(RowsOf("enemyRoleGrid").Length, Screen.Shown("enemyRoleGrid/dead").Count());
        Tap("closePlayerInfo");

        // The defeat of a lone hero is never answered; the team's win after it is a win.
        var team = ReadPlayer(player => player.Team);
        EditPlayer(player => player.Team = [team[^1]]);
        Tap("enemy2");
        Tap("quickFight");
        Simulation.Network.BreaksWhen = () => ReadPlayer(player => player.PetDungeon!.RivalLife.Count > 0);
        PlayThroughCut(() => Tap("quickFightTipsPanel/OKBtn"));
        EditPlayer(player => player.Team = team);
        Tap("quickFight");
        Tap("quickFightTipsPanel/OKBtn");
        WaitFor("RecordGo");
        CheckEqual((3, "Won"), (Paddock.open, PetDungeonMapUI.Instance.leftPlayer.resultLabel.text));
        Tap("CloseRecord");

        Tap("box0");
        Wait(3);
        LoseReplyTo(() => Tap("cardObj2"));
        Check(Sees("allCardBtn") && !Sees("pickHint"), "the cards show the draw");
        Tap("closeCard");
        LeavePaddock();
    }

    [Leg]
    void IslandLostReply()
    {
        OpenIsland();
        GuardIsland();
        Tap("Dungeon_1");
        Tap("DoorBtn_Left");
        ChooseTeam();
        LoseReplyTo(() => Tap("DungeonReadyUI/StartFight"));
        Picture("start-was-lost");
        Tap("DungeonReadyUI/StartFight");
        WaitForFight();
        CutConnection();
        WinWithLostReply(player => player.Island!.IsPassed);
        WaitUntil(() => Sees("ORVMapUI") && !Sees("WaitingUI"));
        CheckEqual((2, (1, true)), (ORVMapUI.Instance.currentPoint, ReadPlayer(player => (player.Island!.Point, player.Island.IsPassed))));

        var gold = ReadPlayer(player => player.Holds(Currencies.Gold));
        LoseReplyTo(() => Tap("Dungeon_2_SBOX"));
        CheckEqual((3, gold + IslandRules.BoxGold(1, Veteran.Level)), (ORVMapUI.Instance.currentPoint, ReadPlayer(player => player.Holds(Currencies.Gold))));

        // A window that closes before it has asked for the box leaves it as it is.
        Tap("Dungeon_3");
        Tap("DoorBtn_Left");
        Check(FightOnIsland(), "the rivals are beaten");
        var close = Screen.Reachable("ORVMapUI/CloseUI")!.Value;
        Tap("Dungeon_4_SBOX");
        Tap(close);
        OpenIsland();
        CheckEqual(4, ORVMapUI.Instance.currentPoint);
        Tap("Dungeon_4_SBOX");
        Tap("BoxOKButton");
        CheckEqual(5, ORVMapUI.Instance.currentPoint);
        LeaveIsland();
    }

    [Leg]
    void IslandOvernight()
    {
        var robin = Account;
        Veteran.Create(Simulation.Server, "eve", Password, "Eve");
        EditPlayer(static player => player.Day.IslandRestarts = 1);
        OpenIsland();
        CheckEqual("Restarts left: 0", TextOf("remainTimesLab"));
        GuardIsland();
        Tap("Dungeon_1");
        Tap("DoorBtn_Left");
        Check(FightOnIsland(atStart: () => MoveClock(TimeSpan.FromHours(13))), "the fight outlasts the night");
        CheckEqual((2, "Restarts left: 1"), (ORVMapUI.Instance.currentPoint, TextOf("remainTimesLab")));

        LogInAgain(account: "eve");
        OpenIsland();
        CheckEqual(1, ORVMapUI.Instance.currentPoint);
        GuardIsland("eve");
        Tap("Dungeon_1");
        Tap("DoorBtn_Left");
        ChooseTeam();
        Check(!Sees("Sel0/wounds"), "nobody else's wounds show");
        Tap("DungeonReadyUI/CloseUI");
        MoveClock(TimeSpan.FromDays(1));
        LogInAgain(restartServer: true, account: robin);
        OpenIsland();
        CheckEqual(2, ORVMapUI.Instance.currentPoint);
        Tap("Dungeon_2_SBOX");
        Tap("BoxOKButton");
        Tap("Dungeon_3");
        Tap("DoorBtn_Left");
        ChooseTeam();
        Check(Sees("Sel0/wounds"), "wounds last until the next day");
        Tap("DungeonReadyUI/CloseUI");
        LeaveIsland();
    }

    /// <summary>No point is free, and none has a boss.</summary>
    void GuardIsland(string? account = null) => Simulation.Server.Edit(account ?? Account, static player => player.Island!.Points =
        player.Island.Points.ConvertAll(static point => point with { Kind = IslandEncounter.Rival }));

    void ChallengeGuards(int map = 4)
    {
        OpenExploration();
        Tap($"map{map}");
        Tap("StartDungeon");
        Tap("SetRoleReadyUI/StartFight");
    }

    /// <summary>The server books the end of the fight, its answer is lost, and the client tells the end again.</summary>
    void WinWithLostReply(Func<Player, bool> isBooked)
    {
        WaitForFight();
        if (!RoleControl.Instance.Auto) Tap("ControlUI/auto");
        Simulation.Network.BreaksWhen = () => ReadPlayer(isBooked);
        PlayThroughCut(() =>
        {
            WaitUntil(() => Simulation.Network.IsDown, seconds: 360);
            Check(Fight.AwaitsResult, "only the server knows the result");
        });
        Check(PlayFight(), "the fight is won");
    }
}
