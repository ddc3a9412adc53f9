using System.Numerics;

namespace Veloria.Rules;

// What the rules ask to be shown. No rule depends on an answer, but for the lengths of entrance and death.
partial class BattleUnit
{
    protected virtual IUnitPet? Companion => null;

    protected internal abstract Bullet NewBullet();

    // --- the figure ---

    /// <summary>Builds the figure and sets <see cref="m_BirthType"/> and <see cref="m_BirthOverTime"/>; false without a model.</summary>
    protected virtual bool BuildModel(bool bLeft, bool bControl, int birthtype, int fashionId) => true;
    protected virtual void ShowFacing() { }
    protected virtual void ShrinkForLane(float factor) { }
    protected virtual void Play(string clip) { }
    protected virtual void PlayUnlessPlaying(string clip) { }
    protected virtual void CrossFade(string clip) { }
    protected virtual void StopClip() { }

    /// <summary>Plays a hit clip, any of them below 0. Answers the clip that it started, or "".</summary>
    protected virtual string PlayHitClip(int act) => "";

    /// <summary>Puts the model and its holder back to rest.</summary>
    protected virtual void ResetModel() { }
    protected virtual void ShowBody() { }
    protected virtual void HideBody() { }

    /// <summary>Hides or shows the unit in the way that its attack's <see cref="AtkInfo.m_bHideOther"/> names.</summary>
    protected virtual void Hide(int way, bool hidden) { }
    protected virtual void Banish(bool banished) { }
    protected virtual void KeepShadowsOn(float groundY) { }
    protected virtual void ShowBirth() { }
    public virtual void OverBirth() { }
    public virtual void StopMeshAni() { }
    public virtual void PlayBossAni() { }
    public virtual void addExAni(int type, string aniname, int AniTime) { }
    public virtual void checkExAni() { }
    public virtual void clearExAni() { }
    protected virtual void HideDeathModel() { }
    protected virtual void ShowDeathOnLanding() { }

    /// <summary>Presents the death and settles how long the body stays. A unit in the air dies when it lands.</summary>
    public virtual void setDieAni(int type)
    {
        if (m_State == RoleState.Role_Fly) return;
        m_DieType = m_Type == RoleType.Role_Call && m_CallInfo != null ? m_CallInfo.mDieType : type;
        m_DieOverTime = FightRules.DieRemoveTime[(uint)m_DieType < FightRules.DieRemoveTime.Length ? m_DieType : 0];
        AddRecordInfo(0, default);
    }

    // --- effects ---

    protected virtual void addStartEffects(IReadOnlyList<int> effects) { }
    public virtual void addDamEffect(IReadOnlyList<int> damList, Vector3 hitPoint, bool bCheckBreak) { }
    protected virtual void ShowHeal() { }
    protected internal virtual void addStateEffects(StateInfo state, IReadOnlyList<int> effects) { }
    protected internal virtual void delStateObj(StateInfo state) { }
    protected virtual void checkTimeDel() { }
    public virtual void delAtkObj() { }
    public virtual void ClearAllTimeObj() { }
    public virtual void ClearAllBreakTimeObj() { }

    /// <summary>Removes what goes when an attack is broken off.</summary>
    public void ClearAllBreakObj()
    {
        delAtkObj();
        ClearAllBreakTimeObj();
    }

    public void ClearAllObj()
    {
        delAtkObj();
        ClearAllTimeObj();
    }

    // --- bars, numbers, icons ---

    protected virtual void ShowHealthBar(float share) { }
    protected virtual void ShowPortraitHealth() { }
    protected virtual void ShowDamage(long dam, int atkType) { }
    protected virtual void ShowMiss() { }
    protected virtual void ShowStateIcon(StateInfo state) { }
    protected virtual void ShowSkillStart(int slot, AttackInfo attack) { }
}
