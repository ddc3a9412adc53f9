using System.Numerics;
using static Veloria.Rules.PetState;

namespace Veloria.Client;

/// <summary>A pet of the real-time fight: the rules of <see cref="BattlePet"/> on a scene object. It casts by the side's cool-down.</summary>
public sealed class Pet(SceneObject owner) : BattlePet, IUnitPet
{
    const float Fade = 0.1f, WalkFade = 0.3f;

    readonly PetView view = new(owner, FightRender.Instance.EffectManager ?? new("EffectManager"));
    bool bAuto;
    float m_NextPoint, m_RunNextSpeed;

    public SceneObject Owner => owner;
    public override Vector3 Position { get => owner.Position; set => owner.Position = value; }

    static FightRender Director => FightRender.Instance;

    /// <param name="id">A pet that has a row.</param>
    /// <param name="target">Its master.</param>
    public void SetPet(int id, Actor target)
    {
        SetPet(PetTable.Instance.GetPetInfoById(id)!, target, Director.PetSkillMaxCD);
        Left = view.Left;
        view.Build(PetInfo);
    }

    public void SetAuto(bool auto) => bAuto = auto;

    public override void setLeft(bool bLeft) => view.setLeft(Left = bLeft);

    public void UpdateFrame(float deltaTime)
    {
        if (State == Pet_Run) MoveAhead(RunSpeed * deltaTime);
    }

    public override void UpdateFrameRate()
    {
        base.UpdateFrameRate();
        view.Objects.checkTimeDel();
    }

    protected override void PlayRun() => Run(Fade);

    void Run(float fade)
    {
        base.PlayRun();
        view.PlayRun(fade);
    }

    public override void PlayStand()
    {
        base.PlayStand();
        view.PlayStand();
        view.Objects.delAtkObj();
    }

    public void SetNextPoint(float point, float time, bool bLeft)
    {
        m_NextPoint = point;
        m_RunNextSpeed = Math.Abs(point - owner.Position.Z) / time;
        setLeft(bLeft);
        Run(WalkFade);
    }

    public bool RunToNext(float deltaTime)
    {
        var arrived = (owner.Position.Z - m_NextPoint) * Facing > 0;
        if (!arrived) MoveAhead(m_RunNextSpeed * deltaTime);
        else if (State != Pet_Stand) PlayStand();
        return arrived;
    }

    protected override bool CastsByItself => bAuto && !Director.CanRunNext();
    protected override bool SkillIsReady => Director.PetPlayerCtrl == Master && !Master.isDie() && Director.PetSkillCD >= SkillInfo.mCDMaxTime;

    public void PetAtk() => UseSkill();

    protected override void SpendSkill()
    {
        view.addStartEffects(atkInfo!.mEffectInfoList);
        view.PlaySkill();
        Director.PetSkillCD = 0;
        Director.SetShowPetSkill(this);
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
