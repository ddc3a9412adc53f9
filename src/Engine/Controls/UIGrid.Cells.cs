namespace Veloria.Engine;

// Making and removing cells.
partial class UIGrid
{
    /// <param name="template">What the cell is a copy of.</param>
    /// <param name="sname">The cell's name; a cell that has it already is given back as it is.</param>
    /// <param name="forcecreate">Makes a new cell even if the name is taken.</param>
    /// <param name="isAlpha">Starts invisible, to be faded in.</param>
    /// <param name="getPool">Takes a parked cell if there is one; it still shows what it showed last.</param>
    public SceneObject AddChildFromTemplate(SceneObject template, string? sname = null, bool forcecreate = false, bool isAlpha = false,
        bool getPool = false)
    {
        if (!forcecreate && sname != null)
        {
            if (Owner.Child(sname) is { } child) return child;
            if (AutoHideUnVisible && Tracked(sname) is { } tracked)
            {
                UIPanel.HideWidgets(tracked, false);
                return tracked;
            }
        }
        var cell = getPool ? GameObjPool.Take(template) : template.Copy();
        cell.Active = true;
        if (!string.IsNullOrEmpty(sname)) cell.Name = sname;
        if (isAlpha)
            foreach (var widget in cell.AllBelow<Widget>()) widget.alpha = 0;
        cell.SetParent(Owner, keepWorld: false);
        if (AutoHideUnVisible) mChildren.Add(cell);
        return cell;
    }

    public SceneObject AddChildFromTemplatePool(SceneObject template, string? sname = null)
    {
        var cell = AddChildFromTemplate(template, sname, forcecreate: true, getPool: true);
        cell.Get<UIDragPanelContents>()?.FindDraggablePanel();
        return cell;
    }

    /// <summary>Removes all cells, or only those that are switched on.</summary>
    public void ClearActivedChild(bool bActive = true, bool setPool = false)
    {
        foreach (var cell in Present(!bActive))
            if (!setPool || !Park(cell)) cell.Destroy();
        mChildren.Clear();
    }

    /// <summary>Removes the cells that are switched on; they are gone when this returns.</summary>
    public void ClearActivedChildImmediate(bool setPool = false)
    {
        foreach (var cell in Present(inactive: false))
            if (!setPool || !Park(cell)) cell.DestroyNow();
        mChildren.Clear();
    }

    public bool DelChildrenWithName(string sname, bool setPool = false)
    {
        var cell = Owner.Child(sname) ?? (AutoHideUnVisible ? Tracked(sname) : null);
        if (cell == null) return false;
        mChildren.Remove(cell);
        if (!setPool || !Park(cell)) cell.Destroy();
        return true;
    }

    SceneObject? Tracked(string name) => mChildren.Find(cell => cell.Alive && cell.Name == name);

    SceneObject[] Present(bool inactive) =>
        AutoHideUnVisible ? [.. mChildren.Where(cell => cell.Alive)] : [.. Owner.Children.Where(cell => inactive || cell.Active)];

    internal static bool Park(SceneObject cell) => GameObjPool.Instance?.addDestoryObj(cell) == true;
}
