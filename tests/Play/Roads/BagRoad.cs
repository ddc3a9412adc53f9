using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Play;

// The bag's pages, and using, composing and selling what is in it.
sealed partial class BagRoad : Road
{
    const int Soup = 8040, Lamp = 8041, Ticket = 8042, Flag = 8080, LuckyDip = 8501, Spoon = 8302, Ingot = 8111, Leather = 8121;
    const int Costume = 10101, Cloth = 101010, Charm = 7001, CharmPiece = 7201;

    /// <summary>Opens the bag with nothing in it but these.</summary>
    void OpenBagWith(params (int Item, int Count)[] items)
    {
        EditPlayer(player => player.Items = items.ToDictionary());
        TapAtHome("4BagBtn");
        WaitFor("PackUI");
    }

    void TurnTo(PageType page) => Tap($"PackUI/Page{(int)page}");

    int Held(int item) => ReadPlayer(player => player.Owns(item));

    int Purse(mMoneyType money) => ReadPlayer(player => player.Owns(money));

    [Leg]
    void Pages()
    {
        EditPlayer(player =>
        {
            foreach (var jewel in (int[])[3000, 3210, 3900]) player.Give(RewardItemType.Jewel, jewel, 1);
            player.Give(RewardItemType.Item, Cloth, 12);
        });
        TapAtHome("4BagBtn");
        Picture("goods");
        Scroll("ItemDrag", new(0, 260));
        Picture("scrolled");
        foreach (var page in Enum.GetValues<PageType>().Skip(1))
        {
            TurnTo(page);
            Tap(Find("ItemGridObj")!.Children.First(cell => cell.Active && cell.Get<PackCell>() != null).Name);
            Picture(page.ToString().ToLowerInvariant());
        }
        Tap("PackUI/CloseUI");
    }

    /// <summary>Several crates at once, and the hero who waits in the third chapter's last box.</summary>
    [Leg]
    void Surprises()
    {
        const int Crate = 8505, Trunk = 8506, BoxWithTrunk = 10308;
        OpenBagWith((Crate, 4));
        Tap($"ItemObj:{Crate}");
        Tap("PackUI/UseBtn");
        Tap("UseItemUI/upBtn");
        Tap("UseItemUI/upBtn");
        Tap("UseItemUI/okBtn");
        WaitFor("ShowRewardUI/CloseRewardPanel");
        Picture("three-crates");
        Tap("ShowRewardUI/CloseRewardPanel");
        CheckEqual(1, Held(Crate));
        Tap("PackUI/CloseUI");

        OpenChapter(Campaign.ChapterOf(BoxWithTrunk));
        Tap($"DungeonBox{BoxWithTrunk}");
        Picture("in-the-box");
        Tap("ShowRewardUI/" + ShowRewardUI.Instance.getRewardBtn.Owner.Name);
        WaitUntil(() => Held(Trunk) == 1 && !Sees("ShowRewardMoveUI"));
        Tap("DungeonMapUI/CloseUI");
        var heroes = ReadPlayer(static player => player.Heroes.Count);
        TapAtHome("4BagBtn");
        ScrollTo($"ItemObj:{Trunk}");
        Tap($"ItemObj:{Trunk}");
        Picture("trunk");
        Tap("PackUI/UseBtn");
        WaitFor("GetRoleUI/CloseUIBtn");
        Picture("somebody", after: 2);
        Tap("GetRoleUI/CloseUIBtn");
        if (Sees("GetRoleUI/CloseUIBtn")) Tap("GetRoleUI/CloseUIBtn");
        CheckEqual(0, Held(Trunk));
        Check(ReadPlayer(player => player.Heroes.Count > heroes || player.Items.Keys.Any(static item => item is > 1000 and < 2000)));
        Tap("PackUI/CloseUI");
    }

