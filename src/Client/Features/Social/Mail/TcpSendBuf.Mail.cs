namespace Veloria.Client;

partial class TcpSendBuf
{
    /// <summary>Asks for mail newer than a time; 0 for all of it.</summary>
    public void ReqMailListRequest(int lastTime) => Send(new PBMailListRequest { pid = OwnId, create_time = lastTime });

    public void ReqMailOpenRequest(string eid) => Send(new PBMailOpenRequest { pid = OwnId, eid = eid });

    public void ReqMailReceiveRequest(string eid) => Buy(new PBMailReceiveRequest { pid = OwnId, eid = eid });
}
