using System.Numerics;

namespace Veloria.Engine;

/// <summary>Draws an object to a place, fast at first, in real time; switches itself off on arrival.</summary>
public sealed class SpringPosition : Component
{
    const float Near = 0.1f;

    public Vector3 target;

    /// <summary>13 takes about a third of a second; 100000 arrives at once.</summary>
    public float strength = 10;

    /// <summary>Starts a spring on an object, in place of one that runs.</summary>
    public static SpringPosition Begin(SceneObject thing, Vector3 target, float strength)
    {
        var spring = thing.GetOrAdd<SpringPosition>();
        spring.target = target;
        spring.strength = strength;
        spring.Enabled = true;
        return spring;
    }

    protected internal override void Frame()
    {
        var at = Vector3.Lerp(Owner.Position, target, 1 - MathF.Exp(-strength * Time.RealDelta));
        var arrived = Vector3.Distance(at, target) < Near;
        Owner.Position = arrived ? target : at;
        if (arrived) Enabled = false;
    }
}
