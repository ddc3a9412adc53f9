using System.Numerics;

namespace Veloria.Tables;

public enum DungeonShowType { Dungeon_Normal, Dungeon_Boss, Dungeon_Branch }

/// <summary>An enemy of a wave and its distance from the wave's start.</summary>
public sealed record EnemyInfo(int mID = 0, int mPos = 0);

public sealed record DropItemInfo(int mID, int mNum);

/// <summary>
/// A stage for a fight. All fights share the table's rows: whoever needs another wave or level
/// takes a copy with it, as in <c>row with { mEnemyLevel = 40 }</c>.
/// </summary>
public sealed record DungeonInfo(RowReader row)
{
    /// <summary>How many waves a stage can have.</summary>
    public const int MaxEnemyGroup = 3;

    /// <summary>A stage without enemies, for fights that no row describes.</summary>
    public DungeonInfo() : this(RowReader.Blank) => (mEnterCount, mEnemyLevel, mEnemyStar, mEnemyGrow) = (99, 1, 1, 15);

    public int mID { get; init; } = row.IntOrZero();
    public string mMapRes { get; init; } = row.Text();
    public int mBossModel { get; init; } = row.Int(Link.Role);
    public IReadOnlyList<int> mShowEnemyList { get; init; } = row.Ints(Link.Role);
    public string mDungeonTitle { get; init; } = row.Text();
    public string mDungeonTitle2 { get; init; } = row.Text();
    public DungeonShowType mDungeonShowType { get; init; } = (DungeonShowType)row.Int();
    public string mDungeonExplain { get; init; } = row.Text();
    /// <summary>8 marks a dungeon of the Grim Castles.</summary>
    public int mDungeonType { get; init; } = row.Int();
    public int mMinLevel { get; init; } = row.Int();
    public int mNextDungeon { get; init; } = row.Int(Link.Dungeon);
    public int mUseVitality { get; init; } = row.Int();
    public int mEnterCount { get; init; } = row.Int();
    public int mEnemyLevel { get; init; } = row.Int();
    public int mEnemyStar { get; init; } = row.Int();
    public int mEnemyGrow { get; init; } = row.Int();
    public int mEnemyStep { get; init; } = row.Int();
    public int mEnemyPractice { get; init; } = row.Int();
    public int mEnemyRefine { get; init; } = row.Int();
    public int mEnemyEquipStep { get; init; } = row.Int();
    public int mEnemyJewel1 { get; init; } = row.Int(Link.Jewel);
    public int mEnemyJewel2 { get; init; } = row.Int(Link.Jewel);
    public int mEnemyJewelStr { get; init; } = row.Int();
    public int mEnemyJewelRefine { get; init; } = row.Int();
    public int mFullStar { get; init; } = row.Int();
    public int mFullStarNum { get; init; } = row.Int();
    public IReadOnlyList<DropItemInfo> mDropItemList { get; init; } = Drops(row);
    public int mMinEnemy { get; init; } = row.Int();
    public int mMaxEnemy { get; init; } = row.Int();
    /// <summary>Life of the enemies in percent, by their kind.</summary>
    public IReadOnlyDictionary<RoleFightType, int> mHPRatio { get; init; } = Ratios(row, nameof(mHPRatio));
    /// <summary>Damage that enemies deal in percent, by their kind.</summary>
    public IReadOnlyDictionary<RoleFightType, int> mDamageRatio { get; init; } = Ratios(row, nameof(mDamageRatio));
    /// <summary>The waves; the first empty one ends the fight.</summary>
    public IReadOnlyList<IReadOnlyList<EnemyInfo>> mEnemyList { get; init; } = [Wave(row), Wave(row), Wave(row)];
    /// <summary>How bosses enter; below 0 the fight picks one of their entrances.</summary>
    public int BossBirth { get; init; } = row.Int();
    /// <summary>The stories before the first wave, before the last one and after a win; 0 for none.</summary>
    public IReadOnlyList<int> mDungeonStory { get; init; } = Stories(row.IntsByPlace());
    public IReadOnlyList<int> mEnemyStateList { get; init; } = [.. row.StrictIntsOrNone(Link.State).Where(id => id > 0)];
    public Vector3 mDungeonShowPos { get; init; } = row.Place();

    // Declared so that the record keeps no reader.
    RowReader row => RowReader.Blank;

    static IReadOnlyList<DropItemInfo> Drops(RowReader row)
    {
        var drops = row.Counted(nameof(mDropItemList), Link.Thing, bare: true);
        return [.. drops.Select(drop => new DropItemInfo(drop.key, drop.value))];
    }

    static IReadOnlyList<EnemyInfo> Wave(RowReader row)
    {
        var cell = row.Cell(nameof(mEnemyList));
        if (cell.IsEmpty) return [];
        var enemies = new List<EnemyInfo>();
        Span<Range> pieces = stackalloc Range[3];
        foreach (var part in cell.Split(';'))
        {
            var enemy = cell[part];
            if (enemy.Split(pieces, ',') >= 2)
                enemies.Add(new(mPos: row.Number(enemy[pieces[0]]), mID: row.Number(enemy[pieces[1]], Link.Role)));
        }
        return enemies;
    }

    static IReadOnlyList<int> Stories(IReadOnlyList<int> ids) => ids.Count >= 3 ? [ids[0], ids[1], ids[2]] : [0, 0, 0];

    // Three parts: normal, elite, boss. Five: the tower's elite and boss besides.
    static IReadOnlyDictionary<RoleFightType, int> Ratios(RowReader row, string column)
    {
        var parts = row.IntsByPlace(column);
        int Part(int place, int needed) => parts.Count >= needed ? parts[place] : 100;
        return new Dictionary<RoleFightType, int>(7)
        {
            [RoleFightType.RoleFight_Normal] = Part(0, 3),
            [RoleFightType.RoleFight_Elite] = Part(1, 3),
            [RoleFightType.RoleFight_Boss] = Part(2, 3),
            [RoleFightType.RoleFight_Player] = Part(0, 3),
            [RoleFightType.RoleFight_WorldBoss] = Part(2, 3),
            [RoleFightType.RoleFight_TowerElite] = Part(3, 5),
            [RoleFightType.RoleFight_TowerBoss] = Part(4, 5),
        };
    }
}
