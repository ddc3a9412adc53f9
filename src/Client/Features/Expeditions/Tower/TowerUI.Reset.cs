namespace Veloria.Client;

// Starting again from the bottom, and the offer that follows it.
partial class TowerUI
{
    const int FreeReset = 1426, NoResetsFace = 1427, DeclineQuestion = 1435, FreeQuestion = 1537, PricedQuestion = 1538, NoResetsTip = 1539;
    const int Bought = 1;

    [FromLayout] SceneObject resetBtn = null!, freeResetGo = null!, moneyResetGo = null!;
    [FromLayout] UILabel freeResetLabel = null!, resetNeedMoneyLabel = null!;
    [FromLayout] UISprite freeResetRedPoint = null!;
    [FromLayout] ButtonEffect resetBtnEffect = null!;

    [FromLayout] SceneObject randomGoodsPanel = null!, homeRandomGoodsPnael = null!, continueFightBtn = null!, normalBtnGroup = null!;
    [FromLayout] RewardCell rewardParent = null!, homeRandomGoodsParent = null!;
    [FromLayout] UILabel oldPriceLabel = null!, nowPirceLabel = null!, itemNameLabel = null!;

    readonly RewardStrips showrewardpanel = new();
    PBTowerRandResponse towerRandResponse = new();

    /// <summary>Resets used today, and today's cap.</summary>
    int resetCount, resetAmount = 3;

    /// <summary>From the player's yes until the offer has come.</summary>
    bool isReset;

    bool isHaveHero;

    ActiveTaskReward OfferedGoods => RewardCell.Of(towerRandResponse.itemID, towerRandResponse.itemNum);

    public static bool HasFreeReset(int resetsLeft) =>
        resetsLeft > 2 && resetsLeft >= TowerRules.ResetsPerDay(Client.PlayerInfo.vip);

    void ShowResets(int left)
    {
        // The VIP level can rise while the tower is open.
        resetAmount = TowerRules.ResetsPerDay(Client.PlayerInfo.vip);
        resetCount = resetAmount - left;
        var price = left > 0 ? TowerRules.ResetPrice(resetCount) : 0;
        freeResetGo.Active = price == 0;
        moneyResetGo.Active = price > 0;
        freeResetLabel.text = resetNeedMoneyLabel.text = price > 0 ? Digits(price) : Dialogs.Text(left > 0 ? FreeReset : NoResetsFace);
        freeResetRedPoint.Enabled = left > 0 && price == 0;
        ShowResetGlow();
        ShowPrompt();
    }

    void ShowResetGlow() => resetBtnEffect.SetHideShow(!awaitsFloor && surplusChoiceNum < 1 && resetCount < resetAmount);

    void AskToReset()
    {
        if (IsBusy) return;
        var price = TowerRules.ResetPrice(resetCount);
        if (resetCount >= resetAmount) Dialogs.Tip(NoResetsTip);
        else Dialogs.Confirm(price == 0 ? Dialogs.Text(FreeQuestion) : Dialogs.Text(PricedQuestion, ("$", price)), () => Reset(price));
    }

    void Reset(int price)
    {
        if (!isOpen) return;
        if (Client.MoneyData.GetValueOrDefault(mMoneyType.MONEY_DIAMOND) < price)
        {
            Dialogs.OfferDiamondShop(GoToRecharge);
            return;
        }
        isReset = true;
        ClearSelection();
        ClearEnemies();
        Climb();
    }

    void GoToRecharge()
    {
        if (TcpMessageManage.Instance.mRechargeHome == null)
        {
            TcpSendBuf.Instance.VIPRechargeHomeRequest();
            return;
        }
        MarketUI.Instance.CurrentPage = MarketType.Recharge;
        GoTo(UIName.MARKET_UI);
    }

    /// <summary>After a refusal the floor comes back, with the buttons that the ride has put away.</summary>
    public void UndoReset()
    {
        if (!isReset) return;
        isReset = false;
        RequestFloor();
    }

    static void FollowReset()
    {
        RequestOffer();
        ChallengeDots.SetTower(false);
    }

    static void RequestOffer() => Dialogs.Ask(static server => server.TowerRandRequest());

    public void TowerRandResponse(PBTowerRandResponse response)
    {
        towerRandResponse = response;
        ShowInterface(false);
        var stands = response is { itemState: 0, itemID: > 0 };
        // A new VIP level asks for the tower anew, also while the player reads the offer.
        if (isReset || stands && randomGoodsPanel.Active) ShowOfferPanel();
        else if (stands) ShowOfferIcon();
        isReset = false;
        continueFightBtn.Active = true;
        normalBtnGroup.Active = false;
    }

    void ShowOfferPanel()
    {
        var goods = OfferedGoods;
        randomGoodsPanel.Active = true;
        rewardParent.ShowWare(goods, tips: true);
        itemNameLabel.text = goods.mType == (int)RewardItemType.Hero
            ? RewardCell.NameOf(goods) + Wares.Known(Wares.KnownTag, goods.mId)
            : WithAmount(RewardCell.NameOf(goods), goods.mNum);
        oldPriceLabel.text = Digits(towerRandResponse.itemOldMoney);
        ShowOfferPrice();
    }

    void ShowOfferPrice() => nowPirceLabel.text = Cost.Of(Currencies.Diamonds, towerRandResponse.itemMoney).Price();

    void ShowOfferIcon()
    {
        ShowInterface(false);
        randomGoodsPanel.Active = false;
        homeRandomGoodsPnael.Active = true;
        homeRandomGoodsParent.ShowWare(OfferedGoods);
    }

    void BuyOffer()
    {
        if (Client.CostDiamondValidate(towerRandResponse.itemMoney)) Decide(TowerRules.Buy);
    }

    void AskToDecline() => Dialogs.Confirm(Dialogs.Text(DeclineQuestion), () => Decide(TowerRules.Decline));

    void Decide(int buyType)
    {
        isHaveHero = Client.HeroData.ContainsKey(towerRandResponse.itemID);
        Dialogs.Ask(server => server.TowerRandBuyRequest(buyType));
    }

    public void TowerRandBuyResponse(PBTowerRandBuyResponse response)
    {
        if (response.itemState == Bought) ShowPurchase(OfferedGoods);
        HideOffer();
        ShowInterface(true);
    }

    void ShowPurchase(ActiveTaskReward goods)
    {
        if (goods.mType != (int)RewardItemType.Hero) showrewardpanel.Show(Owner, goods);
        else GetRoleUI.PresentHero(goods.mId, isHaveHero);
    }

    void HideOffer()
    {
        homeRandomGoodsPnael.Active = false;
        randomGoodsPanel.Active = false;
        continueFightBtn.Active = false;
        normalBtnGroup.Active = true;
    }
}
