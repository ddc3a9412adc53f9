namespace Veloria.Server;

/// <param name="Kind">The row of its prize in the table of task rewards.</param>
/// <param name="Opener">The name that its opener had then; empty while it is closed.</param>
/// <param name="OpenerPid">Since a player can take another name.</param>
public sealed record GuildBox(int Kind, string Opener, string OpenerPid = "");

/// <summary>The boxes that a fallen boss has left.</summary>
public sealed class GuildBoxList
{
    public required int Id { get; init; }

    [KeptAhead]
    public long Expires { get; init; }

    public List<GuildBox> Boxes { get; set; } = [];

    /// <summary>The members of that time who have yet to open theirs.</summary>
    public List<string> Entitled { get; set; } = [];

    public bool HasBoxFor(string pid) => Entitled.Contains(pid) && Boxes.Exists(box => box.Opener == "");

    internal void Open(int index, PlayerView member)
    {
        Boxes[index] = Boxes[index] with { Opener = member.Name, OpenerPid = member.Pid };
        Entitled.Remove(member.Pid);
    }
}

/// <summary>A guild's round of bosses, and the boxes that it has won.</summary>
public sealed class GuildTasks
{
    const long RenewalDelay = 10 * Minute, BoxesLast = DayLength;
    const int FewestBosses = 3, MostBosses = 5, BotsAfterBlow = 3;

    /// <summary>What a bot takes of a boss's life, in percent: when the round's first blow has brought it, and after any blow.</summary>
    const int FirstShare = 50, UsualShare = 6;

    /// <summary>Counts up with each new set of bosses.</summary>
    public int Round { get; set; }

    public List<GuildBoss> Bosses { get; set; } = [];

    public int RenewalsToday { get; set; }

    /// <summary>When the next round comes, once all bosses have fallen; 0 until then.</summary>
    public long RenewsAt { get; set; }

    public int NextBoxList { get; set; } = 1;

    public List<GuildBoxList> BoxLists { get; set; } = [];

    internal int RenewalsLeft => Math.Max(0, GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_MaxGuildTaskCount) - RenewalsToday);

    /// <summary>As many as the window shows. It opens at the first: one with a box to open, if there is one. The oldest others make room.</summary>
    internal IEnumerable<GuildBoxList> BoxListsFor(string pid)
    {
        var lists = BoxLists.ToLookup(list => list.HasBoxFor(pid));
        return lists[true].Concat(lists[false].Skip(BoxLists.Count - GuildRules.MaxBoxLists)).Take(GuildRules.MaxBoxLists);
    }

    /// <summary>Opens a box of each list that has one for a member and ends by a time.</summary>
    internal List<ActiveTaskReward> TakeBoxes(PlayerView member, long endingBy = long.MaxValue)
    {
        List<ActiveTaskReward> prizes = [];
        foreach (var list in BoxLists.Where(list => list.Expires <= endingBy && list.HasBoxFor(member.Pid)))
        {
            // They lie in no order, so the first is as good as any.
            var index = list.Boxes.FindIndex(box => box.Opener == "");
            if (GuildTaskRewardTable.Instance.GetGuildTaskReward(list.Boxes[index].Kind) is { } prize)
                prizes.Add(new(prize.mRewardId, prize.mRewardType, prize.mRewardNum));
            list.Open(index, member);
        }
        return prizes;
    }

    internal void BeginDay()
    {
        Bosses = [];
        RenewalsToday = 0;
        RenewsAt = 0;
    }

    internal void CatchUp(Guild guild, GameServer server)
    {
        BoxLists.RemoveAll(list => list.Expires <= server.Now);
        if (RenewsAt != 0 && RenewsAt <= server.Now)
        {
            Bosses = [];
            RenewalsToday++;
            RenewsAt = 0;
        }
        if (Bosses.Count > 0 || guild.Level < GuildRules.TaskLevel) return;
        if (server.Guilds.RealMembers(guild).ToList() is { Count: > 0 } players) BeginRound(guild.Level, players);
    }

    /// <summary>Applies a player's fight to a boss that is still alive. True if it has fallen by it.</summary>
    internal bool Strike(Guild guild, GuildMember member, GuildBoss boss, long damage, GameServer server)
    {
        var isFirst = Bosses.TrueForAll(other => other.Life == other.FullLife);
        Wound(boss, member, Math.Clamp(damage, 0, boss.Life), server.Now);
        var bots = guild.Members.Where(other => server.Guilds.View(other).IsBot).ToArray();
        server.Random.Shuffle(bots);
        // One bot comes to each boss, or a single fight would be enough for the day's best three.
        if (isFirst)
            foreach (var (other, bot) in Bosses.Zip(bots)) LendHand(other, bot, FirstShare, server);
        if (boss.Life > 0)
        {
            // With more bosses bots do more, so that a day's attempts fell them all.
            foreach (var bot in bots.Take(BotsAfterBlow)) LendHand(boss, bot, UsualShare * (Bosses.Count - FewestBosses + 1), server);
            return false;
        }
        AddBoxes(guild, bots.Take(bots.Length / 3), server);
        if (Bosses.TrueForAll(other => other.Life <= 0) && RenewalsLeft > 0) RenewsAt = server.Now + RenewalDelay;
        return true;
    }

    static void LendHand(GuildBoss boss, GuildMember bot, int percent, GameServer server)
    {
        var blow = boss.FullLife * percent * server.Random.Next(50, 150) / 10_000;
        if (Math.Min(blow, boss.Life - BossBalance.LeftToPlayers(boss.FullLife)) is > 0 and var damage) Wound(boss, bot, damage, server.Now);
    }

    static void Wound(GuildBoss boss, GuildMember member, long damage, long now)
    {
        boss.Life -= damage;
        member.DamageToday += damage;
        member.TaskFights++;
        member.LastTask = now;
    }

    /// <summary>The tasks that end with the one of the players' level, or the first ones.</summary>
    void BeginRound(int guildLevel, List<Player> players)
    {
        var level = players.Average(player => player.Level);
        var count = Math.Clamp(guildLevel / 2 + 2, FewestBosses, MostBosses);
        var tasks = GuildTaskInfoTable.Instance.mData.Values.OrderBy(task => task.mBossLevel).ToList();
        var first = Math.Max(0, tasks.Count(task => task.mBossLevel <= level) - count);
        Bosses = [.. tasks.Skip(first).Take(count).Select((task, place) => GuildBoss.Create(task.mID, place, players))];
        Round++;
    }

    void AddBoxes(Guild guild, IEnumerable<GuildMember> earlyOpeners, GameServer server)
    {
        var boxes = GuildTaskRewardTable.Instance.rewardList
            .SelectMany(kind => Enumerable.Repeat(new GuildBox(kind.mID, ""), kind.mRewardBounds)).ToArray();
        server.Random.Shuffle(boxes);
        List<Player> players = [.. server.Guilds.RealMembers(guild)];
        var list = new GuildBoxList
        {
            Id = NextBoxList++, Expires = server.Now + BoxesLast, Boxes = [.. boxes], Entitled = players.ConvertAll(player => player.Pid),
        };
        var places = Enumerable.Range(0, boxes.Length).ToArray();
        server.Random.Shuffle(places);
        foreach (var (bot, place) in earlyOpeners.Zip(places))
        {
            list.Open(place, server.Guilds.View(bot));
            bot.LastTask = server.Now;
        }
        if (BoxLists.Count >= GuildRules.MaxBoxLists && BoxLists.Find(old => old.Entitled.Count == 0) is { } done) BoxLists.Remove(done);
        BoxLists.Add(list);
    }
}
