using System.Globalization;

namespace Veloria.Client;

/// <summary>The sale: goods at a discount, and gifts that open for everybody as the purchases add up.</summary>
public sealed class FavourableUI : WelfareWindow<FavourableUI>
{
    const int BarDepth = -700, SlideDepth = -900, MostPurchases = 99999, Keeper = 2821;

    [FromLayout] UILabel labelDaojuDown = null!, labelFuliDown = null!;
    [FromLayout] RadioButtonGroup radioGroup = null!;

    /// <summary>The two pages, each with its hour of renewal.</summary>
    [FromLayout] SceneObject daojuGo = null!, fuliGo = null!;

    /// <summary>Its children are the slots, "DiscountItem1" and so on.</summary>
    [FromLayout] UIGrid gridDiscountItem = null!;
    [FromLayout] UIGrid gridFuliBuyNumber = null!;
    [FromLayout] VirtualGrid gridFuli = null!;
    [FromLayout] SceneObject fuliRow = null!;
    [FromLayout] UISprite spriteFuliRedPoint = null!;
    [FromLayout] ShowModel keeper = null!;

    /// <summary>The gifts have been shown since the window was opened; a claim leaves the list where it is.</summary>
    bool hasGifts;

    /// <summary>What the purchase or claim under way gives.</summary>
    IReadOnlyList<ActiveTaskReward> items = [];

    static readonly PressTable<FavourableUI> releases = new PressTable<FavourableUI>()
        .On("CloseUI", static ui => ui.CloseWithSlideBar())
        .On("helpBtn", static _ => HelpUI.Show(HelpType.Favourate))
        .On("TabDiscount", static ui => ui.TabSelect(0))
        .On("TabFuli", static ui => ui.TabSelect(1))
        .On("BtnGet", static (_, button) => button.GetAbove<FuliItem>()!.Claim());

    public override bool EventIsOver => !Client.FavourableIsOpen;

    protected override RadioButtonGroup PageTabs => radioGroup;

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        if (!Client.Platform.HasLongWords) return;
        foreach (var caption in radioGroup.Owner.AllBelow<UILabel>(inactive: true))
        {
            caption.Owner.Rotation = new(0, 0, 270);
            caption.lineWidth = 0;
        }
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, BarDepth);
        SlideBtnUI.OpenFor(this, SlideDepth);
        keeper.AddShowModel(Keeper, "RoleUI/", 0);
        // Until the answer comes: what was drawn last may be another day's.
        gridDiscountItem.Owner.Active = hasGifts = false;
        TabSelect(0);
        requestGoodsHome();
    }

    public override void SetPlayerInfo()
    {
        foreach (var slot in gridDiscountItem.Owner.Children) slot.Get<DiscountItem>()!.ShowWhetherPayable();
    }

    public void requestGoodsHome() => TcpSendBuf.Instance.FavourableHomeRequest();

    public void TabSelect(int index)
    {
        radioGroup.SelectIndex(index);
        daojuGo.Active = index == 0;
        fuliGo.Active = index != 0;
    }

    public void GoodsHomeResponse(PBFavourableHomeResponse home)
    {
        // A question about goods that may be gone.
        if (UIManager.Instance.isOpenWindow(UIName.MESSAGE_BOX_UI))
        {
            UIManager.Instance.CloseUI(UIName.MESSAGE_BOX_UI);
            Dialogs.Tip(Texts.OffersChanged);
        }
        InitializeAll(home);
    }

    /// <summary>Sends a purchase or a claim and keeps what it gives for the answer.</summary>
    internal void Ask(IReadOnlyList<ActiveTaskReward> gains, Action<TcpSendBuf> send)
    {
        items = gains;
        Dialogs.Ask(send);
    }

    public void ShowSuccess()
    {
        requestGoodsHome();
        if (isOpen) ShowGain(items);
    }

    void InitializeAll(PBFavourableHomeResponse home)
    {
        gridDiscountItem.Owner.Active = true;
        foreach (var (index, slot) in gridDiscountItem.Owner.Children.Index())
        {
            var goods = home.goods.Find(goods => goods.grid == index + 1);
            slot.Active = goods != null && slot.Get<DiscountItem>()!.Init(goods, goods.grid);
            if (!slot.Active) Log.Error($"The sale has no known goods for slot {index + 1}.");
        }
        labelDaojuDown.text = $"{home.goodsRefresh:00}:00";
        labelFuliDown.text = $"{home.welfareReset:00}:00";
        var purchases = Math.Clamp(home.buyNum, 0, MostPurchases).ToString("00000", CultureInfo.InvariantCulture);
        foreach (var (cell, digit) in gridFuliBuyNumber.Owner.Children.Zip(purchases)) cell.SetText("digit", digit.ToString());
        spriteFuliRedPoint.Enabled = Cache.discountGiftWaits;
        gridFuli.Fill(fuliRow, [.. home.info.OrderBy(static gift => (gift.value == RowStatus.Claimed, gift.key))],
            static (row, gift) => row.Get<FuliItem>()!.Init(gift.key, gift.value), static gift => $"FuliItem{gift.key}", toStart: !hasGifts);
        hasGifts = true;
    }
}
