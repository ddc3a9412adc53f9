using System.Numerics;
using static Veloria.Tables.TargetType;

namespace Veloria.Rules;

partial class BattleUnit
{
    /// <summary>Where the last bullet started and where it was aimed: later counts may start there.</summary>
    public Vector3 m_CreateEffectPos, m_EffectTargetPos;
    public bool m_CreateEffectLeft;

    /// <summary>Fires the bullet of the running count.</summary>
    public void CreateEffect()
    {
        if (m_AttackInfo is not { } attack || m_FlyInfo is not { } fly || m_AtkCountInfo is not { } hit) return;
        var kind = fly.mTargetType;
        if (kind is Target_BeforePos or Target_SelfFixParabola && m_AtkCount == 0) return;
        var arc = kind switch
        {
            Target_Parabola => Arc.BySpeed,
            Target_FixParabola or Target_SelfFixParabola or Target_FarFixParabola => Arc.ByTime,
            _ => Arc.None,
        };
        if (!Bullet.CanFly(arc, hit)) return;

        var (start, forward) = BulletStart(kind);
        forward ^= fly.mFlyDir == 1;
        var bullet = NewBullet();
        bullet.SetOff(new(this, attack, Atk, m_UseSkillLevel), fly, start, forward, fly.mAtkTargetType);
        if (kind != Target_BeforePos) m_CreateEffectPos.Z = bullet.Position.Z;
        if (arc != Arc.None)
        {
            m_EffectTargetPos = Position with
            {
                Z = kind switch
                {
                    Target_SelfFixParabola => Position.Z,
                    Target_FarFixParabola => getFarParabolaTargetPos(),
                    _ => getNearParabolaTargetPos(),
                },
            };
            bullet.Aim(arc, m_EffectTargetPos.Z);
        }
        Battle.addEffect(bullet);
    }

    (Vector3 Start, bool Forward) BulletStart(TargetType kind)
    {
        switch (kind)
        {
            case Target_SelfFixParabola:
                return (m_EffectTargetPos, !m_Left);
            case Target_BeforePos:
                break;
            case Target_NearEnemy or Target_FarEnemy:
                var at = ((kind == Target_NearEnemy ? getNearTargetObj(true) : getFarTargetObj(true)) ?? this).Position;
                m_CreateEffectPos = at with { Y = mMyHeight };
                m_CreateEffectLeft = Position.Z < at.Z;
                break;
            default:
                m_CreateEffectPos = Position;
                m_CreateEffectLeft = m_Left;
                break;
        }
        return (m_CreateEffectPos, m_CreateEffectLeft);
    }

    /// <summary>The burst with which an elite or boss gets up.</summary>
    public void AddBeResistAtk() => FireVolley(FightRules.BossBeResistAtkID);

    public void AddGuiddAtk() => FireVolley(FightRules.GuidAtkID);

    void FireVolley(int attackId)
    {
        m_AttackInfo = AttackInfoTable.Instance.getAttackInfo(attackId);
        if (m_AttackInfo is not { mAtkInfo: var attack }) return;
        for (var i = 0; i < attack.mAtkCountInfoList.Count; i++)
        {
            m_FlyInfo = attack.getFlyInfo(i);
            m_AtkCountInfo = m_FlyInfo?.getAtkCountInfo(0);
            CreateEffect();
        }
    }
}
