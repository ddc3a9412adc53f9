using Veloria.Client;
using Veloria.Engine;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

sealed partial class ShopsRoad : Road
{
    const int Soup = 8040;
    const string Ok = "MessageBoxUI/OKBtn";

    int Diamonds => ReadPlayer(player => player.Owns(mMoneyType.MONEY_DIAMOND));

    int Purchases => ReadPlayer(player => player.DoneToday(Deed.ShopPurchase));

    [Leg]
    void Market()
    {
        var (diamonds, soups) = (Diamonds, ReadPlayer(player => player.Owns(Soup)));
        TapAtHome("4_StoreObj");
        Tap("MarketUI/marketBtn");
        Picture("goods");
        Check(Reads("15 left, price rises"));
        Hold(Screen.Reachable(MarketUI.Instance.ShopGrid.Owner.GetBelow<GoodsCell>()!.Owner)!.Value, 0.5f, () => Check(Sees("TipsUI")));
        Tap("MarketUI/buyGoodsBtn0");
        Tap("ShopBuyItemUI/addBtn");
        Tap("ShopBuyItemUI/addBtn");
        Picture("how-many");
        Drag("ShopBuyItemUI/okBtn", new System.Numerics.Vector2(0, 200));
        Check(Sees("ShopBuyItemUI"), "a finger that slides off buys nothing");
        Tap("ShopBuyItemUI/okBtn");
        Picture("bought");
        CheckEqual(diamonds - (20 + 24 + 28), Diamonds);
        CheckEqual(soups + 3, ReadPlayer(player => player.Owns(Soup)));
        CheckEqual(32, TcpMessageManage.Instance.shopHome!.items[0].price);
        Wait(7);
        Tap("lotteryBtn");
        Picture("lanterns");
        Tap("MarketUI/CloseUI");
    }

    [Leg]
    void LongShelf()
    {
        OpenShop(ShopType.fashion_shop);
        var last = RowsOf("shopGrid2")[^1];
        Check(ShopUI.Instance.shopGrid2.CellOf(last) == null, "only the wares in sight have cells");
        for (var i = 0; i < 6; i++) Scroll("shopGrid2", new(0, 400));
        Scroll("shopGrid2", new(0, 400));
        Picture("end");
        var held = Client.GetItemNum(8074);
        Tap($"ShopUI/buyGoodsBtn{last["ShopObj/".Length..]}");
        Tap("ShopBuyItemUI/okBtn");
        WaitUntil(() => Client.GetItemNum(8074) == held + 5);
        Wait(7);
        LeaveShops();
    }

    /// <summary>One refill is bought and one is refused: the stamina box tells of one.</summary>
    [Leg]
    void Refills()
    {
        void Refill(string answer)
        {
            TapAtHome("1InfoBtn");
            Tap("RoleListUI/AddTili");
            Tap(Ok);
            WaitUntil(() => Reads(answer));
            Picture("answer", after: 0.4f);
            Tap("RoleListUI/CloseUI");
            WaitForHome();
        }

        Refill("+120 stamina. Enjoy!");
        Tap("PlayerInfoUI/AddTili");
        while (Client.PlayerInfo.curPower < Supplies.StaminaLimit)
        {
            Tap("QuickBuyUI/UseBtn");
            Wait(1);
        }
        Tap("QuickBuyUI/CloseUI");
        Refill("You have plenty of stamina. Use some first.");
        Tap("PlayerInfoUI/ask");
        CheckEqual("Refills bought under Heroes today: 1", TextOf("hasBuy"));
        Picture("told");
        PressKey(Key.Escape);
    }

