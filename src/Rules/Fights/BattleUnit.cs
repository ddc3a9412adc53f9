using System.Numerics;
using static Veloria.Tables.RoleATTR;
using static Veloria.Tables.RoleFightType;

namespace Veloria.Rules;

/// <summary>
/// A hero, monster or summon with all rules of the fight. It knows no scene: a subclass says where it stands
/// and overrides the hooks that show it.
/// </summary>
public abstract partial class BattleUnit : IFightUnit
{
    const int Slots = (int)ATTR_FightMax;

    /// <summary>Base values, written by the set-up, and what states have changed.</summary>
    public readonly long[] m_ATTR = new long[Slots], m_ChangeATTR = new long[Slots];
    public readonly PassiveSkillInfo mMyPassiveSkill = new();
    public PassiveSkillInfo mMyTeamPassiveSkill = null!;
    public readonly StateManager m_StateManager;

    /// <summary>Unset until a set-up has succeeded; such a unit takes no part.</summary>
    public RoleData m_RoleData = null!;
    public int m_TmpID;

    /// <summary>The key under which the unit's damage is summed.</summary>
    public string mDpsID = "";
    public RoleType m_Type;
    public RoleState m_State;
    public bool m_bMine, m_bAuto = true;
    public long mHP = 1000, mLevel = 1;
    public float mFlyResistAdd;

    protected BattleUnit(IBattle battle)
    {
        Battle = battle;
        m_StateManager = new(this);
    }

    public IBattle Battle { get; }

    /// <summary>What decides for the unit while <see cref="m_bAuto"/> is set.</summary>
    public UnitAi? Ai { get; protected init; }

    /// <summary>Depth, height and place on the fight line.</summary>
    public abstract Vector3 Position { get; set; }

    public RoleData RoleData => m_RoleData;
    public int TmpID => m_TmpID;
    public string DpsID => mDpsID;
    public bool Mine => m_bMine;
    public long level => mLevel;
    public RoleState ActorState => m_State;
    public StateManager State => m_StateManager;
    public RoleType getRoleType { get => m_Type; set => m_Type = value; }

    public void setMine(bool bMine) => m_bMine = bMine;

    public long NowHP => mHP;
    public long MaxHP => Sum(ATTR_LIFE);
    public long Atk => Math.Max(0, Sum(ATTR_ATTACK));
    public long Def => Math.Max(0, Sum(ATTR_DEFEND));
    public long Cri => Sum(ATTR_CRITICAL);
    public long DeCri => Sum(ATTR_DECRITICAL);
    public long Block => Sum(ATTR_BLOCK);
    public long DeBlock => Sum(ATTR_DEBLOCK);
    public long PhyResis => Sum(ATTR_PHYSICS_DEFENCE);
    public long PhyIgnore => Sum(ATTR_PHYSICS_IGNORE);
    public long MagResis => Sum(ATTR_MAGIC_DEFFENCE);
    public long MagIgnore => Sum(ATTR_MAGIC_IGNORE);
    public long DamAdd => Sum(ATTR_DAMAGE_ADD);
    public long DamSub => Sum(ATTR_DAMAGE_SUB);
    public long PKDamAdd => Sum(ATTR_PVPDAMAGE_ADD);
    public long PKDamSub => Sum(ATTR_PVPDAMAGE_SUB);
    public long CriDam => Sum(ATTR_CRITICAL_DAMAGE);
    public long BlockDam => Sum(ATTR_BLOCK_DAMAGE);
    public long CureAdd => Sum(ATTR_CURE_ADD);
    public long CurePer => Sum(ATTR_CURED_PERCENT);
    public long Stun => Sum(ATTR_STUN);
    public long DeStun => Sum(ATTR_DESTUN);

    /// <summary>Along the unit's facing: negative while it backs away.</summary>
    public float MoveSpeed => bForward ? Sum(ATTR_MOVE_SPEED) : -Sum(ATTR_MOVE_SPEED);
    public float FlyResist => m_RoleData.mFlyResist + mFlyResistAdd;

    public long BaseMaxHP => GetRoleATTR(ATTR_LIFE);
    public long BaseAtk => GetRoleATTR(ATTR_ATTACK);
    public long BaseDef => GetRoleATTR(ATTR_DEFEND);
    public long BaseCri => GetRoleATTR(ATTR_CRITICAL);
    public float BaseSpeed => GetRoleATTR(ATTR_MOVE_SPEED);

    public long GetRoleATTR(RoleATTR key) => m_ATTR[(int)key];
    public long GetRoleChangeAttr(RoleATTR key) => m_ChangeATTR[(int)key];

    long Sum(RoleATTR key) =>
        m_ATTR[(int)key] + m_ChangeATTR[(int)key] + mMyTeamPassiveSkill.m_ATTR[(int)key] + mMyPassiveSkill.m_ATTR[(int)key];

    /// <summary>Grants the life that passives and states add to the base.</summary>
    public void ResetHP() => mHP = Math.Min(mHP + MaxHP - BaseMaxHP, MaxHP);

    public void SetHp(long hp)
    {
        mHP = hp;
        if (bChangeHpPassive && !isDie()) ResetMyPassiveSkill();
    }

    public bool isDie() => mHP <= 0;
    public bool isBoss() => m_RoleData.mRoleType is RoleFight_Boss or RoleFight_WorldBoss;
    public bool isElite() => m_RoleData.mRoleType == RoleFight_Elite;
    public bool isPlayer() => m_RoleData.mRoleType == RoleFight_Player;

    /// <summary>Elites and bosses that walk: they fall out of a juggle, and get up with a burst.</summary>
    internal bool IsChampion => m_RoleData.mRoleType is RoleFight_Elite or RoleFight_Boss or RoleFight_TowerElite or RoleFight_TowerBoss;

    bool IsWorldBoss => m_RoleData.mRoleType == RoleFight_WorldBoss;
    bool IsImmobileBoss => FightRules.IsImmobileBoss(m_RoleData);

    /// <summary>Monsters with a small bar over the head: they have no panel, and no row in the statistics.</summary>
    internal bool IsMinion => m_RoleData.mRoleType is RoleFight_Normal or RoleFight_TowerElite;
}
