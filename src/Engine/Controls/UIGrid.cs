using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// Lays its children out in cells of one size, and makes, reuses and removes them. In culling mode (<see cref="AutoHideUnVisible"/>)
/// cells out of sight are taken off the grid; the tracked list then says which cells there are.
/// </summary>
public sealed partial class UIGrid : Component, IArranges
{
    public enum Arrangement { Horizontal, Vertical, HorizontalCenter, HorizontalToLeft, VerticalCenter }
    public enum ArrangementDir { TopToBottom, BottomToTop }

    /// <summary>A child of this name is decoration: never moved, never counted.</summary>
    const string Decoration = "display";

    public Arrangement arrangement;
    public ArrangementDir arrangementDir;

    /// <summary>Cells a line; 0 leaves every cell where it is.</summary>
    public int maxPerLine = 1;
    public float cellWidth = 200, cellHeight = 200;
    public bool repositionNow;
    public bool sorted;
    public bool hideInactive = true;

    /// <summary>Lines a page; pages lie side by side. Below 1 there is one endless page.</summary>
    public int maxPerColumn;
    public bool AutoHideUnVisible;
    public List<SceneObject> mChildren = [];

    readonly List<SceneObject> cells = [];

    protected internal override void FirstFrame() => Reposition();

    protected internal override void Frame()
    {
        if (!repositionNow) return;
        repositionNow = false;
        Reposition();
    }

    /// <summary>The width of one line of all its cells.</summary>
    public float width
    {
        get
        {
            var count = 0;
            foreach (var child in Owner.Children)
                if (child.Name != Decoration && (child.ActiveInScene || !hideInactive)) count++;
            return count * cellWidth;
        }
    }

    public void Reposition()
    {
        // Cells out of sight take no place yet: they get it when the grid is shown.
        if (!Owner.ActiveInScene) StartOver();
        cells.Clear();
        foreach (var child in AutoHideUnVisible ? mChildren : Owner.Children)
            if (child.Alive) cells.Add(child);
        if (sorted) SortByName(cells);
        if (arrangement == Arrangement.VerticalCenter)
        {
            var active = 0;
            foreach (var cell in cells)
                if (cell.Active) active++;
            if (active > 0) maxPerLine = active;
        }
        var index = 0;
        foreach (var cell in cells)
            if (cell.Name != Decoration && (AutoHideUnVisible || cell.ActiveInScene || !hideInactive)) PosChild(index++, cell);
    }

    /// <summary>By name as text, so that "10" stands before "9".</summary>
    internal static void SortByName(List<SceneObject> cells)
    {
        var ordered = cells.OrderBy(cell => cell.Name, StringComparer.Ordinal).ToArray();
        cells.Clear();
        cells.AddRange(ordered);
    }

    public void PosChild(int index, SceneObject cell)
    {
        if (maxPerLine != 0 && PlaceOf(index) is { } place) cell.Position = new(place, 0);
    }

    Vector2? PlaceOf(int index)
    {
        int line = maxPerLine, a = index % line, b = index / line, page = 0;
        if (line * maxPerColumn >= 1) page = index / (line * maxPerColumn);
        var row = maxPerColumn >= 1 ? b % maxPerColumn : b;
        var up = arrangementDir == ArrangementDir.BottomToTop ? 1 : -1;
        var half = (line - 1) * 0.5f;
        return arrangement switch
        {
            Arrangement.Horizontal => new((page * line + a) * cellWidth, row * up * cellHeight),
            Arrangement.Vertical => new(b * cellWidth, a * up * cellHeight),
            Arrangement.HorizontalCenter => new((page * line + a - half) * cellWidth, row * up * cellHeight),
            Arrangement.HorizontalToLeft => new((page * line + (line - 1 - a)) * cellWidth, row * up * cellHeight),
            Arrangement.VerticalCenter => new(row * cellWidth, (page * line + a - half) * up * cellHeight),
            _ => null,
        };
    }

    /// <summary>Takes cells outside the panel's clip rectangle off the grid and brings those inside back.</summary>
    public void UpdateVisibleGameObject(UIPanel panel)
    {
        if (maxPerLine < 1) return;
        for (var i = 0; i < mChildren.Count; i++)
        {
            var cell = mChildren[i];
            if (!cell.Alive) continue;
            var place = PlaceOf(i) ?? default;
            float x = place.X + Owner.Position.X, y = place.Y + Owner.Position.Y;
            if (panel.IsVisibleLocal(new(x + cellWidth, y - cellHeight, 0), new(x + cellWidth, y, 0), new(x, y - cellHeight, 0), new(x, y, 0)))
            {
                cell.SetParent(Owner, keepWorld: false);
                UIPanel.HideWidgets(cell, false);
            }
            else
            {
                if (cell.ActiveInScene) UIPanel.HideWidgets(cell, true);
                cell.SetParent(null, keepWorld: false);
            }
        }
    }

    public void ClearChildrenList() => mChildren.Clear();

    public void AddChildredList(SceneObject cell)
    {
        if (!isInChildren(cell)) mChildren.Add(cell);
    }

    public bool isInChildren(SceneObject cell) => mChildren.Contains(cell);
}
