namespace Veloria.Engine;

/// <summary>On a list cell that is no button, or belongs to another list: a finger that presses it pulls the scroll view.</summary>
public sealed class UIDragPanelContents : Component, IWheelTarget
{
    /// <summary>The view that scrolls; found above the object when none is given.</summary>
    public UIDraggablePanel? draggablePanel;

    /// <summary>Looks the view up anew, for a cell that came to another list.</summary>
    public void FindDraggablePanel() => draggablePanel = Owner.GetAbove<UIDraggablePanel>();

    public void OnPress(bool down)
    {
        if (!down || !Enabled) return;
        if (draggablePanel is not { Alive: true }) FindDraggablePanel();
        if (draggablePanel != null) World.Service<PointerEvents>().Pull(draggablePanel);
    }

    public bool Wheel(float notches) => draggablePanel is { Alive: true, Enabled: true } && draggablePanel.Wheel(notches);
}
