using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Tables.ActivityType;

namespace Veloria.Tests.Client.Activities;

public sealed partial class HubTests : IDisposable
{
    const int Aid = 50, Scroll = 8020;

    readonly HeadlessGame game = HeadlessGame.LoggedIn();
    List<PBActivityEntity> listed = [];
    List<PBActivityList> pages = [];

    public HubTests()
    {
        game.Server.Answer((PBActivityLRequest _) => new PBActivityLResponse { info = listed });
        game.Server.Answer((PBActivityTRequest request) =>
            new PBActivityTResponse { aid = request.aid, info = listed.Exists(activity => activity.aid == request.aid) ? pages : [] });
    }

    public void Dispose() => game.Dispose();

    static GameClient Client => GameClient.Instance;

    static PBActivityItem Scrolls(int count) => new() { type = (int)RewardItemType.Item, iid = Scroll, num = count };

    static PBActivityList Page(PBActivityAward award, int status, int times = 0, long end = long.MaxValue) =>
        new() { title = "Ours", endatime = end, info = [new() { id = award.id, status = status, times = times }], awards = [award] };

    static string ShownButton(ClaimButtons buttons) => buttons.Owner.Children.Single(child => child.Active).Name;

    void Open(ActivityType type, bool normal, params PBActivityList[] shown)
    {
        (listed, pages) = ([new() { aid = normal ? Aid : 10000 + Aid, type = (int)type, sign = "Ours" }], [.. shown]);
        ActiveUI3.Instance.PrepareHub(normal);
        game.Open("ActiveUI3");
        game.Step(8);
    }

    [Fact]
    public void The_first_top_up_promises_a_friend_only_to_who_lacks_them()
    {
        const int Gift = 100, Hero = 203;
        var page = new PBActivityList { endatime = long.MaxValue, info = [new() { id = Gift }] };
        Open(TYPE_FIRSTRECHARGE, true, page);
        Assert.Equal("A top-up brings a friend!", game.TextOf("firstCharge_tips"));
        Client.HeroData[Hero] = new() { hid = Hero };
        Open(TYPE_FIRSTRECHARGE, true, page);
        Assert.Equal("A top-up brings soul stones!", game.TextOf("firstCharge_tips"));
    }

    [Fact]
    public void Quick_presses_that_redeem_a_gift_code_ask_for_no_other()
    {
        game.Server.Answer((PBGiftCodeRequest _) => new PBGiftCodeResponse { items = [new() { bid = Scroll, num = 1 }] });
        const int GiftCodes = 1 << 2;
        Client.mOpenCliendFunc = GiftCodes;
        Open(TYPE_GIFTNUMBER, normal: true);
        Screen.Shown("ui_GiftNumberPanel/mInput").Single().Get<UIInput>()!.text = "LAMPWARDEN";
        var redeem = Screen.PlaceOf(Screen.Shown("GetGiftBtn").Single());
        for (var press = 0; press < 10; press++)
        {
            game.Tap(redeem);
            game.Step(3);
        }
        Assert.Single(game.Server.Sent<PBGiftCodeRequest>());
        Assert.False(game.Exists("ShowRewardUI"), "The presses don't reach the button.");
        Assert.False(game.Exists("ShowTipsUI"));
    }

    [Fact]
    public void A_renewed_list_leaves_the_page_behind_the_stall_open()
    {
        const string Behind = "specialListPanel", Stall = "specialActive_showWindowExchangePanel";
        Open(TYPE_SUMRECHARGE, normal: false, Page(new() { id = 1, extstr = "300" }, status: RowStatus.Pending));
        listed.Add(new() { aid = 10001, type = (int)TYPE_EXCHANGESHOP, priority = 1, sign = "Stall" });
        game.Push(new PBActivityLResponse { info = listed });
        game.Step(4);
        game.Press("exchange_activity_10001");
        game.Step(4);
        game.Push(new PBActivityLResponse { info = listed });
        game.Step(4);
        Assert.True(game.Exists(Behind) && game.Exists(Stall));
        game.Press("closeShowWindowBtn");
        game.Step(8);
        Assert.True(game.Exists(Behind) && !game.Exists(Stall));
    }

