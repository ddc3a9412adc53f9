namespace Veloria.Server;

partial class Session
{
    // Clients take every reply as the whole list, whatever time they send.
    PBMailListResponse Answer(PBMailListRequest _) => new() { mails = [.. Player.Mails.Select(Record)], create_time = server.Now };

    /// <summary>An open mailbox lists new mail at once.</summary>
    [Pushes]
    void PushMail()
    {
        if (snapshot.ChangedNumbers("mail", [(0, Player.MailCount)]).Count > 0) Send(Answer(new PBMailListRequest()));
    }

    PBMailOpenResponse Answer(PBMailOpenRequest request)
    {
        FindMail(request.eid).IsRead = true;
        return new();
    }

    PBMailReceiveResponse Answer(PBMailReceiveRequest request)
    {
        var mail = FindMail(request.eid);
        if (!mail.HasGifts) throw new Refusal("There is nothing left in this mail.");
        var gifts = Gifts(mail);
        Player.Mails.Remove(mail);
        Player.Give(mail.Gifts);
        return new() { eid = mail.Id, rewards = gifts };
    }

    [RedDot(RedPointType.MAIL_RECEIVE)]
    int WaitingMails() => Player.Mails.Count(mail => !mail.IsRead || mail.HasGifts);

    Mail FindMail(string id) => Player.Mails.Find(mail => mail.Id == id) ?? throw new Refusal("This mail is gone.");

    PBMail Record(Mail mail) => new()
    {
        id = mail.Id,
        open = mail.IsRead ? 1 : 0,
        title = mail.Title,
        content = mail.Text,
        create_time = mail.Sent,
        stat = mail.HasGifts ? 0 : 1,
        rewards = Gifts(mail),
        rName = mail.From,
        rIcon = mail.Portrait.ToString(System.Globalization.CultureInfo.InvariantCulture),
        mailType = mail.HasGifts ? 1 : 0,
    };

    List<PBMailReward> Gifts(Mail mail) => mail.Gifts.ConvertAll(gift =>
    {
        var (fragment, fragments) = Player.ReplacementOf((RewardItemType)gift.mType, gift.mId);
        return new PBMailReward { type = ShownType(gift), iid = gift.mId, num = gift.mNum, hero_sp = fragment, hero_sp_num = fragments * gift.mNum };
    });

    // The mail's page has no cell for some of the currencies' own types.
    static int ShownType(ActiveTaskReward gift) =>
        (RewardItemType)gift.mType is RewardItemType.Tower or RewardItemType.Relive or RewardItemType.Span or RewardItemType.FashionM
            or RewardItemType.PetM ? (int)RewardItemType.Item : gift.mType;
}
