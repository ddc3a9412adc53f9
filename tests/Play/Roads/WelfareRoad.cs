using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

sealed partial class WelfareRoad : Road
{
    const string Ok = "MessageBoxUI/OKBtn", LongName = "WWWWWWWWWWWWWWW";
    const int CatchesPerDay = 5;

    int Diamonds => ReadPlayer(player => player.Owns(mMoneyType.MONEY_DIAMOND));

    int Holds(int item) => ReadPlayer(player => player.Holds(item));

    void PassDays(int days)
    {
        MoveClock(TimeSpan.FromDays(days));
        Wait(3);
    }

    void OpenFromHome(string button, string sign)
    {
        WaitForHome();
        Tap("MainBtnUI/" + button);
        WaitFor(sign);
        Wait(1);
    }

    /// <summary>Buys a pack in the diamond shop that is opening, and goes back.</summary>
    void TopUp(int pack)
    {
        var before = Client.PlayerInfo.recharge;
        WaitFor("Recharge_1004");
        ScrollTo($"Recharge_{pack}");
        Tap($"Recharge_{pack}");
        WaitUntil(() => Client.PlayerInfo.recharge > before);
        Wait(3);
        PressKey(Key.Escape);
    }

    void TakeRewardPanel()
    {
        WaitFor("ShowRewardUI");
        Tap(ShowRewardUI.Instance.getRewardBtn.Owner.Name);
        WaitUntil(() => !Sees("ShowRewardUI"));
    }

    static string FirstToGrab() => Find("homePacklistGrid").AllBelow<RedPacketItem>()
        .OrderByDescending(static cell => cell.Owner.Position.Y).First(static cell => cell.grabBtn!.Active).grabBtn!.Name;

    [Leg]
    void Packets()
    {
        EditPlayer(player => player.Name = LongName);
        LogInAgain();
        OpenFromHome("RedPacket", "homePacklistGrid/countLabel");
        Picture("in the air");
        Tap("mineBtn");
        Picture("none of my own");
        Tap("launchBtn");
        TopUp(1009);
        WaitFor("mineDetailObj");
        Tap("homeBtn");
        Wait(1);
        var diamonds = Diamonds;
        for (var caught = 1; caught <= CatchesPerDay; caught++)
        {
            Tap(FirstToGrab());
            WaitFor("ShowRewardUI");
            if (caught == 1) Picture("caught");
            TakeRewardPanel();
            WaitUntil(() => Reads($"Catches left: {CatchesPerDay - caught}/"));
        }
        var gained = Diamonds - diamonds;
        Tap(FirstToGrab());
        WaitUntil(() => Reads("Your hands are full"));
        CheckEqual(diamonds + gained, Diamonds);
        Check(!RedPointManager.Instance.RedPointList[(int)Protocol.RedPointType.REDPACKET]);
        Wait(3);
        Picture("hands full");
        Tap("rankBtn");
        WaitUntil(() => Sees("selfRank") && TextOf("selfRank/dataLabel") == $"{gained}");
        Picture("ranking");
        Tap("rankRewardBtn");
        Picture("prizes");
        Tap("closeRank");
        MoveClock(TimeSpan.FromHours(2));
        Tap("mineBtn");
        Picture("my own");
        Tap("mineRedPacketGrid/showDetailBtn1000");
        WaitUntil(() => Reads("from " + LongName));
        Picture("who caught mine");
        Tap("closeSingle");
        MoveClock(TimeSpan.FromHours(5));
        WaitUntil(() => Reads("Gone"));

        // The run ends under the open window, and the post brings the prize.
        PassDays(7);
        WaitForHome();
        Check(!Sees("MainBtnUI/RedPacket") && ReadPlayer(player => player.Mails.Exists(mail => mail.Title == "Red packets")));
        PassDays(7);
        OpenFromHome("RedPacket", "homePacklistGrid/countLabel");
        Check(Reads("Catches left: 5/5"));
        Tap("RedPacketUI/CloseUI");
    }

    [Leg]
    void Funds()
    {
        OpenFromHome("MonthFundBtn", "GoToBuy");
        Picture("offer");
        Tap("RewardPreview");
        Picture("all rewards");
        Tap("ClosePreview");
        Tap("GoToBuy");
        Tap("ActiveUI3/RechargeBtn");
        TopUp(1006);
        Tap("ActiveUI3/CloseUI");
        WaitFor("BtnCantGo");
        Picture("joined");

        // The offer ends under the open window.
        PassDays(7);
        WaitFor("Item1_101");
        var gold = Holds(Currencies.Gold);
        Picture("first day");
        Hold("Item0_102/ItemBase", 1, () => Check(Sees("TipsUI")));
        Tap("Item1_101");
        WaitFor("Item2_101");
        Picture("claimed", after: 0.4f);
        CheckEqual(gold + 250_000, Holds(Currencies.Gold));
        Tap("BtnTwo");
        WaitFor("GoToBuy");
        Wait(3);
        Picture("second fund");
        Tap("MonthFundUI/CloseUI");

        PassDays(7);
        Check(MainBtnUI.Instance.MonthFundTipSpr.Enabled);
        OpenFromHome("MonthFundBtn", "Item1_108");
        Check(!Sees("BtnTwo") && Sees("Item0_109"));
        var potions = Holds(4002);
        PressScrolled("GetRewardGrid", () =>
        {
            LoseReplyTo(() => Tap("Item1_102"));
            Check(Sees("Item2_102"));
        });
        LogInAgain(restartServer: true);
        OpenFromHome("MonthFundBtn", "Item2_102");
        CheckEqual(potions + 5, Holds(4002));
        Picture("second run");
        Tap("MonthFundUI/CloseUI");
    }