    [Fact]
    public void Tabs_are_sorted_by_new_red_dot_priority_and_id_when_the_hub_opens_and_keep_their_order_while_it_is_open()
    {
        static PBActivityEntity Entry(int aid, int priority, int point) =>
            new() { aid = aid, priority = priority, point = point, type = (int)TYPE_DOUBLEPVP };
        listed = [Entry(35, 5, 2), Entry(31, 1, 1), Entry(34, 3, 0), Entry(32, 2, 3), Entry(33, 3, 0), Entry(10001, 0, 1)];
        game.Press("ActiveBtn");
        game.Step(8);
        Assert.Equal(["activity_32", "activity_35", "activity_31", "activity_33", "activity_34"], game.RowsOf("button_grid"));
        game.Press("activity_35");
        game.Step(4);
        Assert.Equal([35], Client.GameSetting.newOpenActIds);
        listed = [Entry(30, 0, 3), Entry(35, 5, 2), Entry(31, 1, 0), Entry(34, 3, 1), Entry(33, 3, 0)];
        game.Push(new PBActivityLResponse { info = listed });
        game.Step(4);
        Assert.Equal(["activity_35", "activity_31", "activity_33", "activity_34", "activity_30"], game.RowsOf("button_grid"));
        Assert.Equal(35, ActiveUI3.Instance.currentActivityInfo?.aid);
        game.Press("ActiveUI3/CloseUI");
        game.Press("ActiveBtn");
        game.Step(8);
        Assert.Equal(["activity_30", "activity_34", "activity_31", "activity_33", "activity_35"], game.RowsOf("button_grid"));
    }

    [Theory] // new, something to claim, neither
    [InlineData(1, 33)]
    [InlineData(0, 34)]
    [InlineData(1, 34, TYPE_EXCHANGESHOP)] // a trade that can be paid
    public void From_home_the_hub_opens_where_it_was_left_unless_only_another_tab_has_a_gift(
        int claim, int begins, ActivityType type = TYPE_POWERGET)
    {
        listed = [new() { aid = 32, point = 2 }, new() { aid = 33, type = (int)type, point = claim }, new() { aid = 34 }];
        game.Press("ActiveBtn");
        game.Step(8);
        game.Press("activity_34");
        game.Press("ActiveUI3/CloseUI");
        game.Press("ActiveBtn");
        game.Step(8);
        Assert.Equal(begins, ActiveUI3.Instance.currentActivityInfo?.aid);
    }

    [Theory]
    [InlineData(TYPE_POWERGET)]
    [InlineData(TYPE_ONLINEREWARD)]
    public void A_meal_and_a_gift_for_playing_light_their_tab_when_their_time_comes_and_leave_the_open_page(ActivityType type)
    {
        const string Claim = "getReward_commonPVP_1";
        PBActivityEntity gift = new() { aid = Aid + 1, type = (int)type, priority = 1 };
        (listed, pages) = ([new() { aid = Aid, type = (int)TYPE_FINISHPVPNUM }, gift], [Page(new() { id = 1 }, status: 1)]);
        HeadlessGame.SetHour(11);
        game.Press("ActiveBtn");
        game.StepUntil(() => game.Exists(Claim));
        gift.point = 1;
        if (type == TYPE_POWERGET) HeadlessGame.SetHour(12);
        else ActiveUI3.Instance.online_curTime = Client.GetSynNowTime() + 1000;
        game.StepUntil(() => ActiveUI3.Instance.button_grid.Owner.FindDeep($"activity_{gift.aid}")!.FindDeep("redPoint")!.Active);
        Assert.True(game.Exists(Claim));
    }

    [Fact]
    public void Trades_that_can_be_paid_have_no_dot_once_they_have_been_looked_at()
    {
        Open(TYPE_EXCHANGESHOP, normal: true, Page(new() { id = 1 }, status: 1));
        listed[0].point = 1;
        game.Push(new PBActivityLResponse { info = listed });
        game.Step(4);
        Assert.False(ActiveUI3.Instance.CurrentClickButton!.FindDeep("redPoint")!.Active);
    }

