using System.Globalization;
using System.Numerics;
using static Veloria.Rules.eFightType;

namespace Veloria.Rules;

partial class BattleUnit
{
    const int TrainingCoolDown = 20;

    public readonly List<SkillInfo> mSkillCDList = [];
    public readonly List<int> mNorAtkInfo = [];

    /// <summary>The height of the lane on which the unit stands; a higher one lies farther back.</summary>
    public float mMyHeight;

    public List<SkillInfo> SkillCDList => mSkillCDList;
    public float MyHeight => mMyHeight;

    DungeonInfo Dungeon => Battle.NowDungeonInfo;
    int HpRatio => Dungeon.mHPRatio.GetValueOrDefault(m_RoleData.mRoleType, 100);
    private protected ref long BaseLife => ref m_ATTR[(int)RoleATTR.ATTR_LIFE];

    /// <summary>Sets the unit up from its role, as strong as the dungeon makes its enemies.</summary>
    public virtual bool setActor(int id, bool bLeft, bool bControl, int birthtype, int fashionId)
    {
        if (!TakeRole(id, bLeft, id.ToString())) return false;
        mLevel = Dungeon.mEnemyLevel;
        SetBaseAttr();
        mHP = BaseLife;
        LearnPassives(Dungeon.mEnemyStep);
        var saved = IslandSave();
        var skillLevel = Battle.Variant.EnemySkillsFollowTraining
            ? RolePracticeTable.Instance.GetRolePractice(Dungeon.mEnemyPractice)?.mSkillLevel ?? 0
            : 1;
        if (skillLevel < 1 && IsWorldBoss) skillLevel = 1;
        foreach (var attack in skillLevel < 1 ? [] : m_RoleData.mSkillAtkInfo)
        {
            if (AddSkill(attack, skillLevel) is not { } slot) continue;
            ApplyIslandRules(slot, saved);
            if (bLeft && Battle.FightType == FightType_TRAIN) slot.mCDMaxTime = TrainingCoolDown;
        }
        SettleLife(saved);
        return Enter(bLeft ? RoleType.Role_Npc : RoleType.Role_Enemy, bControl, birthtype, fashionId);
    }

    /// <summary>Sets the unit up from the record that the server sent for this hero.</summary>
    public virtual bool setPBActor(int id, bool bLeft, bool bControl, int birthtype)
    {
        if (Battle.HeroRecord(id, bLeft) is not { } record || !TakeRecord(id, bLeft, record.hid, record.attrs)) return false;
        LearnPassives(record.step);
        LearnSkills(record.skills);
        var saved = IslandSave();
        var steered = bControl && !Battle.IsPvp && Battle.FightType != FightType_Grimhold;
        foreach (var slot in mSkillCDList)
        {
            if (bLeft) ApplyIslandRules(slot, saved);
            if (steered) slot.mCDMaxTime = slot.mCDMaxTime * (Battle.HasMonthCard ? 6 : 7) / 10;
        }
        SettleLife(saved);
        return Enter(bLeft ? RoleType.Role_Npc : RoleType.Role_Enemy, bControl, birthtype, record.suits);
    }

    /// <summary>Sets the unit up as a summon: its master's attributes, and a share of its life by the skill's level.</summary>
    public virtual bool setCallActor(int id, bool bLeft, BattleUnit Master, int skillid, int skillLv, CallInfo call)
    {
        if (!TakeRole(id, bLeft, Master.mDpsID)) return false;
        m_Master = Master;
        m_CallInfo = call;
        m_bCheckMove = call.mbCheckMove;
        mLevel = skillLv;
        LiveTime = call.mLiveTime;
        Master.m_ATTR.CopyTo(m_ATTR, 0);
        m_ATTR[(int)RoleATTR.ATTR_MOVE_SPEED] = (long)m_RoleData.mMoveSpeed;
        mHP = BaseLife = Master.BaseMaxHP * SkillLevelInfoTable.Instance.getSkillLevelData(skillid, skillLv) / FightRules.Whole;
        AddSummonPassives();
        var saved = IslandSave();
        foreach (var attack in skillLv < 1 ? [] : m_RoleData.mSkillAtkInfo)
            if (AddSkill(attack, skillLv) is { } slot) ApplyIslandRules(slot, saved);
        LearnPassives(Dungeon.mEnemyStep);
        return Enter(RoleType.Role_Call, false, call.mBirthType, 0);
    }

    /// <summary>The <see cref="DpsID"/> of a hero whose record the server sent, as in "Mine101". Others go by their role alone.</summary>
    public static string KeyOf(bool mine, int hero) => (mine ? "Mine" : "Enemy") + hero.ToString(CultureInfo.InvariantCulture);

    bool TakeRole(int id, bool bLeft, string dpsId)
    {
        if (RoleTable.Instance.getRoleData(id) is not { } role) return false;
        m_RoleData = role;
        m_TmpID = Battle.ActorID;
        mDpsID = dpsId;
        m_bMine = bLeft;
        mSkillCDTimeSub = 0;
        // Passives read the maximum life, of which the side's sums are a part.
        mMyTeamPassiveSkill = Battle.TeamPassives(bLeft);
        return true;
    }

