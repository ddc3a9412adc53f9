using Veloria.Client;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>The activity hubs. The clock starts at noon of the calendar's first day.</summary>
sealed partial class ActivitiesRoad : Road
{
    const int FirstTopUp = 2, Cards = 3, VipGifts = 4, Meal = 5, Visits = 16, Well = 22, RoadPatrol = 102, PackBonus = 105, SwapMeet = 113;
    const string Ok = "MessageBoxUI/OKBtn", Hub = "ActiveUI3";

    int Diamonds => ReadPlayer(static player => player.Owns(mMoneyType.MONEY_DIAMOND));

    int Gold => ReadPlayer(static player => player.Owns(mMoneyType.MONEY_GOLD));

    int Owned(int item) => ReadPlayer(player => player.Owns(item));

    [Leg]
    void Gifts()
    {
        OpenHub();
        Tab(Meal);
        Picture("meal");
        var stamina = Client.PlayerInfo.curPower;
        Tap("getReward_powerGet_-1");
        WaitUntil(() => Client.PlayerInfo.curPower == stamina + 50 && !HasDot(Meal));

        Tab(Visits);
        Picture("visits");
        var gold = Gold;
        Tap("getReward_login_1601");
        TakePopup();
        CheckEqual(gold + 10_000, Gold);
        Check(!HasDot(Visits) && !Sees("getReward_login_1601"));

        Tab(VipGifts);
        Picture("vip-day");
        Tap("getReward_VIPDaily_0");
        TakePopup();
        Tap("VIP_Btn_2");
        Picture("vip-week");
        var (diamonds, soups) = (Diamonds, Owned(8040));
        Tap("getReward_VIPWeek_1");
        Tap("UseItemUI/upBtn");
        Picture("vip-count");
        Tap("UseItemUI/okBtn");
        WaitUntil(() => TextOf("VIPweek_item_1/l_buyNum") == "Left: 3");
        Picture("vip-bought", after: 3);
        CheckEqual((diamonds - 120, soups + 6), (Diamonds, Owned(8040)));
        Check(!HasDot(VipGifts));
        CloseHub();

        Tap("smallMenuBtn");
        Tap("ConversionKeyBtn");
        Write("ui_GiftNumberPanel/mInput", "lampwarden");
        Picture("code");
        Tap("GetGiftBtn");
        TakePopup();
        CheckEqual(diamonds - 20, Diamonds);
        Write("ui_GiftNumberPanel/mInput", "lampwarden");
        Tap("GetGiftBtn");
        WaitUntil(() => Reads("You have used this code already."));
        Tap($"{Hub}/CloseUI");
        Tap("smallBtnGroupPanel");
    }

    [Leg]
    void TopUps()
    {
        TapAtHome("welfare");
        Tap("CannotBuyWelfareBtn");
        Tap(Ok);
        TopUp("Recharge_1001");
        WaitFor("BuyWelfareBtn");
        Picture("fund");
        var diamonds = Diamonds;
        Tap("BuyWelfareBtn");
        Tap(Ok);
        Tap("getReward_welfare_1");
        WaitUntil(() => Diamonds == diamonds - 1000 + 150 && !Sees("getReward_welfare_1"));
        Picture("fund-bought", after: 3);
        Tap("welfare_Btn_2");
        Picture("fund-members", after: 3);
        Tap("getReward_funds_1");
        WaitUntil(() => Diamonds == diamonds - 1000 + 250 && !Sees("getReward_funds_1"));

        Tab(Cards);
        Picture("cards", after: 3);
        Tap("getReward_monthCard_1001");
        TakePopup();
        CheckEqual(diamonds - 1000 + 350, Diamonds);

        Tab(FirstTopUp);
        Picture("first-top-up");
        Tap("getReward_firstRecharge_100");
        MeetHero();
        TakePopup();
        WaitUntil(() => !RowsOf("button_grid").Contains($"activity_{FirstTopUp}"));

        Tab(PackBonus);
        Tap("getReward_singleRecharge_2");
        TakePopup();
        Tap("singleRecharge_item_1/RechargeBtn");
        TopUp("Recharge_1007");
        WaitFor("getReward_singleRecharge_4");
        Picture("pack-bonus");
        var lanterns = Owned(8061);
        Tap("getReward_singleRecharge_4");
        Choose("checkbox_1_8061");
        WaitUntil(() => Owned(8061) == lanterns + 2);
        CloseHub();
    }

