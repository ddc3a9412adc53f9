using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Client.Welfare;

public sealed class WelfareWindowTests : IDisposable
{
    const long Hour = 3_600_000;

    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    static long Now => GameClient.Instance.GetSynNowTime();

    static TcpMessageManage Cache => GameClient.Instance.TcpMessage;

    public void Dispose() => game.Dispose();

    void Push<T>(T record) where T : class, new()
    {
        game.Server.Push(record);
        game.Step(4);
    }

    void Open(string window)
    {
        game.Open(window);
        game.Step(20);
    }

    void Press(string button)
    {
        game.Press(button);
        game.Step(6);
    }

    [Theory]
    [InlineData(170, 200, PlatformType.Dravik, "85% of the price")]
    [InlineData(100, 300, PlatformType.Dravik, "33% of the price")]
    [InlineData(604, 1000, PlatformType.RukoIOS, "60% of the price")]
    [InlineData(170, 200, PlatformType.LomenIOS, "15%off")]
    [InlineData(170, 200, PlatformType.NevaIOS, " of the price")]
    public void A_discount_is_cut_off_and_written_by_edition(int now, int former, PlatformType edition, string text) =>
        Assert.Equal(text, DiscountItem.DiscountText(now, former, edition));

    [Fact]
    public void The_half_price_page_ignores_the_stock_of_another_day()
    {
        game.Server.Answer((PBLaunchHalfRequest request) => new PBLaunchHalfResponse { day = request.day, buynum = 100 });
        Push(new PBLaunchResponse { state = 1, day = 2 });
        Open("StartGameActiveUI");
        Press("Btn_4");
        Push(new PBLaunchHalfResponse { day = 1, buynum = 499, mybuy = 1 });
        Assert.Equal("On sale: 500. Still there: 400", game.TextOf("l_Condition"));
        Assert.True(StartGameActiveUI.Instance.halfPriceItem.b_canBuyBtn.clickEnabled);
    }

    [Theory]
    [InlineData(100, 1, "You have bought this already.")]
    [InlineData(500, 0, "Sold out. Someone was faster.")]
    public void A_half_price_offer_that_is_gone_says_why(int sold, int own, string reason)
    {
        game.Server.Answer((PBLaunchHalfRequest request) => new PBLaunchHalfResponse { day = request.day, buynum = sold, mybuy = own });
        Push(new PBLaunchResponse { state = 1, day = 2 });
        Open("StartGameActiveUI");
        Press("Btn_4");
        Press("getReward_HalfPrice_2");
        Assert.Equal((reason, false), (game.TextOf("ShowTipsUI/mTips"), game.Exists("MessageBoxUI")));
    }

    [Theory]
    [InlineData(-1, RowStatus.Pending, "Too late: this offer has ended.")]
    [InlineData(1, RowStatus.Pending, "Sold out. Someone was faster.")]
    [InlineData(-1, RowStatus.Claimed, "You have bought this already.")]
    public void A_half_price_offer_of_the_second_week_that_is_gone_says_why(int hoursLeft, int status, string reason)
    {
        OpenHalfMonth(20001, 20002, 20003, 20004);
        game.Server.Answer((PBActivityTRequest request) => new PBActivityTResponse
        {
            aid = request.aid,
            info = [new() { endatime = Now + hoursLeft * Hour, info = [new() { id = 1, status = status }], awards = [new() { id = 1, extstr = "40,20,3,3" }] }],
        });
        Press("Btn_3");
        Press("BuyHalfPriceBtn");
        Assert.Equal((reason, false), (game.TextOf("ShowTipsUI/mTips"), game.Exists("MessageBoxUI")));
    }

    [Fact]
    public void A_half_price_offer_of_the_second_week_is_sold_for_the_price_that_it_shows()
    {
        OpenHalfMonth(20001, 20002, 20003, 20004);
        game.Server.Answer((PBActivityTRequest request) => new PBActivityTResponse
        {
            aid = request.aid,
            info =
            [
                new()
                {
                    endatime = Now + Hour, info = [new() { id = 1, status = RowStatus.Claimable }],
                    awards = [new() { id = 1, extstr = "40,20,3,3", gains = [new() { type = 3, iid = 8060, num = 6 }] }],
                },
            ],
        });
        GameClient.Instance.MoneyData[mMoneyType.MONEY_DIAMOND] = 20;
        Press("Btn_3");
        Press("BuyHalfPriceBtn");
        Assert.Equal("Buy Paper Lantern X 6 for 20 diamonds?", game.TextOf("MessageBoxUI/mTips"));
        Press("MessageBoxUI/OKBtn");
        Assert.Equal((20004, 30, 1), game.Server.Sent<PBActivityGetRequest>().Select(static claim => (claim.aid, claim.sid, claim.rid)).Single());
    }

