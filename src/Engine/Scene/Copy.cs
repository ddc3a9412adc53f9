using System.Collections;
using System.Reflection;

namespace Veloria.Engine;

partial class SceneObject
{
    const int MostSpareTwins = 256;

    /// <summary>Fights copy small things all the time; this table would be most of their garbage.</summary>
    [ThreadStatic] static Dictionary<object, object>? spareTwins;

    /// <summary>
    /// A copy of the whole subtree with its present field values. References to objects and components inside the
    /// subtree point into the copy, all others stay. The copy of an asset starts active.
    /// </summary>
    public SceneObject Copy(SceneObject? parent = null)
    {
        // Taken out while in use: a copy hook may copy something in turn.
        var twins = spareTwins ?? new(ReferenceEqualityComparer.Instance);
        spareTwins = null;
        var copy = CopyTree(World.Current, twins);
        ForEachTwin(twins, static (source, twin, twins) => Copier.Fill(source, twin, twins));
        ForEachTwin(twins, static (source, twin, _) => twin.Copied(source));
        // Clearing costs by capacity, so a map that a large window has grown is not kept.
        if (twins.Count <= MostSpareTwins)
        {
            twins.Clear();
            spareTwins = twins;
        }
        if (IsTemplate && Parent == null) copy.active = true;
        if (parent != null)
        {
            copy.Parent = parent;
            parent.children.Add(copy);
            if (parent.IsTemplate) copy.MarkTemplate(true);
        }
        else copy.World.Roots.Add(copy);
        copy.MoveChanged();
        copy.World.OrderChanged();
        copy.Refresh();
        return copy;
    }

    void ForEachTwin(Dictionary<object, object> twins, Action<Component, Component, Dictionary<object, object>> work)
    {
        foreach (var component in components) work(component, (Component)twins[component], twins);
        foreach (var child in children) child.ForEachTwin(twins, work);
    }

    SceneObject(World world) { World = world; Name = ""; }

    SceneObject CopyTree(World world, Dictionary<object, object> twins)
    {
        var copy = new SceneObject(world)
        {
            Name = Name, Layer = Layer, active = active, position = position, rotation = rotation, scale = scale,
        };
        twins[this] = copy;
        foreach (var component in components)
        {
            var twin = Copier.Blank(component);
            twin.Owner = copy;
            copy.components.Add(twin);
            twins[component] = twin;
        }
        foreach (var child in children)
        {
            var twin = child.CopyTree(world, twins);
            twin.Parent = copy;
            copy.children.Add(twin);
        }
        return copy;
    }
}

/// <summary>Copies what layouts and callers set on a component: public fields and those marked to be kept.</summary>
static class Copier
{
    /// <param name="Plain">What the copy shares with its source.</param>
    /// <param name="Linked">What may lead into the copied subtree, or belongs to each copy alone.</param>
    sealed record Plan(FieldInfo[] Plain, FieldInfo[] Linked);

    [ThreadStatic] static Dictionary<Type, Plan>? plans;
    [ThreadStatic] static Dictionary<Type, bool>? shared;

    static Plan PlanOf(Type type)
    {
        plans ??= [];
        if (plans.TryGetValue(type, out var plan)) return plan;
        var plain = new List<FieldInfo>();
        var linked = new List<FieldInfo>();
        for (var at = type; at != null && at != typeof(object); at = at.BaseType)
            foreach (var field in at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (LayoutMember.IsSetByLayouts(field) || !field.IsPublic && field.IsDefined(typeof(KeepAttribute)))
                    (field.FieldType.IsSealed && IsShared(field.FieldType) ? plain : linked).Add(field);
        return plans[type] = new([.. plain], [.. linked]);
    }

    // A ConstructorInvoker would compile a method for each class, and the start copies a hundred of them.
    static object Make(Type type)
    {
        try { return Activator.CreateInstance(type, nonPublic: true)!; }
        catch (MissingMethodException fault)
        {
            throw new InvalidOperationException($"{type.Name} needs a constructor without arguments to be copied.", fault);
        }
    }

    /// <summary>Whether a copy takes over values of exactly this class as they are.</summary>
    static bool IsShared(Type type)
    {
        shared ??= [];
        if (!shared.TryGetValue(type, out var known))
            shared[type] = known = type.IsValueType
                || !(typeof(SceneObject).IsAssignableFrom(type) || typeof(Component).IsAssignableFrom(type) || type.IsArray
                || type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) || type.IsDefined(typeof(LayoutRecordAttribute)));
        return known;
    }

    public static Component Blank(Component source)
    {
        var blank = (Component)Make(source.GetType());
        blank.Enabled = source.Enabled;
        return blank;
    }

    public static void Fill(object source, object twin, Dictionary<object, object> twins)
    {
        var plan = PlanOf(source.GetType());
        foreach (var field in plan.Plain) field.SetValue(twin, field.GetValue(source));
        foreach (var field in plan.Linked) field.SetValue(twin, Value(field.GetValue(source), twins));
    }

    static object? Value(object? value, Dictionary<object, object> twins)
    {
        if (value is SceneObject or Component) return twins.GetValueOrDefault(value, value);
        if (value == null || IsShared(value.GetType())) return value;
        if (value is Array array)
        {
            var copy = (Array)array.Clone();
            if (array.GetType().GetElementType()!.IsValueType) return copy;
            for (var i = 0; i < copy.Length; i++) copy.SetValue(Value(copy.GetValue(i), twins), i);
            return copy;
        }
        if (value is IList list)
        {
            var copy = (IList)Activator.CreateInstance(value.GetType())!;
            foreach (var entry in list) copy.Add(Value(entry, twins));
            return copy;
        }
        if (twins.TryGetValue(value, out var known)) return known;
        var record = Make(value.GetType());
        twins[value] = record;
        Fill(value, record, twins);
        return record;
    }
}
