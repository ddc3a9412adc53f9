namespace Veloria.Engine;

/// <summary>The alpha of an object: that of its widget or, on a group, that of every widget below.</summary>
static class Opacity
{
    public static float Of(SceneObject thing) => (thing.Get<Widget>() ?? thing.GetBelow<Widget>())?.alpha ?? 1;

    /// <param name="thing">The widget's object or a group.</param>
    /// <param name="alpha">Set, not multiplied: cells come in with alpha 0 and fade in with their group.</param>
    /// <param name="widgets">Room to gather the widgets anew each time, since groups change.</param>
    public static void Set(SceneObject thing, float alpha, List<Widget> widgets)
    {
        if (thing.Get<Widget>() is { } own)
        {
            own.alpha = alpha;
            return;
        }
        widgets.Clear();
        thing.AllBelow(widgets);
        foreach (var widget in widgets) widget.alpha = alpha;
    }
}
