using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;

namespace Veloria.Play;

// Each claim and purchase loses its answer: it is booked once, and the open window catches up by itself.
partial class WelfareRoad
{
    void LoseReplyAndGain(string button, int item, int amount)
    {
        var held = Holds(item);
        LoseReplyTo(() => Tap(button));
        CheckEqual((held + amount, held + amount), (Holds(item), Client.Holds(item)));
    }

    [Leg]
    void LostInFirstWeek()
    {
        OpenSignIn();
        Tap("ItemObj_6001");
        LoseReplyAndGain("SignOKBtn", Currencies.Gold, Tables.SignTable.Instance.GetSignInfoById(6001)!.mRewardNum);
        WaitFor("ItemObj_6001/blink");
        Check(!Sees("SignOKBtn"));
        Tap("ActiveUI3/CloseUI");

        OpenFromHome("StartGameActiveBtn", "getReward_startGameDaily_101");
        LoseReplyAndGain("getReward_startGameDaily_101", 4002, 5);
        Check(!Sees("getReward_startGameDaily_101") && !Client.LaunchRedPointDic[1][0]);
        Tap("Btn_4");
        Tap("getReward_HalfPrice_1");
        LoseReplyAndGain(Ok, 8060, 4);
        Check(!StartGameActiveUI.Instance.halfPriceItem.b_canBuyBtn.clickEnabled);
        Tap("StartGameActiveUI/CloseUI");

        OpenFromHome("RedPacket", "homePacklistGrid/countLabel");
        LoseReplyTo(() => Tap(FirstToGrab()));
        Check(Reads("Catches left: 4/5"));
        Tap("RedPacketUI/CloseUI");
    }

    [Leg]
    void LostInSecondWeek()
    {
        PassDays(7);
        OpenFromHome("halfMonthActive", "mixItem1");
        Tap("Btn_3");
        Tap("BuyHalfPriceBtn");
        LoseReplyAndGain(Ok, 8060, 6);
        Check(Reads("Still there: 1"));
        Tap("HalfMonthActiveUI/CloseUI");

        OpenFromHome("teamBuyBtn", "buyBtn");
        Tap("buyBtn");
        LoseReplyAndGain("TeamBuyUI/OKBtn", 8040, 5);
        Check(Reads("Left to buy today: 2") && TeamBuyUI.Instance.pointRed.Enabled);
        Tap("rewardBtn");
        LoseReplyAndGain("getRewardBtn100", Currencies.Gold, 50_000);
        Check(RowsOf("pointRewardGrid")[0] == "pointReward300" && !TeamBuyUI.Instance.pointRed.Enabled);
        Tap("closePointBtn");
        Tap("TeamBuyUI/CloseUI");

        OpenFromHome("LimitTimeSell", "DiscountItem1");
        Tap("DiscountItem2/BtnBuy");
        LoseReplyTo(() => Tap(Ok));
        Check(Sees("DiscountItem2/labelHasBought"));
        Tap("TabFuli");
        LoseReplyAndGain("FuliItem10/BtnGet", Currencies.Gold, 50_000);
        CheckEqual("FuliItem50", RowsOf("gridFuli")[0]);
        Tap("FavourableUI/CloseUI");
    }

    [Leg]
    void Card()
    {
        Tap("PlayerInfoUI/AddDiamond");
        Tap("Recharge_1001");
        WaitUntil(() => Client.HoldsCard(1));
        Wait(3);
        LoseReplyAndGain("Recharge_1001", Currencies.Diamonds, 100);
        CheckEqual(ReadPlayer(static player => (player.Vip, player.Recharged)), (Client.PlayerInfo.vip, Client.PlayerInfo.recharge));
        Check(Sees("Recharge_1001/gotMonth"));
        Picture("claimed");
        PassDays(1);
        Check(!Sees("Recharge_1001/gotMonth"));
        Picture("next day");
        var diamonds = Diamonds;
        Tap("Recharge_1001");
        TakeRewardPanel();
        CheckEqual(diamonds + 100, Diamonds);
        PressKey(Key.Escape);
    }
}
