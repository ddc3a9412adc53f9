using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Server;

namespace Veloria.Play;

partial class WelfareRoad
{
    void OpenSignIn()
    {
        OpenFromHome("ActiveBtn", "ActiveUI3");
        ScrollTo("activity_1");
        Tap("activity_1");
        WaitFor("SignUI");
        Wait(1);
    }

    void ChooseReward(int index)
    {
        WaitFor("ShowRewardUI");
        Wait(0.5f);
        Tap(Find(RowsOf("chooseReward_list")[index]).GetBelow<IconCell>()!.Owner.Name);
        Picture("choice");
        Tap("CloseChooseRewardPanel");
    }

    void WelcomeHero()
    {
        WaitFor("GetRoleUI");
        Wait(3);
        Picture("hero");
        PressKey(Key.Escape);
        WaitUntil(() => !Sees("GetRoleUI"));
    }

    [Leg]
    void Sign()
    {
        EditPlayer(player => (player.Vip, player.Recharged) = (0, 0));
        LogInAgain();
        OpenSignIn();
        Picture("sheet");
        Hold("ItemObj_6008", 1, () => Picture("tooltip"));
        var day = Tables.SignTable.Instance.GetSignInfoById(6001)!;
        var held = Holds(day.mRewardID);
        Tap("ItemObj_6001");
        WaitFor("SignItemObj");
        PressKey(Key.Escape);
        WaitUntil(() => !Sees("SignItemObj"));
        Check(Sees("SignUI"), "Escape closes the gift alone");
        Drag("activity_4", by: new(0, 90));
        Check(Sees("SignUI"), "a drag opens no tab");
        Tap("ItemObj_6001");
        Picture("today");
        PressKey(Key.Enter);
        WaitFor("ItemObj_6001/blink");
        CheckEqual(held + day.mRewardNum, Holds(day.mRewardID));
        Wait(4);
        Tap("SignUI/Btn_2");
        Picture("special");
        Tap("SignUI/Btn_1");
        Tap("ItemObj_6001");
        Picture("for VIPs");
        Tap(Ok);
        TopUp(1005);
        WaitFor("SignUI");
        Wait(1);
        Tap("ItemObj_6001");
        Picture("second helping");
        Tap("SignOKBtn");
        WaitFor("ItemObj_6001/SelGroup");
        CheckEqual(held + 2 * day.mRewardNum, Holds(day.mRewardID));
        Wait(4);
        var lanterns = Holds(8060);
        Tap("SignUI/Btn_2");
        Tap("SignUI/GetRewardBtn");
        TakeRewardPanel();
        CheckEqual(lanterns + 1, Holds(8060));
        Picture("special taken");
        Tap("SignUI/Btn_1");
        PassDays(1);
        WaitFor("ItemObj_6002/due");
        Picture("next day");
        Tap("ActiveUI3/CloseUI");
    }

