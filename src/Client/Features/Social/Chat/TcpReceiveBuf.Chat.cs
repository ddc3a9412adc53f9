namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveChatHomeResponse(PBChatHomeResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) ChatUI.Existing?.SetChatMessage(reply);
    }

    [Receives]
    void ReceiveChatResponse(PBChatResponse reply)
    {
        if (IsRefused(reply.result)) ChatUI.Opened?.ReturnMessage();
        else ChatUI.Opened?.SetRefreshChatMessage(reply);
    }

    [Receives]
    void ReceivePVPShareResponse(PBPVPShareResponse reply)
    {
        CloseWaiting();
        if (!IsRefused(reply.result)) ChatUI.Opened?.PVPShareResponse(reply);
    }

    [Receives]
    void ReceiveBroadcastResponse(PBBroadcastResponse reply) =>
        MessageHorseLampUI.Instance.ReceiveBroadcastResponse(reply);

    [Receives]
    void ReceiveWorldBroadcastResponse(PBWorldBroadcastResponse reply) =>
        MessageWorldHorseLampUI.Instance.ReceiveWorldBroadcastResponse(reply);
}
