namespace Veloria.Server;

public sealed class GuildMember
{
    public required string Pid { get; init; }

    public GuildJob Job { get; set; }

    /// <summary>Milliseconds since 1970.</summary>
    public long Joined { get; init; }

    /// <summary>The experience that the member has brought the guild, in all and today.</summary>
    public int Contribution { get; set; }

    public int ContributionToday { get; set; }

    public int TaskFights { get; set; }

    public long DamageToday { get; set; }

    /// <summary>When the member last fought a boss or opened one's box; 0 before the first time.</summary>
    public long LastTask { get; set; }
}

public sealed record GuildApplication(string Pid, long Time);

public sealed record GuildLogLine(long Time, string Text);

/// <summary>A guild of players and bots. Who comes and goes is decided by <see cref="GuildRegister"/>.</summary>
public sealed class Guild
{
    const int KeptLogLines = 50, MarkPrice = 100, RenamePrice = 300;

    public required int Id { get; init; }

    public required string Name { get; set; }

    public string Notice { get; set; } = "";

    public int Icon { get; set; }

    public int Frame { get; set; }

    [Limits(1, 1000)]
    public int Level { get; set; } = 1;

    public int Experience { get; set; }

    public int Activity { get; set; }

    public GuildMode Mode { get; set; } = GuildMode.OnApplication;

    /// <summary>The level that a player needs to join.</summary>
    public int EntryLevel { get; set; }

    public List<GuildMember> Members { get; set; } = [];

    public List<GuildApplication> Applications { get; set; } = [];

    /// <summary>When a bot last thought of applying.</summary>
    public long LastBotApplication { get; set; }

    public List<GuildLogLine> Log { get; set; } = [];

    /// <summary>The day that <see cref="SignProgress"/> and the members' daily figures belong to.</summary>
    public DateOnly Date { get; set; }

    public int SignProgress { get; set; }

    public List<string> BotsSignedToday { get; set; } = [];

    public bool MarkChanged { get; set; }

    public bool Renamed { get; set; }

    public GuildTasks Tasks { get; set; } = new();

    internal GuildMember Leader => Members.First(member => member.Job == GuildJob.Leader);

    /// <summary>In diamonds; the first change is free.</summary>
    internal int NextMarkPrice => MarkChanged ? MarkPrice : 0;

    internal int NextRenamePrice => Renamed ? RenamePrice : 0;

    public GuildMember? Member(string pid) => Members.Find(member => member.Pid == pid);

    public void AddLog(long now, string text)
    {
        Log.Add(new(now, text));
        if (Log.Count > KeptLogLines) Log.RemoveAt(0);
    }

    public void Contribute(GuildMember member, int experience, long now)
    {
        var before = Level;
        (Level, Experience) = GuildRules.Grow(Level, Experience, experience);
        member.Contribution += experience;
        member.ContributionToday += experience;
        if (Level == before) return;
        // A higher level asks more for its boxes. Those that were reached stay so.
        var reached = Enumerable.Range(1, GuildRules.SignBoxes).Count(box => SignProgress >= GuildRules.BoxThreshold(before, box));
        SignProgress = Math.Max(SignProgress, GuildRules.BoxThreshold(Level, reached));
        AddLog(now, $"The guild has reached level {Level}!");
    }

    public void SignIn(GuildMember member, GuildSign kind, long now)
    {
        Activity += kind.mGuildActive;
        SignProgress += kind.mSignProgress;
        Contribute(member, kind.mGuildExp, now);
    }

    /// <summary>Bots take the kinds in turn, each once a day, however often it is sent away and taken in again.</summary>
    public void SignInBot(GuildMember bot, long now)
    {
        if (BotsSignedToday.Contains(bot.Pid)) return;
        var kinds = GuildSignTable.Instance.signTypeList;
        SignIn(bot, kinds[BotsSignedToday.Count % kinds.Count], now);
        BotsSignedToday.Add(bot.Pid);
    }

    /// <summary>The sign-in boxes that a player who has signed in could have opened today. They count as opened from now on.</summary>
    public List<ActiveTaskReward> TakeSignBoxes(Player player)
    {
        if (player.Day.Date != Date || player.Day.GuildSignKind == 0) return [];
        List<int> left =
        [
            .. Enumerable.Range(1, GuildRules.SignBoxes).Except(player.Day.GuildSignBoxes)
                .Where(box => SignProgress >= GuildRules.BoxThreshold(Level, box)),
        ];
        player.Day.GuildSignBoxes.AddRange(left);
        return [.. left.Select(box => GuildRules.BoxReward(Level, box)).OfType<ActiveTaskReward>()];
    }

    public int ShownProgress() => GuildRules.SignBar(Level, SignProgress);

    public PBGuildInfo Record() => new()
    {
        id = Id, name = Name, info = Notice, icon = Icon, frame = Frame, level = Level, mode = (int)Mode, count = Members.Count,
        active = Activity, need = EntryLevel, exp = Experience,
    };
}
