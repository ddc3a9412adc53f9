using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_TeamBuyHomeResponse)]
    void ReceiveTeamBuyHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBTeamBuyHomeResponse>(content);
        var refused = IsRefused(reply.result);
        Cache.teamBuyingRuns = !refused && reply.endbuy != 0;
        MainBtnUI.Existing?.CheckEventButtons();
        if (Cache.teamBuyingRuns)
        {
            Cache.mTeamBuyHomeResponse = reply;
            TeamBuyUI.SetDot(true);
            TeamBuyUI.Opened?.SetHomeInfo();
        }
        else if (!refused && TeamBuyUI.Opened is { } window)
        {
            window.CloseSelf();
            UIManager.Instance.OpenUI("MainBtnUI");
            RecordUIManager.ClearAll();
        }
    }

    [Receives(S2C_TeamBuyListResponse)]
    void ReceiveTeamBuyListResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBTeamBuyListResponse>(content);
        if (!IsRefused(reply.result)) TeamBuyUI.Opened?.TeamBuyListResponse(reply);
    }

    [Receives(S2C_TeamBuyingRespons)]
    void ReceiveTeamBuyingResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBTeamBuyingResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mTeamBuyHomeResponse?.mark += reply.mark;
        TeamBuyUI.Opened?.TeamBuyingResponse();
    }

    [Receives(S2C_TeamBuyAwardResponse)]
    void ReceiveTeamBuyAwardResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBTeamBuyAwardResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        // Also behind a closed window, which would offer the prize again.
        Cache.mTeamBuyHomeResponse?.received = reply.received;
        TeamBuyUI.Opened?.TeamBuyAwardResponse(reply);
    }
}
