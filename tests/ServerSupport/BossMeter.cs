using protobuf;
using Veloria.Rules;

namespace Veloria.Tests;

/// <summary>Lets bots' teams fight bosses of their level, to see what <see cref="BossBalance"/> may expect.</summary>
public sealed class BossMeter : QuickBattle
{
    const int TeamsOfLevel = 12;

    readonly Random random = new(1);

    public override int Draw(int from, int to) => random.Next(from, to);
    public override float Draw(float from, float to) => from + random.NextSingle() * (to - from);
    public override void MissingRow(string what) => throw new InvalidOperationException(what);

    /// <summary>Damage as a multiple of the team's power, and how many fights a guild boss lasts.</summary>
    public static string Table(GameServer server) => server.Run(() => string.Join('\n',
    [
        "| level | power | friend boss: damage / power | seconds | dragon: damage / power | seconds | guild boss: fights |",
        "|---|---|---|---|---|---|---|",
        .. Enumerable.Range(2, 9).Select(tens => new BossMeter().Row(tens * 10)),
    ]));

    /// <summary>What a double attack on the friend boss that a player meets deals.</summary>
    public static long DoubleAttack(Player player)
    {
        var meter = new BossMeter();
        return (long)meter.Fight(player, () => meter.SetUpWorldBoss(Team(player), FriendBoss(player), isDoubleFight: true)).Damage;
    }

    string Row(int level)
    {
        var bots = Enumerable.Range(0, TeamsOfLevel).Select(seed => BotFactory.Create(seed + 1, "Bot", level, new(seed))).ToList();
        var friend = bots.ConvertAll(bot => Fight(bot, () => SetUpWorldBoss(Team(bot), FriendBoss(bot), isDoubleFight: false)));
        var dragon = bots.ConvertAll(bot => Fight(bot, () => SetUpBoss(eFightType.FightType_Dragon, Team(bot), Dragon.DungeonOf(DragonOf(level).Kind)),
            DragonOf(level).Fighter()));
        var guild = bots.ConvertAll(bot =>
        {
            var boss = GuildBoss.Create(task: 1, place: 0, [bot]);
            return boss.FullLife / Fight(bot, () => SetUpBoss(eFightType.FightType_Guild, Team(bot), Dungeon(26001)), boss.Fighter()).Damage;
        });
        return $"| {level} | {bots.Average(static bot => bot.Power()):F0} | {Describe(friend)} | {Describe(dragon)} | {guild.Average():F1} |";
    }

    static string Describe(List<(double Damage, double Power, double Seconds)> fights) =>
        $"{fights.Average(static fight => fight.Damage / fight.Power):F1} ({fights.Min(static fight => fight.Damage / fight.Power):F0} to "
        + $"{fights.Max(static fight => fight.Damage / fight.Power):F0}) | {fights.Average(static fight => fight.Seconds):F0}";

    (double Damage, double Power, double Seconds) Fight(Player bot, Action setUp, PBFightInfo? boss = null)
    {
        TakeTeam(bot.Fighters(bot.Team), boss);
        setUp();
        startFight();
        return (Math.Max(AllDps, 1), bot.Power(), UsedSteps / (double)FightRules.StepsPerSecond);
    }

    static QuickTeam Team(Player bot) => new(bot.Team, bot.Team.ToDictionary(static id => id, bot.OwnedHeroRecord));

    static DungeonInfo Dungeon(int id) => DungeonInfoTable.Instance.getDungeonInfo(id)!;

    static DungeonInfo FriendBoss(Player bot) => Dungeon(WorldBossTable.Instance.GetWorldBoss(bot.CreateFriendBoss(bot.Id, 0)?.Kind ?? 1)!.mDungeonID);

    /// <summary>The latest one that is no stronger than a team of that level.</summary>
    static Dragon DragonOf(int level)
    {
        var fallen = 0;
        while (Dragon.Create(1, fallen + 1) is { } next && next.Kind > fallen + 1 && next.Level() <= level) fallen++;
        return Dragon.Create(1, fallen);
    }
}
