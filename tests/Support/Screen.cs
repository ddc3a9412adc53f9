using System.Numerics;
using System.Text.RegularExpressions;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests;

/// <summary>What a player can read and touch at this moment. A name can say where it stands: "MailNewUI/CloseUI".</summary>
static partial class Screen
{
    /// <summary>All texts that can be read.</summary>
    public static List<string> Texts =>
        [.. from label in UIManager.UIManagerObj.AllBelow<UILabel>() where label.Enabled && label.text != "" select label.text];

    /// <summary>For whoever reads why something went no further.</summary>
    public static string Summary =>
        $"Open: {string.Join(", ", OpenWindows)}. On screen: {WithoutColours(string.Join(" | ", Texts)).ReplaceLineEndings(" ")}";

    public static string WithoutColours(string text) => ColourMarkup().Replace(text, "");

    public static IEnumerable<string> OpenWindows => UIManager.Instance.mUIDic.Keys.Where(UIManager.Instance.isOpenWindow);

    public static IEnumerable<SceneObject> Shown(string name)
    {
        IEnumerable<SceneObject> found = [UIManager.UIManagerObj];
        foreach (var part in name.Split('/')) found = [.. found.SelectMany(above => Below(above, part))];
        return found;
    }

    /// <summary>The names of a list's cells in their order; a virtual grid's also out of sight.</summary>
    public static string[] RowsOf(SceneObject list) =>
        list.Get<VirtualGrid>() is not { } grid ? [.. from row in list.Children where row.Active select row.Name]
        : grid.Names.Any() ? [.. grid.Names]
        : [.. from row in list.Children where row.Active && row != grid.extent.Owner orderby -row.Position.Y, row.Position.X select row.Name];

    /// <summary>Where a tap meets a control of this name and nothing before it, and counts.</summary>
    public static Vector2? Reachable(string name)
    {
        foreach (var thing in Shown(name))
            if (Reachable(thing) is { } at) return at;
        return null;
    }

    public static Vector2? Reachable(SceneObject thing) =>
        CentreOf(thing) is { } at && Pointers.Find(at) == thing && Pointers.Allows(at) ? at : null;

    /// <summary>The middle of its touch box, or else its own place.</summary>
    public static Vector2 PlaceOf(SceneObject thing) => thing.ToWorld(thing.Get<BoxCollider>()?.centre ?? default).AsVector2();

    public static string WhyNot(string name)
    {
        var things = Shown(name).ToList();
        if (things.Count == 0) return $"No '{name}' can be seen. {Summary}";
        if (CentreOf(things[0]) is not { } at) return $"'{name}' has no touch box, or none on the screen.";
        var met = Pointers.Find(at);
        return met == things[0] ? $"'{name}' takes no press yet, since what lies there keeps changing."
            : $"'{name}' is covered by '{met?.Path ?? "nothing, but takes no touches"}'.";
    }

    public static PointerEvents Pointers => World.Current.Service<PointerEvents>();

    static Vector2? CentreOf(SceneObject thing)
    {
        if (thing.Get<BoxCollider>() == null) return null;
        var centre = PlaceOf(thing);
        var edge = World.Current.Service<WindowSpace>().Size / 2;
        return Math.Abs(centre.X) <= edge.X && Math.Abs(centre.Y) <= edge.Y ? centre : null;
    }

    static IEnumerable<SceneObject> Below(SceneObject above, string name)
    {
        foreach (var child in above.Children)
        {
            if (!child.ActiveInScene) continue;
            if (child.Name == name) yield return child;
            foreach (var deeper in Below(child, name)) yield return deeper;
        }
    }

    [GeneratedRegex(@"\[(-|[0-9a-fA-F]{6}(-[0-9a-fA-F]{6})?)\]")]
    private static partial Regex ColourMarkup();
}
