using System.Numerics;
using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Client.Heroes;

public sealed class HeroDetailTests : HeroWindowTest
{
    public HeroDetailTests()
    {
        (Client.PlayerInfo.level, Client.PlayerInfo.max_hero_level, Client.TcpMessage.mMaxTeamLevel) = (30, 30, 100);
        foreach (var hero in Client.HeroData.Values)
        {
            hero.levels.Add(new() { level = 1, maxExp = 100 });
            hero.skills.AddRange([1, 1, 1]);
        }
        foreach (var item in (int[])[4001, 4004, HeroGrowth.TrainingItem]) Client.mItemList[item] = new() { bid = item, num = 9 };
        game.Server.Answer((PBHeroFullRequest request) => new PBHeroFullResponse { info = new() { hid = request.hid, attrs = [900, 80, 70] } });
    }

    static RoleInfoUI Window => RoleInfoUI.Instance;

    void Show(int hero, HeroListType list = HeroListType.FormationList)
    {
        Client.SelRoleID = hero;
        Window.OpenType(list);
        game.Open("RoleInfoUI");
        game.Step(3);
    }

    [Fact]
    public void Potions_are_sent_once_and_their_late_reply_goes_to_the_hero_who_drank()
    {
        Show(Wren);
        foreach (var button in (string[])["upgradeBtn", "ExpItem0/addButton", "useSalveBtn", "useSalveBtn", "ExpItem0/addButton", "useSalveBtn"])
            game.Press(button);
        game.Press("ArrowRightBtn");
        Assert.Equal([1, 0, 0, 0], Assert.Single(game.Server.Sent<PBHeroExpUpRequest>()).nums);
        game.Push(new PBHeroExpUpResponse { hid = Wren, level = 2 });
        Assert.Equal((Pim, 2, 1), (Window.HeroID, Client.HeroData[Wren].Level(), Client.HeroData[Pim].Level()));
    }

    [Fact]
    public void The_arrows_keep_their_order_when_the_player_comes_back_from_another_window()
    {
        Show(Wren, HeroListType.OwnList);
        game.Press("ArrowRightBtn");
        var second = Window.HeroID;
        Window.Record(false);
        Window.CloseSelf();
        foreach (var hero in Client.HeroData.Values.Where(hero => hero.hid != second)) hero.levels[0].level = 9;
        RecordUIManager.OpenRecord("");
        game.Step(3);
        game.Press("ArrowLeftBtn");
        Assert.Equal(Wren, Window.HeroID);
    }

    [Fact]
    public void Drinking_looks_out_of_reach_until_a_potion_is_chosen()
    {
        Show(Wren);
        game.Press("upgradeBtn");
        AssertGreyed(true);
        game.Press("useSalveBtn");
        AssertTip(1563);
        Assert.Empty(game.Server.Sent<PBHeroExpUpRequest>());
        game.Press("ExpItem0/addButton");
        AssertGreyed(false);
        game.Press("ExpItem0/subButton");
        AssertGreyed(true);
        Client.mItemList.Clear();
        game.Press("useSalveBtn");
        AssertTip(1503);

        static void AssertGreyed(bool expected) =>
            Assert.Equal(expected, Window.leftUseExpSalveInfo.useSalveBtn is var button && button.mSprite!.color == button.mUnEnableColor);
    }

    [Theory]
    [InlineData(100, 291)]
    [InlineData(3, 18994)] // no player can rise above it either
    public void No_potion_is_taken_beyond_a_full_bar_at_the_cap(int highest, int tip)
    {
        (Client.PlayerInfo.max_hero_level, Client.TcpMessage.mMaxTeamLevel) = (3, highest);
        Show(Wren);
        foreach (var button in (string[])["upgradeBtn", "ExpItem3/addButton", "ExpItem3/addButton"]) game.Press(button);
        AssertTip(tip);
        Assert.Equal(("1/9", "3"), (game.TextOf("ExpItem3/useCountLabel"), game.TextOf("upLevelLabel")));
        game.Press("ExpItem3/subButton");
        Assert.False(game.Exists("upLevelLabel"));
    }

