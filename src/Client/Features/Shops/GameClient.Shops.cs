namespace Veloria.Client;

partial class GameClient
{
    /// <summary>A draw that is free within so many milliseconds counts as free.</summary>
    const int AlmostFree = 1000;

    /// <summary>The game's own server settles the orders, and charges nothing.</summary>
    public bool IsPlayMoney;

    /// <summary>The number of the operator's customer service; empty without one.</summary>
    public string ServiceContact = "";

    /// <summary>The home screen asks at every step, so this must not allocate.</summary>
    public bool HasVipGift
    {
        get
        {
            if (mTcpMes.mRechargeHome == null) return false;
            for (var level = 0; level <= PlayerInfo.vip; level++)
                if (UnboughtVipGift(level) != null) return true;
            return false;
        }
    }

    /// <summary>A draw that costs no diamonds is waiting.</summary>
    public bool HasFreeDraw => GetItemNum(Global.normalLotteryItemId) > 0 || GetItemNum(Global.luxuryLotteryItemId) > 0
        || mTcpMes.mBoxHome is { } draws && GetNowTime(false) is var now
        && (draws.com_chou_cd - now < AlmostFree && draws.com_chou_num >= 1 || draws.top_chou_cd - now < AlmostFree);

    public IEnumerable<VIPGift> UnboughtVipGifts(int lastLevel) => Enumerable.Range(0, lastLevel + 1).Select(UnboughtVipGift).OfType<VIPGift>();

    VIPGift? UnboughtVipGift(int level) =>
        Global.GetIntValue(mTcpMes.mRechargeHome?.gifts ?? 0, level) ? null : VIPGiftTable.Instance.GetVipGiftByLevel(level);

    void ShopsRenewed()
    {
        ShopUI.Existing?.IsRefresh = true;
        if (ShopUI.Opened is not { } shop) MainBtnUI.Existing?.MarkTraderGoods(true);
        else if (ShopRules.Refreshes(shop.ShopType)) TcpSendBuf.Instance.ShopHomeRequest((int)shop.ShopType, ShopRules.ListOnly);
    }

    /// <summary>A claim whose answer was lost may have been paid.</summary>
    [On(SessionEvent.Renewed)]
    void ReloadCardsAfterLostConnection() => ReloadCards();

    static IEnumerable<UIBase> CountDialogs =>
        ((UIBase?[])[ExchangeMoneyUI.Opened, BuyShopItemUI.Opened, BuyNumUI.Opened, ActiveBuyItemUI.Opened, UseItemUI.Opened]).OfType<UIBase>();

    /// <summary>What they ask about may have been bought, and would be paid twice.</summary>
    [On(SessionEvent.Renewed)]
    void CloseCountDialogs()
    {
        foreach (var dialog in CountDialogs) dialog.CloseSelf();
    }

    /// <summary>A new day has other prices and limits.</summary>
    [On(SessionEvent.DayBegan)]
    void EndOffers()
    {
        List<UIBase> offers = [.. CountDialogs.Where(static dialog => dialog is not UseItemUI { IsOffer: false })];
        if (offers.Count > 0) Dialogs.Tip(Texts.OffersChanged);
        foreach (var offer in offers) offer.CloseSelf();
    }

    /// <summary>Midnight brings the cards' diamonds.</summary>
    [On(SessionEvent.DayBegan)]
    void ReloadCards()
    {
        if (TcpMessage.mRechargeHome is { timeCards.Count: > 0 }) TcpSendBuf.Instance.ActivityTRequest(ActiveUI3.Instance.MonthCard_aid);
    }

    /// <param name="kind">The last two digits of the card's recharge id: 1 and 2 the month cards, 3 the permanent one.</param>
    public bool HoldsCard(int kind) => TcpMessage.mRechargeHome?.timeCards.Exists(card => card.card % 100 == kind && IsRunning(card)) ?? false;

    public TimeCard? RunningCard(int id)
    {
        if (mTcpMes.mRechargeHome is not { } recharge) return null;
        foreach (var card in recharge.timeCards)
            if (card.card == id && IsRunning(card)) return card;
        return null;
    }

    bool IsRunning(TimeCard card) => card.end > GetSynNowTime();

    [AsksAtStart(Order = 230)]
    void AskForMissingVipGifts()
    {
        if (mTcpMes.mRechargeHome == null) TcpSendBuf.Instance.VIPRechargeHomeRequest();
    }

    [AsksAtStart(Order = 290)]
    internal void AskForShops()
    {
        if (ShopUI.Opened is { } openShop) TcpSendBuf.Instance.ShopHomeRequest((int)openShop.ShopType, ShopRules.ListOnly);
        AskForMarket();
    }

    [OnLevelUp(Order = 90)]
    void AskForMarket() => TcpSendBuf.Instance.ShopHomeRequest((int)ShopType.market_shop, ShopRules.ListOnly);

    [AsksAtStart(Order = 310)]
    void AskForAchievementShops()
    {
        foreach (var shop in AchievementShopTable.Instance.Shops) TcpSendBuf.Instance.AchievementShopRequest((int)shop);
    }
}