    [Fact]
    public void A_launch_claim_goes_out_once_and_counts_when_its_answer_finds_the_window_closed()
    {
        Push(new PBLaunchResponse { state = 1, day = 1, reward = [new() { key = 101, value = 1 }] });
        Open("StartGameActiveUI");
        Press("getReward_startGameDaily_101");
        Assert.True(UIManager.Instance.isOpenWindow("WaitingUI"));
        StartGameActiveUI.Instance.CloseSelf();
        Push(new PBLaunchRewardResponse { type = 0, day = 1, id = 101 });
        Assert.Single(game.Server.Sent<PBLaunchRewardRequest>());
        Assert.Equal((2, false), (Cache.mLaunchResponse!.reward[0].value, GameClient.Instance.LaunchRedPointDic[1][0]));
        Assert.False(UIManager.Instance.isOpenWindow("ShowRewardUI") || UIManager.Instance.isOpenWindow("WaitingUI"));
    }

    [Fact]
    public void A_launch_goal_that_is_reached_while_the_list_is_open_can_be_claimed_there()
    {
        Push(new PBLaunchResponse { state = LaunchRules.Running, day = 1 });
        Open("StartGameActiveUI");
        Press("Btn_2");
        Assert.False(game.Exists("getReward_startGameTask_1101"));
        Push(new PBLaunchUpdataResponse { task = [new() { id = 1101, value = 8 }] });
        Press("getReward_startGameTask_1101");
        Assert.Equal(1101, game.Server.Sent<PBLaunchRewardRequest>().Single().id);
    }

    [Fact]
    public void The_free_hero_of_the_seventh_day_comes_last_and_into_sight_once_the_gift_above_is_claimed()
    {
        Push(new PBLaunchResponse
        {
            state = LaunchRules.Running, day = 7, recharge = 1, reward = [.. Enumerable.Range(701, 4).Select(id => new PBIntIntEntry { key = id, value = 1 })],
        });
        Open("StartGameActiveUI");
        Assert.Equal("startGameDaily_item_1_704", game.RowsOf("rewardGrid")[^1]);
        Press("getReward_startGameDaily_701");
        Push(new PBLaunchRewardResponse { type = 0, day = 7, id = 701 });
        var hero = StartGameActiveUI.Instance.Owner.FindDeep("startGameDaily_item_1_704")!;
        Assert.True(hero.GetAbove<UIDraggablePanel>()!.Shows(hero));
    }

    [Fact]
    public void A_list_opens_with_its_first_gift_in_sight_and_stays_there_after_the_claim()
    {
        OpenHalfMonth(20001);
        PBActivityTResponse Goals(int last) => new()
        {
            aid = 20001,
            info =
            [
                new()
                {
                    endatime = Now + Hour,
                    info = [.. Enumerable.Range(1, 6).Select(id => new PBFund { id = id, status = id < 6 ? RowStatus.Claimed : last })],
                    awards = [.. Enumerable.Range(1, 6).Select(id => new PBActivityAward { id = id, type = 9, extint = 1 })],
                },
            ],
        };
        game.Server.Answer((PBActivityTRequest _) => Goals(RowStatus.Claimable));
        Press("Btn_0");
        var row = HalfMonthActiveUI.Instance.Owner.FindDeep("mixItem6")!;
        var list = row.GetAbove<UIDraggablePanel>()!;
        Assert.True(list.Shows(row));
        var place = list.Owner.Position;
        Push(Goals(RowStatus.Claimed));
        Assert.Equal(place, list.Owner.Position);
    }

