using System.Collections;

namespace Veloria.Engine;

/// <summary>What a routine waits for: <c>yield return Wait.Seconds(1)</c>; anything else, null too, is one frame.</summary>
public abstract class Wait
{
    public static readonly Wait Frame = new ForCondition(static () => true);

    /// <summary>Game seconds; the routine goes on in the first frame after.</summary>
    public static Wait Seconds(float seconds) => new ForSeconds(seconds);
    public static Wait Until(Func<bool> done) => new ForCondition(done);

    /// <summary>Until some work off the main thread is over, well or badly.</summary>
    public static Wait For(Task work) => new ForCondition(() => work.IsCompleted);

    internal virtual void Begin(Time time) { }
    internal abstract bool Over(Time time);

    sealed class ForSeconds(float seconds) : Wait
    {
        double end;
        internal override void Begin(Time time) => end = time.Game + seconds;
        internal override bool Over(Time time) => time.Game >= end;
    }

    sealed class ForCondition(Func<bool> done) : Wait { internal override bool Over(Time time) => done(); }
}

/// <summary>Work that goes on frame by frame.</summary>
public sealed class Routine
{
    readonly Stack<IEnumerator> steps = new();
    readonly int hidings;
    Wait? waiting;
    long since;

    internal Routine(Component? owner, IEnumerator first)
    {
        Owner = owner;
        hidings = owner?.Owner.Hidings ?? 0;
        steps.Push(first);
    }

    internal Component? Owner { get; }
    public bool Done { get; private set; }

    public void Stop() => Done = true;

    internal void Resume(Time time)
    {
        if (Owner != null && (!Owner.Alive || Owner.Owner.Hidings != hidings)) Done = true;
        // Whatever it waits for, it rests for a frame at least.
        if (Done || waiting != null && (since == time.Frames || !waiting.Over(time))) return;
        waiting = null;
        while (!Done && steps.Count > 0)
        {
            if (!steps.Peek().MoveNext()) { steps.Pop(); continue; }
            if (steps.Peek().Current is IEnumerator inner) { steps.Push(inner); continue; }
            waiting = steps.Peek().Current as Wait ?? Wait.Frame;
            waiting.Begin(time);
            since = time.Frames;
            return;
        }
        Done = true;
    }
}

/// <summary>Delayed calls on game time and routines, in the order in which they were started.</summary>
public sealed class Scheduler
{
    /// <param name="Frame">The frame that the call doesn't come in.</param>
    sealed record Call(double At, long Frame, Component? Owner, string? Name, Action Action)
    {
        public bool Off;
    }

    readonly List<Call> calls = [];
    readonly List<Routine> routines = [];
    readonly Time time;

    internal Scheduler(Time time) => this.time = time;

    /// <summary>Starts a routine at once: it runs up to its first wait before this returns.</summary>
    public Routine Start(IEnumerator steps) => Start(null, steps);

    internal Routine Start(Component? owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        Resume(routine);
        if (!routine.Done) routines.Add(routine);
        return routine;
    }

    /// <summary>Calls back after some seconds of game time, in the next frame at the earliest.</summary>
    public void After(float seconds, Action action) => After(seconds, null, null, action);

    /// <summary>Calls back as soon as what runs now is done: in this frame still, unless it is almost over.</summary>
    public void Soon(Action action) => calls.Add(new(time.Game, 0, null, null, action));

    internal void After(float seconds, Component? owner, string? name, Action action) =>
        calls.Add(new(time.Game + seconds, time.Frames, owner, name, action));

    internal void Cancel(Component owner, string? name)
    {
        foreach (var call in calls)
            if (call.Owner == owner && (name == null || call.Name == name)) call.Off = true;
    }

    internal void Run()
    {
        var count = calls.Count;
        var over = false;
        for (var i = 0; i < count; i++)
        {
            var call = calls[i];
            if (call.Off || call.Owner is { Alive: false }) { call.Off = over = true; continue; }
            if (call.At > time.Game || call.Frame == time.Frames) continue;
            call.Off = over = true;
            try { call.Action(); }
            catch (Exception fault) { Log.Fault($"scheduled {call.Name ?? "call"} of '{call.Owner?.Owner.Path}'", fault); }
        }
        if (over) calls.RemoveAll(static call => call.Off);

        count = routines.Count;
        over = false;
        for (var i = 0; i < count; i++)
        {
            Resume(routines[i]);
            over |= routines[i].Done;
        }
        if (over) routines.RemoveAll(static routine => routine.Done);
    }

    void Resume(Routine routine)
    {
        try { routine.Resume(time); }
        catch (Exception fault)
        {
            routine.Stop();
            Log.Fault($"routine of '{routine.Owner?.Owner.Path ?? "the world"}'", fault);
        }
    }
}
