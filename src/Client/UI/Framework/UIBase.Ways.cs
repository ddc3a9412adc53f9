namespace Veloria.Client;

// From window to window.
partial class UIBase
{
    public string Name => Owner.Name;

    public void CloseSelf() => UIManager.Instance.CloseUI(Name);

    /// <summary>What a close button does: back to the window that led here.</summary>
    public void CloseAndBack()
    {
        CloseSelf();
        RecordUIManager.OpenRecord(Name);
    }

    /// <summary>
    /// Closes a box and returns its callback, which is cleared first: a second tap calls nothing, and the box stays closed even if the
    /// callback fails.
    /// </summary>
    protected T? CloseAnswered<T>(ref T? callback) where T : Delegate
    {
        var waiting = callback;
        callback = null;
        CloseWindow();
        return waiting;
    }

    /// <summary>Makes room for another window, which leads back here when it closes.</summary>
    public void GoTo(string window, string path = "UI/")
    {
        Record(false);
        UIManager.Instance.OpenUI(window, path);
        CloseSelf();
    }

    /// <summary>The same, but closing first: the window takes the shortcut bar with it, and the next may want it.</summary>
    public void CloseAndGoTo(string window)
    {
        Record(false);
        CloseSelf();
        UIManager.Instance.OpenUI(window);
    }

    /// <summary>Puts the window on the back-stack. Overrides of <see cref="Record"/> say what comes back with it.</summary>
    /// <param name="child">The window that lies over this one and shall come back with it.</param>
    /// <param name="slide">The side button bar served the window.</param>
    protected internal void RecordSelf(UIBase? child = null, bool slide = false, bool hideHomeButtons = false)
    {
        recordData = new()
        {
            uiBase = this, agent = Remember(), afterwards = RememberChoice(), needSlideUI = slide, isNeedCloseMainBtnUI = hideHomeButtons,
            hasChild = child != null,
            child = child == null ? null : new() { uiBase = child, agent = child.Remember(), afterwards = child.RememberChoice() },
        };
        RecordUIManager.StartRecordUI(recordData);
    }
}
