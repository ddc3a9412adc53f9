using System.Globalization;

namespace Veloria.Server;

/// <param name="Portrait">The role whose portrait stands beside the mail.</param>
public sealed record MailSender(string Name, int Portrait)
{
    public static readonly MailSender Postmistress = new("The Postmistress", 2812);
}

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
    const int KeptMails = 50;

    public List<Mail> Mails { get; set; } = [];

    /// <summary>How many mails the player has been sent; it numbers them.</summary>
    public int MailCount { get; set; }

    /// <summary>Equal gifts are added up. A full mailbox drops its oldest mail: a read one if there is one. When all hold gifts, those of the oldest are handed over.</summary>
    public void AddMail(long now, string title, string text, IEnumerable<ActiveTaskReward> gifts, MailSender? from = null)
    {
        from ??= MailSender.Postmistress;
        if (Mails.Count >= KeptMails)
        {
            var dropped = Mails.MinBy(mail => (mail.HasGifts, !mail.IsRead, mail.Sent))!;
            Mails.Remove(dropped);
            Give(dropped.Gifts);
        }
        Mails.Add(new()
        {
            Id = (++MailCount).ToString(CultureInfo.InvariantCulture),
            Title = title,
            Text = text,
            From = from.Name,
            Portrait = from.Portrait,
            Sent = now,
            Gifts =
            [
                .. gifts.Where(gift => gift is { mId: > 0, mNum: > 0 }).GroupBy(gift => gift with { mNum = 0 },
                    (kind, same) => kind with { mNum = int.CreateSaturating(same.Sum(gift => (long)gift.mNum)) }),
            ],
        });
    }

    [OnNewPlayer]
    void SendWelcomeMail(long now) => AddMail(now, "A lamp for the road",
        "Dear Lampwarden,\nthe sixteen lanterns are out and the geese have stopped honking. "
        + "We would be grateful if you looked into it.\nEnclosed: something golden for company, and something for the tea.",
        [
            new(mId: 8061, mType: (int)RewardItemType.Item, mNum: 1),
            new(mId: Currencies.Diamonds, mType: (int)RewardItemType.Diamond, mNum: 100),
        ]);
}
