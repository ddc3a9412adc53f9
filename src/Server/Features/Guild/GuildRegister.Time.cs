namespace Veloria.Server;

partial class GameServer
{
    [OnCatchUp]
    void CatchUpGuilds()
    {
        foreach (var guild in Realm.Guilds) Guilds.CatchUp(guild);
    }
}

// What happens in guilds as time passes: the new day, and what the bots do.
partial class GuildRegister
{
    const int FirstApplicants = 12, RewardedRanks = 3, SeatsForPlayers = 3;

    /// <summary>Works from saved stamps: running it twice changes nothing, and a month away counts as one day.</summary>
    public void CatchUp(Guild guild)
    {
        // A clock that was set back begins no day twice.
        if (guild.Date < server.Today) BeginDay(guild);
        if (View(guild.Leader).IsBot) AnswerApplications(guild);
        else AttractBots(guild);
        foreach (var player in RealMembers(guild)) MailBoxes(player, guild.Tasks.TakeBoxes(server.Population.Of(player), server.Now));
        guild.Tasks.CatchUp(guild, server);
        UpdateMembers(guild);
    }

    /// <summary>The members who have dealt damage today, the best first.</summary>
    public static List<GuildMember> DamageRanking(Guild guild) =>
        [.. guild.Members.Where(member => member.DamageToday > 0).OrderByDescending(member => member.DamageToday)];

    void BeginDay(Guild guild)
    {
        foreach (var (index, member) in DamageRanking(guild).Take(RewardedRanks).Index())
        {
            if (View(member).Real is { } player && GuildRules.RankReward(guild.Level, index + 1) is { } reward)
                server.SendMail(player, "With thanks from the guild",
                    $"You took rank {index + 1} in the guild's tasks, with {member.DamageToday} damage. The bosses have noticed.", [reward]);
        }
        foreach (var player in RealMembers(guild)) MailBoxes(player, guild.TakeSignBoxes(player));
        guild.Date = server.Today;
        guild.SignProgress = 0;
        guild.BotsSignedToday = [];
        guild.Tasks.BeginDay();
        foreach (var member in guild.Members)
        {
            member.ContributionToday = 0;
            member.DamageToday = 0;
            if (View(member).IsBot) guild.SignInBot(member, server.Now);
        }
    }

    /// <summary>A bot that leads a guild takes in whoever has waited for a minute and fits.</summary>
    void AnswerApplications(Guild guild)
    {
        while (guild.Applications.Find(application => server.Now - application.Time >= Minute) is { } due)
        {
            guild.Applications.Remove(due);
            var applicant = server.Population.Require(due.Pid);
            if (Obstacle(guild, applicant) == null) Accept(guild, applicant);
        }
    }

    /// <summary>One bot an hour asks at a player's guild, as long as few are waiting. An open guild takes it at once.</summary>
    void AttractBots(Guild guild)
    {
        var hours = (server.Now - guild.LastBotApplication) / Hour;
        if (hours < 1) return;
        guild.LastBotApplication = server.Now;
        AddBotApplications(guild, (int)Math.Min(hours, FirstApplicants - guild.Applications.Count));
    }

    void AddBotApplications(Guild guild, int count)
    {
        HashSet<string> taken =
            [.. All.SelectMany(other => other.Members).Select(member => member.Pid), .. guild.Applications.Select(waiting => waiting.Pid)];
        // Several of each level are near, so a wide choice brings seniors to praise and juniors alike.
        var near = server.Population.BotsNearLevel(View(guild.Leader).Level, 8 * FirstApplicants,
            except: bot => taken.Contains(bot.Pid) || bot.Level < guild.EntryLevel).ToArray();
        server.Random.Shuffle(near);
        foreach (var bot in near.Take(count).TakeWhile(bot => Obstacle(guild, bot) == null))
        {
            if (guild.Mode == GuildMode.Open && guild.Members.Count + SeatsForPlayers < GuildRules.Seats(guild.Level)) Accept(guild, bot);
            else guild.Applications.Add(new(bot.Pid, server.Now));
        }
    }
}
