namespace Veloria.Client;

public enum MoneyRewardState { M_FreeNum = 1, M_CDTime, M_FreeNumOver }

public enum GoldRewardState { G_Free = 1, G_CDTime }

// Free draws, their cooldowns, and what the others cost.
partial class RewardUI
{
    const int UntilMilestone = 1804;

    [FromLayout] SceneObject normalRedPoint = null!, luxuryRedPoint = null!;
    [FromLayout] SceneObject NormalFree = null!, NormalNeedExpend = null!, NormalFreeObj = null!, NormaFreeCDObj = null!;
    [FromLayout] SceneObject LuxuryFreeNumObj = null!, LuxuryFreeCDObj = null!, LuxuryFreeObj = null!;
    [FromLayout] SceneObject LuxuryOneDiomand = null!, LuxuryTenDiomand = null!, LuxuryOneScroll = null!, LuxutyTenScroll = null!;
    [FromLayout] UILabel LuxuryFreeLable = null!, popoLabel = null!, GoldTenRewardLab = null!, GainGoldLabNum = null!, GainMoneyLabNum = null!;

    PBBoxHomeResponse boxHome = new();
    MoneyRewardState mMoneyRewardState = MoneyRewardState.M_FreeNum;
    GoldRewardState mGoldRewardState = GoldRewardState.G_Free;

    /// <summary>Seconds until the next free draw.</summary>
    long MoneyCDtime, GoldCDtime;

    MoneyRewardState NormalState =>
        MoneyCDtime > 0 ? MoneyRewardState.M_CDTime : boxHome.com_chou_num < 1 ? MoneyRewardState.M_FreeNumOver : MoneyRewardState.M_FreeNum;

    GoldRewardState LuxuryState => GoldCDtime > 0 ? GoldRewardState.G_CDTime : GoldRewardState.G_Free;

    public void SetInitInfo()
    {
        boxHome = Client.TcpMessage.mBoxHome ?? new();
        SetMoneyInitInfo();
        SetGoldInitInfo();
        ShowProgress();
        CheckClaim();
    }

    void SetMoneyInitInfo()
    {
        SetMoneyRedCDTime(false);
        CheckMoyRedState(mMoneyRewardState = NormalState);
        GainMoneyLabNum.text = Digits(boxHome.com_chou_1_money);
    }

    void SetGoldInitInfo()
    {
        SetGoldRedCDTime(false);
        CheckMoyRedState(mGoldRewardState = LuxuryState);
        ShowDiamondPrices();
        SetEnlistCount();
    }

    void ShowDiamondPrices()
    {
        GainGoldLabNum.text = DiamondPriceText(1);
        GoldTenRewardLab.text = DiamondPriceText(10);
    }

    string DiamondPriceText(int count) => Cost.Of(Currencies.Diamonds, DiamondPrice(count)).Price();

    void SetEnlistCount()
    {
        var count = EnlistTable.Instance.GetCount(boxHome.first);
        popoLabel.text = EnlistTable.Instance.GetNextEnlistCount(count) is { } next ? Dialogs.Text(UntilMilestone, ("$", next.mCount - count)) + next.des : "";
    }

    public void SetMoneyRedCDTime(bool isZero)
    {
        if (isZero || boxHome.com_chou_num <= 0) MoneyCDtime = boxHome.com_chou_cd = 0;
        else MoneyCDtime = SecondsUntil(boxHome.com_chou_cd);
    }

    public void SetGoldRedCDTime(bool isZero)
    {
        if (isZero) GoldCDtime = boxHome.top_chou_cd = 0;
        else GoldCDtime = SecondsUntil(boxHome.top_chou_cd);
    }

    static long SecondsUntil(long end) => (end - Client.GetNowTime(false)) / 1000;

    void CheckMoyRedState(MoneyRewardState state)
    {
        NormalFree.Active = state == MoneyRewardState.M_FreeNum;
        NormalNeedExpend.Active = !NormalFree.Active;
        NormaFreeCDObj.Active = state == MoneyRewardState.M_CDTime;
        NormalFreeObj.Active = !NormaFreeCDObj.Active;
        if (NormalFreeObj.Active) NormalFreeObj.SetText("numlab", $"{boxHome.com_chou_num}/{boxHome.com_chou_num_max}");
        else NormaFreeCDObj.SetText("Timelab", UIManager.Instance.GetCountDownTime((int)MoneyCDtime));
        ShowLackOfPaper();
    }

    void CheckMoyRedState(GoldRewardState state)
    {
        var waits = LuxuryFreeCDObj.Active = state == GoldRewardState.G_CDTime;
        LuxuryFreeObj.Active = LuxuryFreeNumObj.Active = !waits;
        (LuxuryOneScroll.Active, LuxuryOneDiomand.Active) = (waits && LuxuryScrolls >= 1, waits && LuxuryScrolls < 1);
        (LuxutyTenScroll.Active, LuxuryTenDiomand.Active) = (LuxuryScrolls >= 10, LuxuryScrolls < 10);
        if (waits) LuxuryFreeLable.text = UIManager.Instance.GetHourCountDownTime((int)GoldCDtime);
    }

    // Only the panels follow the clock; the dots keep to the states of the last opening or draw.
    void CountDown()
    {
        if (MoneyCDtime > 0 && SecondsUntil(boxHome.com_chou_cd) is var normal && normal != MoneyCDtime)
        {
            SetMoneyRedCDTime(isZero: normal <= 0);
            CheckMoyRedState(NormalState);
        }
        if (GoldCDtime > 0 && SecondsUntil(boxHome.top_chou_cd) is var luxury && luxury != GoldCDtime)
        {
            SetGoldRedCDTime(isZero: luxury <= 0);
            CheckMoyRedState(LuxuryState);
        }
    }

    void CheckRedPoint()
    {
        normalRedPoint.Active = NormalScrolls >= 1 || mMoneyRewardState == MoneyRewardState.M_FreeNum;
        luxuryRedPoint.Active = LuxuryScrolls >= 1 || mGoldRewardState == GoldRewardState.G_Free;
        MarketUI.Existing?.enlistRedPoint.Active = normalRedPoint.Active || luxuryRedPoint.Active;
    }
}
