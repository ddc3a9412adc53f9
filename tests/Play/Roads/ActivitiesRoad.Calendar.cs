using Veloria.Client;
using Veloria.Rules;

namespace Veloria.Play;

partial class ActivitiesRoad
{
    const int SignIn = 1, Expeditions = 10002, FairDays = 10003, Barter = 10004, Totals = 112, Button = 8301, Spoon = 8302;

    /// <summary>Every tab of both hubs on the first day on which it is there, then the same goal in the second run.</summary>
    [Leg]
    void Fortnight()
    {
        SweepForRoadPatrol();
        HashSet<int> seen = [SignIn];
        for (var day = 1; day <= 14; day++)
        {
            foreach (var (button, grid) in (IEnumerable<(string, string)>)[("ActiveBtn", "button_grid"), ("SpecialActiveBtn", "specialTabGrid")])
            {
                OpenHub(button);
                foreach (var aid in RowsOf(grid).Select(static tab => int.Parse(tab["activity_".Length..])).Where(seen.Add).ToList())
                {
                    Tab(aid);
                    Check(ActiveUI3.Instance.panels.Children.Count(static panel => panel.Active) == 1);
                    if (aid > 100 && aid != ActiveUI3.LuckyCharge_aid) Picture($"day{day}-{aid}");
                }
                CloseHub();
            }
            NextDay();
        }
        CheckEqual(31, seen.Count);
        OpenHub();
        Tab(RoadPatrol);
        CheckEqual("Progress: 0/10", TextOf("commonDungeon_item_1/l_numOfRecharge"));
        CloseHub();
        SweepForRoadPatrol();
    }

    /// <summary>Goals reached on the last day are claimed on the next. What is still there two days later comes by mail.</summary>
    [Leg]
    void LastDay()
    {
        for (var day = 1; day < 7; day++) NextDay();
        AvoidInterruptions();
        OpenStage(10808);
        Tap("SaodangBtn10");
        WaitFor("SaoDangResultUI/AnimationOBj");
        Tap("SaoDangResultUI/CloseBtn");
        Tap("DungeonInfoUI/CloseUI");
        Tap("DungeonMapUI/CloseUI");
        OpenHub();
        Tab(PackBonus);
        Tap("singleRecharge_item_3/RechargeBtn");
        TopUp("Recharge_1006");
        WaitFor("getReward_singleRecharge_3");
        CloseHub();
        NextDay();
        OpenHub();
        Tab(RoadPatrol);
        Check(Reads("Ended; rewards until ") && HasDot(RoadPatrol) && !Sees("GoToDungeon"));
        Picture("ended");
        ClaimGoal(RoadPatrol, "getReward_commonDungeon_1");
        Tap($"{Hub}/helpBtn");
        WaitUntil(() => Reads("What you have reached waits for two days"));
        Picture("help");
        PressKey(Engine.Key.Escape);
        CloseHub();
        OpenHub("SpecialActiveBtn");
        Tab(Expeditions);
        Picture("expeditions-ended");
        CloseHub();

        NextDay();
        NextDay();
        var letter = ReadPlayer(static player => player.Mails.Last(static mail => mail.Text.Contains("Pack bonus")).Id);
        TapAtHome("MailBtnObj");
        ScrollTo($"Item_{letter}");
        Picture("mails");
        Tap($"Item_{letter}/ReadBtn");
        Picture("left-behind");
        Tap("MailDetailUI/CloseBtn");
        WaitUntil(() => ReadPlayer(player => player.Mails.TrueForAll(mail => mail.Id != letter)));
        Picture("taken", after: 3);
        if (Sees("ShowRewardUI")) TakePopup();
        Tap("MailNewUI/CloseBtn");
    }

    /// <summary>The totals of the second week, and the swap meet.</summary>
    [Leg]
    void SecondWeek()
    {
        for (var day = 1; day < 8; day++) NextDay();
        OpenHub();
        Tab(Totals);
        Tap("sumRecharge_item_1/RechargeBtn");
        TopUp("Recharge_1009");
        ClaimGoal(Totals, "getReward_sumRecharge_1");
        Picture("totals");
        var lanterns = Owned(8061);
        Tap("getReward_sumRecharge_4");
        WaitFor("checkbox_2_8061");
        Check(!Sees("ShowRewardUI/upBtn"));
        Choose("checkbox_2_8061");
        WaitUntil(() => Owned(8061) == lanterns + 4);

        Tab(SwapMeet);
        var (gold, scrolls) = (Gold, Owned(8020));
        Tap("getReward_exchange_1");
        Tap("ActiveBuyItemUI/add10Btn");
        Picture("how-many", after: 3);
        Tap("ActiveBuyItemUI/okBtn");
        WaitFor("exchange_item_1/b_cannotExchangeBtn");
        CheckEqual((gold - 100_000, scrolls + 50), (Gold, Owned(8020)));
        ScrollTo("getReward_exchange_5");
        Tap("getReward_exchange_5");
        Choose("checkbox_0_8011");
        CheckEqual("Left: 2/3", TextOf("exchange_item_5/l_lastNum"));
        ClaimGoal(114, "getReward_diamondCost_1");
        EditPlayer(static player => player.Did(Deed.DiamondsToppedUp, 1_234_567));
        Tab(Totals);
        Picture("large-total", after: 3);
        CloseHub();
    }

