namespace Veloria.Client;

partial class TcpReceiveBuf
{
    const int EnergySentTip = 2324, AppliedTip = 2332;
    const int BlockedTip = 2333, UnfriendedTip = 2334, UnblockedTip = 2335, EnergyClaimedTip = 2338;

    [Receives]
    void ReceiveFriendsListResponse(PBFriendListResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        var window = FriendsUI.Opened;
        switch ((FriendPage)reply.type)
        {
            case FriendPage.Friend:
                FriendsUI.SortFriendList(Client.FriendList = reply.list);
                window?.FriendData();
                if (window is { recommendPanel.Active: true }) window.currentPage = FriendPage.Recommend;
                break;
            case FriendPage.GetVim:
                Client.GiftList = reply.list;
                Client.LastNumOfGetVim = reply.data;
                window?.GetVimData();
                window?.CheckRedPointState();
                break;
            case FriendPage.Blacklist:
                Client.BlackList = reply.list;
                window?.BlacklistData();
                break;
            case FriendPage.Apply:
                Client.ApplyList = reply.list;
                window?.ApplyData();
                window?.CheckRedPointState();
                break;
            case FriendPage.Recommend:
                FriendsUI.SortFriendList(Client.RecommendFriendList = reply.list);
                window?.RecommendFriendData();
                MainUI.Existing?.RecommendFriendRefreshLastTime = 0;
                FriendsUI.Existing?.recommendFriendCanRefresh = false;
                break;
        }
    }

    [Receives]
    void ReceivePlayerProfileResponse(PBProfilesResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result) || reply.list is not { } profile) ShowPlayerDetailUI.Opened?.CloseSelf();
        else if (FriendsUI.Opened is { addPanel.Active: true } friends) friends.SendAddFriendInfomation(profile.pid);
        else if (ShowPlayerDetailUI.Opened == null)
        {
            var card = ShowPlayerDetailUI.Instance;
            UIManager.Instance.OpenUI(UIName.SHOW_PLAYER_DETAIL_UI);
            if (UIManager.Instance.isOpenWindow(UIName.GUILD_UI)) card.SetGuildPlayerInfo(profile);
            else card.SetPlayerInfo(profile);
        }
    }

    [Receives]
    void ReceiveFriendAddResponse(PBFriendAddResponse reply)
    {
        if (IsRefused(reply.result)) return;
        var change = (FriendChange)reply.type;
        var card = ShowPlayerDetailUI.Opened;
        switch (change)
        {
            case FriendChange.Add:
                Dialogs.Tip(AppliedTip);
                if (card == null && FriendsUI.Opened is { addPanel.Active: true } friends) friends.CloseAddPanel();
                card?.CloseSelf();
                break;
            case FriendChange.Delete:
                Dialogs.Tip(UnfriendedTip);
                TcpSendBuf.Instance.RequestFriendsList((int)FriendPage.Friend);
                MessageBoxUI.Opened?.CloseSelf();
                card?.CloseSelf();
                break;
            case FriendChange.Block or FriendChange.Unblock:
                Dialogs.Tip(change == FriendChange.Block ? BlockedTip : UnblockedTip);
                TcpSendBuf.Instance.RequestFriendsList((int)FriendPage.Blacklist);
                card?.CloseSelf();
                break;
            case FriendChange.Agree or FriendChange.Refuse:
                TcpSendBuf.Instance.RequestFriendsList((int)FriendPage.Apply);
                break;
        }
    }

    [Receives]
    void ReceiveFriendPresentResponse(PBFriendPresentResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Dialogs.Tip(EnergySentTip);
        FriendsUI.Existing?.ChangeFriendItemState();
    }

    [Receives]
    void ReceiveGetPresentVimResponse(PBGetPresentVimResponse reply)
    {
        if (IsRefused(reply.result)) return;
        Dialogs.Tip(EnergyClaimedTip);
        TcpSendBuf.Instance.RequestFriendsList((int)FriendPage.GetVim);
        FriendsUI.Existing?.CheckRedPointState();
        FriendsUI.Opened?.giftSound.Play();
    }
}
