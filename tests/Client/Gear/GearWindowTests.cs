using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;
using Veloria.Tests.Client.Heroes;

namespace Veloria.Tests.Client.Gear;

public class GearWindowTests : HeroWindowTest
{
    static List<PBPropsInfo> Pieces => Client.HeroData[Wren].props;

    public GearWindowTests()
    {
        Client.PlayerInfo.level = 40;
        Client.MoneyData[mMoneyType.MONEY_GOLD] = 1_000_000;
        Pieces.AddRange(((int[])[12, 10, 15, 20]).Select(level => new PBPropsInfo { strLevel = level, refineMax = 130 }));
    }

    static void Hold(int item, int count) => Client.mItemList[item] = new() { bid = item, num = count };

    void OpenWeapon(int page)
    {
        EquipIntensifyUI.Instance.Choose(Wren, 0);
        EquipIntensifyUI.Instance.CurrentState = page;
        game.Open("EquipIntensifyUI");
    }

    [Fact]
    public void A_refused_try_at_a_star_does_not_lock_the_page()
    {
        Pieces[0].step = 5;
        OpenWeapon(EquipIntensifyUI.StarPage);
        game.Press("upstarBtn");
        game.Press("upstarBtn");
        Assert.Single(game.Server.Sent<PBEquipStarRequest>());
        game.Server.Push(new PBEquipStarResponse { result = "No." });
        AssertTip("No.");
        game.Press("upstarBtn");
        Assert.Equal(2, game.Server.Sent<PBEquipStarRequest>().Count());
    }

    [Fact]
    public void The_star_tab_frees_a_page_whose_reply_never_came()
    {
        Pieces[0].step = 5;
        OpenWeapon(EquipIntensifyUI.StarPage);
        game.Press("upstarBtn");
        game.Press("UpStarBtn");
        game.Press("upstarBtn");
        Assert.Equal(2, game.Server.Sent<PBEquipStarRequest>().Count());
    }

    [Theory]
    [InlineData(EquipIntensifyUI.StrengthenPage, "Intensify1Btn")]
    [InlineData(EquipIntensifyUI.StepPage, "StepUPBtn")]
    [InlineData(EquipIntensifyUI.RefinePage, "refineupBtn")]
    public void A_renewed_session_frees_a_page_whose_reply_never_came(int page, string button)
    {
        Hold(Global.refineItemIds[0], 99);
        OpenWeapon(page);
        game.Press(button);
        game.Server.Forget();
        game.Push(new PBReLoginResponse { token = "renewed" });
        game.Press(button);
        Assert.True(game.Server.Sent<PBPropsStrengthRequest>().Any() || game.Server.Sent<PBPropsStepUpRequest>().Any()
            || game.Server.Sent<PBPropsRefineRequest>().Any());
    }

    [Fact]
    public void A_double_click_makes_one_step_since_the_next_takes_other_materials()
    {
        game.Server.Answer((PBPropsStepUpRequest asked) => new PBPropsStepUpResponse { hid = asked.hid, pos = asked.pos, step = 1 });
        OpenWeapon(EquipIntensifyUI.StepPage);
        game.Step(10);
        var button = Screen.PlaceOf(Screen.Shown("StepUPBtn").Single());
        game.Tap(button);
        game.Tap(button);
        Assert.Single(game.Server.Sent<PBPropsStepUpRequest>());
        game.Step(10);
        game.Tap(button);
        Assert.Equal(2, game.Server.Sent<PBPropsStepUpRequest>().Count);
    }

    [Fact]
    public void A_new_star_shows_the_next_price_while_its_texts_still_fly()
    {
        Pieces[0].step = 5;
        OpenWeapon(EquipIntensifyUI.StarPage);
        game.Press("upstarBtn");
        Pieces[0].star = 1;
        game.Server.Push(new PBEquipStarResponse { hid = Wren, rise = 1 });
        game.Step(2);
        Assert.Contains("35000", game.TextOf("radioButton0/costNumLabel"));
    }