    [Leg(Start.Newcomer)]
    void Launch()
    {
        EditPlayer(player => player.GuidePoint = 1000);
        LogInAgain();
        Picture("home");
        OpenFromHome("StartGameActiveBtn", "getReward_startGameDaily_101");
        Picture("gifts");
        var gold = Holds(Currencies.Gold);
        Tap("getReward_startGameDaily_101");
        TakeRewardPanel();
        CheckEqual(gold + 50_000, Holds(Currencies.Gold));
        Tap("StartGameActiveUI/RechargeBtn");
        TopUp(1004);
        Tap("getReward_startGameDaily_102");
        TakeRewardPanel();
        Tap("Button_2");
        WaitUntil(() => Reads("Come back another day"));
        Wait(3);

        Tap("Btn_2");
        Picture("tasks");
        Tap("startGameTask_item_0_1101/GoToDungeon");
        WaitFor("DungeonMapUI");
        EditPlayer(player => player.Did(Deed.CampaignWin, 16));
        Wait(2);
        PressKey(Key.Escape);
        Tap("getReward_startGameTask_1101");
        TakeRewardPanel();
        CheckEqual("startGameTask_item_0_1102 startGameTask_item_0_1103 startGameTask_item_0_1101", string.Join(' ', RowsOf("rewardGrid")));
        Picture("task claimed");

        Tap("Btn_4");
        Picture("half price");
        var diamonds = Diamonds;
        Tap("getReward_HalfPrice_1");
        WaitUntil(() => Reads("Buy Paper Lantern X 4 for 60 diamonds?"));
        Picture("half-price-question");
        Tap(Ok);
        WaitUntil(() => Diamonds == diamonds - 60);
        Wait(4);
        Check(!StartGameActiveUI.Instance.halfPriceItem.b_canBuyBtn.clickEnabled);

        Tap("LastBtn_7");
        Picture("preview", after: 2);
        Wait(6);
        Check(Tables.StartGameActivityPopoTable.Instance.mData.Values.Any(line => line.mID[0] == '2' && line.mContent == TextOf("popoText")));
        Tap("hero_3_309/Hero1");
        CheckEqual("At your service!", TextOf("popoText"));
        Picture("tickled");
        Tap("hero_1_112/ExperienceBtn");
        WaitFor("PlayerGuideInfoUI");
        Wait(1);
        PressKey(Key.Escape);
        WaitFor("hero_1_112");
        Tap("StartGameActiveUI/CloseUI");

        PassDays(6);
        OpenFromHome("StartGameActiveBtn", "Btn_1");
        Tap("Btn_1");
        Picture("seventh day");
        ScrollTo("getReward_startGameDaily_704");
        Tap("getReward_startGameDaily_704");
        ChooseReward(1);
        WelcomeHero();
        Check(Client.HeroData.ContainsKey(112));
        Tap("Button_2");
        Tap("Btn_4");
        EditPlayer(static player => player.Money[Tables.mMoneyType.MONEY_DIAMOND] = 0);
        Wait(0.5f);
        Tap("getReward_HalfPrice_2"); // on a day that isn't today
        Tap(Ok);
        TopUp(1006);
        WaitFor("getReward_HalfPrice_2");
        Picture("back at the offer");
        PassDays(1);
        Tap("Button_1");
        Tap("Btn_2");
        Check(Reads("Ended; rewards until "));
        Picture("claims only");
        Tap("getReward_startGameTask_1102");
        TakeRewardPanel();
        PassDays(2);
        WaitForHome();
        Check(!Sees("MainBtnUI/StartGameActiveBtn"));
    }

    [Leg]
    void Ways()
    {
        PassDays(5);
        OpenFromHome("StartGameActiveBtn", "Btn_1");
        (int Task, string Way, string Window)[] ways =
        [
            (1202, "GoToDungeon", "DungeonMapUI"), (6101, "GoToMarketBox", "MarketUI"),
            (6201, "GoToShop", "ShopUI"), (6203, "GoToDiamondDungeon", "DiamondDungeonUI"), (4203, "GoToHeroInfo", "RoleInfoUI"),
            (5101, "GoToGrab", "JewelComponentUI"), (5201, "GoToFriendBoss", "BossUI"), (4103, "GoToTower", "TowerUI"), (3203, "GoToPVP", "PVPUI"),
        ];
        foreach (var (task, way, window) in ways)
        {
            // Whatever the veteran has reached, the row offers its way.
            Client.TcpMessage.mLaunchTaskDic[task].value = 0;
            Tap($"Button_{task / 1000}");
            Tap($"Btn_{task % 1000 / 100 + 1}");
            Tap($"startGameTask_item_0_{task}/{way}");
            WaitFor(window);
            Wait(2);
            PressKey(Key.Escape);
            WaitFor($"startGameTask_item_0_{task}");
            Wait(1);
        }
        Picture("back");
        Tap("StartGameActiveUI/CloseUI");
    }

