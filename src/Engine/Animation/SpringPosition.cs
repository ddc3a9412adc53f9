using System.Numerics;

namespace Veloria.Engine;

/// <summary>Draws an object to a place, fast at first, in real time; switches itself off on arrival.</summary>
public sealed class SpringPosition : Component
{
    const float Near = 0.1f;

    public Vector3 target;

    /// <summary>13 takes about a third of a second; 100000 arrives at once.</summary>
    public float strength = 10;
    public bool worldSpace;
    [Fresh] public Action<SpringPosition>? onFinished;

    /// <summary>Starts a spring on an object, in place of one that runs.</summary>
    public static SpringPosition Begin(SceneObject thing, Vector3 target, float strength)
    {
        var spring = thing.GetOrAdd<SpringPosition>();
        (spring.target, spring.strength, spring.worldSpace, spring.onFinished) = (target, strength, false, null);
        spring.Enabled = true;
        return spring;
    }

    protected internal override void Frame()
    {
        var at = worldSpace ? Owner.WorldPosition : Owner.Position;
        at = Vector3.Lerp(at, target, 1 - MathF.Exp(-strength * Time.RealDelta));
        var arrived = Vector3.Distance(at, target) < Near;
        if (arrived) at = target;
        if (worldSpace) Owner.WorldPosition = at;
        else Owner.Position = at;
        if (!arrived) return;
        Enabled = false;
        onFinished?.Invoke(this);
    }
}
