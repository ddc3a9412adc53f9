using System.Numerics;

namespace Veloria.Client;

/// <summary>Another player's card, and their team hero by hero. <see cref="PlayerCard.Request"/> leads here.</summary>
[WindowName(UIName.SHOW_PLAYER_DETAIL_UI)]
public sealed class ShowPlayerDetailUI : UIBase<ShowPlayerDetailUI>
{
    const int AskDelete = 2328, NoTeam = 2340, BlacklistFull = 2344;

    [FromLayout] PlayerCard roleDetailPanel = null!;

    /// <summary>What the card adds for a member of the player's guild.</summary>
    [FromLayout] SceneObject guildRoleDetailPanel = null!;
    [FromLayout] UILabel guild_todayExp = null!, guild_weekExp = null!, guild_loginTime = null!;
    [FromLayout] CardHeroView roleInfoPanel = null!;

    readonly Swipe swipe = new();
    PBPlayerProfile currentPlayer = new();
    int currentRoleIndex;

    static readonly PressTable<ShowPlayerDetailUI> releases = new PressTable<ShowPlayerDetailUI>()
        .On("BG", static ui => ui.CloseSelf())
        .On("closeBtn", static ui => ui.CloseSelf())
        .On("addFriendBtn", static ui => ui.Request(FriendChange.Add))
        .On("deleteFriendBtn", static ui => Dialogs.Confirm(Dialogs.Text(AskDelete), () => ui.Request(FriendChange.Delete)))
        .On("addBlacklistBtn", static ui => ui.Block())
        .On("deleteBlacklistBtn", static ui => ui.Request(FriendChange.Unblock))
        .On("PriChatBtn", static ui => ui.ChatInPrivate())
        .On("lookFormationBtn", static ui => ui.ShowTeam())
        .On("CloseRoleInfoBtn", static ui => ui.HideTeam())
        .On("ArrowLeftBtn", static ui => ui.Turn(-1))
        .On("ArrowRightBtn", static ui => ui.Turn(1));

    public static bool CheckPlayerIsFriend(string pid) => Client.friendsList.Exists(friend => friend.pid == pid);

    public static bool CheckPlayerIsInBlackList(string pid) => Client.blackList.Exists(blocked => blocked.pid == pid);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        roleDetailPanel.Owner.Active = guildRoleDetailPanel.Active = false;
        HideTeam();
    }

    public override void CloseWindow()
    {
        parentUI = null;
        base.CloseWindow();
    }

    public void SetPlayerInfo(PBPlayerProfile profile) => roleDetailPanel.Show(currentPlayer = profile);

    public void SetGuildPlayerInfo(PBPlayerProfile profile)
    {
        SetPlayerInfo(profile);
        // Without a record the strip would show the last member's numbers.
        if (GuildUI.Existing?.MemberDic.GetValueOrDefault(profile.pid) is not { } member) return;
        guildRoleDetailPanel.Active = true;
        guild_todayExp.text = Digits(member.today);
        guild_weekExp.text = Digits(member.exp);
        guild_loginTime.text = GuildUI.SetGuildMemberLastTimeLab(member);
    }

    public void OnPress(bool down)
    {
        if (down) swipe.Press();
        else if (swipe.Release() is not 0 and var by) Turn(by);
    }

    public void OnDrag(Vector2 by) => swipe.Drag(by);

    void Request(FriendChange change) => FriendsUI.Request(change, currentPlayer.pid);

    void Block()
    {
        if (Client.blackList.Count >= Global.maxNumOfBlackList) Dialogs.Tip(BlacklistFull);
        else Request(FriendChange.Block);
    }

    void ChatInPrivate()
    {
        ChatUI.OpenPrivate(currentPlayer.pid, currentPlayer.name);
        if (parentUI is { Alive: true, isOpen: true } parent)
        {
            parent.CloseSelf();
            parent.Record(false);
        }
        CloseSelf();
    }

    void ShowTeam()
    {
        if (currentPlayer.team.Count == 0) Dialogs.Tip(NoTeam);
        else roleInfoPanel.SetRoleInfo(currentPlayer.team[currentRoleIndex]);
    }

    void HideTeam()
    {
        currentRoleIndex = 0;
        roleInfoPanel.Owner.Active = false;
    }

    void Turn(int by)
    {
        if (!roleInfoPanel.Owner.Active) return;
        currentRoleIndex = (currentRoleIndex + by + currentPlayer.team.Count) % currentPlayer.team.Count;
        ShowTeam();
    }
}
