namespace Veloria.Tables;

public enum AtkType { Atk_Near, Atk_Far, Atk_AddState, Atk_MovePos, Atk_Call, Atk_MovePosFar, Atk_ChangePos }

/// <summary>An attack. Ids whose last three digits are below 500 are normal attacks, the others skills.</summary>
public sealed class AttackInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public AtkInfo mAtkInfo { get; init; } = new(row);
}

public sealed class AtkInfo(RowReader row)
{
    public AtkType mAtkType { get; init; } = (AtkType)row.Int();
    /// <summary>0 physical, 1 magic, 2 percent of the maximum life.</summary>
    public int mAtkAttriBute { get; init; } = row.Int();
    public long mAtkAdd { get; init; } = row.Int();
    public int mLevelPer { get; init; } = row.Int(Link.SkillLevel);
    public int mSkillDis { get; init; } = row.Int();
    public int mCDTime { get; init; } = row.Int();
    public int mAtkTime { get; init; } = row.Int();
    public int m_NoDamDelayTime { get; init; } = row.Int();
    public int m_NoDamOverTime { get; init; } = row.Int();
    public int m_BeResistDelayTime { get; init; } = row.Int();
    public int m_BeResistOverTime { get; init; } = row.Int();
    public int m_HideDelayTime { get; init; } = row.Int();
    public int m_HideOverTime { get; init; } = row.Int();
    /// <summary>1 hides the whole unit, 2 its shadow, any other value its model.</summary>
    public int m_bHideOther { get; init; } = row.Int();
    public int mAddHPTime { get; init; } = row.Int();
    public int mMaxCount { get; init; } = row.Int();
    /// <summary>Hits, or for far attacks bullets, or for calls summons.</summary>
    public IReadOnlyList<int> mAtkCountInfoList { get; init; } = row.Ints();
    public IReadOnlyList<int> mEffectInfoList { get; init; } = row.Ints(Link.Effect);
    public bool mbShowSkill { get; init; } = row.Flag();
    public bool mbShowFace { get; init; } = row.Flag();
    public bool mbStop { get; init; } = row.Flag();

    public AtkCountInfo? getAtkCountInfo(int count) => AtkCountInfoTable.Instance.getAttackCountInfo(IdAt(mAtkCountInfoList, count));

    public FlyInfo? getFlyInfo(int count) => FlyInfoTable.Instance.getFlyInfo(IdAt(mAtkCountInfoList, count));

    public CallInfo? getCallInfo(int count) => CallInfoTable.Instance.getCallInfo(IdAt(mAtkCountInfoList, count));

    /// <summary>The id at a place, or the last one beyond the end.</summary>
    internal static int IdAt(IReadOnlyList<int> ids, int place) => ids.Count == 0 ? -1 : ids[Math.Clamp(place, 0, ids.Count - 1)];
}

public sealed class AttackInfoTable() : KeyedTable<AttackInfoTable, AttackInfo>("atkinfoTable", row => new(row))
{
    public bool loadAttackInfoTable(string text) => Load(text);

    public AttackInfo? getAttackInfo(int id) => Find(id);
}
