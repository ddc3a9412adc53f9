using System.Collections;

namespace Veloria.Client;

/// <summary>Shows what can be read on a page of the web.</summary>
public sealed class WebView : Component
{
    const int NoAnswer = 118;

    [FromLayout] UILabel words = null!;
    [FromLayout] UIDraggablePanel dragPanel = null!;

    /// <summary>Counts the requested pages, so that a slow one doesn't replace the page requested after it.</summary>
    int wish;

    public void Load(string address)
    {
        Owner.Active = true;
        Show(Dialogs.Text(Texts.OneMoment));
        StartRoutine(Fetch(address, ++wish));
    }

    IEnumerator Fetch(string address, int own)
    {
        var page = Pages.Fetch(address);
        yield return Wait.For(page);
        if (own == wish) Show(page.Result is { } found ? Pages.TextOf(found) : Dialogs.Text(NoAnswer));
    }

    void Show(string text)
    {
        words.text = text;
        dragPanel.ResetPosition();
    }

    public void Hide()
    {
        wish++;
        Owner.Active = false;
    }
}
