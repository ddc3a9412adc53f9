using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

sealed partial class ReplayRoad : Road
{
    const string Bar = "RecordVedioControlUI/";

    static int FramesLeft => Replay.VreadData!.FrameDatas.Count;

    /// <summary>The own fight is skipped, and then watched from the arena's log, out of the server's file.</summary>
    [Leg]
    void Arena()
    {
        TakeShowTeam();
        OpenArena();
        var rivals = Client.TcpMessage.mPVPEnemyInfo!.infos;
        var closest = rivals.Where(static rival => rival.pid != Client.PlayerInfo.pid)
            .MinBy(static rival => Math.Abs(rival.fightPoint - Client.teamPower));
        var fight = $"FightBtn{rivals.IndexOf(closest!)}";
        ScrollTo(fight);
        Tap(fight);
        WaitForReplay();
        Picture("own-fight", after: 0.3f);
        Check(Replay.MinePetList.Count == 1 && !Sees(Bar + "PauseBtn") && FramesLeft > 0);
        var won = SkipToResult();
        CheckEqual(ReadPlayer(static player => player.ArenaLog[0].Won), won);
        WaitUntil(() => Sees("cardObj1") || Sees("FightResultUI/BackRoom"));
        PickCard();
        WaitForResult();
        Picture("result");
        LeaveResult();

        LogInAgain(restartServer: true);
        OpenArena();
        Tap("ReCordBtn");
        Wait(1);
        Tap(Screen.PlaceOf(Find("DataRatioBtn")));
        WaitForReplay();
        Check(!Sees(Bar + "QuickExit"));
        WatchToEnd();
        Picture("end");
        CheckEqual(won, Replay.EnemyActorList.Values.All(static unit => unit.IsDown));
        Tap(Bar + "DataBtn");
        Picture("damage", after: 2.5f);
        Tap("CloseDataRatioUI");
        Tap(Bar + "VedioEndBtn");
        Tap("CloseRecordUI");
        Tap("PVPUI/CloseUI");
        Tap("DailyChallengeUI/CloseUI");
    }

    /// <summary>A long and even fight with pets, summons and bullets. It is computed here, since no rival is sure to give one.</summary>
    [Leg]
    void Shared()
    {
        TakeShowTeam();
        var id = Share(ComputeMirrorFight(lifeFactor: 6, rival: new string('W', 24)));
        LogInAgain(restartServer: true);
        Replay.Watch(id);
        WaitUntil(static () => Replay.m_VFightState == FightState.FightState_ReadyFight);
        Strip("run-in", count: 6);
        WaitForReplay();
        CheckEqual((1, 1), (Replay.MinePetList.Count, Replay.EnemyPetList.Count));
        WaitUntil(static () => Replay.VEffectList.Count > 1);
        Picture("bullets", after: 0.1f);
        WaitUntil(static () => Replay.MineActorList.Count > 4, 60);
        Strip("summons");

        foreach (var (speed, badge) in ((float, string)[])[(1.2f, "speed1"), (1.5f, "speed2"), (2, "speed3")])
        {
            Tap(Bar + "ChangeSpeed");
            var before = FramesLeft;
            Wait(1);
            Check(Math.Abs(before - FramesLeft - 20 * speed) <= 2, $"{before - FramesLeft} frames in a second at speed {speed}");
            CheckEqual(badge, RecordVedioControlUI.Instance.SpeedSprite.spriteName);
            Picture(badge, after: 0.1f);
        }
        Tap(Bar + "auto");
        Picture("runs-by-itself", after: 0.3f);

        PressKey(Key.Escape);
        Picture("paused");
        Tap(Bar + "StartBtn");
        WatchToEnd();
        Picture("end");
        var lives = Lives();
        Tap(Bar + "AgainBtn");
        WaitForReplay();
        Check(Lives().SequenceEqual(Lives(full: true)));
        WatchToEnd();
        Check(Lives().SequenceEqual(lives));
        Tap(Bar + "VedioEndBtn");
        WaitForHome();

        static long[] Lives(bool full = false) =>
            [.. Replay.MineActorList.Values.Concat(Replay.EnemyActorList.Values).Select(unit => full ? unit.mVHPMax : unit.mVHP)];
    }

    [Leg]
    void LostDownload()
    {
        var (first, second) = (Share(ComputeMirrorFight(1, "Bo")), Share(ComputeMirrorFight(6, "Cy")));
        LogInAgain();
        LoseReplyTo(() => Replay.Watch(first));
        WaitForHome();
        Replay.Watch(second);
        WaitForReplay();
        CheckEqual("Cy", TextOf(Bar + "m_RightName"));
        Tap(Bar + "ChangeSpeed");
        CutConnection();
        Wait(2);
        CheckEqual(Global.NorGameSpeed, World.Current.Time.Scale);
        Tap(Bar + "PauseBtn");
        Tap(Bar + "ExitBtn");
        WaitForHome();
        Replay.Watch(second + 1);
        WaitUntil(() => Reads("This recording is gone."));
    }

    [Leg]
    void Boss()
    {
        const int Dungeon = 26001;
        const long Life = 98_765_432_100;
        TakeShowTeam();
        var dungeon = DungeonInfoTable.Instance.getDungeonInfo(Dungeon)!;
        var record = ComputeFight(lifeFactor: 1, (quick, team, own) =>
        {
            var boss = new PBFightInfo { hid = dungeon.mEnemyList[0][0].mID, level = 60, maxLife = Life, skills = [1, 1, 1] };
            boss.attrs.AddRange(own[0].attrs.Select(static value => 2L * value));
            boss.attrs[(int)RoleATTR.ATTR_LIFE] = Life / 3 * 2;
            quick.TakeTeam(own, boss);
            quick.SetUpBoss(eFightType.FightType_Guild, team, dungeon);
        });
        Client.mReadyType = ReadyType.Ready_Guild;
        Replay.PlayFight(record, new(eFightType.FightType_Guild, Won: true, new PBGuildTaskFightEndResponse()), dungeon.mMapRes);
        WaitForReplay();
        Strip("blows", every: 0.6f);
        Picture("boss", after: 0.1f);
        WatchToEnd();
        WaitForResult();
        Picture("result");
        LeaveResult();
        UIManager.Instance.CloseUI("GuildTaskUI2");
        Open("MainBtnUI");
    }

    int Share(FightRecordData record)
    {
        var id = Simulation.Server.ReserveRecording(Account);
        Simulation.Server.ShareRecording(Account, id);
        Replay.Upload(id, record);
        Wait(0.5f);
        return id;
    }
}