    [Theory]
    [InlineData(2, 1)]
    [InlineData(19, 19)]
    [InlineData(28, 28)]
    public void A_fund_opens_with_todays_gift_in_sight(int today, int seen)
    {
        Push(new PBMonthFundHomeResponse());
        game.Server.Answer((PBMonthFundHomeRequest _) => new PBMonthFundHomeResponse
        {
            info =
            [
                new()
                {
                    id = 1, startTime = Now - Hour, endTime = Now - Hour, reEndTime = Now + Hour,
                    info = [.. Enumerable.Range(1, 28).Select(day => new PBIntIntEntry { key = 100 + day, value = day < today ? 2 : day == today ? 1 : 0 })],
                },
            ],
        });
        Open("MonthFundUI");
        var gift = MonthFundUI.Instance.Owner.FindDeep($"Item1_{100 + today}")!;
        var list = gift.GetAbove<UIDraggablePanel>()!;
        Assert.True(list.Shows(gift) && list.Shows(list.Owner.FindDeep($"Item{(seen < today ? 2 : 1)}_{100 + seen}")!));
    }

    [Theory]
    [InlineData(RowStatus.Claimable, 201)]
    [InlineData(RowStatus.Claimed, 101)]
    public void The_funds_open_at_the_chosen_one_unless_only_the_other_has_a_gift(int second, int gift)
    {
        PBMonthFund Fund(int id, int status) => new()
        {
            id = id, startTime = Now - Hour, endTime = Now - Hour, reEndTime = Now + Hour, info = [new() { key = 100 * id + 1, value = status }],
        };
        game.Server.Answer((PBMonthFundHomeRequest _) => new PBMonthFundHomeResponse { info = [Fund(1, RowStatus.Claimable), Fund(2, second)] });
        Open("MonthFundUI");
        Press("BtnTwo");
        Press("MonthFundUI/CloseUI");
        Open("MonthFundUI");
        Assert.True(game.Exists($"Item1_{gift}"));
    }

    [Fact]
    public void All_rewards_of_a_fund_stay_open_over_midnight()
    {
        var home = new PBMonthFundHomeResponse { info = [new() { id = 1, backNum = 2, startTime = Now + Hour, endTime = Now + Hour, info = [new() { key = 101 }] }] };
        game.Server.Answer((PBMonthFundHomeRequest _) => home);
        Open("MonthFundUI");
        Press("RewardPreview");
        Push(home);
        Assert.True(game.Exists("RewardPreviewObj"));
        home.info[0].endTime = home.info[0].startTime = Now - Hour;
        Push(home);
        Assert.False(game.Exists("RewardPreviewObj"));
    }

    [Fact]
    public void No_way_leads_back_to_an_event_that_has_ended()
    {
        Push(new PBLaunchResponse { state = LaunchRules.Running, day = 7 });
        Press("StartGameActiveBtn");
        StartGameActiveUI.Instance.GoTo(UIName.RANK_UI);
        Push(new PBLaunchResponse { state = LaunchRules.Over });
        RankUI.Instance.CloseAndBack();
        game.Step();
        Assert.Equal((false, true), (game.Exists("StartGameActiveUI"), game.Exists("MainBtnUI")));
    }

    static PBActivityList Ware(int id) => new()
    {
        endatime = Now + Hour,
        info = [new() { id = id, status = 1, times = 3 }],
        awards = [new() { id = id, type = 19, extstr = "3", gains = [new() { type = 3, iid = 8020, num = 1 }] }],
    };

    void OpenHalfMonth(params int[] aids)
    {
        game.Server.Answer((PBActivityLRequest _) =>
            new PBActivityLResponse { info = [.. aids.Select(aid => new PBActivityEntity { aid = aid, sign = $"A{aid}" })] });
        game.Server.Answer((PBActivityTRequest request) =>
            new PBActivityTResponse { aid = request.aid, info = request.aid % 10 == 3 ? [Ware(1), Ware(2)] : [] });
        Open("HalfMonthActiveUI");
    }

    [Fact]
    public void A_day_with_fewer_activities_shows_its_own_last_page_and_no_stale_tabs()
    {
        OpenHalfMonth(20001, 20002, 21003, 21001, 21002);
        Press("Btn_2");
        Assert.True(game.Exists("exchangeItem1"));
        Press("Button_20");
        Assert.Equal(20002, game.Server.Sent<PBActivityTRequest>().Last().aid);
        Assert.False(game.Exists("Btn_2") || game.Exists("exchangeItem1"));
    }

