using System.Globalization;

namespace Veloria.Server;

// Finding, founding, joining and leaving a guild, and what its hall shows.
partial class Session
{
    const int GuildsPerPage = 4, AllGuilds = -1;
    const string GuildTopic = "guild";

    GuildRegister Guilds => server.Guilds;

    (Guild Guild, GuildMember Member) RequireGuild() =>
        Guilds.Find(Player.GuildId) is { } guild && guild.Member(Player.Pid) is { } member
            ? (guild, member)
            : throw new Refusal("You are in no guild.");

    void RequireNoGuild()
    {
        if (!Player.IsOpen(OpenUILevel.GUILD) || Player.Name == "") throw new Refusal("The guilds aren't open to you yet.");
        if (Player.GuildId != 0) throw new Refusal("You are in a guild already.");
    }

    [Pushes]
    void PushGuild()
    {
        // Of a player who never had a guild there is nothing to tell.
        if (snapshot.ChangedNumbers(GuildTopic, [(0, Player.GuildId)]).Count == 0 || Player is { GuildId: 0, GuildNews: "" }) return;
        if (Player.GuildId == 0) Send(new PBGuildRefresh { type = (int)GuildChange.Removed, param = Player.GuildNews });
        else
        {
            Send(new PBGuildRefresh { type = (int)GuildChange.Joined, param = Player.GuildId.ToString(CultureInfo.InvariantCulture) });
            // A tip at the login would be gone before the home screen is there.
            if (Player.GuildNews != "" && muted) server.SendMail(Player, "Your new guild", Player.GuildNews, []);
            else if (Player.GuildNews != "") SendTip(Player.GuildNews);
            Player.GuildNews = "";
        }
    }

    /// <summary>An open hall follows the guild's level and members, and the rank that decides what the player may do there.</summary>
    [Pushes]
    void PushGuildHall()
    {
        if (Guilds.Find(Player.GuildId) is not { } guild || guild.Member(Player.Pid) is not { } member) return;
        if (snapshot.ChangedNumbers("guild hall", [(0, guild.Id), (1, guild.Level), (2, (int)member.Job), (3, guild.Members.Count)]).Count > 0)
            Send(Answer(new PBGuildHomeRequest()));
    }

    PBGuildListResponse Answer(PBGuildListRequest request)
    {
        if (request.gid != AllGuilds)
            return new() { page = 1, total = 1, list = [(Guilds.Find(request.gid) ?? throw new Refusal("No guild has this number.")).Record()] };
        var pages = Guilds.All.OrderBy(guild => Guilds.Obstacle(guild, Self) != null).ThenByDescending(guild => guild.Level)
            .ThenBy(guild => guild.Id).Chunk(GuildsPerPage).ToList();
        var page = Math.Clamp(request.page, 1, pages.Count);
        return new() { page = page, total = pages.Count, list = [.. pages[page - 1].Select(guild => guild.Record())] };
    }

    PBGuildCreateResponse Answer(PBGuildCreateRequest request)
    {
        RequireNoGuild();
        var name = Guilds.CheckName(request.name);
        RequireMark(request.icon, request.frame);
        Player.Pay(mMoneyType.MONEY_DIAMOND, GuildRules.FoundingPrice);
        return new() { guild = Guilds.Found(Player, name, request.icon, request.frame).Id };
    }

    PBGuildJoinResponse Answer(PBGuildJoinRequest request)
    {
        RequireNoGuild();
        var guild = Guilds.Find(request.guild) ?? throw new Refusal("This guild is no more.");
        if (Guilds.Obstacle(guild, Self) is { } obstacle) throw new Refusal(obstacle);
        if (guild.Mode == GuildMode.Open)
        {
            Guilds.Admit(guild, Self);
            return new() { guild = guild.Id };
        }
        Guilds.Apply(guild, Player);
        // An answer without a text would make the client a member.
        return new() { result = "You have knocked. The guild will let you know." };
    }

    PBGuildExitResponse Answer(PBGuildExitRequest _)
    {
        var (guild, member) = RequireGuild();
        if (member.Job != GuildJob.Leader)
        {
            Guilds.Release(guild, member, "You have left the guild.");
            guild.AddLog(server.Now, $"{Player.Name} left the guild.");
        }
        else if (guild.Members.Count == 1) Guilds.Dissolve(guild);
        else throw new Refusal("A leader leaves last. Hand over first.");
        MarkAsSent(PushGuild);
        return new() { guild = guild.Id };
    }

    PBGuildHomeResponse Answer(PBGuildHomeRequest _)
    {
        var guild = RequireGuild().Guild;
        return new()
        {
            info = guild.Record(), progress = guild.ShownProgress(), boxes = GuildSignState(),
            changeIcon = guild.NextMarkPrice, changeName = guild.NextRenamePrice,
            member = [.. from member in guild.Members
                         let who = Guilds.View(member)
                         select new PBMember
                         {
                             pid = who.Pid, name = who.Name, icon = who.Icon, frame = who.Frame, level = who.Level, login = who.LastSeen,
                             job = (int)member.Job, exp = member.Contribution, today = member.ContributionToday, challenge = member.TaskFights,
                         }],
        };
    }

