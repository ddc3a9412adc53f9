using System.Collections;

namespace Veloria.Engine;

/// <summary>
/// Behaviour of a scene object. Hooks, in the order of a component's life: <see cref="Created"/> at once when it is
/// added, copied or first activated; <see cref="FirstFrame"/> before its first step or frame; then step, frame and
/// after-frame calls while its object is active in the scene and it is enabled.
/// </summary>
public abstract class Component
{
    [Flags]
    internal enum Stage { None = 0, Created = 1, Started = 2, On = 4, InSteps = 8, InFrames = 16, InAfterFrames = 32 }

    internal Stage Progress;

    /// <summary>Its place among the world's components, by when each was first switched on; 0 before.</summary>
    internal int Serial;

    bool enabled = true;

    /// <summary>The object that carries this component; stays readable after destruction.</summary>
    public SceneObject Owner { get; internal set; } = null!;

    public World World => Owner.World;
    public Time Time => Owner.World.Time;

    /// <summary>False as soon as the component or its object is destroyed.</summary>
    public bool Alive { get; internal set; } = true;

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            Owner?.SwitchComponent(this);
        }
    }

    /// <summary>Whether calls arrive: enabled, on an object that is active in the scene.</summary>
    public bool Running => enabled && Alive && Owner.ActiveInScene;

    /// <summary>Late components get their calls after all others (the main pump of the game).</summary>
    protected internal virtual bool Late => false;

    protected internal virtual void Created() { }
    protected internal virtual void FirstFrame() { }
    protected internal virtual void SwitchedOn() { }
    protected internal virtual void SwitchedOff() { }
    protected internal virtual void FixedStep() { }
    protected internal virtual void Frame() { }
    protected internal virtual void AfterFrame() { }

    /// <summary>Called on a fresh copy once all fields are set, before <see cref="Created"/>.</summary>
    protected internal virtual void Copied(Component source) { }

    /// <summary>Has <see cref="FirstFrame"/> called once more when the object is next shown.</summary>
    public void StartOver() => Progress &= ~Stage.Started;

    public T? Get<T>() where T : class => Owner.Get<T>();

    /// <summary>Calls an operation of this component by name after some seconds of game time, hidden or not.</summary>
    public void Schedule(string operation, float seconds, object? argument = null) =>
        World.Scheduler.After(seconds, this, operation, () => Messages.Deliver(this, operation, argument));

    public void Schedule(Action action, float seconds) => World.Scheduler.After(seconds, this, null, action);

    public void CancelScheduled(string operation) => World.Scheduler.Cancel(this, operation);
    public void CancelScheduled() => World.Scheduler.Cancel(this, null);

    /// <summary>
    /// Runs a step-by-step routine, see <see cref="Wait"/>. It is dropped when the object is hidden; one that must go on
    /// belongs to the world's <see cref="Scheduler"/>.
    /// </summary>
    public Routine StartRoutine(IEnumerator steps) => World.Scheduler.Start(this, steps);
}
