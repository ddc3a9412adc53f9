namespace Veloria.Tables;

// Nothing is sold for more than it is worth, which is what its cheapest shop asks.
partial class TableCheck
{
    /// <summary>A ware costs less than so many times what the cheapest shop asks, or its row says why.</summary>
    const int MostAboveCheapest = 2;

    const int GoldItem = 9001, DiamondItem = 9002;

    /// <summary>Something for sale: one ware, or a pack of which the buyer gets everything or has a choice.</summary>
    sealed record Offer(Table Table, int Line, string Column, mMoneyType Money, int Price, IReadOnlyList<ActiveTaskReward> Goods,
        bool Choose = false, string Reason = "");

    void Prices()
    {
        var scale = new PriceScale();
        foreach (var offer in Offers().Where(offer => offer.Price > 0 && offer.Goods.Count > 0))
        {
            void Complain(string message) =>
                problems.Add(new(offer.Table.Name, offer.Line, offer.Table.Columns.ToList().IndexOf(offer.Column) + 1, message));

            if (offer.Money is mMoneyType.MONEY_GOLD or mMoneyType.MONEY_DIAMOND)
            {
                var (item, currency) = offer.Money == mMoneyType.MONEY_GOLD ? (GoldItem, "gold") : (DiamondItem, "diamonds");
                var returned = PriceScale.Returned(item, offer.Goods, offer.Choose);
                if (returned > offer.Price)
                    Complain($"{offer.Price} {currency} buy {returned} {currency}: raise the price, or put in less of that");
            }

            var worth = scale.Worth(offer.Money, offer.Goods, offer.Choose);
            if (offer.Goods is [var ware] && !PriceScale.IsBox(ware.mId))
            {
                if (offer.Reason == "" && worth * MostAboveCheapest <= offer.Price)
                    Complain($"{ware.mNum} of {ware.mId} cost {offer.Price}, and {worth:0.#} in the cheapest shop: lower the price"
                        + (offer.Table is ShopGoodsTable ? ", or give a reason for it" : ""));
            }
            else if (worth < offer.Price)
                Complain($"{string.Join(", ", offer.Goods.Select(good => good.mId))} cost {offer.Price}, and the shops ask {worth:0.#} "
                    + "for the best that is inside: put in more, or lower the price");
        }
    }

    IEnumerable<Offer> Offers()
    {
        const mMoneyType Diamonds = mMoneyType.MONEY_DIAMOND;
        int LineOf(Table table, int key) => trace.Lines.GetValueOrDefault((table.Name, key));

        // What takes a second cost, too, has no price to compare.
        foreach (var row in ShopGoodsTable.Instance.mData.Values.SelectMany(shop => shop).Where(row => row.secondCost < 0))
            foreach (var ware in row.goods)
                yield return new(ShopGoodsTable.Instance, row.Line, nameof(row.price), row.money, PriceScale.PriceOf(row),
                    [new(ware, 0, row.count)], Reason: row.reason);
        foreach (var row in AchievementShopTable.Instance.mData.Values.SelectMany(shop => shop))
            yield return new(AchievementShopTable.Instance, LineOf(AchievementShopTable.Instance, row.mID), nameof(row.moneyNum),
                (mMoneyType)row.moneyType, row.moneyNum, [new(row.waresId, row.waresType, row.waresNum)]);
        foreach (var row in FavourableTable.Instance.mData.Values.Where(row => row.mPayItemId == DiamondItem))
            yield return new(FavourableTable.Instance, LineOf(FavourableTable.Instance, row.mId), nameof(row.mPayNowNumber),
                Diamonds, row.mPayNowNumber, [new(row.mItemId, row.mType, row.mNum)]);
        foreach (var row in StartGameHalfTable.Instance.mData.Values)
            yield return new(StartGameHalfTable.Instance, LineOf(StartGameHalfTable.Instance, row.mID), nameof(row.mNowPrice),
                Diamonds, row.mNowPrice, [row.mReward]);
        foreach (var row in TeamWareTable.Instance.mData.Values)
            yield return new(TeamWareTable.Instance, LineOf(TeamWareTable.Instance, row.id), nameof(row.price),
                Diamonds, row.price, [row.goods]);
        foreach (var row in MonoShopTable.Instance.mData.Values)
            yield return new(MonoShopTable.Instance, LineOf(MonoShopTable.Instance, row.ShopID), nameof(row.NewPrice),
                (mMoneyType)row.MoneyType, row.NewPrice, [new(row.RewardID, row.RewardType, row.RewardNum)]);
        foreach (var row in VIPGiftTable.Instance.mData.Values)
            yield return new(VIPGiftTable.Instance, LineOf(VIPGiftTable.Instance, row.mId), nameof(row.mNowPrice),
                Diamonds, row.mNowPrice, row.mGiftList);
        foreach (var row in VIPNewWeekTable.Instance.mData.Values)
            yield return new(VIPNewWeekTable.Instance, LineOf(VIPNewWeekTable.Instance, row.mId), nameof(row.price),
                Diamonds, row.price, row.mRewardList);
        foreach (var row in CalendarAwardTable.Instance.mData.Values.SelectMany(activity => activity))
            if (row.costs is [{ mId: DiamondItem or GoldItem } cost])
                yield return new(CalendarAwardTable.Instance, row.Line, "costs1.num",
                    cost.mId == GoldItem ? mMoneyType.MONEY_GOLD : Diamonds, cost.mNum, row.gains, row.choose);
    }

