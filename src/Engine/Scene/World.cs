namespace Veloria.Engine;

/// <summary>
/// One scene with its clocks, scheduled work and random generators. The program has one; every test makes its own.
/// A world belongs to the thread that made it.
/// </summary>
public sealed class World : IDisposable
{
    [ThreadStatic] static World? current;

    readonly World? outer;
    readonly Hooks steps = new(Component.Stage.InSteps, "FixedStep", static c => c.FixedStep());
    readonly Hooks frames = new(Component.Stage.InFrames, "Frame", static c => c.Frame());
    readonly Hooks afterFrames = new(Component.Stage.InAfterFrames, "AfterFrame", static c => c.AfterFrame());
    readonly Newcomers fresh = new();
    readonly Dictionary<Type, object> services = [];

    public World(int seed = 1)
    {
        outer = current;
        current = this;
        Scheduler = new(Time);
        Random = new Chance(seed);
        Looks = new Chance(seed ^ 0x5bd1e995);
    }

    public static World Current => current ?? throw new InvalidOperationException("No world exists on this thread.");
    public static bool Exists => current != null;

    public Time Time { get; } = new();
    public Scheduler Scheduler { get; }

    /// <summary>The random generator for game rules; nothing else draws from it.</summary>
    public Chance Random { get; }

    /// <summary>The random generator for visuals.</summary>
    public Chance Looks { get; }

    /// <summary>Objects without a parent.</summary>
    public List<SceneObject> Roots { get; } = [];

    internal List<SceneObject> Dying { get; } = [];

    internal HashSet<string> LoggedOnce { get; } = [];

    /// <summary>How many components have been switched on so far, each counted once.</summary>
    internal int ComponentsSeen { get; private set; }

    /// <summary>Grows when objects or components came, went or changed places.</summary>
    public int OrderVersion { get; private set; }

    /// <summary>Input arrives here, before the fixed steps of a frame.</summary>
    public event Action? BeforeSteps;

    /// <summary>Widgets settle their layout here, when everything has moved and before anything is drawn.</summary>
    public event Action? Settle;

    internal void OrderChanged() => OrderVersion++;

    /// <summary>The world's only object of this class, made on first use.</summary>
    public T Service<T>() where T : class, new()
    {
        if (!services.TryGetValue(typeof(T), out var service)) services[typeof(T)] = service = new T();
        return (T)service;
    }

    public T? ExistingService<T>() where T : class => services.GetValueOrDefault(typeof(T)) as T;
    public void SetService<T>(T service) where T : class => services[typeof(T)] = service;

    /// <summary>Everything that happens between two pictures; drawing then only reads.</summary>
    public void Frame(float realSeconds)
    {
        Time.Advance(realSeconds);
        RaiseGuarded("input", BeforeSteps);
        while (Time.TakeStep()) Step();
        Start();
        frames.Run(this);
        Scheduler.Run();
        afterFrames.Run(this);
        Clear();
        Start();
        RaiseGuarded("layout", Settle);
    }

    void Step()
    {
        Start();
        steps.Run(this);
    }

    /// <summary>First-frame hooks of all that has appeared since; a hook may make more.</summary>
    void Start() => fresh.Drain();

    void Clear()
    {
        for (var i = 0; i < Dying.Count; i++) Dying[i].DestroyNow();
        Dying.Clear();
    }

    internal void Enlist(Component component)
    {
        if ((component.Progress & Component.Stage.Started) == 0) fresh.Add(component);
        if (component.Serial == 0) component.Serial = ++ComponentsSeen;
        var hooks = HookTable.Of(component.GetType());
        if (hooks.Step) steps.Add(component);
        if (hooks.Frame) frames.Add(component);
        if (hooks.AfterFrame) afterFrames.Add(component);
    }

    /// <summary>One failing component never takes the frame with it: its fault is logged once with its place.</summary>
    internal static void Guard(Component component, string hook, Action<Component> call)
    {
        try { call(component); }
        catch (Exception fault) { Log.Fault($"{component.GetType().Name}.{hook} on '{component.Owner.Path}'", fault); }
    }

    static void RaiseGuarded(string what, Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try { listener(); }
            catch (Exception fault) { Log.Fault(what, fault); }
    }

    public void Dispose()
    {
        Clear();
        foreach (var root in Roots.ToArray()) root.DestroyNow();
        foreach (var service in services.Values) (service as IDisposable)?.Dispose();
        services.Clear();
        current = outer;
    }
}
