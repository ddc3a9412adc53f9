using System.Numerics;
using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Client.Shops;

public sealed class ShopWindowTests : IDisposable
{
    const int Soup = 8040, Marble = 3200;

    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    public ShopWindowTests() => (Client.PlayerInfo.level, Client.MoneyData[mMoneyType.MONEY_DIAMOND]) = (30, 100);

    static GameClient Client => GameClient.Instance;

    public void Dispose() => game.Dispose();

    static PBShopItem Ware(int canbuy = -1, int level = 0, mMoneyType money = mMoneyType.MONEY_DIAMOND) =>
        new() { iid = Soup, num = 1, money = (int)money, price = 4, canbuy = canbuy, limittype = -1, limitlevel = level, exiid = -1 };

    void OpenShop(ShopType shop, params PBShopItem[] wares)
    {
        ShopUI.Instance.ShopType = shop;
        game.Open("ShopUI");
        game.Push(new PBShopHomeResponse { shop = (int)shop, num = 1, items = [.. wares] });
    }

    [Fact]
    public void New_goods_can_be_seen_down_to_the_last_row()
    {
        const int Count = 30;
        PBShopItem[] wares = [.. Enumerable.Range(0, Count).Select(static _ => Ware())];
        OpenShop(ShopType.mystical_shop, wares);
        var grid = ShopUI.Instance.shopGrid2;
        grid.Reveal(Count - 1);
        ShopUI.Instance.IsRefresh = true;
        game.Push(new PBShopHomeResponse { shop = (int)ShopType.mystical_shop, num = 1, items = [.. wares] });
        game.Step(100);
        for (var row = 0; row < Count; row += 2)
        {
            grid.Reveal(row);
            Assert.All(grid.Owner.AllBelow<UILabel>(), static label => Assert.Equal(1, label.alpha));
        }
    }

    [Fact]
    public void A_costume_and_its_pieces_show_whom_they_fit()
    {
        foreach (var goods in (int[])[10102, 101020])
        {
            var wearer = RewardCell.Make(UIManager.UIManagerObj, RewardCell.Of(goods, 1)).FindDeep("wearer")!;
            Assert.Equal((true, "S-101"), (wearer.Active, wearer.Get<UISprite>()!.spriteName));
        }
        Assert.False(RewardCell.Make(UIManager.UIManagerObj, RewardCell.Of(9001, 1)).FindDeep("wearer")!.Active);
    }

    [Fact]
    public void Midnight_closes_a_question_about_a_purchase_with_a_word()
    {
        const string Changed = "The offers have just changed. Have another look.";
        UseItemUI.Instance.InitUseItemInfo(Soup, 2, "", null);
        PassMidnight();
        Assert.Equal((true, false), (game.Exists("UseItemUI"), game.Exists("ShowTipsUI")));
        UseItemUI.Instance.CloseSelf();
        BuyNumUI.Instance.OpenUIByType(NumUIType.DragronUI, 1, 2);
        PassMidnight();
        Assert.Equal((false, Changed), (game.Exists("BuyNumUI"), game.TextOf("ShowTipsUI/mTips")));
        UIManager.Instance.CloseUI("ShowTipsUI");
        LogWatch.Allow("The sale has no known goods");
        game.Open("FavourableUI");
        Dialogs.Confirm("Buy?", static () => { });
        game.Step();
        game.Push(new PBFavourableHomeResponse());
        game.Step(3);
        Assert.Equal((false, Changed), (game.Exists("MessageBoxUI"), game.TextOf("ShowTipsUI/mTips")));

        void PassMidnight()
        {
            game.Push(new PBRefreshNotice { type = (int)RefreshNotice.NOTICE_0AM });
            game.Step(3);
        }
    }

    [Fact]
    public void The_page_of_a_VIP_level_stays_open_when_midnight_renews_the_cards()
    {
        RechargeUI.Open();
        game.Press("PriBtn");
        game.Push(new PBActivityTResponse { aid = ActiveUI3.Instance.MonthCard_aid });
        Assert.True(game.Exists("PrivilObj"));
        RechargeUI.Instance.CloseSelf();
        RechargeUI.Open();
        game.Step();
        Assert.False(game.Exists("PrivilObj"));
    }

    [Fact]
    public void A_hidden_ware_keeps_its_position_and_a_purchase_under_way_blocks_the_next()
    {
        Client.MoneyData[mMoneyType.MONEY_SOUL_STONE] = 8;
        OpenShop(ShopType.mystical_shop, Ware(), Ware(level: 31), Ware(canbuy: 1, money: mMoneyType.MONEY_SOUL_STONE));
        Assert.Equal(["ShopObj/0", "ShopObj/2"], game.RowsOf("shopGrid2"));
        game.Press("buyGoodsBtn2");
        game.Step(2);
        Assert.Equal(2, Assert.Single(game.Server.Sent<PBBuyItemRequest>()).index);
        Assert.True(UIManager.Instance.isOpenWindow("WaitingUI"));
        var requests = game.Server.Sent<PBShopHomeRequest>().Count;
        game.Push(new PBBuyItemResponse { result = "This isn't for sale any more." });
        Assert.Equal((requests + 1, false), (game.Server.Sent<PBShopHomeRequest>().Count, UIManager.Instance.isOpenWindow("WaitingUI")));
    }

