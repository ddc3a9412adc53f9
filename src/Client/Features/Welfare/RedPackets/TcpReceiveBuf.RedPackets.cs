namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveRedPackedHomeResponse(PBRedPackedHomeResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) RedPacketUI.Opened?.RedPackedHomeResponse(reply);
    }

    [Receives]
    void ReceiveRedPackedMyResponse(PBRedPackedMyResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) RedPacketUI.Opened?.RedPackedMyResponse(reply);
    }

    [Receives]
    void ReceiveRedPackedRankResponse(PBRedPackedRankResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) RedPacketUI.Opened?.RedPackedRankResponse(reply);
    }

    [Receives]
    void ReceiveRedpackedRobResponse(PBRedPackedRobResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) RedPacketUI.Opened?.RedPackedRobResponse(reply);
    }

    [Receives]
    void ReceiveRedPackedResponse(PBRedPackedResponse push)
    {
        // Pushed when the event begins or ends. What the packets' window has asked for may then stay without an answer.
        if (RedPacketUI.Opened != null)
        {
            MessageBoxManager.Instance.AwaitAny();
            CloseWaiting();
        }
        if (IsRefused(push.result) || push.flag is not (0 or 1)) return;
        Cache.redPacketsRun = push.flag == 1;
        if (!Cache.redPacketsRun) RedPacketUI.Opened?.CloseSelf();
        MainBtnUI.Existing?.CheckEventButtons();
    }
}
