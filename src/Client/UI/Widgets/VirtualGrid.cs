namespace Veloria.Client;

/// <summary>
/// A grid of any length in a vertical scroll view. It has cells for the lines in sight only, and fills them anew as they
/// scroll round; so whatever a cell shows must follow from its entry. The part Kit/VirtualList holds one; Kit/VirtualSection
/// is one of several in a view.
/// </summary>
public sealed class VirtualGrid : Component
{
    const int Unfilled = int.MinValue;

    public int maxPerLine = 1;
    [FromLayout] float cellWidth = 100;
    public float cellHeight = 100;
    public UIDraggablePanel view = null!;

    /// <summary>Invisible and as high as all lines: the scroll view measures it in place of the missing cells.</summary>
    public UISprite extent = null!;

    SceneObject?[] cells = [];
    int[] shown = [];
    SceneObject? template;
    Action<SceneObject, int>? fill;
    Func<int, string>? nameOf;
    int firstLine;

    public int Count { get; private set; }

    /// <summary>The names of all entries' cells, in sight or not; none where the cells are named as they are filled.</summary>
    public IEnumerable<string> Names => nameOf == null ? [] : Enumerable.Range(0, Count).Select(nameOf);

    float Height => (Count + maxPerLine - 1) / maxPerLine * cellHeight;

    /// <param name="fill">Names a cell and shows an entry in it.</param>
    /// <param name="toStart">Scrolls back to the first line.</param>
    public void Fill<T>(SceneObject template, IReadOnlyList<T> entries, Action<SceneObject, T> fill, bool toStart = true) =>
        Fill(template, entries, fill, null, toStart);

    public void Fill<T>(SceneObject template, IReadOnlyList<T> entries, Action<SceneObject, T> fill, Func<T, string>? name, bool toStart = true)
    {
        SetEntries(template, entries, fill, name);
        Settle(Height, toStart);
        Refresh();
    }

    /// <summary>For a section; its cells appear with <see cref="Stack"/>.</summary>
    public void SetEntries<T>(SceneObject template, IReadOnlyList<T> entries, Action<SceneObject, T> fill, Func<T, string>? name)
    {
        if (this.template != template) TakeTemplate(template);
        Count = entries.Count;
        this.fill = (cell, index) => fill(cell, entries[index]);
        nameOf = name == null ? null : index => name(entries[index]);
        var height = Math.Max(Height, cellHeight);
        // Too thin to be seen when a fade of the list sets its opacity.
        extent.Owner.Scale = new(0.001f, height, 1);
        extent.Owner.Position = new(0, (cellHeight - height) / 2, 0);
        // The cells of the last list would count as content.
        foreach (var cell in cells) cell?.Active = false;
    }

    /// <summary>Puts the sections of one view below each other and hides the empty ones. A grid's parent is its section, with its origin at the top.</summary>
    public static void Stack(VirtualGrid[] grids, bool toStart = true)
    {
        var height = 0f;
        foreach (var grid in grids)
        {
            var section = grid.Owner.Parent!;
            (section.Active, section.Position) = (grid.Count > 0, section.Position with { Y = -height });
            if (grid.Count > 0) height += grid.Height - grid.Owner.Position.Y - grid.cellHeight / 2;
        }
        grids[0].Settle(height, toStart);
        foreach (var grid in grids) grid.Refresh();
    }

    /// <summary>
    /// For a list that is about to begin with new entries: those in sight stay there. A list that stands at its start shows the new ones.
    /// </summary>
    public void MakeRoomAbove(int lines)
    {
        var clip = view.panel.clipRange;
        if (Top - (clip.Y + clip.W / 2) > 1) view.MoveBy(new(0, lines * cellHeight, 0));
    }

    /// <summary>Fills the cells in sight again, after something that they show has changed.</summary>
    public void Refresh()
    {
        Array.Fill(shown, Unfilled);
        ShowLines(FirstLineInSight());
    }

    /// <summary>Scrolls so that an entry is in sight.</summary>
    public void Reveal(int index)
    {
        var grids = view.Owner.AllBelow<VirtualGrid>().ToList();
        if (grids.Count == 0) grids.Add(this);
        var top = grids.Max(grid => grid.Owner.Parent == view.Owner ? grid.Top : grid.Owner.Parent!.Position.Y);
        var hidden = top - grids.Min(static grid => grid.Top - grid.Height) - view.panel.clipRange.W;
        var above = top - Top + index / maxPerLine * cellHeight;
        if (hidden > 0) view.SetDragAmount(0, Math.Clamp(above / hidden, 0, 1), updateScrollbars: true);
        foreach (var grid in grids) grid.ShowLines(grid.FirstLineInSight());
    }

    /// <summary>For a list that opens: it stands at its start, or where an entry that would be out of sight there is seen.</summary>
    /// <param name="index">-1 for none.</param>
    public void OpenAt(int index)
    {
        var linesInSight = (int)(view.panel.clipRange.W / cellHeight);
        var line = index / maxPerLine;
        Reveal(line < linesInSight ? 0 : (line - linesInSight / 2) * maxPerLine);
    }

    /// <summary>False where no entry has this name.</summary>
    public bool Reveal(string name)
    {
        var index = Names.ToList().IndexOf(name);
        if (index >= 0) Reveal(index);
        return index >= 0;
    }

    /// <summary>Null while it is out of sight.</summary>
    public SceneObject? CellOf(string name) => Array.Find(cells, cell => cell is { Active: true } && cell.Name == name);

    protected override void Frame()
    {
        if (fill != null && FirstLineInSight() is var line && line != firstLine) ShowLines(line);
    }

    /// <summary>The upper edge of the first line, in the view.</summary>
    float Top => Owner.Position.Y + cellHeight / 2 + (Owner.Parent == view.Owner ? 0 : Owner.Parent!.Position.Y);

    void Settle(float height, bool toStart)
    {
        if (toStart || height <= view.panel.clipRange.W) view.ResetPosition();
        else if (!view.touched) view.PullBack();
    }

    /// <summary>Negative while the grid begins below the view's upper edge.</summary>
    int FirstLineInSight()
    {
        var clip = view.panel.clipRange;
        // The view can still scroll after this call in the same frame, so half a line more is filled on either side.
        return (int)MathF.Floor((Top - (clip.Y + clip.W / 2)) / cellHeight - 0.5f);
    }

    void TakeTemplate(SceneObject template)
    {
        foreach (var cell in cells) cell?.Destroy();
        this.template = template;
        template.Active = false;
        var lines = (int)MathF.Ceiling(view.panel.clipRange.W / cellHeight) + 3;
        cells = new SceneObject?[lines * maxPerLine];
        shown = new int[lines * maxPerLine];
        Array.Fill(shown, Unfilled);
    }

    void ShowLines(int line)
    {
        firstLine = line;
        for (var index = line * maxPerLine; index < line * maxPerLine + cells.Length; index++)
        {
            var slot = (index % cells.Length + cells.Length) % cells.Length;
            if (shown[slot] == index) continue;
            shown[slot] = index;
            if (index < 0 || index >= Count)
            {
                cells[slot]?.Active = false;
                continue;
            }
            var cell = cells[slot] ??= template!.Copy(Owner);
            (cell.Active, cell.Position) = (true, new(index % maxPerLine * cellWidth, -(index / maxPerLine) * cellHeight, 0));
            if (nameOf != null) cell.Name = nameOf(index);
            fill!(cell, index);
            // A fade of the list passes over what is hidden at the time.
            Get<TweenAlpha>()?.CatchUp(cell);
        }
    }
}
