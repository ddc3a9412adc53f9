namespace Veloria.Server;

partial class Day
{
    public int Orders { get; set; }

    public List<int> CardsClaimed { get; set; } = [];
}

// Diamond packs and cards. Nothing is charged: an order counts as paid as soon as it is made.
partial class Player
{
    const int OrdersPerDay = 10;
    const long CardLength = 30L * 24 * 60 * Minute;

    /// <summary>The packs that are ordered and not yet confirmed by the client, by their order's id.</summary>
    public Dictionary<string, int> OpenOrders { get; set; } = [];

    public int OrdersMade { get; set; }

    public List<int> PacksBought { get; set; } = [];

    /// <summary>When each card runs out, in milliseconds since 1970. The permanent one never does.</summary>
    [KeptAhead, Limits(0, long.MaxValue)]
    public Dictionary<int, long> Cards { get; set; } = [];

    /// <summary>Bit n is set once the gift of VIP level n is bought.</summary>
    public int VipGifts { get; set; }

    public string Order(int id, long now)
    {
        var pack = RechargeTable.Instance.getRechargeData(id) ?? throw new Refusal("This isn't for sale.");
        if (IsCard(pack) && (HoldsCard(id, now) || OpenOrders.ContainsValue(id))) throw new Refusal("You hold this card already.");
        if (Day.Orders >= OrdersPerDay) throw new Refusal("The diamond cart is empty for today.");
        Day.Orders++;
        var order = $"{Pid}-{++OrdersMade}";
        OpenOrders.Add(order, id);
        return order;
    }

    public RechargeInfo SettleOrder(string order, long now)
    {
        if (!OpenOrders.Remove(order, out var id) || RechargeTable.Instance.getRechargeData(id) is not { } pack)
            throw new Refusal("There is no such order.");
        var isFirst = !PacksBought.Contains(id);
        if (isFirst) PacksBought.Add(id);
        if (IsCard(pack)) Cards[id] = pack.mRechargeType == RechargeTye.Recharge_Forever ? long.MaxValue : now + CardLength;
        Give(RewardItemType.Diamond, Currencies.Diamonds, Recharges.Diamonds(pack, isFirst));
        Recharged = SaturatingSum(Recharged, pack.mBasicReward);
        Vip = Math.Max(Vip, Recharges.VipLevel(Recharged));
        Did(Deed.DiamondsToppedUp, pack.mBasicReward);
        RecordTopUp(pack.mBasicReward);
        return pack;
    }

    public bool HoldsCard(int id, long now) => Cards.GetValueOrDefault(id) > now;

    public CardStatus StatusOfCard(int id, long now) =>
        !HoldsCard(id, now) ? CardStatus.NotHeld : Day.CardsClaimed.Contains(id) ? CardStatus.Claimed : CardStatus.Claimable;

    public void ClaimCard(int id, long now)
    {
        if (StatusOfCard(id, now) != CardStatus.Claimable || RechargeTable.Instance.getRechargeData(id) is not { } card)
            throw new Refusal("This card has nothing for you today.");
        Day.CardsClaimed.Add(id);
        Give(RewardItemType.Diamond, Currencies.Diamonds, card.mDailyReward);
    }

    /// <summary>The diamonds that nobody has claimed of the cards that were held to a day's end.</summary>
    public int UnclaimedOfCards(DateOnly day, long end) =>
        Cards.Keys.Where(card => HoldsCard(card, end) && !(day == Day.Date && Day.CardsClaimed.Contains(card)))
            .Sum(card => RechargeTable.Instance.getRechargeData(card)?.mDailyReward ?? 0);

    public void BuyVipGift(int level)
    {
        var gift = VIPGiftTable.Instance.GetVipGiftByLevel(level) ?? throw new Refusal("This isn't for sale.");
        if (level > Vip) throw new Refusal("This gift is for a higher VIP level.");
        if ((VipGifts & 1 << level) != 0) throw new Refusal("You have bought this already.");
        Pay(mMoneyType.MONEY_DIAMOND, gift.mNowPrice);
        VipGifts |= 1 << level;
        Give(gift.mGiftList);
    }

    static bool IsCard(RechargeInfo pack) => pack.mRechargeType is RechargeTye.Recharge_Month or RechargeTye.Recharge_Forever;
}