    [Leg]
    void RunningShort()
    {
        EditPlayer(player => (player.Stamina.Count, player.Money[mMoneyType.MONEY_GOLD]) = (0, 0));
        EditPlayer(player => player.Items.Remove(Soup));
        TapAtHome("4BagBtn");
        Tap("PlayerInfoUI/AddTili");
        Tap("QuickBuyUI/UseBtn");
        WaitUntil(() => Reads("You don't have enough of these."));
        Picture("stamina");
        var diamonds = Diamonds;
        Tap("QuickBuyUI/BuyBtn");
        WaitUntil(() => TextOf("QuickBuyUI/BuyPriceLab") == "24");
        CheckEqual(diamonds - 20, Diamonds);
        Check(RowsOf("PackUI/ItemGridObj").Contains($"ItemObj:{Soup}"));
        Tap("QuickBuyUI/UseBtn");
        WaitUntil(() => Client.PlayerInfo.curPower > 0);
        Tap("QuickBuyUI/CloseUI");
        Tap("PackUI/CloseUI");
        Tap("PlayerInfoUI/AddMoney");
        Tap("QuickBuyUI/BuyBtn");
        Picture("gold");
        CheckEqual(25_000, ReadPlayer(player => player.Owns(mMoneyType.MONEY_GOLD)));
        var buy = Screen.Reachable("QuickBuyUI/BuyBtn")!.Value;
        for (var i = 0; i < 3; i++)
        {
            Hold(buy, 0.1f);
            Wait(0.4f);
        }
        CheckEqual(100_000, ReadPlayer(player => player.Owns(mMoneyType.MONEY_GOLD)));
        Tap("QuickBuyUI/CloseUI");
        Tap("PlayerInfoUI/AddVim");
        Picture("energy");
        Tap("QuickBuyUI/CloseUI");
        EditPlayer(static player => player.Money[mMoneyType.MONEY_DIAMOND] = 5);
        TapAtHome("4_StoreObj");
        Tap("MarketUI/marketBtn");
        Picture("too-dear");
        Tap("MarketUI/buyGoodsBtn0");
        TapShortOfDiamonds("ShopBuyItemUI/okBtn");
        var left = Diamonds;
        Tap("ShopBuyItemUI/okBtn");
        WaitUntil(() => Diamonds == left - 24);
        Tap("MarketUI/CloseUI");
    }

    [Leg]
    void Costume()
    {
        const int BarnDance = 10101, Piece = 101010;
        int Pieces() => ReadPlayer(static player => player.Owns(Piece));

        OpenShop(ShopType.fashion_shop);
        Picture("whole-costume");
        Tap("ShopUI/buyGoodsBtn0");
        Tap(Ok);
        WaitFor("GetRoleUI/CloseUIBtn");
        Picture("new", after: 2);
        Tap("GetRoleUI/CloseUIBtn");
        Check(ReadPlayer(static player => player.Costumes.ContainsKey(BarnDance)));
        LeaveShops();

        var before = Pieces();
        MoveClock(TimeSpan.FromDays(1));
        Wait(3);
        OpenShop(ShopType.fashion_shop);
        Tap("ShopUI/buyGoodsBtn0");
        Picture("known");
        Check(Reads("10 left, costume owned"), "the shop warns of pieces that nobody needs");
        Tap(Ok);
        Tap("GetRoleUI/CloseUIBtn");
        Check(Reads("You own this costume already."));
        Picture("pieces-instead");
        Tap("GetRoleUI/CloseUIBtn");
        CheckEqual(before + 20, Pieces());
        LeaveShops();
    }

    [Leg]
    void Exchange()
    {
        EditPlayer(player => player.Money[mMoneyType.MONEY_GOLD] = 0);
        TapAtHome("1InfoBtn");
        Check(!Client.CostMoneyValidate(1));
        Tap(Ok);
        Picture("offer");
        var purse = Diamonds;
        TapShortOfDiamonds("SubGoldMultiple", leave: () => Escape("RechargeUI"));
        EditPlayer(player => player.Money[mMoneyType.MONEY_DIAMOND] = purse);
        Wait(0.5f);
        var (diamonds, shown) = (Diamonds, TextOf("severalCost"));
        Tap("SubGoldMultiple");
        Wait(2);
        CheckEqual(shown, $"{diamonds - Diamonds}");
        Picture("results");
        Check(ReadPlayer(player => player.Owns(mMoneyType.MONEY_GOLD)) >= 3 * Allowance.Gold(Veteran.Level));
        // The purchase has brought VIP 2 and with it two more trades.
        Tap("SubGoldMultiple");
        Wait(2);
        Tap("SubGold");
        Wait(1);
        Picture("closed");
        Tap("ExchangeMoneyUI/VipBtn");
        WaitFor("RechargeUI/PrivilObj");
        Tap("MarketUI/CloseUI");
    }

