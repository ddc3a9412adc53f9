namespace Veloria.Client;

partial class TcpReceiveBuf
{
    /// <summary>The fight is booked and plays already, whatever becomes of its recording.</summary>
    [Receives]
    void ReceiveRecordUploadResponse(PBRecordUploadResponse reply) => IsRefused(reply.result);

    [Receives]
    void ReceiveRecordDownloadResponse(PBRecordDownloadResponse reply)
    {
        CloseWaiting();
        RecordViewRender.Instance.ReceiveDownload(IsRefused(reply.result) ? null : reply.record);
    }
}
