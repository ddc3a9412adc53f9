using Veloria.Client;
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
        Tap("MessageBoxUI/1NOBtn");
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
        EditPlayer(player => player.Island!.Points[0] = player.Island.Points[0] with { Kind = IslandEncounter.Rival });
        Tap("Dungeon_1");
        Tap("DoorBtn_Left");
        LaunchOnIsland();
        WinWithLostReply(player => player.Island!.IsPassed);
        WaitUntil(() => Sees("ORVMapUI") && !Sees("WaitingUI"));
        CheckEqual((2, (1, true)), (ORVMapUI.Instance.currentPoint, ReadPlayer(player => (player.Island!.Point, player.Island.IsPassed))));
        LeaveIsland();
    }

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
