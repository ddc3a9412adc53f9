using static Veloria.Tables.ActivityType;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    const int EnjoyReward = 5019;

    /// <summary>The hub, while the sign-in window doesn't lie over it.</summary>
    static ActiveUI3? HubInFront => UIManager.Instance.isOpenWindow(UIName.SIGN_UI) ? null : ActiveUI3.Opened;

    [Receives]
    void ReceiveActivityLReponse(PBActivityLResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        var hub = ActiveUI3.Instance;
        Cache.mActivityList = reply.info;
        hub.helpId = reply.help;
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

    [Receives]
    void ReceiveActivityTResponse(PBActivityTResponse reply)
    {
        var hub = ActiveUI3.Instance;
        // The home screen requests these two activities in the background, so their answers must not close a waiting box.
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
            hub.satus = page.satus;
            hub.slotMachine.canExit = true;
            MainBtnUI.Existing?.CheckLuckyCharge(page.satus);
        }
    }

    [Receives]
    void ReceiveActivityGetResponse(PBActivityGetResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        MainBtnUI.Opened?.CheckActiveRedPoint();
        // The diamond shop may lie over a window that has claims of its own.
        if (RechargeUI.Opened is { } shop)
        {
            shop.GetMonthCard();
            // It shows the same cards, with claims of its own.
            if (ActiveUI3.Opened is { } hub && hub.WantedAid == hub.MonthCard_aid) hub.AskForPages();
            return;
        }
        HubInFront?.AfterGetReward(reply.num);
        HalfMonthActiveUI.Opened?.AfterGetReward();
        SignUI.Opened?.AfterGetReward();
    }

    [Receives]
    void ReceiveActivityVipWeekBuyResponse(PBActivityVipWeekBuyResponse reply)
    {
        if (EndsWaiting(reply.result)) ActiveUI3.Opened?.AfterBuyWeekGift(reply.num);
    }

    [Receives]
    void ReceiveABuyFundResponse(PBABuyFundResponse reply)
    {
        if (!EndsWaiting(reply.result)) return;
        Cache.mABuyFundResponse = reply;
        ActiveUI3.Opened?.AfterBuyWelfare();
        ActiveUI3.Opened?.AskForPages();
    }

    [Receives]
    void ReceiveOnlineRewardResponse(PBActivityOnlineGetResponse reply)
    {
        if (EndsWaiting(reply.result)) ActiveUI3.Instance.AfterGetOnlineReward(reply);
        else TcpSendBuf.Instance.ActivityTRequest(ActiveUI3.Instance.OnlineReward_aid); // the countdown was wrong
        MainBtnUI.Opened?.CheckActiveRedPoint();
    }

    [Receives]
    void ReceiveGiftCodeResponse(PBGiftCodeResponse reply)
    {
        if (EndsWaiting(reply.result)) ActiveUI3.Opened?.ReceiveGiftReward(reply);
    }

    [Receives]
    void ReceiveLuckySinglePayResponse(PBLuckySinglePayResponse reply)
    {
        if (EndsWaiting(reply.result)) ActiveUI3.Instance.luckyChargeResponse(reply);
    }

    [Receives]
    void ReceiveVowResponse(PBVowResponse reply)
    {
        if (EndsWaiting(reply.result)) ActiveUI3.Opened?.ReseiveVowResponse(reply);
    }

    [Receives]
    void ReceiveVowBoxResponse(PBVowBoxResponse reply)
    {
        if (EndsWaiting(reply.result)) ActiveUI3.Opened?.ReceiveVowBoxResponse(reply);
    }

    [Receives]
    void ReceiveVowLogsResponse(PBVowLogsResponse reply)
    {
        if (EndsWaiting(reply.result)) ActiveUI3.Opened?.SetRewardDetail(reply);
    }

    /// <summary>Closes the waiting box; false after a refusal.</summary>
    bool EndsWaiting(string result)
    {
        CloseWaiting();
        return !IsRefused(result);
    }

    // --- answers of older servers ---

    [Receives]
    void ReceiveActivityListResponse(PBActivityListResponse reply)
    {
        if (IsRefused(reply.result)) return;
        Cache.mActivityListHome = reply;
        if (ActiveUI3.Opened is { currentActivityInfo.type: (int)TYPE_POWERGET } meal) meal.OnOpenPowerGetPanel();
        if (ActiveUI3.Opened is { currentActivityInfo.type: (int)TYPE_LOGINREWARD } login) login.OnOpenLoginRewardPanel();
    }

    [Receives]
    void ReceiveActivityAwardResponse(PBActivityAwardResponse reply)
    {
        // Older servers send this record in answer to every kind of claim, whichever request the box waits for.
        MessageBoxManager.Instance.AwaitAny();
        if (!EndsWaiting(reply.result)) return;
        Cache.mActivityAward = reply;
        if (ActiveUI3.Opened is { currentActivityInfo.type: (int)TYPE_POWERGET } meal) meal.powerGetReward_Btn.Show(RowStatus.Claimed);
        if (ActiveUI3.Opened is { currentActivityInfo.type: (int)TYPE_LOGINREWARD } hub
            && LoginRewardInfoTable.Instance.GetLoginRewardInfo(hub.clickRewardID) is { mGetType: 0 or 1 } day)
        {
            if (day.mGetType == 1) UIManager.Instance.CloseUI(UIName.SHOW_REWARD_UI);
            else ActiveUI3.ShowRewardPopup(hub.CurrentClaim.Granted());
            hub.CurrentClaim.ShowHeroGetEffect();
        }
        Dialogs.Tip(EnjoyReward);
    }

    [Receives]
    void ReceiveDiamondRewardResponse(PBActivityDiamondRewardResponse reply)
    {
        if (EndsWaiting(reply.result)) ActiveUI3.Opened?.PlayBallLightOrNot(true);
        else ActiveUI3.Opened?.AfterGetDiamondReward();
    }
}
