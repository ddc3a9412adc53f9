using System.Numerics;
using static Veloria.Rules.RoleState;

namespace Veloria.Client;

// What each recorded state shows, and the looks of buffs and debuffs.
partial class VActor
{
    /// <summary>More than any real unit carries at once.</summary>
    public const int MaxStates = 24;

    /// <summary>An overlay stays until the next row.</summary>
    const int Untimed = int.MaxValue;

    readonly record struct VSkillStateEffectObj(int mVSkillStateID, StateLook? Look);

    readonly List<VSkillStateEffectObj> VSkillEffectList = [];

    AtkInfo? m_VAttackInfo;
    FlyInfo? m_VFlyInfo;
    AtkCountInfo? m_VAtkCountInfo;
    int m_VAtkCount, m_VAtkStartTime, m_VAtkCountStartTime, m_VDieType;
    bool m_VBeHide;

    public void Show(in RecordPlayerInfo change)
    {
        var state = (RoleState)change.roleState;
        var NoChange = state == VState && state != Role_Attack;
        View.setLeft(change.left == 0);
        VState = state;
        VMoveSpeed = change.moveSpeed;
        m_VDamFlySpeed = change.flySpeed;
        Position = new(Position.X, state == Role_Fly ? change.betHitY : Position.Y, change.nowPosZ);
        var hitPoint = new Vector3(Position.X, change.betHitY, change.betHitZ);
        switch (state)
        {
            case Role_Stand: VCheckStand(); break;
            case Role_Run: VCheckRun(); break;
            case Role_Attack or Role_SkillAttack when !NoChange: VSetAtkBaseInfo(change.skillID); break;
            case Role_Dam: VCheckDam(change.skillID, hitPoint); break;
            case Role_Fly: VCheckFly(); break;
            case Role_Lie: VCheckLie(); break;
            case Role_Die when !NoChange || change.bid != m_VDieType: VCheckDie(change.bid); break;
            case Role_Remove: VCheckRemove(); break;
            case Role_Frozen: VCheckFrozen(change.skillID, hitPoint); break;
            case Role_Glide: VCheckGlide(); break;
            case Role_Sleep: VCheckSleep(); break;
            case Role_Exile: VCheckExile(); break;
        }
    }

    /// <summary>Visible, on the ground and without an overlay.</summary>
    void Rest()
    {
        VDelHide();
        View.clearExAni();
        View.ResetModel();
        PutOnGround();
    }

    /// <summary>At rest, with its attack broken off.</summary>
    void Interrupt()
    {
        Rest();
        VClearAllBreakObj();
    }

    void VDelHide()
    {
        m_VBeHide = false;
        View.ShowBody();
    }

    void VClearAllBreakObj()
    {
        Objects.delAtkObj();
        Objects.ClearAllBreakTimeObj();
    }

    protected override void VCheckStand()
    {
        Rest();
        Objects.delAtkObj();
        View.PlayUnlessPlaying(ActName.Stand);
    }

    protected override void VCheckRun()
    {
        Rest();
        var clip = VMoveSpeed < 0 ? ActName.RunBack : ActName.Run;
        if (View.RoleAni?.IsPlaying(clip) != true) View.CrossFade(clip);
    }

    void VCheckGlide()
    {
        Rest();
        View.Play(ActName.RunStop);
    }

    void VCheckFly()
    {
        var height = Position.Y;
        Interrupt();
        Position = Position with { Y = height };
        View.PlayUnlessPlaying(ActName.KnockedUp);
    }

    void VCheckLie()
    {
        Rest();
        View.PlayUnlessPlaying(ActName.KnockedDown);
    }

    void VCheckSleep()
    {
        Interrupt();
        View.PlayUnlessPlaying(ActName.Bruise(0));
    }

    void VCheckExile()
    {
        Interrupt();
        View.Banish(true);
    }

    void VCheckRemove()
    {
        Interrupt();
        ClearSkillEffectObj();
        View.StopMeshAni();
        Owner.Active = false;
    }

    /// <summary>Answers the steps that the body stays.</summary>
    int VCheckDie(int type)
    {
        Interrupt();
        ClearSkillEffectObj();
        View.StopMeshAni();
        View.HideDeathModel();
        // Some roles die with effects of their own.
        if (!HasRoomForEffects) Objects.ClearAllTimeObj();
        return View.setDieAni(m_VDieType = type);
    }

    void VCheckDam(int hitId, Vector3 hitPoint)
    {
        Interrupt();
        var hit = AtkCountInfoTable.Instance.getAttackCountInfo(hitId)?.mDamInfo;
        var clip = View.PlayHitClip(hit?.m_DamAct ?? -1);
        if (hit != null) ShowHit(hit, hitPoint, clip);
    }

