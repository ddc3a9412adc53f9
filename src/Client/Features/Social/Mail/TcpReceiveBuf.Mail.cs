namespace Veloria.Client;

partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveMailListResponse(PBMailListResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        Cache.mMailList = reply;
        Client.SetMailTipsSpr(reply);
        MailNewUI.Opened?.ReceiveMailList(reply);
    }

    [Receives]
    void ReceiveMailOpenResponse(PBMailOpenResponse reply) => MailNewUI.Instance.ReceiveMailDetail(reply);

    [Receives]
    void ReceiveMailDelResponse(PBMailDelResponse reply) => MailNewUI.Instance.ReceiveMailDelete(reply);

    [Receives]
    void ReceiveMailReciveResponse(PBMailReceiveResponse reply) => MailNewUI.Instance.ReceiveMailRewards(reply);
}
