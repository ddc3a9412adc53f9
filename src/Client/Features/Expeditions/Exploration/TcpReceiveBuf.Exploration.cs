using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_MysticalResponse)]
    void ReceiveMysticalResponse(byte[] content)
    {
        CloseWaiting();
        var (reply, window) = (Program.GetInfo<PBMysticalResponse>(content), MysticalUI.Opened);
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

    [Receives(S2C_MysticalFightResponse)]
    void ReceiveMysticalFightResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBMysticalFightResponse>(content);
        if (IsRefused(reply.result)) CloseWaiting();
        else StartFight(reply.infos);
    }

    [Receives(S2C_MysticalEndFightResponse)]
    void ReceiveMysticalEndFightResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBMysticalEndFightResponse>(content);
        if (FightRender.Instance.AwaitsResult && !EndsFight(reply.result)) FightRender.Instance.ReceiveMysticalEndFightResult(reply);
    }

    [Receives(S2C_StartMysticalResponse)]
    void ReceiveStartMysticalResponse(byte[] content)
    {
        CloseWaiting();
        var reply = Program.GetInfo<PBStartMysticalResponse>(content);
        if (!IsRefused(reply.result) && reply.mystical != null) MysticalUI.Opened?.OpenMysticalResult(reply.mystical);
    }

    [Receives(S2C_GetMysticalRewardResponse)]
    void ReceiveGetMysticalRewardResponse(byte[] content)
    {
        CloseWaiting();
        if (!IsRefused(Program.GetInfo<PBGetMysticalRewardResponse>(content).result)) MysticalUI.Opened?.AfterGetReward();
    }

    [Receives(S2C_GetFriendMysticalResponse)]
    void ReceiveGetFriendMysticalResponse(byte[] content)
    {
        CloseWaiting();
        var reply = Program.GetInfo<PBGetFriendMysticalResponse>(content);
        if (!IsRefused(reply.result)) MysticalUI.Opened?.InitFriendList(reply.friendMystical);
    }

    [Receives(S2C_SaveMysticalBollapseResponse)]
    void ReceiveSaveMysticalBollapseResponse(byte[] content)
    {
        CloseWaiting();
        if (!IsRefused(Program.GetInfo<PBSaveMysticalBollapseResponse>(content).result)) MysticalUI.Opened?.SetHelpedFriendInfo();
    }
}