    [Fact]
    public void The_stall_has_a_dot_while_a_trade_can_be_paid_also_after_a_look()
    {
        Open(TYPE_SUMRECHARGE, normal: false, Page(new() { id = 1, extstr = "300" }, status: RowStatus.Pending));
        listed.Add(new() { aid = 10001, type = (int)TYPE_EXCHANGESHOP, priority = 1, point = 1 });
        game.Push(new PBActivityLResponse { info = listed });
        game.Step(4);
        game.Press("exchange_activity_10001");
        game.Step(4);
        game.Press("closeShowWindowBtn");
        game.Step(8);
        Assert.True(ActiveUI3.Instance.Owner.FindDeep("specialActiveExchangeRed")!.Get<UISprite>()!.Enabled);
    }

    [Fact]
    public void A_shorter_list_of_tabs_leaves_no_gap_below_them()
    {
        List<PBActivityEntity> Entries(int count) => [.. Enumerable.Range(31, count).Select(static aid => new PBActivityEntity { aid = aid })];
        listed = Entries(14);
        game.Press("ActiveBtn");
        game.Step(8);
        var tabs = ActiveUI3.Instance.button_grid.Owner.GetAbove<UIDraggablePanel>()!;
        tabs.SetDragAmount(0, 1, true);
        game.Push(new PBActivityLResponse { info = listed = Entries(10) });
        var place = tabs.Owner.Position;
        tabs.SetDragAmount(0, 1, true);
        Assert.Equal(tabs.Owner.Position, place);
    }

    [Fact]
    public void Activity_list_without_any_tab_closes_the_hub_and_opens_the_home_screen()
    {
        listed = [new() { aid = 20001 }];
        game.Press("ActiveBtn");
        game.Step(8);
        Assert.True(game.Exists("MainBtnUI") && !game.Exists("ActiveUI3"));
    }

    [Theory]
    [InlineData(3)]
    [InlineData(166)]
    public void Another_activitys_pages_are_not_drawn_or_claimed_from(int other)
    {
        Open(TYPE_FINISHPVPNUM, normal: true, Page(new() { id = 1, gains = [Scrolls(2)] }, status: 1));
        game.Push(new PBActivityTResponse { aid = other, info = [new() { title = "Theirs", info = [new() { id = 7 }] }] });
        Assert.Equal("Ours", game.TextOf("common_header/title"));
        game.Press("getReward_commonPVP_1");
        Assert.Single(game.Server.Sent<PBActivityGetRequest>());
    }

    [Fact]
    public void A_hero_whom_the_player_has_is_shown_as_the_soul_stones_that_come()
    {
        const int Wren = 101;
        var souls = ShopRules.FragmentsOf(Wren);
        Client.HeroData.Clear();
        PBActivityAward award = new() { id = 1, gains = [new() { type = (int)RewardItemType.Hero, iid = Wren, num = 1 }] };
        Open(TYPE_FINISHPVPNUM, normal: true, Page(award, status: 1));
        Assert.False(ActiveUI3.Instance.common_rewardList.Owner.GetBelow<ItemBase>() != null);
        Client.HeroData[Wren] = new() { hid = Wren };
        Open(TYPE_FINISHPVPNUM, normal: true, Page(award, status: 1));
        var cell = ActiveUI3.Instance.common_rewardList.Owner.GetBelow<ItemBase>()!;
        Assert.Equal((souls.Item, $"{souls.Count}"), (cell.itemInfo!.mID, cell.ItemNumLab.text));
        game.Press("getReward_commonPVP_1");
        Assert.Equal([RewardCell.Of(souls.Item, souls.Count)], ActiveUI3.Instance.CurrentClaim.Granted());
    }

    [Fact]
    public void All_gifts_for_playing_count_down_while_their_page_is_open()
    {
        PBActivityList page = new() { endatime = Client.GetSynNowTime() + 60_000 };
        foreach (var gift in (int[])[1, 2, 3])
        {
            page.info.Add(new() { id = gift });
            page.awards.Add(new() { id = gift, extint = 60, gains = [Scrolls(1)] });
        }
        Open(TYPE_ONLINEREWARD, normal: true, page);
        string[] Shown() => [.. ActiveUI3.Instance.Owner.AllBelow<RechargeRewardItemInfo>().Select(row => row.l_rechargeNum.text[^5..])];
        game.StepUntil(() => Shown()[0] == "00:50");
        Assert.Equal(["00:50", "05:50", "15:50"], Shown());
    }

