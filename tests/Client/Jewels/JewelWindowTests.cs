using protobuf;
using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests.Client.Heroes;

namespace Veloria.Tests.Client.Jewels;

public class JewelWindowTests : HeroWindowTest
{
    const int Tome = 3000, PurpleTome = 3030, RedTome = 3900, Crystal = 3100, PlainMarble = 3200, BlueMarble = 3220, GoldenMarble = 3240, RedMarble = 3250;

    public JewelWindowTests() => Client.MoneyData[mMoneyType.MONEY_GOLD] = 100_000;

    static int Add(int kind, int strength = 1, int refine = 0, int wearer = 0)
    {
        var uid = Client.mJewelList.Count + 1;
        Client.mJewelList[uid] = new() { uid = uid, bid = kind, strth = strength, refine = refine, stat = wearer > 0 ? 1 : 0 };
        if (wearer > 0) (Client.mJewelRoleList[uid], Client.HeroData[wearer].jewels) = (wearer, [uid, 0]);
        return uid;
    }

    void OpenJewel(int uid)
    {
        Client.jewelId = uid;
        game.Open("JewelUI");
    }

    [Fact]
    public void Texts_of_a_jewel_that_is_put_on_count_its_woken_powers()
    {
        var jewel = Client.mJewelList[Add(RedTome, refine: 3)];
        TextAnimationManager.Instance.InitJewelDressOrReloadAnimation(false, jewel);
        var byLevel = jewel.Row()!.jewelStrongAttrs.Single(static bonus => bonus.key == (int)RoleATTR.ATTR_ATTACK).value;
        Assert.Equal(byLevel + JewelMath.Unlocks(RedTome)[0].mNum, TextAnimationManager.Instance.strongTextList[(int)RoleATTR.ATTR_ATTACK].attrNum);
    }

    [Fact]
    public void The_automatic_choice_spares_what_is_worn_raised_or_rare_and_is_sent_once()
    {
        var shown = Add(Tome);
        _ = (Add(Tome, wearer: Wren), Add(Tome, strength: 2), Add(PurpleTome));
        var (golden, crystal, blue, plain) = (Add(GoldenMarble), Add(Crystal), Add(BlueMarble), Add(PlainMarble));
        OpenJewel(shown);
        game.Press("Intensify1Btn");
        game.Step(2);
        Assert.Equal(game.TextOf("feedHint"), game.TextOf("ShowTipsUI/mTips"));
        game.Press("autoAddBtn");
        Assert.False(game.Exists("feedHint"));
        var button = Screen.Reachable("Intensify1Btn")!.Value;
        game.Tap(button);
        game.Tap(button);
        Assert.Equal([plain, blue, crystal, golden], Assert.Single(game.Server.Sent<PBJewelStrthRequest>()).mates);

        game.Push(new PBJewelStrthResponse { result = "Not now." });
        game.Press("Intensify1Btn");
        Assert.Equal(2, game.Server.Sent<PBJewelStrthRequest>().Count());
    }

    [Fact]
    public void The_automatic_choice_ends_at_the_highest_level()
    {
        var tome = Add(Tome, strength: JewelMath.MaxStrength - 1);
        Client.mJewelList[tome].exp = 100_000;
        _ = (Add(RedMarble), Add(RedMarble));
        OpenJewel(tome);
        game.Press("autoAddBtn");
        Assert.Equal(("80", $"{Cost.Enough}100000[-]/16000"), (game.TextOf("nextStrthLvLabel"), game.TextOf("strthExpendGoldLabel")));
        game.Press("Intensify1Btn");
        Assert.Single(Assert.Single(game.Server.Sent<PBJewelStrthRequest>()).mates);
    }

    [Fact]
    public void The_picker_feeds_four_at_most_and_the_weakest_stand_first()
    {
        var shown = Add(Tome);
        _ = (Add(Tome, refine: 1), Add(Tome, wearer: Wren));
        int[] uids = [Add(PlainMarble, strength: 2), Add(GoldenMarble), Add(Tome), Add(Crystal), Add(PlainMarble)];
        OpenJewel(shown);
        game.Press("strongAddBgGrid");
        foreach (var index in (int[])[0, 1, 2, 3, 4, 0]) game.Press($"selectJewelItem{index}");
        Assert.False(game.Exists("selectJewelItem5"));
        game.Press("okBtn");
        game.Press("Intensify1Btn");
        Assert.Equal([uids[3], uids[2], uids[1]], game.Server.Sent<PBJewelStrthRequest>().Single().mates);
    }

