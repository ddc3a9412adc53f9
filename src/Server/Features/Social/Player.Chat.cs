namespace Veloria.Server;

/// <summary>A private message as one of its two players keeps it.</summary>
public sealed record PrivateLine(string PartnerId, string PartnerName, ChatLine Line)
{
    public bool IsReceived() => Line.SenderId == PartnerId;
}

partial class Player
{
    /// <summary>Shorter than the pause that the chat window keeps by itself.</summary>
    const long ChatCooldown = 1000;

    /// <summary>With all partners, the oldest first.</summary>
    public List<PrivateLine> PrivateChat { get; set; } = [];

    public int UnreadPrivateLines { get; set; }

    public long LastChatAt { get; set; }

    public void RequireName()
    {
        if (Name == "") throw new Refusal("Choose a name first.");
    }

    public void RequireChatPause(long now)
    {
        if (now >= LastChatAt && now < LastChatAt + ChatCooldown) throw new Refusal("Take a breath between two messages.");
    }

    public void AddPrivateLine(PrivateLine line)
    {
        PrivateChat.Add(line);
        if (PrivateChat.Count > ChatLog.KeptLines) PrivateChat.RemoveAt(0);
        if (line.IsReceived()) UnreadPrivateLines++;
    }
}