    /// <summary>Paper lanterns cost scrolls and gold.</summary>
    [Leg]
    void TwoPrices()
    {
        for (var day = 1; day < 8; day++) NextDay();
        OpenHub();
        Tab(SwapMeet);
        ScrollTo("getReward_exchange_6");
        var (gold, scrolls) = (Gold, Owned(8020));
        Tap("getReward_exchange_6");
        Tap("ActiveBuyItemUI/add10Btn");
        Picture("two-prices");
        Tap("ActiveBuyItemUI/okBtn");
        WaitUntil(() => Owned(8020) == scrolls - 60);
        CheckEqual(gold - 30_000, Gold);
        Wait(4);
        CloseHub();
    }

    [Leg]
    void Reels()
    {
        Tap("LuckyCharge");
        WaitFor("StartLotteryBtn");
        Picture("before");
        Tap("StartLotteryBtn");
        Strip("spin", 9, 0.3f);
        var draw = ReadPlayer(static player => player.Day.LuckyDraw!);
        var digits = $"{draw.Pack:0000}{draw.Gift:0000}";
        CheckEqual(digits, ReelsRead());
        WaitFor("ui_LuckySingleChargePanel/RechargeBtn");
        Picture("drawn");
        CheckEqual(digits, ReelsRead());
        Tap("ui_LuckySingleChargePanel/RechargeBtn");
        TopUp($"Recharge_{RechargeTable.Instance.mData.Values.First(row => row.mBasicReward == draw.Pack && row.mDailyReward == 0).mID}");
        var diamonds = Diamonds;
        Tap("LuckyChargeRewardBtn");
        WaitFor("LuckyHasGotBtn");
        Picture("claimed");
        CheckEqual(diamonds + draw.Gift, Diamonds);
        CloseHub();
        Check(!Sees("LuckyCharge"));
        NextDay();
        WaitFor("LuckyCharge");
    }

    [Leg]
    void Wishes()
    {
        OpenHub();
        Tab(Well);
        Picture("well");
        Check(!Sees("reward1/needsVip"));
        CheckEqual(("Needs VIP 3", "Needs VIP 6"), (TextOf("reward2/vipLabel"), TextOf("reward3/vipLabel")));
        Tap("DetailBtn");
        Picture("no-log");
        Tap("CloseDetail");
        var (diamonds, gold) = (Diamonds, Gold);
        EditPlayer(static player => player.Vip = 12);
        CloseHub();
        LogInAgain();
        OpenHub();
        Tab(Well);
        Check(!Sees("needsVip"));
        for (var vow = 1; vow <= 15; vow++)
        {
            TapQuickly("diamondReward_Btn");
            if (vow == 2) Tap("MessageBoxUI/OKBtn"); // the first was free
            WaitUntil(() => TextOf("diamondReward_lastNum") == $"Wishes left: {15 - vow}");
            if (Sees("diamondReward_lightObj") && vow < 8) Strip($"generous-{vow}", 3, 0.3f);
            WaitUntil(() => !Sees("diamondReward_lightObj"));
        }
        CheckEqual(diamonds - 595, Diamonds);
        CheckEqual($"Gold so far: {Gold - gold}", TextOf("diamondReward_summationGold"));
        Tap("reward1");
        Picture("box");
        TakePopup();
        WaitUntil(() => Diamonds == diamonds - 595 + 30);
        Wait(3);
        Picture("spent");
        Tap("DetailBtn");
        Picture("log");
        Tap("CloseDetail");
        CloseHub();
    }

