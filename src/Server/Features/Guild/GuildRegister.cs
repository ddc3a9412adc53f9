using System.Globalization;

namespace Veloria.Server;

partial class Realm
{
    /// <summary>The guilds that players have founded, and those of bots that a player has joined or applied to.</summary>
    public List<Guild> Guilds { get; set; } = [];

    public int NextGuild { get; set; } = BotGuilds.FirstId + BotGuilds.Count;

    /// <summary>When somebody was last seen at a guild's tasks; 0 without a time.</summary>
    internal long LastGuildTaskOf(string pid) => Guilds.Select(guild => guild.Member(pid)?.LastTask ?? 0).DefaultIfEmpty().Max();

    [SetsRight]
    void SetGuildsRight(Action<string> report)
    {
        foreach (var guild in Guilds)
        {
            if (guild.Members.RemoveAll(member => !IsKnown(member.Pid)) > 0) report($"guild {guild.Name} had members whom nobody knows");
            if (guild.Members is not [var oldest, ..] || guild.Members.Exists(member => member.Job == GuildJob.Leader)) continue;
            oldest.Job = GuildJob.Leader;
            report($"guild {guild.Name} had no leader");
        }
        foreach (var guild in Guilds.Where(guild => guild.Members.Count == 0).ToList())
        {
            Guilds.Remove(guild);
            foreach (var player in Players().Where(player => player.GuildId == guild.Id)) (player.GuildId, player.GuildName, player.GuildLevel) = (0, "", 0);
            report($"guild {guild.Name} had no members");
        }
    }
}

partial class GameServer
{
    internal GuildRegister Guilds => field ??= new(this);
}

/// <summary>All guilds, and who is in which.</summary>
sealed partial class GuildRegister(GameServer server)
{
    const int MaxApplications = 30;

    List<Guild> Saved => server.Realm.Guilds;

    /// <summary>The bots' guilds that no player has touched; they are not saved.</summary>
    List<Guild> Untouched => field ??= BotGuilds.Create(server.Population).FindAll(guild => !Saved.Exists(saved => saved.Id == guild.Id));

    public IEnumerable<Guild> All => Saved.Concat(Untouched);

    /// <param name="id">0 stands for no guild, and is answered without making those of the bots.</param>
    public Guild? Find(int id) => id == 0 ? null : All.FirstOrDefault(guild => guild.Id == id);

    /// <summary>The guild of a player or bot.</summary>
    public Guild? Of(string pid) => All.FirstOrDefault(guild => guild.Member(pid) != null);

    public string NameOf(string pid) => Of(pid)?.Name ?? "";

    public PlayerView View(GuildMember member) => server.Population.Require(member.Pid);

    public IEnumerable<Player> RealMembers(Guild guild) => server.Realm.Players().Where(player => player.GuildId == guild.Id);

    /// <summary>A name as it is stored.</summary>
    /// <param name="renamed">The guild that is to bear it, if it exists already.</param>
    public string CheckName(string wish, Guild? renamed = null)
    {
        var name = PlayerText.Plain(wish);
        if (name == "") throw new Refusal("A guild's name needs at least one letter.");
        if (name.Length > GuildRules.MaxName) throw new Refusal($"A guild's name has at most {GuildRules.MaxName} letters.");
        if (name.Any(char.IsWhiteSpace)) throw new Refusal("No blanks in the name, please.");
        return All.Any(other => other != renamed && other.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
            ? throw new Refusal("Another guild goes by this name.")
            : name;
    }

    public Guild Found(Player founder, string name, int icon, int frame)
    {
        var guild = new Guild
        {
            Id = server.Realm.NextGuild++, Name = name, Icon = icon, Frame = frame, Date = server.Today, LastBotApplication = server.Now,
            Notice = "The paint is still wet. Come in!", EntryLevel = GuildRules.LowestEntryLevel,
        };
        Saved.Add(guild);
        Seat(guild, server.Population.Of(founder), GuildJob.Leader);
        guild.AddLog(server.Now, $"{founder.Name} founded the guild.");
        AddBotApplications(guild, FirstApplicants);
        return guild;
    }

    /// <summary>Why somebody can't join; null if nothing is against it.</summary>
    public string? Obstacle(Guild guild, PlayerView who) =>
        Of(who.Pid) != null ? "Nobody can be in two guilds." : GuildRules.EntryObstacle(guild.Record(), who.Level);

    public void Apply(Guild guild, Player player)
    {
        if (guild.Applications.Exists(application => application.Pid == player.Pid))
            throw new Refusal("You have asked. They are thinking it over.");
        if (guild.Applications.Count >= MaxApplications) throw new Refusal("Too many wait at this door. Try later.");
        KeepSaved(guild);
        guild.Applications.Add(new(player.Pid, server.Now));
    }

    /// <param name="news">What a player is told who hasn't just asked.</param>
    public void Admit(Guild guild, PlayerView who, string news = "")
    {
        KeepSaved(guild);
        var member = Seat(guild, who, GuildJob.Member);
        who.Real?.GuildNews = news;
        guild.AddLog(server.Now, $"{who.Name} joined the guild.");
        if (who.IsBot) guild.SignInBot(member, server.Now);
    }

    public void Accept(Guild guild, PlayerView applicant) =>
        Admit(guild, applicant, $"{PlayerText.Escape(guild.Name)} has taken you in. Welcome!");

    public void Release(Guild guild, GuildMember member, string news)
    {
        guild.Members.Remove(member);
        if (View(member) is { Real: { } player } view)
        {
            MailBoxes(player, [.. guild.TakeSignBoxes(player), .. guild.Tasks.TakeBoxes(view)]);
            player.GuildId = 0;
            player.GuildName = "";
            player.GuildLevel = 0;
            player.GuildNews = news;
            // A login tells only what guild the player is in.
            if (server.SessionsOf(player).Count == 0) server.SendMail(player, "Your guild", news, []);
        }
    }

    public void Dissolve(Guild guild)
    {
        foreach (var member in guild.Members.ToList()) Release(guild, member, $"{PlayerText.Escape(guild.Name)} has been dissolved.");
        Saved.Remove(guild);
        server.Realm.Chat.Clear(ChatRooms.Guild(guild.Id.ToString(CultureInfo.InvariantCulture)));
    }

    /// <summary>Gives the members' records the guild's present name and level.</summary>
    public void UpdateMembers(Guild guild)
    {
        foreach (var player in RealMembers(guild))
        {
            player.GuildName = guild.Name;
            player.GuildLevel = guild.Level;
        }
    }

    void MailBoxes(Player player, List<ActiveTaskReward> boxes)
    {
        if (boxes.Count > 0)
            server.SendMail(player, "Guild boxes: left behind", "These were yours to open, so the guild sent them after you.", boxes);
    }

    GuildMember Seat(Guild guild, PlayerView who, GuildJob job)
    {
        var member = new GuildMember { Pid = who.Pid, Job = job, Joined = server.Now };
        guild.Members.Add(member);
        foreach (var other in Saved) other.Applications.RemoveAll(application => application.Pid == who.Pid);
        who.Real?.GuildId = guild.Id;
        who.Real?.GuildNews = "";
        UpdateMembers(guild);
        return member;
    }

    void KeepSaved(Guild guild)
    {
        if (!Untouched.Remove(guild)) return;
        Saved.Add(guild);
        CatchUp(guild);
    }
}
