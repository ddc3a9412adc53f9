namespace Veloria.Client;

partial class TcpSendBuf
{
    public void SendPlayerGuide() =>
        Send(new PBNewPlayerGuideRequest { pid = OwnId, guide_point = Client.PlayerInfo.guide_point });
}
