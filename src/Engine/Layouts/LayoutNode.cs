namespace Veloria.Engine;

/// <summary>An object of a layout while it is put together.</summary>
sealed class LayoutNode(SceneObject thing, LayoutNode? parent, LayoutElement from, LayoutElement? user)
{
    public SceneObject Object { get; } = thing;
    public LayoutNode? Parent { get; } = parent;
    public int Depth { get; } = parent == null ? 0 : parent.Depth + 1;

    /// <summary>Where it is written, and where the part that it comes from is used.</summary>
    public LayoutElement From { get; } = from;
    public LayoutElement? User { get; } = user;

    /// <summary>A name for references, where the object's own name repeats.</summary>
    public string? Id { get; set; }

    /// <summary>The fields that this node says it belongs to.</summary>
    public string? Field { get; set; }

    /// <summary>Whether the layout gave the widget a size; else its picture does.</summary>
    public bool Sized { get; set; }

    public bool IsWidget => Object.Get<Widget>() != null;

    /// <summary>The nearest node above whose class binds by name.</summary>
    public LayoutNode? Holder
    {
        get
        {
            for (var at = Parent; at != null; at = at.Parent)
                if (at.BindsByName) return at;
            return null;
        }
    }

    public bool BindsByName
    {
        get
        {
            foreach (var component in Object.Components)
                if (LayoutClasses.BindsByName(component.GetType())) return true;
            return false;
        }
    }

    public bool IsBelow(LayoutNode other)
    {
        var at = this;
        while (at != null && at.Depth > other.Depth) at = at.Parent;
        return at == other && this != other;
    }

    /// <summary>Depth of the nearest node that holds both.</summary>
    public int Shared(LayoutNode other)
    {
        var (a, b) = (this, other);
        while (a != b)
            if (a.Depth >= b.Depth) a = a.Parent!;
            else b = b.Parent!;
        return a.Depth;
    }

    /// <summary>The object or its component of a class; a group stands for the only one below it.</summary>
    public object? As(Type kind)
    {
        if (kind == typeof(SceneObject)) return Object;
        foreach (var component in Object.Components)
            if (kind.IsInstanceOfType(component)) return component;
        object? only = null;
        return Count(Object, kind, ref only) == 1 ? only : null;
    }

    static int Count(SceneObject at, Type kind, ref object? last)
    {
        var count = 0;
        foreach (var child in at.Children)
        {
            foreach (var component in child.Components)
                if (kind.IsInstanceOfType(component)) { last = component; count++; }
            count += Count(child, kind, ref last);
            if (count > 1) return count;
        }
        return count;
    }
}
