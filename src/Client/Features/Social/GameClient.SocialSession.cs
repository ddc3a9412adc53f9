namespace Veloria.Client;

partial class GameClient
{
    public string OfficialAccount = "";

    /// <summary>Tells the home screen whether a mail is waiting.</summary>
    public void SetMailTipsSpr(PBMailListResponse? list)
    {
        if (list != null) MainBtnUI.Existing?.SetMailUITipsSpr(list.mails.Exists(MailNewUI.IsWaiting));
    }

    [On(SessionEvent.LoggedOut)]
    void ForgetFriends()
    {
        foreach (var list in (List<PBPlayerProfile>[])[friendsList, giftList, blackList, applyList, recommendFriendList]) list.Clear();
        lastNumOfGetVim = 0;
    }

    [AsksAtStart(Order = 220)]
    void AskForMissingMail()
    {
        if (mTcpMes.mMailList == null) TcpSendBuf.Instance.ReqMailListRequest(0);
    }

    /// <summary>Energy can be sent again.</summary>
    [On(SessionEvent.DayBegan)]
    void RenewFriends() => TcpSendBuf.Instance.RequestFriendsList((int)FriendPage.Friend);

    [AsksAtStart(Order = 240)]
    void AskForFriends()
    {
        List<PBPlayerProfile>[] lists = [friendsList, giftList, blackList, applyList];
        for (var type = 0; type < lists.Length; type++)
            if (lists[type].Count == 0) TcpSendBuf.Instance.RequestFriendsList(type);
        TcpSendBuf.Instance.GetSignRequest();
    }
}
