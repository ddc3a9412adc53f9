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
        MailNewUI.Opened?.ReceiveMailList(reply);
    }

    [Receives(S2C_MailOpenResponse)]
    void ReceiveMailOpenResponse(byte[] content) => MailNewUI.Instance.ReceiveMailDetail(Program.GetInfo<PBMailOpenResponse>(content));

    [Receives(S2C_MailDelResponse)]
    void ReceiveMailDelResponse(byte[] content) => MailNewUI.Instance.ReceiveMailDelete(Program.GetInfo<PBMailDelResponse>(content));

    [Receives(S2C_MailReceiveResponse)]
    void ReceiveMailReciveResponse(byte[] content) => MailNewUI.Instance.ReceiveMailRewards(Program.GetInfo<PBMailReceiveResponse>(content));
}
