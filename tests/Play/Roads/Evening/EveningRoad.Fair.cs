using Veloria.Client;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Play;

// Shops, and the events that cost nothing.
partial class EveningRoad
{
    const int FairLevel = 12;

    /// <summary>Each is visited once, when its coins are worth the walk.</summary>
    readonly List<(ShopType Shop, mMoneyType Coins, int Least, int Goods)> shoppingList =
    [
        (ShopType.pvp_shop, mMoneyType.MONEY_PVP, 500, HeroGrowth.TrainingItem),
        (ShopType.guild_shop, mMoneyType.MONEY_GUILD, 120, Fostering.Item),
        (ShopType.tower_shop, mMoneyType.MONEY_TOWER, 300, HeroGrowth.StepItem),
        (ShopType.boss_shop, mMoneyType.MONEY_BOSS, 400, HeroGrowth.Potions[2]),
    ];

    IEnumerable<Errand> Strolling() =>
    [
        new("shops", null, 10, me => NextPurchase(me) >= 0, Shop),
        new("red packets", null, 30, static _ => RedPointManager.Instance.RedPointList[(int)Protocol.RedPointType.REDPACKET], CatchPackets),
        new("the wall", null, 60, static me => me.Level >= FairLevel && me.Hammers.Count > 0, KnockWall),
        new("the dials", null, 60, static me => me.Level >= FairLevel && me.FreePlays(MiniGame.LuckyDial) > 0, SpinDial),
    ];

    int NextPurchase(Player me) => shoppingList.FindIndex(wish => me.Owns(wish.Coins) >= wish.Least);

    void Shop()
    {
        var wish = shoppingList[NextPurchase(Me)];
        GoHome();
        TapAtHome("allShops");
        Tap($"ShopBtn{(int)wish.Shop}");
        Settle();
        var place = ReadPlayer(me => Spending.PositionInShop(me, wish.Shop, wish.Goods));
        ScrollAndTap($"ShopUI/buyGoodsBtn{place}");
        Tap("ShopBuyItemUI/add10Btn");
        Tap("ShopBuyItemUI/okBtn");
        Look();
        shoppingList.Remove(wish);
    }

    void CatchPackets()
    {
        GoHome();
        TapAtHome("RedPacket");
        for (Settle(); RedPointManager.Instance.RedPointList[(int)Protocol.RedPointType.REDPACKET]
            && NextPacket() is { } button; Settle()) Tap(button);

        static string? NextPacket() => Find("homePacklistGrid").AllBelow<RedPacketItem>()
            .FirstOrDefault(static cell => cell.grabBtn!.Active && Screen.Reachable(cell.grabBtn) != null)?.grabBtn!.Name;
    }

    void EnterFair(int entry, string window)
    {
        GoHome();
        TapAtHome("CarnivalBtn");
        for (Settle(); sGame_EntranceUI.Instance.DifferentNum != entry; Look()) Drag("swipeArea", new System.Numerics.Vector2(-200, 0));
        Tap("Btn_Enter");
        WaitFor(window);
        Wait(Reading);
    }

    void KnockWall()
    {
        EnterFair(sGame_EntranceUI.WallEntry, "sGame_KnockWallUI");
        for (var end = Now + 3 * Minute; Me.Hammers.Count > 0 || Sees("GetRewardBox"); Settle())
        {
            Check(Now < end, "the hammers are used up");
            TapAny(["boxList/OKBtn", "GetRewardBox", .. Enumerable.Range(0, 9).Select(static brick => $"Wall_{brick}")]);
        }
    }

    void SpinDial()
    {
        EnterFair(sGame_EntranceUI.DialEntry, "sGame_DialLotteryUI");
        while (Me.FreePlays(MiniGame.LuckyDial) > 0)
        {
            Tap("LotteryBtn_1");
            Look();
            WaitUntil(() => sGame_DialLotteryUI.Instance.CanDownBtn);
        }
    }
}
