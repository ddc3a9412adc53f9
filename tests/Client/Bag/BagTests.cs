using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests.Client.Heroes;

namespace Veloria.Tests.Client.Bag;

public class BagTests : HeroWindowTest
{
    const int Spoon = 8302, Soup = 8040, Ticket = 8042, LuckyDip = 8501;

    void Hold(params (int Item, int Count)[] items)
    {
        game.Server.Push(new PBRefreshItem { infos = [.. items.Select(item => new PBItemInfo { bid = item.Item, num = item.Count })] });
        game.Step(2);
    }

    void OpenBag(PageType page = PageType.Prop)
    {
        PackUI.Instance.SelPage = page;
        game.Open("PackUI");
    }

    void Select(int item)
    {
        game.Press($"ItemObj:{item}");
        game.Step(10);
    }

    static string[] Cells(VirtualGrid grid) =>
    [
        .. grid.Owner.Children.Where(cell => cell.Active && cell.Get<PackCell>() != null)
            .OrderByDescending(cell => cell.Position.Y).ThenBy(cell => cell.Position.X).Select(cell => cell.Name),
    ];

    [Fact]
    public void A_second_tap_does_not_sell_twice_and_a_refusal_frees_the_button()
    {
        Hold((Spoon, 5));
        OpenBag();
        Select(Spoon);
        foreach (var button in (string[])["OnlySellBtn", "SellOk", "SellOk"]) game.Press(button);
        Assert.Single(game.Server.Sent<PBItemSellRequest>());
        game.Server.Push(new PBItemSellResponse { result = "Not today." });
        game.Step(2);
        game.Press("SellOk");
        game.Step(2);
        Assert.Equal(2, game.Server.Sent<PBItemSellRequest>().Count);
    }

    [Fact]
    public void A_double_press_opens_a_single_trunk_once()
    {
        const int Trunk = 8506;
        Hold((Trunk, 1));
        OpenBag();
        Select(Trunk);
        game.Press("UseBtn");
        game.Tap(Screen.PlaceOf(Screen.Shown("UseBtn").Single()));
        Assert.Single(game.Server.Sent<PBItemUseRequest>());
    }

    [Fact]
    public void A_batch_with_treasures_is_only_sold_after_a_question_that_names_them()
    {
        JewelInfo Kind(Func<JewelInfo, bool> fits) => JewelTable.Instance.mData.Values.First(row => row.mType != JewelType.Power && fits(row));
        var (blue, golden) = (Kind(static row => row.mQuailty == 2), Kind(static row => row.mQuailty == 4));
        Client.mJewelList[1] = new() { uid = 1, bid = blue.mID, strth = 1 };
        Client.mJewelList[2] = new() { uid = 2, bid = golden.mID, strth = 1 };
        OpenBag(PageType.Jewel);
        game.Press("sellBatchBtn");
        game.Press("SellItemObj1");
        game.Press("sellBatchBtnOK");
        game.Step(2);
        Assert.Equal([1], Assert.Single(game.Server.Sent<PBJewelSellRequest>()).jewels);
        game.Push(new PBJewelSellResponse { result = "Not today." });

        game.Press("SellItemObj2");
        game.Press("sellBatchBtnOK");
        game.Step(2);
        var question = MessageBoxManager.Instance.mMessageInfo;
        Assert.True(question.Contains(golden.mName) && !question.Contains(blue.mName));
        game.Press("MessageBoxUI/1NOBtn");
        Assert.Single(game.Server.Sent<PBJewelSellRequest>());
    }

    [Fact]
    public void After_a_reconnect_the_bag_shows_what_a_lost_sale_has_left()
    {
        Hold((Spoon, 5));
        OpenBag();
        Select(Spoon);
        game.Press("OnlySellBtn");
        game.Press("SellOk");
        Hold((Spoon, 2));
        game.Push(new PBReLoginResponse { token = "renewed" });
        Select(Spoon);
        Assert.Equal("Owned: 2", game.TextOf("PackUI/ItemCountLab"));
        game.Press("OnlySellBtn");
        game.Press("SellOk");
        Assert.Equal(2, game.Server.Sent<PBItemSellRequest>().Count);
    }

