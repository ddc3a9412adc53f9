namespace Veloria.Client;

partial class TcpSendBuf
{
    public void RequestSGUpdateInfo() => Send<PBSmallGameUpdateRequest>();
}