    /// <summary>What things cost where they are sold for the least; nothing is known of what no shop sells.</summary>
    sealed class PriceScale
    {
        readonly ILookup<int, ShopGoods> sold = ShopGoodsTable.Instance.mData.Where(shop => shop.Key != ShopGoodsTable.GuildOffers)
            .SelectMany(shop => shop.Value).Where(row => row.secondCost < 0)
            .SelectMany(row => row.goods, (row, ware) => (row, ware)).ToLookup(entry => entry.ware, entry => entry.row);

        public static bool IsBox(int thing) => ItemInfoTable.Instance.getItemData(thing)?.mItemType == ItemType.Item_Chose;

        /// <summary>Of a rising price the first one.</summary>
        public static int PriceOf(ShopGoods row) => row.series > 0 ? ShopPriceTable.Instance.GetShopPrice(row.series, 1) : row.price;

        /// <summary>How much of a currency the goods hold, also in boxes.</summary>
        public static long Returned(int currency, IReadOnlyList<ActiveTaskReward> goods, bool choose)
        {
            var amounts = goods.Select(good => (long)good.mNum * (good.mId == currency ? 1
                : IsBox(good.mId) ? Returned(currency, ChoicesOf(good.mId), choose: true) : 0)).ToList();
            return choose ? amounts.DefaultIfEmpty().Max() : amounts.Sum();
        }

        static IReadOnlyList<ActiveTaskReward> ChoicesOf(int box) =>
            ItemChoseRewardTable.Instance.GetChoseRewardListById(ItemInfoTable.Instance.getItemData(box)!.mItemTypeData) ?? [];

        public double? Worth(mMoneyType money, IReadOnlyList<ActiveTaskReward> goods, bool choose)
        {
            var worths = goods.Select(good => good.mNum * Worth(money, good.mId)).ToList();
            return choose ? worths.Max() : worths.Contains(null) ? null : worths.Sum();
        }

        double? Worth(mMoneyType money, int thing) =>
            thing == DiamondItem ? money == mMoneyType.MONEY_DIAMOND ? 1 : null
            : IsBox(thing) ? Worth(money, ChoicesOf(thing), choose: true)
            : sold[thing].Min(row => (double)PriceOf(row) / row.count * (row.money == money ? 1
                : row.money == mMoneyType.MONEY_GOLD && thing != GoldItem ? Worth(money, GoldItem) : null));
    }
}
