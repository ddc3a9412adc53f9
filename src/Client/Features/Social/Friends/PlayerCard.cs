namespace Veloria.Client;

/// <summary>A player's profile with what can be done about them: the face of <see cref="ShowPlayerDetailUI"/>.</summary>
public sealed class PlayerCard : Component
{
    const int NoGuild = 2326;

    [FromLayout] PlayerHead headGo = null!;
    [FromLayout] UILabel playerName = null!, playerPower = null!, playerGuild = null!, playerSignLab = null!;
    [FromLayout] SceneObject addFriendBtn = null!, deleteFriendBtn = null!, addBlackBtn = null!, deleteBlackBtn = null!, chatBtn = null!;
    [FromLayout] SceneObject cannotaddFriendBtn = null!, cannotaddBlackFriendBtn = null!, cannotChatBtn = null!;

    /// <summary>Asks for a player's profile; the answer opens their card.</summary>
    /// <param name="parent">The asking window, to which a private chat begun on the card leads back.</param>
    public static void Request(string pid, UIBase? parent = null)
    {
        ShowPlayerDetailUI.Instance.parentUI = parent;
        TcpSendBuf.Instance.RequestPlayerProfile(pid, (int)ProfileKey.Id);
    }

    public static string GuildText(PBPlayerProfile profile) => Dialogs.TextOr(PlayerText.Escape(profile.guild), NoGuild);

    public static string SignText(PBPlayerProfile profile) => Dialogs.TextOr(PlayerText.Escape(profile.sign), Texts.NoSign);

    public void Show(PBPlayerProfile profile)
    {
        Owner.Active = true;
        headGo.SetHeadIcon(profile.head, profile.frame, profile.level);
        playerName.text = PlayerText.Escape(profile.name);
        playerPower.text = Digits(profile.power);
        playerGuild.text = GuildText(profile);
        playerSignLab.text = SignText(profile);
        var other = profile.pid != GameClient.Instance.PlayerInfo.pid;
        var friend = ShowPlayerDetailUI.CheckPlayerIsFriend(profile.pid);
        var blocked = ShowPlayerDetailUI.CheckPlayerIsInBlackList(profile.pid);
        cannotChatBtn.Active = cannotaddFriendBtn.Active = cannotaddBlackFriendBtn.Active = !other;
        chatBtn.Active = other;
        addFriendBtn.Active = other && !friend;
        deleteFriendBtn.Active = other && friend;
        addBlackBtn.Active = other && !blocked;
        deleteBlackBtn.Active = other && blocked;
    }
}
