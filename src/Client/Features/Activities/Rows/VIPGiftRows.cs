namespace Veloria.Client;

/// <summary>The daily gift of a VIP level.</summary>
public sealed class VIPDailyItemInfo : Component
{
    const int VipLevel = 5070;

    [FromLayout] UILabel l_tips = null!;
    [FromLayout] RewardLine g_RewardList = null!;
    [FromLayout] ClaimButtons buttons = null!;

    public VIPDailyInfo? CurrentInfo { get; private set; }

    public void InitVIPDailyItem(VIPDailyInfo info, int type)
    {
        CurrentInfo = info;
        l_tips.text = Dialogs.Text(VipLevel, ("#", info.mVIPLevel));
        g_RewardList.Show(info.mRewardList, "vipDaily", taken: type == RowStatus.Claimed);
        buttons.NameClaim("VIPDaily", info.mVIPLevel);
        buttons.NameGo("RechargeBtn");
        ChangeButtonStyle(type);
    }

    public void ChangeButtonStyle(int type) => buttons.Show(type);
}

/// <summary>A gift that can be bought a few times a week.</summary>
public sealed class VIPNewWeekGiftItemInfo : Component
{
    const int NeedsVip = 5040;

    static readonly Color affordable = new(0, 1, 0), tooDear = new(1, 0, 0);

    [FromLayout] UILabel l_giftName = null!, l_Discount = null!, l_price = null!;
    public UILabel l_buyNum = null!;
    [FromLayout] RewardLine g_giftList = null!;
    public ClaimButtons buttons = null!;

    int leftTimes, price;

    /// <param name="type">0 not at this VIP level, 1 on sale, 2 sold out.</param>
    public void InitVIPWeekNewItem(VIPNewWeekInfo info, int type, int leftTimes)
    {
        l_giftName.text = info.giftName;
        l_Discount.text = RowTexts.Discount(info.discount, inPercent: RowTexts.Edition.IsSalb);
        price = info.price;
        l_price.text = Digits(price);
        ShowWhetherPayable();
        ShowLeft(leftTimes);
        g_giftList.Show(info.mRewardList, "week");
        buttons.NameClaim("VIPWeek", info.mId);
        buttons.Show(type);
        if (type == RowStatus.Pending) buttons.markLabel.text = Dialogs.Text(NeedsVip, ("#", info.openLevel));
    }

    public void ShowWhetherPayable() => l_price.color = ActiveUI3.HasDiamonds(price) ? affordable : tooDear;

    /// <summary>Counts one pack before the new page has come.</summary>
    public void buyOneTime()
    {
        ShowLeft(leftTimes - 1);
        if (leftTimes < 1) buttons.Show(RowStatus.Claimed);
    }

    void ShowLeft(int left) => l_buyNum.text = Dialogs.Text(RowTexts.Left) + Digits(leftTimes = left);
}