    [Fact]
    public void A_late_skill_reply_goes_to_the_hero_it_was_asked_for()
    {
        Show(Wren);
        Window.leftSkillInfo.Owner.GetAbove<UIDraggablePanel>()!.Owner.Parent!.Active = true;
        Window.leftDetialInfo.Owner.Active = false;
        Window.leftSkillInfo.SetSkillData(Wren);
        Window.leftSkillInfo.Owner.GetAbove<UITable>()!.Reposition();
        game.Press("SkillItem1/SkillAddBtn");
        game.Press("ArrowRightBtn");
        game.Push(new PBSkillUpResponse { sid = 9, level = 7 });
        game.Push(new PBSkillUpResponse { sid = 1, level = 4 });
        Assert.Equal([1, 4, 1], Client.HeroData[Wren].skills);
        Assert.Equal([1, 1, 1], Client.HeroData[Pim].skills);
    }

    [Theory]
    [InlineData("", 1)]
    [InlineData("No.", 0)]
    public void A_kept_roll_is_celebrated_only_after_the_server_agreed(string result, int effects)
    {
        game.Server.Answer((PBEducateHomeRequest request) => new PBEducateHomeResponse { hid = request.hid, attrs = [1, 1, 0] });
        Show(Wren);
        game.Press("fosterBtn");
        game.Press("saveBtn");
        game.Press("saveBtn");
        Assert.Single(game.Server.Sent<PBEducateSaveRequest>());
        Assert.False(game.Exists("reqFosterBtn"));
        Assert.Empty(Window.leftFosterInfo.SuccessParent.Children);
        game.Push(new PBEducateSaveResponse { hid = Wren, result = result });
        Assert.Equal(effects, Window.leftFosterInfo.SuccessParent.Children.Count);
        if (result == "") return;
        game.Press("saveBtn");
        Assert.Equal(2, game.Server.Sent<PBEducateSaveRequest>().Count);
    }

    [Theory]
    [InlineData("saveBtn", 30, 0, 1, 1, 1, 0)]
    [InlineData("saveBtn", -30, 0, 1, -1, 1, 0)] // the roll has a loss, so "Foster" stands beside "Keep"
    [InlineData("reqFosterBtn", 30, 1, 0)] // the next roll has one
    public void Quick_presses_keep_a_roll_or_pay_for_one_but_not_both(string button, int beside, int rolls, int kept, params int[] roll)
    {
        game.Server.Answer((PBEducateHomeRequest request) => new PBEducateHomeResponse { hid = request.hid, attrs = [.. roll] });
        game.Server.Answer((PBEducateUpRequest request) => new PBEducateUpResponse { hid = request.hid, attrs = [-1, 1, 0] });
        game.Server.Answer((PBEducateSaveRequest request) => new PBEducateSaveResponse { hid = request.hid });
        Client.mItemList[Global.roleFosterItemId] = new() { num = 100 };
        Show(Wren);
        game.Press("fosterBtn");
        game.Step(10);
        // Two buttons stand to the left and the right of where one stands.
        var place = Screen.PlaceOf(Screen.Shown(button).Single()) + new Vector2(beside, 0);
        for (var press = 0; press < 10; press++)
        {
            game.Tap(place);
            game.Step();
        }
        Assert.Equal((rolls, kept), (game.Server.Sent<PBEducateUpRequest>().Count, game.Server.Sent<PBEducateSaveRequest>().Count));
    }

