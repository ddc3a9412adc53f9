using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_ChatHomeResponse)]
    void ReceiveChatHomeResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBChatHomeResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) ChatUI.Existing?.SetChatMessage(reply);
    }

    [Receives(S2C_ChatResponse)]
    void ReceiveChatResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBChatResponse>(content);
        if (IsRefused(reply.result)) ChatUI.Opened?.ReturnMessage();
        else ChatUI.Opened?.SetRefreshChatMessage(reply);
    }

    [Receives(S2C_PVPShareResponse)]
    void ReceivePVPShareResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBPVPShareResponse>(content);
        CloseWaiting();
        if (!IsRefused(reply.result)) ChatUI.Opened?.PVPShareResponse(reply);
    }

    [Receives(S2C_BroadcastResponse)]
    void ReceiveBroadcastResponse(byte[] content) =>
        MessageHorseLampUI.Instance.ReceiveBroadcastResponse(Program.GetInfo<PBBroadcastResponse>(content));

    [Receives(S2C_WorldBroadcastResponse)]
    void ReceiveWorldBroadcastResponse(byte[] content) =>
        MessageWorldHorseLampUI.Instance.ReceiveWorldBroadcastResponse(Program.GetInfo<PBWorldBroadcastResponse>(content));
}
