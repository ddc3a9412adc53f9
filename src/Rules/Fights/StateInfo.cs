using static Veloria.Rules.FightRules;
using static Veloria.Tables.StateType;

namespace Veloria.Rules;

/// <summary>A buff or debuff on a unit.</summary>
public sealed class StateInfo(SkillStateInfo row, BattleUnit caster)
{
    public readonly int mID = row.mID, mBuffType = row.mAddStateInfo.mBuffType, mIconID = row.mAddStateInfo.mIconID;
    public readonly int mUseTime = row.mAddStateInfo.mUseTime, mEXValue = row.mAddStateInfo.mEXValue;
    public readonly StateType mStateType = row.mAddStateInfo.mStateType;
    public readonly RoleATTR mChangeAttrType = row.mAddStateInfo is { mStateType: State_ChangeAttr } info ? (RoleATTR)info.mAddPer : 0;
    public readonly bool mCover = row.mAddStateInfo.mCover;
    public readonly BattleUnit AtkActor = caster;

    /// <summary>Steps left; 0 once the state is gone for whatever reason.</summary>
    public int mSurplusTime = row.mAddStateInfo.mSurplusTime;

    /// <summary>Steps counted toward the next tick.</summary>
    public int mAddUseTime;

    /// <summary>The size of the effect, fixed when the state is applied.</summary>
    public long mChangeNum { get; init; }

    /// <summary>Whatever shows the state on its carrier.</summary>
    public object? Look;

    /// <summary>The <see cref="mChangeNum"/> that a row comes to.</summary>
    /// <param name="weakened">A heal by a share of the life comes to a tenth, as a pet's does among players.</param>
    public static long Size(AddStateInfo row, int skillLv, BattleUnit caster, BattleUnit carrier, bool weakened = false)
    {
        long byLevel = SkillLevelInfoTable.Instance.getSkillLevelData(row.mLevelPer, skillLv), own = row.mChangePer;
        var rate = byLevel + 100 * own;
        return row.mStateType switch
        {
            State_ChangeHP => own < 0 ? caster.Atk * rate / Whole : Healing(caster.Atk * rate / Whole, caster, carrier),
            State_ChangeHPMax => carrier.BaseMaxHP * rate / Whole,
            State_ChangeAtk => carrier.BaseAtk * rate / Whole,
            State_ChangeDef => carrier.BaseDef * rate / Whole,
            State_ChangeCri => carrier.BaseCri * rate / Whole,
            State_ChangeAttr when (RoleATTR)row.mAddPer is >= 0 and <= RoleATTR.ATTR_DEFEND => carrier.m_ATTR[row.mAddPer] * rate / Whole,
            State_ChangeCriDam => byLevel,
            State_Atk => caster.Atk * (100 * own - byLevel) / Whole,
            State_ChangeHPPer => carrier.BaseMaxHP * own / (weakened && own >= 1 ? 1000 : 100),
            State_ChangeAttr or State_ChangeSpeed or State_NoAction or State_ChangePhyResis or State_ChangeMagResis
                or State_Palsy or State_ChangeFlyResist or State_MissNorAtk => own,
            _ => 0,
        };
    }

    // The product outgrows 64 bits from a heal of a few millions.
    static long Healing(long amount, BattleUnit caster, BattleUnit carrier) => long.CreateSaturating(
        (Int128)amount * caster.CureAdd * carrier.CurePer * (Whole + caster.Battle.Draw(-500, 500)) / ((long)Whole * Whole * Whole));
}