    [Leg]
    void Use()
    {
        EditPlayer(player => player.Stamina.Count = 10);
        OpenBagWith((Soup, 5), (Lamp, 1), (Ticket, 1), (Flag, 1), (LuckyDip, 3));
        Tap($"ItemObj:{Soup}");
        Tap("PackUI/UseBtn");
        Tap("UseItemUI/upBtn");
        Picture("count");
        Tap("UseItemUI/okBtn");
        WaitUntil(() => TextOf("PackUI/ItemCountLab") == "Owned: 3");
        CheckEqual(70, Client.PlayerInfo.curPower);
        foreach (var single in (int[])[Lamp, Ticket, Flag])
        {
            Tap($"ItemObj:{single}");
            Tap("PackUI/UseBtn");
            WaitUntil(() => !Sees($"ItemObj:{single}") && !Sees("ItemInfoObj"));
        }
        Tap($"ItemObj:{LuckyDip}");
        Tap("PackUI/UseBtn");
        Escape("ShowRewardUI");
        Tap("PackUI/UseBtn");
        Tap("reward_choose_3_8002");
        Tap("ShowRewardUI/upBtn");
        Picture("choice");
        Tap("ShowRewardUI/CloseChooseRewardPanel");
        WaitFor("ItemObj:8002");
        Picture("opened");
        CheckEqual((1, 20), (Held(LuckyDip), Held(8002)));
        Tap("PackUI/CloseUI");
    }

    [Leg]
    void Compose()
    {
        var cloth = Composing.PiecesOfCostume(Costume)!.Value;
        var pieces = Composing.PetOf(ItemInfoTable.Instance.getItemData(Charm))!.mComNum;
        OpenBagWith((Cloth, cloth + 2), (CharmPiece, 2 * pieces));
        TurnTo(PageType.Pet);
        Tap($"ItemObj:{CharmPiece}");
        Tap("PackUI/comBtn");
        WaitFor($"ItemObj:{Charm}");
        Picture("charm");
        Client.GetItemWay(CharmPiece, PackUI.Instance, DropType.PetKey);
        Picture("charm-sources");
        Tap("GetStarSPUI/comBtn");
        WaitUntil(() => !Sees("GetStarSPUI"));
        CheckEqual((2, 0), (Held(Charm), Held(CharmPiece)));
        TurnTo(PageType.Fashion);
        Tap($"ItemObj:{Cloth}");
        Tap("PackUI/comBtn");
        WaitUntil(() => Client.TcpMessage.fashionDic.ContainsKey(Costume));
        Picture("costume");
        Wait(2);
        Tap("GetRoleUI/CloseUIBtn");
        WaitUntil(() => !Sees("GetRoleUI"));
        Check(Held(Cloth) == 2 && !Sees("PackUI/comBtn"));
        Tap("PackUI/CloseUI");
    }

    [Leg]
    void Sell()
    {
        var (gold, coins) = (Purse(mMoneyType.MONEY_GOLD), Purse(mMoneyType.MONEY_TOWER));
        var marble = ReadPlayer(player => player.NextJewel);
        (int Soul, int Count)[] treasures = [(1101, 66), (1201, 30), (1404, 8), (1501, 12), (1503, 9), (1513, 120)];
        EditPlayer(player =>
        {
            player.Jewels.Clear();
            player.Give(RewardItemType.Jewel, 3210, 1);
        });
        OpenBagWith([(Spoon, 5), (Ingot, 30), (Leather, 12), (Ingot + 1, 4), .. treasures]);
        Tap($"ItemObj:{Spoon}");
        Tap("OnlySellBtn");
        Tap("PackUI/AddNum");
        Picture("single");
        Tap("PackUI/SellOk");
        WaitFor("ItemSellResultUI");
        Strip("proceeds");
        CheckEqual((3, gold + 4000), (Held(Spoon), Purse(mMoneyType.MONEY_GOLD)));

        TurnTo(PageType.Equip);
        Tap("sellBatchBtn");
        foreach (var item in (int[])[Ingot, Ingot + 1, Leather, Ingot + 1]) Tap($"SellItemObj{item}");
        Picture("batch");
        var shown = int.Parse(TextOf("sellBatchMoneyLabel"));
        Tap("sellBatchBtnOK");
        WaitUntil(() => !Sees($"SellItemObj{Ingot}"));
        CheckEqual((0, 0, 4, coins + shown), (Held(Ingot), Held(Leather), Held(Ingot + 1), Purse(mMoneyType.MONEY_TOWER)));

        TurnTo(PageType.Soul);
        Tap("sellBatchBtn");
        foreach (var (soul, _) in treasures)
        {
            ScrollTo($"SellItemObj{soul}");
            Tap($"SellItemObj{soul}");
        }
        Tap("sellBatchBtnOK");
        Picture("treasures", after: 1);
        CheckEqual(treasures[0].Count, Held(treasures[0].Soul));
        Tap("MessageBoxUI/OKBtn");
        WaitUntil(() => Held(treasures[0].Soul) == 0);
        Wait(2.5f);

        TurnTo(PageType.Jewel);
        Tap("sellBatchBtn");
        Tap($"SellItemObj{marble}");
        shown = int.Parse(TextOf("sellBatchMoneyLabel"));
        Tap("sellBatchBtnOK");
        WaitUntil(() => Client.mJewelList.Count == 0);
        CheckEqual(gold + 4000 + shown, Purse(mMoneyType.MONEY_GOLD));
        Wait(2.5f);
        Escape("sellBatchPanel");
        Picture("empty");
        Escape("PackUI");
    }

