namespace Veloria.Server;

// The server never unpacks a recording: clients check what they play.
partial class Session
{
    PBRecordUploadResponse Answer(PBRecordUploadRequest request)
    {
        if (request.rid == 0 || request.rid != Player.RecordingToUpload) throw new Refusal("Only your last fight can be recorded, once.");
        if (request.record.Length is 0 or > FightRecordData.MaxFileBytes) throw new Refusal("This recording doesn't fit on the shelf.");
        server.Recordings.DeleteWhere(id => !server.IsRecordingLinked(id));
        if (!server.Recordings.Store(request.rid, request.record)) throw new Refusal("No recording was kept. The fight counts.");
        Player.RecordingToUpload = 0;
        return new();
    }

    PBRecordDownloadResponse Answer(PBRecordDownloadRequest request) => new()
    {
        record = (server.IsRecordingLinked(request.record, Player) ? server.Recordings.Read(request.record) : null)
            ?? throw new Refusal("This recording is gone."),
    };
}
