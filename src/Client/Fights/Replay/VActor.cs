using System.Numerics;
using static Veloria.Rules.FightRules;
using static Veloria.Rules.RoleState;

namespace Veloria.Client;

/// <summary>The look-alike of a unit in a replay: it has no rules, and only recorded rows change its state.</summary>
/// <param name="row">Its start row, or the row in which it is summoned.</param>
/// <param name="call">None unless it is a summon.</param>
public sealed partial class VActor(SceneObject owner, SceneObject effectHolder, RoleData role, RecordActorInfo row, CallInfo? call)
    : VFigure(owner)
{
    /// <summary>The units of the other side whose bodies keep this one off.</summary>
    public readonly List<VActor> VTargetList = [];

    float m_VDamFlySpeed;
    int birthSteps;

    public UnitView View { get; } = new(owner, effectHolder);
    public RoleData m_VRoleData => role;
    public int m_VTmpID => row.tmpId;
    public bool VMine => row.isMine == 1;
    public bool m_VIsCall => call != null;
    public RoleState VState { get; private set; }

    /// <summary>A summon's life is not recorded. Recordings of real-time fights lack the maximum.</summary>
    public long mVHP { get; private set; } = call != null ? 0 : Math.Max(row.startHp, 0);
    public long mVHPMax { get; } = call != null ? 0 : Math.Max(row.maxHp >= 1 ? row.maxHp : row.startHp, 1);

    public bool IsDown => VState is Role_Die or Role_Remove;

    public override Vector3 Position { get => View.Place; set => View.Place = value; }
    public override bool VgetLeft => View.Left;
    public override AttackObjects Objects => View.Objects;

    public Vector3 NumberPoint => DamageNumbers.PointOn(View.Root.Position, role.mBodyHight, Facing);

    Rect BodyRect => new(Position.Z - role.mBodyWidth / 2, Position.Y, role.mBodyWidth, role.mBodyHight);

    /// <summary>False when its figure is not loaded.</summary>
    public bool VsetActor(int fashionId) => View.Build(role, VMine, bControl: false, call?.mBirthType ?? 0, fashionId, call?.mDieType);

    public void VsetBirth()
    {
        View.ShowBirth();
        birthSteps = View.BirthOverTime;
    }

    /// <summary>Applies a recorded change of speed to a running unit; it keeps its direction.</summary>
    public void ChangeSpeed(int speed)
    {
        if (VState == Role_Run) VMoveSpeed = MathF.CopySign(speed, VMoveSpeed);
    }

    public void VchangeHP(long dam)
    {
        var lived = mVHP > 0;
        mVHP = long.CreateSaturating(Int128.Min((Int128)mVHP - dam, mVHPMax));
        if (dam > 0 && !IsDown) ShowEffects(role.mDamEffectList, Position + new Vector3(0, role.mBodyHight / 2, 0));
        if (lived && mVHP <= 0) Fall();
    }

    /// <summary>Real-time fights record only the end of a plain death, when the body goes.</summary>
    void Fall()
    {
        if (IsDown || VState == Role_Fly) return;
        VState = Role_Die;
        VCheckDie(0);
    }

    public override void VUpdateFrameCountRate()
    {
        if (VState is Role_Attack or Role_SkillAttack) VCheckSkillAtk();
        m_VAtkStartTime++;
        m_VAtkCountStartTime++;
        if (birthSteps > 0 && --birthSteps == 0) View.OverBirth();
        base.VUpdateFrameCountRate();
    }

    public override void UpdateFrame(float deltaTime)
    {
        if (VState == Role_Fly) VRunFly(deltaTime);
        else MoveAhead(GroundSpeed * deltaTime);
        View.KeepShadowsOn(earthHight);
        if (m_VIsCall) return;
        KeepOffOpponents();
        MoveTo(Math.Clamp(Position.Z, role.mBodyWidth / 2, FightSceneWidth - role.mBodyWidth / 2));
    }

    float GroundSpeed => VState switch
    {
        Role_Run or Role_Dam => VMoveSpeed,
        Role_Glide => GlideSpeed,
        Role_Attack or Role_SkillAttack => AttackSpeed(m_VAttackInfo, m_VFlyInfo, m_VAtkCountInfo),
        _ => 0,
    };

    void VRunFly(float deltaTime)
    {
        if (m_VDamFlySpeed <= 0 && Position.Y <= earthHight) return;
        var rising = m_VDamFlySpeed > 0;
        m_VDamFlySpeed += m_DamFlyAddSpeed * deltaTime;
        if (rising && m_VDamFlySpeed <= 0) View.CrossFade(ActName.Airborne);
        Position += new Vector3(0, m_VDamFlySpeed, Facing * VMoveSpeed) * deltaTime;
        if (m_VDamFlySpeed > 0 || Position.Y > earthHight) return;
        PutOnGround();
        View.CrossFade(ActName.KnockedDown);
    }

    void PutOnGround() => Position = Position with { Y = earthHight };

    bool CanBeStopped => VState switch
    {
        Role_Fly or Role_Lie or Role_Die or Role_Remove or Role_Exile => false,
        Role_SkillAttack => m_VAttackInfo is { mbStop: true },
        _ => true,
    };

    void KeepOffOpponents()
    {
        // No row would ever put such a boss back.
        if (!CanBeStopped || IsImmobileBoss(role)) return;
        foreach (var other in VTargetList)
        {
            if (!other.CanBeStopped || !isCollsionWithRect(BodyRect, other.BodyRect)) continue;
            var side = Position.Z == other.Position.Z ? -Facing : Math.Sign(Position.Z - other.Position.Z);
            MoveTo(other.Position.Z + side * ((role.mBodyWidth + other.m_VRoleData.mBodyWidth) / 2 + 1));
        }
    }

    public override void SetLastOneFrame()
    {
        VClearAllObj();
        View.StopMeshAni();
        // The recording ends with the final blow, so it has no row for the death of a unit that this blow killed in the air.
        VState = IsDown || !m_VIsCall && mVHP <= 0 ? Role_Remove : Role_Stand;
        View.RestoreScale();
        VCheckStand();
        Owner.Active = VState == Role_Stand;
    }

    /// <summary>A summon dies or has had its time; its body goes by itself.</summary>
    public void Vanish()
    {
        View.OverBirth();
        VState = Role_Die;
        var stays = VCheckDie(call!.mDieType);
        VClearAllObj();
        Owner.Destroy(stays * Time.Step);
    }

    public void Pose(float z, bool won)
    {
        Position = new(Position.X, earthHight, z);
        View.ResetScale();
        View.StandOn(0);
        View.setLeft(true);
        if (won) View.PlayWin();
        else View.PlayFail();
    }
}
