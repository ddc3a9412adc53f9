namespace Veloria.Client;

/// <summary>A ware of an exchange: what it takes, what it gives, how often.</summary>
public sealed class ExChangeItemInfo : Component
{
    const int Give = 5063, Get = 5064;

    [FromLayout] UILabel l_use = null!, l_exchangeTo = null!, l_lastNum = null!;
    public UILabel discount_tips = null!;
    [FromLayout] RewardLine g_leftGrid = null!, g_rightGrid = null!;
    [FromLayout] SceneObject b_cannotExchangeBtn = null!, b_exchangeBtn = null!;
    [FromLayout] SceneObject? b_outtimeBtn;

    public PBActivityAward CurrentInfo { get; private set; } = new();

    /// <summary>Exchanges left.</summary>
    public int LastTime { get; private set; }

    /// <summary>The server would grant one now.</summary>
    public bool CanExchange => b_exchangeBtn.Active && ActivityClaim.CanPay(CurrentInfo);

    /// <param name="type">A <see cref="RowStatus"/>.</param>
    public void InitExChangeItemInfo(PBActivityAward info, int lastTime, int type)
    {
        CurrentInfo = info;
        g_leftGrid.Show(info.costs, "exchange");
        var gains = g_rightGrid.Show(info.gains, "exchange", taken: type == RowStatus.Claimed);
        l_use.text = Dialogs.Text(Give);
        l_exchangeTo.text = Dialogs.Text(Get) + (info.extint == 1 ? RowTexts.ChooseOne(gains) : "");
        discount_tips.text = RowTexts.Discount(info.discount);
        b_exchangeBtn.Name = $"{ClaimName.Prefix}exchange_{info.id}";
        ShowLeft(lastTime);
        ShowButtons(type);
        ShowWhetherPayable();
    }

    /// <param name="dim">Darkens the items that the player has too few of.</param>
    public void InitSpecialExchangePanel(PBActivityAward info, int lastTime, int type, bool dim)
    {
        InitExChangeItemInfo(info, lastTime, type);
        if (dim) DimShortCosts();
    }

    public void DimShortCosts()
    {
        foreach (var (cost, cell) in CurrentInfo.costs.Where(static cost => cost.type != -1).Zip(g_leftGrid.Owner.Children))
            cell.GetBelow<ItemBase>()?.SetIconGray(ActivityClaim.CostOf(cost) is { IsShort: true });
    }

    /// <summary>Gold can be bought while wares are shown.</summary>
    public static void ShowWhetherPayable(UIBase window)
    {
        foreach (var ware in window.Owner.AllBelow<ExChangeItemInfo>()) ware.ShowWhetherPayable();
    }

    void ShowWhetherPayable() => b_exchangeBtn.GetBelow<MobUIClickButton>(inactive: true)!
        .ShowObstacle(ActivityClaim.CanPay(CurrentInfo) ? "" : Dialogs.Text(Texts.NotEnough));

    /// <summary>Updates the row after the server has granted some exchanges.</summary>
    public void ChangeButtonStyle(int num)
    {
        ShowLeft(LastTime - num);
        if (LastTime < 1) ShowButtons(RowStatus.Claimed);
        // What was paid may lack for other wares, too.
        foreach (var ware in Owner.Parent!.AllBelow<ExChangeItemInfo>()) ware.ShowWhetherPayable();
    }

    void ShowLeft(int left) => l_lastNum.text = $"{Dialogs.Text(RowTexts.Left)}{LastTime = left}/{CurrentInfo.extstr}";

    void ShowButtons(int status)
    {
        if (status is < RowStatus.Pending or > RowStatus.TimeOver) return;
        b_cannotExchangeBtn.Active = status is RowStatus.Pending or RowStatus.Claimed;
        b_exchangeBtn.Active = status == RowStatus.Claimable;
        b_outtimeBtn?.Active = status == RowStatus.TimeOver;
    }
}
