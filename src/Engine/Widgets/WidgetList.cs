namespace Veloria.Engine;

/// <summary>All widgets that may be seen; brings them up to date when a frame settles.</summary>
sealed class WidgetList
{
    readonly List<Widget> widgets = [];

    public WidgetList() => World.Current.Settle += Settle;

    /// <summary>Grows when something changed that many widgets may depend on: a clip rectangle, an atlas.</summary>
    public int Surroundings { get; set; }

    public void Add(Widget widget)
    {
        if (widget.ListIndex >= 0) return;
        widget.ListIndex = widgets.Count;
        widgets.Add(widget);
    }

    public void Remove(Widget widget)
    {
        if (widget.ListIndex < 0) return;
        var last = widgets[^1];
        widgets[widget.ListIndex] = last;
        last.ListIndex = widget.ListIndex;
        widget.ListIndex = -1;
        widgets.RemoveAt(widgets.Count - 1);
    }

    void Settle()
    {
        for (var i = 0; i < widgets.Count; i++)
            if (!widgets[i].Stands(Surroundings))
                World.Guard(widgets[i], nameof(Widget.OnFill), static c => ((Widget)c).Settle(c.World.Service<WidgetList>().Surroundings));
    }
}
