namespace Veloria.Engine;

// Objects that come from another asset: <Copy of="Role/hero_101"> is a copy of it, <Inside of="rolemesh"> an object within that copy.
partial class LayoutBuilder
{
    LayoutNode? Borrow(LayoutElement element, LayoutNode? parent, LayoutScope? scope)
    {
        var source = Expand(element["of"] ?? "", element, scope);
        var thing = element.Name == "Inside" ? parent?.Object.FindDeep(source) : CopyOf(source, parent);
        if (thing == null)
        {
            Report(element, $"there is no '{source}'");
            return null;
        }
        var node = new LayoutNode(thing, parent, element, user);
        Nodes.Add(node);
        foreach (var (attribute, text) in element.Attributes)
            if (attribute == "alias") AliasClips(thing, Expand(text, element, scope), element);
            else if (attribute is not ("if" or "of")) Set(node, attribute, Expand(text, element, scope), element);
        Children(element, node, scope);
        return node;
    }

    SceneObject? CopyOf(string path, LayoutNode? parent)
    {
        // Below a template the copy is one too, so that none of its components starts.
        var copy = (layouts.Asset(typeof(SceneObject), path) as SceneObject)?.Copy(parent?.Object ?? SceneObject.Template(path));
        if (parent == null) copy?.SetParent(null, keepWorld: false);
        else copy?.SetLayer(parent.Object.Layer);
        return copy;
    }

    /// <summary>"run=run00; idle=cheer00" gives clips the second names under which a script asks for them.</summary>
    void AliasClips(SceneObject thing, string text, LayoutElement element)
    {
        var player = thing.Get<Animation>();
        foreach (var pair in Words(text))
            if (pair.Split('=') is [var alias, var name] && player?.GetClip(name) is { } clip) player.AddClip(clip, alias);
            else Report(element, $"alias: '{pair}' names no clip of '{thing.Name}'");
    }
}
