using System.Numerics;

namespace Veloria.Engine;

/// <summary>Lays itself out when told to.</summary>
public interface IArranges
{
    void Reposition();
}

/// <summary>Lays its children out in rows and columns that fit the widgets inside them.</summary>
public sealed class UITable : Component, IArranges
{
    /// <summary>Cells a row; below 1 all stand in one row.</summary>
    public int columns;

    /// <summary>Room on each side of each cell.</summary>
    public Vector2 padding;
    public bool sorted;
    public bool hideInactive = true;
    public bool repositionNow;
    public bool keepWithinPanel;
    public UIPanel? mPanel;

    /// <summary>Height of the complete rows of the last layout.</summary>
    [Fresh] public float yOffset;

    readonly List<SceneObject> cells = [];

    protected internal override void FirstFrame()
    {
        if (keepWithinPanel) mPanel = Owner.GetAbove<UIPanel>();
    }

    protected internal override void AfterFrame()
    {
        if (!repositionNow) return;
        repositionNow = false;
        Reposition();
    }

    public float GetOffsetY() => yOffset;

    public void Reposition()
    {
        foreach (var line in Owner.AllBelow<FitLine>()) line.Fit();
        cells.Clear();
        foreach (var child in Owner.Children)
            if (child.ActiveInScene || !hideInactive) cells.Add(child);
        if (sorted) UIGrid.SortByName(cells);
        if (cells.Count > 0) RepositionVariableSize(cells);
        mPanel?.KeepInside(Owner);
    }

    public void RepositionVariableSize(List<SceneObject> children)
    {
        yOffset = 0;
        var perRow = columns > 0 ? columns : children.Count;
        var bounds = new Bounds[children.Count];
        // Columns and rows start as empty boxes at the origin, which they always hold.
        var widths = new Bounds[perRow];
        var heights = new Bounds[(children.Count + perRow - 1) / perRow];
        for (var i = 0; i < children.Count; i++)
        {
            var inner = Bounds.OfWidgets(children[i]);
            bounds[i] = new(inner.Min * children[i].Scale, inner.Max * children[i].Scale);
            widths[i % perRow] = widths[i % perRow].With(bounds[i]);
            heights[i / perRow] = heights[i / perRow].With(bounds[i]);
        }
        var x = 0f;
        for (var i = 0; i < children.Count; i++)
        {
            var cell = bounds[i];
            var column = widths[i % perRow];
            var row = heights[i / perRow];
            var middle = (cell.Size.Y - row.Size.Y) / 2;
            children[i].Position = new(x - column.Min.X + padding.X, -yOffset - cell.Max.Y + middle - padding.Y, children[i].Position.Z);
            x += column.Size.X + 2 * padding.X;
            if (columns < 1 || (i + 1) % columns != 0) continue;
            x = 0;
            yOffset += row.Size.Y + 2 * padding.Y;
        }
    }

    /// <summary>Always a new copy, which is never parked.</summary>
    public SceneObject AddChildFromTemplate(SceneObject template, string? sname = null) => Add(template.Copy(), sname);

    public SceneObject AddChildFromTemplatePool(SceneObject template, string? sname = null)
    {
        var cell = Add(GameObjPool.Take(template), sname);
        cell.Get<UIDragPanelContents>()?.FindDraggablePanel();
        return cell;
    }

    SceneObject Add(SceneObject cell, string? name)
    {
        cell.Active = true;
        if (!string.IsNullOrEmpty(name)) cell.Name = name;
        cell.SetParent(Owner, keepWorld: false);
        return cell;
    }

    /// <summary>Removes the cells that are switched on.</summary>
    public void ClearActivedChild(bool setPool = false)
    {
        foreach (var cell in Owner.Children.Where(cell => cell.Active).ToArray())
            if (!setPool || !UIGrid.Park(cell)) cell.Destroy();
    }
}