    [Fact]
    public void A_second_press_sends_nothing_and_an_answer_after_closing_shows_nothing()
    {
        Open(TYPE_FINISHPVPNUM, normal: true, Page(new() { id = 1, gains = [Scrolls(2)] }, status: 1));
        game.Press("getReward_commonPVP_1");
        Assert.ThrowsAny<Exception>(() => game.Press("getReward_commonPVP_1", limit: 3));
        ActiveUI3.Instance.CloseActivity();
        game.Push(new PBActivityGetResponse { num = 1 });
        game.Step(2);
        Assert.Single(game.Server.Sent<PBActivityGetRequest>());
        Assert.False(game.Exists("ShowRewardUI") || game.Exists("WaitingUI"));
    }

    [Fact]
    public void A_claim_in_the_diamond_shop_over_the_hub_is_none_of_the_hubs()
    {
        Open(TYPE_FINISHPVPNUM, normal: true, Page(new() { id = 1, gains = [Scrolls(2)] }, status: 1));
        game.Press("getReward_commonPVP_1");
        game.Push(new PBActivityGetResponse { num = 1 });
        game.Press("ShowRewardUI/CloseRewardPanel");
        game.Step(8);
        Assert.False(game.Exists("ShowRewardUI"));
        RechargeUI.Open();
        game.Push(new PBActivityGetResponse { num = 1 });
        game.Step(2);
        Assert.False(game.Exists("ShowRewardUI"));
    }

    [Fact]
    public void A_card_that_is_claimed_in_the_diamond_shop_over_the_hub_is_claimed_in_the_hub_too()
    {
        const int Card = 1001;
        const string Claim = "getReward_monthCard_1001";
        Client.TcpMessage.mRechargeHome = new() { timeCards = { new() { card = Card, end = long.MaxValue } } };
        Open(TYPE_MONTHCARD, normal: true, Page(new() { id = Card }, status: RowStatus.Claimable));
        Assert.True(game.Exists(Claim));
        RechargeUI.Open();
        pages = [Page(new() { id = Card }, status: RowStatus.Claimed)];
        game.Push(new PBActivityGetResponse { num = 1 });
        game.Press("RechargeUI/CloseBtn");
        Assert.False(game.Exists(Claim));
    }

    [Fact]
    public void A_card_that_runs_out_while_its_page_is_shown_is_for_sale_again()
    {
        const int Card = 1001;
        Client.TcpMessage.mRechargeHome = new() { timeCards = { new() { card = Card, end = Client.GetSynNowTime() + 1000 } } };
        Open(TYPE_MONTHCARD, normal: true, Page(new() { id = Card }, status: RowStatus.Claimable));
        Assert.Equal("getReward_monthCard_1001", ShownButton());
        pages = [Page(new() { id = Card }, status: RowStatus.Pending)];
        game.Step(30);
        Assert.Equal("RechargeBtn", ShownButton());

        static string ShownButton() => HubTests.ShownButton(ActiveUI3.Instance.monthCard_leftCard.Owner.GetBelow<ClaimButtons>()!);
    }

    [Theory]
    [InlineData(TYPE_FINISHPVPNUM, 0, false, "GoToPVP")]
    [InlineData(TYPE_FINISHPVPNUM, 0, true, "mark")]
    [InlineData(TYPE_FINISHPVPNUM, 1, true, "getReward_commonPVP_1")]
    [InlineData(TYPE_DIAMONDCOST, 0, false, "mark")]
    [InlineData(TYPE_SUMRECHARGE, 2, false, "claimed")]
    public void A_row_shows_the_one_button_of_its_state(ActivityType type, int status, bool hasEnded, string button)
    {
        Open(type, normal: true, Page(new() { id = 1, extstr = "60" }, status, end: hasEnded ? 1 : long.MaxValue));
        Assert.Equal(button, ShownButton(ActiveUI3.Instance.common_rewardList.Owner.GetBelow<ClaimButtons>()!));
    }

