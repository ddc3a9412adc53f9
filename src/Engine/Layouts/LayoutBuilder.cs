/*
 * Turns a tree of layout elements into scene objects, keeping a LayoutNode for each that remembers
 * where it was written. Build walks the tree depth first: Node makes objects with their
 * components, Attach adds components to the object around them, and Use puts in a part with its
 * own scope of values. Connect and Finish run once the whole tree stands. The walk shares the
 * stack of parts, the slots and the current user, so Use must take back what it pushed before it
 * goes on with its caller's children. Faults collect in Problems while building continues.
 */
namespace Veloria.Engine;

/// <summary>
/// Makes the objects of one layout: a window or cell, or else something that stands in the scene. Whatever is wrong is
/// noted, left out or stood in for, never thrown.
/// </summary>
sealed partial class LayoutBuilder(Layouts layouts, bool window = true)
{
    /// <summary>What disabled buttons are multiplied with, unless they say otherwise; their own black would blot them out.</summary>
    static readonly Color dimmed = new(0.63f, 0.6f, 0.57f);

    /// <summary>
    /// Set applies these to the object itself, whatever components it has. So they still work when
    /// the element's class is unknown, and Use passes them on even if the part declares a value of
    /// the same name.
    /// </summary>
    static readonly string[] placing = ["name", "id", "field", "at", "rotate", "scale", "active", "layer", "touch", "slot"];

    readonly Stack<string> partsInUse = new();

    /// <summary>For each part being built, the node that takes what its user puts into it.</summary>
    readonly List<LayoutNode?> slots = [];

    /// <summary>
    /// The outermost Use being built, or null outside parts. Nested parts leave it alone, so
    /// messages point to where the whole nest was put in.
    /// </summary>
    LayoutElement? user;

    /// <summary>
    /// In order of making, so a parent stands before its children and the root is first;
    /// LayoutCheck relies on that.
    /// </summary>
    public List<LayoutNode> Nodes { get; } = [];
    public List<string> Problems { get; } = [];

    public SceneObject Build(LayoutElement element, string name)
    {
        // Node gives null if an "if" leaves the root out; a bare object then takes its place, so
        // the caller still gets one.
        var root = Node(element, null, null) ?? Make(element, null);
        if (element["name"] == null) root.Object.Name = name;
        Connect();
        Finish();
        return root.Object;
    }

    void Report(LayoutElement at, string problem)
    {
        var line = $"{at.File}:{at.Line}: {problem}";
        if (user != null && user.File != at.File) line += $" (used in {user.File}:{user.Line})";
        if (!Problems.Contains(line)) Problems.Add(line);
    }

    public void Report(LayoutNode at, string problem)
    {
        // Once Use has returned, the current user is no longer the one that this node was built
        // under, so the node's own is put in for the message.
        var before = user;
        user = at.User;
        Report(at.From, problem);
        user = before;
    }

    LayoutNode Make(LayoutElement element, LayoutNode? parent)
    {
        var thing = SceneObject.Template(element.Name);
        thing.Layer = parent?.Object.Layer ?? (window ? WindowSpace.Layer : 0);
        if (parent != null) thing.SetParent(parent.Object, keepWorld: false);
        var node = new LayoutNode(thing, parent, element, user);
        Nodes.Add(node);
        return node;
    }

    /// <summary>
    /// Gives null if "if" expands to "", "false" or "0". A condition that can't be expanded also
    /// becomes "", so its element is reported and left out.
    /// </summary>
    LayoutNode? Node(LayoutElement element, LayoutNode? parent, LayoutScope? scope)
    {
        if (element["if"] is { } condition && Expand(condition, element, scope) is "" or "false" or "0") return null;
        if (element.Name == "Use") return Use(element, parent, scope);
        if (element.Name is "Copy" or "Inside") return Borrow(element, parent, scope);
        var node = Make(element, parent);
        var type = ClassOf(element);
        if (type != null) Add(node, type);
        // Whatever else stands there was meant for a class that isn't.
        var known = type != null || element.Name == "Node";
        foreach (var (attribute, text) in element.Attributes)
            if (attribute is not ("if" or "class") && (known || placing.Contains(attribute)))
                Set(node, attribute, Expand(text, element, scope), element);
        // Attributes go first because Make copies the parent's layer: a layer written here must be
        // set before the children are made.
        Children(element, node, scope);
        return node;
    }

