namespace Veloria.Server;

/// <summary>The stock lines of bots: one every few minutes in the public channels, written when somebody looks, and answers in private.</summary>
sealed class BotChatter(GameServer server)
{
    const long Interval = 3 * Minute, AnswerPause = 10 * Minute;
    const int MaxCaughtUp = 6;

    // Ranges of the text table.
    static readonly (int First, int Count) worldLines = (41100, 24), guildLines = (41150, 12), answers = (41180, 8);

    public void CatchUp(string room, IReadOnlyList<PlayerView> bots)
    {
        var chat = server.Realm.Chat;
        var current = server.Now / Interval;
        var last = chat.LastChatter.GetValueOrDefault(room);
        if (bots.Count == 0 || current == last) return;
        var (first, count) = room == ChatRooms.World ? worldLines : guildLines;
        for (var slot = Math.Max(last + 1, current - MaxCaughtUp + 1); slot <= current; slot++)
        {
            var speaker = bots[server.Population.Roll("speaker", bots.Count, slot)];
            // Each line comes once a round, in another order each time: a day holds whole rounds, and who plays at the same hour would hear the same.
            var (round, turn) = Math.DivRem(slot, count);
            var line = Enumerable.Range(first, count).OrderBy(line => server.Population.Roll("chatter", int.MaxValue, line, round)).ElementAt((int)turn);
            chat.Add(room, ChatLine.Of(speaker.Profile(withTeam: false), Text(line), slot * Interval));
        }
        chat.LastChatter[room] = current;
    }

    /// <summary>A bot that has just answered stays silent.</summary>
    public void Answer(PlayerView bot, Player player)
    {
        if (player.PrivateChat.Exists(said => said.Line.SenderId == bot.Pid && server.Now - said.Line.Time < AnswerPause)) return;
        var line = ChatLine.Of(bot.Profile(withTeam: false), Text(answers.First + server.Random.Next(answers.Count)), server.Now);
        player.AddPrivateLine(new(bot.Pid, bot.Name, line));
    }

    static string Text(int id) => FontInfoTable.Instance.getFont(id);
}
