namespace Veloria.Client;

/// <summary>What the shop windows read from a ware of the server's list.</summary>
static class Wares
{
    public const int CantAfford = 1546, NoneLeftToday = 1667, BoughtBefore = 1746, SoldOut = 1747;

    /// <summary>Plus the kind of a limit: the text that names it.</summary>
    const int LimitTexts = 1705;

    /// <summary>What is said of a hero whom the player has: on the ware, and in the question before the purchase.</summary>
    public const int KnownTag = 39003, KnownWarning = 39004;

    /// <summary>From each of them to the same about a costume, and about the pieces of one.</summary>
    const int OfCostume = 2, OfPieces = 4;

    extension(PBShopItem ware)
    {
        /// <summary>Purchases left; meaningless for an unlimited ware.</summary>
        public int Left => ware.canbuy - ware.buy;

        public bool IsLimited => ware.canbuy >= 0;

        public bool IsSoldOut => ware.IsLimited && ware.Left < 1;

        /// <summary>"From VIP 2", until the player has come so far.</summary>
        public string Limit => (GoodsLimit)ware.limittype is < GoodsLimit.Level or GoodsLimit.Purchases || ware.Reached >= ware.limitnum ? ""
            : Dialogs.Text(LimitTexts + ware.limittype, ("$", ware.limitnum));

        /// <summary>Why the player can't buy now; empty where only the server can tell.</summary>
        public string Obstacle => ware.Reached < ware.limitnum ? ware.Limit : SoldOutText(ware);

        int? Reached => (GoodsLimit)ware.limittype switch
        {
            GoodsLimit.Level => GameClient.Instance.PlayerInfo.level,
            GoodsLimit.Vip => GameClient.Instance.PlayerInfo.vip,
            GoodsLimit.GuildLevel => TcpMessageManage.Instance.mGuildHomeResponse?.info?.level ?? 0,
            GoodsLimit.TowerFloor => TcpMessageManage.Instance.towerHome?.maxFloor ?? 0,
            _ => null,
        };

        /// <summary>The price of the next purchase.</summary>
        public Cost Price => new(0, (mMoneyType)ware.money, ware.money < 0 ? 0 : ware.price);

        /// <summary>What a purchase takes besides its price.</summary>
        public Cost? SecondCost => (RewardItemType)ware.extype switch
        {
            RewardItemType.Item => Cost.Of(ware.exiid, ware.exnum),
            >= RewardItemType.Diamond and <= RewardItemType.Relive or RewardItemType.Span =>
                new(ware.exiid, GameClient.Instance.getMoneyType(ware.extype), ware.exnum),
            _ => null,
        };

        /// <param name="key">The ware's position in the shop's list.</param>
        public void Buy(ShopType shop, int key) => Dialogs.Ask(server => server.BuyItemRequest((int)shop, key, ware.iid, ware.num, 1));
    }

    /// <summary>Says that a hero or costume whom the player has comes as soul stones or pieces, or that pieces are of such a costume.</summary>
    public static string Known(int text, int id)
    {
        if (ComposeRequests.OwnsCostumeOf(id)) return Dialogs.Text(text + OfPieces);
        var costume = TcpMessageManage.Instance.fashionDic.ContainsKey(id);
        return !costume && !GameClient.Instance.HeroData.ContainsKey(id) ? ""
            : Dialogs.Text(costume ? text + OfCostume : text, ("$", ShopRules.FragmentsOf(id).Count));
    }

    /// <summary>Empty while some are left.</summary>
    public static string SoldOutText(PBShopItem ware) => !ware.IsSoldOut ? "" : Dialogs.Text(ware.canbuy == 1 ? BoughtBefore : NoneLeftToday);

    /// <summary>Writes an amount to pay, red if the player lacks it.</summary>
    public static void ShowAmount(UILabel label, long amount, bool isShort, string enough) =>
        label.text = (isShort ? Cost.Red : enough) + Digits(amount);

    /// <summary>What the player has of a ware, whatever it is.</summary>
    public static string Owned(int id)
    {
        var client = GameClient.Instance;
        if (Currencies.OfItem(id) is { } money) return client.GetNumeral(client.MoneyData.GetValueOrDefault(money));
        if (id is >= 9000 and <= 9999) return "";
        return Digits(RewardCell.KindOf(id) switch
        {
            RewardItemType.Hero => client.HeroData.ContainsKey(id) ? 1 : 0,
            RewardItemType.Jewel => client.mJewelList.Values.Count(jewel => jewel.bid == id),
            RewardItemType.Fashion => TcpMessageManage.Instance.fashionDic.ContainsKey(id) ? 1 : 0,
            _ => client.GetItemNum(id),
        });
    }
}
