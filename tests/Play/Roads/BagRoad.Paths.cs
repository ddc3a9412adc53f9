using Veloria.Client;
using Veloria.Rules;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

// Every row of the drop-path table leads to its window, and from there back to where it was pressed.
partial class BagRoad
{
    void FollowPath(string row, string window)
    {
        ScrollTo($"{row}/GoBtnObj");
        Tap($"{row}/GoBtnObj");
        WaitFor(window);
        Wait(1);
    }

    void ComeBackFrom(string window)
    {
        // The dailies are a page of the challenge hub, whose board comes between.
        if (Sees("dailyDungeonObj")) Escape("dailyDungeonObj");
        Escape(window);
    }

    [Leg]
    void EveryPath()
    {
        Simulation.Server.JoinGuild(Account);
        Wait(3);
        var items = ItemInfoTable.Instance.mData.Values.Where(item => !JewelChips.IsChip(item.mID)).ToList();
        foreach (var path in ItemDropTable.Instance.mData.Values)
        {
            var item = items.Find(item => item.mItemDropRoadIds.Contains(path.mID));
            var cell = item != null ? ShowInBag(item) : ShowInBag(JewelTable.Instance.mData.Values.First(jewel => jewel.mDropList.Contains(path.mID)));
            FollowPath($"itemDropWay{path.mID}", path.mUIName);
            Check(!Sees("PackUI"));
            if (path.mUIName == "ShopUI") CheckEqual((ShopType)path.mShopId, ShopUI.Instance.ShopType);
            else Picture($"path-{path.mID}");
            if (path.mUIName == "DailyChallengeUI") Check(Sees("dailyDungeonObj"));
            if (path.mUIName == "JewelComponentUI") CheckEqual((PageTypeOfGrab)path.mShopId, JewelComponentUI.Instance.pageType);
            ComeBackFrom(path.mUIName);
            WaitFor($"{cell}/selectItemSpr");
            Check(!Sees("MainBtnUI") && Sees("PlayerInfoUI") && Sees("SlideBtnUI"), $"the bag is as it was after path {path.mID}");
            Tap("PackUI/CloseUI");
            WaitForHome();
        }
    }

    /// <summary>The Pet Shop tells where its biscuits come from.</summary>
    [Leg]
    void PathsFromShop()
    {
        OpenBagWith((CharmPiece, 3));
        TurnTo(PageType.Pet);
        Tap($"ItemObj:{CharmPiece}");
        FollowPath("itemDropWay10", "ShopUI");
        Tap($"getstBtn_{PetGrowth.Food}");
        foreach (var (path, window) in ((int, string)[])[(31, "PetDungeonMapUI"), (22, "DailyChallengeUI")])
        {
            FollowPath($"GetStarSPUI/itemDropWay{path}", window);
            Check(!Sees("ShopUI") && Sees("SlideBtnUI"), $"the shop gives way to path {path}");
            ComeBackFrom(window);
            WaitFor("ShopUI");
            Tap($"getstBtn_{PetGrowth.Food}");
        }
        FollowPath("GetStarSPUI/itemDropWay10", "ShopUI");
        Escape("ShopUI");
        WaitFor($"ItemObj:{CharmPiece}/selectItemSpr");
        Tap("PackUI/CloseUI");
    }

    /// <summary>Selects it in a bag that holds nothing else.</summary>
    /// <returns>The name of its cell.</returns>
    string ShowInBag(ItemInfo item)
    {
        OpenBagWith((item.mID, 3));
        TurnTo(BagPages.PageOf(item));
        Tap($"ItemObj:{item.mID}");
        return $"ItemObj:{item.mID}";
    }

    string ShowInBag(JewelInfo jewel)
    {
        var cell = $"JewelObj{ReadPlayer(player => player.NextJewel)}";
        EditPlayer(player =>
        {
            player.Jewels.Clear();
            player.Give(RewardItemType.Jewel, jewel.mID, 1);
        });
        OpenBagWith();
        TurnTo(PageType.Jewel);
        Tap(cell);
        return cell;
    }
}
