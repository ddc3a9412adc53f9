using Veloria.Client;
using Veloria.Engine;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;
using static Veloria.Client.FightState;

namespace Veloria.Play;

sealed partial class FightRoad : Road
{
    /// <summary>The veteran's last boss, a stage that takes them a while, and one that is far beyond them.</summary>
    const int BossStage = 10508, PlainStage = 10504, HardStage = 11604;

    [Leg]
    void Steered()
    {
        var before = ReadPlayer(Accounts);
        StartStage(PlainStage);
        WaitFor("PVELoadingUI");
        Picture("loading", after: 0.1f);
        WaitUntil(() => Fight.FightState == FightState_ReadyFight);
        Strip("run-in", every: 0.35f);
        WaitForFight();
        var first = Fight.PlayerCtrl!;
        var from = first.Position.Z;
        HoldKey(Key.D, 0.5f);
        Check(first.Position.Z > from + 100);
        SteerUntil(() => Fight.MyDps[first.DpsID] > 0);
        Picture("first-blow", after: 0);
        PressKey(Key.Tab);
        Check(Fight.PlayerCtrl != first && first.Auto);
        SteerUntil(Fight.CanRunNext);
        Picture("go-on");
        SteerUntil(() => Fight.FightState == FightState_ShowSkill);
        Strip("great-skill", every: 0.15f);
        SteerUntil(() => Fight.FightState == FightState_SlowPlay);
        Check(Fight.Win && !RoleControl.Instance.Auto);
        WaitUntil(() => Fight.ShowsResult);
        Strip("result", every: 0.6f);
        WaitForResult();
        Picture("won");
        Tap("FightResultUI/FightData");
        WaitFor("DataRatioUI");
        Picture("statistics", after: 1.5f);
        Tap("DataRatioUI/CloseDataRatioUI");
        CheckPaidOnce(before, PlainStage);
        LeaveResult();
        Picture("gold-won", after: 0);
        CheckEqual($"+ {ReadPlayer(Accounts).Gold - before.Gold}", TextOf("PlayerInfoUI/MoneyChange"));
        GoHome();
    }

    [Leg]
    void Boss()
    {
        var before = ReadPlayer(Accounts);
        StartStage(BossStage);
        WaitForFight();
        Tap("ControlUI/auto");
        for (var i = 0; i < 3 && RoleControl.Instance.RunSpeed < 2; i++) Tap("ControlUI/ChangeSpeed");
        CheckEqual(2, RoleControl.Instance.GameSpeed);
        Strip("auto", every: 0.25f);
        WaitUntil(() => Fight.FightState == FightState_ShowBoss, seconds: 120);
        Strip("entrance", every: 0.3f);
        WaitForFight();
        Picture("boss", after: 1.5f);
        WaitUntil(() => Fight.FightState == FightState_SlowPlay, seconds: 60);
        Strip("final-blow", every: 0.35f);
        Check(PlayFight());
        CheckPaidOnce(before, BossStage);
        Check(Client.mGameSetting is { bAuto: true, GameSpeed: 2 });
        GoHome();
    }

    [Leg]
    void Hurried()
    {
        StartStage(PlainStage);
        WaitForFight();
        Tap("ControlUI/auto");
        WaitUntil(() => Fight.FightState == FightState_SlowPlay, seconds: 120);
        var decided = World.Current.Time.Real;
        Wait(0.5f);
        PressKey(Key.Enter);
        WaitUntil(() => Fight.ShowsResult);
        Wait(0.3f);
        PressKey(Key.Enter);
        WaitFor("FightResultUI/BackRoom");
        PressKey(Key.Enter);
        Picture("at-once", after: 0.4f);
        Check(World.Current.Time.Real - decided < 3, "the result is there in three seconds");
        PressKey(Key.Escape);
        WaitForRoom();
        GoHome();
    }

    [Leg]
    void Defeat()
    {
        EditPlayer(static player =>
        {
            player.Stages[HardStage] = 1;
            while (player.Level < DungeonInfoTable.Instance.getDungeonInfo(HardStage)!.mMinLevel)
                player.AddExperience(Rules.PlayerGrowth.ExperienceOf(player.Level));
        });
        LogInAgain();
        var before = ReadPlayer(Accounts);
        StartStage(HardStage);
        WaitUntil(() => Fight.DieNum > 0, seconds: 90);
        Picture("worn-out");
        Check(!FightToResult());
        WaitForResult();
        Picture("lost");
        CheckEqual(before, ReadPlayer(Accounts));
        LeaveResult();
        GoHome();
    }