    [Fact]
    public void A_payment_that_renews_the_activities_leaves_the_chosen_day_and_the_preview()
    {
        OpenHalfMonth(20001, 21001);
        Press("Button_20");
        game.Push(new PBVIPRechargeResponse { recharge = 60 });
        game.Step(5);
        Assert.Equal((2, 20), (game.Server.Sent<PBActivityLRequest>().Count, HalfMonthActiveUI.Instance.group));
        Press("LastBtn_26");
        game.Push(new PBVIPRechargeResponse { recharge = 120 });
        game.Step(5);
        Assert.Equal((3, true), (game.Server.Sent<PBActivityLRequest>().Count, game.Exists("preview_1_108")));
    }

    [Fact]
    public void A_day_whose_page_was_lost_is_asked_for_again_with_the_next_list_of_activities()
    {
        OpenHalfMonth(20001, 21001);
        Press("LastBtn_26");
        game.Server.Answer((PBActivityTRequest _) => new PBActivityTResponse());
        Press("Button_20");
        game.Server.Answer((PBActivityTRequest request) => new PBActivityTResponse { aid = request.aid });
        game.Push(new PBVIPRechargeResponse { recharge = 60 });
        game.Step(5);
        Assert.False(game.Exists("preview_1_108"));
    }

    [Fact]
    public void A_ware_of_the_second_page_can_be_exchanged()
    {
        OpenHalfMonth(20001, 20002, 20003);
        Press("Btn_2");
        Press("getReward_exchange_2");
        game.Step(20);
        Press("ActiveBuyItemUI/okBtn");
        Assert.Equal([(20003, 19, 2, 1)], game.Server.Sent<PBActivityGetRequest>().Select(claim => (claim.aid, claim.sid, claim.rid, claim.num)));
    }

    [Fact]
    public void Packets_are_sorted_and_one_that_runs_out_is_reported_once()
    {
        static PBRedPackedInfo Packet(string rid, int flag, int num, long left) =>
            new() { rid = rid, flag = flag, num = num, limit = 5, leftTime = Now + left };
        game.Server.Answer((PBRedPackedHomeRequest _) => new PBRedPackedHomeResponse
        {
            leftCount = 1,
            info = [Packet("a", 1, 5, 26 * Hour + 60_000), Packet("b", 0, 3, 3000), Packet("c", 0, 1, Hour),
                Packet("empty", 0, 0, Hour), Packet("old", 0, 2, 0)],
        });
        Open("RedPacketUI");
        Assert.Equal(["homeRedPacketc", "homeRedPacketb", "homeRedPacketa"], RedPacketUI.Instance.homePacklistGrid.Names);
        Assert.StartsWith("26:0", game.TextOf("homeRedPacketa/surlusTimeLabel"));
        game.Step(100);
        RedPacketUI.Instance.homePacklistGrid.Refresh();
        game.Step(4);
        Assert.Equal("Gone", game.TextOf("homeRedPacketb/surlusTimeLabel"));
        Assert.Equal([("b", 1)], game.Server.Sent<PBRedPackedRobRequest>().Select(grab => (grab.rid, grab.type)));
    }

    [Fact]
    public void Without_catches_left_the_button_of_a_packet_is_grey_but_answers()
    {
        var left = 0;
        game.Server.Answer((PBRedPackedHomeRequest _) => new PBRedPackedHomeResponse
        {
            leftCount = left, count = 5, info = [new() { rid = "a", num = 3, limit = 5, leftTime = Now + Hour }],
        });
        Open("RedPacketUI");
        var button = RedPacketUI.Instance.Owner.FindDeep("grabBtna")!.Get<MobUIClickButton>()!;
        Assert.Equal(button.mUnEnableColor, button.mSprite!.color);
        Press("grabBtna");
        Assert.Single(game.Server.Sent<PBRedPackedRobRequest>());
        left = 5;
        RedPacketUI.RedPackedHomeRequest();
        game.Step(20);
        Assert.Equal(Color.White, button.mSprite.color);
    }

    [Theory]
    [InlineData("RedPacketUI", false)]
    [InlineData("FavourableUI", true)] // its own request is still to be answered
    public void End_of_the_red_packets_closes_only_their_own_waiting_box(string window, bool waits)
    {
        Open(window);
        RedPacketUI.RedPackedHomeRequest();
        Push(new PBRedPackedResponse());
        Assert.Equal(waits, game.Exists("WaitingUI"));
    }

