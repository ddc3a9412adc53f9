namespace Veloria.Client;

partial class TcpSendBuf
{
    public void SendRecordUploadRequest(int recordID, byte[] data) => Send(new PBRecordUploadRequest { rid = recordID, record = data });

    public void SendRecordDownloadRequest(int recordID) => Send(new PBRecordDownloadRequest { record = recordID });
}
