using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Rules.eFightType;

namespace Veloria.Tests.Client.Replay;

public class ReplayControlTests : ReplayTest
{
    string Tip => game.TextOf("ShowTipsUI/mTips");
    IEnumerable<int> Downloads => game.Server.Sent<PBRecordDownloadRequest>().Select(static request => request.record);

    [Fact]
    public void The_pause_holds_the_frames_and_the_chosen_speed_is_kept()
    {
        Client.PlayerInfo.level = 100;
        Watch(Duel(steps: 400));
        Assert.Equal(1, Time.Scale);
        game.Press("ChangeSpeed");
        Assert.Equal(Global.NorGameSpeed, Time.Scale);
        game.Press("ChangeSpeed");
        game.Press("PauseBtn");
        var left = Player.VreadData!.FrameDatas.Count;
        game.Step(20);
        Assert.Equal((left, 0f), (Player.VreadData.FrameDatas.Count, Time.Scale));
        game.Press("StartBtn");
        Assert.Equal(Global.DoulbeGameSpeed, Time.Scale);
        game.Press("PauseBtn");
        game.Press("ExitBtn");
        game.StepUntil(() => game.Exists("MainBtnUI"));
        Assert.Equal((1f, Global.DoulbeGameSpeed, null), (Time.Scale, Client.GameSetting.GameSpeed, Player.RoleManager));
    }

    [Fact]
    public void The_end_is_twelve_slow_steps_whatever_the_speed_button_says()
    {
        Watch(Duel(steps: 21));
        PlayFrames(Player.VreadData!.FrameDatas.Count + 1);
        Bar.ChangeSpeed();
        PlayFrames(11);
        Assert.Equal((0.2f, false, "01:29"), (Time.Scale, game.Exists("VedioEndObj"), game.TextOf("m_TimeLabel")));
        PlayFrames();
        Assert.Equal((Global.NorGameSpeed, true), (Time.Scale, game.Exists("VedioEndObj")));
    }

    [Theory]
    [InlineData(FightType_PVP, 1, false)]
    [InlineData(FightType_PVP, 100, true)]
    [InlineData(FightType_Guild, 1, false)]
    [InlineData(FightType_Jewel, 1, true)]
    public void Skipping_to_the_result_needs_a_level_in_some_kinds_of_fight(eFightType type, int level, bool skips)
    {
        Client.PlayerInfo.level = level;
        Show(Duel(steps: 400), type);
        game.Press("QuickExit");
        Assert.Equal((skips, !skips), (game.Exists("FightResultUI"), game.Exists("RecordVedioControlUI")));
    }

