using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Client.Arena;

public sealed class ArenaWindowTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    public void Dispose() => game.Dispose();

    static PBPVPBaseInfo Rival(int place, string? pid = null) => new() { pid = pid ?? $"{place}", index = place, nick_name = "[ff0000]Red", frame = 1000 };

    void OpenArena(params PBPVPBaseInfo[] rivals)
    {
        game.Server.Answer((PBPVPHomeRequest _) => new PBPVPHomeResponse { self = new() { index = 50, max_index = 40 }, pvp_times = 3, money = 10 });
        game.Server.Answer((PBPVPPlayersRequest _) => new PBPVPPlayersResponse { infos = [.. rivals] });
        game.Open("PVPUI");
        game.Step(5);
    }

    void OpenContest(string window, PBSpanHomeResponse home, long millisecondsLeft = 60_000)
    {
        home.nextTime = HeadlessGame.Client.GetSynNowTime() + millisecondsLeft;
        game.Server.Answer((PBSpanHomeRequest _) => home);
        game.Open(window);
        game.Step(5);
    }

    [Fact]
    public void Rival_shows_fight_buttons_and_prize_by_its_place()
    {
        OpenArena(Rival(39), Rival(40), Rival(50, "p1"), Rival(51), Rival(52, "bot_guide"));
        string Shown(int row) => string.Join(' ', ((string[])["WinReward", $"FightBtn{row}", $"QuickFightBtn{row}"])
            .Where(part => game.Exists($"EnemyObj_{row}/{part}")));
        Assert.Equal(["WinReward FightBtn0", "FightBtn1", "", "FightBtn3 QuickFightBtn3", "FightBtn4"], Enumerable.Range(0, 5).Select(Shown));
        Assert.Equal(PlayerText.Escape("[ff0000]Red"), game.TextOf("EnemyObj_0/nameLab"));
    }

    [Fact]
    public void A_VIP_level_that_is_bought_over_the_arena_opens_its_quick_fights()
    {
        HeadlessGame.Client.PlayerInfo.level = 19;
        OpenArena(Rival(51));
        var button = PVPUI.Instance.Owner.FindDeep("QuickFightBtn0")!.Get<MobUIClickButton>()!;
        Assert.Equal(button.mUnEnableColor, button.mSprite!.color);
        game.Push(new PBVIPRechargeResponse { vip = 2, recharge = 1 });
        Assert.Equal(button.mOrgColor, button.mSprite!.color);
    }

    [Fact]
    public void Fights_are_grey_while_no_attempt_is_left()
    {
        OpenArena(Rival(51));
        var button = PVPUI.Instance.Owner.FindDeep("FightBtn0")!.Get<MobUIClickButton>()!;
        Assert.Equal(button.mOrgColor, button.mSprite!.color);
        TcpMessageManage.Instance.mPVPHome!.pvp_times = 1;
        PVPUI.Instance.RefreshFreeTime();
        Assert.Equal(button.mUnEnableColor, button.mSprite!.color);
        game.Push(new PBBuyNumResponse { type = ArenaRules.PurchaseType, curnum = 1 });
        Assert.Equal(button.mOrgColor, button.mSprite!.color);
    }

    [Theory]
    [InlineData(1136, 640, "0 1 2 3 4")]
    [InlineData(1024, 768, "0 1 2 3")]
    public void Speech_bubble_shows_only_where_the_screen_has_room_for_all_of_it(int width, int height, string speaking)
    {
        game.World.Service<WindowSpace>().Resize(width, height);
        OpenArena([.. Enumerable.Range(40, 8).Select(static place => Rival(place))]);
        Assert.Equal(speaking, string.Join(' ', Enumerable.Range(0, 8).Where(row =>
        {
            PVPUI.Instance.ShowTop10Popo(row);
            return game.Exists($"EnemyObj_{row}/popo");
        })));
    }

    [Fact]
    public void Rivals_stand_at_their_start_each_time_they_come()
    {
        OpenArena([.. Enumerable.Range(40, 12).Select(static place => Rival(place))]);
        var list = Screen.Shown("EnemyObj_0").First().GetAbove<UIDraggablePanel>()!;
        var start = list.Owner.Position.X;
        list.MoveBy(new(-500, 0, 0));
        game.Press("NextBtn");
        game.Step(5);
        Assert.Equal(start, list.Owner.Position.X, tolerance: 1);
    }

    [Fact]
    public void What_is_gained_at_home_after_a_lost_fight_is_no_news_in_the_arena()
    {
        PlayerInfoUI.Instance.IsShowPVP = false;
        HeadlessGame.Client.BackToStrongUI(index: 1);
        game.StepUntil(() => game.Exists("RoleInfoUI"));
        game.Push(new PBRefreshPlayer { money = [new() { key = (int)mMoneyType.MONEY_DIAMOND, value = 9000 }] });
        OpenArena(Rival(39));
        Assert.Equal("", PVPUI.Instance.PVPUI_DiamondChange.text);
    }

    [Fact]
    public void A_fight_whose_answer_was_lost_no_longer_holds_gains_back()
    {
        OpenArena(Rival(39));
        PlayerInfoUI.Instance.IsShowPVP = false;
        game.Push(new PBRefreshPlayer { money = [new() { key = (int)mMoneyType.MONEY_DIAMOND, value = 330 }] });
        Assert.Equal("", PVPUI.Instance.PVPUI_DiamondChange.text);
        game.Push(new PBReLoginResponse { token = "renewed" });
        Assert.Equal("+ 30", PVPUI.Instance.PVPUI_DiamondChange.text);
    }

    [Fact]
    public void Gains_that_wait_for_a_replay_outlast_a_new_connection()
    {
        OpenArena(Rival(39));
        PlayerInfoUI.Instance.IsShowPVP = false;
        game.Push(new PBRefreshPlayer { money = [new() { key = (int)mMoneyType.MONEY_DIAMOND, value = 330 }] });
        PVPUI.Instance.CloseSelf();
        game.Push(new PBReLoginResponse { token = "renewed" });
        game.Open("PVPUI");
        game.Step(5);
        Assert.Equal("+ 30", PVPUI.Instance.PVPUI_DiamondChange.text);
    }

    [Fact]
    public void A_refused_start_leaves_the_client_in_the_room_and_the_buttons_working()
    {
        OpenArena(Rival(51));
        PVPUI.Instance.ClickQuickFihgtBtn(0);
        PVPUI.Instance.ClickFihgtBtn(0);
        game.Push(new PBStartPVPFightResponse { result = "Not now." });
        game.Step(2);
        Assert.Single(game.Server.Sent<PBStartPVPFightRequest>());
        Assert.Equal((GameState.GameState_Room, false, 3),
            (HeadlessGame.Client.mGameState, PVPUI.Instance.IsGrabing, TcpMessageManage.Instance.mPVPHome!.pvp_times));
        game.Press("FightBtn0");
        Assert.Equal(2, game.Server.Sent<PBStartPVPFightRequest>().Count);
    }

    [Fact]
    public void A_purchase_blocks_its_button_until_it_is_answered()
    {
        OpenArena();
        game.Press("PayBtn");
        game.Press("MessageBoxUI/OKBtn");
        game.Press("PayBtn");
        Assert.False(game.Exists("MessageBoxUI/OKBtn"));
        game.Push(new PBBuyNumResponse { result = "No." });
        game.Press("PayBtn");
        Assert.True(game.Exists("MessageBoxUI/OKBtn"));
    }

    [Fact]
    public void Whoever_can_buy_no_more_attempts_today_is_told_so_and_offered_neither_diamonds_nor_energy()
    {
        OpenArena(Rival(51));
        HeadlessGame.Client.PlayerInfo.vim = 0;
        TcpMessageManage.Instance.mPVPHome!.pvp_times = 0;
        game.Push(new PBBuyNumResponse { type = ArenaRules.PurchaseType, curnum = 0, money = 0 });
        game.Press("PayBtn");
        Assert.Equal((false, "No more can be bought today."), (game.Exists("MessageBoxUI/OKBtn"), game.TextOf("ShowTipsUI/mTips")));
        game.Press("FightBtn0");
        Assert.Equal((false, 1), (game.Exists("QuickBuyUI"), game.Server.Sent<PBStartPVPFightRequest>().Count));
    }

    [Fact]
    public void A_refill_restores_the_attempts_also_behind_a_closed_window_and_a_refused_one_says_why()
    {
        OpenArena();
        var home = TcpMessageManage.Instance.mPVPHome!;
        (home.pvp_max_times, PVPUI.Instance.isResetPVPNum) = (10, false);
        game.Push(new PBBuyPVPResponse { result = "Too poor." });
        Assert.Equal((3, true, "Too poor."), (home.pvp_times, PVPUI.Instance.isResetPVPNum, game.TextOf("ShowTipsUI/mTips")));
        game.Press("PVPUI/CloseUI");
        game.Push(new PBBuyPVPResponse());
        Assert.Equal((10, "10/10"), (home.pvp_times, PVPUI.Instance.attemptsLab.text));
    }

    [Fact]
    public void A_bought_cool_down_shows_only_its_refusal()
    {
        game.Push(new PBBuyPVPCDResponse());
        Assert.False(game.Exists("ShowTipsUI/mTips"));
        game.Push(new PBBuyPVPCDResponse { result = "No cool-down." });
        Assert.Equal("No cool-down.", game.TextOf("ShowTipsUI/mTips"));
    }

    [Theory]
    [InlineData("", 1, "You receive Stepping Stone")]
    [InlineData("", 3, "You receive Stepping Stone X 3")]
    [InlineData("Not yet.", 3, "Not yet.")]
    public void A_point_reward_is_named_in_a_tip(string result, int count, string tip)
    {
        game.Push(new PBPVPPointResponse { result = result, iid = 8010, num = count });
        Assert.Equal(tip, game.TextOf("ShowTipsUI/mTips"));
    }

    [Fact]
    public void A_stored_arena_team_leads_from_the_team_window_back_to_the_arena()
    {
        OpenArena();
        game.Press("PVPUI/CloseUI");
        game.Open("DungeonReadyUI");
        game.Push(new PBSetHeroFightResponse());
        Assert.Equal((true, false, PVPUIOpenState.PVP_OpenNormal),
            (game.Exists("PVPUI"), game.Exists("DungeonReadyUI"), PVPUI.Instance.P_PVPUIOpenState));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(5, true)]
    public void A_fight_can_be_watched_and_shared_while_there_is_a_recording(int record, bool offered)
    {
        OpenArena(Rival(39));
        game.Push(new PBPVPFightLogResponse { logs = { new() { nick_name = "Bob", icon = 101, frame = 1000, record = record } } });
        Assert.Equal((offered, offered), (game.Texts.Contains("Watch"), game.Texts.Contains("Share")));
        Assert.Contains("Bob", game.Texts);
        if (!offered) return;
        game.Press("shareRecord5");
        game.Press("share2World");
        game.Press("shareInput");
        game.Type("Look!", Key.Enter);
        Assert.Contains("\nLook!.5:", game.Server.Sent<PBChatRequest>().Single().msg);
    }

    [Fact]
    public void Answers_after_closing_open_nothing()
    {
        OpenArena(Rival(39));
        game.Press("PVPUI/CloseUI");
        game.Push(new PBPVPFightLogResponse { logs = { new() } });
        game.Push(new PBPVPRefreshResponse { index = -1 });
        game.Push(new PBEndPVPFightResponse());
        game.Push(new PBSpanPlayersResponse());
        game.Push(new PBSpanRankResponse());
        Assert.False(game.Exists("PVPUI") || game.Exists("WaitingUI"));
        Assert.Equal(("0", GameState.GameState_Room), (PVPUI.Instance.RankLab.text, HeadlessGame.Client.mGameState));
    }

    [Theory]
    [InlineData(-5, "just now")]
    [InlineData(59, "just now")]
    [InlineData(60, "1m ago")]
    [InlineData(89_999, "24h ago")]
    [InlineData(90_000, "over a day ago")]
    public void The_log_tells_a_fights_age(int seconds, string text) => Assert.Equal(text, PVPUI.GetTime(seconds));

    [Theory]
    [InlineData(1, 1, "1", true)]
    [InlineData(5, 4, "5", false)]
    [InlineData(10, 3, "4-10", false)]
    [InlineData(3, 10, "", false)]
    public void A_reward_row_names_its_ranks(int last, int before, string text, bool medal) =>
        Assert.Equal((text, medal), COSRankUI.CaculateRegionNum(last, before));

    [Theory]
    [InlineData(0, 3, 0, "battlefieldGo", "Only for those who fought a point match.")]
    [InlineData(0, 2, 5, "battlefieldGo", "The battlefield isn't open")]
    [InlineData(1, 3, 5, "battlefieldGo", "Not open this season")]
    [InlineData(2, 1, 5, "pointGo", "Not open this season")]
    [InlineData(0, 3, 5, "pointGo", "The point matches aren't open")]
    public void Entering_a_closed_contest_section_shows_the_reason(int opentype, int state, int rank, string button, string tip)
    {
        OpenContest("COSHomeUI", new() { opentype = opentype, state = state, rank = rank });
        game.Press(button);
        Assert.StartsWith(tip, game.TextOf("ShowTipsUI/mTips"));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void The_end_of_a_phase_asks_once_for_the_next(int state)
    {
        OpenContest("COSHomeUI", new() { state = state }, millisecondsLeft: 1000);
        game.Server.Answer((PBSpanHomeRequest _) => new PBSpanHomeResponse { result = "Later." });
        game.Clock.Now += TimeSpan.FromSeconds(3);
        game.Step(10);
        Assert.Equal(2, game.Server.Sent<PBSpanHomeRequest>().Count);
    }

    [Fact]
    public void A_contest_that_is_over_for_good_is_asked_for_once()
    {
        OpenContest("COSHomeUI", new() { state = 4 }, millisecondsLeft: -5000);
        game.Step(60);
        Assert.Single(game.Server.Sent<PBSpanHomeRequest>());
    }

    [Theory]
    [InlineData("DailyChallengeUI")]
    [InlineData("MainBtnUI")]
    public void The_contests_dot_follows_the_end_of_a_phase_with_one_request(string window)
    {
        HeadlessGame.Client.PlayerInfo.level = 60;
        game.Open(window);
        game.Push(new PBSpanHomeResponse { state = 1, fightCount = 1, nextTime = HeadlessGame.Client.GetSynNowTime() + 1000 });
        var next = new PBSpanHomeResponse { state = 2, nextTime = HeadlessGame.Client.GetSynNowTime() + 60_000 };
        game.Server.Answer((PBSpanHomeRequest _) => next);
        game.Step(5);
        Assert.True(RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.COSBAT]);
        game.Clock.Now += TimeSpan.FromSeconds(3);
        game.Step(10);
        Assert.False(RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.COSBAT]);
        Assert.Single(game.Server.Sent<PBSpanHomeRequest>());
    }

    [Fact]
    public void Whether_new_rivals_are_sold_to_somebody_without_fights_is_the_servers_word()
    {
        OpenContest("COSPointPVPUI", new() { state = 1, refresh = 10 });
        game.Press("refreshBtn");
        game.Step(2);
        Assert.Equal(("20", 1), (game.TextOf("moneyNumLab"), game.Server.Sent<PBSpanRefTargetRequest>().Count));
    }

    [Fact]
    public void Refused_contest_fight_closes_the_waiting_box_and_without_attempts_more_are_offered()
    {
        var home = new PBSpanHomeResponse { state = 1, fightCount = 1, refresh = 10, target = { new() { pid = "2100007", frame = 1000 } } };
        game.Server.Answer((PBSpanStartFightRequest _) => new PBSpanStartFightResponse { result = "Not now." });
        OpenContest("COSPointPVPUI", home);
        Assert.Equal(("21", "20", "unranked"), (game.TextOf("playerServer"), game.TextOf("moneyNumLab"), game.TextOf("myPointRank")));
        game.Press("fightBtn_0");
        game.Step(3);
        Assert.False(game.Exists("WaitingUI"));
        Contest.Home!.fightCount = 0;
        game.Press("fightBtn_0");
        game.StepUntil(() => game.Exists("BuyNumUI"));
    }
}
