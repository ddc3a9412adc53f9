namespace Veloria.Client;

// Recordings on their way to and from the server.
partial class RecordViewRender
{
    /// <summary>Those that have been sent or fetched in this session, by their ids.</summary>
    public readonly Dictionary<int, byte[]> VideoDataDic = [];

    // A reply doesn't say which recording it brings.
    readonly Queue<int> askedFor = [];

    /// <summary>Leaves a fight with the server under the id that it has given. Nothing waits for the answer.</summary>
    public void Upload(int recordId, FightRecordData record)
    {
        var file = record.SaveAsFile();
        VideoDataDic[recordId] = file;
        TcpSendBuf.Instance.SendRecordUploadRequest(recordId, file);
    }

    /// <summary>Plays a stored recording, fetching it first if need be. Afterwards the top of the back-stack opens again.</summary>
    public void Watch(int recordId)
    {
        Client.mSelVideoID = recordId;
        if (VideoDataDic.TryGetValue(recordId, out var file)) PlayStored(file);
        else if (!askedFor.Contains(recordId))
        {
            askedFor.Enqueue(recordId);
            Dialogs.Ask(server => server.SendRecordDownloadRequest(recordId));
        }
    }

    /// <param name="file">None if the server has refused.</param>
    public void ReceiveDownload(byte[]? file)
    {
        if (!askedFor.TryDequeue(out var recordId) || file == null) return;
        VideoDataDic[recordId] = file;
        if (recordId == Client.mSelVideoID) PlayStored(file);
    }

    void PlayStored(byte[] file)
    {
        // The player may have gone on to a fight or another recording meanwhile.
        if (Client.mGameState != GameState.GameState_Room || VreadData != null) return;
        VideoData = file;
        StartView();
    }

    /// <summary>After a reconnect: replies to earlier requests won't come, and the time scale has been reset to 1.</summary>
    internal void Reconnected()
    {
        askedFor.Clear();
        if (RoleManager != null) ApplySpeed();
    }

    internal void ForgetRecordings()
    {
        askedFor.Clear();
        VideoDataDic.Clear();
        VideoData = null;
    }
}

partial class GameClient
{
    [On(SessionEvent.Renewed)]
    void ResumeReplay() => RecordViewRender.Instance.Reconnected();

    [On(SessionEvent.LoggedOut)]
    void ForgetRecordings() => RecordViewRender.Instance.ForgetRecordings();
}
