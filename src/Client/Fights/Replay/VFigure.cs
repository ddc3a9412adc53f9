using System.Numerics;

namespace Veloria.Client;

/// <summary>A unit or pet of a replay. Its place is recorded only when its state changes; in between it moves by the recorded speed.</summary>
public abstract class VFigure(SceneObject owner)
{
    /// <summary>A figure with so many effects on show gets no more; no real fight comes near it.</summary>
    public const int MaxEffects = 64;

    float m_VNextPoint, m_VRunNextSpeed;

    public SceneObject Owner => owner;
    public virtual Vector3 Position { get => owner.Position; set => owner.Position = value; }

    /// <summary>Along its facing.</summary>
    public float VMoveSpeed { get; protected set; }

    /// <summary>Faces towards growing z.</summary>
    public abstract bool VgetLeft { get; }

    public abstract AttackObjects Objects { get; }

    protected int Facing => VgetLeft ? 1 : -1;
    protected bool HasRoomForEffects => Objects.Count < MaxEffects;

    protected abstract void VCheckStand();
    protected abstract void VCheckRun();

    public abstract void UpdateFrame(float deltaTime);

    public virtual void VUpdateFrameCountRate() => Objects.checkTimeDel();

    /// <summary>Comes to rest: no more steps follow.</summary>
    public abstract void SetLastOneFrame();

    public virtual void VClearAllObj()
    {
        Objects.delAtkObj();
        Objects.ClearAllTimeObj();
    }

    protected void MoveTo(float z) => Position = Position with { Z = z };
    protected void MoveAhead(float by) => MoveTo(Position.Z + Facing * by);

    /// <summary>Steps back by a distance, to run to where it stands now.</summary>
    public void VsetNextPoint(float distance, float time)
    {
        m_VNextPoint = Position.Z;
        m_VRunNextSpeed = distance / time;
        MoveAhead(-distance);
        VCheckRun();
    }

    /// <summary>One frame of that run; true once it is there.</summary>
    public bool VRunToNext(float deltaTime)
    {
        var way = (m_VNextPoint - Position.Z) * Facing;
        var arrives = way <= m_VRunNextSpeed * deltaTime;
        if (!arrives) MoveAhead(m_VRunNextSpeed * deltaTime);
        else if (way > 0)
        {
            MoveTo(m_VNextPoint);
            VCheckStand();
        }
        return arrives;
    }
}
