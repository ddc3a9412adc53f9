using static Veloria.Protocol.S2CProtocol;
using static Veloria.Tables.ActivityType;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    const int EnjoyReward = 5019;

    /// <summary>The hub, while the sign-in window doesn't lie over it.</summary>
    static ActiveUI3? HubInFront => UIManager.Instance.isOpenWindow(UIName.SIGN_UI) ? null : ActiveUI3.Opened;

    [Receives(S2C_ActivityLResponse)]
    void ReceiveActivityLReponse(byte[] content)
    {
        var reply = Program.GetInfo<PBActivityLResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        var hub = ActiveUI3.Instance;
        (Cache.mActivityList, hub.helpId) = (reply.info, reply.help);
        ActiveUI3.ClearIds();
        hub.SetActivityIdByType(reply.info);
        if (MainBtnUI.Existing is { } home)
        {
            home.CheckActiveRedPoint();
            home.CheckWelfareRedPoint();
            home.CheckSpecialActiveRedPoint();
            home.CheckHalfMonthActive();
            home.CheckLuckyCharge(hub.satus);
        }
        if (hub.isOpen) hub.WhenOpenWindow();
        HalfMonthActiveUI.Opened?.ActivityLResponse();
        DungeonInfoUI.Opened?.ShowPay();
    }

    [Receives(S2C_ActivityTResponse)]
    void ReceiveActivityTResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBActivityTResponse>(content);
        var hub = ActiveUI3.Instance;
        // The home screen asks for these two by itself: their answers end nobody else's waiting.
        var isWanted = hub.isOpen ? reply.aid == hub.WantedAid : reply.aid != hub.OnlineReward_aid && reply.aid != ActiveUI3.LuckyCharge_aid;
        if (isWanted || reply.result != "") CloseWaiting();
        if (IsRefused(reply.result)) return;

        if (reply.aid == hub.OnlineReward_aid) hub.DealOnlineRewardActivityInfo(reply.info);
        else if (isWanted) Cache.mActivityInfo = reply.info;
        MainBtnUI.Opened?.CheckActiveRedPoint();
        if (reply.aid == hub.MonthCard_aid)
        {
            Cache.mMonthCardInfo = reply.info;
            RechargeUI.Opened?.SetMonthCardStatusDic();
        }
        var sign = SignUI.Opened;
        if (isWanted) HubInFront?.ReceiveActivityInfo();
        if (isWanted && reply.aid == hub.Sign_aid) sign?.ReceivePages();
        HalfMonthActiveUI.Opened?.ReceiveActivityTResponse(reply);
        if (reply is { aid: ActiveUI3.LuckyCharge_aid, info: [var page, ..] })
        {
            (hub.satus, hub.slotMachine.canExit) = (page.satus, true);
            MainBtnUI.Existing?.CheckLuckyCharge(page.satus);
        }
    }

    [Receives(S2C_ActivityGetResponse)]
    void ReceiveActivityGetResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBActivityGetResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        MainBtnUI.Opened?.CheckActiveRedPoint();
        RechargeUI.Opened?.GetMonthCard();
        HubInFront?.AfterGetReward(reply.num);
        HalfMonthActiveUI.Opened?.AfterGetReward();
        SignUI.Opened?.AfterGetReward();
    }

    [Receives(S2C_ActivityVipWeekBuyResponse)]
    void ReceiveActivityVipWeekBuyResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBActivityVipWeekBuyResponse>(content);
        if (EndsWaiting(reply.result)) ActiveUI3.Opened?.AfterBuyWeekGift(reply.num);
    }

    [Receives(S2C_ABuyFundResponse)]
    void ReceiveABuyFundResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBABuyFundResponse>(content);
        if (!EndsWaiting(reply.result)) return;
        Cache.mABuyFundResponse = reply;
        ActiveUI3.Opened?.AfterBuyWelfare();
        ActiveUI3.Opened?.AskForPages();
    }

    [Receives(S2C_ActivityOnlineRewardResponse)]
    void ReceiveOnlineRewardResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBActivityOnlineGetResponse>(content);
        if (EndsWaiting(reply.result)) ActiveUI3.Instance.AfterGetOnlineReward(reply);
        else TcpSendBuf.Instance.ActivityTRequest(ActiveUI3.Instance.OnlineReward_aid); // the countdown was wrong
        MainBtnUI.Opened?.CheckActiveRedPoint();
    }

    [Receives(S2C_GiftCodeResponse)]
    void ReceiveGiftCodeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBGiftCodeResponse>(content);
        if (EndsWaiting(reply.result)) ActiveUI3.Opened?.ReceiveGiftReward(reply);
    }

    [Receives(S2C_LuckySinglePayResponse)]
    void ReceiveLuckySinglePayResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBLuckySinglePayResponse>(content);
        if (EndsWaiting(reply.result)) ActiveUI3.Instance.luckyChargeResponse(reply);
    }

    [Receives(S2C_VowResponse)]
    void ReceiveVowResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBVowResponse>(content);
        if (EndsWaiting(reply.result)) ActiveUI3.Opened?.ReseiveVowResponse(reply);
    }

    [Receives(S2C_VowBoxResponse)]
    void ReceiveVowBoxResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBVowBoxResponse>(content);
        if (EndsWaiting(reply.result)) ActiveUI3.Opened?.ReceiveVowBoxResponse(reply);
    }

    [Receives(S2C_VowLogsResponse)]
    void ReceiveVowLogsResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBVowLogsResponse>(content);
        if (EndsWaiting(reply.result)) ActiveUI3.Opened?.SetRewardDetail(reply);
    }

    /// <summary>Closes the waiting box; false after a refusal.</summary>
    static bool EndsWaiting(string result)
    {
        CloseWaiting();
        return !IsRefused(result);
    }

    // --- answers of older servers ---

    [Receives(S2C_ActivityListResponse)]
    void ReceiveActivityListResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBActivityListResponse>(content);
        if (IsRefused(reply.result)) return;
        Cache.mActivityListHome = reply;
        if (ActiveUI3.Opened is { currentActivityInfo.type: (int)TYPE_POWERGET } meal) meal.OnOpenPowerGetPanel();
        if (ActiveUI3.Opened is { currentActivityInfo.type: (int)TYPE_LOGINREWARD } login) login.OnOpenLoginRewardPanel();
    }

    [Receives(S2C_ActivityAwardResponse)]
    void ReceiveActivityAwardResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBActivityAwardResponse>(content);
        if (!EndsWaiting(reply.result)) return;
        Cache.mActivityAward = reply;
        if (ActiveUI3.Opened is { currentActivityInfo.type: (int)TYPE_POWERGET } meal) meal.powerGetReward_Btn.Show(RowStatus.Claimed);
        if (ActiveUI3.Opened is { currentActivityInfo.type: (int)TYPE_LOGINREWARD } hub
            && LoginRewardInfoTable.Instance.GetLoginRewardInfo(hub.clickRewardID) is { mGetType: 0 or 1 } day)
        {
            if (day.mGetType == 1) UIManager.Instance.CloseUI("ShowRewardUI");
            else ActiveUI3.ShowRewardPopup(hub.CurrentClaim.Rewards);
            hub.CurrentClaim.ShowHeroGetEffect();
        }
        Dialogs.Tip(EnjoyReward);
    }

    [Receives(S2C_ActivityDiamondRewardResponse)]
    void ReceiveDiamondRewardResponse(byte[] content)
    {
        if (EndsWaiting(Program.GetInfo<PBActivityDiamondRewardResponse>(content).result)) ActiveUI3.Opened?.PlayBallLightOrNot(true);
        else ActiveUI3.Opened?.AfterGetDiamondReward();
    }
}
