namespace Veloria.Client;

/// <summary>A card that pays diamonds every day.</summary>
public sealed class MonthCard : Component
{
    const int DaysLeft = 501, ForGood = 5021, AtOnce = 5030, EveryDay = 5031, NotBought = 5032;
    const float NevaTitle = 24;

    public UILabel l_title = null!, l_getReward = null!, l_getDailyReward = null!, l_tipsLastDay = null!;
    public ClaimButtons buttons = null!;

    /// <param name="type">A <see cref="CardStatus"/>.</param>
    public void InitMonthCard(RechargeInfo info, int type)
    {
        Show(info, type);
        if (RowTexts.Edition.IsNeva) l_title.Owner.Scale = new(NevaTitle);
        var card = TcpMessageManage.Instance.mRechargeHome?.timeCards.Find(card => card.card == info.mID);
        l_tipsLastDay.text = type == (int)CardStatus.NotHeld ? Dialogs.Text(NotBought)
            : Dialogs.Text(DaysLeft, ("Day", card == null ? 0 : UIManager.Instance.CheckDayNum(card.end, isFuture: true)));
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
