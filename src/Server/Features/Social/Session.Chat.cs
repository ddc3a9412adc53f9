namespace Veloria.Server;

partial class Session
{
    const int LegendDrawnText = 41000;

    int newsHeard;

    PBChatHomeResponse Answer(PBChatHomeRequest request)
    {
        List<PBChatContent> content;
        if ((ChatType)request.channel == ChatType.C_PrivateChat)
        {
            content = Player.PrivateChat.ConvertAll(ChatEntry);
            Player.UnreadPrivateLines = 0;
        }
        // An open window goes on asking after its player has left the guild.
        else content = EnterChatRoom((ChatType)request.channel) is { } room ? [.. server.Realm.Chat.Lines(room).Select(ChatEntry)] : [];
        return new() { channel = request.channel, num = content.Count, content = content };
    }

    /// <summary>Only the sender gets the reply, which clients draw as their own message; the others find it at their next poll.</summary>
    PBChatResponse Answer(PBChatRequest request)
    {
        Player.RequireName();
        Player.RequireChatPause(server.Now);
        var channel = (ChatType)request.channel;
        var entry = channel == ChatType.C_PrivateChat ? SayInPrivate(request.tarId, request.msg) : SayInPublic(channel, request.msg);
        Player.LastChatAt = server.Now;
        return new()
        {
            channel = request.channel, srcId = entry.srcId, srcName = entry.srcName, msg = entry.msg,
            level = entry.level, icon = entry.icon, frame = entry.frame, time = entry.time,
        };
    }

    PBWorldBroadcastResponse Answer(PBWorldBroadcastRequest _)
    {
        var lines = server.News.After(newsHeard);
        newsHeard = server.News.Count;
        return new() { content = lines.ConvertAll(line => line.Text), mine = lines.Exists(line => line.About == Player) ? 1 : 0 };
    }

    /// <summary>Heroes of the highest grade make the news.</summary>
    void ReportLegends(List<PBBox> drawn)
    {
        if (Player.Name == "") return;
        var template = FontInfoTable.Instance.getFont(LegendDrawnText);
        foreach (var box in drawn.Where(box => box.type == (int)RewardItemType.Hero && EnlistPreviewTable.Instance.sqHeroIds.Contains(box.iid)))
            server.AddNews(Placeholders.Fill(template, ("_Name", WorldNews.Name(Player.Name)), ("_Hero", WorldNews.Hero(box.iid))), Player);
    }

    [RedDot(RedPointType.CHAT_RECEIVE)]
    int UnreadPrivateLines() => Player.UnreadPrivateLines;

    PBChatContent SayInPublic(ChatType channel, string message)
    {
        var room = EnterChatRoom(channel) ?? throw new Refusal("You are in no guild.");
        if (channel == ChatType.C_WorldChat && !Player.IsOpen(OpenUILevel.CHAT)) throw new Refusal("The world channel isn't open to you yet.");
        var text = ReplayLink.Parse(message) is { } link ? OwnReplayLink(link).ToString() : ChatText(message);
        server.Say(room, Self.Profile(withTeam: false), text);
        return ChatEntry(server.Realm.Chat.Lines(room)[^1]);
    }

    PBChatContent SayInPrivate(string partnerId, string message)
    {
        var partner = server.Population.Require(partnerId);
        if (partner == Self) throw new Refusal("That's you!");
        if (Player.Blocks(partner.Pid)) throw new Refusal("This player is on your blacklist.");
        if (partner.Real?.Blocks(Player.Pid) == true) throw new Refusal("This player takes no messages from you.");
        var said = new PrivateLine(partner.Pid, partner.Name, ChatLine.Of(Self.Profile(withTeam: false), ChatText(message), server.Now));
        Player.AddPrivateLine(said);
        if (partner.Real is { } real) real.AddPrivateLine(new(Player.Pid, Player.Name, said.Line));
        else new BotChatter(server).Answer(partner, Player);
        return ChatEntry(said);
    }

    /// <summary>The room of a public channel, with the bots' lines up to now; null for the guild channel of a player without one.</summary>
    string? EnterChatRoom(ChatType channel)
    {
        var (room, bots) = channel switch
        {
            ChatType.C_WorldChat => (ChatRooms.World, server.Population.Bots),
            ChatType.C_GuildChat => GuildChatRoom(),
            _ => throw new Refusal("There is no such channel."),
        };
        if (room != null) new BotChatter(server).CatchUp(room, bots);
        return room;
    }

    (string? Room, IReadOnlyList<PlayerView> Bots) GuildChatRoom() => server.Guilds.Of(Player.Pid) is { } guild
        ? (ChatRooms.Guild(Player.Record().guild), [.. guild.Members.Select(server.Guilds.View).Where(member => member.IsBot)])
        : (null, []);

    /// <summary>Of what the client sent only the recording's id and the comment count.</summary>
    ReplayLink OwnReplayLink(ReplayLink sent)
    {
        var comment = LimitedChatText(sent.Comment);
        var title = server.Arena.Share(Player, sent.RecordId) ?? throw new Refusal("Only your own fights can be shared.");
        return new(title, comment, sent.RecordId, Player.Pid);
    }

    static string ChatText(string typed) => LimitedChatText(ReplayLink.Unmarked(typed)) is { Length: > 0 } text ? text : throw new Refusal("Write something first.");

    static string LimitedChatText(string typed) => PlayerText.Plain(typed) is { Length: <= ChatRules.MaxLength } text
        ? text
        : throw new Refusal($"A message has at most {ChatRules.MaxLength} letters.");

    static PBChatContent ChatEntry(ChatLine line) => new()
    {
        srcId = line.SenderId, srcName = line.Name, msg = line.Text, level = line.Level, icon = line.Icon, frame = line.Frame, time = line.Time,
    };

    static PBChatContent ChatEntry(PrivateLine said)
    {
        var entry = ChatEntry(said.Line);
        entry.srcId = said.PartnerId;
        entry.srcName = said.PartnerName;
        entry.state = said.IsReceived() ? ChatRules.Received : ChatRules.Sent;
        return entry;
    }
}
