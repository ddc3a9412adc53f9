using protobuf;
using Veloria.Client;
using Veloria.Tables;
using static Veloria.Client.FightState;

namespace Veloria.Tests.Client.Fights;

public sealed class FightEndTests : DirectorTest
{
    public FightEndTests() => SetWaves([[Minion]]);

    List<PBEndFightRequest> Results => game.Server.Sent<PBEndFightRequest>();

    void HangUp()
    {
        LogWatch.Expect("dropped");
        game.Server.HangUp();
    }

    [Theory]
    [InlineData(0, 0, 3)]
    [InlineData(1, 0, 2)]
    [InlineData(2, 0, 1)]
    [InlineData(2, 3, 3)] // stars are never taken away
    public void A_win_gives_stars_uses_an_attempt_and_opens_the_next_stage(int fallen, int starsBefore, int stars)
    {
        var record = Client.DungeonData[Stage];
        (record.star, record.num) = (starsBefore, 5);
        Begin();
        Kill(Director.RoleList.TakeLast(fallen));
        End(won: true);
        StepToResult();
        Assert.Equal((Stage, 0, fallen, 3), (Results.Single().bid, Results[0].win, Results[0].die, Results[0].surplus.Count));
        Assert.Equal((stars, 4, 10102), (record.star, record.num, Client.DungeonNowID));
        Assert.Equal(0, Client.DungeonData[10102].star);
    }

    [Fact]
    public void A_defeat_changes_no_progress()
    {
        var attempts = Client.DungeonData[Stage].num;
        Begin();
        End(won: false);
        StepToResult();
        Assert.Equal((1, attempts, Stage), (Results.Single().win, Client.DungeonData[Stage].num, Client.DungeonNowID));
    }

    [Fact]
    public void Connection_lost_during_a_fight_is_renewed_only_to_send_the_result()
    {
        Begin();
        HangUp();
        game.Step(100);
        Assert.Equal((FightState_Fight, eNetState.net_dropped), (Director.FightState, TcpConnect.Instance.CurNetState));
        End(won: true);
        StepToResult();
        Assert.Equal(0, Results.Single().win);
    }

    [Fact]
    public void A_result_without_an_answer_is_sent_again_as_it_was()
    {
        var asked = 0;
        game.Server.Answer((PBEndFightRequest _) =>
        {
            if (++asked == 1) HangUp();
            return new PBEndFightResponse();
        });
        Begin();
        End(won: true);
        Director.RoleList[0].changeHP(500, 0, Director.RoleList[0], true);
        StepToResult();
        Assert.Equal(2, Results.Count);
        Assert.Equal(Protocol.Program.SetInfo(Results[0]), Protocol.Program.SetInfo(Results[1]));
    }

    [Theory]
    [InlineData("EndSlowMotion", true)]
    [InlineData("PauseBtn", true)]
    [InlineData("WhyNoPause", true)]
    [InlineData("EndSlowMotion", false)]
    public void A_press_ends_the_slow_motion_but_waits_for_the_answer(string button, bool answered)
    {
        const int LastLesson = 16;
        if (!answered) game.Server.Answer((PBEndFightRequest _) => new PBPingResponse());
        if (button == "WhyNoPause") Client.PlayerInfo.guide_point = LastLesson;
        Begin();
        End(won: true);
        game.Press(button);
        game.Step(10);
        Assert.Equal((answered, !answered), (game.Exists("FightResultUI"), game.Exists("WaitingUI")));
    }

    [Fact]
    public void A_pause_for_which_the_fight_was_too_short_leaves_its_end_in_slow_motion()
    {
        Begin();
        Director.FightState = FightState_ShowSkill;
        game.Press("PauseBtn");
        Director.FightState = FightState_Fight;
        End(won: true);
        game.Step(5);
        Assert.Equal(FightState_SlowPlay, Director.FightState);
    }

