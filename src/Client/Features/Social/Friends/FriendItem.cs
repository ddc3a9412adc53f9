namespace Veloria.Client;

/// <summary>One of the friends window's lists, with the line that stands in it while it is empty.</summary>
public sealed class FriendListView : Component
{
    [FromLayout] VirtualGrid grid = null!;
    [FromLayout] SceneObject emptyHint = null!;

    /// <summary>Its page has just opened, so it begins at its top. Later it keeps its place.</summary>
    bool isNew = true;

    /// <summary>A hidden list is left as it is: it is drawn when its page opens.</summary>
    public void Show(SceneObject template, IEnumerable<PBPlayerProfile> players, FriendPage page)
    {
        if (!Owner.ActiveInScene) return;
        grid.Fill(template, players.ToList(), (cell, player) => cell.Get<FriendItem>()!.SetPlayerInfo(player, page),
            toStart: isNew && !FriendsUI.Instance.ComesBack);
        isNew = false;
        emptyHint.Active = grid.Count == 0;
    }

    /// <summary>The next players to be shown are others.</summary>
    public void BeginAtTop() => isNew = true;

    protected override void SwitchedOff() => BeginAtTop();
}

/// <summary>A player's row in the friends window, with the buttons of its list.</summary>
public sealed class FriendItem : Component
{
    const int Power = 2306;

    static readonly string[] prefixes = ["friendItem", "giftItem", "blackItem", "applyItem", "recommendItem"];

    [FromLayout] SceneObject friendGo = null!, gaveVimTips = null!, getVimGo = null!, blacklistGo = null!, applyGo = null!;
    [FromLayout] SceneObject recommendGo = null!, lastLoginGo = null!;
    [FromLayout] PlayerHead headGo = null!;
    [FromLayout] UILabel playerName = null!, playerPower = null!, playerGuild = null!, playerSignLab = null!, playerlastloginTime = null!;

    [Fresh] public PBPlayerProfile player = new();

    public void SetPlayerInfo(PBPlayerProfile profile, FriendPage page)
    {
        player = profile;
        Owner.Name = prefixes[(int)page] + profile.pid;
        friendGo.Active = page == FriendPage.Friend && profile.data == 0;
        gaveVimTips.Active = page == FriendPage.Friend && profile.data == 1;
        getVimGo.Active = page == FriendPage.GetVim;
        if (getVimGo.Active) getVimGo.GetBelow<MobUIClickButton>()!.ShowObstacle(FriendsUI.ClaimObstacle(gifts: 1));
        blacklistGo.Active = page == FriendPage.Blacklist;
        applyGo.Active = page == FriendPage.Apply;
        recommendGo.Active = page == FriendPage.Recommend;
        lastLoginGo.Active = page != FriendPage.Apply;
        headGo.SetHeadIcon(profile.head, profile.frame, profile.level);
        playerName.text = PlayerText.Escape(profile.name);
        playerGuild.text = PlayerCard.GuildText(profile);
        playerSignLab.text = PlayerCard.SignText(profile);
        playerPower.text = Dialogs.Text(Power, ("$", profile.power));
        playerlastloginTime.text = FriendsUI.SetLastloginTimeLab(profile.login);
    }
}
