namespace Veloria.Client;

/// <summary>Keeps the scroll view beside it as wide as the screen, for a map that runs from edge to edge.</summary>
public sealed class FullScreenView : Component
{
    float shown;

    /// <summary>Scrolls to the right of the layout's middle, as far as the map goes.</summary>
    public void ScrollTo(float x)
    {
        Fit();
        var view = Get<UIDraggablePanel>()!;
        view.StopSpring();
        view.MoveBy(new(-x - Owner.Position.X, 0, 0));
        view.PullBack();
    }

    /// <summary>Shows the map's left end.</summary>
    public void ScrollToStart()
    {
        Fit();
        Get<UIDraggablePanel>()!.ResetPosition();
    }

    protected override void SwitchedOn() => Fit();

    protected override void Frame() => Fit();

    void Fit()
    {
        var width = World.Service<WindowSpace>().Size.X;
        if (width == shown || Get<UIPanel>() is not { } panel) return;
        panel.clipRange = panel.clipRange with { Z = shown = width };
    }
}
