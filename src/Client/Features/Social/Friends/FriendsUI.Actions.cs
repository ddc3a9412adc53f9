namespace Veloria.Client;

// The buttons of the rows.
partial class FriendsUI
{
    const int NoClaimsLeft = 2331, ListFull = 2336, NoGifts = 2339, FriendsAlready = 2345, Oneself = 2346, NoFriend = 2347, EnergyFull = 5807;

    public AudioSource giftSound = null!;

    string currentGiveVimPlayerId = "";

    static readonly PressTable<FriendsUI> actions = new PressTable<FriendsUI>()
        .On("headParent", static (ui, button) => PlayerCard.Request(PidOf(button), ui))
        .On("giveVimBtn", static (ui, button) => ui.GiveEnergy(PidOf(button)))
        .On("getGiftBtn", static (_, button) => Claim([PidOf(button)]))
        .On("getAllVimBtn", static _ => Claim(Client.GiftList.ConvertAll(static giver => giver.pid)))
        .On("addBtn", static (ui, button) => ui.SendAddFriendInfomation(PidOf(button)))
        .On("removeBlacklistBtn", static (_, button) => Request(FriendChange.Unblock, PidOf(button)))
        .On("agreeBtn", static (_, button) => Request(FriendChange.Agree, PidOf(button)))
        .On("refuseBtn", static (_, button) => Request(FriendChange.Refuse, PidOf(button)));

    /// <summary>Asks for a change, unless it would overfill the list of friends. Who is added or blocked is recommended no longer.</summary>
    public static void Request(FriendChange change, string pid)
    {
        if (change is FriendChange.Add or FriendChange.Agree && IsFull)
        {
            Dialogs.Tip(ListFull);
            return;
        }
        TcpSendBuf.Instance.RequestFriendAdd((int)change, pid);
        if (change is not (FriendChange.Add or FriendChange.Block)) return;
        Client.RecommendFriendList.RemoveAll(other => other.pid == pid);
        Opened?.RecommendFriendData();
    }

    static bool IsFull => Client.FriendList.Count >= Global.MaxNumOfFriendList;

    public void SendAddFriendInfomation(string pid)
    {
        if (IsFull) Dialogs.Tip(ListFull);
        else if (ShowPlayerDetailUI.CheckPlayerIsFriend(pid)) Dialogs.Tip(FriendsAlready);
        else if (pid == Client.PlayerInfo.pid) Dialogs.Tip(Oneself);
        else Request(FriendChange.Add, pid);
    }

    /// <summary>The gift has arrived.</summary>
    public void ChangeFriendItemState()
    {
        Client.FriendList.Find(friend => friend.pid == currentGiveVimPlayerId)?.data = 1;
        SortFriendList(Client.FriendList);
        if (!isOpen) return;
        FriendData();
        giftSound.Play();
    }

    void GiveEnergy(string pid)
    {
        if (!ShowPlayerDetailUI.CheckPlayerIsFriend(pid))
        {
            Dialogs.Tip(NoFriend);
            return;
        }
        currentGiveVimPlayerId = pid;
        Dialogs.Ask(server => server.RequestFriendPresent(pid), delay: 0);
    }

    static int Claimable(int gifts) => FriendRules.Claimable(gifts, Client.LastNumOfGetVim, Client.PlayerInfo.vim);

    /// <summary>Why none of some gifts can be claimed now; empty if one can.</summary>
    public static string ClaimObstacle(int gifts) =>
        Claimable(gifts) > 0 ? "" : Dialogs.Text(Client.LastNumOfGetVim < 1 ? NoClaimsLeft : gifts == 0 ? NoGifts : EnergyFull);

    static void Claim(List<string> givers)
    {
        if (!Dialogs.IsRefused(ClaimObstacle(givers.Count))) TcpSendBuf.Instance.RequestGetPresentVimList(givers[..Claimable(givers.Count)]);
    }

    static string PidOf(SceneObject button) => button.GetAbove<FriendItem>()!.player.pid;
}