    [Fact]
    public void Quick_presses_that_lead_to_the_awakening_use_up_nothing()
    {
        Own(Wren, level: 100);
        foreach (var (item, count) in Awakening.Price(RoleTable.Instance.getRoleData(Wren)!, 0)) Client.mItemList[item] = new() { num = count };
        Client.MoneyData[mMoneyType.MONEY_GOLD] = 100_000;
        Show(Wren);
        game.Step(10);
        // "Awaken" comes up under it.
        var place = Screen.PlaceOf(Screen.Shown("RoleInfoUI/awakeBtn").Single());
        for (var press = 0; press < 10; press++)
        {
            game.Tap(place);
            game.Step(3);
        }
        Assert.Empty(game.Server.Sent<PBAwakeRequest>());
        game.Step(10);
        game.Tap(place);
        Assert.Single(game.Server.Sent<PBAwakeRequest>());
    }

    [Fact]
    public void A_roll_without_losses_is_kept_by_the_second_of_two_quick_presses()
    {
        game.Server.Answer((PBEducateUpRequest request) => new PBEducateUpResponse { hid = request.hid, attrs = [1, 1, 0] });
        Client.mItemList[Global.roleFosterItemId] = new() { num = 100 };
        Show(Wren);
        game.Press("fosterBtn");
        game.Step(10);
        game.Press("reqFosterBtn");
        game.Step(7);
        game.Tap(Screen.PlaceOf(Screen.Shown("saveBtn").Single()));
        game.Step();
        Assert.Single(game.Server.Sent<PBEducateSaveRequest>());
    }

    [Fact]
    public void A_gain_too_small_to_see_has_no_arrow_but_must_be_kept()
    {
        game.Server.Answer((PBEducateHomeRequest request) => new PBEducateHomeResponse { hid = request.hid, attrs = [0, 0, 1] });
        Show(Wren);
        game.Press("fosterBtn");
        Assert.Equal("[ffffff]0[-]", Window.leftFosterInfo.rollLabels[2].text);
        Assert.False(game.Exists("reqFosterBtn"));
        game.Push(new PBEducateUpResponse { hid = Wren, attrs = [1, 0, 1] });
        Assert.Equal((true, false), (game.Exists("lifeRoll/up"), game.Exists("defenceRoll/up")));
    }

    [Fact]
    public void Fostering_at_the_cap_says_so_and_asks_for_nothing()
    {
        game.Server.Answer((PBEducateHomeRequest request) => new PBEducateHomeResponse { hid = request.hid });
        var cap = Fostering.MaxLevel(Client.PlayerInfo.level);
        Client.HeroData[Wren].bases = [0, 0, cap, cap, cap];
        Show(Wren);
        game.Press("fosterBtn");
        game.Press("reqFosterBtn");
        AssertTip(18995);
        Assert.Empty(game.Server.Sent<PBEducateUpRequest>());
    }

    [Fact]
    public void A_step_is_not_celebrated_for_the_hero_paged_to()
    {
        Show(Wren);
        Window.StepUpResponse(new() { hid = Wren });
        Window.LeavePracticeTag(LeavePracticeType.RoleRightChange);
        game.Step(5);
        Assert.Equal(Pim, Window.HeroID);
        Assert.Null(LevelRoleUI.Opened);
    }

    [Theory]
    [InlineData("RoleInfoUI", "upgradeBtn", "useSalveBtn")]
    [InlineData("RoleInfoUI", "stepUpBtn", "stepUpOkBtn")]
    [InlineData("RoleInfoUI", "fosterBtn selectNum", "selectFosterNum5")]
    [InlineData("RoleInfoUI", "practiceBtn propertyBtn", "LeaveOKBtn")]
    [InlineData("SetRoleReadyUI", "selPetBtn", "petSelPanel")]
    [InlineData("AidUI", "changeBtn", "selHeroPanel")]
    [InlineData("AidUI", "previewBtn", "previewPanel")]
    public void Escape_closes_the_panel_and_leaves_its_window(string window, string buttons, string panel)
    {
        Guard(Wren);
        Client.HeroData[Wren].levels[1].curExp = 5;
        OpenAndPress(window, buttons);
        Assert.True(game.Exists(panel));
        var keys = new HeldKeys();
        game.World.Service<Keyboard>().Source = keys;
        keys.Down(Key.Escape);
        keys.Up(Key.Escape);
        game.Step(15);
        Assert.Equal((true, false), (game.Exists(window), game.Exists(panel)));
    }

