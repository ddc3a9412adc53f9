namespace Veloria.Client;

// Stamina and gold are also sold at the hero list, some times a day and mostly for less.
partial class QuickBuyUI
{
    const int CheaperStamina = 39009, CheaperGold = 39010;

    [FromLayout] UILabel cheaperHint = null!;

    PBBuyGoldHomeResponse? goldOffer;
    bool asksForGoldOffer;

    /// <summary>Says where the same costs less today; empty when it doesn't.</summary>
    string CheaperOffer
    {
        get
        {
            var (text, left) = buyType switch
            {
                QuickBuyType.Buy_Power when IsRefillCheaper => (CheaperStamina, Allowance.StaminaPurchases(Client.PlayerInfo.vip) - RefillsBought),
                QuickBuyType.Buy_Money when goldOffer is { } offer => (CheaperGold, offer.max_buy - offer.cur_buy),
                _ => default,
            };
            return left < 1 ? "" : Dialogs.Text(text, ("_Num", left));
        }
    }

    static int RefillsBought => PlayerInfoUI.Existing?._hasBuy ?? 0;

    bool IsRefillCheaper => ShopInfo is not { IsSoldOut: false }
        || Allowance.StaminaPrice(RefillsBought) * (ItemInfoTable.Instance.getItemData(GoodsId)?.mItemTypeData ?? 0) < price * Allowance.Stamina;

    /// <summary>Takes the offer that this window has asked for. Any other opens the exchange.</summary>
    public bool TakeGoldOffer(PBBuyGoldHomeResponse offer)
    {
        if (!asksForGoldOffer) return false;
        asksForGoldOffer = false;
        goldOffer = offer;
        if (isOpen) SetBuyInfo();
        return true;
    }

    /// <summary>The answer was lost with the connection.</summary>
    public void ForgetGoldOffer() => asksForGoldOffer = false;

    public void AskForGoldOffer()
    {
        goldOffer = null;
        if (buyType != QuickBuyType.Buy_Money || asksForGoldOffer) return;
        asksForGoldOffer = true;
        TcpSendBuf.Instance.ReqBuyGoldHomeRequest();
    }
}