    [Leg]
    void Together()
    {
        Check(!Sees("MainBtnUI/teamBuyBtn"));
        EditPlayer(player => player.RemoveItem(TeamPrice.Coupon, player.Owns(TeamPrice.Coupon) - 30));
        PassDays(10);
        OpenFromHome("teamBuyBtn", "buyBtn");
        Picture("wares");
        Check(TeamBuyUI.Instance is { leftBtn.Position.X: < -500, rightBtn.Position.X: < 500 });
        ScrollTo("teamBuyWare9");
        Tap("teamBuyWare9");
        TapShortOfDiamonds("buyBtn");
        Tap("buyBtn");
        Picture("prompt");
        Tap("NOBtn");
        Tap("buyBtn");
        Wait(0.5f);
        var (diamonds, gifts) = (Diamonds, Holds(8504));
        var (asked, back) = (TextOf("promptMoneyLab"), TextOf("promptScrollLab"));
        CheckEqual("30", TextOf("promptUseScrollLab"));
        Tap("TeamBuyUI/OKBtn");
        WaitUntil(() => Reads("Left to buy today: 0"));
        Picture("bought", after: 0.4f);
        CheckEqual((asked, back, gifts + 1), ($"{diamonds - Diamonds} diamonds", $"{Holds(TeamPrice.Coupon)}", Holds(8504)));
        Wait(4);
        Tap("rewardBtn");
        var lanterns = Holds(8060);
        PressScrolled("pointRewardGrid", () =>
        {
            Tap("getRewardBtn300");
            WaitUntil(() => RowsOf("pointRewardGrid") is ["pointReward100", "pointReward800", ..]);
        });
        CheckEqual(lanterns + 1, Holds(8060));
        Wait(4);
        Picture("prizes");
        Tap("closePointBtn");
        Tap("TeamBuyUI/helpBtn");
        Picture("help");
        PressKey(Key.Escape);
        PassDays(1);
        WaitUntil(() => Reads("Left to buy today: 1"));

        // The sale ends under the open window, where its prizes wait for two days more; the next one begins without points.
        PassDays(3);
        WaitUntil(() => Reads("Left to buy today: 0"));
        CheckEqual("Ended; rewards until ", TextOf("endCaption"));
        Tap("rewardBtn");
        Tap("getRewardBtn100");
        WaitUntil(() => RowsOf("pointRewardGrid") is ["pointReward800", ..]);
        Wait(4);
        Tap("closePointBtn");
        Picture("only prizes");
        PassDays(2);
        WaitForHome();
        Check(!Sees("MainBtnUI/teamBuyBtn"));
        PassDays(5);
        OpenFromHome("teamBuyBtn", "buyBtn");
        CheckEqual("Points: 0", TextOf("pointLabel"));
        Tap("TeamBuyUI/CloseUI");
    }

    [Leg]
    void Sale()
    {
        PassDays(2);
        OpenFromHome("LimitTimeSell", "DiscountItem1");
        Picture("goods");
        TapShortOfDiamonds("DiscountItem2/BtnBuy");
        var (diamonds, price) = (Diamonds, TextOf("DiscountItem2/labelNowMoneyCount"));
        Tap("DiscountItem2/BtnBuy");
        Picture("question");
        Tap(Ok);
        WaitFor("DiscountItem2/labelHasBought");
        CheckEqual(price, $"{diamonds - Diamonds}");
        Picture("bought", after: 0.4f);
        Wait(4);
        Tap("TabFuli");
        var gold = Holds(Currencies.Gold);
        Tap("FuliItem10/BtnGet");
        WaitUntil(() => RowsOf("gridFuli")[0] == "FuliItem50");
        CheckEqual(gold + 50_000, Holds(Currencies.Gold));
        Wait(4);
        Picture("gifts");
        Tap("TabDiscount");
        PassDays(1);
        Check(!Sees("DiscountItem2/labelHasBought"));
        Tap("FavourableUI/CloseUI");
        WaitForHome();
        Check(MainBtnUI.Instance.limitTimeSellSpr.Enabled);
        Picture("home");

        Veteran.Create(Simulation.Server, "bob", Password, "Bob");
        LogInAgain(account: "bob");
        OpenFromHome("LimitTimeSell", "DiscountItem1");
        Tap("TabFuli");
        CheckEqual("FuliItem10", RowsOf("gridFuli")[0]);
        Tap("FavourableUI/CloseUI");
    }
}
