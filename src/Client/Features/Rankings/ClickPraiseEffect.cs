using System.Numerics;

namespace Veloria.Client;

/// <summary>The heart that flies to a praised player and bursts there.</summary>
public sealed class ClickPraiseEffect : Component
{
    [FromLayout] SceneObject heartFlyAni = null!, praiseEffect = null!;
    [FromLayout] float flyLifeTime = 0.6f;

    /// <summary>Both places are in the world.</summary>
    public void Play(Vector3 heartFlyStartPos, Vector3 targetPos)
    {
        praiseEffect.Active = false;
        // The tween moves within the parent.
        Owner.WorldPosition = targetPos;
        var to = Owner.Position;
        Owner.WorldPosition = heartFlyStartPos;
        var flight = Owner.GetOrAdd<TweenPosition>();
        (flight.from, flight.to) = (Owner.Position, to);
        flight.duration = flyLifeTime;
        flight.eventReceiver = Owner;
        flight.callWhenFinished = nameof(FlyEnd);
        flight.Replay();
    }

    public void FlyEnd() => (heartFlyAni.Active, praiseEffect.Active) = (false, true);
}