    [Theory]
    [InlineData(Soup, 5, "[ffffff]5")]
    [InlineData(Soup, 0, null)]
    [InlineData(Marble, 5, null)]
    public void A_refused_purchase_renews_the_list_where_it_is_and_the_question_if_its_ware_is_still_there(int id, int left, string? price)
    {
        PBShopItem[] Goods() => [.. Enumerable.Range(0, 40).Select(static _ => Ware(canbuy: 9))];
        var renewed = Goods();
        (renewed[30].iid, renewed[30].canbuy, renewed[30].price) = (id, left, 5);
        OpenShop(ShopType.mystical_shop, Goods());
        var grid = ShopUI.Instance.shopGrid2;
        Assert.NotNull(grid.CellOf("ShopObj/0"));
        grid.Reveal(30);
        game.Press("buyGoodsBtn30");
        game.Server.Answer((PBShopHomeRequest _) => new PBShopHomeResponse { shop = (int)ShopType.mystical_shop, items = [.. renewed] });
        game.Push(new PBBuyItemResponse { result = "No." });
        game.Step(2);
        Assert.Equal(price, game.Exists("ShopBuyItemUI") ? game.TextOf("totalPricesLabel") : null);
        Assert.NotNull(grid.CellOf("ShopObj/30"));
    }

    [Fact]
    public void The_way_back_from_the_diamond_shop_brings_the_shortcuts_along_and_goes_on()
    {
        PVPUI.Instance.Record(false);
        OpenShop(ShopType.mystical_shop, Ware());
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 0;
        game.Press("refreshBtn");
        game.Press("MessageBoxUI/OKBtn");
        Assert.Null(ShopUI.Opened);
        game.Press("MarketUI/CloseUI");
        Assert.Equal((ShopUI.Instance, ShopUI.Instance), (ShopUI.Opened, SlideBtnUI.Opened?.SourcUIOBJ));
        game.Press("ShopUI/CloseUI");
        Assert.NotNull(PVPUI.Opened);
    }

    [Theory]
    [InlineData(Soup, "3")]
    [InlineData(Marble, "2")]
    [InlineData(Currencies.Diamonds, "100")]
    public void The_purchase_window_counts_what_the_player_has_of_any_kind(int id, string owned)
    {
        Client.mItemList[Soup] = new() { bid = Soup, num = 3 };
        for (var uid = 1; uid <= 3; uid++) Client.mJewelList[uid] = new() { uid = uid, bid = uid < 3 ? Marble : Marble + 10 };
        var ware = Ware(canbuy: 5);
        ware.iid = id;
        OpenShop(ShopType.Hai_shop3, ware);
        game.Press("buyGoodsBtn0");
        Assert.Equal(owned, game.TextOf("ownCountLabel"));
    }

