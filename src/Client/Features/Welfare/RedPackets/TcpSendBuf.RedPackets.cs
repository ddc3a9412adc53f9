namespace Veloria.Client;

partial class TcpSendBuf
{
    public void RedPackedHomeRequest() => Send<PBRedPackedHomeRequest>();

    public void RedPackedMyRequest() => Send<PBRedPackedMyRequest>();

    public void RedPackedRankRequest(int type, string pid, string rid) =>
        Send(new PBRedPackedRankRequest { type = type, pid = pid, rid = rid });

    public void RedPackedRobRequest(string pid, string rid, int type) =>
        Send(new PBRedPackedRobRequest { pid = pid, rid = rid, type = type });
}