    [Leg]
    void TopUp()
    {
        var diamonds = Diamonds;
        Tap("PlayerInfoUI/AddDiamond");
        Picture("packs");
        Check(Reads("Play money: nothing is charged"));
        Tap(Screen.PlaceOf(Find("Recharge_1001/InfoLab")));
        Wait(1);
        CheckEqual(diamonds, Diamonds); // only the price is a button
        TapQuickly("Recharge_1001");
        WaitUntil(() => Client.PlayerInfo.vip == 2);
        CheckEqual(diamonds + 300, Diamonds);
        Wait(3);
        TapQuickly("Recharge_1001");
        WaitFor("ShowRewardUI");
        Tap("ShowRewardUI/CloseRewardPanel");
        CheckEqual(diamonds + 300 + 100, Diamonds);
        diamonds += 100;
        ScrollTo("Recharge_1006");
        Tap("Recharge_1006");
        WaitUntil(() => Client.PlayerInfo.vip == 3);
        CheckEqual(diamonds + 300 + 2 * 680, Diamonds);
        Wait(3);
        Picture("topped-up");
        Client.ServiceContact = "0800 555 0199";
        Tap("PriBtn");
        Tap("RechargeUI/RightBtn");
        Picture("levels");
        Tap("serviceBtn");
        Picture("service");
        Tap("VIPUI/CloseUI");
        Tap("gotoGift");
        Picture("gifts");
        TapShortOfDiamonds("buyGiftBtn1");
        EditPlayer(player => player.Money[mMoneyType.MONEY_DIAMOND] = diamonds + 300 + 2 * 680);
        Tap("buyGiftBtn1");
        WaitUntil(() => Reads("Buy VIP 1 gift for 30 diamonds?"));
        Tap(Ok);
        WaitFor("ShowRewardUI");
        Picture("gift");
        CheckEqual(diamonds + 300 + 2 * 680 - 30, Diamonds);
        Tap("ShowRewardUI/CloseRewardPanel");
        Check(!Sees("buyGiftBtn1"));
        Tap("MarketUI/CloseUI");
    }

    [Leg]
    void EveryShop()
    {
        OpenShop(ShopType.mystical_shop);
        foreach (var shop in ShopTable.Instance.GetShopList().Where(shop => shop.mId != (int)ShopType.guild_shop))
        {
            var tab = $"Button_{shop.mOpenLevel}_{shop.mId}";
            ScrollTo(tab);
            Tap(tab);
            Wait(5);
            Picture($"shop-{shop.mId}");
            Check(Sees("AddMoney") == Sees("currencyHint"), "a shop tells where its currency comes from, if there is a way to it");
            if (shop.mId == (int)ShopType.Hai_shop1)
                Hold(Screen.Reachable(ShopUI.Instance.shopGrid.Owner.GetBelow<GoodsCell>()!.Owner)!.Value, 0.5f, () => Picture("inside-a-gift"));
            BuyFirstWare();
        }
        LeaveShops();
    }

    [Leg]
    void Guild()
    {
        TapAtHome("allShops");
        Tap($"ShopBtn{(int)ShopType.guild_shop}");
        Check(ShopUI.Opened == null);
        Tap("CloseShopUI");
        Simulation.Server.JoinGuild(Account);
        Wait(3);
        OpenShop(ShopType.guild_shop);
        Picture("goods");
        BuyFirstWare();
        Tap("ShopUI/achievement");
        Picture("earned");
        VisitBag();
        WaitFor("achievementPanel");
        Tap("shareShopBtn");
        Wait(2);
        VisitBag();
        WaitFor("buyShareItemBtn0");
        Picture("offers");
        var diamonds = Diamonds;
        Tap("buyShareItemBtn0");
        Tap(Ok);
        WaitUntil(() => Reads("Bought"));
        CheckEqual(diamonds - 60, Diamonds);
        MoveClock(TimeSpan.FromDays(1));
        WaitUntil(() => Sees("buyShareItemBtn0") && !Reads("Bought"));
        LeaveShops();

        void VisitBag()
        {
            Tap("SlideBtnUI/SwitchRightBtn");
            Tap("SlideBtnUI/3BagBtn");
            Tap("PackUI/CloseUI");
        }
    }

