using Veloria.Client;
using Veloria.Tests;

namespace Veloria.Play;

// An ordinary team gets somewhere on the day when a place opens.
sealed partial class ExpeditionsRoad
{
    [Leg(Start.Newcomer)]
    void AtTheGates()
    {
        GrowTo(26);
        ChallengeGuards(map: 1);
        Check(PlayFight(), "the first guards are beaten");
        Tap("map2");
        Tap("StartDungeon");
        Picture("too-young", after: 0.5f);
        Check(Reads("Opens at level 32.") && !Sees("SetRoleReadyUI"));
        Tap("CloseReadyFightUI");
        LeaveExploration();

        GrowTo(28);
        OpenChallengeHub("petDunBtn");
        Tap("enemy0");
        Tap("quickFight");
        Tap("todayHideBtn");
        Tap("quickFightTipsPanel/OKBtn");
        Tap("CloseRecord");
        while (Paddock.curLife > 0 && Paddock.open < 6) FightQuickly();
        CheckEqual(6, Paddock.open);
        LeavePaddock();

        GrowTo(30);
        OpenIsland();
        EditPlayer(player => player.Island!.Point = 6);
        TcpSendBuf.Instance.ReqIslandHomeRequest();
        Tap("Dungeon_11");
        Tap("DoorBtn_Left");
        Check(FightOnIsland(), "the second boss is beaten");
        LeaveIsland();
    }

    void GrowTo(int level)
    {
        Simulation.Server.TakeBotTeam(Account, level);
        LogInAgain();
    }
}
