using static Veloria.Tables.ActivityType;

namespace Veloria.Client;

// From a claim button to the request, and from its answer to the screen.
partial class ActiveUI3
{
    const string Login = "login", Exchange = "exchange", Welfare = "welfare", Funds = "funds", VipDaily = "VIPDaily", VipWeek = "VIPWeek";
    const string MonthCardKey = "monthCard", FirstRecharge = "firstRecharge", PowerGet = "powerGet", LuckyChargeReward = "LuckyChargeReward";
    const int Enjoy = 5019, FundsPage = 1;

    /// <summary>The claim that is under way.</summary>
    public ActivityClaim CurrentClaim { get; } = new();

    [Fresh] public int clickRewardID;

    /// <summary>The claim button that was pressed. Some claims only update its row instead of asking for the page again.</summary>
    SceneObject? claimButton;

    public static ActiveTaskReward Diamonds(int count) => new(mId: Currencies.Diamonds, mType: (int)RewardItemType.Diamond, mNum: count);

    public static bool HasDiamonds(int price) => !new Cost(0, mMoneyType.MONEY_DIAMOND, price).IsShort;

    void Claim(string rest, SceneObject button, bool isTyped)
    {
        if (ClaimName.Parse(rest) is not var (key, id, type, page)) return;
        titleLab = key;
        clickRewardID = id;
        claimButton = button;
        var send = SenderTo(ShownAid, key == Funds ? FundsPage : isTyped ? type : 0);
        void ClaimAll(IEnumerable<ActiveTaskReward> rewards) => CurrentClaim.Take(rewards, choose: 0, most: 1, send);

        switch (key)
        {
            case MonthCardKey when RechargeTable.Instance.getRechargeData(id) is { } card: ClaimAll([Diamonds(card.mDailyReward)]); break;
            case Welfare when WelfareInfoTable.Instance.GetWelfareInfo(id) is { } step: ClaimAll([Diamonds(step.mNum)]); break;
            case Funds when FundsInfoTable.Instance.GetFundsInfo(id) is { } step: ClaimAll([step.mReward]); break;
            case VipDaily when VIPDailyTable.Instance.GetVIPDailyInfo(id) is { } gift: ClaimAll(gift.mRewardList); break;
            case VipWeek when VIPNewWeekTable.Instance.GetVIPNewWeekInfo(id) is { } gift: BuyWeekGift(gift); break;
            case FirstRecharge when SingleRechargeTable.Instance.GetSingleRechargeInfo(id) is { } gift:
                CurrentClaim.Take(gift.mRewardList, gift.mType, GetMaxNum(id, 0), send);
                break;
            case PowerGet: ClaimAll([]); break;
            case "online": ClaimOnlineReward(); break;
            default:
                if (GetActivityAwardById(id, page) is { } award) ClaimAward(key, award, GetMaxNum(id, page), send);
                break;
        }
    }

    /// <param name="times">Of a ware, how many can still be bought. Of a goal it is something else, and isn't used.</param>
    void ClaimAward(string key, PBActivityAward award, int times, ActivityClaim.Sender send)
    {
        switch (key)
        {
            case Exchange: CurrentClaim.Exchange(award, times, SenderTo(WantedAid, isNormalActive ? 0 : (int)TYPE_EXCHANGESHOP)); break;
            case Login or "singleRecharge" or "sumRecharge" or "diamondCost": CurrentClaim.Take(award, 1, send); break;
            case "commonPVP" or "commonGrab" or "commonDungeon" or "commonFriendBoss" or "activeTrip" or "activeText" or "activeLottery"
                or "towerReset" or "grimhold":
                CurrentClaim.Take(ActivityClaim.Gains(award), choose: 0, most: 1, send);
                break;
        }
    }

    ActivityClaim.Sender SenderTo(int aid, int sid)
    {
        var reward = clickRewardID;
        return (choice, count) => Dialogs.Ask(server => server.ActivityGetRequest(aid, sid, reward, choice, count));
    }

    void OfferRecharge(int question) => Dialogs.OfferDiamondShop(GoToRechargeFromVIPWeek, question);

    public void GoToRechargeFromVIPWeek() => ActivityWays.GoToMarket(this, MarketType.Recharge);

    // --- answers ---

    /// <param name="num">How many the server granted.</param>
    public void AfterGetReward(int num)
    {
        if (CurrentClaim.IsChoice) UIManager.Instance.CloseUI(UIName.SHOW_REWARD_UI);
        var granted = CurrentClaim.Granted();
        switch (titleLab)
        {
            case PowerGet:
                MainBtnUI.Existing?.needShowActiveSpr = false;
                Dialogs.Tip(Enjoy);
                gainSound.Play();
                powerGetReward_Btn.Show(RowStatus.Claimed);
                SetShownRedPoint(false);
                break;
            case FirstRecharge: ShowRewardPopup(granted, AfterGetFirstRechargeReward); break;
            case Login when claimButton?.GetAbove<DailyRewardItemInfo>() is { } day:
                ShowRewardPopup(granted);
                day.ChangeButtonStyle(RowStatus.Claimed);
                SetShownRedPoint(MarkClaimed(day.CurrentInfo.id));
                break;
            case VipDaily:
                ShowRewardPopup(granted);
                claimButton?.GetAbove<VIPDailyItemInfo>()?.ChangeButtonStyle(RowStatus.Claimed);
                MarkClaimed(clickRewardID);
                CheckVIPRedPointState();
                break;
            case Exchange:
                ShowRewardMovePanel(granted);
                AfterExchange(num);
                break;
            case Welfare or Funds or LuckyChargeReward:
                ShowRewardMovePanel(granted);
                AskForPages();
                break;
            case MonthCardKey:
                ShowRewardPopup(granted);
                AskForPages();
                break;
            default:
                if (CurrentClaim.IsChoice && titleLab != Login) ShowRewardMovePanel(granted);
                else ShowRewardPopup(granted);
                CloseAllActiveUI();
                TcpSendBuf.Instance.ActivityLRequest();
                break;
        }
        CurrentClaim.ShowHeroGetEffect();
    }

    /// <returns>Whether the page still has something to claim.</returns>
    static bool MarkClaimed(int id)
    {
        Page()?.info.Find(fund => fund.id == id)?.status = RowStatus.Claimed;
        return HasClaim(Page());
    }

    static bool HasClaim(PBActivityList? page) => page?.info.Exists(static fund => fund.status == RowStatus.Claimable) == true;

    public static void ShowRewardPopup(List<ActiveTaskReward> rewards, ShowRewardUI.ShowRewardOKCallBack? closed = null) =>
        ShowRewardUI.Instance.ShowRewardPanel(rewards, "", closed, "", clickEnabled: true, showCloseBtn: false);

    /// <summary>A chosen hero is presented instead.</summary>
    void ShowRewardMovePanel(List<ActiveTaskReward> rewards)
    {
        if (CurrentClaim is { IsChoice: true, IsHeroOnly: true }) return;
        Fly(rewards);
    }

    void Fly(List<ActiveTaskReward> rewards)
    {
        showrewardPanels.Show(Owner, rewards);
        gainSound.Play();
    }

    void AfterGetFirstRechargeReward(bool ok)
    {
        if (!ok) return;
        currentActivityInfo = null;
        CloseAllActiveUI();
        TcpSendBuf.Instance.ActivityLRequest();
    }
}
