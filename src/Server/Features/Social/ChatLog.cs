namespace Veloria.Server;

/// <summary>One message, with the looks that its sender had at the time.</summary>
public sealed record ChatLine(string SenderId, string Name, int Level, int Icon, int Frame, string Text, long Time)
{
    public static ChatLine Of(PBPlayerProfile sender, string text, long time) =>
        new(sender.pid, sender.name, sender.level, sender.head, sender.frame, text, time);
}

/// <summary>The names under which the public channels are kept.</summary>
public static class ChatRooms
{
    public const string World = "world";

    public static string Guild(string guildId) => "guild " + guildId;
}

/// <summary>The last lines of the world channel and of every guild's.</summary>
public sealed class ChatLog
{
    public const int KeptLines = 50;

    public Dictionary<string, List<ChatLine>> Rooms { get; set; } = [];

    /// <summary>For each room, the interval of time in which a bot last spoke there.</summary>
    public Dictionary<string, long> LastChatter { get; set; } = [];

    public IReadOnlyList<ChatLine> Lines(string room) => Rooms.GetValueOrDefault(room) ?? [];

    public void Add(string room, ChatLine line)
    {
        if (!Rooms.TryGetValue(room, out var lines)) Rooms[room] = lines = [];
        lines.Add(line);
        if (lines.Count > KeptLines) lines.RemoveAt(0);
    }

    public void Clear(string room)
    {
        Rooms.Remove(room);
        LastChatter.Remove(room);
    }

    /// <summary>Whether a line still links to a recording; with a sharer, whether one of theirs does.</summary>
    public bool HasLink(int recordId, string? sharerId = null) => Rooms.Values.Any(lines => lines.Exists(line =>
        ReplayLink.Parse(line.Text) is { } link && link.RecordId == recordId && (sharerId == null || link.SharerId == sharerId)));
}

partial class Realm
{
    public ChatLog Chat { get; set; } = new();

    /// <summary>When somebody wrote the last line that is still kept, in public or in private; 0 without one.</summary>
    internal long LastWordOf(string pid) => Chat.Rooms.Values.SelectMany(lines => lines)
        .Concat(Players().SelectMany(player => player.PrivateChat).Select(said => said.Line))
        .Where(line => line.SenderId == pid).Select(line => line.Time).DefaultIfEmpty().Max();
}