    [Fact]
    public void An_empty_picker_says_who_wears_the_jewels_and_the_automatic_choice_what_it_spares()
    {
        var shown = Add(Tome, strength: 5, wearer: Wren);
        _ = Add(PurpleTome);
        OpenJewel(shown);
        game.Press("autoAddBtn");
        AssertTip(22005);
        Client.mJewelList.Remove(Client.mJewelList.Keys.Max());
        Client.heroId = Barley;
        JewelSelectUI.Open(SiftJewel.AdornLeft, jewelId: 0);
        Assert.StartsWith("Other heroes wear", game.TextOf("emptyHint"));
        JewelSelectUI.Open(SiftJewel.AdornRight, jewelId: 0);
        Assert.StartsWith("You have no jewel", game.TextOf("emptyHint"));
        JewelSelectUI.Open(SiftJewel.Relive, jewelId: 0);
        Assert.StartsWith("Your heroes wear", game.TextOf("emptyHint"));
    }

    [Fact]
    public void The_picker_opens_where_the_worn_jewel_is()
    {
        foreach (var _ in Enumerable.Range(0, 60)) Add(PurpleTome, strength: 9);
        var worn = Add(Tome, wearer: Wren);
        Client.heroId = Wren;
        JewelSelectUI.Open(SiftJewel.AdornLeft, worn);
        game.Step(2);
        Assert.True(game.Exists("selectJewelItem60"));
    }

    [Fact]
    public void An_empty_picker_for_feeding_leads_to_where_marbles_come_from()
    {
        OpenJewel(Add(Tome));
        game.Press("autoAddBtn");
        AssertTip(22003);
        game.Press("strongAddBgGrid");
        Assert.Equal((true, false), (game.Exists("findMarblesBtn"), game.Exists("gotoJewelGrabUI")));
        game.Press("findMarblesBtn");
        Assert.Equal((JewelTable.Instance.GetJewelInfo(PlainMarble)!.mName, null), (game.TextOf("GetStarSPUI/ItemDropNameLab"), JewelSelectUI.Opened));
    }

    [Fact]
    public void The_way_back_leads_to_the_sources_that_were_left_and_spare_jewels_are_counted_there()
    {
        const int OtherItem = 8111;
        OpenJewel(Add(Tome));
        _ = (Add(Tome), Add(Tome, wearer: Wren));
        Client.GetItemWay(Tome, JewelUI.Instance);
        GetStarSPUI.Instance.Record(true);
        UIManager.Instance.CloseAllUI();
        Client.GetItemWay(OtherItem, null);
        GetStarSPUI.Instance.CloseSelf();
        RecordUIManager.OpenRecord("ShopUI");
        Assert.Equal((JewelTable.Instance.GetJewelInfo(Tome)!.mName, "Spare: 1"),
            (game.TextOf("GetStarSPUI/ItemDropNameLab"), game.TextOf("GetStarSPUI/ItemDropNumLabel")));
    }

    [Fact]
    public void The_way_back_passes_over_a_jewel_that_is_gone_to_the_page_of_the_bag_that_was_left()
    {
        var (jewel, other) = (Add(Tome), Add(PlainMarble));
        PackUI.Instance.SelPage = PageType.Jewel;
        PackUI.Instance.Record(false);
        OpenJewel(jewel);
        JewelUI.Instance.Record(false);
        UIManager.Instance.CloseAllUI();
        PackUI.Instance.Forget();
        Client.mJewelList.Remove(jewel);
        RecordUIManager.OpenRecord("ShopUI");
        game.Step(20);
        Assert.Equal((null, true), (JewelUI.Opened, game.Exists($"PackUI/JewelObj{other}")));
    }