    [Theory]
    [InlineData("60:3", "Top up 0.99 €", "Claimed 2/3")]
    [InlineData("61:3", "", "Claimed 2/3")] // no such pack
    [InlineData("soon", "", "")]
    public void A_single_top_up_is_named_by_its_packs_price(string terms, string price, string used)
    {
        Open(TYPE_SINGLERECHARGENUM, normal: true, Page(new() { id = 1, extstr = terms }, status: 0, times: 1));
        var row = ActiveUI3.Instance.common_rewardList.Owner.GetBelow<RechargeRewardItemInfo>()!;
        Assert.Equal((price, used), (row.l_rechargeNum.text, row.l_numOfRecharge.text));
    }

    [Fact]
    public void A_mixed_row_is_claimed_with_its_type_from_its_own_page()
    {
        Open(TYPE_MIXACTIVE, normal: false, Page(new() { id = 1, type = 9 }, 0), Page(new() { id = 500, type = 31, gains = [Scrolls(7)] }, 1));
        game.Press("getSpecialReward_towerReset_500_31_1");
        Assert.Equivalent(new { aid = 10000 + Aid, sid = 31, rid = 500, id = -1, num = 1 }, game.Server.Sent<PBActivityGetRequest>().Single());
        Assert.Equal(7, ActiveUI3.Instance.CurrentClaim.Granted().Single().mNum);
    }

    [Theory]
    [InlineData(PlatformType.Dravik, "7.5", "75% of the price")]
    [InlineData(PlatformType.RukoIOS, "7.5", "25%off")]
    [InlineData(PlatformType.NevaCard, "7.5", " of the price")]
    [InlineData(PlatformType.RukoIOS, "0", "")]
    [InlineData(PlatformType.Dravik, "cheap", "")]
    public void Discounts_are_worded_for_the_edition(PlatformType edition, string discount, string text)
    {
        Client.Platform = edition;
        Open(TYPE_EXCHANGESHOP, normal: true, Page(new() { id = 1, discount = discount }, status: 1));
        Assert.Equal(text, ActiveUI3.Instance.common_exchangeList.Owner.GetBelow<ExChangeItemInfo>()!.discount_tips.text);
    }

    [Theory]
    [InlineData(250, 100, 0, 2)]
    [InlineData(400, 100, 10, 3)] // of the second cost the player has 30
    [InlineData(99, 100, 0, 0)]
    [InlineData(0, 0, 0, 5)] // free: only the stock limits it
    public void Purchase_count_is_limited_by_both_costs_and_0_can_not_be_confirmed(int diamonds, int price, int gold, int most)
    {
        int? bought = null;
        (Client.MoneyData[mMoneyType.MONEY_DIAMOND], Client.MoneyData[mMoneyType.MONEY_GOLD]) = (diamonds, 30);
        ActiveBuyItemUI.Instance.InitBuyItem(Scroll, new() { type = (int)RewardItemType.Diamond, iid = 9002, num = price }, 5,
            count => bought = count, portion: 5, gold == 0 ? null : new() { type = (int)RewardItemType.Money, iid = Currencies.Gold, num = gold });
        Assert.EndsWith(" X 5", game.TextOf("buyItemName"));
        game.Press("add10Btn");
        Assert.Equal(($"{most}", most > 0), (game.TextOf("buyNumLab"), ActiveBuyItemUI.Instance.okBtn.clickEnabled));
        if (gold > 0) Assert.Equal($"{gold * most}", game.TextOf("secondCostLab"));
        if (most > 0) game.Press("okBtn");
        Assert.Equal(most > 0 ? most : null, bought);
    }

    [Theory]
    [InlineData(-1000, 200, 2, 4)]
    [InlineData(2000, 40, 1, 1)] // soon, but not yet
    public void Reset_time_is_asked_for_when_it_comes_and_again_only_every_few_seconds(int milliseconds, int steps, int least, int most)
    {
        var reset = Client.GetSynNowTime() + milliseconds;
        Open(TYPE_VIPDAILY, normal: true, new() { info = [new()] }, new() { resettime = reset, info = [new() { id = 1, status = 1, times = 5 }] });
        game.Press("VIP_Btn_2");
        game.Server.Forget();
        game.Step(steps);
        Assert.InRange(game.Server.Sent<PBActivityTRequest>().Count, least, most);
    }

