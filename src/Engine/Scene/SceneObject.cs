namespace Veloria.Engine;

/// <summary>A named place in the scene with components and children. Child order is layout order.</summary>
public sealed partial class SceneObject
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    bool active = true;
    bool dying;

    public SceneObject(string name = "", SceneObject? parent = null) : this(World.Current, name)
    {
        ActiveInScene = true;
        if (parent != null) SetParent(parent, keepWorld: false);
    }

    SceneObject(World world, string name)
    {
        World = world;
        Name = name;
        world.Roots.Add(this);
    }

    /// <summary>An object that isn't part of the scene until it is copied: assets are made of these.</summary>
    public static SceneObject Template(string name)
    {
        var made = new SceneObject(World.Current, name) { IsTemplate = true };
        made.World.Roots.Remove(made);
        return made;
    }

    public World World { get; }

    /// <summary>Any text; buttons and cells are told apart by it.</summary>
    public string Name { get; set; }

    public bool Alive { get; private set; } = true;

    /// <summary>Part of an asset: no hook runs, nothing is drawn.</summary>
    public bool IsTemplate { get; private set; }

    /// <summary>Which cameras see this object: bit n stands for layer n.</summary>
    public int Layer { get; set; }

    public SceneObject? Parent { get; private set; }
    public IReadOnlyList<SceneObject> Children => children;
    public IReadOnlyList<Component> Components => components;

    /// <summary>The object's own flag; <see cref="ActiveInScene"/> also asks all ancestors.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            Refresh();
        }
    }

    public bool ActiveInScene { get; private set; }

    /// <summary>How often it has been deactivated; routines that were started before the last time end.</summary>
    internal int Hidings { get; private set; }

    public int SiblingIndex
    {
        get => (Parent?.children ?? World.Roots).IndexOf(this);
        set
        {
            var siblings = Parent?.children ?? World.Roots;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            World.OrderChanged();
        }
    }

    /// <summary>Moves the object below another one (or to the top of the scene) as its last child.</summary>
    public void SetParent(SceneObject? parent, bool keepWorld)
    {
        if (dying || parent == Parent && !keepWorld) return;
        if (parent?.IsWithin(this) == true)
            throw new InvalidOperationException($"'{Name}' can't become a child of its own descendant '{parent.Name}'.");
        var placed = keepWorld ? (WorldPosition, WorldRotation, WorldScale) : default;
        (Parent?.children ?? World.Roots).Remove(this);
        Parent = parent;
        if (parent != null)
        {
            parent.children.Add(this);
            if (parent.IsTemplate != IsTemplate) MarkTemplate(parent.IsTemplate);
        }
        else if (!IsTemplate) World.Roots.Add(this);
        MoveChanged();
        if (keepWorld) Place(placed.WorldPosition, placed.WorldRotation, placed.WorldScale);
        World.OrderChanged();
        Refresh();
    }

    /// <summary>Whether this is the other object or stands anywhere below it.</summary>
    public bool IsWithin(SceneObject other)
    {
        for (var at = this; at != null; at = at.Parent)
            if (at == other) return true;
        return false;
    }

    void MarkTemplate(bool template)
    {
        IsTemplate = template;
        foreach (var child in children) child.MarkTemplate(template);
    }

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Component component)
    {
        component.Owner = this;
        components.Add(component);
        World.OrderChanged();
        if (ActiveInScene) SwitchComponent(component);
        return component;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component of a kind on this object.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    /// <summary>The first component of a kind on this object or below it, depth first.</summary>
    public T? GetBelow<T>(bool inactive = false) where T : class
    {
        if (!inactive && !active) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if (child.GetBelow<T>(inactive) is { } found) return found;
        return null;
    }

    /// <summary>All components of a kind on this object and below it, depth first.</summary>
    public List<T> AllBelow<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        AllBelow(found, inactive);
        return found;
    }

    public void AllBelow<T>(List<T> found, bool inactive = false) where T : class
    {
        if (!inactive && !active) return;
        foreach (var component in components)
            if (component is T wanted) found.Add(wanted);
        foreach (var child in children) child.AllBelow(found, inactive);
    }

    /// <summary>The nearest component of a kind on this object or above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var at = this; at != null; at = at.Parent)
            if (at.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>The direct child of exactly this name, inactive ones included; the name is never split.</summary>
    public SceneObject? Child(string name)
    {
        foreach (var child in children)
            if (child.Name == name) return child;
        return null;
    }

    /// <summary>A descendant by path ("A/B/C"), inactive ones included.</summary>
    public SceneObject? Find(string path)
    {
        var at = this;
        foreach (var range in path.AsSpan().Split('/'))
        {
            var name = path.AsSpan()[range];
            SceneObject? next = null;
            foreach (var child in at.children)
                if (name.SequenceEqual(child.Name)) { next = child; break; }
            if (next == null) return null;
            at = next;
        }
        return at;
    }

    /// <summary>The first object of this name here or below, depth first, inactive ones included.</summary>
    public SceneObject? FindDeep(string name)
    {
        if (Name == name) return this;
        foreach (var child in children)
            if (child.FindDeep(name) is { } found) return found;
        return null;
    }

    /// <summary>Names from the top of the scene down to this object, for log lines.</summary>
    public string Path => Parent == null ? Name : Parent.Path + "/" + Name;

    /// <summary>Sets the layer of this object and everything below it.</summary>
    public void SetLayer(int layer)
    {
        Layer = layer;
        foreach (var child in children) child.SetLayer(layer);
    }

    /// <summary>Calls the operation of that name on every component that has one. No receiver is no error.</summary>
    public void Send(string operation, object? argument = null)
    {
        // The receiver may add, remove or destroy components, this object included.
        for (var i = 0; i < components.Count; i++)
            if (components[i].Alive) Messages.Deliver(components[i], operation, argument);
    }

    /// <summary>
    /// Takes the object out of the scene at once: it is switched off and its parent no longer has it. It is freed when the
    /// frame ends, since one of its own presses may still be under way. Twice is harmless.
    /// </summary>
    public void Destroy()
    {
        if (!Alive || dying) return;
        dying = true;
        Refresh();
        (Parent?.children ?? World.Roots).Remove(this);
        World.Dying.Add(this);
        World.OrderChanged();
    }

    /// <summary>Destroys the object after some seconds of game time.</summary>
    public void Destroy(float seconds) => World.Scheduler.After(seconds, null, null, Destroy);

    public void DestroyNow()
    {
        if (!Alive) return;
        if (ActiveInScene) SwitchOff();
        (Parent?.children ?? World.Roots).Remove(this);
        Bury();
        World.OrderChanged();
    }

    void Bury()
    {
        Alive = false;
        ActiveInScene = false;
        foreach (var child in children) child.Bury();
        foreach (var component in components) component.Alive = false;
    }

    /// <summary>Removes one component from its object.</summary>
    public void Remove(Component component)
    {
        if (!component.Alive || component.Owner != this) return;
        if ((component.Progress & Component.Stage.On) != 0) World.Guard(component, "SwitchedOff", static c => c.SwitchedOff());
        component.Progress &= ~Component.Stage.On;
        component.Alive = false;
        components.Remove(component);
        World.OrderChanged();
    }

    void Refresh()
    {
        var now = active && !dying && !IsTemplate && Alive && (Parent == null || Parent.ActiveInScene);
        if (now == ActiveInScene) return;
        if (now) SwitchOn(); else SwitchOff();
        World.OrderChanged();
    }

    void SwitchOn()
    {
        ActiveInScene = true;
        for (var i = 0; i < components.Count && ActiveInScene; i++) SwitchComponent(components[i]);
        for (var i = 0; i < children.Count && ActiveInScene; i++)
            if (children[i] is { active: true, ActiveInScene: false } child)
            {
                child.SwitchOn();
                // It may be gone already, neighbours too, and others stand in their places.
                if (i >= children.Count || children[i] != child) i = -1;
            }
    }

    void SwitchOff()
    {
        ActiveInScene = false;
        Hidings++;
        for (var i = 0; i < children.Count; i++)
            if (children[i] is { ActiveInScene: true } child)
            {
                child.SwitchOff();
                if (i >= children.Count || children[i] != child) i = -1;
            }
        for (var i = 0; i < components.Count; i++) SwitchComponent(components[i]);
    }

    internal void SwitchComponent(Component component)
    {
        if (ActiveInScene && (component.Progress & Component.Stage.Created) == 0)
        {
            component.Progress |= Component.Stage.Created;
            World.Guard(component, "Created", static c => c.Created());
        }
        var on = component.Running;
        if (on == ((component.Progress & Component.Stage.On) != 0)) return;
        component.Progress ^= Component.Stage.On;
        if (on) World.Enlist(component);
        World.Guard(component, on ? "SwitchedOn" : "SwitchedOff", on ? static c => c.SwitchedOn() : static c => c.SwitchedOff());
    }

    public override string ToString() => $"{Path}{(Alive ? "" : " (destroyed)")}";
}
