namespace Veloria.Client;

// The panels over the pages: search, recommendations and the player's signature.
partial class FriendsUI
{
    const int EmptySearch = 511;

    public SceneObject addPanel = null!, recommendPanel = null!;
    [FromLayout] SceneObject signPanel = null!;
    [FromLayout] UIInput searchFriendName = null!, changeSignInput = null!;
    [FromLayout] MobUIClickButton refreshBtn = null!;
    [FromLayout] UILabel refreshLabel = null!;

    [Fresh] public bool recommendFriendCanRefresh = true;

    int shownRefreshWait = -1;

    static readonly PressTable<FriendsUI> panels = new PressTable<FriendsUI>()
        .On("signBtn", static ui => ui.OpenSignPanel())
        .On("ChangeBtn", static ui => ui.ChangeSign())
        .On("CloseSignBtn", static ui => ui.CloseSignPanel())
        .On("addPanelBtn", static ui => ui.addPanel.Active = true)
        .On("OKBtn", static ui => ui.Search())
        .On("1NOBtn", static ui =>
        {
            ui.CloseAddPanel();
            ui.BackToFriends();
        })
        .On("recommendBtn", static ui => ui.OpenRecommendations())
        .On("RefreshBtn", static ui =>
        {
            if (!ui.recommendFriendCanRefresh) return;
            ui.recommendFriendPanel.BeginAtTop();
            RequestList(FriendPage.Recommend);
        })
        .On("CloseRecommendBtn", static ui =>
        {
            ui.recommendPanel.Active = false;
            ui.BackToFriends();
        });

    public void CloseSignPanel() => signPanel.Active = false;

    public void CloseAddPanel()
    {
        searchFriendName.text = "";
        addPanel.Active = false;
    }

    protected override void FixedStep()
    {
        if (!recommendPanel.Active) return;
        var wait = recommendFriendCanRefresh ? 0 : (int)(MainUI.RecommendFriendRefreshTime - MainUI.Instance.RecommendFriendRefreshLastTime + 1);
        if (wait == shownRefreshWait) return;
        shownRefreshWait = wait;
        refreshBtn.clickEnabled = wait == 0;
        refreshLabel.text = wait == 0 ? Dialogs.Text(Texts.Refresh) : $"{Dialogs.Text(Texts.Refresh)}({Digits(wait)})";
    }

    void OpenSignPanel()
    {
        changeSignInput.defaultText = Dialogs.Text(Texts.SignPrompt);
        changeSignInput.text = Client.playerSign;
        signPanel.Active = true;
    }

    void ChangeSign()
    {
        if (changeSignInput.text.Length > FriendRules.MaxSignature) Dialogs.Tip(Texts.SignTooLong);
        else TcpSendBuf.Instance.ChangeSignRequest(changeSignInput.text);
    }

    void Search()
    {
        if (searchFriendName.text.Trim() != "")
        {
            Dialogs.Ask(server => server.RequestPlayerProfile(searchFriendName.text, (int)ProfileKey.Name));
            return;
        }
        searchFriendName.text = "";
        Dialogs.Tip(EmptySearch);
    }

    void OpenRecommendations()
    {
        recommendPanel.Active = true;
        currentPage = FriendPage.Recommend;
        RecommendFriendData();
        if (Client.RecommendFriendList.Count == 0) RequestList(FriendPage.Recommend);
    }

    void BackToFriends()
    {
        currentPage = FriendPage.Friend;
        RequestList(FriendPage.Friend);
    }
}