    [Fact]
    public void A_new_level_shows_the_next_one_and_its_price_while_its_text_still_flies()
    {
        OpenWeapon(EquipIntensifyUI.StrengthenPage);
        Pieces[0].strLevel++;
        game.Server.Push(new PBPropsStrengthResponse { hid = Wren, levels = [1] });
        game.Step(2);
        Assert.EndsWith($"]{Veloria.Rules.GearGrowth.PriceOfLevel(Wren, 13)}", game.TextOf("intensifyNeedMoney"));
        Assert.Equal(("13", "14"), (game.TextOf("currentIntensifyLv"), game.TextOf("upgradeIntensifyLv")));
    }

    [Theory]
    [InlineData(1, 24)]
    [InlineData(5, 48)]
    public void Result_of_several_blows_stays_longer_than_that_of_one(int blows, int steps)
    {
        OpenWeapon(EquipIntensifyUI.StrengthenPage);
        game.Server.Push(new PBPropsStrengthResponse { hid = Wren, levels = [.. Enumerable.Repeat(1, blows)] });
        game.StepUntil(() => game.Exists("strongAni"), limit: 5);
        game.Step(steps - 4);
        Assert.True(game.Exists("strongAni"));
        game.Step(8);
        Assert.False(game.Exists("strongAni"));
    }

    [Theory]
    [InlineData(80, 1_000_000, 1502, "btn-grey")]
    [InlineData(12, 1, 281, "btn-gold")]
    public void Strengthening_at_the_limit_or_without_gold_sends_nothing(int level, int gold, int tip, string colour)
    {
        (Pieces[0].strLevel, Client.MoneyData[mMoneyType.MONEY_GOLD]) = (level, gold);
        OpenWeapon(EquipIntensifyUI.StrengthenPage);
        Assert.Equal(colour, EquipIntensifyUI.Instance.Owner.FindDeep("Intensify5Btn")!.FindDeep("back")!.Get<UISprite>()!.spriteName);
        game.Press("Intensify5Btn");
        AssertTip(tip);
        Assert.Empty(game.Server.Sent<PBPropsStrengthRequest>());
    }

    [Fact]
    public void At_the_last_level_nothing_asks_for_whetstones()
    {
        Pieces[0].refineMax = 0;
        OpenWeapon(EquipIntensifyUI.RefinePage);
        Assert.Equal((false, true, ""), (game.Exists("refineTools"), game.Exists("fullyRefined"), game.TextOf("refineExp")));
    }

    [Theory]
    [InlineData(2, 5, "2 3", "2 3")]
    [InlineData(13, 5, "13", "13")]
    [InlineData(0, 1, "0 1 0 0", "8 1 0 0")]
    public void One_tap_takes_the_poorest_whetstones_first_and_cells_say_what_the_level_needs(int rough, int oiled, string counts, string needs)
    {
        Hold(8001, rough);
        Hold(8002, oiled);
        OpenWeapon(EquipIntensifyUI.RefinePage);
        foreach (var (place, need) in needs.Split(' ').Index())
            Assert.Equal(need != "0", game.TextOf($"refineItem_{place}/ItemNumLab").EndsWith($"/{need}", StringComparison.Ordinal));
        game.Press("refineupBtn");
        game.Press("refineupBtn");
        Assert.Equal(counts, string.Join(' ', Assert.Single(game.Server.Sent<PBPropsRefineRequest>()).mate.Select(stone => stone.value)));
    }

    [Fact]
    public void A_reply_for_another_piece_turns_to_it_and_one_after_closing_shows_nothing()
    {
        OpenWeapon(EquipIntensifyUI.StrengthenPage);
        var reply = new PBPropsStrengthResponse { hid = Wren, pos = 3, levels = [1, 2, 1] };
        game.Server.Push(reply);
        game.Step(2);
        Assert.Equal("Wren's Boots", game.TextOf("userName"));
        Assert.Equal("[ffff00]Not enough gold. Blows: 3   Level +4   Lucky: 1[-]", game.TextOf("strongAni/title"));
        game.Press("EquipIntensifyUI/CloseBtn");
        game.Server.Push(reply);
        game.Step(2);
        Assert.Empty(TextAnimationManager.Instance.CurrentUIAnimationInfo);
    }

