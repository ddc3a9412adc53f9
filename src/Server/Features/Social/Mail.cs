namespace Veloria.Server;

/// <summary>A mail. One with gifts is gone when they are taken.</summary>
public sealed class Letter
{
    public required string Id { get; init; }

    public required string Title { get; init; }

    public required string Text { get; init; }

    public required string From { get; init; }

    /// <summary>The role whose portrait stands beside it.</summary>
    public int Portrait { get; init; }

    /// <summary>Milliseconds since 1970.</summary>
    public long Sent { get; init; }

    public bool IsRead { get; set; }

    public List<ActiveTaskReward> Gifts { get; set; } = [];

    public bool HasGifts => Gifts.Count > 0;
}

partial class Player
{
    public List<Letter> Mails { get; set; } = [];
}
