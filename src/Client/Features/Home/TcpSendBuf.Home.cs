namespace Veloria.Client;

partial class TcpSendBuf
{
    public void ReqFackbookState() => Send<PBShareRequest>();

    /// <summary>0 for a share, 1 for a like, 2 for a bound account.</summary>
    public void SendFackbookReward(int type) => Send(new PBShareGetAwardRequest { type = type });
}