    [Fact]
    public void Reels_end_on_their_digits_after_a_roll_that_was_cut_short()
    {
        Open(TYPE_LUCKYCHARGE, normal: true, new PBActivityList());
        var reels = ActiveUI3.Instance.slotMachine;
        string Read() => string.Concat(reels.lineList.Select(reel => reel.items.Single(tile => MathF.Abs(tile.Owner.Position.Y) < 1).digit));
        game.Push(new PBLuckySinglePayResponse { price = 58, num = 880 });
        game.Step(3);
        reels.SetSlotToFixedNumber("12345678");
        game.Step(10);
        reels.SetSlotToFixedNumber("1234567");
        Assert.Equal("12345678", Read());
        game.Push(new PBLuckySinglePayResponse { price = 1380, num = 2049 });
        game.Server.Answer((PBActivityTRequest _) => new PBActivityTResponse());
        game.Step(120);
        Assert.Equal("13802049", Read());
    }

    [Fact]
    public void A_hurried_player_sees_what_the_reels_say_before_the_top_up()
    {
        Client.TcpMessage.mRechargeHome = new();
        Open(TYPE_LUCKYCHARGE, normal: true, new PBActivityList { satus = LuckyReels.NotDrawn });
        pages = [new() { satus = LuckyReels.Drawn, price = 60, gdiamond = 81 }];
        game.Push(new PBLuckySinglePayResponse { price = 60, num = 81 });
        game.StepUntil(() => game.Exists("RechargeBtn"), 120);
        var place = Screen.PlaceOf(Screen.Shown("RechargeBtn").Single());
        for (var press = 0; press < 4; press++)
        {
            game.Tap(place);
            game.Step(2);
        }
        Assert.True(ActiveUI3.Instance.isOpen);
        game.Step(10);
        game.Tap(place);
        game.Step(4);
        Assert.False(ActiveUI3.Instance.isOpen);
    }

    [Theory]
    [InlineData(1601, true)]
    [InlineData(1699, false)] // no such day in the table
    public void Login_claim_answered_by_an_older_server_still_shows_the_reward(int day, bool isShown)
    {
        Open(TYPE_LOGINREWARD, normal: true, Page(new() { id = day, gains = [Scrolls(7)] }, status: 1));
        game.Press($"getReward_login_{day}");
        game.Push(new PBActivityAwardResponse());
        game.Step(4);
        Assert.Equal((isShown, false), (game.Exists("ShowRewardUI"), game.Exists("WaitingUI")));
        Assert.Contains("Enjoy!", game.Texts);
    }

    [Fact]
    public void Chosen_login_reward_answered_by_an_older_server_closes_the_choice_window()
    {
        HeadlessGame.AddRows(LoginRewardInfoTable.Instance, "mId=1608 mGetType=1");
        Open(TYPE_LOGINREWARD, normal: true, Page(new() { id = 1608, extint = 1, gains = [Scrolls(7)] }, status: 1));
        game.Press("getReward_login_1608");
        game.StepUntil(() => game.Exists("CloseChooseRewardPanel"));
        game.Push(new PBActivityAwardResponse());
        game.StepUntil(() => !game.Exists("ShowRewardUI"));
    }

    [Theory]
    [InlineData(2, "Left: 1", "getReward_VIPWeek_1")]
    [InlineData(3, "Left: 0", "claimed")]
    public void Bought_weekly_gifts_are_counted_before_the_new_page_comes(int packs, string left, string button)
    {
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 1000;
        Open(TYPE_VIPDAILY, normal: true, new(), new() { resettime = long.MaxValue, info = [new() { id = 1, status = 1, times = 3 }] });
        game.Press("VIP_Btn_2");
        game.Press("getReward_VIPWeek_1");
        game.Server.Answer((PBActivityTRequest _) => new PBActivityTResponse());
        game.Push(new PBActivityVipWeekBuyResponse { num = packs });
        var row = ActiveUI3.Instance.VIP_rewardList.Owner.GetBelow<VIPNewWeekGiftItemInfo>()!;
        Assert.Equal((left, button), (row.l_buyNum.text, ShownButton(row.buttons)));
    }

