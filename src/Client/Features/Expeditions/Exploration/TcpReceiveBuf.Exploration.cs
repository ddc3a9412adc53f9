namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveMysticalResponse(PBMysticalResponse reply)
    {
        CloseWaiting();
        var window = MysticalUI.Opened;
        if (IsRefused(reply.result))
        {
            window?.ReturnFromRefusedVisit();
            return;
        }
        window?.ReceiveMaps(reply);
        // The dot and the next opening read the cache: a friend's maps stay out of it.
        if (window is { IsOnMySelfMysticalUI: false }) return;
        Cache.mMysticalResponse = reply;
        ChallengeDots.CheckMysticalRedPoint();
    }

    [Receives]
    void ReceiveMysticalFightResponse(PBMysticalFightResponse reply)
    {
        if (IsRefused(reply.result)) CloseWaiting();
        else StartFight(reply.infos);
    }

    [Receives]
    void ReceiveMysticalEndFightResponse(PBMysticalEndFightResponse reply)
    {
        if (FightRender.Instance.AwaitsResult && !EndsFight(reply.result)) FightRender.Instance.ReceiveMysticalEndFightResult(reply);
    }

    [Receives]
    void ReceiveStartMysticalResponse(PBStartMysticalResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result) && reply.mystical != null) MysticalUI.Opened?.OpenMysticalResult(reply.mystical);
    }

    [Receives]
    void ReceiveGetMysticalRewardResponse(PBGetMysticalRewardResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) MysticalUI.Opened?.AfterGetReward();
    }

    [Receives]
    void ReceiveGetFriendMysticalResponse(PBGetFriendMysticalResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) MysticalUI.Opened?.InitFriendList(reply.friendMystical);
    }

    [Receives]
    void ReceiveSaveMysticalBollapseResponse(PBSaveMysticalBollapseResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) MysticalUI.Opened?.SetHelpedFriendInfo();
    }
}
