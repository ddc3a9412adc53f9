using System.Numerics;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client;

// What the player sees and touches. A name can say where it stands: "MailNewUI/CloseUI".
partial class HeadlessGame
{
    /// <summary>All texts that can be read.</summary>
    public List<string> Texts =>
        [.. from label in UIManager.UIManagerObj.AllBelow<UILabel>() where label.Enabled && label.text != "" select label.text];

    public bool Exists(string name) => Shown(name).Any();

    public string TextOf(string label) => The(label).GetBelow<UILabel>()?.text ?? throw new ArgumentException($"'{label}' has no text.");

    /// <summary>The names of a list's cells, in the order in which they stand.</summary>
    public string[] RowsOf(string list) => [.. from row in The(list).Children where row.Active select row.Name];

    /// <summary>Opens a window and lets its opening clip end.</summary>
    public void Open(string window)
    {
        UIManager.Instance.OpenUI(window);
        Step(10);
        Assert.True(Exists(window), $"{window} doesn't open. Log: {string.Join('\n', Problems)}");
    }

    /// <summary>Taps a control as soon as a finger can reach it.</summary>
    public void Press(string name, int steps = 1, int limit = 40)
    {
        Vector2? place = null;
        for (var i = 0; i < limit && (place = Reachable(name)) == null; i++) Step();
        if (place is not { } at) throw new ArgumentException(WhyNot(name));
        var finger = World.Service<PointerEvents>();
        finger.Add(new(0, at, true));
        Step(steps);
        finger.Add(new(0, at, false));
        Step();
    }

    /// <summary>Where a tap meets a control of this name and nothing before it.</summary>
    Vector2? Reachable(string name)
    {
        foreach (var thing in Shown(name))
            if (CentreOf(thing) is { } at && World.Service<PointerEvents>().Find(at) == thing) return at;
        return null;
    }

    static Vector2? CentreOf(SceneObject thing) =>
        thing.Get<BoxCollider>() is { } box && thing.ToWorld(box.centre) is var centre ? new(centre.X, centre.Y) : null;

    string WhyNot(string name)
    {
        var things = Shown(name).ToList();
        if (things.Count == 0) return $"No '{name}' can be seen. On screen: {string.Join(" | ", Texts)}";
        if (CentreOf(things[0]) is not { } at) return $"'{name}' has no touch box.";
        return $"'{name}' is covered by '{World.Service<PointerEvents>().Find(at)?.Path ?? "nothing, but takes no touches"}'.";
    }

    SceneObject The(string name) => Shown(name).FirstOrDefault() ?? throw new ArgumentException($"No '{name}' can be seen. On screen: {string.Join(" | ", Texts)}");

    static IEnumerable<SceneObject> Shown(string name)
    {
        IEnumerable<SceneObject> found = [UIManager.UIManagerObj];
        foreach (var part in name.Split('/')) found = [.. found.SelectMany(above => Below(above, part))];
        return found;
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
}
