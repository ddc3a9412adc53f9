namespace Veloria.Engine;

/// <summary>One handler for clicks on an object. What counts as a click counts as a press of the button beside it, too.</summary>
public sealed class ClickListener : Component
{
    /// <summary>Gets the clicked object. A copy of the object starts without one.</summary>
    [Fresh] public Action<SceneObject>? clicked;

    /// <summary>The listener of an object, made on first use.</summary>
    public static ClickListener Of(SceneObject target) => target.GetOrAdd<ClickListener>();
}