    private protected bool TakeRecord<T>(int id, bool bLeft, int role, List<T> attrs) where T : INumber<T>
    {
        if (!TakeRole(role, bLeft, KeyOf(bLeft, id))) return false;
        for (var i = 0; i < Math.Min(attrs.Count, Slots); i++) m_ATTR[i] = long.CreateSaturating(attrs[i]);
        mHP = BaseLife;
        return true;
    }

    /// <summary>Pairs the levels above 0 with the role's skills, in order.</summary>
    private protected void LearnSkills(List<int> levels)
    {
        foreach (var (attack, skillLevel) in m_RoleData.mSkillAtkInfo.Zip(levels.Where(learnt => learnt > 0))) AddSkill(attack, skillLevel);
    }

    void SetBaseAttr() => new EnemyAttributes(m_RoleData, Dungeon, Battle.Variant, Battle.MissingRow).WriteTo(m_ATTR);

    SkillInfo? AddSkill(int attackId, int skillLevel)
    {
        if (AttackInfoTable.Instance.getAttackInfo(attackId) is not { } attack)
        {
            Battle.MissingRow($"attack {attackId} of role {m_RoleData.mID}");
            return null;
        }
        var slot = new SkillInfo { mId = attackId, mLevel = skillLevel, mCDMaxTime = attack.mAtkInfo.mCDTime * (mSkillCDTimeSub + 100) / 100 };
        mSkillCDList.Add(slot);
        return slot;
    }

    SavedUnit? IslandSave() => Battle.FightType == FightType_ORV ? Battle.Saved(this) : null;

    void ApplyIslandRules(SkillInfo slot, SavedUnit? saved)
    {
        if (Battle.FightType != FightType_ORV) return;
        slot.mCDMaxTime = slot.mCDMaxTime * 7 / 10;
        slot.mCDTime = saved?.CoolDowns.GetValueOrDefault(slot.mId) ?? 0;
    }

    private protected void ApplyHpRatio()
    {
        if (!m_bMine) mHP = BaseLife = BaseLife * HpRatio / 100;
    }

    private protected virtual void SettleLife(SavedUnit? saved)
    {
        ApplyHpRatio();
        if (!m_bMine) mHP += mMyPassiveSkill.m_ATTR[(int)RoleATTR.ATTR_LIFE];
        if ((Battle.IsPvp || Battle.FightType == FightType_Grimhold) && m_RoleData.mHeroType is 1 or 2)
            mHP = BaseLife = BaseLife * (m_RoleData.mHeroType == 1 ? 20 : 15) / 10;
        if (saved != null) SetHp(saved.Hp);
    }

    private protected bool Enter(RoleType type, bool bControl, int birthtype, int fashionId)
    {
        mDownDamage = BaseLife / 10;
        if (!setBaseData(m_bMine, bControl, birthtype, fashionId)) return false;
        m_Type = type;
        Ai?.TakeOver();
        return true;
    }

    bool setBaseData(bool bLeft, bool bControl, int birthtype, int fashionId)
    {
        mMyHeight = FightRules.earthHight;
        mNorAtkInfo.AddRange(m_RoleData.mNorAtkInfo);
        m_MaxNorAtk = m_RoleData.mNorAtkInfo.Count;
        m_BodyRect = new(0, 0, m_RoleData.mBodyWidth, m_RoleData.mBodyHight);
        ResetMovePos();
        PutOnGround();
        checkBodyRect();
        m_Left = m_SetLeft = bLeft;
        if (!BuildModel(bLeft, bControl, birthtype, fashionId)) return false;
        // With an entrance the states come at its end.
        if (!bLeft && (!Battle.Variant.UnitsMakeEntrances || m_BirthType < 1 && !isBoss())) AddDungeonState();
        PlayStand(m_State);
        return true;
    }

    public void AddDungeonState()
    {
        foreach (var id in Dungeon.mEnemyStateList) addState(SkillStateInfoTable.Instance.getSkillStateInfo(id), 1, this);
    }

    // --- lanes ---

    public void SetBaseHeight() => mMyHeight = FightRules.earthHight;

    public void SetCallHeight() => TakeLane(Position.X / -200 * 15 + 230);

    public void SetRandHeight() => TakeLane(10 * Battle.Draw(-5, 5));

    /// <summary>The player's units take their lane by their place in the team, the others by their depth.</summary>
    public void SetHeight(int num)
    {
        var above = m_bMine ? num * 15 - 10 : Position.X / -200 * 10 + 170;
        ShrinkForLane(1 - above / 320);
        TakeLane(above);
    }

    void TakeLane(float aboveGround)
    {
        mMyHeight = FightRules.earthHight + aboveGround;
        PutOnGround();
    }
}
