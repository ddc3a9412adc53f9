namespace Veloria.Tables;

/// <summary>Who receives a state when an attack adds it.</summary>
public enum StateTargetType { Target_Self, Target_All, Target_HPMin, Target_AllEnemy }

public enum StateType
{
    State_ChangeHP, State_ChangeHPMax, State_ChangeAtk, State_ChangeDef, State_ChangeCri, State_ChangeSpeed,
    State_NoDam, State_NoAction, State_NoSkill, State_BeResist, State_Sleep, State_ChangePhyResis, State_ChangeMagResis,
    State_DelBuff, State_DelDeBuff, State_Palsy, State_Exile, State_Sneer, State_ChangeFlyResist, State_ChangeCriDam,
    State_NoFly, State_NoExile, State_Atk, State_ChangeHPPer, State_ChangeAttr, State_MissNorAtk,
}

/// <summary>A buff or debuff.</summary>
public sealed class SkillStateInfo(RowReader row)
{
    public int mID { get; init; } = row.Int();
    public StateTargetType mTarget { get; init; } = (StateTargetType)row.Int();
    public AddStateInfo mAddStateInfo { get; init; } = new(row);
}

public sealed class AddStateInfo(RowReader row)
{
    public StateType mStateType { get; init; } = (StateType)row.Int();
    /// <summary>1 buff, 2 debuff, else neither.</summary>
    public int mBuffType { get; init; } = row.Int();
    /// <summary>The chance in percent; the attribute where the state changes one.</summary>
    public int mAddPer { get; init; } = row.Int();
    public int mChangePer { get; init; } = row.Int();
    public int mLevelPer { get; init; } = row.Int(Link.SkillLevel);
    public int mEXValue { get; init; } = row.Int();
    public int mSurplusTime { get; init; } = row.Int();
    public int mUseTime { get; init; } = row.Int();
    public IReadOnlyList<int> mStateResList { get; init; } = row.Ints(Link.Effect);
    public int mIconID { get; init; } = row.Int();
    public bool mCover { get; init; } = row.UnlessZero();
}

public sealed class SkillStateInfoTable() : KeyedTable<SkillStateInfoTable, SkillStateInfo>("skillstateinfoTable", row => new(row))
{
    public bool loadSkillStateInfoTable(string text) => Load(text);

    public SkillStateInfo? getSkillStateInfo(int id) => Find(id);
}
