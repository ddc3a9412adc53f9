namespace Veloria.Client;

partial class GameClient
{
    /// <summary>A draw that is free within so many milliseconds counts as free.</summary>
    const int AlmostFree = 1000;

    /// <summary>The game's own server settles the orders, and charges nothing.</summary>
    public bool IsPlayMoney;

    /// <summary>The number of the operator's customer service; empty without one.</summary>
    public string ServiceContact = "";

    public bool HasVipGift => mTcpMes.mRechargeHome != null && UnboughtVipGifts(PlayerInfo.vip).Any();

    /// <summary>A draw that costs no diamonds is waiting.</summary>
    public bool HasFreeDraw => GetItemNum(Global.normalLotteryItemId) > 0 || GetItemNum(Global.luxuryLotteryItemId) > 0
        || mTcpMes.mBoxHome is { } draws && GetNowTime(false) is var now
        && (draws.com_chou_cd - now < AlmostFree && draws.com_chou_num >= 1 || draws.top_chou_cd - now < AlmostFree);

    public IEnumerable<VIPGift> UnboughtVipGifts(int lastLevel) => Enumerable.Range(0, lastLevel + 1)
        .Where(level => !Global.GetIntValue(mTcpMes.mRechargeHome?.gifts ?? 0, level))
        .Select(VIPGiftTable.Instance.GetVipGiftByLevel).OfType<VIPGift>();

    void ShopsRenewed()
    {
        if (ShopUI.Opened is not { } shop) MainBtnUI.Existing?.ShopTipsSpr.Enabled = true;
        else if (ShopRules.Refreshes(shop.ShopType))
        {
            shop.IsRefresh = true;
            TcpSendBuf.Instance.ShopHomeRequest((int)shop.ShopType, ShopRules.ListOnly);
        }
    }

    [On(SessionEvent.LoggedOut)]
    void ForgetShops()
    {
        MarketUI.Existing?.RefreshVipGift = true;
        if (ShopUI.Existing is { } shop) shop.GrimholdShopRed = shop.PetShopRed = true;
    }

    /// <param name="kind">The last two digits of the card's recharge id: 1 and 2 the month cards, 3 the permanent one.</param>
    public bool HoldsCard(int kind) =>
        TcpMessage.mRechargeHome?.timeCards.Exists(card => card.card % 100 == kind && card.end > GetSynNowTime()) ?? false;
}