    [Fact]
    public void A_team_prize_that_arrives_after_closing_is_not_offered_again()
    {
        Push(new PBTeamBuyHomeResponse { endbuy = Now + Hour, mark = 150, marks = [new() { mark = 100 }] });
        Push(new PBTeamBuyAwardResponse { received = [100] });
        Open("TeamBuyUI");
        Press("rewardBtn");
        Assert.Equal(("Claimed", false), (game.TextOf("getRewardBtn100/label"), TeamBuyUI.Instance.pointRed.Enabled));
    }

    [Fact]
    public void A_quick_second_press_on_a_gift_of_the_sale_claims_nothing()
    {
        LogWatch.Allow("The sale has no known goods");
        Open("FavourableUI");
        Push(new PBFavourableHomeResponse { info = [new() { key = 10, value = RowStatus.Claimable }] });
        game.Press("TabFuli");
        game.Step(20);
        game.Press("BtnGet");
        game.Push(new PBFavourableGetRewardResponse());
        game.Tap(Screen.PlaceOf(Screen.Shown("BtnGet").First()));
        Assert.Single(game.Server.Sent<PBFavourableGetRewardRequest>());
    }

    [Theory]
    [InlineData(29.5, "29d left")]
    [InlineData(0.5, "Less than a day left")]
    [InlineData(-0.5, "0d left")]
    public void A_card_that_still_pays_never_has_no_days_left(double days, string text) =>
        Assert.Equal(text, MonthCard.TimeLeft(Now + (long)(days * 24 * Hour)));

    [Fact]
    public void Todays_gift_stays_open_when_the_hour_strikes_and_closes_once_it_is_claimed()
    {
        Cache.mActivityInfo = [new() { num = 1, info = [new() { id = 1, status = 1 }] }];
        Open("SignUI");
        Press($"ItemObj_{SignUI.Instance.NowSginInfo!.mID}");
        SignUI.Instance.ReceivePages();
        Assert.True(game.Exists("SignOKBtn"));
        Cache.mActivityInfo = [new() { num = 1, info = [new() { id = 2, status = 3 }] }];
        SignUI.Instance.ReceivePages();
        Assert.False(game.Exists("SignOKBtn"));
    }

    [Fact]
    public void The_tip_of_a_day_names_the_soul_stones_that_its_cell_shows()
    {
        GameClient.Instance.HeroData[103] = new() { hid = 103 };
        Cache.mActivityInfo = [new() { num = 1, info = [new() { id = 1, status = 1 }] }];
        Open("SignUI");
        SignUI.Instance.OnGetChildrenMessage(SignUI.Instance.Owner.FindDeep("ItemObj_7")!);
        Assert.Equal(("X30", "Soul of Clover"), (game.TextOf("ItemObj_7/Timenum"), game.TextOf("SignItemInfoObj/nameLab")));
    }

    [Fact]
    public void An_older_servers_sign_answer_advances_the_sign_record()
    {
        Push(new PBSignHomeResponse { num = 1 });
        Cache.mActivityInfo = [new() { num = 1, info = [new() { id = 1, status = 1 }] }];
        Open("SignUI");
        Push(new PBSignResponse());
        Assert.Equal((2, 1, 2), (SignUI.Instance.NowSginInfo!.mID, Cache.mSignHome!.stat, Cache.mSignHome.num));
    }

    [Theory]
    [InlineData(SignStatus.Open, 0, true)]
    [InlineData(SignStatus.VipPartOpen, 0, false)]
    [InlineData(SignStatus.VipPartOpen, 1, true)]
    [InlineData(SignStatus.Done, 1, false)]
    public void Sign_in_has_a_dot_while_todays_gift_or_its_VIP_part_can_be_claimed(SignStatus status, int vip, bool dot)
    {
        GameClient.Instance.PlayerInfo.vip = vip;
        Cache.mActivityInfo = [new() { num = 1, info = [new() { id = status == SignStatus.Open ? 0 : 1, status = (int)status }] }];
        Open("SignUI");
        Assert.Equal(dot, Screen.Shown("SignUI/signRedPoint").First().Get<UISprite>()!.Enabled);
    }
}
