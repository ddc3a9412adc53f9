namespace Veloria.Server;

// A guild's bosses, their boxes and the day's ranking. An attempt is used when its fight ends.
partial class Session
{
    const int GuildBossFallen = 1;
    const string NoGuildAttempts = "You have no attempts left.", GuildFightOver = "This fight is over.";

    [PushedValue(PlayerValue.GuildTaskAttempts)]
    int GuildAttemptsValue() => Player.GuildAttempts.Count;

    (Guild Guild, GuildMember Member) RequireGuildTasks()
    {
        var own = RequireGuild();
        return own.Guild.Level >= GuildRules.TaskLevel ? own : throw new Refusal($"Tasks open at guild level {GuildRules.TaskLevel}.");
    }

    PBGuildTaskHomeResponse Answer(PBGuildTaskHomeRequest _)
    {
        var tasks = RequireGuildTasks().Guild.Tasks;
        var midnight = server.NextMidnight;
        return new()
        {
            refresh = tasks.RenewsAt == 0 ? midnight : Math.Min(tasks.RenewsAt, midnight),
            refreshCount = tasks.RenewalsLeft,
            fightCount = Player.GuildAttempts.Count,
            info = tasks.Bosses.ConvertAll(boss => new PBGuildTaskNew { id = boss.Task, life = boss.Life, total = boss.FullLife }),
            point = tasks.BoxLists.Exists(list => list.HasBoxFor(Player.Pid)) ? 1 : 0,
        };
    }

    PBGuildTaskFightResponse Answer(PBGuildTaskFightRequest request)
    {
        var guild = RequireGuildTasks().Guild;
        var boss = guild.Tasks.Bosses.Find(boss => boss.Task == request.tid) ?? throw new Refusal("This task is no longer on the board.");
        if (boss.Life <= 0) return new() { tid = boss.Task, state = GuildBossFallen };
        if (Player.GuildAttempts.Count < 1) throw new Refusal(NoGuildAttempts);
        var reply = new PBGuildTaskFightResponse { tid = boss.Task, heroes = Fighters(Player.Team), boss = boss.Fighter() };
        Player.OpenGuildFight = new(guild.Id, guild.Tasks.Round, boss.Task);
        return reply;
    }

    PBGuildTaskFightEndResponse Answer(PBGuildTaskFightEndRequest request)
    {
        var (guild, member) = RequireGuildTasks();
        if (Player.OpenGuildFight is not { } fight || (fight.Guild, fight.Task) != (guild.Id, request.task)
            || GuildTaskInfoTable.Instance.GetGuildTaskInfo(fight.Task) is not { } task) throw new Refusal(GuildFightOver);
        Player.OpenGuildFight = null;
        Player.GuildAttempts.Add(-1);
        var reply = new PBGuildTaskFightEndResponse { money = task.mSingleReward };
        // A boss that has fallen or left meanwhile still pays for the fight.
        var boss = fight.Round == guild.Tasks.Round ? guild.Tasks.Bosses.Find(boss => boss.Task == fight.Task && boss.Life > 0) : null;
        if (boss != null && guild.Tasks.Strike(guild, member, boss, request.damage, server))
        {
            reply.moneyex = task.mKillReward;
            reply.exp = task.mAddGuildExp;
            reply.state = GuildBossFallen;
            guild.AddLog(server.Now, $"{Player.Name} finished the task \"{task.mName}\".");
            guild.Contribute(member, task.mAddGuildExp, server.Now);
        }
        Player.Give([GuildRules.Coins(reply.money + reply.moneyex)]);
        return reply;
    }

    /// <summary>This server begins no real-time guild fight, so none can end.</summary>
    PBGFightEndResponse Answer(PBGFightEndRequest _) => throw new Refusal(GuildFightOver);

    /// <summary>A number of 0 only asks how many can be bought.</summary>
    PBGuildTaskCountResponse Answer(PBGuildTaskCountRequest request)
    {
        RequireGuildTasks();
        var left = Player.PayForAttempts(NumUIType.GuildUI, Player.Day.GuildAttemptsBought, request.num, "That's more than you may buy.");
        Player.Day.GuildAttemptsBought += request.num;
        Player.GuildAttempts.Add(request.num);
        return new() { left = left, max = AttemptPrices.PerDay(NumUIType.GuildUI, Player.Vip) };
    }

    PBGuildRankResponse Answer(PBGuildRankRequest _) => new()
    {
        ranks = [.. from member in GuildRegister.DamageRanking(RequireGuildTasks().Guild)
                    let who = Guilds.View(member)
                    select new PBGuildRank { name = who.Name, icon = who.Icon, frame = who.Frame, level = who.Level, damage = member.DamageToday }],
    };

    PBGuildBoxResponse Answer(PBGuildBoxRequest _) => new()
    {
        info = [.. RequireGuildTasks().Guild.Tasks.BoxListsFor(Player.Pid).Select(list => new PBGuildBoxList
        {
            id = list.Id, time = list.Expires, left = list.Boxes.Count(box => box.Opener == ""), point = list.HasBoxFor(Player.Pid) ? 1 : 0,
            // The kind of a closed box would tell its prize.
            box = list.Boxes.ConvertAll(box => new PBGuildBox { id = box.Opener == "" ? 0 : box.Kind, pid = box.Opener }),
        })],
    };

    PBGuildBoxRewardResponse Answer(PBGuildBoxRewardRequest request)
    {
        var list = RequireGuildTasks().Guild.Tasks.BoxLists.Find(list => list.Id == request.did) ?? throw new Refusal("These boxes are gone.");
        if (list.Boxes.ElementAtOrDefault(request.index - 1) is not { } box
            || GuildTaskRewardTable.Instance.GetGuildTaskReward(box.Kind) is not { } prize) throw new Refusal("There is no such box.");
        if (!list.Entitled.Contains(Player.Pid))
        {
            throw new Refusal(list.Boxes.Exists(box => box.OpenerPid == Player.Pid)
                ? "You have opened your box already."
                : "Only members when the boss fell get a box.");
        }
        if (box.Opener != "") throw new Refusal("Somebody was faster. Take another one.");
        list.Open(request.index - 1, Self);
        Player.Give((RewardItemType)prize.mRewardType, prize.mRewardId, prize.mRewardNum);
        return new() { index = request.index, type = prize.mRewardType, iid = prize.mRewardId, num = prize.mRewardNum };
    }
}