    [Leg]
    void Earned()
    {
        const int Ware = 8010;
        var (owned, coins) = ReadPlayer(player => (player.Owns(Ware), player.Owns(mMoneyType.MONEY_BOSS)));
        OpenShop(ShopType.boss_shop);
        Tap("ShopUI/achievement");
        var goods = RowsOf("achievementGrid");
        TapQuickly("buyAchivement402");
        WaitUntil(() => Reads("Bought"));
        CheckEqual(string.Join(' ', goods), string.Join(' ', RowsOf("achievementGrid")));
        CheckEqual((owned + 5, coins - 100), ReadPlayer(player => (player.Owns(Ware), player.Owns(mMoneyType.MONEY_BOSS))));
        Wait(7);
        Picture("bought");
        LeaveShops();
    }

    [Leg]
    void Escape()
    {
        void EscapeCloses(string front, string? behind = null)
        {
            WaitFor(front);
            Wait(1);
            PressKey(Key.Escape);
            Wait(1);
            Check(!Sees(front));
            if (behind != null) Check(Sees(behind));
        }
        Tap("PlayerInfoUI/AddTili");
        EscapeCloses("QuickBuyUI");
        TapAtHome("1InfoBtn");
        Tap("RoleListUI/AddMoney");
        EscapeCloses("ExchangeMoneyUI", behind: "RoleListUI");
        EscapeCloses("RoleListUI");
        Tap("PlayerInfoUI/AddDiamond");
        Tap("PriBtn");
        Open("VIPUI");
        EscapeCloses("VIPUI", behind: "RechargeUI");
        EscapeCloses("MarketUI");
        TapAtHome("4_StoreObj");
        Tap("MarketUI/marketBtn");
        Tap("MarketUI/buyGoodsBtn0");
        EscapeCloses("ShopBuyItemUI", behind: "MarketUI");
        Tap("lotteryBtn");
        EscapeCloses("MarketUI");
        OpenShop(ShopType.mystical_shop);
        Tap("ShopUI/AddMoney");
        EscapeCloses("CloseTips", behind: "ShopUI");
        EscapeCloses("ShopUI");
        EscapeCloses("CloseShopUI");
    }

    [Leg]
    void NewGoods()
    {
        OpenShop(ShopType.mystical_shop);
        var first = GoodsOnSale();
        Tap("refreshBtn");
        Strip("refresh");
        var second = GoodsOnSale();
        Check(!first.SequenceEqual(second));
        CheckEqual(Veteran.ItemsOfEachKind - 1, ReadPlayer(player => player.Owns(ShopRules.RefreshItem)));
        Tap("ShopUI/AddMoney");
        Picture("soul-dust");
        Tap("CloseTips");
        MoveClock(TimeSpan.FromDays(1));
        WaitUntil(() => !GoodsOnSale().SequenceEqual(second), 120);
        Picture("next-day");
        LeaveShops();
        MoveClock(TimeSpan.FromDays(1));
        WaitUntil(() => MainBtnUI.Instance.ShopTipsSpr.Enabled);
        TapAtHome("allShops");
        Wait(1);
        Picture("marked");
        var trader = $"ShopBtn{(int)ShopType.mystical_shop}";
        Check(Sees($"{trader}/newGoods"), "the dot at the list's button leads on to the trader");
        Tap(trader);
        WaitFor("ShopUI/buyGoodsBtn0");
        BuyFirstWare();
        Check(Reads("Bought"));
        Picture("sold");
        LeaveShops();
        Check(!Sees($"{trader}/newGoods"));
    }

    List<string> GoodsOnSale()
    {
        Wait(1.5f);
        return [.. ShopUI.Instance.shopGrid2.Owner.AllBelow<GoodsCell>().Select(cell => cell.nameLabel.text)];
    }

    void OpenShop(ShopType shop)
    {
        TapAtHome("allShops");
        Tap($"ShopBtn{(int)shop}");
        WaitFor("ShopUI/buyGoodsBtn0");
    }

    void LeaveShops()
    {
        Tap("ShopUI/CloseUI");
        Tap("CloseShopUI");
    }

    void BuyFirstWare()
    {
        var before = Purchases;
        Tap("ShopUI/buyGoodsBtn0");
        Wait(0.5f);
        if (Sees("ShopBuyItemUI")) Tap("ShopBuyItemUI/okBtn");
        else if (Sees(Ok)) Tap(Ok);
        WaitUntil(() => Purchases == before + 1);
        Wait(7);
        if (GetRoleUI.Opened == null) return;
        Picture("new-hero");
        while (GetRoleUI.Opened != null)
        {
            Tap("GetRoleUI/CloseUIBtn");
            Wait(1.5f);
        }
    }
}
