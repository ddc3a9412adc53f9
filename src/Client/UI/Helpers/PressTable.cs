using System.Globalization;

namespace Veloria.Client;

/// <summary>
/// What a window does when one of its buttons is pressed or released: first by the whole name, else by the first prefix
/// that is followed by an id. Capitals count.
/// </summary>
/// <param name="andPrefixes">A whole name that is found doesn't keep its prefix from being looked up as well.</param>
public sealed class PressTable<T>(bool andPrefixes = false) : IPressNames where T : Component
{
    readonly Dictionary<string, Action<T, SceneObject>> names = [];
    readonly List<(string Prefix, Func<T, SceneObject, string, bool> Answer)> prefixes = [];
    readonly List<string> known = [];

    IEnumerable<string> IPressNames.Names => known;

    public PressTable<T> On(string name, Action<T> action) => On(name, (ui, _) => action(ui));

    /// <summary>The action gets the button too: its place, its row.</summary>
    public PressTable<T> On(string name, Action<T, SceneObject> action)
    {
        names.Add(name, action);
        known.Add(name);
        return this;
    }

    /// <summary>A button that buys, sells or uses up something: a series of quick presses on what lay there before does none of it.</summary>
    public PressTable<T> OnDeal(string name, Action<T> action) => On(name, (ui, pressed) =>
    {
        if (!World.Current.Service<PointerEvents>().IsStray(pressed)) action(ui);
    });

    /// <summary>The same for the rows of a list: "Item_12" calls the action of "Item_" with 12.</summary>
    public PressTable<T> OnDealPrefix(string prefix, Action<T, int> action) => OnPrefix<int>(prefix, (ui, id, pressed) =>
    {
        if (!World.Current.Service<PointerEvents>().IsStray(pressed)) action(ui, id);
    });

    /// <summary>A button that no layout shows by this name, since code makes or names it.</summary>
    public PressTable<T> OnMade(string name, Action<T> action)
    {
        names.Add(name, (ui, _) => action(ui));
        known.Add(name + "*");
        return this;
    }

    /// <summary>"Item_12" calls the action of "Item_" with 12. A rest that is no number belongs to the next prefix.</summary>
    public PressTable<T> OnPrefix(string prefix, Action<T, int> action) => OnPrefix<int>(prefix, (ui, id, _) => action(ui, id));

    /// <summary>The same for other ids: long, or string for any rest.</summary>
    public PressTable<T> OnPrefix<TId>(string prefix, Action<T, TId> action) where TId : IParsable<TId> =>
        OnPrefix<TId>(prefix, (ui, id, _) => action(ui, id));

    public PressTable<T> OnPrefix<TId>(string prefix, Action<T, TId, SceneObject> action) where TId : IParsable<TId>
    {
        prefixes.Add((prefix, Answer));
        known.Add(prefix + "*");
        return this;

        bool Answer(T ui, SceneObject pressed, string rest)
        {
            if (!TId.TryParse(rest, CultureInfo.InvariantCulture, out var id)) return false;
            action(ui, id, pressed);
            return true;
        }
    }

    /// <summary>Answers whether the name is known.</summary>
    public bool Run(T target, SceneObject pressed)
    {
        if (!Answer(target, pressed)) return false;
        World.Current.Service<PointerEvents>().AwaitRelease();
        return true;
    }

    bool Answer(T target, SceneObject pressed)
    {
        // The action may rename or destroy its button.
        var name = pressed.Name;
        var found = names.TryGetValue(name, out var action);
        action?.Invoke(target, pressed);
        if (found && !andPrefixes) return true;
        foreach (var (prefix, answer) in prefixes)
            if (name.StartsWith(prefix, StringComparison.Ordinal) && answer(target, pressed, name[prefix.Length..])) return true;
        return found;
    }
}

public static class WindowPresses
{
    /// <summary>Writes what a press costs. At another price the button counts as a new one, since nobody has read that yet.</summary>
    public static void ShowPrice(this MobUIClickButton button, UILabel label, string price)
    {
        if (label.text == price) return;
        label.text = price;
        button.Renew();
    }

    /// <summary>The button now offers something else: the rest of some quick presses on it was meant for what it offered before.</summary>
    public static void Renew(this MobUIClickButton button) => button.Get<BoxCollider>()!.Renew();

    /// <summary>Runs the action of a press on the window itself; a closing window ignores it.</summary>
    public static bool Run<T>(this PressTable<T> table, SceneObject pressed) where T : UIBase<T>, new() =>
        UIBase<T>.Existing is { mPlayClosdeAnim: false } window && table.Run(window, pressed);
}
