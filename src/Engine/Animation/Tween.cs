namespace Veloria.Engine;

public enum TweenStyle { Once, Loop, PingPong }

/// <summary>
/// Interpolates a value between two ends. It runs while enabled and disables itself when it is done. During its
/// delay the object keeps the value that it has.
/// </summary>
public abstract class Tween : Component
{
    public float duration = 1;
    public float delay;
    public TweenStyle style;
    public AnimationCurve curve = AnimationCurve.Linear;

    /// <summary>Tweens of one object that belong together; see <see cref="ButtonTween"/>.</summary>
    public int tweenGroup;

    /// <summary>Stands still with the game's time. Windows don't: they move under the pause menu too.</summary>
    public bool gameTime;

    /// <summary>Receives <see cref="callWhenFinished"/>, with the tween as argument.</summary>
    [RootByDefault] public SceneObject? eventReceiver;
    public string callWhenFinished = "";

    [Fresh] public Action<Tween>? onFinished;

    float at, waited;
    bool backwards, moving;

    /// <summary>How far it has come, 0..1, before the curve.</summary>
    public float Share => at;

    public void PlayForward() => Play(true);
    public void PlayReverse() => Play(false);

    /// <summary>Runs towards an end from where it stands.</summary>
    public void Play(bool forward)
    {
        backwards = !forward;
        Enabled = true;
    }

    /// <summary>Goes back to the start and shows it; whether it runs stays as it is.</summary>
    public void Reset()
    {
        at = waited = 0;
        backwards = moving = false;
        Apply(curve.Evaluate(0));
    }

    /// <summary>Runs from the start, wherever it stood.</summary>
    public void Replay()
    {
        Reset();
        PlayForward();
    }

    /// <summary>Takes over how another one moves, but not its ends.</summary>
    public virtual void MoveLike(Tween other)
    {
        duration = other.duration;
        delay = other.delay;
        style = other.style;
        curve = other.curve;
        gameTime = other.gameTime;
    }

    protected internal override void SwitchedOff() => moving = false;

    protected internal override void Frame()
    {
        var seconds = Pace.Of(Time, !gameTime, starting: !moving);
        if (!moving)
        {
            moving = true;
            waited = 0;
        }
        if (waited < delay)
        {
            waited += seconds;
            if (waited < delay) return;
            seconds = waited - delay;
        }
        var step = duration > 0 ? seconds / duration : 1;
        at += backwards ? -step : step;
        var over = style == TweenStyle.Once && (backwards ? at <= 0 : at >= 1);
        if (style == TweenStyle.Loop) at -= MathF.Floor(at);
        else if (style == TweenStyle.PingPong && at is < 0 or > 1) Bounce();
        else at = Math.Clamp(at, 0, 1);
        Apply(curve.Evaluate(at));
        if (over) Finish();
    }

    void Bounce()
    {
        var round = (int)MathF.Floor(at);
        at -= round;
        if (round % 2 == 0) return;
        at = 1 - at;
        backwards = !backwards;
    }

    void Finish()
    {
        // Disabled first, so that a listener can restart it.
        Enabled = false;
        onFinished?.Invoke(this);
        if (callWhenFinished.Length > 0 && eventReceiver is { Alive: true } receiver) receiver.Send(callWhenFinished, this);
    }

    /// <summary>Shows a value between the ends; a curve may lead beyond them.</summary>
    protected abstract void Apply(float share);

    /// <summary>Gets or adds the object's tween of this type, rewound and without listeners.</summary>
    protected static T Begin<T>(SceneObject thing, float seconds) where T : Tween, new()
    {
        var tween = thing.GetOrAdd<T>();
        tween.duration = seconds;
        tween.delay = 0;
        tween.style = TweenStyle.Once;
        tween.onFinished = null;
        tween.callWhenFinished = "";
        tween.at = 0;
        tween.backwards = false;
        tween.moving = false;
        tween.Enabled = true;
        return tween;
    }
}