    [Leg]
    void PathToShop()
    {
        OpenBagWith((CharmPiece, 3));
        TurnTo(PageType.Pet);
        Tap($"ItemObj:{CharmPiece}");
        Tap("itemDropWay10/GoBtnObj");
        WaitFor("ShopUI");
        CheckEqual(ShopType.pet_shop, ShopUI.Instance.ShopType);
        Picture("shop");
        Tap("ShopUI/CloseUI");
        WaitFor($"ItemObj:{CharmPiece}/selectItemSpr");
        Check(Sees("PackUI/comBtn"));
        Picture("back");
        Tap("PackUI/CloseUI");
    }

    [Leg]
    void PathsToOtherPlaces()
    {
        (int Item, int Path, string Window)[] ways = [(Soup, 1, "MarketUI"), (4002, 22, "DailyChallengeUI"), (8070, 24, "DiamondDungeonUI")];
        OpenBagWith([.. ways.Select(way => (way.Item, 3))]);
        foreach (var (item, path, window) in ways)
        {
            Tap($"ItemObj:{item}");
            ScrollTo($"itemDropWay{path}/GoBtnObj");
            Tap($"itemDropWay{path}/GoBtnObj");
            WaitFor(window);
            Picture(window);
            ComeBackFrom(window);
            WaitFor($"ItemObj:{item}/selectItemSpr");
            Picture($"back-{path}");
            Check(!Sees("MainBtnUI"));
        }
        Tap("PackUI/CloseUI");
    }

    [Leg]
    void PathToStage()
    {
        OpenBagWith((Ingot, 3));
        TurnTo(PageType.Equip);
        Tap($"ItemObj:{Ingot}");
        ScrollTo("itemDropDungeon10105/GoBtnObj");
        Tap("itemDropDungeon10105/GoBtnObj");
        WaitFor("DungeonMapUI");
        Wait(2);
        Picture("map");
        Tap("Dungeon_10105");
        WaitFor("DungeonInfoUI");
        Picture("stage");
        Tap("StartDungeon");
        Tap("SetRoleReadyUI/StartFight");
        Check(PlayFight() && Held(Ingot) > 3);
        Picture("map-again");
        Tap("DungeonMapUI/CloseUI");
        WaitFor($"ItemObj:{Ingot}/selectItemSpr");
        CheckEqual($"Owned: {Held(Ingot)}", TextOf("PackUI/ItemCountLab"));
        Picture("back");
        Tap("PackUI/CloseUI");
    }

    /// <summary>The windows to which no button leads: others have replaced them.</summary>
    [Leg]
    void ByName()
    {
        SellItemUI.Instance.ItemID = Spoon;
        Open("SellItemUI");
        Tap("SellItemUI/MaxNum");
        Picture("sell");
        Tap("SellItemUI/SellOk");
        WaitUntil(() => !Sees("SellItemUI"));
        CheckEqual(0, Held(Spoon));

        var (details, ingot) = (DetailsUI.Instance, ItemInfoTable.Instance.getItemData(Ingot + 2)!);
        details.EquipBaseInfo(ItemBtnProtocol.ItemBtn_Get, ingot, isEquip: false, Client.HeroData.Values.First(), 0);
        details.ClickMsg = () => details.SetGetItemInfo(ingot, 238);
        Open("DetailsUI");
        Tap("DetailsBtn");
        Picture("details");
        Tap("DetailsUI/BackBtn");
        Tap("DetailsUI/CloseUI");
    }
}