    [Fact]
    public void Weekly_gifts_show_at_once_that_diamonds_spent_over_them_are_missing()
    {
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 1000;
        Open(TYPE_VIPDAILY, normal: true, new(), new() { resettime = long.MaxValue, info = [new() { id = 1, status = 1, times = 3 }] });
        game.Press("VIP_Btn_2");
        var price = ActiveUI3.Instance.VIP_rewardList.Owner.FindDeep("l_price")!.Get<UILabel>()!;
        Assert.Equal(new(0, 1, 0), price.color);
        game.Push(new PBRefreshPlayer { money = [new() { key = (int)mMoneyType.MONEY_DIAMOND, value = 0 }] });
        Assert.Equal(new(1, 0, 0), price.color);
    }

    [Fact]
    public void The_plain_text_panel_has_no_button_and_the_hub_can_close_without_a_request()
    {
        Open(TYPE_HEROGET, normal: true, new PBActivityList { title = "Ours" });
        ActiveUI3.Instance.OnOpenCommonTextActivePanel();
        Assert.Equal(("Ours", false), (game.TextOf("commonTextActive_header/title"), game.Exists("gotoHeroGet")));
        game.Server.Forget();
        ActiveUI3.Instance.CloseActivity();
        Assert.False(ActiveUI3.Instance.isOpen);
        Assert.Empty(game.Server.Sent<PBActivityLRequest>());
    }

    [Fact]
    public void Meal_and_vow_claims_work_with_the_answers_of_older_servers()
    {
        Open(TYPE_POWERGET, normal: true, Page(new() { id = -1 }, status: 1));
        game.Push(new PBActivityListResponse());
        Assert.True(game.Exists("getReward_powerGet_-1"));
        game.Push(new PBActivityAwardResponse());
        Assert.False(game.Exists("getReward_powerGet_-1"));

        Open(TYPE_DIAMONDREWARD, normal: true, new PBActivityList { num = 3 });
        game.Push(new PBActivityDiamondRewardResponse());
        game.Push(new PBActivityLResponse { info = listed });
        game.Step(4);
        Assert.True(game.Exists("diamondReward_lightObj"));
        game.StepUntil(() => !game.Exists("diamondReward_lightObj"));
        Assert.True(ActiveUI3.Instance.diamondReward_getBtn.clickEnabled);
    }

    [Fact]
    public void The_wishing_well_asks_once_before_it_takes_diamonds_after_the_free_wish()
    {
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 1000;
        game.Server.Answer((PBVowRequest _) => new PBVowResponse { price = 10 });
        Open(TYPE_DIAMONDREWARD, normal: true, new PBActivityList { num = 9 });
        Wish();
        Wish();
        Assert.Contains("10 diamonds", game.TextOf("MessageBoxUI/mTips"));
        game.Press("MessageBoxUI/1NOBtn");
        Assert.Single(game.Server.Sent<PBVowRequest>());
        Wish();
        game.Press("MessageBoxUI/OKBtn");
        Wish();
        Assert.Equal((3, false), (game.Server.Sent<PBVowRequest>().Count, game.Exists("MessageBoxUI")));

        void Wish()
        {
            ActiveUI3.Instance.PlayBallLightOrNot(false);
            game.Press("diamondReward_Btn");
            game.Step(4);
        }
    }

    [Fact]
    public void Quick_wishes_pay_no_price_that_has_risen_under_them()
    {
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 1000;
        var price = 10;
        game.Server.Answer((PBVowRequest _) => new PBVowResponse { price = price += 10 });
        Open(TYPE_DIAMONDREWARD, normal: true, new PBActivityList { num = 9, price = price });
        game.Step(10);
        var wish = Screen.PlaceOf(Screen.Shown("diamondReward_Btn").Single());
        for (var press = 0; press < 10; press++)
        {
            game.Tap(wish);
            game.Step(3);
        }
        Assert.Single(game.Server.Sent<PBVowRequest>());
    }
}
