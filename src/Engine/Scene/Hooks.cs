using System.Reflection;

namespace Veloria.Engine;

/// <summary>Which calls a component class has code for, found once a class.</summary>
sealed record HookTable(bool Step, bool Frame, bool AfterFrame)
{
    [ThreadStatic] static Dictionary<Type, HookTable>? known;

    public static HookTable Of(Type type)
    {
        known ??= [];
        if (known.TryGetValue(type, out var table)) return table;
        return known[type] = new(Has(type, "FixedStep"), Has(type, "Frame"), Has(type, "AfterFrame"));
    }

    static bool Has(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);
}

/// <summary>
/// The running components that want one kind of call, in the order in which they first appeared, late ones last. Those
/// that are switched off leave, since closed windows hold many times more than open ones, and find their place again later.
/// </summary>
sealed class Hooks(Component.Stage listed, string name, Action<Component> call)
{
    readonly Line early = new(), late = new();

    public void Add(Component component)
    {
        if ((component.Progress & listed) != 0) return;
        component.Progress |= listed;
        (component.Late ? late : early).Insert(component);
    }

    public void Run(World world)
    {
        Run(early, world.ComponentsSeen);
        Run(late, world.ComponentsSeen);
    }

    void Run(Line line, int newest)
    {
        // What a call makes waits for the next round; what it switches on further down gets its call in this one.
        var idle = false;
        for (line.At = 0; line.At < line.Entries.Count && line.Entries[line.At].Serial <= newest; line.At++)
        {
            var component = line.Entries[line.At].Component;
            if (!component.Running) idle = true;
            else if ((component.Progress & Component.Stage.Started) != 0) World.Guard(component, name, call);
        }
        line.At = -1;
        if (idle) line.RemoveIdle(listed);
    }

    /// <summary>Components by the order of their appearance.</summary>
    sealed class Line
    {
        public readonly List<(int Serial, Component Component)> Entries = [];

        /// <summary>The entry whose call is under way; -1 between rounds.</summary>
        public int At = -1;

        public void Insert(Component component)
        {
            var (low, high) = (0, Entries.Count);
            if (high > 0 && Entries[^1].Serial < component.Serial) low = high;
            while (low < high)
            {
                var middle = (low + high) / 2;
                if (Entries[middle].Serial < component.Serial) low = middle + 1; else high = middle;
            }
            Entries.Insert(low, (component.Serial, component));
            if (low <= At) At++;
        }

        public void RemoveIdle(Component.Stage listed)
        {
            var kept = 0;
            for (var i = 0; i < Entries.Count; i++)
                if (Entries[i].Component.Running) Entries[kept++] = Entries[i];
                else Entries[i].Component.Progress &= ~listed;
            Entries.RemoveRange(kept, Entries.Count - kept);
        }
    }
}

/// <summary>Components whose first-frame hook is due, late ones last.</summary>
sealed class Newcomers
{
    readonly List<Component> early = [], late = [];

    public void Add(Component component) => (component.Late ? late : early).Add(component);

    /// <summary>Calls the first-frame hook of everyone in the list, once a component.</summary>
    public void Drain()
    {
        for (int i = 0, j = 0; i < early.Count || j < late.Count;)
        {
            var component = i < early.Count ? early[i++] : late[j++];
            if (!component.Running || (component.Progress & Component.Stage.Started) != 0) continue;
            component.Progress |= Component.Stage.Started;
            World.Guard(component, "FirstFrame", static c => c.FirstFrame());
        }
        early.Clear();
        late.Clear();
    }
}
