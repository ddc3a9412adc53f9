using System.Numerics;
using static Veloria.Rules.RoleState;

namespace Veloria.Client;

// Hands what the rules want shown to the unit's view, and looks after its pet.
partial class Actor : IRunningUnit
{
    public UnitView View { get; } = new(owner, FightRender.Instance.EffectManager ?? new("EffectManager"));
    public Pet? mPet { get; private set; }

    bool IRunningUnit.IsRunning => m_State == Role_Run;

    protected override bool BuildModel(bool bLeft, bool bControl, int birthtype, int fashionId)
    {
        if (!View.Build(m_RoleData, bLeft, bControl, birthtype, fashionId)) return false;
        (m_BirthType, m_BirthOverTime) = (View.BirthType, View.BirthOverTime);
        View.Model!.GetBelow<BossMove>(inactive: true)?.BossActor = this;
        return true;
    }

    protected override void ShowFacing() => View.setLeft(m_Left);
    protected override void ShrinkForLane(float factor) => View.Shrink(factor);
    protected override void Play(string clip) => View.Play(clip);
    protected override void PlayUnlessPlaying(string clip) => View.PlayUnlessPlaying(clip);
    protected override void CrossFade(string clip) => View.CrossFade(clip);
    protected override void StopClip() => View.StopClip();
    protected override string PlayHitClip(int act) => View.PlayHitClip(act);
    protected override void ResetModel() => View.ResetModel();
    protected override void ShowBody() => View.ShowBody();
    protected override void HideBody() => Owner.Active = false;
    protected override void Hide(int way, bool hidden) => View.Hide(way, hidden);
    protected override void Banish(bool banished) => View.Banish(banished);
    protected override void KeepShadowsOn(float groundY) => View.KeepShadowsOn(groundY);
    protected override void ShowHealthBar(float share) => View.SetHp(share);
    public override void StopMeshAni() => View.StopMeshAni();
    public override void PlayBossAni() => View.PlayBossAni();
    public override void addExAni(int type, string aniname, int AniTime) => View.addExAni(type, aniname, AniTime);
    public override void checkExAni() => View.checkExAni();
    public override void clearExAni() => View.clearExAni();
    public void ResetScale() => View.ResetScale();

    protected override void addStartEffects(IReadOnlyList<int> effects) => View.addStartEffects(effects, FightRender.Instance.PlayerCtrl == this);
    protected override void ShowHeal() => View.ShowHeal();
    protected override void addStateEffects(StateInfo state, IReadOnlyList<int> effects) => state.Look = View.addStateEffects(effects);
    protected override void checkTimeDel() => View.Objects.checkTimeDel();
    public override void delAtkObj() => View.Objects.delAtkObj();
    public override void ClearAllTimeObj() => View.Objects.ClearAllTimeObj();
    public override void ClearAllBreakTimeObj() => View.Objects.ClearAllBreakTimeObj();

    public override void addDamEffect(IReadOnlyList<int> damList, Vector3 hitPoint, bool bCheckBreak) =>
        View.addDamEffect(damList, hitPoint, bCheckBreak, resists: m_stateBeResist || m_BeResist);

    protected override void delStateObj(StateInfo state)
    {
        if (state.Look is StateLook look) View.delStateObj(look, alive: !isDie());
    }

    public void SetShowSkill(SceneObject? ShowEffect, int SkillID) => View.Stage.Enter(ShowEffect, BodyRect.height / 2);
    public void SetBasePos() => View.Stage.Leave();

    public void openBirth() => View.openBirth();
    protected override void ShowBirth() => View.ShowBirth();
    public override void OverBirth() => View.OverBirth();
    protected override void HideDeathModel() => View.HideDeathModel();
    protected override void ShowDeathOnLanding() => View.ShowDeathOnLanding();

    public override void setDieAni(int type)
    {
        if (m_State == Role_Fly) return;
        m_DieOverTime = View.setDieAni(m_Type == RoleType.Role_Call && m_CallInfo != null ? m_CallInfo.mDieType : type);
        m_DieType = View.DieType;
        if (View.DiesByKind) AddRecordInfo(0, default);
    }

    public void PlayFinal()
    {
        FightRender.Instance.PlayerCtrl?.SetFinalTarget(Position);
        View.PlayFinal();
    }

    public int GetWinTime() => View.GetWinTime();

    public void PlayWin()
    {
        LeaveFight();
        View.PlayWin();
    }

    public void PlayFail()
    {
        if (!isDie()) Retire();
        LeaveFight();
        View.PlayFail();
    }

    /// <summary>Takes a living unit out of the running fight, or blows would tear it out of its pose.</summary>
    public void Retire()
    {
        mHP = 0;
        m_State = Role_Remove;
    }

    void LeaveFight()
    {
        Position = Position with { Y = mMyHeight };
        clearState();
        mPet?.ClearAllObj();
    }

    protected override IUnitPet? Companion => mPet;

    public void AddPet(Pet pet)
    {
        mPet = pet;
        pet.Owner.Position = new(FightRules.PetDepth, FightRules.PetHeight, Position.Z);
    }

    public void SetPetActive(bool active) => mPet?.Owner.Active = active;
    public void SetPetAuto(bool auto) => mPet?.SetAuto(auto);
    public SkillInfo? GetPetSkill() => mPet?.SkillInfo;
    public void PetAtk() => mPet?.PetAtk();
}
