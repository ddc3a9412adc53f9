namespace Veloria.Client;

/// <summary>What the map of the Grim Castles and a chapter's screen share: their own counters, the shortcuts and the way back.</summary>
public abstract class GrimholdWindow<TSelf> : UIBase<TSelf> where TSelf : GrimholdWindow<TSelf>, new()
{
    const int HiddenBarDepth = -1800;

    public GrimholdCurrencyBar currencies = null!;

    protected abstract int SlideDepth { get; }

    protected static PressTable<TSelf> FrameButtons() => new PressTable<TSelf>()
        .On("CloseUI", static ui => ui.Leave())
        .On("AddDiamond", static _ => Client.CheckOrRechVIP(true))
        .On("AddMoney", static _ => Client.OpenQuickBuymoney(true))
        .On("AddTili", static _ => Client.OpenQuickBuyPower(true));

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, HiddenBarDepth);
        MainBtnUI.Opened?.CloseSelf();
        SlideBtnUI.OpenFor(this, SlideDepth);
        currencies.Open();
    }

    public override void SetPlayerInfo() => currencies.Refresh();

    void Leave()
    {
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        CloseAndBack();
    }
}
