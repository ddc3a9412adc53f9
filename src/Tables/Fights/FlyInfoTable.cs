using System.Numerics;

namespace Veloria.Tables;

public enum EffectType { Effect_Once, Effect_Last, Effect_HitBomb }

public enum TargetType
{
    Target_Self, Target_NearEnemy, Target_BeforePos, Target_Parabola, Target_FixParabola, Target_FarEnemy,
    Target_SelfFixParabola, Target_FarFixParabola,
}

/// <summary>A bullet.</summary>
public sealed class FlyInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public EffectType mEffectType { get; init; } = (EffectType)row.Int();
    public TargetType mTargetType { get; init; } = (TargetType)row.Int();
    /// <summary>0 the opponents, 1 the own side, 2 the shooter alone.</summary>
    public int mAtkTargetType { get; init; } = row.Int();
    public IReadOnlyList<int> mFlyModelResList { get; init; } = row.Ints(Link.Effect);
    public IReadOnlyList<int> mEffectInfoList { get; init; } = row.Ints(Link.Effect);
    public Vector3 mRota { get; init; } = row.Vector3();
    public int mBulletDelay { get; init; } = row.Int();
    public float mBulletMoveSpeed { get; init; } = row.Float();
    public int mFlyDir { get; init; } = row.Int();
    public int mBulletLastTime { get; init; } = row.Int();
    public int mMaxCount { get; init; } = row.Int();
    public IReadOnlyList<int> mAtkCountInfoList { get; init; } = row.Ints(Link.Hit);
    public IReadOnlyList<int> mBombInfoList { get; init; } = row.Ints(Link.Bullet);

    public AtkCountInfo? getAtkCountInfo(int count) => AtkCountInfoTable.Instance.getAttackCountInfo(AtkInfo.IdAt(mAtkCountInfoList, count));
}

public sealed class FlyInfoTable() : KeyedTable<FlyInfoTable, FlyInfo>("flyinfoTable", row => new(row))
{
    public bool loadFlyInfoTable(string text) => Load(text);

    public FlyInfo? getFlyInfo(int id) => Find(id);
}
