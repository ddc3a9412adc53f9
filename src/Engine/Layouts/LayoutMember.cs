using System.Collections.Concurrent;
using System.Reflection;

namespace Veloria.Engine;

/// <summary>An object reference that points to the root of its layout unless the layout says otherwise.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class RootByDefaultAttribute : Attribute;

/// <summary>A field or property that layouts can set.</summary>
sealed class LayoutMember
{
    sealed record Members(LayoutMember[] All, Dictionary<string, LayoutMember> ByName, LayoutMember[] RootByDefault, LayoutMember[] Linked);

    static readonly ConcurrentDictionary<Type, Members> known = [];

    readonly FieldInfo? plain;
    readonly PropertyInfo? property;

    // Members are shared by all threads, and a bool? is not written in one piece.
    readonly Lazy<bool> mayBeMissing;

    LayoutMember(FieldInfo? field, PropertyInfo? property)
    {
        mayBeMissing = new(() => new NullabilityInfoContext() is var context
            && (field != null ? context.Create(field) : context.Create(property!)).WriteState != NullabilityState.NotNull);
        plain = field;
        this.property = property;
        Name = field?.Name ?? property!.Name;
        Type = field?.FieldType ?? property!.PropertyType;
        RootByDefault = field?.IsDefined(typeof(RootByDefaultAttribute)) == true;
        Entry = Type.IsArray ? Type.GetElementType()
            : Type.IsGenericType && Type.GetGenericTypeDefinition() == typeof(List<>) ? Type.GetGenericArguments()[0] : null;
        IsReference = Kind == typeof(SceneObject) || typeof(Component).IsAssignableFrom(Kind);
        IsRecord = Kind.IsDefined(typeof(LayoutRecordAttribute));
    }

    public MemberInfo Info => (MemberInfo?)plain ?? property!;
    public string Name { get; }
    public Type Type { get; }
    public bool RootByDefault { get; }
    /// <summary>What a list or array holds; null for everything else.</summary>
    public Type? Entry { get; }

    /// <summary>The class that is referred to: that of the entries, if there are several.</summary>
    public Type Kind => Entry ?? Type;

    public bool IsReference { get; }
    public bool IsRecord { get; }

    /// <summary>Declared with '?': a layout may leave it out.</summary>
    public bool MayBeMissing => mayBeMissing.Value;

    public object? Get(object target) => plain != null ? plain.GetValue(target) : property!.GetValue(target);

    public void Set(object target, object? value)
    {
        if (plain != null) plain.SetValue(target, value);
        else property!.SetValue(target, value);
    }

    public static LayoutMember[] Of(Type type) => MembersOf(type).All;

    /// <summary>Those that point to the layout's root unless something else is written.</summary>
    public static LayoutMember[] WithRootByDefault(Type type) => MembersOf(type).RootByDefault;

    /// <summary>Fields that hold nodes of the layout, or records that may.</summary>
    public static LayoutMember[] Linked(Type type) => MembersOf(type).Linked;

    public static LayoutMember? Exact(Type type, string name) => MembersOf(type).ByName.GetValueOrDefault(name);

    /// <summary>By exact name, else by a name that differs only in capitals.</summary>
    public static LayoutMember? Find(Type type, string name)
    {
        var members = MembersOf(type);
        if (members.ByName.TryGetValue(name, out var exact)) return exact;
        LayoutMember? only = null;
        foreach (var member in members.All)
        {
            if (!member.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) continue;
            if (only != null) return null;
            only = member;
        }
        return only;
    }

    /// <summary>Public fields and those marked so.</summary>
    public static bool IsSetByLayouts(FieldInfo field) =>
        !field.IsInitOnly && (field.IsPublic ? !field.IsDefined(typeof(FreshAttribute)) : field.IsDefined(typeof(FromLayoutAttribute)));

    /// <summary>The fields that layouts leave alone, each with the reason.</summary>
    public static IEnumerable<(FieldInfo Field, string Reason)> OutOfReach(Type type) => FieldsOf(type).Where(field => !IsSetByLayouts(field))
        .Select(field => (field, field.IsInitOnly ? "is readonly" : field.IsPublic ? "is marked [Fresh]" : "lacks [FromLayout]"));

    // A class doesn't list the private fields of its bases.
    static IEnumerable<FieldInfo> FieldsOf(Type type)
    {
        for (var at = type; at != null && at != typeof(object); at = at.BaseType)
            foreach (var field in at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                yield return field;
    }

    static Members MembersOf(Type type) => known.GetOrAdd(type, static type =>
    {
        var fields = FieldsOf(type).Where(IsSetByLayouts).Select(static field => new LayoutMember(field, null));
        var properties = type.GetProperties(BindingFlags.Instance | BindingFlags.Public)
            .Where(property => property.GetSetMethod() != null && property.CanRead && property.GetIndexParameters().Length == 0)
            // As its own class shows it: the runtime compiles a setter for every subclass that it is asked through.
            .Select(static property => property.DeclaringType!.GetProperty(property.Name, property.PropertyType) ?? property)
            .Select(static property => new LayoutMember(null, property));
        LayoutMember[] all = [.. fields, .. properties];
        var byName = new Dictionary<string, LayoutMember>();
        foreach (var member in all) byName.TryAdd(member.Name, member);
        return new(all, byName, Array.FindAll(all, static member => member.RootByDefault),
            Array.FindAll(all, static member => member.plain != null && (member.IsReference || member.IsRecord)));
    });
}
