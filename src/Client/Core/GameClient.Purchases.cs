namespace Veloria.Client;

// What the player is offered when something runs short. Buying itself is the server's.
partial class GameClient
{
    const int StaminaOfferText = 127, StaminaSoldOutText = 338, VipLevelsText = 339, OutOfGoldText = 380;

    /// <summary>Offers stamina for diamonds, or says that there is none left today.</summary>
    public void BuyTiLi()
    {
        if (mTcpMes.mBuyPowerHome is not { } offer) return;
        if (offer.cur_buy >= offer.max_buy)
        {
            Dialogs.Confirm(Dialogs.Text(StaminaSoldOutText, ("_TiliNum", offer.cur_buy)), () => CheckOrRechVIP(false),
                Dialogs.Text(VipLevelsText));
            return;
        }
        Dialogs.Confirm(Dialogs.Text(StaminaOfferText, ("_Money", offer.diamond), ("_Tili", Rules.Allowance.Stamina), ("_PayNum", offer.cur_buy)),
            BuyTiLiCallBack);
    }

    // A newer offer may have come while the question stood.
    void BuyTiLiCallBack()
    {
        if (mTcpMes.mBuyPowerHome is not { } offer) return;
        if (Money(mMoneyType.MONEY_DIAMOND) < offer.diamond) BuyDiamond();
        else TcpSendBuf.Instance.ReqBuyPowerRequest();
    }

    /// <summary>Whether the player has so many diamonds; if not, they are asked to buy some. Nothing is taken.</summary>
    public bool CostDiamondValidate(int num)
    {
        if (Money(mMoneyType.MONEY_DIAMOND) >= num) return true;
        BuyDiamond();
        return false;
    }

    public bool CostMoneyValidate(int num)
    {
        if (Money(mMoneyType.MONEY_GOLD) >= num) return true;
        BuyGold();
        return false;
    }

    /// <summary>Whether the player has all of it. If not, they are told so, or asked to buy diamonds where only those are missing.</summary>
    public bool CanPay(ReadOnlySpan<Cost?> costs, int otherwise = Wares.CantAfford)
    {
        var lacksDiamonds = false;
        foreach (var cost in costs)
        {
            if (cost is not { IsShort: true } missing) continue;
            if (missing.Money != mMoneyType.MONEY_DIAMOND)
            {
                Dialogs.Tip(otherwise);
                return false;
            }
            lacksDiamonds = true;
        }
        if (lacksDiamonds) BuyDiamond();
        return !lacksDiamonds;
    }

    /// <param name="asking">The window that makes way for the market and comes back after it; without one the diamond shop opens over all.</param>
    public void BuyDiamond(UIBase? asking = null) => Dialogs.OfferDiamondShop(asking == null ? RechargeUI.Open : () => VisitDiamondShop(asking));

    /// <summary>Leads to the diamond shop and from there back to a window.</summary>
    public void VisitDiamondShop(UIBase from) => ActivityWays.GoToMarket(from, MarketType.Recharge);

    public void BuyGold() => Dialogs.Confirm(Dialogs.Text(OutOfGoldText), TcpSendBuf.Instance.ReqBuyGoldHomeRequest);

    /// <summary>Leads to the market.</summary>
    /// <param name="isRech">To the diamond shop; otherwise to what the player's VIP level brings.</param>
    public void CheckOrRechVIP(bool isRech)
    {
        var windows = UIManager.Instance;
        windows.CloseAllUI();
        windows.OpenUI(UIName.MAIN_BTN_UI);
        windows.OpenUI(UIName.MAIN_UI);
        RecordUIManager.ClearAll();
        MarketUI.Instance.CurrentPage = MarketType.Recharge;
        windows.OpenUI(UIName.MARKET_UI);
        if (!isRech) RechargeUI.Instance.SetPriInfo(PlayerInfo.vip);
    }

    /// <param name="bEnough">The player came by choice, not for want of it.</param>
    public void OpenQuickBuyPower(bool bEnough) => QuickBuyUI.Open(QuickBuyType.Buy_Power, bEnough);

    public void OpenQuickBuymoney(bool bEnough) => QuickBuyUI.Open(QuickBuyType.Buy_Money, bEnough);

    public void OpenQuickBuyVim(bool bEnough) => QuickBuyUI.Open(QuickBuyType.Buy_Vim, bEnough);

    public void OpenQuickBuyTruce1() => QuickBuyUI.Open(QuickBuyType.Buy_Truce1);

    public void OpenQuickBuyTruce2() => QuickBuyUI.Open(QuickBuyType.Buy_Truce2);

    public void OpenQuickBuyBoss() => QuickBuyUI.Open(QuickBuyType.Buy_FriendBoss);
}
