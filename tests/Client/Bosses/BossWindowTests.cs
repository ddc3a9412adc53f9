using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Client.Bosses;

public sealed class BossWindowTests : IDisposable
{
    readonly HeadlessGame game = new();

    public BossWindowTests()
    {
        game.Player.level = 60;
        game.LogIn();
    }

    static long Now => GameClient.Instance.GetSynNowTime();

    public void Dispose() => game.Dispose();

    void OpenDetails(int attacksLeft = 4, int minutes = 10)
    {
        game.Open("BossUI");
        game.Push(new PBWBossListResponse
        {
            bosslist = [new() { pid = "7", name = "Bea", boss = 1, level = 3, num = attacksLeft, max = 4, end = Now + minutes * 60_000 }],
        });
        game.Press("fightBtn1");
        game.Step(10);
    }

    void OpenDragon(int attempts = 5, long nextAttemptIn = 600_000, long life = 500)
    {
        game.Open("WorldBossUI");
        game.Push(new PBDragonHomeResponse
        {
            state = 1, bossId = 1, bossLife = 10_000_000, bossCurLife = life, num = attempts, time = Now + nextAttemptIn,
        });
    }

    [Fact]
    public void Equal_marks_share_a_rank_and_the_next_skips_the_shared_places()
    {
        game.Open("BossUI");
        game.Press("IntegralBtn");
        game.Push(new PBWBossRankResponse { ranks = [.. ((long[])[9, 9, 7, 7, 2]).Select(mark => new PBBossRank { mark = mark, frame = 1000 })] });
        Assert.Equal(["PlayerInfo1", "PlayerInfo1", "PlayerInfo3", "PlayerInfo3", "PlayerInfo5"], BossUI.Instance.PlayerInfoList.Names);
    }

    [Theory]
    [InlineData(-1, true)]
    [InlineData(0, false)]
    public void Dragon_that_is_still_locked_names_its_level(int levelsAbove, bool isLocked)
    {
        var opening = OpenUILevelTable.Instance.GetOpenUILevel(OpenUILevel.DRAGON_BOSS, 0);
        GameClient.Instance.PlayerInfo.level = opening + levelsAbove;
        game.Open("BossUI");
        Assert.Equal((isLocked, !isLocked), (game.Exists("dragonOpening"), game.Exists("dragonHint")));
        if (isLocked) Assert.Equal($"Opens at level {opening}", game.TextOf("dragonOpening"));
    }

    [Fact]
    public void The_dragons_dot_follows_its_rewards_while_the_window_is_open()
    {
        game.Open("BossUI");
        foreach (var waits in (bool[])[true, false])
        {
            game.Push(new PBBossAwardHomeResponse { type = (int)BOSS_REWARD_TYPE.DRAGON_MARK, info = [new() { key = 1, value = waits ? 1 : 0 }] });
            Assert.Equal(waits, game.Exists("dragonRedPoint"));
        }
    }

    [Fact]
    public void List_with_only_expired_or_unknown_bosses_shows_the_hint_for_an_empty_list()
    {
        game.Open("BossUI");
        game.Push(new PBWBossListResponse { bosslist = [new() { boss = 1, end = Now - 1 }, new() { boss = 99, end = Now + 600_000 }] });
        Assert.True(game.Exists("goToDunObj"));
    }

    [Fact]
    public void A_claim_that_is_answered_after_closing_still_counts_and_unknown_rewards_are_left_out()
    {
        game.Push(new PBBossAwardHomeResponse { info = [new() { key = 99, value = 1 }, new() { key = 2 }, new() { key = 1, value = 1 }] });
        game.Open("BossUI");
        game.Press("integralBtn");
        Assert.Equal(["pointRewardGo9001:1", "pointRewardGo8001:2"], BossUI.Instance.pointRewardGrid.Names);
        game.Press("getPointReward1");
        game.Tap(Screen.PlaceOf(Screen.Shown("getPointReward1").First()));
        Assert.Single(game.Server.Sent<PBWBossAwardRequest>());
        UIManager.Instance.CloseUI("BossUI");
        game.Push(new PBWBossAwardResponse { awardId = 1 });
        Assert.Equal(BossRules.Claimed, TcpMessageManage.Instance.WBossAwardList[0].value);
    }

    [Fact]
    public void Sweep_that_is_still_locked_names_its_level()
    {
        GameClient.Instance.PlayerInfo.level = 29;
        OpenDetails();
        game.Press("sweepBtn");
        game.Step(2);
        Assert.Contains("Opens at level 30, or earlier from VIP 3.", game.Texts);
        var button = WorldBOSSInfoUI.Instance.sweepBtn;
        Assert.Equal(button.mUnEnableColor, button.mSprite!.color);
        game.Push(new PBVIPRechargeResponse { vip = 3, recharge = 1 });
        Assert.Equal(button.mOrgColor, button.mSprite!.color);
    }

