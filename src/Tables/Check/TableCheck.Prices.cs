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
        foreach (var box in ItemChoseRewardTable.Instance.mData.Values)
            if (box.mRewardList.Any(static choice => PriceScale.IsBox(choice.mId)))
                Report(ItemChoseRewardTable.Instance, box.mId, nameof(box.mId), "a choice box can't hold another: put in what is inside");
        foreach (var row in ShopGoodsTable.Instance.mData.Values.SelectMany(static shop => shop))
        {
            if (PriceScale.PriceOf(row) < 1 && row.secondAmount < 1)
                ReportLine(ShopGoodsTable.Instance, row.Line, nameof(row.price), "this costs nothing");
            // The other shops' windows multiply one price by the number bought.
            if (row.series > 0 && row.shop != (int)ShopType.market_shop)
                ReportLine(ShopGoodsTable.Instance, row.Line, nameof(row.series), "only the market's prices can rise");
        }
        foreach (var row in AchievementShopTable.Instance.mData.Values.SelectMany(static shop => shop)) CheckEarned(row);
        var scale = new PriceScale();
        foreach (var offer in Offers().Where(static offer => offer.Price > 0 && offer.Goods.Count > 0))
        {
            CheckReturn(offer);
            CheckWorth(offer, scale);
        }
    }

    /// <summary>What an achievement unlocks is a reward, so it costs less than the same ware does for everybody.</summary>
    void CheckEarned(AchievementShop earned)
    {
        var usual = ShopGoodsTable.Instance.GoodsOf((int)earned.shopType)
            .Where(row => row.goods.Contains(earned.waresId) && (int)row.money == earned.moneyType)
            .Min(static row => (double?)row.price / row.count);
        if (earned.moneyNum >= usual * earned.waresNum)
            ReportLine(AchievementShopTable.Instance, LineOf(AchievementShopTable.Instance, earned.mID), nameof(earned.moneyNum),
                $"{earned.waresNum} of {earned.waresId} cost {usual * earned.waresNum:0.#} among the shop's goods: an earned ware has to cost less");
    }

    /// <summary>Whoever got back more than they paid could go on without end.</summary>
    void CheckReturn(Offer offer)
    {
        var returned = PriceScale.Returned(offer.Money, offer);
        var currency = offer.Money switch
        {
            mMoneyType.MONEY_GOLD => "gold",
            mMoneyType.MONEY_DIAMOND => "diamonds",
            _ => $"of currency {(int)offer.Money}",
        };
        if (returned > offer.Price) Complain(offer, $"{offer.Price} {currency} buy {returned} {currency}: raise the price, or put in less of that");
        // The way back from gold to diamonds would close the circle, since gold is sold for diamonds.
        if (offer.Money == mMoneyType.MONEY_GOLD && PriceScale.Returned(mMoneyType.MONEY_DIAMOND, offer) > 0)
            Complain(offer, "gold buys diamonds: ask for something else, or take them out");
    }

    void CheckWorth(Offer offer, PriceScale scale)
    {
        var worth = scale.Worth(offer.Money, offer.Goods, offer.Choose);
        if (offer.Goods is not [var ware] || PriceScale.IsBox(ware.mId))
        {
            if (worth < offer.Price)
                Complain(offer, $"{string.Join(", ", offer.Goods.Select(static good => good.mId))} cost {offer.Price}, and the shops ask {worth:0.#} "
                    + "for the best that is inside: put in more, or lower the price");
        }
        else if (offer.Reason == "" && worth * MostAboveCheapest <= offer.Price)
            Complain(offer, $"{ware.mNum} of {ware.mId} cost {offer.Price}, and {worth:0.#} in the cheapest shop: lower the price"
                + (offer.Table is ShopGoodsTable ? ", or give a reason for it" : ""));
    }

    void Complain(Offer offer, string message) => ReportLine(offer.Table, offer.Line, offer.Column, message);

    static mMoneyType MoneyOf(int item) => item == GoldItem ? mMoneyType.MONEY_GOLD : mMoneyType.MONEY_DIAMOND;

    int LineOf(Table table, int key) => trace.Lines.GetValueOrDefault((table.Name, key));

    IEnumerable<Offer> Offers()
    {
        const mMoneyType Diamonds = mMoneyType.MONEY_DIAMOND;
        foreach (var row in ShopGoodsTable.Instance.mData.Values.SelectMany(shop => shop))
            foreach (var ware in row.goods)
            {
                Offer offer = new(ShopGoodsTable.Instance, row.Line, nameof(row.price), row.money, PriceScale.PriceOf(row),
                    [new(ware, 0, row.count)], Reason: row.reason);
                yield return offer;
                if (row.secondCost is GoldItem or DiamondItem)
                    yield return offer with { Column = nameof(row.secondAmount), Money = MoneyOf(row.secondCost), Price = row.secondAmount };
            }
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
                yield return new(CalendarAwardTable.Instance, row.Line, "costs1.num", MoneyOf(cost.mId), cost.mNum, row.gains, row.choose);
    }

    /// <summary>What things cost where they are sold for the least; nothing is known of what no shop sells.</summary>
    sealed class PriceScale
    {
        readonly ILookup<int, ShopGoods> sold = ShopGoodsTable.Instance.mData.Where(shop => shop.Key != ShopGoodsTable.GuildOffers)
            .SelectMany(shop => shop.Value).Where(row => row.secondCost < 0)
            .SelectMany(row => row.goods, (row, ware) => (row, ware)).ToLookup(entry => entry.ware, entry => entry.row);

        readonly double? diamondsOfGold;

        public PriceScale() => diamondsOfGold = sold[GoldItem].Where(row => row.money == mMoneyType.MONEY_DIAMOND)
            .Min(row => (double?)PriceOf(row) / row.count);

        public static bool IsBox(int thing) => ItemInfoTable.Instance.getItemData(thing)?.mItemType == ItemType.Item_Chose;

        /// <summary>Of a rising price the first one.</summary>
        public static int PriceOf(ShopGoods row) => row.series > 0 ? ShopPriceTable.Instance.GetShopPrice(row.series, 1) : row.price;

        /// <summary>How much of a currency the goods hold or sell for, also in boxes.</summary>
        public static long Returned(mMoneyType money, Offer offer) => Returned(money, offer.Goods, offer.Choose);

        static long Returned(mMoneyType money, IReadOnlyList<ActiveTaskReward> goods, bool choose)
        {
            var amounts = goods.Select(good => good.mNum * Returned(money, good.mId)).ToList();
            return choose ? amounts.DefaultIfEmpty().Max() : amounts.Sum();
        }

        static long Returned(mMoneyType money, int thing) =>
            thing is GoldItem or DiamondItem ? MoneyOf(thing) == money ? 1 : 0
            : IsBox(thing) ? Returned(money, ChoicesOf(thing), choose: true)
            : JewelTable.Instance.GetJewelInfo(thing) is { } jewel ? money == mMoneyType.MONEY_GOLD ? jewel.powerExp : 0
            : ItemInfoTable.Instance.getItemData(thing) is { } item && item.mItemMoneyType == (int)money ? item.mItemPrice : 0;

        static List<ActiveTaskReward> ChoicesOf(int box) =>
            [.. (ItemChoseRewardTable.Instance.GetChoseRewardListById(ItemInfoTable.Instance.getItemData(box)!.mItemTypeData) ?? [])
                .Where(static choice => !IsBox(choice.mId))];

        public double? Worth(mMoneyType money, IReadOnlyList<ActiveTaskReward> goods, bool choose)
        {
            var worths = goods.Select(good => good.mNum * Worth(money, good.mId)).ToList();
            return choose ? worths.Max() : worths.Contains(null) ? null : worths.Sum();
        }

        double? Worth(mMoneyType money, int thing) =>
            thing is GoldItem or DiamondItem && MoneyOf(thing) == money ? 1
            : IsBox(thing) ? Worth(money, ChoicesOf(thing), choose: true)
            : sold[thing].Min(row => (double)PriceOf(row) / row.count * RateOf(row.money, money));

        /// <summary>What one of a currency is worth in another; null where nothing leads from one to the other.</summary>
        double? RateOf(mMoneyType from, mMoneyType to) =>
            from == to ? 1
            : (from, to) == (mMoneyType.MONEY_GOLD, mMoneyType.MONEY_DIAMOND) ? diamondsOfGold
            : (from, to) == (mMoneyType.MONEY_DIAMOND, mMoneyType.MONEY_GOLD) ? 1 / diamondsOfGold
            : null;
    }
}