    [Fact]
    public void Escape_pauses_a_replay_and_says_why_an_own_fight_has_no_pause()
    {
        Watch(Duel(steps: 400));
        game.PressEscape();
        Assert.Equal((true, true, false), (Player.IsPause, game.Exists("PauseMenu"), game.Exists("ShowTipsUI")));
        game.PressEscape();
        game.Press("PauseBtn");
        game.Press("ExitBtn");
        game.StepUntil(() => game.Exists("MainBtnUI"));
        Show(Duel(steps: 400));
        game.PressEscape();
        Assert.Equal((false, Dialogs.Text(RoleControl.NoPause)), (Player.IsPause, Tip));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_own_fight_ends_with_the_heroes_in_a_row_and_the_result(bool won)
    {
        var record = Duel(steps: 0);
        record.actorInfo.Add(Unit(3, true));
        record.FrameDatas.Add(new());
        record.FrameDatas[0].hpInfos.Add(new() { tmpId = Mine, atkType = RecordPlayerHp.Miss });
        Show(record, won: won);
        game.StepUntil(static () => Player.m_VFightState == FightState.FightState_PlayResult);
        Assert.Empty(Player.VFontManager!.Children);
        game.StepUntil(() => game.Exists(won ? "Result_win" : "Result_fail"));
        Assert.Equal([320, 448], Player.RoleManager!.Children.Select(static hero => hero.Position.Z));
        game.Press("BackRoom", limit: 200);
        StepToRoom();
        Assert.Null(Player.RoleManager);
    }

    [Theory]
    [InlineData(-500, 1400, -60)]
    [InlineData(600, 5000, 60)]
    [InlineData(600, 1400, 0)]
    [InlineData(-500, 5000, 0)]
    public void The_view_moves_a_little_towards_an_edge_to_which_a_unit_is_driven(float own, float other, float moved)
    {
        Watch(Duel(steps: 400));
        foreach (var (id, z) in ((int, float)[])[(Mine, own), (Theirs, other)])
            Player.VGetActor(id)!.Position = Player.VGetActor(id)!.Position with { Z = z };
        game.Step(40);
        Assert.Equal(Global.FightSceneWidth / 2 + moved, StartScene.MainCamera.Owner.Position.Z, tolerance: 1);
    }

    [Theory]
    [InlineData(2000, 1750, 0.5f, "x 3")]
    [InlineData(2000, 1700, 1, "x 3")]
    [InlineData(2010, 0, 0.9f, "x 20")]
    [InlineData(7, 1, 1, "x 6")]
    public void A_boss_has_twenty_bars_at_most(long life, int damage, float fill, string bars)
    {
        var record = Duel();
        record.actorInfo[1] = Unit(Theirs, false, Boss, life);
        record.FrameDatas[5].hpInfos.Add(new() { tmpId = Theirs, changHp = damage });
        Show(record, FightType_Dragon);
        PlayFrames(6);
        Assert.Equal(fill, Bar.BossHeadInfoItem.hpBar.fillAmount, tolerance: 0.01f);
        Assert.Equal((bars, false), (game.TextOf("numText"), game.Exists("EnemyHeadGo")));
    }

    [Fact]
    public void Player_names_in_a_replay_are_escaped_and_shortened()
    {
        var record = Duel();
        record.FightName[1] = "[ff0000]Bo\n" + new string('o', 200);
        Watch(record);
        Assert.Equal(PlayerText.Escape("[ff0000]Bo" + new string('o', 14)), game.TextOf("m_RightName"));
    }

    // --- exchanging ---

    [Fact]
    public void Downloads_are_kept_under_the_ids_that_were_asked_for_and_only_the_chosen_one_plays()
    {
        foreach (var id in (int[])[5, 5, 6, 7]) Player.Watch(id);
        game.Push(new PBRecordDownloadResponse { record = FileOf(Duel(steps: 50)) });
        Assert.Null(Player.VreadData);
        game.Push(new PBRecordDownloadResponse { result = "This recording is gone." });
        game.Push(new PBRecordDownloadResponse { record = FileOf(Duel(steps: 70)) });
        Assert.Equal(70, Player.VreadData!.FrameDatas.Count);
        StepToFrames();
        Player.EndVedio();
        StepToRoom();
        Player.Watch(5);
        Assert.Equal(50, Player.VreadData.FrameDatas.Count);
        Assert.Equal([5, 6, 7], Downloads);
    }

    [Fact]
    public void A_download_that_arrives_during_a_fight_does_not_play()
    {
        Player.Watch(5);
        Begin();
        game.Push(new PBRecordDownloadResponse { record = FileOf(Duel()) });
        Assert.Equal((null, true), (Player.VreadData, game.Exists("ControlUI")));
    }

    [Theory]
    [InlineData("garbage")]
    [InlineData("empty")]
    [InlineData("nobody known")]
    public void Unplayable_recording_shows_a_tip_and_keeps_the_open_windows(string fault)
    {
        game.Open("MainBtnUI");
        var record = Duel();
        record.actorInfo[1] = Unit(Theirs, false, role: -1);
        Player.Watch(5);
        game.Push(new PBRecordDownloadResponse { record = fault switch { "garbage" => [200, 1, 2], "empty" => [], _ => FileOf(record) } });
        game.Step(2);
        Assert.Equal(("This recording can't be played.", true, false), (Tip, game.Exists("MainBtnUI"), game.Exists("WaitingUI")));
    }

    [Fact]
    public void A_booked_fight_plays_although_its_upload_is_refused()
    {
        game.Server.Answer((PBRecordUploadRequest _) => new PBRecordUploadResponse { result = "No room." });
        Quick.TakeTeams(Director.FightHeroData.Values, [Fighter(102, attack: 1)]);
        Quick.startPK(FightType_PVP, bNeedRecord: true, bNeedUploadRecord: true);
        Quick.ReceivePVPResult(new() { record = 5 });
        game.Step(4);
        Assert.Equal("No room.", Tip);
        StepToFrames();
        Assert.InRange(Player.VreadData!.FrameDatas.Count, 1700, 1801);
        Assert.Equal((1, 1), (game.Server.Sent<PBRecordUploadRequest>().Count(), Player.VideoDataDic.Count));
    }

    [Fact]
    public void A_real_time_arena_fight_is_uploaded_with_its_result_and_can_be_watched()
    {
        (Client.mNeedRecordFight, Client.mRunFightType) = (true, RunFightType.RunFightType_Normal);
        Client.TcpMessage.mStartFightResponse = new() { target_heroes = { Fighter(102, attack: 1) } };
        Director.FightEnemyData[102] = Fighter(102, attack: 1);
        Begin(static () => Client.StartPK(Director.startPK));
        game.Step(40);
        End(won: true);
        Director.ReceivePVPResult(new() { record = 5 });
        StepToResult();
        game.Press("BackRoom", limit: 200);
        StepToRoom();
        Assert.Equal(5, game.Server.Sent<PBRecordUploadRequest>().Single().rid);
        Player.Watch(5);
        StepToFrames();
        RushToEnd();
        Assert.Equal((true, false),
            (Player.MineActorList.Values.All(static unit => unit.Owner.Active), Player.EnemyActorList.Single().Value.Owner.Active));
    }

    [Theory]
    [InlineData(2)] // while it loads
    [InlineData(300)]
    public void A_logout_ends_the_replay_and_forgets_the_recordings(int after)
    {
        Player.VideoDataDic[5] = FileOf(Duel(steps: 1000));
        Player.Watch(5);
        game.Step(after);
        Client.BackLogin(1);
        game.Step(300);
        Assert.Equal((null, 0, 1f), (Player.RoleManager, Player.VideoDataDic.Count, Time.Scale));
        Assert.Equal((true, false, false), (game.Exists("LoginUI"), game.Exists("RecordVedioControlUI"), game.Exists("PVELoadingUI")));
    }
}