    [Theory]
    [InlineData(Soup, 409, 3), InlineData(Soup, 410, 2), InlineData(Soup, 469, 1), InlineData(Soup, 470, 0)]
    [InlineData(Ticket, 76, 3), InlineData(Ticket, 77, 2), InlineData(Ticket, 79, 0)]
    public void Of_three_items_as_many_are_used_as_the_reserve_has_room_for(int item, int reserve, int used)
    {
        Hold((item, 3));
        Client.PlayerInfo.curPower = Client.PlayerInfo.bosscount = reserve;
        OpenBag();
        Select(item);
        game.Press("UseBtn");
        if (used > 0) foreach (var button in (string[])["UseItemUI/up10Btn", "okBtn"]) game.Press(button);
        game.Step(2);
        Assert.Equal(used > 0 ? [used] : [], game.Server.Sent<PBItemUseRequest>().Select(request => request.num));
    }

    [Fact]
    public void Pet_pieces_can_be_composed_after_a_look_at_an_owned_costume()
    {
        Client.PlayerInfo.level = 60;
        Client.TcpMessage.fashionDic[10101] = new() { id = 10101 };
        Hold((101010, 99), (7201, 99));
        OpenBag(PageType.Fashion);
        Select(101010);
        Assert.False(game.Exists("comBtn"));
        game.Press("PackUI/Page6");
        Select(7201);
        game.Press("comBtn");
        game.Step(2);
        Assert.Equal(6001, game.Server.Sent<PBPetKeyComRequest>().Single().id);
    }

    [Fact]
    public void Long_bag_list_reuses_few_cells_and_keeps_each_items_marks()
    {
        HeadlessGame.AddRows(ItemInfoTable.Instance,
            [.. Enumerable.Range(1, 1000).Select(n => $"mID={n} mItemIcon=8301 mItemAltas=ItemAtlas mItemType=5 mItemDropDungID= mItemDropRoadIds=")]);
        Hold([(LuckyDip, 1), .. Enumerable.Range(1, 1000).Select(n => (n, 1))]);
        OpenBag();
        Select(1000);
        Assert.True(game.Exists($"ItemObj:{LuckyDip}/redPoint"));
        var list = PackUI.Instance.ItemGridObj;
        list.view.SetDragAmount(0, 1, true);
        game.Step();
        Assert.Equal(["ItemObj:2", "ItemObj:1"], Cells(list)[^2..]);
        Assert.InRange(list.Owner.Children.Count, 20, 40);
        Assert.False(game.Exists("ItemGridObj/redPoint") || game.Exists("selectItemSpr"));
        list.view.ResetPosition();
        game.Step();
        Assert.True(game.Exists("ItemObj:1000/selectItemSpr"));
    }