    /// <summary>
    /// A Window without class or name takes its file's name: "shop/Main.xml" looks for the class
    /// Main. Null means a plain object, either because no class was asked for or because it wasn't
    /// found, which is reported.
    /// </summary>
    Type? ClassOf(LayoutElement element)
    {
        var name = element.Name switch
        {
            "Window" => element["class"] ?? element["name"] ?? Path.GetFileNameWithoutExtension(element.File),
            "Node" or "Part" => element["class"],
            _ => element.Name,
        };
        if (name == null) return null;
        var type = LayoutClasses.Find(name);
        if (type == null) Report(element, $"there is no class '{name}'{LayoutClasses.Nearest(name)}");
        return type;
    }

    /// <summary>
    /// Defaults are set here, before the callers apply the attributes, so that what the layout
    /// writes wins.
    /// </summary>
    Component Add(LayoutNode node, Type type)
    {
        var component = node.Object.Add((Component)Activator.CreateInstance(type)!);
        // Windows move while a lesson or the pause menu holds game time.
        if (component is Animation animation) animation.realTime = window;
        if (component is MobUIClickButton button) button.mUnEnableColor = dimmed;
        return component;
    }

    void Children(LayoutElement element, LayoutNode node, LayoutScope? scope)
    {
        foreach (var child in element.Children)
        {
            // Records are looked for first: a child named like a record of one of the node's
            // components fills that member, even if a class has the same name.
            var record = RecordOf(node, child.Name, out var owner);
            if (record != null) Record(owner!, record, child, node, scope);
            else if (IsNode(child)) Node(child, node, scope);
            else Attach(child, node, scope);
        }
    }

    /// <summary>
    /// What can be seen, is placed by itself or holds objects is a node; any other component belongs to the node around it.
    /// </summary>
    static bool IsNode(LayoutElement element)
    {
        if (element.Name is "Node" or "Use" or "Copy" or "Inside" || element["name"] != null || element["at"] != null) return true;
        // An unknown class counts as a node, so that it ends in Node, where ClassOf reports it.
        if (LayoutClasses.Find(element.Name) is not { } type || typeof(Visual).IsAssignableFrom(type)) return true;
        foreach (var child in element.Children)
            if (IsNode(child) && LayoutMember.Find(type, child.Name) is not { IsRecord: true }) return true;
        return false;
    }

    void Attach(LayoutElement element, LayoutNode node, LayoutScope? scope)
    {
        if (element["if"] is { } condition && Expand(condition, element, scope) is "" or "false" or "0") return;
        // Never null here: IsNode has returned false for this element, which it does only for
        // classes that exist.
        var component = Add(node, LayoutClasses.Find(element.Name)!);
        // Unlike Set, this gives the attributes to the new component alone, not to the first one
        // on the object that knows them. Only "touch" is meant for the object.
        foreach (var (attribute, text) in element.Attributes)
            if (attribute == "touch") Set(node, attribute, Expand(text, element, scope), element);
            else if (attribute != "if") SetMember(component, node, attribute, Expand(text, element, scope), element);
        foreach (var child in element.Children)
            if (LayoutMember.Find(component.GetType(), child.Name) is { IsRecord: true } record) Record(component, record, child, node, scope);
            else Attach(child, node, scope);
    }

    LayoutNode? Use(LayoutElement element, LayoutNode? parent, LayoutScope? outer)
    {
        var path = Expand(element["part"] ?? "", element, outer);
        var part = layouts.Part(path);
        if (part == null || partsInUse.Contains(path))
        {
            Report(element, part == null ? $"there is no part '{path}'{Spelling.Nearest(path, layouts.Parts)}" : $"part '{path}' uses itself");
            var standIn = Make(element, parent);
            foreach (var (attribute, text) in element.Attributes)
                if (placing.Contains(attribute)) Set(standIn, attribute, Expand(text, element, outer), element);
            Children(element, standIn, outer);
            return standIn;
        }

        var scope = new LayoutScope();
        // The part's own attributes declare its values and their defaults. Given values are
        // expanded in the caller's scope, defaults in the new one, so a default can use values
        // declared before it.
        foreach (var (name, otherwise) in part.Attributes)
            scope.Set(name, element[name] is { } given ? Expand(given, element, outer) : Expand(otherwise, part, scope));

        var outermost = user;
        user ??= element;
        partsInUse.Push(path);
        // A "slot" within the part fills this entry. It is removed before the overrides below, so
        // "slot" on the Use itself marks a slot of the surrounding part.
        slots.Add(null);
        LayoutNode? node;
        // A part of a single node is that node: a label stays a label.
        if (part.Children is [var only] && IsNode(only)) node = Node(only, parent, scope);
        else
        {
            node = Make(element, parent);
            node.Object.Name = path[(path.LastIndexOf('/') + 1)..];
            Children(part, node, scope);
        }
        var slot = slots[^1];
        slots.RemoveAt(slots.Count - 1);
        partsInUse.Pop();
        user = outermost;
        if (node == null) return null;

        // What the part declares has already gone into its scope; the rest changes the finished
        // node. Placing attributes do both.
        foreach (var (attribute, text) in element.Attributes)
            if (attribute is not ("part" or "if") && (!scope.Has(attribute) || placing.Contains(attribute)))
                Override(node, attribute, Expand(text, element, outer), element, part);
        // These belong to the caller, hence the outer scope. They come after the overrides, so
        // "inner.field" can't hit one of them.
        Children(element, slot ?? node, outer);
        return node;
    }

