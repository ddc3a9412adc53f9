using System.Numerics;

namespace Veloria.Engine;

/// <summary>On a list cell: hands presses and drags to the scroll view, so that the list can be pulled by its cells.</summary>
public sealed class UIDragPanelContents : Component, IWheelTarget
{
    /// <summary>The view that scrolls; found above the object when none is given.</summary>
    public UIDraggablePanel? draggablePanel;

    bool pressed;

    /// <summary>Looks the view up anew, for a cell that came to another list.</summary>
    public void FindDraggablePanel() => draggablePanel = Owner.GetAbove<UIDraggablePanel>();

    public void OnPress(bool down)
    {
        if (down)
        {
            if (!Enabled) return;
            if (draggablePanel is not { Alive: true }) FindDraggablePanel();
        }
        else if (!pressed) return;
        pressed = down;
        draggablePanel?.OnPress(down);
    }

    public void OnDrag(Vector2 by)
    {
        if (pressed) draggablePanel?.OnDrag(by);
    }

    public bool Wheel(float notches) => draggablePanel is { Alive: true, Enabled: true } && draggablePanel.Wheel(notches);

    // A cell that goes away under the finger lets go of the list.
    protected internal override void SwitchedOff() => OnPress(false);
}
