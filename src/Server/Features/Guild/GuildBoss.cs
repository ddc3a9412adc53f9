namespace Veloria.Server;

/// <summary>The boss of a guild task. It is made to the measure of the guild's players, and has one life for all members.</summary>
public sealed class GuildBoss
{
    /// <summary>Its life as a multiple of a team's attack: about four fights.</summary>
    const int LifePerAttack = 80;

    /// <summary>In percent of a hero's, and what each later boss of a round adds.</summary>
    const int AttackShare = 110, DefenceShare = 80, Rise = 10;

    public required int Task { get; init; }

    public long Life { get; set; }

    public long FullLife { get; init; }

    public long Attack { get; init; }

    public long Defence { get; init; }

    public int Level { get; init; }

    /// <param name="place">0 for the first and weakest of a round.</param>
    internal static GuildBoss Create(int task, int place, List<Player> players)
    {
        var heroes = players.SelectMany(player => player.Fighters(player.Team)).ToList();
        long Mean(RoleATTR key, int percent) => heroes.Sum(hero => (long)hero.attrs[(int)key]) * percent / 100 / Math.Max(1, heroes.Count);
        var life = Math.Max(1, Mean(RoleATTR.ATTR_ATTACK, 100 + place * 2 * Rise) * heroes.Count / players.Count) * LifePerAttack;
        return new()
        {
            Task = task, Life = life, FullLife = life, Level = (int)players.Average(player => player.Level),
            Attack = Mean(RoleATTR.ATTR_ATTACK, AttackShare + place * Rise), Defence = Mean(RoleATTR.ATTR_DEFEND, DefenceShare),
        };
    }

    internal PBFightInfo Fighter()
    {
        if (GuildTaskInfoTable.Instance.GetGuildTaskInfo(Task) is not { } task
            || DungeonInfoTable.Instance.getDungeonInfo(task.mDungeonID) is not { } dungeon
            || RoleTable.Instance.getRoleData(dungeon.mBossModel) is not { } role) throw new Refusal("Nobody knows this task.");
        var fighter = BossFighter.Of(role, dungeon, Level, Life, FullLife);
        (fighter.attrs[(int)RoleATTR.ATTR_ATTACK], fighter.attrs[(int)RoleATTR.ATTR_DEFEND]) = (Attack, Defence);
        return fighter;
    }
}