    [Leg]
    void Advice()
    {
        foreach (var (advice, window) in ((string, string)[])[("LoseInfo1", "MarketUI"), ("LoseInfo2", "RoleInfoUI")])
        {
            StartStage(PlainStage);
            WaitForFight();
            Fight.mFightTime = 1;
            WaitForResult();
            Tap("FightResultUI/" + advice);
            WaitFor(window);
            Picture(advice, after: 1.5f);
            Check(Fight.PlayerCtrl == null);
            Tap(window + "/CloseUI");
            WaitForHome();
        }
    }

    [Leg]
    void TimeOut()
    {
        StartStage(PlainStage);
        WaitForFight();
        // A team that stands idle would be beaten, and one that fights would win: the clock is put forward instead.
        Fight.mFightTime = 30;
        Picture("last-second", after: 0.5f);
        WaitFor("ControlUI/TimeOutObj");
        Picture("time-out");
        Check(!PlayFight());
        GoHome();
    }

    [Leg]
    void Pause()
    {
        var before = ReadPlayer(Accounts);
        foreach (var connected in (bool[])[true, false])
        {
            StartStage(PlainStage);
            WaitForFight();
            Tap("ControlUI/PauseBtn");
            var clock = Fight.FightTime;
            Picture("paused");
            CheckEqual(clock, Fight.FightTime);
            PressKey(connected ? Key.Enter : Key.Escape);
            WaitUntil(() => Fight.FightTime < clock && Fight.isFight());
            PressKey(Key.Escape);
            if (!connected) CutConnection();
            Tap("ControlUI/ExitBtn");
            WaitForRoom();
            CheckEqual(before, ReadPlayer(Accounts));
            if (connected) Check(ReadPlayer(static player => player.Fight == null));
            GoHome();
        }
    }

    [Leg]
    void CutInMidFight()
    {
        var before = ReadPlayer(Accounts);
        StartStage(PlainStage);
        WaitForFight();
        CutConnection();
        Check(PlayFight());
        CheckPaidOnce(before, PlainStage);
        GoHome();
    }

    [Leg]
    void CutAtTheEnd()
    {
        var before = ReadPlayer(Accounts);
        StartStage(PlainStage);
        WaitForFight();
        Tap("ControlUI/auto");
        WaitUntil(() => Fight.Round == Fight.m_MaxRound - 1, seconds: 120);
        LogWatch.Allow("dropped: broken", "refused");
        // The result arrives and is paid; its answer is the message that gets lost.
        (Client.mSendPingTime, Simulation.Network.MessagesLeft) = (0, 1);
        WaitFor("MessageBoxUI", seconds: 120);
        Check(Fight.AwaitsResult && ReadPlayer(Accounts) != before);
        Picture("no-connection");
        Simulation.Network.IsDown = false;
        Tap("MessageBoxUI/OKBtn");
        WaitForResult();
        CheckPaidOnce(before, PlainStage);
        LeaveResult();
        GoHome();
    }

    [Leg(Start.Newcomer)]
    void FirstStage()
    {
        StartStage(Rules.Campaign.FirstNormal);
        WaitForFight();
        SteerUntil(() => Fight.KillEnemy > 0);
        Picture("first-fight", after: 0);
        Check(FightToResult());
        WaitFor("UpgradeUI");
        Picture("level-up", after: 1.5f);
        LeaveResult();
        CheckEqual(10102, Client.DungeonNowID);
        GoHome();
    }

    static (int Gold, int Wins) Accounts(Player player) => (player.Owns(mMoneyType.MONEY_GOLD), player.Day.Wins.Values.Sum());

    void CheckPaidOnce((int Gold, int Wins) before, int stage)
    {
        var gold = Rules.Campaign.Gold(DungeonInfoTable.Instance.getDungeonInfo(stage)!, Veteran.Level);
        CheckEqual((before.Gold + gold, before.Wins + 1), ReadPlayer(Accounts));
        CheckEqual(before.Gold + gold, Client.MoneyData[mMoneyType.MONEY_GOLD]);
        CheckEqual(ReadPlayer(player => player.RunsLeft(DungeonInfoTable.Instance.getDungeonInfo(stage)!)), Client.DungeonData[stage].num);
    }

    void StartStage(int stage)
    {
        OpenStage(stage);
        Tap("StartDungeon");
        Tap("SetRoleReadyUI/StartFight");
    }

    void SteerUntil(Func<bool> done)
    {
        for (var end = World.Current.Time.Real + 200; !done();)
        {
            Check(World.Current.Time.Real < end && !Fight.ShowsResult, "the fight goes on");
            if (Fight.isFight()) Steer();
            else Wait(0.05f);
        }
    }

    void GoHome()
    {
        if (Sees("DungeonMapUI")) Tap("DungeonMapUI/CloseUI");
        WaitForHome();
    }
}
