namespace Veloria.Client;

partial class TcpSendBuf
{
    /// <summary>The target is a player for a private message, otherwise "0".</summary>
    public void ChatRequest(int channelType, string targetID, string message) =>
        Send(new PBChatRequest { pid = OwnId, channel = channelType, tarId = targetID, msg = message });

    public void ChatHomeRequest(int channelType) => Send(new PBChatHomeRequest { pid = OwnId, channel = channelType });

    public void WorldBroadcastRequest() => Send<PBWorldBroadcastRequest>();

    public void PVPShareRequest(int recordId, string pid) => Send(new PBPVPShareRequest { id = recordId, pid = pid });
}