    [Leg]
    void Online()
    {
        Tap("OnlineRewardBtn");
        WaitFor("online_item_1");
        Picture("waiting");
        MoveClock(TimeSpan.FromMinutes(5));
        WaitFor("getReward_online_1");
        Picture("due");
        var gold = Gold;
        Tap("getReward_online_1");
        TakePopup();
        CheckEqual(gold + 5000, Gold);
        CloseHub();
        Picture("home-counts");
        MoveClock(TimeSpan.FromHours(2));
        for (var reward = 2; reward <= 6; reward++)
        {
            WaitUntil(() => Reads("Ready!"));
            Tap("OnlineRewardBtn");
            TakePopup();
        }
        WaitUntil(() => !Sees("OnlineRewardBtn"));
        NextDay();
        WaitFor("OnlineRewardBtn");
    }

    [Leg]
    void Trouble()
    {
        OpenHub();
        Tab(Visits);
        var gold = Gold;
        LoseReplyTo(() => Tap("getReward_login_1601"));
        WaitUntil(() => Sees("login_item_1/claimed"));
        CheckEqual(gold + 10_000, Gold);

        // The well is used up elsewhere: the refusal leaves neither a waiting box nor a dead button.
        Tab(Well);
        EditPlayer(static player => player.Day.Vows = [.. Enumerable.Repeat(new Vow(0, 1, 0, 1_000_000), 3)]);
        Tap("diamondReward_Btn");
        WaitUntil(() => Reads("No wishes left today."));
        EditPlayer(static player => player.Day.Vows = []);
        Tap("diamondReward_Btn");
        WaitUntil(() => Gold > gold + 10_000);
        CloseHub();

        Veteran.Create(Simulation.Server, "bob", Password, "Bob");
        LogInAgain(restartServer: true, account: "bob");
        OpenHub();
        Tab(Visits);
        Check(Sees("getReward_login_1601"));
        CloseHub();
    }

    string ReelsRead() => string.Concat(ActiveUI3.Instance.slotMachine.lineList
        .Select(static reel => reel.items.Single(static tile => MathF.Abs(tile.Owner.Position.Y) < 5).digit));

    void OpenHub(string button = "ActiveBtn")
    {
        TapAtHome(button);
        WaitFor(Hub);
        Settle();
    }

    void CloseHub()
    {
        Tap($"{Hub}/CloseUI");
        WaitForHome();
    }

    void Tab(int aid)
    {
        Settle();
        ScrollTo($"activity_{aid}");
        Tap($"activity_{aid}");
        WaitUntil(() => ActiveUI3.Instance.currentActivityInfo?.aid == aid);
        Settle();
    }

    void Settle()
    {
        Wait(0.3f);
        WaitUntil(static () => WaitingUI.Opened == null);
    }

    bool HasDot(int aid) => Find($"activity_{aid}")!.FindDeep("redPoint")!.Active;

    void TakePopup()
    {
        Tap("ShowRewardUI/CloseRewardPanel");
        Settle();
    }

    void Choose(string choice)
    {
        WaitFor(choice);
        Tap(Find(choice)!.GetBelow<IconCell>()!.Owner.Name);
        Picture("choice");
        Tap("CloseChooseRewardPanel");
        WaitUntil(() => !Sees("CloseChooseRewardPanel"));
    }

    void MeetHero()
    {
        WaitFor("GetRoleUI");
        Wait(4);
        Tap("GetRoleUI/CloseUIBtn");
        WaitUntil(() => !Sees("GetRoleUI"));
    }

    /// <summary>On the market's page of packs, and back.</summary>
    void TopUp(string pack)
    {
        var before = Client.PlayerInfo.recharge;
        WaitFor("RechargeUI");
        ScrollTo(pack);
        Tap(pack);
        WaitUntil(() => Client.PlayerInfo.recharge > before);
        Wait(3);
        Tap("MarketUI/CloseUI");
        WaitFor(Hub);
    }

    void NextDay()
    {
        var list = Client.TcpMessage.mActivityList;
        MoveClock(TimeSpan.FromDays(1));
        WaitUntil(() => Client.TcpMessage.mActivityList != list, 90);
        Wait(1);
    }
}
