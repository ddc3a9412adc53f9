namespace Veloria.Client;

// Rewards for the time spent in the game today. The home screen counts down to the next one too.
partial class ActiveUI3
{
    const long Minute = 60_000;

    [FromLayout] SceneObject ui_onlineRewardPanel = null!;
    [FromLayout] ActivityHeader online_header = null!;
    [FromLayout] UIGrid online_itemGrid = null!;
    [FromLayout] RechargeRewardItemInfo online_rewardPrefabs = null!;

    List<PBActivityList>? online_activityList;

    /// <summary>The next reward and when it is due.</summary>
    [Fresh] public PBActivityAward? online_curRewardInfo;
    [Fresh] public long online_curTime;

    PBActivityAward? GetOnLineActivityAwardById(int id) => online_activityList?.FirstOrDefault()?.awards.Find(award => award.id == id);

    public void DealOnlineRewardActivityInfo(List<PBActivityList> pages)
    {
        online_activityList = pages;
        var page = pages.FirstOrDefault() ?? new();
        var next = SortButtonStyle(page.info).Find(static fund => fund.status != RowStatus.Claimed);
        SetNextOnlineReward(next?.id ?? -1, page.endatime);
    }

    void SetNextOnlineReward(int id, long due)
    {
        online_curRewardInfo = GetOnLineActivityAwardById(id);
        online_curTime = online_curRewardInfo == null ? 0 : due;
        MainBtnUI.Existing?.SetOnlineRewardInfoOnMainBtnUI();
    }

    public void OnOpenOnlineRewardPanel()
    {
        if (online_activityList is not [var page, ..]) return;
        ui_onlineRewardPanel.Active = true;
        online_header.Show(page, times: 0);
        var funds = SortButtonStyle(page.info);
        var counted = funds is [{ status: RowStatus.Pending } first, ..] ? first : null;
        var minutesOfNext = MinutesOf(funds.Find(static fund => fund.status != RowStatus.Claimed)?.id ?? 0);
        FillRows(online_itemGrid, online_rewardPrefabs, WithAwards(page, funds), static entry => $"online_item_{entry.Award.id}",
            (row, entry) => row.InitOnlineRewardinfo(entry.Award, entry.Fund.status, DueOf(entry.Award.id)));
        SetShownRedPoint(HasClaim(page));
        if (counted != null) RefreshAt(page.endatime);

        // The page names the moment of the next gift only.
        long DueOf(int gift) => page.endatime + (MinutesOf(gift) - minutesOfNext) * Minute;
    }

    /// <summary>How long one has to play for a gift.</summary>
    static long MinutesOf(int gift) => OnlineRewardTable.Instance.GetOnlineRewardInfo(gift)?.mOnlineTime ?? 0;

    public void ClaimOnlineReward() => Dialogs.Ask(server => server.ActivityOnlineRewardRequest(OnlineReward_aid));

    public void AfterGetOnlineReward(PBActivityOnlineGetResponse response)
    {
        if (online_curRewardInfo != null && (isOpen || MainBtnUI.Opened != null)) ShowRewardPopup(ActivityClaim.Gains(online_curRewardInfo));
        SetNextOnlineReward(response.nextId, response.nextTime);
        if (isOpen) AskForPages();
        else SetActivityRedPointState(OnlineReward_aid, 0);
    }
}
