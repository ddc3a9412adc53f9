namespace Veloria.Tables;

/// <summary>
/// The objects behind every <c>Instance</c>. Client, server and each test enter one of their own,
/// and it follows their work across awaits, so that no side sees the rows or the state of another.
/// </summary>
public sealed class Registry
{
    // The thread-static copy keeps reads cheap; the AsyncLocal updates it whenever work moves to another thread.
    [ThreadStatic] static Registry? current;
    static readonly AsyncLocal<Registry?> flowing = new(change => current = change.CurrentValue);
    static int slots;

    object?[] objects = new object?[256];

    public static Registry Current => current
        ?? throw new InvalidOperationException("No registry is entered here: whoever starts this work calls Registry.Enter first.");

    /// <summary>Makes the registry the current one until the result is disposed.</summary>
    public static Scope Enter(Registry registry)
    {
        var before = flowing.Value;
        flowing.Value = registry;
        return new(before);
    }

    /// <summary>The registry's one object of this class, made on first use.</summary>
    public T Get<T>() where T : class, new()
    {
        var slot = Slot<T>.Index;
        if (slot < objects.Length && objects[slot] is { } known) return (T)known;
        var made = new T();
        if (slot >= objects.Length) Array.Resize(ref objects, slot * 2);
        objects[slot] = made;
        return made;
    }

    static class Slot<T>
    {
        public static readonly int Index = Interlocked.Increment(ref slots);
    }

    public readonly struct Scope(Registry? before) : IDisposable
    {
        public void Dispose() => flowing.Value = before;
    }
}