    PBGuildLogResponse Answer(PBGuildLogRequest request) => new()
    {
        // Newest first also among lines of the same moment.
        logs = [.. RequireGuild().Guild.Log.Where(line => line.Time >= request.from).Reverse()
            .Select(line => new PBGuildLog { stamp = line.Time, info = line.Text })],
    };

    /// <summary>Each member's lead hero. The client tells its own entry by the member's id in the place of the hero's.</summary>
    PBGuildLaborsResponse Answer(PBGuildLaborsRequest _) => new()
    {
        list = [.. from member in RequireGuild().Guild.Members
                   let who = Guilds.View(member)
                   where who.Team.Count > 0
                   let hero = who.State.Roster().Heroes[who.Team[0]]
                   select new PBLabor
                   {
                       pid = who.Pid, hero = who.Pid, master = who.Name, bid = hero.hid, level = hero.Level(), step = hero.Step(),
                       star = hero.Awakening() / Awakening.StatesOfStar, state = member.Contribution, start = member.Joined,
                   }],
    };

    PBGuildPraiseResponse Answer(PBGuildPraiseRequest request)
    {
        var guild = RequireGuild().Guild;
        var praised = Player.Day.GuildMembersPraised;
        var praise = GuildRules.PraiseOf(request.type) ?? throw new Refusal("Nobody knows this kind of praise.");
        var target = Guilds.View(RequireMember(guild, request.target));
        if (target.Level <= Player.Level) throw new Refusal("Praise goes to those who are ahead of you.");
        if (praised.Contains(target.Pid)) throw new Refusal("Once a day is enough. They still blush.");
        if (praised.Count >= GuildRules.PraisesPerDay) throw new Refusal("You have run out of kind words for today.");
        Player.Pay(praise.Money, praise.Price);
        Player.Give([GuildRules.Coins(praise.Coins)]);
        praised.Add(target.Pid);
        guild.AddLog(server.Now, $"{Player.Name} praised {target.Name}.");
        return new() { praise_num = GuildRules.PraisesPerDay - praised.Count };
    }

    PBGuildSignUpResponse Answer(PBGuildSignUpRequest request)
    {
        var (guild, member) = RequireGuild();
        var kind = GuildSignTable.Instance.GetGuildSign(request.type) ?? throw new Refusal("Nobody signs in like that.");
        if (Player.Day.GuildSignKind != 0) throw new Refusal("You have signed in already today.");
        if (Player.Vip < GuildRules.VipForSignIn(kind.mID)) throw new Refusal($"Needs VIP {GuildRules.VipForSignIn(kind.mID)}.");
        Player.Pay((mMoneyType)kind.mPayType, kind.mPayNumber);
        Player.Give([GuildRules.Coins(kind.mGuildMoney)]);
        Player.Day.GuildSignKind = kind.mID;
        guild.AddLog(server.Now, $"{Player.Name} signed in: {kind.mSignName}.");
        var before = guild.ShownProgress();
        guild.SignIn(member, kind, server.Now);
        var progress = guild.ShownProgress();
        // The client adds the reply's experience to what it has, and finds a new level by itself.
        MarkAsSent(PushGuildHall);
        return new()
        {
            progress = progress, exp = kind.mGuildExp, money = kind.mGuildMoney, active = kind.mGuildActive,
            // A sign-in that brings the guild a level also brings it a longer bar, which earlier ones have filled in part.
            added = Math.Min(progress - before, kind.mSignProgress),
        };
    }

    PBGuildSignBoxResponse Answer(PBGuildSignBoxRequest request)
    {
        var guild = RequireGuild().Guild;
        var reward = GuildRules.BoxReward(guild.Level, request.index) ?? throw new Refusal("There is no such box.");
        if (Player.Day.GuildSignBoxes.Contains(request.index)) throw new Refusal("You have opened this box already.");
        if (guild.SignProgress < GuildRules.BoxThreshold(guild.Level, request.index)) throw new Refusal("More members have to sign in first.");
        Player.Day.GuildSignBoxes.Add(request.index);
        Player.Give([reward]);
        return new() { type = reward.mType, num = reward.mNum, boxes = GuildSignState() };
    }

    /// <summary>The kind of today's sign-in, then 1 for each box that is opened.</summary>
    List<int> GuildSignState() =>
        [Player.Day.GuildSignKind, .. Enumerable.Range(1, GuildRules.SignBoxes).Select(box => Player.Day.GuildSignBoxes.Contains(box) ? 1 : 0)];

    static GuildMember RequireMember(Guild guild, string pid) => guild.Member(pid) ?? throw new Refusal("This player isn't in your guild.");

    static void RequireMark(int icon, int frame)
    {
        if (!GuildIconTable.Instance.mIconList.Contains(icon) || !GuildRules.Frames.Contains(frame)) throw new Refusal("There is no such emblem.");
    }
}
