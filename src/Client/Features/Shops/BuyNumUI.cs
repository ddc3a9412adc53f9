namespace Veloria.Client;

/// <summary>Sells further attempts at an activity. The activity's window takes the answer, and closes or renews the dialog.</summary>
public sealed class BuyNumUI : CountDialog<BuyNumUI>
{
    const int UsualTitle = 2362, BuyCaption = 2406, CancelCaption = 2407, Days = 1345;

    [FromLayout] UILabel titleTipLab = null!, curNumLab = null!, costNumLab = null!, secondTipLab = null!, thirdTipLab = null!;
    [FromLayout] UILabel okTipLab = null!, cancleTipLab = null!;
    [FromLayout] UISprite costNumIco = null!;
    [FromLayout] MobUIClickButton okBtn = null!;

    NumUIType UItype;
    int MaxNum, MinNum = 1, curNum;
    [Fresh] public int curCostNum;

    /// <summary>The purchases of a day at the VIP level that the dialog knows of.</summary>
    int perDay;

    static readonly PressTable<BuyNumUI> presses = CountPresses("up", "down");

    static readonly PressTable<BuyNumUI> releases = CountReleases("up", "down", ok: static ui => ui.Buy())
        .On("cancleBtn", static ui => ui.CloseSelf());

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    /// <param name="lastNum">The purchases left today.</param>
    public void OpenUIByType(NumUIType type, int buyNum, int lastNum)
    {
        UIManager.Instance.OpenUI(Name);
        if (!Enum.IsDefined(type)) return;
        UItype = type;
        SetTitleLab("");
        SetSecondTip("");
        if (type != NumUIType.DragronUI) SetThirdTip("");
        SetCostIco("DW-zuanshi");
        SetBtnTip("", "");
        Offer(buyNum, lastNum);
    }

    /// <summary>A new VIP level allows more purchases.</summary>
    public override void SetPlayerInfo()
    {
        if (PerDay != perDay) Offer(Math.Max(curNum, 1), MaxNum + PerDay - perDay);
    }

    int PerDay => AttemptPrices.PerDay(UItype, Client.PlayerInfo.vip);

    void Offer(int count, int left)
    {
        perDay = PerDay;
        SetMaxMinNum(left, 1);
        SetCostNum(Math.Min(count, Math.Max(left, 0)), left);
        okBtn.ShowObstacle(left < 1 ? Dialogs.Text(Texts.NoMorePurchases) : "");
    }

    public void SetTitleLab(string? tip) => titleTipLab.text = Dialogs.TextOr(tip ?? "", UsualTitle);

    public void SetSecondTip(string tip) => secondTipLab.text = tip;

    public void SetThirdTip(string tip) => thirdTipLab.text = tip;

    public void SetCostIco(string ico) => costNumIco.spriteName = ico;

    public void SetBtnTip(string okTip, string cancleTip) =>
        (okTipLab.text, cancleTipLab.text) = (Dialogs.TextOr(okTip, BuyCaption), Dialogs.TextOr(cancleTip, CancelCaption));

    public void SetMaxMinNum(int max, int min) => (MaxNum, MinNum) = (max, min);

    public void SetCostNum(int buyNum, int lastNum)
    {
        curNum = buyNum;
        curCostNum = CaculateBuyTaskCountCost(buyNum, lastNum);
        curNumLab.text = Digits(curNum);
        costNumLab.text = Digits(curCostNum);
        if (lastNum >= 0) SetSecondTip(Dialogs.Text(Texts.MayBuyMore, ("$", lastNum)));
    }

    public int CaculateBuyTaskCountCost(int buyNum, int lastNum) =>
        AttemptPrices.Total(UItype, Client.PlayerInfo.vip, buyNum, lastNum);

    /// <summary>The time until a moment of the server's clock.</summary>
    public static string CaculateTimeCountDown(long time, bool needDayTime)
    {
        var seconds = Client.SecondsUntil(time);
        if (!needDayTime) return UIManager.Instance.GetHourCountDownTime(seconds);
        return seconds < 0 ? $"0{Dialogs.Text(Days)}00:00:00" : UIManager.Instance.GetCountDownTime(seconds, "d/HH:mm:ss");
    }

    public override void SetCount(int delta)
    {
        if (delta > 0 && curNum + delta > MaxNum) StopAt(Dialogs.Text(Texts.NoMorePurchases));
        else if (delta < 0 && curNum <= MinNum) StopAt(Dialogs.Text(Texts.Least));
        SetCostNum(Math.Min(Math.Max(curNum + delta, MinNum), MaxNum), MaxNum);
    }

    void Buy()
    {
        if (curNum < 1 || curNum > MaxNum)
        {
            Dialogs.Tip(Texts.NoMorePurchases);
            return;
        }
        if (!Client.CostDiamondValidate(curCostNum)) return;
        Dialogs.Ask(server =>
        {
            switch (UItype)
            {
                case NumUIType.COSPointUI: server.ReqBuyNum(ContestRules.PointPurchase, curNum); break;
                case NumUIType.COSWarUI: server.ReqBuyNum(ContestRules.WarPurchase, curNum); break;
                case NumUIType.DragronUI: server.DragonBuyCountRequest(curNum); break;
                case NumUIType.GuildUI:
                    GuildTaskUI2.Existing?.isSendBuyZeroNumMsg = false;
                    server.GuildTaskCountRequest(curNum);
                    break;
            }
        });
    }
}