    [Theory]
    [InlineData(10, 20, true)]
    [InlineData(9, 10, false)]
    public void The_lowest_piece_decides_the_set_bonus(int lowest, int next, bool reached)
    {
        Pieces[1].strLevel = lowest;
        EquipIntensifyInfoUI.Open(Wren);
        game.StepUntil(() => game.Exists("EquipIntensifyInfoUI"));
        Assert.Equal($"Goal: all four pieces strengthened to {next}", game.TextOf("EquipIntensifyInfoUI/tipsLabel"));
        Assert.Equal($"[FF0000]{lowest}[-]/{next}", game.TextOf("equipBase_1/specialLabel"));
        Assert.Equal(reached, EquipIntensifyInfoUI.Instance.additionLabel.text != "");
    }

    [Fact]
    public void At_the_highest_set_bonus_every_piece_has_reached_the_goal()
    {
        var highest = IntensifySuitTable.Instance.GetIntensifySuit(int.MaxValue)!.mLevel;
        foreach (var piece in Pieces) piece.strLevel = highest;
        EquipIntensifyInfoUI.Open(Wren);
        game.StepUntil(() => game.Exists("EquipIntensifyInfoUI"));
        Assert.Equal($"[00ff00]{highest}[-]/{highest}", game.TextOf("equipBase_1/specialLabel"));
        Assert.True(game.Exists("EquipIntensifyInfoUI/top"));
    }

    [Theory]
    [InlineData(20)]
    [InlineData(30)]
    [InlineData(40)]
    public void A_new_set_bonus_tells_the_difference_of_the_totals_in_its_window(int level)
    {
        static int[] Amounts(string text) => [.. text.Replace("[-]", "").Split('\n').Select(static line => int.Parse(line.Split('+')[1]))];
        game.Open("TextAnimationUI");
        TextAnimationManager.Instance.PlayIntensifySuitPrefabsAnimation(IntensifySuitTable.Instance.GetIntensifySuit(level), Wren);
        var told = TextAnimationManager.Instance.CurrentUIAnimationInfo[0].AllBelow<UILabel>().Last().text;
        Assert.Equal(Amounts(SuitMeasure.Strong.BonusText(level, Wren)).Zip(Amounts(SuitMeasure.Strong.BonusText(level - 10, Wren)), static (now, old) => now - old),
            Amounts(told));
    }

    [Fact]
    public void New_stars_of_a_slot_light_up_one_by_one()
    {
        game.Open("StrongUI");
        var row = StrongUI.Instance.slotGrid.Owner.Child("EquipIcon:1")!.GetBelow<StrongStar>(inactive: true)!;
        int Lit() => row.Owner.AllBelow<UISprite>().Count(star => star.spriteName == "X1-liang");
        row.Owner.Active = true;
        row.SetEquipStrongStar(1, 5, isStarChuang: false);
        row.SetEquipStrongStar(3, 5, isStarChuang: true);
        Assert.Equal(1, Lit());
        game.StepUntil(() => Lit() == 2, limit: 40);
        game.Step(200);
        Assert.Equal(3, Lit());
    }

    [Theory]
    [InlineData(0, 0, 0, 100, false)]
    [InlineData(50, 1, 50, 100, false)]
    [InlineData(100, 2, 0, 200, false)]
    [InlineData(1500, 5, 500, 500, true)]
    public void Feeding_experience_gives_levels(int total, int level, int done, int need, bool full)
    {
        var curve = new FeedingCurve([0, 100, 200, 300, 400, 500, 600]);
        Assert.Equal((level, done, need, full),
            (curve.EquipNowLevel(total), curve.NowLevelExp(total, level), curve.NowLevelMaxExp(level), curve.IsStrongMaxLevel(total)));
    }
}
