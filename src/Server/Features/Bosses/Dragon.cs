namespace Veloria.Server;

/// <summary>The dragon that all players fight. Each one of a day is stronger than the one before.</summary>
public sealed class Dragon
{
    /// <summary>Its life lasts for so many fights of a team of its level.</summary>
    const int Fights = 6;

    /// <summary>Counts the dragons of all days.</summary>
    public required int Serial { get; init; }

    /// <summary>Its id in <see cref="DragonBossTable"/>.</summary>
    public required int Kind { get; init; }

    public required long FullLife { get; init; }

    public required long Life { get; set; }

    /// <summary>In milliseconds since 1970.</summary>
    public long FellAt { get; set; }

    /// <param name="fallen">The dragons before it on this day. Past the table the last kind returns, with more life each time.</param>
    internal static Dragon Create(int serial, int fallen)
    {
        List<int> kinds = [.. DragonBossTable.Instance.mData.Keys.Order()];
        var kind = kinds.ElementAtOrDefault(Math.Min(fallen, kinds.Count - 1));
        var life = BossBalance.DamageAtLevel(DungeonOf(kind).mEnemyLevel) * (Fights + 2 * Math.Max(0, fallen + 1 - kinds.Count));
        return new() { Serial = serial, Kind = kind, FullLife = life, Life = life };
    }

    internal static DragonBoss RowOf(int kind) => DragonBossTable.Instance.GetDragonBossById(kind) ?? throw new Refusal("No dragon is about.");

    internal static DungeonInfo DungeonOf(int kind) =>
        DungeonInfoTable.Instance.getDungeonInfo(RowOf(kind).mDungeonId) ?? throw new Refusal("No dragon is about.");

    internal int Level() => DungeonOf(Kind).mEnemyLevel;

    internal PBFightInfo Fighter()
    {
        var dungeon = DungeonOf(Kind);
        var role = RoleTable.Instance.getRoleData(dungeon.mBossModel) ?? throw new Refusal("No dragon is about.");
        var fighter = BossFighter.Of(role, dungeon, dungeon.mEnemyLevel, Life, FullLife);
        fighter.step = dungeon.mEnemyStep;
        return fighter;
    }
}

partial class Realm
{
    public int DragonSerial { get; set; }
}
