namespace Veloria.Server;

/// <summary>
/// On <see cref="GameServer"/>: <c>bool M(int id, Player? viewer)</c> says whether the feature shows that player a link to a
/// recording, or with no viewer anybody. Only who is shown one may download it, and a file without links is deleted.
/// </summary>
sealed class LinksRecordingAttribute : HookAttribute;

partial class GameServer
{
    static readonly Func<GameServer, int, Player?, bool>[] recordingLinks =
        Hooks<LinksRecordingAttribute>.InOrder<Func<GameServer, int, Player?, bool>>(typeof(GameServer));

    internal RecordingFiles Recordings => field ??= new(Path.Combine(Options.Folder, "recordings"), Options.Log);

    /// <summary>The id under which a player may upload the fight that has just ended, until the next one does.</summary>
    internal int ReserveRecording(Player recorder)
    {
        var id = recorder.RecordingToUpload = ++Realm.LastRecording;
        // A save that was set back hands out ids again.
        Recordings.Delete(id);
        return id;
    }

    internal bool IsRecordingLinked(int id, Player? viewer = null) => Array.Exists(recordingLinks, links => links(this, id, viewer));

    [LinksRecording]
    bool IsLinkedInChat(int id, Player? _) => Realm.Chat.HasLink(id);
}

partial class Realm
{
    public int LastRecording { get; set; }
}

partial class Player
{
    /// <summary>The id of the last fight's recording until it has come; else 0.</summary>
    public int RecordingToUpload { get; set; }
}