    void VCheckFrozen(int hitId, Vector3 hitPoint)
    {
        Interrupt();
        if (AtkCountInfoTable.Instance.getAttackCountInfo(hitId)?.mDamInfo is not { } hit) return;
        ShowHit(hit, hitPoint, "");
        foreach (var id in hit.mAddStateList)
        {
            if (SkillStateInfoTable.Instance.getSkillStateInfo(id)?.mAddStateInfo is not { mStateType: StateType.State_NoAction } freeze) continue;
            if (freeze.mChangePer < 0) View.StopClip();
            else View.PlayUnlessPlaying(ActName.Bruise(freeze.mChangePer));
            return;
        }
    }

    void ShowHit(DamInfo hit, Vector3 hitPoint, string clip)
    {
        ShowEffects(hit.mDamModelResList, hitPoint);
        if (hit.m_DamExAni > 0) View.addExAni(hit.m_DamExAni, clip, Untimed);
    }

    void ShowEffects(IReadOnlyList<int> effects, Vector3 hitPoint)
    {
        if (HasRoomForEffects) View.addDamEffect(effects, hitPoint, bCheckBreak: false);
    }

    /// <param name="skillID">The number of a normal attack, or the id of a skill.</param>
    void VSetAtkBaseInfo(int skillID)
    {
        var normal = VState == Role_Attack;
        var id = !normal ? skillID : (uint)skillID < role.mNorAtkInfo.Count ? role.mNorAtkInfo[skillID] : 0;
        if ((m_VAttackInfo = AttackInfoTable.Instance.getAttackInfo(id)?.mAtkInfo) is not { } attack) return;
        Rest();
        Objects.delAtkObj();
        m_VAtkStartTime = 0;
        StartCount(attack, 0);
        SetHidden(attack, attack is { m_HideDelayTime: 0, m_HideOverTime: >= 1 });
        if (HasRoomForEffects) View.addStartEffects(attack.mEffectInfoList, led: false);
        View.PlayUnlessPlaying(normal ? ActName.Attack(skillID) : ActName.Skill(SlotOf(skillID)));
    }

    int SlotOf(int skill)
    {
        var slot = role.mSkillAtkInfo.Count - 1;
        while (slot > 0 && role.mSkillAtkInfo[slot] != skill) slot--;
        return Math.Max(slot, 0);
    }

    void StartCount(AtkInfo attack, int count)
    {
        m_VAtkCount = count;
        m_VAtkCountStartTime = 0;
        m_VFlyInfo = attack.mAtkType == AtkType.Atk_Far ? attack.getFlyInfo(count) : null;
        m_VAtkCountInfo = attack.mAtkType == AtkType.Atk_Near ? attack.getAtkCountInfo(count) : null;
    }

    /// <summary>The counts only choose how fast the attack carries the unit; hits and bullets have rows of their own.</summary>
    void VCheckSkillAtk()
    {
        if (m_VAttackInfo is not { } attack) return;
        if (attack.m_HideDelayTime >= 0 && m_VAtkStartTime > attack.m_HideDelayTime)
            SetHidden(attack, m_VAtkStartTime < attack.m_HideDelayTime + attack.m_HideOverTime);
        if (m_VFlyInfo is { } bullet && m_VAtkCountStartTime > bullet.mBulletDelay && m_VAtkCount < attack.mMaxCount
            || m_VAtkCountInfo is { } hit && m_VAtkCountStartTime >= hit.mAtkDelayTime + hit.mAtkOverTime) StartCount(attack, m_VAtkCount + 1);
    }

    void SetHidden(AtkInfo attack, bool hidden)
    {
        if (m_VBeHide != hidden) View.Hide(attack.m_bHideOther, m_VBeHide = hidden);
    }

    /// <summary>False if the unit takes no more.</summary>
    public bool AddState(SkillStateInfo state)
    {
        if (IsDown || VSkillEffectList.Count >= MaxStates) return false;
        VSkillEffectList.Add(new(state.mID, View.addStateEffects(state.mAddStateInfo.mStateResList)));
        return true;
    }

    /// <summary>Ends the oldest of its states with this id; false if it has none.</summary>
    public bool RemoveState(int id)
    {
        for (var i = 0; i < VSkillEffectList.Count; i++)
        {
            if (VSkillEffectList[i].mVSkillStateID != id) continue;
            if (VSkillEffectList[i].Look is { } look) View.delStateObj(look, alive: !IsDown);
            VSkillEffectList.RemoveAt(i);
            return true;
        }
        return false;
    }

    void ClearSkillEffectObj()
    {
        while (VSkillEffectList is [var first, ..]) RemoveState(first.mVSkillStateID);
    }

    public override void VClearAllObj()
    {
        base.VClearAllObj();
        ClearSkillEffectObj();
    }
}
