namespace Veloria.Client;

// Visiting friends' maps, and helping where an exploration has collapsed.
partial class MysticalUI
{
    const int HelpsLeftText = 5801, NoHelpsLeftText = 5808;

    [FromLayout] SceneObject helpFriendPanel = null!, friendPrefabs = null!, noFriendHint = null!, mysticalHelpPanel = null!, cloudObj = null!;
    [FromLayout] VirtualGrid friendList = null!;
    [FromLayout] UILabel lastHelpNumLabel = null!, friendHelpedName = null!;
    [FromLayout] UISprite friendHelpedHead = null!;
    [FromLayout] RewardCell friendPresent = null!, rescueFind = null!;

    /// <summary>Seconds until the clouds hide the maps, and from then until they are gone.</summary>
    [FromLayout] float cloudDelayTime = 1, cloudCloseTime = 2;

    List<PBFriendMystical> friends = [];

    static readonly PressTable<MysticalUI> friendReleases = new PressTable<MysticalUI>()
        .On("helpFriendBtn", static _ => Dialogs.Ask(static server => server.GetFriendMysticalResquest()))
        .On("CloseHelpFriendBtn", static ui => ui.helpFriendPanel.Active = false)
        .On("EnterBtn", static (ui, button) => ui.TravelTo(button.GetAbove<MysticalFriendInfo>()!.pid))
        .On("BackBtn", static ui => ui.TravelTo(Client.PlayerInfo.pid))
        .On("HelpFriendInResultBtn", static ui => ui.Help())
        .On("HelpSuccessBtn", static ui => ui.mysticalHelpPanel.Active = false);

    public int LastNumOfHelp
    {
        get;
        private set => lastHelpNumLabel.text = Dialogs.Text(HelpsLeftText, ("Num", field = value));
    }

    PBFriendMystical? Visited => friends.Find(friend => friend.pid == CurrentPlayerId);

    string VisitedName => PlayerText.Escape(Visited?.name ?? "");

    /// <summary>Those in trouble first.</summary>
    public void InitFriendList(List<PBFriendMystical> received)
    {
        friends = [.. received.OrderByDescending(static friend => (friend.bollapse, friend.explore, friend.login))];
        var isRenewed = helpFriendPanel.Active;
        (helpFriendPanel.Active, noFriendHint.Active) = (true, friends.Count == 0);
        friendList.Fill(friendPrefabs, friends, static (cell, friend) => cell.Get<MysticalFriendInfo>()!.InitFriendInfo(friend),
            static friend => $"friend_{friend.pid}", toStart: !isRenewed);
    }

    /// <summary>The server doesn't show the maps that were asked for: the friendship has ended.</summary>
    public void ReturnFromRefusedVisit()
    {
        if (IsOnMySelfMysticalUI) return;
        CurrentPlayerId = Client.PlayerInfo.pid;
        ReceiveMaps(TcpMessageManage.Instance.mMysticalResponse ?? new());
    }

    /// <summary>The rescue is entered in the friend's record as the server has entered it.</summary>
    public void SetHelpedFriendInfo()
    {
        LastNumOfHelp--;
        var exploration = CurrentSearchMystical;
        var row = (exploration.bollapseEvent.LastOrDefault()?.eventid ?? 0) + ExplorationRules.RescueOffset;
        exploration.bollapse = 0;
        exploration.bollapseEvent.Add(
            new() { type = ExplorationRules.Rescue, eventid = row, time = Now, saveName = Client.PlayerInfo.nick_name });
        InitSelfResultPanel();
        (mysticalHelpPanel.Active, friendHelpedName.text) = (true, VisitedName);
        friendHelpedHead.SetLargeHead(Visited?.icon ?? 0);
        var find = ExplorationRules.Rewards([row]).FirstOrDefault();
        if (rescueFind.Owner.Active = find != null) rescueFind.Show(find!, drag: false);
        gainSound.Play();
    }

    void TravelTo(string pid)
    {
        cloudObj.Active = true;
        foreach (var tween in cloudObj.AllBelow<Tween>()) tween.Replay();
        Schedule(() =>
        {
            CurrentPlayerId = pid;
            Dialogs.Ask(_ => RequestMaps());
        }, cloudDelayTime);
        Schedule(() => cloudObj.Active = false, cloudDelayTime + cloudCloseTime);
    }

    void Help()
    {
        if (LastNumOfHelp < 1) Dialogs.Tip(NoHelpsLeftText);
        else Dialogs.Ask(server => server.SaveMysticalBollapseRequest(CurrentPlayerId, CurrentSearchMystical.id));
    }
}
