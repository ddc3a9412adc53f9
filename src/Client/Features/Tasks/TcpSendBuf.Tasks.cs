namespace Veloria.Client;

partial class TcpSendBuf
{
    public void ReqTaskListRequest(int type) => Send(new PBTaskListRequest { pid = OwnId, type = type });

    public void ReqTaskSubmitRequest(int type, int tid) => Send(new PBTaskSubmitRequest { pid = OwnId, type = type, tid = tid });

    public void TaskMarkBoxRequest(int index) => Buy(new PBTaskMarkBoxRequest { index = index });
}
