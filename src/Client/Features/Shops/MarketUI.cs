namespace Veloria.Client;

public enum MarketType { Reward, Market, VipReward, Recharge }

/// <summary>The market square. Two of its pages are its own; the draws and the diamond shop are windows that lie over it.</summary>
public sealed partial class MarketUI : UIBase<MarketUI>
{
    const int BarDepth = -700, SlideDepth = -900;

    public SceneObject enlistRedPoint = null!, vipGiftRedPoint = null!;
    [FromLayout] SceneObject marketObj = null!, vipGiftPanel = null!;
    [FromLayout] RadioButtonGroup tagBtnGroup = null!;
    [FromLayout] ShopStall stall = null!;

    [Fresh] public MarketType currentPage;

    /// <summary>The ware for which the player comes; 0 for none.</summary>
    [Fresh] public int SoughtWare;

    readonly RewardStrips showrewardPanels = new();

    static readonly PressTable<MarketUI> releases = new PressTable<MarketUI>()
        .On("lotteryBtn", static ui => ui.OpenRightPage(MarketType.Reward))
        .On("marketBtn", static ui => ui.OpenRightPage(MarketType.Market))
        .On("vipRewardBtn", static ui => ui.OpenRightPage(MarketType.VipReward))
        .On("rechargeBtn", static ui => ui.OpenRightPage(MarketType.Recharge))
        .On("CloseUI", static ui => ui.Leave())
        .On("goRechargeBtn", static ui => Confirm(Texts.VipTooLowOffer, () => ui.OpenRightPage(MarketType.Recharge)))
        .OnPrefix("buyGoodsBtn", static (ui, key) => ui.BuyGoods(key))
        .OnPrefix("ShopObj/", static (_, _) => Dialogs.ReleaseTips())
        .OnPrefix("buyGiftBtn", static (_, level) => BuyGift(level));

    static readonly PressTable<MarketUI> presses = new PressTable<MarketUI>()
        .OnPrefix<int>("ShopObj/", static (ui, key, cell) => GoodsCell.ShowTip(ui.ShopItemDic[key].iid, cell));

    /// <summary>The page that is shown, or that the next opening shows.</summary>
    public MarketType CurrentPage { get => currentPage; set => currentPage = value; }

    static TcpMessageManage Cache => TcpMessageManage.Instance;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        ShowPlayerBar(true);
        SlideBtnUI.OpenFor(this, SlideDepth);
        ShopObj.Active = vipGiftItemObj.Active = false;
        stall.Show(ShopType.market_shop);
        OpenRightPage(currentPage);
        vipGiftRedPoint.Active = Client.HasVipGift;
        enlistRedPoint.Active = Client.HasFreeDraw;
    }

    public void OpenRightPage(MarketType type)
    {
        var windows = UIManager.Instance;
        tagBtnGroup.SelectIndex((int)type);
        currentPage = type;
        marketObj.Active = type == MarketType.Market;
        vipGiftPanel.Active = type == MarketType.VipReward;
        ClosePageWindows();
        // The draws bring a scene and amounts of their own.
        var drawing = type == MarketType.Reward;
        stall.booth.Active = !drawing;
        if (type != MarketType.Recharge) ShowPlayerBar(!drawing);
        switch (type)
        {
            case MarketType.Reward: windows.OpenUI(UIName.REWARD_UI); break;
            case MarketType.Market:
                ShowGoods();
                ShopGrid.Reveal(0);
                GoodsCell.Reveal(ShopGrid, ShopItemDic, ref SoughtWare);
                break;
            case MarketType.VipReward:
                ShowGifts();
                vipGiftDragPanel.ResetPosition();
                break;
            case MarketType.Recharge: RechargeUI.Open(); break;
        }
    }

    public override void CloseWindow()
    {
        base.CloseWindow();
        showrewardPanels.Clear();
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        ClosePageWindows();
    }

    public override Action Remember()
    {
        var page = currentPage;
        return () => currentPage = page;
    }

    void Leave()
    {
        CloseSelf();
        // The home screen takes the player bar back, which a page may have hidden; a window to go back to opens over it.
        if (MainBtnUI.Opened != null) UIManager.Instance.OpenUI(UIName.MAIN_BTN_UI);
        RecordUIManager.OpenRecord(Name);
    }

    static void ClosePageWindows()
    {
        var windows = UIManager.Instance;
        foreach (var page in (ReadOnlySpan<string>)[UIName.REWARD_UI, UIName.RECHARGE_UI])
            if (windows.isOpenWindow(page)) windows.CloseUI(page);
    }

    static void ShowPlayerBar(bool show) => Client.IsShowPlayerInfoUI(show, PlayerType.P_MoyDiTi, BarDepth);

    static void Confirm(int question, Action ok) =>
        MessageBoxManager.Instance.OpenMessageBox(Dialogs.Text(question), MessageBoxType.MessageBox_SystemOkNO, yes => { if (yes) ok(); });
}
