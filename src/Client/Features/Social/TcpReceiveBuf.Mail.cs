using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives(S2C_MailListResponse)]
    void ReceiveMailListResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBMailListResponse>(content);
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mMailList = reply;
        Client.SetMailTipsSpr(reply);
    }
}
