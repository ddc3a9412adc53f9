namespace Veloria.Client;

// Title, currencies, and where the player gets more of them.
partial class ShopUI
{
    const int ShopNames = 1722, AmountEnd = -87;

    /// <summary>The shops whose currency comes from selling things in the bag: the text that says so, and the bag's page.</summary>
    static readonly Dictionary<ShopType, (int Text, PageType BagPage)> currencyHints = new()
    {
        [ShopType.mystical_shop] = (1584, PageType.Soul),
        [ShopType.grimhold_shop] = (1593, PageType.Awake),
        [ShopType.fashion_shop] = (1074, PageType.Fashion),
        [ShopType.pet_shop] = (2837, PageType.Pet),
    };

    const int HintWidth = 628, HintWidthBesideTools = 270;

    [FromLayout] UILabel shopTitleLabel = null!, MoneyLab = null!, DiamondLab = null!, L_MoneyChange = null!, DiamondChange = null!;
    [FromLayout] UILabel gotoPackTipsLabel = null!, currencyHint = null!;
    [FromLayout] UISprite moneySpr = null!;
    [FromLayout] SceneObject tipsPanel = null!, exMoneyPrefabs = null!, ownCurrency = null!, AddMoney = null!;
    [FromLayout] RewardCell soulParent = null!;
    [FromLayout] UIGrid exMoneyGridList = null!;

    /// <summary>The size of the amounts' letters.</summary>
    [FromLayout] int FontNum = 27;

    public mMoneyType Currency => Global.shopMoneyDic.GetValueOrDefault(m_ShopType, mMoneyType.MONEY_DIAMOND);

    public override void SetPlayerInfo()
    {
        ShowAmount(MoneyLab, Currency);
        ShowAmount(DiamondLab, mMoneyType.MONEY_DIAMOND);
        GoodsCell.ShowWhetherPayable(this);
    }

    /// <summary>A change stands below its amount for some seconds, as on the player bar.</summary>
    public void ShowChange(mMoneyType money, int difference)
    {
        if (money != mMoneyType.MONEY_DIAMOND && money != Currency) return;
        var bar = PlayerInfoUI.Instance;
        bar.ShowChange(money == mMoneyType.MONEY_DIAMOND ? DiamondChange : L_MoneyChange, difference);
        CancelScheduled(nameof(ClearChanges));
        Schedule(nameof(ClearChanges), bar.PowerShowTime);
    }

    public void ClearChanges() => L_MoneyChange.text = DiamondChange.text = "";

    void ShowAmount(UILabel label, mMoneyType money) => AmountLabels.Show(Owner, label, AmountEnd, money, new(FontNum, FontNum, 1));

    void ShowHeader()
    {
        stall.Show(m_ShopType);
        shopTitleLabel.text = Dialogs.Text(ShopNames + (int)m_ShopType);
        ownCurrency.Active = Currency != mMoneyType.MONEY_DIAMOND;
        moneySpr.SetCost(new(0, Currency, 0));
        MoneyLab.text = DiamondLab.text = L_MoneyChange.text = DiamondChange.text = "";
        SetPlayerInfo();
        AddMoney.Active = shopPanel2.Active = currencyHints.TryGetValue(m_ShopType, out var hint);
        shopPanel.Active = !shopPanel2.Active;
        currencyHint.text = AddMoney.Active ? Dialogs.Text(hint.Text) : "";
        refreshTools.Active = ShopRules.Refreshes(m_ShopType);
        currencyHint.lineWidth = refreshTools.Active ? HintWidthBesideTools : HintWidth;
        tipsPanel.Active = false;
        ShowRefreshes();
    }

    void GotoPackTips()
    {
        if (!currencyHints.TryGetValue(m_ShopType, out var hint)) return;
        tipsPanel.Active = true;
        gotoPackTipsLabel.text = Dialogs.Text(hint.Text);
        soulParent.Show(Global.moneyItemDic[Currency], 0, drag: false);
    }

    void GoToBag()
    {
        tipsPanel.Active = false;
        if (currencyHints.TryGetValue(m_ShopType, out var hint)) PackUI.Instance.SelPage = hint.BagPage;
        GoTo(UIName.BAG_UI);
    }

    void ShowExtraTools() =>
        exMoneyGridList.Fill(exMoneyPrefabs, ShopTable.Instance.GetExToolIDs((int)m_ShopType, Client.PlayerInfo.level), static (cell, id) =>
        {
            var tool = Cost.Of(id);
            cell.FindDeep("moneyIco")!.Get<UISprite>()!.SetCost(tool);
            cell.FindDeep("getstBtn_")!.Name += Digits(id);
            cell.SetText("name", Client.GetShopItemName(id));
            cell.SetText("num", Digits(tool.Own));
        });
}