    /// <summary>"inner.field" sets something on a node within the part.</summary>
    void Override(LayoutNode node, string attribute, string text, LayoutElement element, LayoutElement part)
    {
        if (attribute.IndexOf('.') is var dot and > 0)
        {
            // For "title.text" this takes the first node below whose id is "title". The object's
            // name counts only where there is no id.
            var inner = Nodes.Find(other => other.IsBelow(node) && (other.Id ?? other.Object.Name) == attribute[..dot]);
            if (inner != null) Set(inner, attribute[(dot + 1)..], text, element);
            else Report(element, $"the part has no node '{attribute[..dot]}'{Spelling.Nearest(attribute[..dot], Nodes.Where(other => other.IsBelow(node)).Select(other => other.Object.Name))}");
        }
        else Set(node, attribute, text, element, part.Attributes.Select(value => value.Key));
    }

    string Expand(string text, LayoutElement element, LayoutScope? scope)
    {
        if (scope == null) return text;
        try { return scope.Expand(text); }
        catch (FormatException fault)
        {
            Report(element, fault.Message);
            return "";
        }
    }

    /// <summary>
    /// Tries the object's own attributes first, then the components. A case whose value can't be
    /// read falls through its "when", either to the report below or on to the components.
    /// </summary>
    void Set(LayoutNode node, string attribute, string text, LayoutElement element, IEnumerable<string>? alsoKnown = null)
    {
        var thing = node.Object;
        switch (attribute)
        {
            case "name": thing.Name = text; return;
            case "id": node.Id = text; return;
            case "field": node.Field = text; return;
            case "slot" when slots.Count > 0: slots[^1] = node; return;
            case "touch" when LayoutValues.Size(text, out var touch): thing.GetOrAdd<BoxCollider>().size = touch; return;
            case "at" when LayoutValues.Numbers(text, out var at, 3) > 0: thing.Position = new(at.X, at.Y, at.Z); return;
            case "scale" when LayoutValues.Size(text, out var scale): thing.Scale = scale; return;
            // A widget's size is its object's scale. On anything else "size" is looked for among
            // the members of the components.
            case "size" when node.IsWidget && LayoutValues.Size(text, out var size): thing.Scale = size; node.Sized = true; return;
            // A single number turns around Z, so 90 gives (0, 0, 90); with more, they are X, Y and
            // Z.
            case "rotate" when LayoutValues.Numbers(text, out var turn, 3) is > 0 and var count:
                thing.Rotation = count > 1 ? new(turn.X, turn.Y, turn.Z) : new(0, 0, turn.X);
                return;
            case "active" when text is "true" or "false": thing.Active = text == "true"; return;
            case "layer" when int.TryParse(text, out var layer): thing.SetLayer(layer); return;
            case "at" or "scale" or "rotate" or "active" or "layer" or "touch": Report(element, $"{attribute} '{text}' can't be read"); return;
        }
        // The first component that has the member takes the value; later ones with the same member
        // stay as they are.
        foreach (var component in thing.Components)
            if (LayoutMember.Find(component.GetType(), MemberName(component, attribute)) != null)
            {
                SetMember(component, node, attribute, text, element);
                return;
            }
        var names = thing.Components.SelectMany(component => LayoutMember.Of(component.GetType())).Select(member => member.Name);
        Report(element, $"{element.Name} has no '{attribute}'{Spelling.Nearest(attribute, names.Concat(placing).Concat(alsoKnown ?? []))}");
    }
}
