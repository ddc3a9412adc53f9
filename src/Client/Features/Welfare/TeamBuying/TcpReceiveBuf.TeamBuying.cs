namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveTeamBuyHomeResponse(PBTeamBuyHomeResponse reply)
    {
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
            UIManager.Instance.OpenUI(UIName.MAIN_BTN_UI);
            RecordUIManager.ClearAll();
        }
    }

    [Receives]
    void ReceiveTeamBuyListResponse(PBTeamBuyListResponse reply)
    {
        if (!IsRefused(reply.result)) TeamBuyUI.Opened?.TeamBuyListResponse(reply);
    }

    [Receives]
    void ReceiveTeamBuyingResponse(PBTeamBuyingResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mTeamBuyHomeResponse?.mark += reply.mark;
        TeamBuyUI.Opened?.TeamBuyingResponse();
    }

    [Receives]
    void ReceiveTeamBuyAwardResponse(PBTeamBuyAwardResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        // Also behind a closed window, which would offer the prize again.
        Cache.mTeamBuyHomeResponse?.received = reply.received;
        TeamBuyUI.Opened?.TeamBuyAwardResponse(reply);
    }
}
