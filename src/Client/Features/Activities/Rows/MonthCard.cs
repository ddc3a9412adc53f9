namespace Veloria.Client;

/// <summary>A card that pays diamonds every day.</summary>
public sealed class MonthCard : Component
{
    const int DaysLeft = 501, LastHours = 38000, ForGood = 5021, AtOnce = 5030, EveryDay = 5031, NotBought = 5032;
    const float NevaTitle = 24;

    public UILabel l_title = null!;
    [FromLayout] UILabel l_getReward = null!, l_getDailyReward = null!, l_tipsLastDay = null!;
    [FromLayout] ClaimButtons buttons = null!;

    /// <param name="type">A <see cref="CardStatus"/>.</param>
    public void InitMonthCard(RechargeInfo info, int type)
    {
        Show(info, type);
        if (RowTexts.Edition.IsNeva) l_title.Owner.Scale = new(NevaTitle);
        var card = TcpMessageManage.Instance.mRechargeHome?.timeCards.Find(card => card.card == info.mID);
        l_tipsLastDay.text = type == (int)CardStatus.NotHeld ? Dialogs.Text(NotBought)
            : TimeLeft(card?.end ?? 0);
    }

    /// <summary>In whole days. A card that still pays is never said to have none.</summary>
    public static string TimeLeft(long end)
    {
        var days = Math.Max(UIManager.Instance.CheckDayNum(end, isFuture: true), 0);
        return days == 0 && end > GameClient.Instance.GetSynNowTime() ? Dialogs.Text(LastHours) : Dialogs.Text(DaysLeft, ("Day", days));
    }

    public void InitForeverCardInfo(RechargeInfo info, int type)
    {
        Show(info, type);
        l_tipsLastDay.text = Dialogs.Text(ForGood);
    }

    void Show(RechargeInfo info, int status)
    {
        l_title.text = info.mRechargeName;
        l_getReward.text = Dialogs.Text(AtOnce, ("#", info.mBasicReward));
        l_getDailyReward.text = Dialogs.Text(EveryDay, ("#", info.mDailyReward));
        buttons.NameClaim("monthCard", info.mID);
        buttons.NameGo("RechargeBtn");
        buttons.Show(status);
    }
}
