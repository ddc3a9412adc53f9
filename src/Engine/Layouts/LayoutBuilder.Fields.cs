namespace Veloria.Engine;

// Public fields of the game's classes take the nodes that are called like them.
partial class LayoutBuilder
{
    void BindFields()
    {
        var listed = Listed();
        foreach (var node in Nodes)
            foreach (var component in node.Object.Components)
                if (LayoutClasses.BindsByName(component.GetType())) Bind(component, node, node, listed);
        foreach (var record in records)
        {
            user = record.User;
            var within = Own(record.Element.Name, record.Node);
            if (record.Element["in"] is { } name)
            {
                var named = Nodes.FindAll(node => (node.Id ?? node.Object.Name) == name && node.IsBelow(record.Node));
                if (named.Count == 1) within = named[0];
                else Report(record.Element, $"in: {(named.Count == 0 ? "no" : "more than one")} node is called '{name}'");
            }
            Bind(record.Target, within, record.Node, listed);
        }
        user = null;
    }

    /// <summary>Which nodes say that they belong to which field, in the order of the file.</summary>
    Dictionary<(object, LayoutMember), List<LayoutNode>> Listed()
    {
        var listed = new Dictionary<(object, LayoutMember), List<LayoutNode>>();
        foreach (var node in Nodes)
        {
            if (node.Field == null) continue;
            foreach (var name in node.Field.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                if (Owner(node, name) is not { } owner)
                {
                    var classes = new List<Type>();
                    for (var holder = node.Holder; holder != null; holder = holder.Holder)
                        classes.AddRange(holder.Object.Components.Select(component => component.GetType()));
                    var (field, reason) = classes.SelectMany(LayoutMember.OutOfReach).FirstOrDefault(other => other.Field.Name == name);
                    Report(node, field != null ? $"field {name} of {field.DeclaringType!.Name} {reason}"
                        : $"no class above has a field '{name}'{Spelling.Nearest(name, classes.SelectMany(LayoutMember.Of).Where(member => member.IsReference).Select(member => member.Name))}");
                    continue;
                }
                if (!listed.TryGetValue(owner, out var nodes)) listed[owner] = nodes = [];
                nodes.Add(node);
            }
        }
        return listed;
    }

    static (object, LayoutMember)? Owner(LayoutNode node, string field)
    {
        for (var holder = node.Holder; holder != null; holder = holder.Holder)
            foreach (var component in holder.Object.Components)
                if (LayoutClasses.BindsByName(component.GetType())
                    && LayoutMember.Find(component.GetType(), field) is { IsReference: true } member) return (component, member);
        return null;
    }

    void Bind(object target, LayoutNode within, LayoutNode holder, Dictionary<(object, LayoutMember), List<LayoutNode>> listed)
    {
        foreach (var member in LayoutMember.Linked(target.GetType()))
        {
            if (given.Contains((target, member))) continue;
            if (member.IsRecord && member.Entry == null) BindRecord(target, member, within, holder, listed);
            if (!member.IsReference) continue;
            if (listed.TryGetValue((target, member), out var nodes))
            {
                var found = nodes.Select(node => (node, value: node.As(member.Kind))).ToList();
                foreach (var (node, value) in found)
                    if (value == null) Report(node, $"field {member.Name} wants a {member.Kind.Name}, which '{node.Object.Name}' has not");
                if (member.Entry != null) Fill(target, member, [.. found.Select(entry => entry.value)]);
                else if (nodes.Count == 1) member.Set(target, found[0].value);
                else Report(nodes[1], $"field {member.Name} has several nodes (lines {Lines(nodes)}), but is no list");
            }
            else if (member.Entry == null) BindByName(target, member, within, holder);
        }
    }

    void BindRecord(object target, LayoutMember member, LayoutNode within, LayoutNode holder, Dictionary<(object, LayoutMember),
        List<LayoutNode>> listed)
    {
        var record = member.Get(target);
        if (record == null || !LayoutClasses.BindsByName(member.Kind)) return;
        Bind(record, Own(member.Name, within), holder, listed);
    }

    /// <summary>Where a record looks for its fields: below the node that is called like it, if there is one.</summary>
    LayoutNode Own(string record, LayoutNode within) =>
        Nodes.FindAll(node => node.Object.Name == record && node.IsBelow(within)) is [var only] ? only : within;

    void BindByName(object target, LayoutMember member, LayoutNode within, LayoutNode holder)
    {
        var named = Nodes.FindAll(node => node.Object.Name == member.Name && node.IsBelow(within));
        var fitting = named.Count == 0 ? named : named.FindAll(node => node.As(member.Kind) != null);
        // Cells have fields of their own, often of the same names.
        if (fitting.Count > 1 && fitting.FindAll(node => node.Holder == holder) is { Count: > 0 } direct) fitting = direct;
        if (fitting.Count == 1) member.Set(target, fitting[0].As(member.Kind));
        else if (fitting.Count > 1) Report(within,
            $"field {member.Name}: several nodes are called so (lines {Lines(fitting)}); say field=\"{member.Name}\" at the right one");
        else if (member.Get(target) == null && !member.MayBeMissing)
            Report(within, named.Count > 0
                ? $"field {member.Name} of {target.GetType().Name} wants a {member.Kind.Name}, which '{member.Name}' in line {Lines(named)} has not"
                : $"field {member.Name} of {target.GetType().Name} finds no node{Spelling.Nearest(member.Name, Nodes.Where(node => node.IsBelow(within)).Select(node => node.Object.Name))}");
    }
}
