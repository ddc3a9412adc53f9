namespace Veloria.Server;

// A sale goes through as a whole or not at all.
partial class Session
{
    PBItemSellResponse Answer(PBItemSellRequest request)
    {
        List<(ItemInfo Item, int Count)> goods = [.. request.items.Select(entry => (KnownItem(entry.key), entry.value))];
        if (goods.Count == 0 || goods.DistinctBy(good => good.Item).Count() < goods.Count) throw new Refusal("Choose what to sell.");
        if (!goods.TrueForAll(good => Selling.CanSell(good.Item))) throw new Refusal("Nobody buys this.");
        if (goods.Exists(good => good.Count < 1 || good.Count > Player.Owns(good.Item.mID))) throw new Refusal("You don't have that many.");
        foreach (var (item, count) in goods)
        {
            Player.RemoveItem(item.mID, count);
            Player.Give(RewardItemType.Item, Currencies.Items[Selling.MoneyOf(item)], int.CreateSaturating(Selling.PriceOf(item, count)));
        }
        return new() { sellmoney = int.CreateSaturating(goods.Sum(good => Selling.PriceOf(good.Item, good.Count))) };
    }

    PBJewelSellResponse Answer(PBJewelSellRequest request)
    {
        var wanted = request.jewels.ToHashSet();
        var jewels = Player.JewelRecords().Where(jewel => wanted.Contains(jewel.uid)).ToList();
        if (jewels.Count == 0 || jewels.Count < request.jewels.Count) throw new Refusal("You don't have these jewels.");
        if (!jewels.TrueForAll(Selling.CanSell)) throw new Refusal("Worn and refined jewels aren't for sale.");
        var gold = int.CreateSaturating(jewels.Sum(Selling.PriceOf));
        foreach (var jewel in jewels) Player.Jewels.Remove(jewel.uid);
        Player.Give(RewardItemType.Money, Currencies.Gold, gold);
        return new() { sellmoney = gold };
    }
}
