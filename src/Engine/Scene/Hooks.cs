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

/// <summary>Components that want one kind of call, in the order in which they appeared, late ones last.</summary>
sealed class Hooks
{
    readonly List<Component> early = [], late = [];

    public void Add(Component component) => (component.Late ? late : early).Add(component);

    public void Run(string hook, Action<Component> call)
    {
        Run(early, hook, call);
        Run(late, hook, call);
    }

    static void Run(List<Component> list, string hook, Action<Component> call)
    {
        // What a call adds waits for the next round.
        var count = list.Count;
        var gone = false;
        for (var i = 0; i < count; i++)
        {
            var component = list[i];
            if (!component.Alive) gone = true;
            else if (component.Running && (component.Progress & Component.Stage.Started) != 0) World.Guard(component, hook, call);
        }
        if (gone) list.RemoveAll(static component => !component.Alive);
    }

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