    [Leg]
    void Fortnight()
    {
        Check(!Sees("MainBtnUI/halfMonthActive"));
        PassDays(7);
        EditPlayer(player => player.Did(Deed.CampaignWin, 12));
        OpenFromHome("halfMonthActive", "mixItem1");
        Picture("rewards");
        var gold = Holds(Currencies.Gold);
        Tap("getSpecialReward_commonDungeon_1_9_0");
        WaitUntil(() => Holds(Currencies.Gold) == gold + 50_000);
        Wait(4);
        Tap("Button_21");
        WaitUntil(() => Reads("Come back another day"));
        Wait(3);
        Tap("Btn_2");
        Picture("swaps");
        var scrolls = Holds(8020);
        Tap("getReward_exchange_1");
        Tap("ActiveBuyItemUI/addBtn");
        Picture("how many");
        Tap("ActiveBuyItemUI/okBtn");
        WaitUntil(() => Holds(8020) == scrolls + 20);
        CheckEqual(gold + 50_000 - 40_000, Holds(Currencies.Gold));
        Wait(4);
        Tap("Btn_3");
        var diamonds = Diamonds;
        Tap("BuyHalfPriceBtn");
        WaitUntil(() => Reads("Buy Paper Lantern X 6 for 90 diamonds?"));
        TapQuickly(Ok);
        WaitUntil(() => Reads("Still there: 1"));
        CheckEqual(diamonds - 90, Diamonds);
        Wait(4);
        Picture("half price");
        Tap("LastBtn_26");
        Picture("preview", after: 2);
        Tap("preview_1_108/ExperienceBtn");
        WaitFor("RoleInfoUI");
        Wait(1);
        PressKey(Key.Escape);
        WaitFor("preview_1_108");
        Tap("SlideBtnUI/SwitchRightBtn");
        Tap("SlideBtnUI/3BagBtn");
        WaitFor("PackUI");
        Wait(1);
        PressKey(Key.Escape);
        WaitFor("preview_1_108");
        Tap("HalfMonthActiveUI/CloseUI");

        for (var day = 9; day <= 14; day++)
        {
            PassDays(1);
            OpenFromHome("halfMonthActive", "mixItem1");
            CheckEqual(day + 12, HalfMonthActiveUI.Instance.group);
            for (var page = 0; page < 4; page++)
            {
                Tap($"Btn_{page}");
                if (day == 14 || page == day % 2) Picture($"day {day} page {page}");
            }
            Tap("HalfMonthActiveUI/CloseUI");
        }
        EditPlayer(player => player.Did(Deed.DiamondsSpent, 1200));
        OpenFromHome("halfMonthActive", "mixItem1");
        Tap("Button_20");
        Tap("GoToDungeon");
        WaitFor("DungeonMapUI");
        Wait(2);
        PressKey(Key.Escape);
        WaitFor("HalfMonthActiveUI/GoToDungeon");
        CheckEqual(20, HalfMonthActiveUI.Instance.group);
        Tap("LastBtn_26");
        Tap("Btn_1");
        Tap("getSpecialReward_diamondCost_2_20_0");
        ChooseReward(2);
        WelcomeHero();
        Check(Client.HeroData.ContainsKey(513));
        Tap("HalfMonthActiveUI/CloseUI");

        PassDays(1);
        OpenFromHome("halfMonthActive", "mixItem1");
        Tap("Btn_2");
        WaitFor("exchangeItem1/b_outtimeBtn");
        Picture("swaps are over");
        Tap("Btn_1");
        Picture("ended");
        Check(TextOf("l_activityEndTime").StartsWith("Ended; rewards until ", StringComparison.Ordinal));
        Tap("getSpecialReward_diamondCost_1_20_0");
        WaitUntil(() => !Sees("getSpecialReward_diamondCost_1_20_0"));
        Wait(4);
        Tap("HalfMonthActiveUI/CloseUI");
        PassDays(2);
        Check(!Sees("MainBtnUI/halfMonthActive"));
        PassDays(5);
        OpenFromHome("halfMonthActive", "mixItem1");
        Tap("Btn_3");
        WaitUntil(() => Reads("Still there: 2"));
        Tap("HalfMonthActiveUI/CloseUI");
    }
}
