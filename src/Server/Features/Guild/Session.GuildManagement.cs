namespace Veloria.Server;

// What the leader and the managers may do.
partial class Session
{
    const string NotYourOffice = "Your rank doesn't allow this.";

    (Guild Guild, GuildMember Member) RequireOffice(GuildJob least)
    {
        var own = RequireGuild();
        return own.Member.Job >= least ? own : throw new Refusal(NotYourOffice);
    }

    [RedDot(RedPointType.GUILD_JOIN)]
    int WaitingApplicants() =>
        Guilds.Find(Player.GuildId) is { } guild && guild.Member(Player.Pid)?.Job >= GuildJob.Manager
            ? guild.Applications.Count
            : 0;

    /// <summary>Changes what is given; a number of 0 and an empty text were left out.</summary>
    PBGuildSettingResponse Answer(PBGuildSettingRequest request)
    {
        var guild = RequireOffice(GuildJob.Manager).Guild;
        var notice = PlayerText.Plain(request.info);
        var icon = request.icon == 0 ? guild.Icon : request.icon;
        var frame = request.frame == 0 ? guild.Frame : request.frame;
        if (request.mode != 0 && !Enum.IsDefined((GuildMode)request.mode)) throw new Refusal("No guild is run like that.");
        if (request.level is < 0 or > PlayerGrowth.MaxLevel) throw new Refusal("Nobody has such a level.");
        if (request.level != 0 && request.level < GuildRules.LowestEntryLevel) throw new Refusal("Guilds open at a higher level.");
        if (notice.Length > GuildRules.MaxNotice) throw new Refusal($"A notice has at most {GuildRules.MaxNotice} letters.");
        if ((icon, frame) != (guild.Icon, guild.Frame))
        {
            RequireMark(icon, frame);
            Player.Pay(mMoneyType.MONEY_DIAMOND, guild.NextMarkPrice);
            guild.Icon = icon;
            guild.Frame = frame;
            guild.MarkChanged = true;
        }
        if (request.mode != 0) guild.Mode = (GuildMode)request.mode;
        if (request.level != 0) guild.EntryLevel = request.level;
        if (request.info != "") guild.Notice = notice;
        return new() { changeIcon = guild.NextMarkPrice };
    }

    PBChangeNameResponse Answer(PBChangeNameRequest request)
    {
        var guild = RequireOffice(GuildJob.Leader).Guild;
        var name = Guilds.CheckName(request.name, guild);
        if (name == guild.Name) throw new Refusal("The guild has this name already.");
        Player.Pay(mMoneyType.MONEY_DIAMOND, guild.NextRenamePrice);
        guild.Name = name;
        guild.Renamed = true;
        Guilds.UpdateMembers(guild);
        guild.AddLog(server.Now, $"The guild is now called {name}.");
        return new() { name = name, num = guild.NextRenamePrice };
    }

    PBGuildAppliesResponse Answer(PBGuildAppliesRequest _) => new()
    {
        applies = [.. from application in RequireOffice(GuildJob.Manager).Guild.Applications
                      let who = server.Population.Require(application.Pid)
                      select new PBGApply { pid = who.Pid, name = who.Name, level = who.Level, icon = who.Icon, frame = who.Frame }],
    };

    PBMemberManageResponse Answer(PBMemberManageRequest request)
    {
        var action = (MemberAction)request.manage;
        var (guild, own) = RequireOffice(action == MemberAction.Dismiss ? GuildJob.Leader : GuildJob.Manager);
        switch (action)
        {
            case MemberAction.Dismiss:
                Guilds.Dissolve(guild);
                break;
            case MemberAction.ClearApplications:
                guild.Applications.Clear();
                break;
            case MemberAction.Accept:
                AcceptApplicant(guild, request.target);
                break;
            default:
                ActOnMember(guild, own, action, RequireMember(guild, request.target));
                break;
        }
        return new() { manage = request.manage };
    }

    void AcceptApplicant(Guild guild, string pid)
    {
        if (!guild.Applications.Exists(application => application.Pid == pid)) throw new Refusal("This player is no longer waiting.");
        var applicant = server.Population.Require(pid);
        if (Guilds.Obstacle(guild, applicant) is { } obstacle) throw new Refusal(obstacle);
        Guilds.Accept(guild, applicant);
    }

    void ActOnMember(Guild guild, GuildMember own, MemberAction action, GuildMember target)
    {
        if (!GuildRules.MayAct(own.Job, action, target.Job)) throw new Refusal(NotYourOffice);
        var name = Guilds.View(target).Name;
        switch (action)
        {
            case MemberAction.Appoint:
                target.Job = GuildJob.Manager;
                guild.AddLog(server.Now, $"{name} is an officer now.");
                break;
            case MemberAction.Demote:
                target.Job = GuildJob.Member;
                guild.AddLog(server.Now, $"{name} is no longer an officer.");
                break;
            case MemberAction.Transfer:
                own.Job = GuildJob.Member;
                target.Job = GuildJob.Leader;
                guild.AddLog(server.Now, $"{name} leads the guild now.");
                break;
            case MemberAction.Remove:
                Guilds.Release(guild, target, $"{PlayerText.Escape(guild.Name)} has shown you the door.");
                guild.AddLog(server.Now, $"{Player.Name} showed {name} the door.");
                break;
        }
    }
}
