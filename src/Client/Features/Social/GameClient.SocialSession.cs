namespace Veloria.Client;

partial class GameClient
{
    [On(SessionEvent.LoggedOut)]
    void ForgetFriends()
    {
        foreach (var list in (List<PBPlayerProfile>[])[friendsList, giftList, blackList, applyList, recommendFriendList]) list.Clear();
    }
}