    [Fact]
    public void Details_of_a_boss_whose_time_is_up_say_so_and_close()
    {
        OpenDetails();
        game.Clock.Now += TimeSpan.FromMinutes(9);
        game.Step(10);
        Assert.True(game.Exists("WorldBOSSInfoUI"));
        game.Clock.Now += TimeSpan.FromMinutes(1);
        game.Step(10);
        Assert.False(game.Exists("WorldBOSSInfoUI"));
        Assert.Contains("This boss has gone home.", game.Texts);
    }

    [Fact]
    public void A_double_click_is_one_sweep_and_a_double_cost_on_the_last_attack_leaves_none()
    {
        HeadlessGame.SetHour(15);
        OpenDetails(attacksLeft: 1);
        var button = WorldBOSSInfoUI.Instance.sweepBtn.Owner.WorldPosition;
        game.Press("sweepBtn");
        game.Tap(new(button.X, button.Y));
        Assert.Single(game.Server.Sent<PBWBossSweepRequest>());
        game.Push(new PBWBossSweepResponse { coin = 3 });
        Assert.Equal(("300", "0/4"), (game.TextOf("AttackBOSSWinUI/bossMoneyLabel"), game.TextOf("sliderNum")));
        game.Press("SweepOk");
        Assert.False(game.Exists("WorldBOSSInfoUI"));
    }

    [Theory]
    [InlineData(0, "is still standing. Leave word for friends yet to come?")]
    [InlineData(1, "is still standing. Call your friends to have a go?")]
    public void Only_who_has_friends_is_asked_to_call_them(int friends, string question)
    {
        GameClient.Instance.FriendList = [.. Enumerable.Repeat(new PBPlayerProfile { pid = "8" }, friends)];
        HeadlessGame.SetHour(15);
        OpenDetails();
        game.Press("sweepBtn");
        game.Push(new PBWBossSweepResponse { coin = 3, hitmark = 150 });
        Assert.Equal("Best hit: none yet", game.TextOf("AttackBOSSWinUI/DamageNumLab"));
        game.Press("SweepOk");
        Assert.Equal(question, game.TextOf("sharePanel/question"));
    }

    [Theory]
    [InlineData(13, 1, true)]
    [InlineData(14, 1, false)]
    [InlineData(18, 2, true)]
    public void A_double_fight_needs_the_tickets_of_its_hour(int hour, int tickets, bool starts)
    {
        HeadlessGame.SetHour(hour);
        GameClient.Instance.PlayerInfo.bosscount = tickets;
        OpenDetails();
        game.Press("doublePlayingBtn");
        Assert.Equal((starts, !starts), (game.Exists("SetRoleReadyUI"), game.Exists("QuickBuyUI")));
    }

    [Theory]
    [InlineData(11, 2)]
    [InlineData(13, 1)]
    public void A_double_fight_costs_what_it_did_when_it_was_chosen(int hour, int tickets)
    {
        HeadlessGame.SetHour(hour);
        GameClient.Instance.PlayerInfo.bosscount = 2;
        OpenDetails(minutes: 120);
        game.Press("doublePlayingBtn");
        HeadlessGame.SetHour(hour + 1);
        game.Press("SetRoleReadyUI/StartFight");
        Assert.Equal((tickets, tickets), (Assert.Single(game.Server.Sent<PBWBossStartRequest>()).type, GameClient.Instance.FightTarget.BossTickets));
    }

