using System.Numerics;

namespace Veloria.Tables;

/// <summary>One hit of an attack or a bullet.</summary>
public sealed class AtkCountInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    /// <summary>Percent of the damage; 0 and less do none, yet the hit's states apply.</summary>
    public long mAtkPer { get; init; } = row.Long();
    public int mAddHPPer { get; init; } = row.Int();
    public float mAtkMoveSpeed { get; init; } = row.Float();
    public float mAtkFlySpeed { get; init; } = row.Float();
    public Vector2 mAtkRectMove { get; init; } = row.Vector2();
    public float mAtkWidth { get; init; } = row.Float();
    public float mAtkHight { get; init; } = row.Float();
    public int mAtkDelayTime { get; init; } = row.Int();
    public int mAtkOverTime { get; init; } = row.Int();
    public DamInfo mDamInfo { get; init; } = new(row);
}

/// <summary>What a hit does to the unit that it strikes.</summary>
public sealed class DamInfo(RowReader row)
{
    /// <summary>0 a plain hit, 1 a throw.</summary>
    public int mDamType { get; init; } = row.Int();
    public float m_DamFlySpeed { get; init; } = row.Float();
    public float m_DamMoveSpeed { get; init; } = row.Float();
    public int m_DamTime { get; init; } = row.Int();
    /// <summary>The clip of the reaction; below 0 one of the first three.</summary>
    public int m_DamAct { get; init; } = row.Int();
    public int m_DamExAni { get; init; } = row.Int();
    public int m_DieAni { get; init; } = row.Int();
    public IReadOnlyList<int> mDamModelResList { get; init; } = row.Ints(Link.Effect);
    public IReadOnlyList<int> mAddStateList { get; init; } = row.Ints(Link.State);
}

public sealed class AtkCountInfoTable() : KeyedTable<AtkCountInfoTable, AtkCountInfo>("atkcountinfoTable", row => new(row))
{
    public bool loadAtkCountInfoTable(string text) => Load(text);

    public AtkCountInfo? getAttackCountInfo(int id) => Find(id);
}