    [Fact]
    public void Worn_jewels_come_first_and_only_loose_unrefined_ones_are_for_sale()
    {
        Client.mJewelList[1] = new() { uid = 1, bid = 3000, strth = 1, exp = 40 };
        Client.mJewelList[2] = new() { uid = 2, bid = 3000, strth = 9, refine = 1 };
        Client.mJewelList[3] = new() { uid = 3, bid = 3000, strth = 1, stat = 1 };
        OpenBag(PageType.Jewel);
        Assert.Equal(["JewelObj3", "JewelObj2", "JewelObj1"], Cells(PackUI.Instance.ItemGridObj));
        game.Press("sellBatchBtn");
        Assert.Equal(["SellItemObj1"], Cells(PackUI.Instance.sellBatchGrid));
        game.Press("SellItemObj1");
        var goldOfFeeding = 40 * GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_JewelStrongExpend) / 10000;
        Assert.Equal($"{120 + 40 + goldOfFeeding}", game.TextOf("sellBatchMoneyLabel"));
    }

    [Fact]
    public void Choosing_a_locked_page_closes_batch_selling_and_keeps_the_present_page()
    {
        Client.PlayerInfo.level = 1;
        Hold((8111, 1));
        OpenBag(PageType.Equip);
        game.Press("sellBatchBtn");
        game.Press("PackUI/Page3");
        Assert.True(game.Exists("ItemObj:8111") && !game.Exists("sellBatchPanel"));
    }

    [Fact]
    public void Several_gains_are_merged_and_a_repeated_hero_counts_as_souls()
    {
        (int Id, int Count)[] gains = [(Spoon, 1), (Wren, 1), (Spoon, 2), (Wren, 30), (Wren, 30)];
        game.Server.Push(new PBItemUseResponse { getItem = [.. gains.Select(gain => new PBIntIntEntry { key = gain.Id, value = gain.Count })] });
        game.Step(3);
        Assert.Equal([(Spoon, "3"), (Wren + 1000, "60")],
            ShowRewardUI.Instance.reward_list.Owner.AllBelow<ItemBase>().Select(cell => (cell.itemInfo!.mID, cell.ItemNumLab.text)));
    }

    [Fact]
    public void Reached_stages_are_listed_first_and_locked_paths_say_why()
    {
        Client.PlayerInfo.level = 14;
        Client.DungeonData.Clear();
        Client.DungeonData[10105] = new() { star = 2, num = 3 };
        Client.GetItemWay(8111, null);
        game.Step(10);
        Assert.Equal(["itemDropWay6", "itemDropDungeon10105", "itemDropDungeon10101"], game.RowsOf("AllSprObj")[..3]);
        game.Press("itemDropWay6/GoBtnObj");
        AssertTip("This way opens at level 15.");
        Client.PlayerInfo.level = 15;
        game.Press("itemDropWay6/GoBtnObj");
        AssertTip(1054);
        Assert.True(game.Exists("GetStarSPUI"));

        Client.GetItemWay(8112, null);
        game.Press("itemDropDungeon10401/GoBtnObj");
        AssertTip(219);
        Client.PlayerInfo.level = 13;
        game.Press("itemDropDungeon10401/GoBtnObj");
        AssertTip("Opens at level 14.");
    }

    /// <summary>It blocks all else, so nobody could press a stage below the end of the list.</summary>
    [Fact]
    public void The_lesson_on_sweeping_scrolls_to_its_stage()
    {
        foreach (var stage in (int[])[10101, 10105, 10201, 10205, 10301]) Client.DungeonData[stage] = new() { star = stage == 10301 ? 3 : 1, num = 3 };
        (Client.DungeonNowID, Client.bSweep) = (10302, true);
        Client.GetItemWay(8111, null);
        game.Step(10);
        game.Press("itemDropDungeon10301/GoBtnObj");
        Assert.True(game.Exists("DungeonMapUI"));
    }

    [Fact]
    public void The_details_window_asks_once_to_compose_and_counts_the_pieces_afterwards()
    {
        const string Looks = "mItemAltas=ItemAtlas mItemDropDungID= mItemDropRoadIds=";
        HeadlessGame.AddRows(ItemInfoTable.Instance,
            $"mID=6500 mItemIcon=8301 mItemType=2 mItemTypeData=1 {Looks}", $"mID=7500 mItemIcon=9301 mItemType=3 mItemTypeData=10 {Looks}");
        var (details, blade) = (DetailsUI.Instance, ItemInfoTable.Instance.getItemData(6500)!);
        details.EquipBaseInfo(ItemBtnProtocol.ItemBtn_Compound, blade, isEquip: false, null, 0);
        details.ClickMsg = () => details.SetGetItemInfo(blade, 239);
        Hold((7500, 9));
        game.Open("DetailsUI");
        game.Press("DetailsBtn");
        game.Step(10);
        game.Press("ComposeBtn");
        AssertTip(287);
        Hold((7500, 13));
        game.Press("ComposeBtn");
        game.Press("ComposeBtn");
        Assert.Single(game.Server.Sent<PBEquipStepRequest>());
        // Neither a refusal nor a lost connection leaves the button dead.
        game.Push(new PBEquipStepResponse { result = "Not today." });
        game.Press("ComposeBtn");
        game.Push(new PBReLoginResponse { token = "fresh" });
        game.Step(5);
        game.Press("ComposeBtn");
        Assert.Equal(3, game.Server.Sent<PBEquipStepRequest>().Count);
        Hold((7500, 3), (6500, 1));
        game.Server.Push(new PBEquipStepResponse());
        game.StepUntil(() => game.TextOf("ItemComChildNumLab") == "3");
        Assert.Equal("Owned: 1", game.TextOf("DetailsUI/ItemCountLab"));
    }
}