    [Leg]
    void Fair()
    {
        EditPlayer(static player =>
        {
            player.Items.Remove(Button);
            player.Items.Remove(Spoon);
        });
        OpenHub("SpecialActiveBtn");
        SweepEliteDungeons();
        StrikeWall();
        SpinDial();
        ClaimGoal(Expeditions, "getSpecialReward_grimhold_5_32_0");
        ClaimGoal(Wall, "getReward_activeText_1");
        ClaimGoal(Dials, "getReward_activeLottery_1");
        CheckEqual(14, Owned(Button));
        Tap("exchange_activity_10001");
        Tap("specialActive_showWindowExchangePanel/getReward_exchange_1");
        Tap("ActiveBuyItemUI/add10Btn");
        Tap("ActiveBuyItemUI/okBtn");
        WaitUntil(() => Reads("Brass Button: 2"));
        Wait(3);
        Picture("stall");
        Check(Find("specialActive_showWindowExchangePanel/getReward_exchange_2/back").Get<Engine.UISprite>()!.color != Engine.Color.White);
        Tap("specialActive_showWindowExchangePanel/getReward_exchange_2");
        WaitUntil(() => Reads("You don't have enough for that."));
        Tap("closeShowWindowBtn");
        Tab(Expeditions);
        Tap("GoToTower");
        Tap("TowerUI/CloseUI");
        WaitFor("mix_item_1");
        CloseHub();

        for (var day = 1; day < 10; day++) NextDay();
        OpenHub("SpecialActiveBtn");
        ThrowDice();
        ClaimGoal(Board, "getReward_activeTrip_1");
        ClaimGoal(FairDays, "getReward_login_1601");
        Tap("getReward_login_1603");
        Choose("checkbox_0_8302");
        TakePopup();
        Tab(Barter);
        Tap("getReward_exchange_2");
        Tap("ActiveBuyItemUI/okBtn");
        WaitUntil(() => Owned(Spoon) == 3);
        CheckEqual(2 + 4 + 5 - 5, Owned(Button));
        CloseHub();
    }

    [Leg]
    void CostumeOfTheStall()
    {
        const int PumpkinJudge = 11001;
        var (buttons, spoons) = (Owned(Button), Owned(Spoon));
        OpenHub("SpecialActiveBtn");
        Tap("exchange_activity_10001");
        ScrollTo("getReward_exchange_7");
        Picture("costume");
        Tap("getReward_exchange_7");
        Picture("purchase");
        Tap("ActiveBuyItemUI/okBtn");
        WaitUntil(() => Owned(Button) == buttons - 20);
        Check(ReadPlayer(static player => player.Costumes.ContainsKey(PumpkinJudge)));
        CheckEqual(spoons - 10, Owned(Spoon));
        Wait(3);
        Tap("closeShowWindowBtn");
        CloseHub();
    }

    void ClaimGoal(int aid, string button)
    {
        Tab(aid);
        ScrollTo(button);
        Tap(button);
        TakePopup();
        WaitUntil(() => !Sees(button));
    }

    void SweepForRoadPatrol()
    {
        AvoidInterruptions();
        OpenStage(10808);
        Tap("SaodangBtn10");
        WaitUntil(() => ReadPlayer(static player => player.DoneToday(Deed.CampaignWin)) == 10);
        Wait(2);
        Tap("SaoDangResultUI/CloseBtn");
        Tap("DungeonInfoUI/CloseUI");
        Tap("DungeonMapUI/CloseUI");
        OpenHub();
        var gold = Gold;
        ClaimGoal(RoadPatrol, "getReward_commonDungeon_1");
        CheckEqual(gold + 10_000, Gold);
        Tap("commonDungeon_item_2/GoToDungeon");
        Tap("DungeonMapUI/CloseUI");
        CloseHub();
    }
}
