using static Veloria.Protocol.S2CProtocol;

namespace Veloria.Client;

partial class TcpReceiveBuf
{
    /// <summary>The fight is booked and plays already, whatever becomes of its recording.</summary>
    [Receives(S2C_RecordUploadResponse)]
    void ReceiveRecordUploadResponse(byte[] content) => IsRefused(Program.GetInfo<PBRecordUploadResponse>(content).result);

    [Receives(S2C_RecordDownloadResponse)]
    void ReceiveRecordDownloadResponse(byte[] content)
    {
        var reply = Program.GetInfo<PBRecordDownloadResponse>(content);
        CloseWaiting();
        RecordViewRender.Instance.ReceiveDownload(IsRefused(reply.result) ? null : reply.record);
    }
}
