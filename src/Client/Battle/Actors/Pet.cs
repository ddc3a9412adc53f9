/*
 * Moves a pet and runs its skill as a small state machine. SetPet must come first, since it
 * supplies the master and the table row that the rest relies on. UpdateFrame moves a running pet
 * by elapsed time, while UpdateFrameRate makes the decisions and counts skill time in calls.
 * SetNextPoint and RunToNext are a second way to move, towards a fixed point instead of the
 * master. The cool-down lives in FightRender, not here.
 */
using System.Numerics;
using static Veloria.Client.PetState;

namespace Veloria.Client;

public enum PetState { Pet_Stand, Pet_Run, Pet_Skill, Pet_Hide }

/// <summary>
/// A battle pet: it can't be hit, follows its master, and casts its one skill, which only adds states, when the side's
/// cool-down is full. Its master steps it.
/// </summary>
public sealed class Pet(SceneObject owner) : IUnitPet
{
    /// <summary>A standing pet starts to follow at a distance drawn between these.</summary>
    const float FollowFrom = 100, FollowAtLeastFrom = 200;
    const float Fade = 0.1f, WalkFade = 0.3f;

    readonly PetView view = new(owner, FightRender.Instance.EffectManager ?? new("EffectManager"));
    PetInfo mPetInfo = null!;
    Actor m_Target = null!;
    /// <summary>
    /// Stays null when the pet's skill has no row, and CanUseSkill then refuses.
    /// </summary>
    AtkInfo? atkInfo;
    bool bAuto;
    float m_NextPoint, m_RunNextSpeed, mRunSpeed;
    int atkTime, atkCountTime, atkCount;

    public SceneObject Owner => owner;
    public PetState State { get; set; }

    /// <summary>Its id is 0 for a pet without a skill.</summary>
    public SkillInfo SkillInfo { get; } = new();

    static FightRender Director => FightRender.Instance;

    int Facing => view.Left ? 1 : -1;
    float ToMaster => m_Target.Position.Z - owner.Position.Z;
    /// <summary>
    /// Distance to the edge of the master's body: with the pet at 100, the master at 300 and a
    /// width of 80 it is 160. Inside the body it is negative.
    /// </summary>
    float EdgeDistance => Math.Abs(ToMaster) - m_Target.BodyRect.width / 2;

    /// <param name="id">A pet that has a row.</param>
    /// <param name="target">Its master.</param>
    public void SetPet(int id, Actor target)
    {
        (m_Target, mRunSpeed, mPetInfo) = (target, target.MoveSpeed, PetTable.Instance.GetPetInfoById(id)!);
        if (AttackInfoTable.Instance.getAttackInfo(mPetInfo.mSkillId) is { } skill)
            (SkillInfo.mId, SkillInfo.mCDMaxTime, atkInfo) = (skill.mID, Director.PetSkillMaxCD, skill.mAtkInfo);
        view.Build(mPetInfo);
    }

    public void SetAuto(bool auto) => bAuto = auto;

    public void setLeft(bool bLeft) => view.setLeft(bLeft);

    public void UpdateFrame(float deltaTime)
    {
        if (State == Pet_Run) MoveAhead(mRunSpeed * deltaTime);
    }

    public void UpdateFrameRate()
    {
        if (State == Pet_Skill) CheckSkill();
        else if (State is Pet_Stand or Pet_Run) Follow();
        atkTime++;
        atkCountTime++;
        view.Objects.checkTimeDel();
    }

    // --- following ---

    // Keeping up with the master comes first, even before a skill that has just been started.
    void Follow()
    {
        // Read before UseSkill can change the state, since the choice between running and standing
        // below goes by how the step began.
        var stood = State == Pet_Stand;
        if (ToMaster * Facing < 0) setLeft(!view.Left);
        if (bAuto && !Director.CanRunNext()) UseSkill();
        // The threshold is drawn anew at each step, and only while standing: up to 100 the pet
        // stays, beyond 200 it starts at once, and in between it starts sooner the farther it is.
        // It then runs until it is within mAIRange.
        if (stood && m_Target.Battle.Draw(FollowFrom, FollowAtLeastFrom) < EdgeDistance) Run(Fade);
        else if (!stood && EdgeDistance < mPetInfo.mAIRange) PlayStand();
    }

    void Run(float fade)
    {
        State = Pet_Run;
        view.PlayRun(fade);
    }

    public void PlayStand()
    {
        State = Pet_Stand;
        view.PlayStand();
        view.Objects.delAtkObj();
    }

    void MoveAhead(float by) => owner.Position += new Vector3(0, 0, Facing * by);

    /// <summary>
    /// Spreads the way over the given time: from 100 to 400 in 2 seconds makes 150 a second. The
    /// time must be above 0, and bLeft must face the point, because RunToNext moves and tests along
    /// the facing.
    /// </summary>
    public void SetNextPoint(float point, float time, bool bLeft)
    {
        (m_NextPoint, m_RunNextSpeed) = (point, Math.Abs(point - owner.Position.Z) / time);
        setLeft(bLeft);
        Run(WalkFade);
    }

    /// <summary>
    /// Returns true once the point is passed, and goes on doing so. UpdateFrame also moves a pet in
    /// Pet_Run, so calling both in one frame would move it twice.
    /// </summary>
    public bool RunToNext(float deltaTime)
    {
        var arrived = (owner.Position.Z - m_NextPoint) * Facing > 0;
        if (!arrived) MoveAhead(m_RunNextSpeed * deltaTime);
        else if (State != Pet_Stand) PlayStand();
        return arrived;
    }

    // --- the skill ---

    public void PetAtk() => UseSkill();

    public bool CanUseSkill() => atkInfo != null && Director.PetPlayerCtrl == m_Target && Director.PetSkillCD >= SkillInfo.mCDMaxTime;

    public void UseSkill()
    {
        if (!CanUseSkill()) return;
        State = Pet_Skill;
        // These counters go on in every state, so each cast has to start them at 0.
        atkTime = atkCountTime = atkCount = 0;
        view.addStartEffects(atkInfo!.mEffectInfoList);
        view.PlaySkill();
        Director.PetSkillCD = 0;
        Director.SetShowPetSkill(this);
    }

    void CheckSkill()
    {
        // An mAtkTime below 1 sets no end by time.
        if (atkInfo == null || atkInfo.mAtkTime >= 1 && atkTime >= atkInfo.mAtkTime) PlayStand();
        else if (atkInfo.mAtkType == AtkType.Atk_AddState) checkAtkRect(atkInfo);
    }

    /// <summary>
    /// Each count waits for its own delay since the one before: with delays of 10 and 5 the second
    /// falls five calls after the first. The states go to the master, and ids without a row are
    /// skipped.
    /// </summary>
    void checkAtkRect(AtkInfo skill)
    {
        if (atkCount >= skill.mMaxCount || skill.getAtkCountInfo(atkCount) is not { } count || atkCountTime < count.mAtkDelayTime) return;
        foreach (var id in count.mDamInfo.mAddStateList)
            if (SkillStateInfoTable.Instance.getSkillStateInfo(id) is { } state) m_Target.AddState(state, SkillInfo.mLevel);
        atkCountTime = 0;
        atkCount++;
    }

    public void SetShowSkill(SceneObject? ShowEffect) => view.Stage.Enter(ShowEffect, 0);

    public void SetBasePos() => view.Stage.Leave();

    public void ClearAllObj()
    {
        view.Objects.delAtkObj();
        view.Objects.ClearAllTimeObj();
    }

    public void Dismiss()
    {
        ClearAllObj();
        owner.Active = false;
    }
}