    [Fact]
    public void A_hero_for_sale_shows_a_grade_and_no_level()
    {
        var hero = Ware();
        hero.iid = 110;
        OpenShop(ShopType.Hai_shop4, hero);
        var head = ShopUI.Instance.shopGrid.Owner.GetBelow<RoleHeadBase>()!;
        Assert.Equal((true, false), (head.quailtyObj.Active, head.levelObj.Active));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Buying_an_already_owned_hero_warns_that_soul_stones_come_instead(bool isKnown)
    {
        const int Bramwell = 110;
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 8;
        Client.HeroData.Remove(Bramwell);
        if (isKnown) Client.HeroData[Bramwell] = new() { hid = Bramwell };
        var hero = Ware(canbuy: 1);
        hero.iid = Bramwell;
        OpenShop(ShopType.Hai_shop4, hero);
        var souls = ShopRules.FragmentsOf(Bramwell).Count;
        Assert.Contains(isKnown ? $"1 left, as {souls} soul stones" : "1 left", Screen.Texts);
        game.Press("buyGoodsBtn0");
        game.Step(2);
        Assert.Equal(isKnown, Screen.Texts.Exists(label => label.Contains($"you get {souls} soul stones instead")));
    }

    [Fact]
    public void A_sold_out_hero_is_not_offered_as_soul_stones()
    {
        const int Bramwell = 110;
        Client.HeroData[Bramwell] = new() { hid = Bramwell };
        var hero = Ware(canbuy: 1);
        (hero.iid, hero.buy) = (Bramwell, 1);
        OpenShop(ShopType.Hai_shop4, hero);
        Assert.Contains("0 left", Screen.Texts);
    }

    [Fact]
    public void A_gift_names_what_is_inside_before_it_is_bought()
    {
        const int GoldenGift = 8504;
        var gift = Ware();
        gift.iid = GoldenGift;
        OpenShop(ShopType.Hai_shop1, gift);
        GoodsCell.ShowTip(GoldenGift, ShopUI.Instance.shopGrid.Owner.GetBelow<GoodsCell>()!.Owner);
        game.Step(2);
        var text = game.TextOf("TipsUI/ResInfoLab");
        Assert.All(ItemChoseRewardTable.Instance.GetChoseRewardListById(4)!, choice => Assert.Contains(RewardCell.NameOf(choice), text));
    }

    [Theory]
    [InlineData("souls of a team hero", 5847)]
    [InlineData("souls of a missing partner", 4499)]
    [InlineData("souls of an owned partner", 0)]
    [InlineData("missing partner", 4499)]
    [InlineData("rune that is due", 4498)]
    [InlineData("rune that is not due", 0)]
    public void Goods_that_concern_the_team_are_tagged(string goods, int tag)
    {
        const int Wren = 101, Souls = 1000, Rune = 5000;
        Client.FormationList.Clear();
        Client.FormationList.Add(Wren);
        Client.SetTeamHeroFateId();
        var partner = Client.teamFateHeroIds[Wren].First(hero => hero > 0 && hero != Wren);
        Client.HeroData.Remove(partner);
        if (goods.Contains("owned")) Client.HeroData[partner] = new() { hid = partner };
        Client.HeroData[Wren].bases[0] = goods == "rune that is due" ? 9 : 8;
        var ware = Ware();
        ware.iid = goods.Contains("rune") ? Wren + Rune : (goods.Contains("partner") ? partner : Wren) + (goods.Contains("souls") ? Souls : 0);
        OpenShop(ShopType.pvp_shop, ware);
        var shown = ((int[])[5847, 4499, 4498]).Where(text => Screen.Texts.Exists(label => label.Contains(Dialogs.Text(text))));
        Assert.Equal(tag, shown.SingleOrDefault());
    }

    [Fact]
    public void The_list_of_a_shop_that_was_left_is_not_shown()
    {
        OpenShop(ShopType.pvp_shop, Ware());
        game.Push(new PBShopHomeResponse { shop = (int)ShopType.boss_shop, items = [Ware(), Ware()] });
        Assert.Single(game.RowsOf("shopGrid"));
    }

    [Fact]
    public void A_fade_that_was_cut_short_does_not_hide_the_next_shops_goods()
    {
        OpenShop(ShopType.mystical_shop, Ware());
        game.Press("refreshBtn");
        game.Push(new PBShopHomeResponse { shop = (int)ShopType.mystical_shop, items = [Ware()] });
        UIManager.Instance.CloseUI("ShopUI");
        ShopUI.Instance.ShopType = ShopType.pet_shop;
        UIManager.Instance.OpenUI("ShopUI");
        ShopUI.Instance.ShopHomeResponse(new() { shop = (int)ShopType.pet_shop, items = [Ware()] });
        game.Step(30);
        Assert.Equal(1, ShopUI.Instance.shopGrid2.Owner.GetBelow<GoodsCell>()!.nameLabel.alpha);
    }

    [Fact]
    public void Quick_presses_that_outlast_the_pause_pay_for_new_goods_once()
    {
        OpenShop(ShopType.mystical_shop, Ware());
        game.Step(10);
        var button = Screen.PlaceOf(Screen.Shown("refreshBtn").Single());
        for (var press = 0; press < 40; press++)
        {
            game.Tap(button);
            game.Step(2);
        }
        Assert.Single(game.Server.Sent<PBShopHomeRequest>(), static request => request.type == ShopRules.ListAnew);
    }

    [Fact]
    public void Quick_presses_on_an_old_ware_buy_none_of_the_new_list()
    {
        Client.MoneyData[mMoneyType.MONEY_GOLD] = 1000;
        OpenShop(ShopType.mystical_shop, Ware(canbuy: 1, money: mMoneyType.MONEY_GOLD));
        game.Press("refreshBtn");
        game.Push(new PBShopHomeResponse { shop = (int)ShopType.mystical_shop, items = [Ware(canbuy: 1, money: mMoneyType.MONEY_GOLD)] });
        var buy = Screen.PlaceOf(Screen.Shown("buyGoodsBtn0").Single());
        for (var press = 0; press < 6; press++)
        {
            game.Tap(buy);
            game.Step(4);
        }
        Assert.Empty(game.Server.Sent<PBBuyItemRequest>());
        game.Step(10);
        game.Tap(buy);
        Assert.Single(game.Server.Sent<PBBuyItemRequest>());
    }

    [Fact]
    public void Goods_that_are_renewed_behind_the_guilds_offers_can_be_seen_afterwards()
    {
        OpenShop(ShopType.guild_shop, Ware());
        game.Press("shareShopBtn");
        ShopUI.Instance.IsRefresh = true;
        game.Push(new PBShopHomeResponse { shop = (int)ShopType.guild_shop, items = [Ware()] });
        game.Step(30);
        game.Press("ShopUI/normal");
        game.Step(30);
        Assert.Equal(1, ShopUI.Instance.shopGrid.Owner.GetBelow<GoodsCell>()!.nameLabel.alpha);
    }

    [Theory]
    [InlineData(ShopType.tower_shop, true)]
    [InlineData(ShopType.boss_shop, false)]
    public void A_reached_goal_is_marked_whether_or_not_it_can_be_paid(ShopType shop, bool onTab)
    {
        Client.PlayerInfo.level = 60;
        game.Server.Answer((PBAchievementShopRequest asked) =>
            new PBAchievementShopResponse { type = asked.type, info = [new() { key = 100 * (int)shop + 1, value = (int)AchievementStatus.Buyable }] });
        TcpSendBuf.Instance.AchievementShopRequest((int)shop);
        OpenShop(shop);
        Assert.Equal((true, onTab), (game.Exists("achievementShopRedPoint"), HasDot(shop)));
    }

    [Theory]
    [InlineData("")]
    [InlineData("Geese")]
    public void The_guild_shop_is_only_marked_for_members(string guild)
    {
        Client.PlayerInfo.guild = guild;
        Client.guildShopRefrensh = true;
        OpenShop(ShopType.pvp_shop);
        Assert.Equal(guild != "", HasDot(ShopType.guild_shop));
    }

    bool HasDot(ShopType shop) => game.Exists($"Button_{ShopTable.Instance.GetShopById((int)shop)!.mOpenLevel}_{(int)shop}/redPoint");

    [Fact]
    public void A_boss_shop_goal_reached_since_the_login_can_be_bought()
    {
        Client.TcpMessage.mAchievementShopDic[ShopType.boss_shop] = new() { type = 4, info = [new() { key = 402 }] };
        game.Server.Answer((PBAchievementShopRequest asked) =>
            new PBAchievementShopResponse { type = asked.type, info = [new() { key = 402, value = (int)AchievementStatus.Buyable }] });
        Client.PlayerInfo.level = 30;
        OpenShop(ShopType.boss_shop);
        Assert.True(game.Exists("Button_17_4/ico"));
        game.Press("achievement");
        game.Press("buyAchivement402");
        game.Step(2);
        Assert.Equal(402, Assert.Single(game.Server.Sent<PBAchievementShopBuyRequest>()).id);
    }

    [Theory]
    [InlineData(ShopType.mystical_shop)]
    [InlineData(ShopType.grimhold_shop)]
    [InlineData(ShopType.pet_shop)]
    public void A_shop_entered_from_another_window_loses_its_dot(ShopType shop)
    {
        Client.PlayerInfo.level = 60;
        MainBtnUI.Instance.ShopTipsSpr.Enabled = true;
        var dot = $"Button_{ShopTable.Instance.GetShopById((int)shop)!.mOpenLevel}_{(int)shop}/redPoint";
        OpenShop(ShopType.pvp_shop);
        Assert.True(game.Exists(dot));
        UIManager.Instance.CloseUI("ShopUI");
        OpenShop(shop);
        Assert.False(game.Exists(dot));
    }

    [Fact]
    public void A_countdown_of_more_than_a_day_keeps_its_hours()
    {
        OpenShop(ShopType.mystical_shop);
        var next = Client.GetSynNowTime() + (long)TimeSpan.FromHours(25.5).TotalMilliseconds;
        game.Push(new PBShopHomeResponse { shop = (int)ShopType.mystical_shop, next = next });
        game.Step(45);
        Assert.Contains("\n25:", ShopUI.Instance.popoLabel.text);
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("Enjoy!", 1)]
    public void The_bar_counts_a_stamina_purchase_whose_reply_has_a_text(string text, int counted)
    {
        game.Push(new PBBuyPowerResponse { result = text });
        Assert.Equal(counted, PlayerInfoUI.Instance._hasBuy);
    }

    [Theory]
    [InlineData("", "")]
    [InlineData("Closed.", "robin")]
    public void The_contact_field_is_emptied_only_once_it_was_passed_on(string result, string left)
    {
        game.Open("VIPUI");
        VIPUI.Instance.input.text = "robin";
        game.Push(new PBVipSendQQResponse { result = result });
        Assert.Equal(left, VIPUI.Instance.input.text);
    }

    [Theory]
    [InlineData("", false, true)]
    [InlineData("", true, false)]
    [InlineData("Closed.", false, false)]
    public void Island_shop_reply_opens_the_shop_unless_it_was_refused_or_only_a_renewal(string result, bool renewed, bool opens)
    {
        Client.IsShopRefresh = renewed;
        game.Push(new PBIslandShopResponse { result = result });
        Assert.Equal((opens, result == ""), (game.Exists("ShopUI"), Client.TcpMessage.mFarFightHome != null));
    }

    [Fact]
    public void Second_island_shop_reply_closes_the_waiting_box()
    {
        OpenShop(ShopType.grimhold_shop);
        Dialogs.Ask(static server => server.ShopFarFightHomeRequest(0));
        game.Push(new PBIslandShopResponse());
        Assert.Equal((true, false), (game.Exists("ShopUI"), game.Exists("WaitingUI")));
    }

    [Theory]
    [InlineData(3, "3 is the most you can buy.")]
    [InlineData(-1, "25 is all you can afford.")]
    public void A_count_that_rises_no_further_says_why(int canbuy, string reason)
    {
        OpenShop(ShopType.pvp_shop, Ware(canbuy));
        game.Press("buyGoodsBtn0");
        for (var i = 0; i < 3; i++) game.Press("add10Btn");
        Assert.Equal(reason, game.TextOf("ShowTipsUI/mTips"));
    }

    [Fact]
    public void Quick_presses_on_a_ware_buy_nothing_through_the_dialog_that_opens_under_them()
    {
        var both = OpenShopWhereBuyLiesOnBuy();
        for (var press = 0; press < 10; press++)
        {
            game.Tap(both);
            game.Step(2);
        }
        Assert.Equal((true, 0), (game.Exists("ShopBuyItemUI"), game.Server.Sent<PBBuyItemRequest>().Count));
        game.Step(10);
        game.Tap(both);
        game.Step(2);
        Assert.Single(game.Server.Sent<PBBuyItemRequest>());
    }

    [Fact]
    public void Quick_hands_raise_the_count_and_buy()
    {
        var both = OpenShopWhereBuyLiesOnBuy();
        game.Tap(both);
        game.Step(10);
        game.Tap(Screen.PlaceOf(Screen.Shown("ShopBuyItemUI/addBtn").Single()));
        game.Step(2);
        game.Tap(both);
        game.Step(2);
        Assert.Equal(2, game.Server.Sent<PBBuyItemRequest>().Single().buynum);
    }

    [Theory]
    [InlineData("BuyNumUI/okBtn")]
    [InlineData("QuickBuyUI/BuyBtn")]
    [InlineData("RechargeUI/Recharge_1001")]
    public void Quick_presses_that_open_an_offer_buy_nothing_through_it(string button)
    {
        Client.TcpMessage.shopHome = new() { items = [new() { iid = Soup, canbuy = 10, price = 20 }] };
        game.Server.Answer((PBBuyItemRequest _) => new PBBuyItemResponse());
        (Client.mOpenCliendFunc, Client.TcpMessage.mRechargeHome) = (2, new());
        Open();
        var buy = Screen.PlaceOf(Screen.Shown(button).Single());
        UIManager.Instance.CloseUI(button[..button.IndexOf('/')]);
        game.Step(10);
        game.Tap(buy);
        Open();
        for (var press = 0; press < 10; press++) TapAndWait(2);
        Assert.Equal(0, Bought());
        game.Step(10);
        TapAndWait(4);
        Assert.Equal(1, Bought());

        void Open()
        {
            if (button.StartsWith("Quick", StringComparison.Ordinal)) Client.OpenQuickBuyPower(false);
            else if (button.StartsWith("Recharge", StringComparison.Ordinal)) RechargeUI.Open();
            else BuyNumUI.Instance.OpenUIByType(NumUIType.COSPointUI, 1, 5);
            game.Step();
        }

        void TapAndWait(int steps)
        {
            game.Tap(buy);
            game.Step(steps);
        }

        int Bought() =>
            game.Server.Sent<PBBuyItemRequest>().Count + game.Server.Sent<PBBuyNumRequest>().Count + game.Server.Sent<PBOrderIdRequest>().Count;
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(2, false)] // each costs more than the last
    public void Quick_buy_stays_open_and_sells_to_quick_presses_as_long_as_the_price_stays(int series, bool sellsMore)
    {
        Client.TcpMessage.shopHome = new() { items = [new() { iid = Soup, canbuy = 10, price = 20, index = series }] };
        game.Server.Answer((PBBuyItemRequest _) => new PBBuyItemResponse { shop = (int)ShopType.market_shop, buynum = 1 });
        Client.OpenQuickBuyPower(false);
        game.Step(10);
        var buy = Screen.PlaceOf(Screen.Shown("QuickBuyUI/BuyBtn").Single());
        for (var press = 0; press < 10; press++)
        {
            game.Tap(buy);
            game.Step();
        }
        Assert.Equal(sellsMore, game.Server.Sent<PBBuyItemRequest>().Count > 1);
        Assert.NotEmpty(game.Server.Sent<PBBuyItemRequest>());
    }

    /// <returns>A place on a ware's button and on that of the dialog which it opens.</returns>
    Vector2 OpenShopWhereBuyLiesOnBuy()
    {
        OpenShop(ShopType.pvp_shop, [.. Enumerable.Repeat(Ware(), 6)]);
        game.Press("buyGoodsBtn4");
        var buy = Screen.PlaceOf(Screen.Shown("ShopBuyItemUI/okBtn").Single());
        BuyShopItemUI.Instance.CloseSelf();
        game.Step(10);
        return (buy + Screen.PlaceOf(Screen.Shown("buyGoodsBtn4").Single())) / 2;
    }

    [Theory]
    [InlineData("ShopBuyItemUI")]
    [InlineData("ActiveBuyItemUI")]
    public void The_end_of_a_count_is_told_beside_the_buttons(string dialog)
    {
        OpenShop(ShopType.pvp_shop, Ware(canbuy: 5));
        if (dialog == "ShopBuyItemUI") game.Press("buyGoodsBtn0");
        else ActiveBuyItemUI.Instance.InitBuyItem(8010, new(), 5, null);
        game.Press(dialog + "/add10Btn");
        var note = ShowTipsUI.Instance.mTips.Owner.WorldPosition.Y;
        foreach (var button in (string[])["okBtn", "add10Btn"])
            Assert.True(MathF.Abs(Screen.Shown($"{dialog}/{button}").Single().WorldPosition.Y - note) > 50);
    }

    [Theory]
    [InlineData(ShopType.mystical_shop, 1, GoodsLimit.None, "You have bought this already.")]
    [InlineData(ShopType.pvp_shop, 3, GoodsLimit.None, "No more can be bought today.")]
    [InlineData(ShopType.tower_shop, 0, GoodsLimit.TowerFloor, "Needs tower floor 50")]
    public void A_greyed_ware_says_why_when_it_is_pressed(ShopType shop, int bought, GoodsLimit limit, string reason)
    {
        var ware = Ware(canbuy: Math.Max(bought, 1));
        (ware.buy, ware.limittype, ware.limitnum) = (bought, (int)limit, 50);
        OpenShop(shop, ware);
        game.Press("buyGoodsBtn0");
        Assert.Equal((reason, false), (game.TextOf("ShowTipsUI/mTips"), game.Exists("MessageBoxUI")));
    }

    [Theory]
    [InlineData((int)GoodsLimit.Level, 30, true)]
    [InlineData((int)GoodsLimit.Level, 31, false)]
    [InlineData((int)GoodsLimit.Vip, 0, true)]
    [InlineData(0, 99, true)] // a server that leaves the field out
    [InlineData(6, 99, true, "Needs level 99")] // a kind that only the server knows
    public void A_ware_can_be_bought_once_its_limit_is_reached(int limit, int needed, bool sold, string named = "")
    {
        var ware = Ware();
        (ware.limittype, ware.limitnum) = (limit, needed);
        OpenShop(ShopType.pvp_shop, ware);
        if (sold) Assert.Equal(named, game.TextOf("ShopUI/buyLimitLab"));
        game.Press("buyGoodsBtn0");
        Assert.Equal(sold, game.Exists("ShopBuyItemUI"));
    }

    [Fact]
    public void Way_to_a_shop_shows_the_ware_that_was_looked_for()
    {
        PBShopItem[] goods = [.. Enumerable.Range(0, 40).Select(static _ => Ware())];
        goods[30].iid = Marble;
        ShopUI.Instance.SoughtWare = Marble;
        OpenShop(ShopType.pvp_shop, goods);
        Assert.NotNull(ShopUI.Instance.shopGrid.CellOf("ShopObj/30"));
    }

    [Fact]
    public void Guild_offers_that_change_under_the_question_say_so()
    {
        var server = Client.GetSynNowTime();
        ShopUI.Instance.ShopType = ShopType.guild_shop;
        game.Open("ShopUI");
        game.Press("shareShopBtn");
        game.Push(new PBGuildRandResponse { refresh = server + 1500, randShop = [new() { itemID = Soup, itemNum = 1, itemMoney = 4, itemOldMoney = 8, itemCount = 9 }] });
        game.Press("buyShareItemBtn0");
        game.Step(40);
        game.Press("MessageBoxUI/OKBtn");
        game.Step(2);
        Assert.Contains("The offers have just changed. Have another look.", game.Texts);
        Assert.Empty(game.Server.Sent<PBGuildRandBuyRequest>());
    }

    [Theory]
    [InlineData(-1, 0, "25")] // 100 diamonds at 4 each
    [InlineData(7, 0, "7")]
    [InlineData(-1, 8010, "1")] // a second cost that the player lacks altogether
    [InlineData(-1, 9006, "12")] // guild money, which isn't in the bag
    public void The_count_settles_on_the_most_that_can_be_bought(int canbuy, int secondCost, string count)
    {
        Client.MoneyData[mMoneyType.MONEY_GUILD] = 12;
        var ware = Ware(canbuy);
        if (secondCost > 0) (ware.extype, ware.exiid, ware.exnum) = (3, secondCost, 1);
        OpenShop(ShopType.pvp_shop, ware);
        game.Press("buyGoodsBtn0");
        for (var i = 0; i < 3; i++) game.Press("add10Btn");
        Assert.Equal(count, game.TextOf("buyItemNumLabel"));
    }

    [Theory]
    [InlineData(1, mMoneyType.MONEY_DIAMOND, true)] // the last one, which needs no dialog
    [InlineData(-1, mMoneyType.MONEY_DIAMOND, true)]
    [InlineData(-1, mMoneyType.MONEY_PVP, false)]
    public void Only_want_of_diamonds_leads_from_a_ware_to_the_diamond_shop(int canbuy, mMoneyType money, bool leads)
    {
        (Client.MoneyData[mMoneyType.MONEY_DIAMOND], Client.MoneyData[mMoneyType.MONEY_PVP]) = (3, 3);
        OpenShop(ShopType.pvp_shop, Ware(canbuy, money: money));
        game.Press("buyGoodsBtn0");
        if (game.Exists("ShopBuyItemUI")) game.Press("ShopBuyItemUI/okBtn");
        game.Step(2);
        Assert.Equal(leads, game.Exists("MessageBoxUI/OKBtn"));
        if (leads) game.Press("MessageBoxUI/OKBtn");
        Assert.Equal(leads, game.Exists("RechargeUI"));
        Assert.Empty(game.Server.Sent<PBBuyItemRequest>());
    }

    [Fact]
    public void Achievements_that_can_be_bought_come_first_and_bought_ones_last()
    {
        (int Key, int Status)[] states = [(5, 2), (3, 0), (9, 1), (1, 1), (7, 0)];
        var sorted = ShopUI.achievementListSort(states.Select(state => new PBIntIntEntry { key = state.Key, value = state.Status }));
        Assert.Equal([1, 9, 3, 7, 5], sorted.Select(entry => entry.key));
    }

    [Fact]
    public void Guild_offers_that_stay_expired_are_not_asked_for_on_every_step()
    {
        game.Server.Answer((PBGuildRandRequest _) => new PBGuildRandResponse { refresh = 1 });
        OpenShop(ShopType.guild_shop);
        game.Press("shareShopBtn");
        game.Step(60);
        Assert.Equal(2, game.Server.Sent<PBGuildRandRequest>().Count);
    }

    [Fact]
    public void Quick_buy_asks_the_price_of_the_purchase_being_made()
    {
        Client.TcpMessage.shopHome = new() { items = [new() { iid = Soup, canbuy = 10, buy = 4, price = -1, index = 2 }] };
        Client.OpenQuickBuyPower(false);
        Assert.Equal(("Short of stamina", "36"), (game.TextOf("NameLab"), game.TextOf("BuyPriceLab")));
        Client.OpenQuickBuyBoss();
        Assert.False(game.Exists("BuyBtn"));
    }

    [Theory]
    [InlineData(9, true)]
    [InlineData(10, false)]
    public void Quick_buy_sells_as_long_as_the_day_allows(int bought, bool sells)
    {
        Client.TcpMessage.shopHome = new() { items = [new() { iid = Soup, canbuy = 10, buy = bought, price = 20 }] };
        Client.OpenQuickBuyPower(false);
        game.Press("QuickBuyUI/BuyBtn");
        game.Step(2);
        Assert.Equal((sells, !sells), (game.Server.Sent<PBBuyItemRequest>().Count == 1, game.Exists("ShowTipsUI")));
    }

    [Theory]
    [InlineData(MarketType.VipReward, true)]
    [InlineData(MarketType.Recharge, false)] // the box would hide the shop
    public void Quick_buy_that_leads_to_diamonds_stays_open_unless_their_page_is_behind_it(MarketType page, bool stays)
    {
        Client.TcpMessage.shopHome = new() { items = [new() { iid = Soup, canbuy = 10, price = 20 }] };
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 19;
        MarketUI.Instance.CurrentPage = page;
        game.Open("MarketUI");
        Client.OpenQuickBuyPower(true);
        game.Press("QuickBuyUI/BuyBtn");
        game.Press("MessageBoxUI/OKBtn");
        game.Step(5);
        Assert.Equal((true, stays, stays), (game.Exists("RechargeUI"), game.Exists("RechargeUI/CloseBtn"), game.Exists("QuickBuyUI")));
    }

    [Fact]
    public void A_VIP_level_that_is_bought_over_the_gifts_opens_those_it_reaches()
    {
        Client.TcpMessage.mRechargeHome = new();
        MarketUI.Instance.CurrentPage = MarketType.VipReward;
        game.Open("MarketUI");
        game.Press("buyGiftBtn0");
        game.Press("MessageBoxUI/1NOBtn");
        RechargeUI.Open();
        game.Push(new PBVIPRechargeResponse { vip = 1, recharge = 120 });
        game.Press("RechargeUI/CloseBtn");
        game.Press("buyGiftBtn1");
        Assert.Contains("VIP 1 gift", MessageBoxManager.Instance.mMessageInfo);
    }

    [Fact]
    public void Diamonds_that_are_bought_over_the_market_show_which_prices_can_be_paid_now()
    {
        Client.TcpMessage.shopHome = new() { items = [Ware()] };
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 3;
        MarketUI.Instance.CurrentPage = MarketType.Market;
        game.Open("MarketUI");
        Assert.Equal("[FF0000]4", game.TextOf("MarketUI/MoneyLab"));
        game.Push(new PBRefreshPlayer { money = [new() { key = (int)mMoneyType.MONEY_DIAMOND, value = 4 }] });
        Assert.Equal("[00FF00]4", game.TextOf("MarketUI/MoneyLab"));
    }

    [Theory]
    [InlineData(GoodsLimit.Level, 31, "From level 31")]
    [InlineData(GoodsLimit.Level, 30, null)]
    [InlineData(GoodsLimit.Vip, 2, "From VIP 2")]
    public void A_market_ware_for_higher_levels_names_the_level_before_it_asks_for_anything(GoodsLimit needs, int needed, string? reason)
    {
        var ware = Ware();
        (ware.limittype, ware.limitnum) = ((int)needs, needed);
        Client.TcpMessage.shopHome = new() { items = [ware] };
        MarketUI.Instance.CurrentPage = MarketType.Market;
        game.Open("MarketUI");
        game.Press("buyGoodsBtn0");
        Assert.Equal(reason == null, game.Exists("ShopBuyItemUI"));
        if (reason != null) Assert.Equal(reason, game.TextOf("ShowTipsUI/mTips"));
    }

    [Fact]
    public void A_VIP_level_that_is_bought_over_a_shop_adds_its_refreshes()
    {
        game.Server.Answer((PBShopHomeRequest request) => new PBShopHomeResponse
        {
            shop = request.shop, num = Client.PlayerInfo.vip,
            result = request.type == ShopRules.ListAnew && Client.PlayerInfo.vip < 1 ? "No more today." : "",
        });
        ShopUI.Instance.ShopType = ShopType.mystical_shop;
        game.Open("ShopUI");
        game.Step(5);
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 0;
        game.Press("refreshBtn");
        game.Step(2);
        Assert.Equal("No more today.", game.TextOf("ShowTipsUI/mTips"));
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 100;
        game.Push(new PBVIPRechargeResponse { vip = 1, recharge = 120 });
        game.Step(45);
        game.Press("refreshBtn");
        game.Step(2);
        Assert.Equal(2, game.Server.Sent<PBShopHomeRequest>().Count(static request => request.type == ShopRules.ListAnew));
    }

    [Fact]
    public void A_payment_moves_the_way_to_the_next_VIP_level_before_the_packs_are_listed_anew()
    {
        Client.TcpMessage.mRechargeHome = new();
        RechargeUI.Open();
        game.Push(new PBVIPRechargeResponse { recharge = 60 });
        Assert.Equal("60", game.TextOf("NowRechMoneyNumLab"));
    }

    [Fact]
    public void A_VIP_level_that_is_bought_over_the_exchange_asks_how_many_trades_it_allows()
    {
        game.Push(new PBBuyGoldHomeResponse { cur_buy = 1, max_buy = 5, diamond = 20, gold = 1 });
        game.Server.Answer((PBBuyGoldHomeRequest _) => new PBBuyGoldHomeResponse { cur_buy = 1, max_buy = 40, diamond = 20, gold = 1 });
        game.Push(new PBBuyGoldResponse { infos = [new() { diamond = 20, gold = 7, num = 1 }] });
        game.Push(new PBVIPRechargeResponse { vip = 2, recharge = 680 });
        game.Step(5);
        Assert.Contains("39/40", game.TextOf("mTitleNum"));
        Assert.Equal("7", game.TextOf("Result_/MNum"));
    }

    [Theory]
    [InlineData(60, false)]
    [InlineData(59, true)] // three exchanges cost 20 each
    public void A_refused_exchange_shows_the_reason_or_offers_diamonds_to_who_lacks_them(int diamonds, bool offered)
    {
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = diamonds;
        game.Server.Answer((PBBuyGoldRequest _) => new PBBuyGoldResponse { result = "Closed." });
        game.Push(new PBBuyGoldHomeResponse { max_buy = 5, diamond = 20, gold = 1 });
        game.Press("SubGoldMultiple");
        game.Step(5);
        Assert.Equal((!offered, offered), (game.Texts.Contains("Closed."), game.Exists("MessageBoxUI")));
        if (!offered) return;
        game.Press("OKBtn");
        game.Step(5);
        // A card's diamonds are shown over the recharge, and that stands over whatever leads to it.
        UIBase[] windows = [ShowRewardUI.Instance, RechargeUI.Instance, QuickBuyUI.Instance, ExchangeMoneyUI.Instance];
        var depths = windows.Select(static window => window.Owner.Position.Z).ToList();
        Assert.Equal(depths.Order(), depths);
    }

    [Theory]
    [InlineData(3_600_000, "Claim", 0)]
    [InlineData(-1, "4.99 €", 1)]
    [InlineData(500, "4.99 €", 1)] // it runs out while the window is open
    public void A_card_is_owned_only_while_it_runs(long left, string caption, int orders)
    {
        Client.mOpenCliendFunc = 2;
        Client.TcpMessage.mRechargeHome = new() { timeCards = [new() { card = 1001, end = Client.GetSynNowTime() + left }] };
        Client.TcpMessage.mMonthCardInfo = [new() { info = [new() { id = 1001, status = (int)CardStatus.Claimable }] }];
        Client.CheckOrRechVIP(true);
        game.Step(20);
        Assert.Equal(caption, game.TextOf("Recharge_1001/MoneyLab"));
        game.Press("Recharge_1001");
        game.Step(2);
        Assert.Equal(orders, game.Server.Sent<PBOrderIdRequest>().Count);
    }

    [Fact]
    public void With_no_stamina_left_to_buy_the_question_leads_to_the_VIP_levels()
    {
        game.Push(new PBBuyPowerHomeResponse { cur_buy = 3, max_buy = 3, diamond = 50 });
        Assert.StartsWith("You have bought 3 refills", MessageBoxManager.Instance.mMessageInfo);
        game.Press("MessageBoxUI/OKBtn");
        game.StepUntil(() => game.Exists("RechargeUI/PrivilObj"));
        Assert.Empty(game.Server.Sent<PBBuyPowerRequest>());
    }

    [Fact]
    public void VIP_levels_without_a_gift_light_no_dot()
    {
        Client.PlayerInfo.vip = 14;
        Client.TcpMessage.mRechargeHome = new() { gifts = (1 << 13) - 1 };
        Assert.False(Client.HasVipGift);
        Client.TcpMessage.mRechargeHome.gifts -= 8;
        Assert.True(Client.HasVipGift);
    }

    [Fact]
    public void Further_attempts_are_priced_from_the_next_purchase_of_the_day()
    {
        Client.PlayerInfo.vip = 3; // five a day
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 1000;
        BuyNumUI.Instance.OpenUIByType(NumUIType.DragronUI, 1, 2);
        game.Press("upBtn");
        var prices = DragonBuyCountTable.Instance;
        Assert.Equal(prices.GetPriceById(4) + prices.GetPriceById(5), BuyNumUI.Instance.curCostNum);
        game.Press("okBtn");
        game.Step(2);
        Assert.Single(game.Server.Sent<PBDragonBuyCountRequest>());
    }

    [Fact]
    public void Attempts_that_are_sold_out_have_no_price()
    {
        BuyNumUI.Instance.OpenUIByType(NumUIType.DragronUI, 1, 0);
        Assert.Equal(("0", "0"), (game.TextOf("curNumLab"), game.TextOf("costNumLab")));
        game.Press("okBtn");
        game.Step(2);
        Assert.Contains("No more can be bought today.", game.Texts);
        Assert.Empty(game.Server.Sent<PBDragonBuyCountRequest>());
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void Arena_shop_reply_opens_the_shop_unless_it_was_only_a_renewal(bool asked, int lists)
    {
        Client.IsShopRefresh = !asked;
        game.Push(new PBShopPKHomeResponse());
        game.Step(3);
        Assert.Equal(lists, game.Server.Sent<PBShopHomeRequest>().Count(request => request.shop != 1));
    }
}
