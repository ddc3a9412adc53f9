using System.Collections;

namespace Veloria.Engine;

// Values of components and records, and what they refer to.
partial class LayoutBuilder
{
    sealed record Reference(object Target, LayoutMember Member, string Text, LayoutNode Node, LayoutElement Element, LayoutElement? User);

    /// <summary>A record that takes what its fields name below a node.</summary>
    sealed record Binding(object Target, LayoutNode Node, LayoutElement Element, LayoutElement? User);

    readonly List<Reference> references = [];
    readonly List<Binding> records = [];
    readonly HashSet<(object, LayoutMember)> given = [];

    void SetMember(object target, LayoutNode node, string name, string text, LayoutElement element)
    {
        var type = target.GetType();
        name = MemberName(target, name);
        if (LayoutMember.Find(type, name) is not { } member)
        {
            var (field, reason) = LayoutMember.OutOfReach(type).FirstOrDefault(other => other.Field.Name == name);
            Report(element, field != null ? $"field {name} of {type.Name} {reason}"
                : $"{type.Name} has no '{name}'{Spelling.Nearest(name, LayoutMember.Of(type).Select(other => other.Name))}");
            return;
        }
        given.Add((target, member));
        if (member.IsReference) references.Add(new(target, member, text, node, element, user));
        else if (member.IsRecord) Report(element, $"{type.Name}.{member.Name} is written as an element of its own");
        else if (member.Entry == null || member.Type == typeof(string)) SetValue(target, member, text, element);
        else Fill(target, member, [.. Words(text).Select(word => Value(member.Kind, word, member, element)).Where(value => value != null)]);
    }

    /// <summary>Short attribute names for the members that are written most often.</summary>
    static string MemberName(object target, string attribute) => (target, attribute) switch
    {
        (UISprite, "sprite") => nameof(UISprite.spriteName),
        (MeshRenderer or EffectVisual, "material") => nameof(Visual.CommonMaterial),
        _ => attribute,
    };

    void SetValue(object target, LayoutMember member, string text, LayoutElement element)
    {
        if (Value(member.Type, text, member, element) is { } value) member.Set(target, value);
    }

    object? Value(Type type, string text, LayoutMember member, LayoutElement element)
    {
        if (!LayoutValues.Knows(type)) return Asset(type, text, member, element);
        if (LayoutValues.TryParse(text, type, out var value)) return value;
        var hint = type.IsEnum ? Spelling.Nearest(text, Enum.GetNames(type)) : "";
        Report(element, $"{member.Name} '{text}' is no {(Nullable.GetUnderlyingType(type) ?? type).Name}{hint}");
        return null;
    }

    object? Asset(Type type, string text, LayoutMember member, LayoutElement element)
    {
        if (text.Length == 0) return null;
        var asset = layouts.Asset(type, text);
        if (asset == null) Report(element, $"{member.Name}: there is no {type.Name} '{text}'");
        return asset;
    }

    static IEnumerable<string> Words(string text) => text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    static void Fill(object target, LayoutMember member, List<object?> entries)
    {
        if (member.Type.IsArray)
        {
            var array = Array.CreateInstance(member.Kind, entries.Count);
            for (var i = 0; i < entries.Count; i++) array.SetValue(entries[i], i);
            member.Set(target, array);
        }
        else
        {
            var list = (IList)Activator.CreateInstance(member.Type)!;
            foreach (var entry in entries) list.Add(entry);
            member.Set(target, list);
        }
    }

    static LayoutMember? RecordOf(LayoutNode node, string name, out Component? owner)
    {
        foreach (var component in node.Object.Components)
            if (LayoutMember.Find(component.GetType(), name) is { IsRecord: true } member)
            {
                owner = component;
                return member;
            }
        owner = null;
        return null;
    }

    void Record(object owner, LayoutMember member, LayoutElement element, LayoutNode node, LayoutScope? scope)
    {
        var record = member.Entry == null ? member.Get(owner) ?? Activator.CreateInstance(member.Kind)! : Activator.CreateInstance(member.Kind)!;
        foreach (var (attribute, text) in element.Attributes)
            if (attribute != "in") SetMember(record, node, attribute, Expand(text, element, scope), element);
        foreach (var child in element.Children)
            if (LayoutMember.Find(member.Kind, child.Name) is { IsRecord: true } inner) Record(record, inner, child, node, scope);
            else Report(child, $"{member.Kind.Name} has no record '{child.Name}'");
        if (LayoutClasses.BindsByName(member.Kind)) records.Add(new(record, node, element, user));

        // The first entry replaces what the class itself has put into the list.
        var first = given.Add((owner, member));
        if (member.Entry == null) member.Set(owner, record);
        else Fill(owner, member, [.. first ? [] : ((IEnumerable)member.Get(owner)!).Cast<object?>(), record]);
    }

    void Connect()
    {
        foreach (var reference in references)
        {
            user = reference.User;
            var target = reference.Target;
            var member = reference.Member;
            if (member.Entry == null) member.Set(target, Resolve(reference, reference.Text));
            else Fill(target, member, [.. Words(reference.Text).Select(word => Resolve(reference, word))]);
        }
        user = null;
        BindFields();
        foreach (var node in Nodes)
            foreach (var component in node.Object.Components)
                foreach (var member in LayoutMember.WithRootByDefault(component.GetType()))
                    if (!given.Contains((component, member))) member.Set(component, Nodes[0].As(member.Type));
    }

    object? Resolve(Reference reference, string text)
    {
        var kind = reference.Member.Kind;
        if (text.Length == 0) return null;
        if (text.StartsWith("asset:", StringComparison.Ordinal)) return Asset(kind, text, reference.Member, reference.Element);
        var node = text switch { "root" => Nodes[0], "self" => reference.Node, _ => Nearest(reference, text) };
        if (node == null) return null;
        if (node.As(kind) is { } found) return found;
        Report(reference.Element, $"{reference.Member.Name}: '{text}' has no {kind.Name}");
        return null;
    }

    /// <summary>The node of that id or name that shares the deepest node with the one who asks.</summary>
    LayoutNode? Nearest(Reference reference, string name)
    {
        var named = Nodes.FindAll(node => node.Id == name);
        if (named.Count == 0) named = Nodes.FindAll(node => node.Object.Name == name);
        if (named.Count > 1)
        {
            var depth = named.Max(node => node.Shared(reference.Node));
            named.RemoveAll(node => node.Shared(reference.Node) < depth);
        }
        if (named.Count > 1) named.RemoveAll(node => node.As(reference.Member.Kind) == null);
        if (named.Count == 1) return named[0];
        Report(reference.Element, named.Count == 0
            ? $"{reference.Member.Name}: there is no node '{name}'{Spelling.Nearest(name, Nodes.Select(node => node.Id ?? node.Object.Name))}"
            : $"{reference.Member.Name}: several nodes are called '{name}' (lines {Lines(named)}); give the one that is meant an id");
        return null;
    }

    public static string Lines(IEnumerable<LayoutNode> nodes) => string.Join(", ", nodes.Select(node => (node.User ?? node.From).Line));
}