    [Theory]
    [InlineData("RoleInfoUI", "")]
    [InlineData("RoleInfoUI", "upgradeBtn")]
    [InlineData("RoleInfoUI", "stepUpBtn")]
    [InlineData("RoleInfoUI", "skillBtn")]
    [InlineData("RoleInfoUI", "fosterBtn")]
    [InlineData("RoleInfoUI", "practiceBtn")]
    [InlineData("RoleListUI", "")]
    [InlineData("DungeonReadyUI", "")]
    [InlineData("SetRoleReadyUI", "")]
    [InlineData("AidUI", "")]
    [InlineData("AidUI", "previewBtn")]
    [InlineData("LevelRoleUI", "")]
    public void Hero_windows_allocate_nothing_while_nothing_changes(string window, string buttons)
    {
        LevelRoleUI.Instance.Present(Client.HeroData[Wren]);
        OpenAndPress(window, buttons);
        game.Step(100);
        Assert.Equal(0, Heap.TakenBy(() =>
        {
            for (var i = 0; i < 20; i++) game.World.Frame(Time.Step);
        }));
    }

    void OpenAndPress(string window, string buttons)
    {
        game.Server.Answer((PBEducateHomeRequest request) => new PBEducateHomeResponse { hid = request.hid });
        Client.SelRoleID = Wren;
        game.Open(window);
        foreach (var button in buttons.Split(' ', StringSplitOptions.RemoveEmptyEntries)) game.Press(button);
        game.Step(15);
    }

    [Fact]
    public void A_hero_outside_the_list_pages_through_all_heroes()
    {
        Show(Barley);
        var seen = new HashSet<int>();
        for (var i = 0; i < 4; i++)
        {
            game.Press("ArrowLeftBtn");
            seen.Add(Window.HeroID);
        }
        Assert.Equal((4, Barley), (seen.Count, Window.HeroID));
    }

    [Fact]
    public void The_step_panel_comes_back_with_its_hero_and_does_not_open_at_another()
    {
        Show(Wren);
        game.Press("stepUpBtn");
        Window.Record(false);
        Window.CloseSelf();
        Show(Pim);
        Assert.False(Window.stepupInfo.Owner.Active);
        Window.CloseSelf();
        RecordUIManager.OpenRecord("");
        game.Step(3);
        Assert.Equal((Wren, true), (Window.HeroID, Window.stepupInfo.Owner.Active));
    }

    [Fact]
    public void Paging_with_the_step_panel_ends_when_all_heroes_are_on_top()
    {
        Show(Wren);
        game.Press("stepUpBtn");
        var confirm = Window.Owner.FindDeep("stepUpOkBtn")!.Get<MobUIClickButton>()!;
        Assert.Equal(confirm.mUnEnableColor, confirm.mSprite!.color);
        game.Press("stepUpOkBtn");
        AssertTip(1510);
        foreach (var hero in Client.HeroData.Values) hero.bases[1] = HeroGrowth.MaxStep(hero.hid);
        game.Press("ArrowRightBtn");
        Assert.Equal(Wren, Window.HeroID);
    }

