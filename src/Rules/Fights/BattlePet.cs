using System.Numerics;
using static Veloria.Rules.PetState;

namespace Veloria.Rules;

/// <summary>
/// A battle pet: it can't be hit, follows its master, and casts its one skill, which only adds states. Its master steps it.
/// A subclass says where it is and when its skill is ready.
/// </summary>
public abstract class BattlePet
{
    /// <summary>A standing pet starts to follow at a distance drawn between these.</summary>
    const float FollowFrom = 100, FollowAtLeastFrom = 200;

    /// <summary>The skill, for a pet that has one.</summary>
    protected AtkInfo? atkInfo;
    int atkTime, atkCountTime, atkCount;

    public abstract Vector3 Position { get; set; }

    public PetInfo PetInfo { get; private set; } = null!;
    public BattleUnit Master { get; private set; } = null!;
    public PetState State { get; set; }

    /// <summary>The master's speed at the start of the fight.</summary>
    public float RunSpeed { get; private set; }

    /// <summary>True faces growing z.</summary>
    public bool Left { get; protected set; }

    /// <summary>Its id is 0 for a pet without a skill.</summary>
    public SkillInfo SkillInfo { get; } = new();

    protected int Facing => Left ? 1 : -1;
    protected virtual bool CastsByItself => true;
    protected virtual bool HealsAreWeakened => false;

    float ToMaster => Master.Position.Z - Position.Z;
    float EdgeDistance => Math.Abs(ToMaster) - Master.BodyRect.width / 2;

    protected void SetPet(PetInfo row, BattleUnit master, int coolDown)
    {
        PetInfo = row;
        Master = master;
        RunSpeed = master.MoveSpeed;
        if (AttackInfoTable.Instance.getAttackInfo(row.mSkillId) is { } skill)
        {
            SkillInfo.mId = skill.mID;
            SkillInfo.mCDMaxTime = coolDown;
            atkInfo = skill.mAtkInfo;
        }
    }

    public virtual void setLeft(bool bLeft) => Left = bLeft;
    public virtual void PlayStand() => State = Pet_Stand;
    protected virtual void PlayRun() => State = Pet_Run;

    protected void MoveAhead(float by) => Position += new Vector3(0, 0, Facing * by);

    public virtual void UpdateFrameRate()
    {
        if (State == Pet_Skill) CheckSkill();
        else if (State is Pet_Stand or Pet_Run) Follow();
        atkTime++;
        atkCountTime++;
    }

    void Follow()
    {
        var stood = State == Pet_Stand;
        if (ToMaster * Facing < 0) setLeft(!Left);
        if (CastsByItself) UseSkill();
        if (State == Pet_Skill) return;
        if (stood && Master.Battle.Draw(FollowFrom, FollowAtLeastFrom) < EdgeDistance) PlayRun();
        else if (!stood && EdgeDistance < PetInfo.mAIRange) PlayStand();
    }

    // --- the skill ---

    protected abstract bool SkillIsReady { get; }

    /// <summary>The skill has begun: its cool-down starts over.</summary>
    protected abstract void SpendSkill();

    public bool CanUseSkill() => atkInfo != null && SkillIsReady;

    public void UseSkill()
    {
        if (!CanUseSkill()) return;
        State = Pet_Skill;
        atkTime = atkCountTime = atkCount = 0;
        SpendSkill();
    }

    void CheckSkill()
    {
        if (atkInfo == null || atkInfo.mAtkTime >= 1 && atkTime >= atkInfo.mAtkTime) PlayStand();
        else if (atkInfo.mAtkType == AtkType.Atk_AddState) checkAtkRect(atkInfo);
    }

    void checkAtkRect(AtkInfo skill)
    {
        if (atkCount >= skill.mMaxCount || skill.getAtkCountInfo(atkCount) is not { } count || atkCountTime < count.mAtkDelayTime) return;
        foreach (var id in count.mDamInfo.mAddStateList)
            if (SkillStateInfoTable.Instance.getSkillStateInfo(id) is { } state) Master.AddState(state, SkillInfo.mLevel, HealsAreWeakened);
        atkCountTime = 0;
        atkCount++;
    }
}
