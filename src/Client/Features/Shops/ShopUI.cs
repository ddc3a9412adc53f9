using static Veloria.Client.PlatformType;

namespace Veloria.Client;

/// <summary>Every shop but the market. Whoever opens it sets <see cref="ShopType"/> first.</summary>
public sealed partial class ShopUI : UIBase<ShopUI>
{
    public enum CurrentPage { Normal, Share, Achievement }

    const int BarDepth = -1800, SlideDepth = -750;

    [FromLayout] SceneObject normalShopPanel = null!, achievementPanel = null!, shareShopPanel = null!, achievenmentBtn = null!, shareShopBtn = null!;
    [FromLayout] RadioButtonGroup radioBtnGroup = null!;
    [FromLayout] UIGrid btnGrid = null!;
    [FromLayout] ShopStall stall = null!;

    /// <summary>Captions that run down a tab, and that the editions with long words turn on their side.</summary>
    [FromLayout] List<UILabel> uprightLabels = [];

    ShopType m_ShopType = ShopType.mystical_shop;
    CurrentPage currentPage;

    /// <summary>The ware for which the player comes; 0 for none.</summary>
    [Fresh] public int SoughtWare;

    readonly RewardStrips showrewardPanels = new();

    static readonly PressTable<ShopUI> releases = new PressTable<ShopUI>()
        .On("CloseUI", static ui => ui.CloseAndBack())
        .OnDeal("refreshBtn", static ui => ui.RefreshShop())
        .On("AddDiamond", static _ => Client.CheckOrRechVIP(true))
        .On("AddMoney", static ui => ui.GotoPackTips())
        .On("gotoBtn", static ui => ui.GoToBag())
        .On("CloseTips", static ui => ui.tipsPanel.Active = false)
        .On("normal", static ui => ui.OpenPage(CurrentPage.Normal))
        .On("achievement", static ui => ui.OpenAchievements())
        .On("shareShopBtn", static ui => ui.OpenGuildOffers())
        .OnDealPrefix("buyGoodsBtn", static (ui, key) => ui.BuyGoods(key))
        .OnPrefix("ShopObj/", static (_, _) => Dialogs.ReleaseTips())
        .OnPrefix("achievementObj", static (_, _) => Dialogs.ReleaseTips())
        .OnPrefix("buyAchivement", static (ui, id) => ui.BuyAchievement(id))
        .OnPrefix("buyShareItemBtn", static (ui, position) => ui.GuildRandBuyRequest(position))
        .OnPrefix("getstBtn_", static (ui, item) => Client.GetItemWay(item, ui, DropType.Other))
        .OnPrefix<string>("Button_", static (ui, levelAndShop) => ui.ChooseTab(levelAndShop));

    static readonly PressTable<ShopUI> presses = new PressTable<ShopUI>()
        .OnPrefix<int>("ShopObj/", static (ui, key, cell) => GoodsCell.ShowTip(ui.ShopItemDic[key].iid, cell))
        .OnPrefix<int>("achievementObj", static (_, ware, cell) => GoodsCell.ShowTip(ware, cell));

    public ShopType ShopType { get => m_ShopType; set => m_ShopType = value; }

    /// <summary>Shows a shop in the place of a window, to which it leads back.</summary>
    /// <param name="closeFirst">For a window that takes the shortcut bar with it.</param>
    public static void OpenFrom(UIBase window, ShopType shop, bool closeFirst = false)
    {
        Instance.ShopType = shop;
        if (closeFirst) window.CloseAndGoTo(UIName.SHOP_UI);
        else window.GoTo(UIName.SHOP_UI);
    }

    protected override RadioButtonGroup PageTabs => radioBtnGroup;

    static TcpMessageManage Cache => TcpMessageManage.Instance;

    public static void SetBuyMoneySpr(UISprite sprite, int moneyType) => sprite.SetMoney((mMoneyType)moneyType);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        ShopObj.Active = achievemenItemObj.Active = shareShopItem.Active = buttonLabelPrefabs.Active = exMoneyPrefabs.Active = false;
        if (!Client.Platform.HasLongWords) return;
        foreach (var label in uprightLabels)
        {
            label.Owner.TurnWorld(new(0, 0, 270));
            if (Client.Platform < SalbAndroid) label.lineWidth = 0;
        }
        AmountLabels.MatchColours(DiamondLab, MoneyLab);
    }

    /// <summary>Also runs when another tab is chosen.</summary>
    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, BarDepth);
        SlideBtnUI.OpenFor(this, SlideDepth);
        ClearPages();
        achievenmentBtn.Active = AchievementShopTable.Instance.GetAchievementShop(m_ShopType) != null;
        shareShopBtn.Active = m_ShopType == ShopType.guild_shop;
        btnGrid.Reposition();
        ShowHeader();
        ClearDotOfNewGoods();
        OpenPage(CurrentPage.Normal);
        TcpSendBuf.Instance.ShopHomeRequest((int)m_ShopType, ShopRules.ListOnly);
        // Arena, tower and guild ask when their goals move; the boss shop's goals, level and stars, have no such window.
        if (m_ShopType == ShopType.boss_shop) TcpSendBuf.Instance.AchievementShopRequest((int)m_ShopType);
        ReportOpened();
    }

    public override void CloseWindow()
    {
        ClearPages();
        showrewardPanels.Clear();
        base.CloseWindow();
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
    }

    public override Action Remember()
    {
        var shop = m_ShopType;
        return () => m_ShopType = shop;
    }

    protected override void FixedStep()
    {
        StepRefreshButton();
        StepRenewal();
        StepBubble();
    }

    void OpenPage(CurrentPage page)
    {
        currentPage = page;
        normalShopPanel.Active = page == CurrentPage.Normal;
        achievementPanel.Active = page == CurrentPage.Achievement;
        shareShopPanel.Active = page == CurrentPage.Share;
        radioBtnGroup.SelectIndex(page switch { CurrentPage.Achievement => 1, CurrentPage.Share => 2, _ => 0 });
        HideBubble();
        InitShopLabel();
    }

    /// <summary>Nothing of the last shop may be bought from while the next one's list is on its way.</summary>
    void ClearPages()
    {
        CancelScheduled(nameof(SetShopList));
        foreach (var grid in (ReadOnlySpan<UIGrid>)[achievementGrid, shareShopGrid, exMoneyGridList]) grid.ClearActivedChild(setPool: false);
        foreach (var grid in (ReadOnlySpan<VirtualGrid>)[shopGrid, shopGrid2]) grid.Fill<PBShopItem>(ShopObj, [], static (_, _) => { });
        // An unfinished fade would hide the next list for good.
        foreach (var grid in (ReadOnlySpan<Component>)[shopGrid, shopGrid2, shareShopGrid]) AlphaTweenPlay(grid, 1, 1);
        shopHomeResponse = null;
        guildRandResponse = null;
        refreshTime = 0;
        isRefresh = waitRefresh = false;
        refreshCDTime = 0;
    }
}
