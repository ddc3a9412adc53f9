namespace Veloria.Client;

/// <summary>Friends, their gifts of energy, the blacklist and applications. The lists are those of <see cref="GameClient"/>.</summary>
public sealed partial class FriendsUI : UIBase<FriendsUI>
{
    const int HoursAgo = 1008, DaysAgo = 1009, MinutesAgo = 1052, JustNow = 1053, FriendCount = 2330, PlayerBarDepth = -1800;

    [FromLayout] RadioButtonGroup radioButtonGroup = null!;
    [FromLayout] FriendListView friendPanel = null!, getVimPanel = null!, blacklistPanel = null!, applyPanel = null!, recommendFriendPanel = null!;
    [FromLayout] SceneObject friendItemGo = null!, getVimRedPoint = null!, applyRedPoint = null!;
    [FromLayout] UILabel friendListNum = null!, lastGetVimCount = null!, ownVim = null!;
    [FromLayout] MobUIClickButton getAllVimBtn = null!;

    [Fresh] public FriendPage currentPage;

    static readonly PressTable<FriendsUI> releases = new PressTable<FriendsUI>()
        .On("CloseBtn", static ui => ui.Leave())
        .On("friendBtn", static ui => ui.OpenRightPage(FriendPage.Friend))
        .On("getVimBtn", static ui => ui.OpenRightPage(FriendPage.GetVim))
        .On("blacklistBtn", static ui => ui.OpenRightPage(FriendPage.Blacklist))
        .On("applyBtn", static ui => ui.OpenRightPage(FriendPage.Apply));

    protected override RadioButtonGroup PageTabs => radioButtonGroup;

    /// <summary>Those who have yet to get energy first, then by their last login.</summary>
    public static void SortFriendList(List<PBPlayerProfile> list) => list.Sort(static (a, b) => (a.data, b.login).CompareTo((b.data, a.login)));

    /// <summary>How long ago a login was, in the largest unit that fits.</summary>
    public static string SetLastloginTimeLab(long login) => ((Client.GetSynNowTime() - login) / 1000) switch
    {
        < 60 => Dialogs.Text(JustNow),
        < 3600 and var seconds => Digits(seconds / 60) + Dialogs.Text(MinutesAgo),
        < 86400 and var seconds => Digits(seconds / 3600) + Dialogs.Text(HoursAgo),
        _ => Digits(UIManager.Instance.CheckDayNum(login)) + Dialogs.Text(DaysAgo),
    };

    public override void OnGetPressMessageOver(SceneObject pressed) => _ = releases.Run(pressed) || actions.Run(pressed) || panels.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        friendItemGo.Active = false;
        searchFriendName.submitted = _ => Search();
        changeSignInput.submitted = _ => ChangeSign();
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, PlayerBarDepth);
        addPanel.Active = signPanel.Active = false;
        OpenRightPage(FriendPage.Friend);
    }

    public override Action? RememberChoice() => recommendPanel.Active ? OpenRecommendations : base.RememberChoice();

    public void FriendData()
    {
        friendPanel.Show(friendItemGo, Client.FriendList, FriendPage.Friend);
        friendListNum.text = Dialogs.Text(FriendCount, ("$", Client.FriendList.Count), ("_Most", FriendRules.MaxFriends));
    }

    public void GetVimData()
    {
        getVimPanel.Show(friendItemGo, Enumerable.Reverse(Client.GiftList), FriendPage.GetVim);
        lastGetVimCount.text = Dialogs.Text(Texts.LeftToday, ("$", Client.LastNumOfGetVim));
        ownVim.text = $"{Digits(Client.PlayerInfo.vim)}/{Digits(Global.MaxNumOfVim)}";
        getAllVimBtn.ShowObstacle(ClaimObstacle(Client.GiftList.Count));
    }

    /// <summary>Energy comes back while the gifts are shown.</summary>
    public override void SetPlayerInfo() => GetVimData();

    public void BlacklistData() => blacklistPanel.Show(friendItemGo, Enumerable.Reverse(Client.BlackList), FriendPage.Blacklist);

    public void ApplyData()
    {
        Client.ApplyList.RemoveAll(static applicant => ShowPlayerDetailUI.CheckPlayerIsFriend(applicant.pid));
        applyPanel.Show(friendItemGo, Enumerable.Reverse(Client.ApplyList), FriendPage.Apply);
    }

    public void RecommendFriendData()
    {
        Client.RecommendFriendList.RemoveAll(static other => other.pid == Client.PlayerInfo.pid || ShowPlayerDetailUI.CheckPlayerIsFriend(other.pid));
        recommendFriendPanel.Show(friendItemGo, Client.RecommendFriendList, FriendPage.Recommend);
    }

    /// <summary>Energy that can't be taken, now or today, is no reason for a dot.</summary>
    public static bool HasGiftToClaim => Claimable(Client.GiftList.Count) > 0;

    public void CheckRedPointState()
    {
        const int dot = (int)RedPointType.FRIEND;
        if (!ShowPageDots() && RedPointManager.Instance.RedPointList[dot]) TcpSendBuf.Instance.RedPointEraseQequest(dot);
    }

    bool ShowPageDots()
    {
        getVimRedPoint.Active = HasGiftToClaim;
        applyRedPoint.Active = Client.ApplyList.Count > 0;
        return getVimRedPoint.Active || applyRedPoint.Active;
    }

    void OpenRightPage(FriendPage page)
    {
        currentPage = page;
        RequestList(page);
        if (Client.RecommendFriendList.Count == 0) RequestList(FriendPage.Recommend);
        recommendPanel.Active = false;
        FriendListView[] pages = [friendPanel, getVimPanel, blacklistPanel, applyPanel];
        for (var i = 0; i < pages.Length; i++) pages[i].Owner.Active = i == (int)page;
        radioButtonGroup.SelectIndex((int)page);
        ShowPageDots();
        switch (page)
        {
            case FriendPage.Friend: FriendData(); break;
            case FriendPage.GetVim: GetVimData(); break;
            case FriendPage.Blacklist: BlacklistData(); break;
            case FriendPage.Apply: ApplyData(); break;
        }
    }

    static void RequestList(FriendPage page) => Dialogs.Ask(server => server.RequestFriendsList((int)page));

    void Leave()
    {
        CloseAndBack();
        MainBtnUI.Existing?.CheckFriendRedPoint();
    }
}
