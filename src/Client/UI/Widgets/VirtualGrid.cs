namespace Veloria.Client;

/// <summary>
/// A grid of any length in a vertical scroll view. It has cells for the lines in sight only, and fills them anew as they
/// scroll round; so whatever a cell shows must follow from its entry. The part Kit/VirtualList holds one.
/// </summary>
public sealed class VirtualGrid : Component
{
    public int maxPerLine = 1;
    public float cellWidth = 100, cellHeight = 100;
    public UIDraggablePanel view = null!;

    /// <summary>Invisible and as high as all lines: the scroll view measures it in place of the missing cells.</summary>
    public UISprite extent = null!;

    readonly List<SceneObject> cells = [];
    readonly List<int> shown = [];
    SceneObject? template;
    Action<SceneObject, int>? fill;
    int firstLine;

    public int Count { get; private set; }

    int Lines => (Count + maxPerLine - 1) / maxPerLine;

    /// <param name="fill">Names a cell and shows an entry in it.</param>
    /// <param name="toStart">Scrolls back to the first line.</param>
    public void Fill<T>(SceneObject template, IReadOnlyList<T> entries, Action<SceneObject, T> fill, bool toStart = true)
    {
        if (this.template != template) MakeCells(template);
        (Count, this.fill) = (entries.Count, (cell, index) => fill(cell, entries[index]));
        var height = Math.Max(Lines, 1) * cellHeight;
        extent.Owner.Scale = new(1, height, 1);
        extent.Owner.Position = new(0, (cellHeight - height) / 2, 0);
        // The cells of the last list would count as content.
        foreach (var cell in cells) cell.Active = false;
        if (toStart || height <= view.panel.clipRange.W) view.ResetPosition();
        else view.PullBack(atOnce: true);
        Refresh();
    }

    /// <summary>Fills the cells in sight again, after something that they show has changed.</summary>
    public void Refresh()
    {
        for (var i = 0; i < shown.Count; i++) shown[i] = -1;
        ShowLines(FirstLineInSight());
    }

    /// <summary>Scrolls so that an entry is in sight.</summary>
    public void Reveal(int index)
    {
        var hidden = Lines * cellHeight - view.panel.clipRange.W;
        if (hidden > 0) view.SetDragAmount(0, Math.Clamp(index / maxPerLine * cellHeight / hidden, 0, 1), updateScrollbars: true);
        ShowLines(FirstLineInSight());
    }

    protected override void Frame()
    {
        if (fill != null && FirstLineInSight() is var line && line != firstLine) ShowLines(line);
    }

    int FirstLineInSight()
    {
        var clip = view.panel.clipRange;
        var above = Owner.Position.Y + cellHeight / 2 - (clip.Y + clip.W / 2);
        // The view moves on after this frame's look at it: half a line to spare on either side.
        return Math.Max(0, (int)MathF.Floor(above / cellHeight - 0.5f));
    }

    void MakeCells(SceneObject template)
    {
        foreach (var cell in cells) cell.Destroy();
        cells.Clear();
        shown.Clear();
        (this.template, template.Active) = (template, false);
        var lines = (int)MathF.Ceiling(view.panel.clipRange.W / cellHeight) + 2;
        for (var i = 0; i < lines * maxPerLine; i++)
        {
            cells.Add(template.Copy(Owner));
            shown.Add(-1);
        }
    }

    void ShowLines(int line)
    {
        firstLine = line;
        for (var index = line * maxPerLine; index < line * maxPerLine + cells.Count; index++)
        {
            var slot = index % cells.Count;
            if (shown[slot] == index) continue;
            shown[slot] = index;
            // A cell that is reused under a resting finger goes on dragging, so it isn't switched off in between.
            cells[slot].Active = index < Count;
            if (index >= Count) continue;
            cells[slot].Position = new(index % maxPerLine * cellWidth, -(index / maxPerLine) * cellHeight, 0);
            fill!(cells[slot], index);
        }
    }
}