    [Fact]
    public void A_worn_jewel_can_be_taken_off_after_a_picker_without_that_button()
    {
        var worn = Add(Tome, wearer: Wren);
        Add(Tome, wearer: Pim);
        JewelSelectUI.Open(SiftJewel.Relive, 0);
        game.Press("backBtn");
        OpenJewel(worn);
        game.Press("changeBtn");
        Assert.False(game.Exists("selectJewelItem1"));
        game.Press("unloadBtn");
        Assert.Equivalent(new { hid = Wren, eid = 0, pos = 0 }, game.Server.Sent<PBEquipJewelRequest>().Single());
        game.Push(new PBEquipJewelResponse { hid = Wren });
        Assert.Null(JewelUI.Opened);
        Assert.Equal([Pim], Client.mJewelRoleList.Values);
    }

    [Fact]
    public void Preview_flags_of_the_jewel_window_each_play_their_panel_once()
    {
        OpenJewel(Add(Tome));
        var window = JewelUI.Instance;
        window.PlayStrongAnimation = true;
        game.Step(2);
        Assert.Equal((true, false, false), (game.Exists("strongAni"), game.Exists("jewelStrenthSuit"), window.PlayStrongAnimation));
        game.Step(100);
        Assert.False(game.Exists("strongAni"));
        window.PlaySuitAnimation = true;
        game.Step(2);
        Assert.Equal((true, true, false), (game.Exists("strongAni"), game.Exists("jewelStrenthSuit"), window.PlaySuitAnimation));
    }

    [Fact]
    public void Gold_that_arrives_shows_in_the_price_and_keeps_the_choice()
    {
        Client.MoneyData[mMoneyType.MONEY_GOLD] = 1;
        OpenJewel(Add(Tome));
        Add(GoldenMarble);
        game.Press("autoAddBtn");
        var before = game.TextOf("strthExpendGoldLabel");
        game.Push(new PBRefreshPlayer { money = [new() { key = (int)mMoneyType.MONEY_GOLD, value = 90_000 }] });
        Assert.StartsWith(Cost.Short, before);
        Assert.Equal($"{Cost.Enough}90000[-]/{before.Split('/')[1]}", game.TextOf("strthExpendGoldLabel"));
    }

    [Fact]
    public void Late_answers_store_known_jewels_and_open_nothing()
    {
        var uid = Add(Tome);
        game.Push(new PBJewelRefineResponse { info = new() { uid = uid, bid = Tome, refine = 1 } });
        game.Push(new PBJewelStrthResponse { info = new() { uid = 77, bid = Tome } });
        game.Push(new PBJewelCombineResponse());
        game.Push(new PBJewelReliveResponse { uid = uid });
        Assert.Equal(1, Assert.Single(Client.mJewelList.Values).refine);
        Assert.False(game.Exists("JewelUI") || game.Exists("GrabEffectUI"));
    }

    [Fact]
    public void A_press_beside_a_combined_jewel_closes_its_show_once_it_is_there()
    {
        GrabEffectUI.Instance.InitEffect([], JewelTable.Instance.GetJewelInfo(Tome)!);
        game.Open("GrabEffectUI");
        game.Step(20);
        game.Tap(new(60, 300));
        game.Step(5);
        Assert.True(game.Exists("GrabEffectUI"));
        game.StepUntil(() => game.Exists("curJewelBase"));
        game.Step(20);
        game.Tap(new(60, 300));
        game.StepUntil(() => !game.Exists("GrabEffectUI"));
    }

    [Fact]
    public void Suit_window_shows_the_page_that_its_opener_has_chosen()
    {
        game.Open("JewelSuitUI");
        JewelSuitUI.Instance.Type = SuitIntensifyType.Refine;
        JewelSuitUI.Instance.SetEquipsInfo(Wren);
        Assert.Equal((false, true), (game.Exists("strongPanel"), game.Exists("refinePanel")));
    }

    [Theory]
    [InlineData(0, 0, 10)]
    [InlineData(25, 0, 10)]
    [InlineData(25, 12, 20)]
    [InlineData(80, 80, 80)]
    public void The_suit_window_names_the_next_goal_of_the_weaker_jewel(int tome, int crystal, int next)
    {
        Client.HeroData[Wren].jewels = [tome > 0 ? Add(Tome, tome) : 0, crystal > 0 ? Add(Crystal, crystal) : 0];
        game.Open("JewelSuitUI");
        JewelSuitUI.Instance.SetEquipsInfo(Wren);
        Assert.Equal($"Goal: both jewels strengthened to {next}", game.TextOf("JewelSuitUI/tipsLabel"));
    }
}
