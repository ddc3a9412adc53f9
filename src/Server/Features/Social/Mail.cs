namespace Veloria.Server;

/// <summary>A mail. One with gifts is gone when they are taken.</summary>
public sealed class Mail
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
    const int Postmistress = 2812;

    public List<Mail> Mails { get; set; } = [];

    [OnNewPlayer]
    void SendWelcomeMail(long now)
    {
        Mails.Add(new()
        {
            Id = "welcome",
            Title = "A lamp for the road",
            Text = "Dear Lampwarden,\nthe sixteen lanterns are out and the geese have stopped honking. "
                + "We would be grateful if you looked into it.\nEnclosed: something golden for company, and something for the tea.",
            From = "The Postmistress",
            Portrait = Postmistress,
            Sent = now,
            Gifts =
            [
                new(mId: 8061, mType: (int)RewardItemType.Item, mNum: 1),
                new(mId: Currencies.Diamonds, mType: (int)RewardItemType.Diamond, mNum: 100),
            ],
        });
    }
}
