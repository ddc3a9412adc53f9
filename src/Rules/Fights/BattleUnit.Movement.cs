using System.Numerics;
using static Veloria.Rules.FightRules;
using static Veloria.Rules.RoleState;

namespace Veloria.Rules;

// Walking, flying, and bodies that keep each other off. In real time this happens in every rendered frame.
partial class BattleUnit
{
    /// <summary>True faces growing z, as the left side does.</summary>
    public bool m_Left;

    /// <summary>The facing to take when the unit next runs or ends a normal attack.</summary>
    public bool m_SetLeft;
    public bool m_bMove, bForward = true;

    /// <summary>The unit blocks others and is blocked; and a block has just stopped it.</summary>
    public bool m_bCheckMove = true, m_BreakRun;
    public float MoveMinPos, MoveMaxPos = FightSceneWidth, m_NextPoint, m_RunNextSpeed;
    public float m_DamFlySpeed = 100, m_DamMoveSpeed;
    public Rect m_BodyRect;

    public Rect BodyRect => m_BodyRect;
    public int NextPoint => (int)m_NextPoint;

    /// <summary>1 toward growing z, else -1.</summary>
    public int Facing => m_Left ? 1 : -1;

    public bool getLeft() => m_Left;
    public void setTurn(bool bLeft) => m_SetLeft = bLeft;
    public void setMove(bool bMove) => m_bMove = bMove;
    public void changeAuto(bool bAuto) => m_bAuto = autoNorAtk = m_bMove = bAuto;

    public void setLeft(bool bLeft)
    {
        m_Left = m_SetLeft = bLeft;
        ShowFacing();
    }

    void MoveTo(float z) => Position = Position with { Z = z };
    private protected void MoveAhead(float by) => MoveTo(Position.Z + Facing * by);
    void PutOnGround() => Position = Position with { Y = mMyHeight };

    public virtual void UpdateFrame(float deltaTime)
    {
        if (m_State == Role_Fly) RunFly(deltaTime);
        else MoveAhead(GroundSpeed * deltaTime);
        if (!isDie()) Companion?.UpdateFrame(deltaTime);
        if (m_State == Role_InFight) return;
        checkBodyRect();
        CheckMineStop();
        checkMove();
        KeepShadowsOn(mMyHeight);
    }

    /// <summary>How fast the present state carries the unit along its facing.</summary>
    private protected float GroundSpeed => m_State switch
    {
        Role_Run => MoveSpeed,
        Role_Dam => m_DamMoveSpeed,
        Role_Glide => GlideSpeed,
        Role_Attack or Role_SkillAttack => AttackSpeed(m_AttackInfo?.mAtkInfo, m_FlyInfo, m_AtkCountInfo),
        _ => 0,
    };

    void RunFly(float deltaTime)
    {
        if (m_DamFlySpeed <= 0 && Position.Y <= mMyHeight) Land();
        else FlyOn(deltaTime);
    }

    private protected void FlyOn(float deltaTime)
    {
        var rising = m_DamFlySpeed > 0;
        m_DamFlySpeed += m_DamFlyAddSpeed * deltaTime;
        if (rising && m_DamFlySpeed <= 0) CrossFade(ActName.Airborne);
        Position += new Vector3(0, m_DamFlySpeed, Facing * m_DamMoveSpeed) * deltaTime;
    }

    private protected void Land()
    {
        FallDown();
        if (!isDie()) return;
        m_DieType = 0;
        setDie();
        m_DieOverTime = DieRemoveTime[0];
        ShowDeathOnLanding();
    }

    void FallDown()
    {
        PutOnGround();
        m_State = Role_Lie;
        m_LieTime = 0;
        CrossFade(ActName.KnockedDown);
    }

    // --- limits and other bodies ---

    public void ResetMovePos()
    {
        MoveMinPos = Battle.LeftPoint + m_BodyRect.width / 2;
        MoveMaxPos = Battle.LeftPoint + FightSceneWidth - m_BodyRect.width / 2;
    }

    public void checkBodyRect()
    {
        var at = Position;
        m_BodyRect = new(at.Z - m_BodyRect.width / 2, at.Y, m_BodyRect.width, m_BodyRect.height);
    }

    public void checkMove()
    {
        var z = Position.Z;
        if (z >= MoveMinPos && z <= MoveMaxPos) return;
        MoveTo(z < MoveMinPos ? MoveMinPos : MoveMaxPos);
        checkBodyRect();
    }

    public bool canCheckStop() => !isDie() && m_bCheckMove && m_State switch
    {
        Role_Fly or Role_Lie or Role_InFight or Role_Exile => false,
        Role_SkillAttack => m_AttackInfo is { mAtkInfo.mbStop: true },
        _ => true,
    };

    public void CheckMineStop()
    {
        if (!canCheckStop()) return;
        foreach (var entry in TargetList)
        {
            var other = entry.Target;
            if (!isCollsionWithRect(m_BodyRect, other.m_BodyRect) || !other.canCheckStop()) continue;
            if (IsImmobileBoss) SetBossStop(other, this);
            else if (other.IsImmobileBoss) SetBossStop(this, other);
            else SetNorStop(other);
            m_BreakRun = true;
            checkBodyRect();
        }
    }

    void SetNorStop(BattleUnit other) =>
        PlaceBeside(other, Position.Z == other.Position.Z ? -Facing : Math.Sign(Position.Z - other.Position.Z));

    static void SetBossStop(BattleUnit act, BattleUnit boss) => act.PlaceBeside(boss, boss.Facing);

    void PlaceBeside(BattleUnit other, int side) => MoveTo(other.Position.Z + side * ((m_BodyRect.width + other.m_BodyRect.width) / 2 + 1));

    // --- the walk onto the field and to the next wave ---

    public virtual void setNextPoint(float point, float time, bool bLeft)
    {
        m_NextPoint = point;
        ClearAllObj();
        m_StateManager.delDeBuff();
        StopMeshAni();
        setLeft(bLeft);
        m_State = Role_Run;
        CrossFade(ActName.Run);
        ResetMovePos();
        TargetList.Clear();
        MatchPace(0);
        HideDeathModel();
        if (Battle.Round > 0)
        {
            mHP = Math.Min(mHP + MaxHP / 10, MaxHP);
            ShowPortraitHealth();
        }
        m_RunNextSpeed = Math.Abs(point - Position.Z) / time;
        PutOnGround();
        KeepShadowsOn(mMyHeight);
        ResetModel();
        Reveal();
        RemoveCall();
        Companion?.SetNextPoint(point, time, bLeft);
        Ai?.ForgetTarget();
    }

    /// <summary>One frame of that walk; true once the unit is there.</summary>
    public virtual bool RunToNext(float deltaTime)
    {
        if (isDie()) return true;
        Companion?.RunToNext(deltaTime);
        // A unit that set out on the very point has no speed with which to pass it.
        if (m_RunNextSpeed == 0 || (Position.Z - m_NextPoint) * Facing > 0)
        {
            PlayStand(m_State);
            return true;
        }
        MoveAhead(m_RunNextSpeed * deltaTime);
        return false;
    }
}
