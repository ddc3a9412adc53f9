using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;

namespace Veloria.Tests.Client.Expeditions;

public sealed class TowerWindowTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    static GameClient Client => GameClient.Instance;

    public void Dispose() => game.Dispose();

    static List<PBIntIntEntry> Slots(int chosen) => [.. Enumerable.Range(0, 5).Select(slot => new PBIntIntEntry { key = slot < chosen ? 1 : 0, value = 1 })];

    void Open(int floor = 4, int best = 4, int resetsLeft = 3, int mobs = 5, int chosen = 0, int choices = 9)
    {
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 1000;
        game.Server.Answer((PBTowerHomeRequest _) => new PBTowerHomeResponse { maxFloor = best, reset = resetsLeft, maxFightFloor = 100 });
        game.Server.Answer((PBTowerFloorRequest request) => request.reset == 1
            ? new PBTowerFloorResponse { result = "Not now." }
            : new PBTowerFloorResponse { floor = floor, mobs = mobs, num = choices, reset = resetsLeft, scatter = Slots(chosen) });
        game.Open("TowerUI");
        game.Step(20);
    }

    [Theory]
    [InlineData(6, "50")]
    [InlineData(4, "200")]
    [InlineData(3, "300")]
    [InlineData(1, "300")]
    public void Button_question_and_diamond_check_agree_on_the_price_of_a_reset(int resetsLeft, string price)
    {
        Client.PlayerInfo.vip = 10;
        Open(resetsLeft: resetsLeft);
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = int.Parse(price) - 1;
        Assert.Equal(price, game.TextOf("resetNeedMoneyLabel"));
        Assert.False(RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.TOWER]);
        game.Press("resetBtn");
        Assert.Contains(Dialogs.Text(1538, ("$", price)), game.Texts);
        game.Press("MessageBoxUI/OKBtn");
        game.Step(80);
        Assert.Contains(Dialogs.Text(374), game.Texts);
        Assert.Single(game.Server.Sent<PBTowerFloorRequest>());
    }

    [Fact]
    public void A_reset_isnt_called_free_after_a_new_VIP_level_has_added_one()
    {
        Open(resetsLeft: 2);
        Client.PlayerInfo.vip = 4;
        game.Push(new PBTowerHomeResponse { maxFloor = 4, reset = 3, maxFightFloor = 100 });
        Assert.Equal((false, "50"), (game.Exists("freeResetGo"), game.TextOf("resetNeedMoneyLabel")));
    }

    [Fact]
    public void A_refused_reset_brings_the_floor_back()
    {
        Open(chosen: 2);
        Assert.True(RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.TOWER]);
        game.Press("resetBtn");
        game.Press("MessageBoxUI/OKBtn");
        game.Press("challengeBtn", limit: 200);
        Assert.Equal([0, 1, 0], game.Server.Sent<PBTowerFloorRequest>().Select(request => request.reset));
        Assert.Equal((true, 5004, 2), (game.Exists("SetRoleReadyUI"), Client.SelDungeonID, TowerUI.EnemyList.Count));
    }

    [Fact]
    public void Double_tap_on_enemies_sends_one_choice_and_0_stands_for_all()
    {
        Open(mobs: 2);
        Assert.Equal([true, true, false, false], TowerUI.Instance.choiceNumBtns.AllBelow<Engine.MobUIClickButton>().Select(button => button.clickEnabled));
        game.Press("choiceEnemy100");
        game.Press("choiceEnemy1");
        Assert.Equal(0, Assert.Single(game.Server.Sent<PBTowerChooseRequest>()).mobs);
        game.Push(new PBTowerChooseResponse { result = "No." });
        game.Press("choiceEnemy1");
        Assert.Equal(2, game.Server.Sent<PBTowerChooseRequest>().Count);
        game.Press("TowerUI/CloseUI");
        game.Push(new PBTowerChooseResponse { num = 8, mobs = Slots(1) });
        Assert.Empty(TowerUI.EnemyList);
    }

    [Theory]
    [InlineData("choiceEnemy2")]
    [InlineData("choiceEnemy100")]
    public void Quick_presses_on_enemies_use_up_one_choice(string name)
    {
        Open();
        game.Server.Answer((PBTowerChooseRequest _) => new PBTowerChooseResponse { num = 8, mobs = Slots(2) });
        var button = Screen.PlaceOf(Screen.Shown(name).Single());
        for (var press = 0; press < 10; press++)
        {
            game.Tap(button);
            game.Step(4);
        }
        Assert.Single(game.Server.Sent<PBTowerChooseRequest>());
        game.Step(10);
        game.Tap(button);
        game.Step(2);
        Assert.Equal(2, game.Server.Sent<PBTowerChooseRequest>().Count);
    }

    [Fact]
    public void The_last_choice_greys_the_buttons_that_would_be_refused()
    {
        Open(choices: 1);
        game.Press("choiceEnemy1");
        game.Push(new PBTowerChooseResponse { num = 0, mobs = Slots(1) });
        foreach (var button in (string[])["choiceEnemy1", "choiceEnemy5", "choiceEnemy100"])
        {
            game.Press(button);
            Assert.Equal(Dialogs.Text(1430), game.TextOf("ShowTipsUI/mTips"));
            MessageBoxManager.Instance.AddShowTips("");
        }
        Assert.Single(game.Server.Sent<PBTowerChooseRequest>());
    }

    [Theory]
    [InlineData(0, new[] { 2, 3, 4 }, 3)]
    [InlineData(3, new[] { 2, 3 }, 1)]
    public void A_sweep_runs_up_to_the_best_floor_or_a_refusal(int refusedFloor, int[] asked, int entries)
    {
        Open(floor: 2, best: 5);
        Assert.False(game.Exists("resetBtn"));
        game.Server.Answer((PBTowerSweepRequest request) =>
            new PBTowerSweepResponse { result = request.floor == refusedFloor ? "No." : "", floor = request.floor + 1 });
        game.Press("quickChallengeBtn");
        game.StepUntil(() => game.Exists("sweepCompleteGo"));
        Assert.Equal(asked, game.Server.Sent<PBTowerSweepRequest>().Select(request => request.floor));
        Assert.Equal(entries, TowerUI.Instance.sweepRewardGird.Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Closing_a_sweep_ends_it_and_says_how_much_is_left(bool byKey)
    {
        Open(floor: 2, best: 60);
        game.Server.Answer((PBTowerSweepRequest request) => new PBTowerSweepResponse { floor = request.floor + 1, rewardItem = [new() { bid = 4001, num = 1 }] });
        game.Press("quickChallengeBtn");
        game.StepUntil(() => TowerUI.Instance.sweepRewardGird.Count == 2);
        if (byKey) game.PressEscape();
        else game.Press("CloseSweepBtn");
        Assert.Equal((false, true), (game.Exists("sweepPanel"), game.Exists("TowerUI")));
        var swept = game.Server.Sent<PBTowerSweepRequest>().Count;
        Assert.Contains($"Enough for now. Sweeps left undone: {58 - swept}", game.Texts);
        game.Step(60);
        Assert.Equal(swept, game.Server.Sent<PBTowerSweepRequest>().Count);
    }

    [Fact]
    public void A_press_on_an_item_of_a_running_sweep_shows_its_tip()
    {
        Open(floor: 2, best: 60);
        game.Server.Answer((PBTowerSweepRequest request) =>
            new PBTowerSweepResponse { floor = request.floor + 1, rewardItem = [.. Enumerable.Range(4001, 5).Select(static id => new PBItemInfo { bid = id, num = 1 })] });
        game.Press("quickChallengeBtn");
        game.StepUntil(() => game.Exists("sweepItem3/find"));
        game.Press("sweepItem3/ItemBase");
        Assert.True(game.Exists("TipsUI"));
        Assert.Single(game.Server.Sent<PBTowerSweepRequest>());
        // Enter presses its middle. Were an item there, it would close the panel.
        for (var step = 0; step < 100; step++)
        {
            Assert.NotNull(Screen.Reachable("Hurry"));
            game.Step();
        }
    }

    [Fact]
    public void The_second_half_of_a_double_press_does_not_close_a_hurried_sweep_but_Enter_does()
    {
        Open(floor: 2, best: 5);
        game.Server.Answer((PBTowerSweepRequest request) => new PBTowerSweepResponse { floor = request.floor + 1 });
        game.Press("quickChallengeBtn");
        game.HurryAndCloseSeries();
    }

    [Theory]
    [InlineData(5, 9, 3, 1438, 1437)]
    [InlineData(1, 0, 3, 1430, 1430)]
    [InlineData(0, 9, 3, 28008, 28008)]
    [InlineData(0, 9, 0, 28009, 28009)]
    public void Tower_prompt_and_fight_button_name_what_can_be_done_on_the_floor(int mobs, int choices, int resets, int prompt, int tip)
    {
        Open(mobs: mobs, choices: choices, resetsLeft: resets);
        Assert.Equal(Dialogs.Text(prompt), game.TextOf("PleaseChooseEnemy"));
        game.Press("challengeBtn");
        Assert.Equal(Dialogs.Text(tip), game.TextOf("ShowTipsUI/mTips"));
    }

    [Theory]
    [InlineData(11, 9, false)]
    [InlineData(11, 0, true)]
    [InlineData(10, 9, true)]
    public void On_the_first_floor_a_reset_waits_for_a_beaten_monster_or_the_last_choice(int mobs, int choices, bool works)
    {
        Open(floor: 1, best: 0, mobs: mobs, choices: choices);
        Assert.Equal(works, game.Exists("freeResetRedPoint"));
        game.Press("resetBtn");
        Assert.Equal((works, !works), (game.Exists("MessageBoxUI"), game.Texts.Contains("You are at the bottom already. Beat somebody first.")));
    }

    [Fact]
    public void The_untouched_first_floor_has_no_reset()
    {
        Open(floor: 1, best: 0, mobs: 11, choices: 10);
        Assert.False(game.Exists("resetBtn") || game.Exists("quickChallengeBtn"));
    }

    [Fact]
    public void Passed_top_floor_is_announced_and_requested_again_without_the_climb_animation()
    {
        Open(floor: 100, best: 100);
        UIManager.Instance.CloseUI("TowerUI");
        FightRender.Instance.TowerResponse = new() { floor = 100, rewardEx = [new() { bid = 8001, num = 1 }] };
        game.Open("TowerUI");
        game.Press("choiceEnemy1");
        game.StepUntil(() => game.Exists("passFloorPanel"));
        Assert.Equal("Floor 100 is yours!", game.TextOf("passFloorLabel"));
        game.Press("PassFloderOKButton");
        game.Step(2);
        Assert.Equal((2, 0), (game.Server.Sent<PBTowerFloorRequest>().Count, game.Server.Sent<PBTowerChooseRequest>().Count));
    }

    [Fact]
    public void A_lost_fight_keeps_the_enemies_without_asking_until_the_connection_is_renewed()
    {
        Open(chosen: 2);
        UIManager.Instance.CloseUI("TowerUI");
        (FightRender.Instance.Win, FightRender.Instance.TowerResponse) = (false, new() { floor = 4 });
        game.Open("TowerUI");
        game.Step(60);
        Assert.Equal((1, 2), (game.Server.Sent<PBTowerFloorRequest>().Count, TowerUI.EnemyList.Count));
        TowerUI.Instance.Reload();
        game.Step(2);
        Assert.Equal(2, game.Server.Sent<PBTowerFloorRequest>().Count);
    }

    [Fact]
    public void A_hero_that_is_bought_again_is_shown_with_its_soul_stones()
    {
        Open();
        Client.HeroData[207] = new() { hid = 207 };
        game.Server.Answer((PBTowerRandBuyRequest _) => new PBTowerRandBuyResponse { itemState = 1 });
        game.Push(new PBTowerRandResponse { itemID = 207, itemNum = 1, itemMoney = 500 });
        game.Press("randomGoods");
        Assert.EndsWith(", as 40 soul stones", game.TextOf("itemNameLabel"));
        game.Press("buyBtn");
        game.StepUntil(() => game.Exists("GetRoleUI"));
        Assert.Equal((1207, 40), (GetRoleUI.Instance.mRewardHeroInfo!.HeroSwitchItem, GetRoleUI.Instance.mRewardHeroInfo.SwitchItemCount));
    }
}
