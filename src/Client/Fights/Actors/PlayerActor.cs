using System.Numerics;
using static Veloria.Rules.RoleState;

namespace Veloria.Client;

/// <summary>A hero of the player's side. The one that has the control flag can be steered by hand and leads the camera.</summary>
public sealed class PlayerActor(SceneObject owner) : NpcActor(owner)
{
    /// <summary>Steps for which a unit that shows off a skill is kept in view.</summary>
    const int ShowSkillSteps = 20;
    const float EndRate = 3;

    /// <summary>The companions, for the control bar.</summary>
    public readonly Actor?[] m_NpcCtrl = new Actor?[3];

    readonly FightCamera camera = new();
    BattleUnit? nearTarget, ShowSkillTarget;
    int ShowSkillTime;
    bool mControl = true;

    /// <summary>Where on the fight line the final blow fell.</summary>
    float? FinalPos;

    public bool bControl
    {
        get => mControl;
        set
        {
            // Otherwise the zoom would jump with every switch of heroes.
            if (value && !mControl) camera.TakeOver();
            mControl = value;
        }
    }

    static FightRender Director => FightRender.Instance;

    public override bool setActor(int id, bool bLeft, bool bControl, int birthtype, int fashionId) =>
        base.setActor(id, bLeft, bControl, birthtype, fashionId) && BecomeHero();

    public override bool setPBActor(int id, bool bLeft, bool bControl, int birthtype) =>
        base.setPBActor(id, bLeft, bControl, birthtype) && BecomeHero();

    bool BecomeHero()
    {
        m_Type = RoleType.Role_Player;
        setAuto(false);
        return true;
    }

    /// <summary>Against another player's team nobody is steered by hand.</summary>
    public void setInit() => setAuto(Director.IsPvp);

    public void setAuto(bool bAuto)
    {
        m_bAuto = autoNorAtk = bAuto;
        if (bAuto) FindTarget();
        else bForward = true;
        setMove(false);
    }

    public void SetPoint(bool bSet) => View.SetPoint(bSet);

    /// <param name="id">A skill slot; below 0 the normal attack.</param>
    public void UISetAtk(int id)
    {
        if (id < 0 && m_State is Role_Stand or Role_Run or Role_Attack or Role_Glide) setAtk(true);
        else if (id >= 0 && canUseSkill(id)) setSkillAtk(id);
    }

    public override void UpdateFrame(float deltaTime)
    {
        base.UpdateFrame(deltaTime);
        if (!mControl) return;
        checkCamSize(deltaTime);
        setCam(deltaTime);
        FightCamera.SceneMove();
    }

    public override void UpdateFrameRate()
    {
        base.UpdateFrameRate();
        if (!mControl) return;
        checkShowSkill();
        setNearTarget();
    }

    public override bool RunToNext(float deltaTime)
    {
        FightCamera.SceneMove();
        return base.RunToNext(deltaTime);
    }

    public override void ResetTarget()
    {
        FindTarget();
        setNearTarget();
    }

    public void SetNowSize(float size) => camera.nowCamSize = size;

    public void SetFinalTarget(Vector3 targetPos) => FinalPos = targetPos.Z;

    /// <summary>Widens the view towards the whole ground of the wave.</summary>
    public void setDieCam(float deltaTime, float deltaSpeed) => camera.ZoomTo(FightCamera.maxCamSize, deltaTime, deltaSpeed);

    /// <summary>Keeps a unit in view for a moment, unless a farther one is being kept there.</summary>
    public void setShowSkill(Actor Npc)
    {
        if (ShowSkillTarget == null || Away(ShowSkillTarget) <= Away(Npc))
        {
            ShowSkillTarget = Npc;
            ShowSkillTime = 0;
        }
    }

    static bool InArena => Director.FightType == eFightType.FightType_PVP;

    void checkCamSize(float deltaTime)
    {
        if (InArena) camera.ZoomTo(FightCamera.SizeFor(Math.Max(Spread(Director.RoleList), Spread(Director.EnemyList))), deltaTime);
        else if (FinalPos is { } blow) camera.ShowFinal(blow, deltaTime, EndRate);
        else if (isDie()) setDieCam(deltaTime, EndRate);
        else camera.ZoomTo(nearTarget != null || setNearTarget() ? FightCamera.SizeFor(Away(nearTarget!)) : 1, deltaTime);
    }

    public void setCam(float deltaTime)
    {
        if (InArena || isDie() && FinalPos == null) camera.MoveTo(Director.MidPoint, deltaTime);
        else if (FinalPos == null) camera.Follow(Position.Z, Director.LeftPoint, deltaTime);
    }

    void checkShowSkill()
    {
        if (ShowSkillTarget is Actor shown && (!shown.Owner.Alive || ++ShowSkillTime > ShowSkillSteps))
        {
            ShowSkillTarget = null;
            ShowSkillTime = 0;
        }
    }

    /// <summary>The zoom shows the nearest enemy, or one who shows a skill, and the farthest companion, whichever is farther.</summary>
    bool setNearTarget()
    {
        var enemy = ShowSkillTarget ?? getNearTargetObj(false);
        var member = getFarMember();
        nearTarget = member == null || enemy != null && Away(enemy) > Away(member) ? enemy : member;
        return nearTarget != null;
    }

    float Away(BattleUnit other) => Math.Abs(other.Position.Z - Position.Z);

    /// <summary>How far a side, its dead included, reaches from the middle of the ground.</summary>
    static float Spread(List<Actor> side)
    {
        var farthest = 0f;
        foreach (var unit in side) farthest = Math.Max(farthest, Math.Abs(unit.Position.Z - Director.MidPoint));
        return farthest;
    }
}
