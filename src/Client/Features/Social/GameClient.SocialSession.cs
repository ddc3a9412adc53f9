namespace Veloria.Client;

partial class GameClient
{
    /// <summary>Tells the home screen whether a letter is unread or still holds a reward.</summary>
    public void SetMailTipsSpr(PBMailListResponse? list)
    {
        if (list != null) MainBtnUI.Existing?.SetMailUITipsSpr(list.mails.Exists(static mail => mail is { open: 0 } or { open: 1, rewards.Count: > 0 }));
    }

    [On(SessionEvent.LoggedOut)]
    void ForgetFriends()
    {
        foreach (var list in (List<PBPlayerProfile>[])[friendsList, giftList, blackList, applyList, recommendFriendList]) list.Clear();
    }
}
