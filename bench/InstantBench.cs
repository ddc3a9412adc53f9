/*
 * Times whole fights that are computed without a window, step by step. Run loads the tables,
 * prepares two teams and a world boss, and hands five kinds of fight to Medians, which warms them
 * up and then times each kind with the same 300 seeds. Each timed fight builds a new Battle, sets
 * it up and has Play step it. The results come back in the order of the lambdas, and the figures
 * pick them by index.
 */
using System.Diagnostics;
using protobuf;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Tables.RoleATTR;

namespace Veloria.Bench;

/// <summary>The longest instant fights, set-up included: the game's own heroes and pets, with so much life that the time runs out.</summary>
static class InstantBench
{
    const int Longest = FightRules.FightTime + 1, Fights = 300, WarmUpSeconds = 3;

    // Both sides have a hero that summons, and shooters.
    static readonly int[] own = [101, 103, 108, 404], other = [102, 104, 107, 510];

    /// <summary>
    /// Its random draws come from a generator made with the seed, so the kinds of fight can be
    /// compared seed by seed.
    /// </summary>
    sealed class Battle(int seed) : QuickBattle
    {
        readonly Chance chance = new(seed);

        public override int Draw(int from, int to) => chance.Range(from, to);
        public override float Draw(float from, float to) => chance.Range(from, to);
        /// <summary>
        /// Missing table data ends the bench, as a fight that went on without it would not be the
        /// one to be measured.
        /// </summary>
        public override void MissingRow(string what) => throw new InvalidDataException($"No row for {what}.");
    }

    public static IEnumerable<(string name, double value, double limit)> Run()
    {
        // Run is no iterator: the fights are over before it returns, so these tables stay entered
        // for as long as the battles need them.
        using var side = Registry.Enter(new Registry());
        LoadData.Instance.LoadFolder(AssetStore.BuiltFolder);
        var (ownRecords, otherRecords) = (Array.ConvertAll(own, Fighter), Array.ConvertAll(other, Fighter));
        var pets = PetTable.Instance.OpenList;
        // The first hero of the own team keeps the first pet of the table; the other side gets the
        // second pet in Arena, so the table must hold at least two.
        var keeper = new PBBaseHeroInfo { hid = own[0], pets = [new() { key = 0, value = pets[0].mId }] };
        var team = new QuickTeam(own, new Dictionary<int, PBBaseHeroInfo> { [keeper.hid] = keeper }) { PetId = pets[0].mId };
        var lair = DungeonInfoTable.Instance.getDungeonInfo(WorldBossTable.Instance.GetWorldBoss(1)!.mDungeonID)!;

        // The last two kinds differ only in length. If each step costs the same, twice the steps
        // take at most twice the time, since the set-up is paid once in both; a quotient well
        // above 2 means that later steps grow dearer.
        var times = Medians(
            seed => Play(Arena(seed, record: false), Longest),
            seed => Play(WorldBoss(seed), Longest),
            seed => _ = Play(Arena(seed, record: true), Longest).fightRecordData.SaveAsFile(),
            seed => Play(Arena(seed, record: false), 1800),
            seed => Play(Arena(seed, record: false), 900));
        return
        [
            ("instant: 1,801 steps, 4 against 4 (ms)", times[0], 2),
            ("instant: 1,801 steps against a world boss (ms)", times[1], 2),
            ("instant: 1,801 steps, recorded and compressed (ms)", times[2], 5),
            ("instant: 1,800 steps / 900", times[3] / times[4], 2.2),
        ];

        Battle Arena(int seed, bool record)
        {
            var battle = new Battle(seed);
            battle.TakeTeams(ownRecords, otherRecords, new() { key = pets[1].mId, value = other[0] });
            battle.SetUpTeams(eFightType.FightType_PVP, team, new(), record);
            return battle;
        }

        Battle WorldBoss(int seed)
        {
            var battle = new Battle(seed);
            battle.TakeTeam(ownRecords);
            battle.SetUpWorldBoss(team, lair, isDoubleFight: false);
            return battle;
        }
    }

    static Battle Play(Battle battle, int steps)
    {
        for (var step = 0; step < steps; step++)
        {
            // Looked at before each step, so a fight that ends early throws instead of giving a
            // short time. The last step itself may end the fight.
            if (battle.Result != QuickBattle.Running) throw new InvalidOperationException($"The fight was over after {step} steps.");
            battle._checkFight();
        }
        return battle;
    }

    static PBFightHeroInfo Fighter(int id)
    {
        var role = RoleTable.Instance.getRoleData(id)!;
        // One place for each attribute below ATTR_FightMax; those not set here stay 0. The huge
        // life still fits an int and keeps anyone from falling before the time is up.
        var attrs = new int[(int)ATTR_FightMax];
        (attrs[(int)ATTR_LIFE], attrs[(int)ATTR_ATTACK], attrs[(int)ATTR_MOVE_SPEED]) = (1_000_000_000, 5000, (int)role.mMoveSpeed);
        attrs[(int)ATTR_CRITICAL] = attrs[(int)ATTR_BLOCK] = 2000;
        foreach (var rate in (RoleATTR[])[ATTR_CRITICAL_DAMAGE, ATTR_BLOCK_DAMAGE, ATTR_CURE_ADD, ATTR_CURED_PERCENT]) attrs[(int)rate] = 10000;
        // Each of the role's skill entries gets a 5, so the list is as long as the role's own.
        return new() { hid = id, level = 60, step = 6, attrs = [.. attrs], skills = [.. role.mSkillAtkInfo.Select(static _ => 5)] };
    }

    /// <summary>In turns, so that all meet the same disturbances.</summary>
    static double[] Medians(params Action<int>[] fights)
    {
        // The time is looked at only between rounds, so each kind has run at least once, and the
        // code is compiled before anything is timed.
        for (var warm = Stopwatch.StartNew(); warm.Elapsed.TotalSeconds < WarmUpSeconds;)
            foreach (var fight in fights) fight(0);
        var times = Array.ConvertAll(fights, static _ => new double[Fights]);
        for (var seed = 0; seed < Fights; seed++)
            foreach (var (index, fight) in fights.Index())
            {
                var start = Stopwatch.GetTimestamp();
                fight(seed);
                times[index][seed] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
        // Of 300 sorted times this takes the one at index 150, the upper of the two in the middle;
        // a few disturbed fights don't move it.
        return Array.ConvertAll(times, static all => all.Order().ElementAt(Fights / 2));
    }
}
