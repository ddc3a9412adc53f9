using System.Numerics;
using static Veloria.Rules.FightRules;

namespace Veloria.Rules;

/// <summary>How a bullet flies: straight, or on an arc whose hit row gives its speed or its time.</summary>
public enum Arc : byte { None, BySpeed, ByTime }

/// <summary>The way of a bullet, in a fight or in its replay. A subclass says where it is.</summary>
public abstract class BulletFlight
{
    const float ShortestArc = 0.1f;

    public FlyInfo m_FlyInfo = null!;
    public AtkCountInfo m_AtkCountInfo = null!;

    /// <summary>True travels toward growing z.</summary>
    public bool m_Left = true;

    /// <summary>Still moving: it has not reached the ground, which is <see cref="m_MyHeight"/>.</summary>
    public bool m_bMoveY = true;
    public bool m_Parabola;
    public byte mParabolaType = (byte)Arc.BySpeed;
    public short mParabolaTarPos;
    public float m_MyHeight, m_FlySpeed, mAtkMoveSpeed, m_FlyTime, m_FlyOverTime;
    public int m_AtkCountStartTime, m_AtkCount;

    public abstract Vector3 Position { get; set; }

    protected virtual void ShowTilt(float degrees) { }
    protected virtual void Land() { }

    /// <summary>An arc without speed or time would never come down anywhere.</summary>
    public static bool CanFly(Arc arc, AtkCountInfo hit) => arc == Arc.None || hit.mAtkMoveSpeed > 0;

    protected void TakeHitRow(AtkCountInfo hit) =>
        (m_AtkCountInfo, m_FlySpeed, mAtkMoveSpeed) = (hit, hit.mAtkFlySpeed, hit.mAtkMoveSpeed);

    protected void StartNextCount()
    {
        m_AtkCountStartTime = 0;
        TakeHitRow(m_FlyInfo.getAtkCountInfo(++m_AtkCount) ?? m_AtkCountInfo);
    }

    /// <summary>Throws the bullet so that it lands at this place of the fight line.</summary>
    protected internal void Aim(Arc arc, float pos)
    {
        m_Parabola = true;
        mParabolaType = (byte)arc;
        mParabolaTarPos = short.CreateSaturating(pos);
        var distance = Math.Abs(pos - Position.Z);
        var time = arc == Arc.ByTime ? mAtkMoveSpeed : distance / mAtkMoveSpeed;
        if (arc == Arc.ByTime) mAtkMoveSpeed = distance / time;
        m_FlyOverTime = time = Math.Max(time, ShortestArc);
        m_FlySpeed = (m_MyHeight - Position.Y - 0.5f * m_DamFlyAddSpeed * time * time) / time;
    }

    public void UpdateFrame(float deltaTime)
    {
        Fly(deltaTime);
        // Half the true angle: a full one looks as if the bullet tumbled.
        if (m_Parabola) ShowTilt(MathF.Atan2(m_DamFlyAddSpeed * (m_FlyOverTime - 2 * m_FlyTime), mAtkMoveSpeed) / 6.28f * 180);
    }

    private protected void Fly(float deltaTime)
    {
        if (m_Parabola)
        {
            m_FlySpeed += m_DamFlyAddSpeed * deltaTime;
            m_FlyTime += deltaTime;
        }
        if (!m_bMoveY) return;
        Position += new Vector3(0, m_FlySpeed, m_Left ? mAtkMoveSpeed : -mAtkMoveSpeed) * deltaTime;
        if (Position.Y >= m_MyHeight) return;
        Position = Position with { Y = m_MyHeight };
        m_bMoveY = false;
        Land();
    }
}