    [Fact]
    public void Experience_bar_starts_at_the_old_level_even_if_the_new_hero_record_came_first()
    {
        game.Server.Answer((PBEndFightRequest _) =>
            new PBEndFightResponse { rewardExp = [new() { hid = 101, level = 21, curExp = 10, maxExp = 100 }] });
        Begin();
        End(won: true);
        Client.HeroData[101].levels[0].level = 21;
        StepToResult();
        game.StepUntil(() => FightResult.Instance.RoleExpObj[0].Active, limit: 100);
        Assert.Equal("20", FightResult.Instance.RoleLevelLab[0].text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_renewed_session_reports_neither_a_running_nor_an_answered_fight(bool answered)
    {
        Begin();
        if (answered) End(won: true);
        game.Step(3);
        game.Server.Forget();
        game.Push(new PBReLoginResponse { token = "renewed" });
        Assert.Empty(Results);
    }

    [Fact]
    public void A_second_answer_does_not_count_the_win_again()
    {
        var attempts = Client.DungeonData[Stage].num;
        Begin();
        End(won: true);
        game.Step(2);
        game.Push(new PBEndFightResponse());
        Assert.Equal(attempts - 1, Client.DungeonData[Stage].num);
    }

    [Fact]
    public void A_refused_result_waits_for_the_player_and_leads_home()
    {
        game.Server.Answer((PBEndFightRequest _) => new PBEndFightResponse { result = "This fight is over." });
        Begin();
        End(won: true);
        game.Step(400);
        Assert.Contains("This fight is over.", game.Texts);
        Assert.Single(Results);
        game.Press("MessageBoxUI/OKBtn");
        StepToRoom();
        Assert.Equal((0, Stage), (Director.RoleList.Count, Client.DungeonNowID));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_notice_of_closing_waits_for_the_end_of_the_fight(bool serverHangsUp)
    {
        Begin();
        game.Push(new PBMaintainNotice { info = "Closed for sweeping." });
        if (serverHangsUp) HangUp();
        game.Step(20);
        Assert.False(game.Exists("MessageBoxUI"));
        End(won: true);
        game.StepUntil(() => game.Texts.Contains("Closed for sweeping."));
        game.Press("MessageBoxUI/OKBtn");
        Assert.Equal((GameState.GameState_Login, 0, 1), (Client.mGameState, Director.RoleList.Count, Time.Scale));
    }

    [Fact]
    public void A_logout_while_the_fight_loads_starts_no_fight()
    {
        Client.mSelDungeonID = Stage;
        UIManager.Instance.OpenUI("PVELoadingUI");
        Client.StartFight();
        Client.BackToLogin();
        game.Step(300);
        Assert.Empty(Director.RoleList);
        Assert.False(game.Exists("PVELoadingUI"));
    }

    [Fact]
    public void A_stage_without_a_row_is_refused_and_leads_back()
    {
        Client.mSelDungeonID = 19999;
        UIManager.Instance.OpenUI("PVELoadingUI");
        Client.StartFight();
        game.StepUntil(() => game.Exists("ShowTipsUI"));
        game.Step(30);
        Assert.Equal((GameState.GameState_Room, false, false), (Client.mGameState, game.Exists("PVELoadingUI"), game.Exists("LoadingUI")));
    }

    [Fact]
    public void Second_fight_adds_no_objects_to_the_scene()
    {
        Play();
        var roots = game.World.Roots.ConvertAll(root => root.Name);
        Play();
        Assert.Equal(roots.Order(), game.World.Roots.Select(root => root.Name).Order());

        void Play()
        {
            SetWaves([[Minion, Archer], [Boss]], bossModel: Boss);
            Client.mGameSetting.bAuto = true;
            Begin();
            game.Step(200);
            RoleControl.Instance.ExitFight();
            StepToRoom();
            game.Step(200);
            Assert.Empty(Director.EffectList);
        }
    }

    [Fact]
    public void Reopening_the_loading_screen_cancels_its_closing()
    {
        game.Open("PVELoadingUI");
        UIManager.Instance.CloseUI("PVELoadingUI");
        game.Step(20);
        UIManager.Instance.OpenUI("PVELoadingUI");
        game.Step(30);
        Assert.True(game.Exists("PVELoadingUI/MaskObj"));
        UIManager.Instance.CloseUI("PVELoadingUI");
        game.Step(21);
        Assert.False(game.Exists("PVELoadingUI"));
    }

    [Fact]
    public void An_elite_chapter_keeps_each_star_that_was_ever_earned()
    {
        var details = (IDictionary<int, GrimholdDungeonDetailInfo>)GrimholdDungeonTable.Instance.mData;
        details[1] = new(RowReader.Blank) { mGetStarCondition = [new(0, 0), new(1, 0), new(2, 30)] };
        Client.FightTarget.GrimholdDetailID = 1;
        Client.DungeonData[Stage].star = 0b010;
        Client.DungeonNowID = 10102;
        Begin(Client.StartGrimhold);
        Kill(Director.RoleList[1]);
        End(won: true);
        StepToResult();
        Assert.Equal((2, 0b111), (Director.GrimholdStarNum, Client.DungeonData[Stage].star));
    }
}
