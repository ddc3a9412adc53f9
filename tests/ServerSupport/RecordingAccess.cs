using Veloria.Rules;

namespace Veloria.Tests;

/// <summary>Recordings without the arena fight and the chat message that bring them about.</summary>
public static class RecordingAccess
{
    public static int ReserveRecording(this GameServer server, string account) => server.Read(account, server.ReserveRecording);

    /// <summary>Puts a link to it into the world channel.</summary>
    public static void ShareRecording(this GameServer server, string account, int id) => server.Edit(account, player =>
        server.Say(ChatRooms.World, new() { pid = player.Pid, name = account }, new ReplayLink("A fight", "", id, player.Pid).ToString()));
}