    [Fact]
    public void The_dots_of_step_and_awakening_follow_level_and_gold()
    {
        Client.PlayerInfo.level = 60;
        Client.MoneyData[mMoneyType.MONEY_GOLD] = 50_000;
        foreach (var (item, _) in Awakening.Price(RoleTable.Instance.getRoleData(Wren)!, 0).Append((HeroGrowth.StepItem, 0)))
            Client.mItemList[item] = new() { bid = item, num = 99 };
        Show(Wren);
        AssertDots(false);
        game.Push(new PBHeroExpUpResponse { hid = Wren, level = 60 });
        AssertDots(true);
        foreach (var gold in (int[])[0, 50_000])
        {
            game.Push(new PBRefreshPlayer { money = [new() { key = (int)mMoneyType.MONEY_GOLD, value = gold }] });
            AssertDots(gold > 0);
        }
        // A step takes soul stones, which each tenth awakening needs, too.
        Client.HeroData[Wren].bases[0] = Awakening.StatesOfStar - 1;
        Client.mItemList[HeroGrowth.SoulOf(Wren)].num = 0;
        game.Push(new PBStepUpResponse { hid = Wren });
        game.Step(2);
        Assert.False(game.Exists("awakeRedPoint"));

        void AssertDots(bool shown)
        {
            game.Step(2);
            Assert.Equal((shown, shown), (game.Exists("stepUpRedPoint"), game.Exists("awakeRedPoint")));
        }
    }

    [Fact]
    public void A_refused_try_leaves_training_usable_and_a_reply_after_closing_opens_nothing()
    {
        Show(Wren);
        game.Press("practiceBtn");
        game.Press("practiceRoleBtn");
        game.Push(new PBPracticeUpResponse { result = "Not today." });
        AssertTip("Not today.");
        game.Press("practiceRoleBtn");
        Assert.Equal(2, game.Server.Sent<PBPracticeUpRequest>().Count);
        Window.CloseSelf();
        game.Push(new PBPracticeUpResponse { hid = Wren, level = 2 });
        Assert.Null(LevelRoleUI.Opened);
    }

    [Fact]
    public void Holding_the_button_ends_with_the_last_scroll_that_it_takes()
    {
        const int Hold = 60;
        var scrolls = Client.mItemList[HeroGrowth.TrainingItem];
        scrolls.num = 99;
        Show(Wren);
        game.Press("practiceBtn");
        game.Step(15);
        game.World.Service<PointerEvents>().Add(new(0, Screen.Reachable("practiceRoleBtn")!.Value, true));
        game.Step(2);
        scrolls.num = 0;
        game.Push(new PBPracticeUpResponse { hid = Wren, level = 1 });
        scrolls.num = 99;
        Window.SetLeftPracticeData();
        game.Step(Hold);
        Assert.Single(game.Server.Sent<PBPracticeUpRequest>());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Gains_are_told_only_on_the_way_back_to_the_hero_whose_page_was_left(bool leadsBack)
    {
        Show(Wren);
        Window.GoTo("JewelUI");
        TextAnimationManager.Instance.CalculateRoleAttrList(RoleATTR.ATTR_ATTACK, 4321, 0);
        if (leadsBack) RecordUIManager.OpenRecord("JewelUI");
        else Show(Pim);
        game.Step(2);
        Assert.Equal(leadsBack, game.Texts.Any(static text => text.Contains("4321")));
    }

    [Fact]
    public void No_try_is_offered_on_the_highest_training_level()
    {
        var training = Client.HeroData[Wren].levels[1];
        training.level = HeroGrowth.MaxTraining - 1;
        Client.mItemList[HeroGrowth.TrainingItem].num = 99;
        Show(Wren);
        game.Press("practiceBtn");
        Assert.True(game.Exists("practiceRoleBtn"));
        training.level = HeroGrowth.MaxTraining;
        Window.SetLeftPracticeData();
        Assert.False(game.Exists("practiceRoleBtn") || game.Exists("getPracticeItem"));
    }

    [Fact]
    public void The_reward_strip_lists_items_with_their_counts()
    {
        Show(Wren);
        var strip = Window.Owner.GetBelow<RoleInfoUIRewardInfo>(inactive: true)!;
        strip.Show(true);
        strip.SetInfo([new() { bid = 8010, num = 5 }, new() { bid = 8020, num = 2 }]);
        game.Step();
        Assert.Contains("Stepping Stone x5", game.Texts);
        Assert.Contains("Training Scroll x2", game.Texts);
    }
}
