using System.Numerics;

namespace Veloria.Client;

/// <summary>The diamond shop and the VIP levels that its purchases earn: a page of the market, or a dialog over the window that led here.</summary>
public sealed partial class RechargeUI : UIBase<RechargeUI>
{
    const int BarDepth = -700;

    [FromLayout] SceneObject RechargeObj = null!, PrivilObj = null!, playMoney = null!;

    /// <summary>The dimming and the close button, which the market has of its own.</summary>
    [FromLayout] SceneObject standalone = null!;
    [FromLayout] AudioSource paidSound = null!;

    /// <summary>Beside the market's stall, or in the middle of the screen and over any window that leads here.</summary>
    [FromLayout] Vector3 placeInMarket = new(0, 0, -680), placeAlone = new(-132, 46, -1560);

    static readonly PressTable<RechargeUI> releases = new PressTable<RechargeUI>()
        .On("CloseBtn", static ui =>
        {
            PVPUI.Existing?.mPVPUIOpenState = PVPUIOpenState.PVP_OpenNormal;
            ui.CloseSelf();
        })
        .OnMade("WebRecharge", static _ => Client.qelModule?.buyWebProduct(OrderTexts.GetWebSDKJsonString()))
        .OnDealPrefix("Recharge_", static (ui, id) => ui.PressRow(id))
        .On("RechargeBtn", static ui => ui.SetRechargeInfo(true))
        .On("PriBtn", static ui => ui.SetPriInfo(Client.PlayerInfo.vip))
        .On("LeftBtn", static ui => ui.SetPriInfo(ui.NowVipLevel - 1))
        .On("RightBtn", static ui => ui.SetPriInfo(ui.NowVipLevel + 1))
        .On("gotoGift", static _ => OpenGifts())
        .On("serviceBtn", static _ => UIManager.Instance.OpenUI(UIName.VIP_UI));

    /// <summary>It lies over another window instead of being a page of the market.</summary>
    public bool IsDialog => standalone.Active;

    static TcpMessageManage Cache => TcpMessageManage.Instance;

    /// <summary>Opens it at once, so that the caller can choose the page: a window that isn't made yet would open later.</summary>
    public static void Open() => UIManager.Instance.OpenUI(Instance.Name);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        var isPage = MarketUI.Opened?.CurrentPage == MarketType.Recharge;
        standalone.Active = !isPage;
        Owner.Position = standalone.Active ? placeAlone : placeInMarket;
        playMoney.Active = Client.IsPlayMoney;
        // Elsewhere the bar would stay behind, over the amounts of the window that led here.
        if (isPage)
        {
            Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, BarDepth);
            // Opened from the bar, it would hide the page to which it has led.
            QuickBuyUI.Opened?.CloseSelf();
        }
        PrivilObj.Active = false;
        SetMonthCardStatusDic();
        RechargeDrag.ResetPosition();
        SetRechargeUpInfo();
        UIManager.Instance.OpenUI(UIName.MAIN_UI);
        monthCardId = 0;
        RechargeDrag.CloseScrollBar();
    }

    /// <summary>The list of packs follows, with an answer of its own.</summary>
    public void ShowPayment()
    {
        paidSound.Play();
        SetRechargeUpInfo();
    }

    public void RefreshRechargeInfo()
    {
        RenewPacks();
        SetRechargeUpInfo();
    }

    static void OpenGifts()
    {
        QuickBuyUI.Opened?.CloseSelf();
        MarketUI.Instance.OpenRightPage(MarketType.VipReward);
    }
}