    [Fact]
    public void An_attempt_at_the_dragon_that_comes_back_lights_its_dot()
    {
        game.Server.Answer((PBDragonHomeRequest _) => new PBDragonHomeResponse { state = 1, bossId = 1, bossLife = 9, bossCurLife = 9, num = 1 });
        game.Push(new PBRefreshPlayer { other = [new() { key = (int)PlayerValue.DragonAttempts, value = 1 }] });
        game.Step(2);
        Assert.True(RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.DRAGON]);
    }

    [Fact]
    public void A_new_list_of_rewards_opens_at_the_first_that_waits()
    {
        game.Open("BossUI");
        foreach (var waits in (int[])[1, 7])
        {
            game.Push(new PBBossAwardHomeResponse
            {
                info = [.. Enumerable.Range(1, 8).Select(id => new PBIntIntEntry
                {
                    key = id, value = id < waits ? BossRules.Claimed : id == waits ? BossRules.Claimable : BossRules.NotReached,
                })],
            });
            game.Press("integralBtn");
            game.Step(5);
            Assert.NotNull(Screen.Reachable($"getPointReward{waits}"));
            game.Press("CloseShopUI");
        }
    }

    [Theory]
    [InlineData(1, "0.01%")]
    [InlineData(0, "0.00%")]
    [InlineData(3_333_333, "33.33%")]
    public void Life_of_a_living_dragon_is_never_shown_as_0_percent(long life, string shown)
    {
        OpenDragon(life: life);
        Assert.Equal(shown, game.TextOf("bossCurHpLabel"));
    }

    [Fact]
    public void No_attempts_are_sold_for_a_dragon_that_has_fallen()
    {
        OpenDragon(attempts: 0, life: 0);
        game.Press("fightBtn");
        game.Step(2);
        Assert.Empty(game.Server.Sent<PBDragonBuyCountRequest>());
        Assert.NotEqual("", game.TextOf("ShowTipsUI/mTips"));
    }

    [Theory]
    [InlineData(400, "interact00")]
    [InlineData(0, "stand00")] // it has fallen, and turns grey
    public void Another_answer_about_the_same_dragon_leaves_its_figure_alone(long life, string clip)
    {
        OpenDragon();
        game.Step(10);
        var figure = Screen.Shown("bossFace").First().Get<ShowModel>()!;
        figure.PlayAniByName("interact00", bStand: false);
        game.Push(new PBDragonHomeResponse { state = 1, bossId = 1, bossLife = 10_000_000, bossCurLife = life });
        Assert.Equal((clip, life == 0), (figure.RoleAni!.Playing, figure.bGray));
    }

    [Fact]
    public void A_due_attempt_is_asked_for_once_and_again_after_a_refusal()
    {
        int Asked() => game.Server.Sent<PBAddPointRequest>().Count(request => request.type == BossRules.DragonAttemptType);
        OpenDragon(nextAttemptIn: -1);
        game.Step(20);
        Assert.Equal(1, Asked());
        game.Push(new PBAddPointResponse { result = "Not now." });
        game.Clock.Now += TimeSpan.FromSeconds(6);
        game.Step(20);
        Assert.Equal(2, Asked());
    }

    [Fact]
    public void A_dragon_that_has_just_fallen_or_a_refused_end_leaves_no_waiting_box()
    {
        OpenDragon();
        game.Press("fightBtn");
        game.Push(new PBDragonFightResponse { state = 1 });
        Assert.Equal(("0.00%", false), (game.TextOf("bossCurHpLabel"), UIManager.Instance.isOpenWindow("WaitingUI")));
        Dialogs.Ask(_ => { });
        game.Push(new PBDragonFightEndResponse { result = "This fight is over." });
        Assert.False(UIManager.Instance.isOpenWindow("WaitingUI"));
    }

    [Fact]
    public void Without_a_dragon_an_empty_ranking_shows_three_empty_places()
    {
        game.Open("WorldBossUI");
        game.Push(new PBDragonHomeResponse { num = 10 });
        game.Push(new PBWBossRankResponse { type = (int)BOSS_RANK_TYPE.DRAGON_MARK_RANK });
        Assert.Equal("Nobody yet", game.TextOf("unopenRank3/nameLabel"));
    }

    [Fact]
    public void Yesterdays_best_are_numbered_by_their_places()
    {
        game.Open("WorldBossUI");
        game.Push(new PBDragonHomeResponse { num = 10 });
        game.Push(new PBWBossRankResponse
        {
            type = (int)BOSS_RANK_TYPE.DRAGON_MARK_RANK,
            ranks = [.. ((int[])[90, 80, 70, 60, 60, 50]).Select(static mark => new PBBossRank { mark = mark, frame = 1000 })],
        });
        Assert.Equal(["4", "5", "6"], Enumerable.Range(4, 3).Select(place => game.TextOf($"unopenRank{place}/rankLabel")));
    }

    [Fact]
    public void The_ranking_of_a_dragon_that_is_away_stays_where_it_was_scrolled_to_when_it_comes_anew()
    {
        game.Open("WorldBossUI");
        Push();
        var list = Screen.Shown("unopenRankDragpanel").First().Get<UIDraggablePanel>()!;
        list.SetDragAmount(0, 1, updateScrollbars: true);
        var place = list.Owner.Position;
        Push();
        Assert.Equal(place, list.Owner.Position);

        void Push()
        {
            game.Push(new PBDragonHomeResponse { num = 10 });
            var ranks = Enumerable.Range(1, 12).Select(static _ => new PBBossRank { frame = 1000 });
            game.Push(new PBWBossRankResponse { type = (int)BOSS_RANK_TYPE.DRAGON_MARK_RANK, ranks = [.. ranks] });
        }
    }
}
