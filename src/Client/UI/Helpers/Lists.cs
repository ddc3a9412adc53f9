namespace Veloria.Client;

/// <summary>Lists from a template: the old cells go, each entry gets its cell, and the cells are laid out.</summary>
public static class Lists
{
    /// <param name="template">Stays hidden in the list's layout; each cell is a copy of it.</param>
    /// <param name="fill">Shows an entry in its cell.</param>
    /// <param name="name">The cell's name, for presses: a prefix and the entry's id.</param>
    /// <param name="pooled">Takes the old cells again. They still show all that the last entry had switched on.</param>
    public static void Fill<T>(this UIGrid grid, SceneObject template, IEnumerable<T> entries,
        Action<SceneObject, T> fill, Func<T, string>? name = null, bool pooled = false)
    {
        template.Active = false;
        grid.ClearActivedChild(setPool: pooled);
        foreach (var entry in entries)
        {
            var cell = pooled ? grid.AddChildFromTemplatePool(template, name?.Invoke(entry))
                : grid.AddChildFromTemplate(template, name?.Invoke(entry), forcecreate: true);
            fill(cell, entry);
        }
        grid.Reposition();
    }

    public static void Fill<T>(this UITable table, SceneObject template, IEnumerable<T> entries,
        Action<SceneObject, T> fill, Func<T, string>? name = null, bool pooled = false)
    {
        template.Active = false;
        table.ClearActivedChild(pooled);
        foreach (var entry in entries)
        {
            var row = pooled ? table.AddChildFromTemplatePool(template, name?.Invoke(entry)) : table.AddChildFromTemplate(template, name?.Invoke(entry));
            fill(row, entry);
        }
        table.Reposition();
    }

    /// <summary>For a list that opens: it stands at its start, or where a row that would be out of sight there is seen.</summary>
    /// <param name="row">The place of the row that matters, such as the first that can be claimed; -1 for none.</param>
    public static void OpenAt(this UIGrid list, int row)
    {
        if (list.Owner.GetAbove<UIDraggablePanel>() is not { } view) return;
        view.ResetPosition();
        if (list.Owner.Children.Where(static cell => cell.Active).ElementAtOrDefault(row) is { } cell && !view.Shows(cell)) view.Reveal(cell);
    }

    /// <summary>The row that says what a rank earns; -1 for none, and without a rank.</summary>
    /// <param name="lastRank">The last rank that a row rewards.</param>
    public static int RowOfRank<T>(this IEnumerable<T> rewards, int rank, Func<T, int> lastRank) =>
        rank < 1 ? -1 : rewards.ToList().FindIndex(row => lastRank(row) >= rank);

    /// <summary>Scrolls to the start; what doesn't fill the view stands in its middle.</summary>
    /// <returns>The height that is left over.</returns>
    public static float ShowFromStart(this UIDraggablePanel view)
    {
        // A pressed cell grows a little, which must not bring up the scroll bar.
        const float Growth = 8;
        var room = MathF.Max(view.panel.clipRange.W - Bounds.OfWidgets(view.Owner).Size.Y, 0);
        view.padding = new(0, MathF.Max(room / 2 - Growth, 0));
        view.ResetPosition();
        return room;
    }

    /// <summary>Sets all labels of one name in a cell.</summary>
    public static void SetText(this SceneObject cell, string label, string text)
    {
        foreach (var found in Named<UILabel>(cell, label)) found.text = text;
    }

    /// <summary>Sets all sprites of one name in a cell.</summary>
    public static void SetSprite(this SceneObject cell, string sprite, string picture)
    {
        foreach (var found in Named<UISprite>(cell, sprite)) found.spriteName = picture;
    }

    static List<T> Named<T>(SceneObject cell, string name) where T : Component
    {
        var all = cell.AllBelow<T>(inactive: true);
        var named = all.FindAll(found => found.Owner.Name == name);
        if (named.Count == 0) Log.WarnOnce($"{cell.Path} has no {typeof(T).Name} '{name}'{Spelling.Nearest(name, all.Select(found => found.Owner.Name))}");
        return named;
    }

    /// <summary>Shows or hides an object of a cell, wherever it stands in it.</summary>
    public static void Show(this SceneObject cell, string name, bool shown) => cell.FindDeep(name)?.Active = shown;
}
