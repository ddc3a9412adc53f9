namespace Veloria.Client;

/// <summary>A window to come back to, with what accompanied it.</summary>
public sealed class RecordUIData
{
    public bool needRecord = true;
    public UIBase uiBase = null!;

    /// <summary>The side button bar served the window.</summary>
    public bool needSlideUI;

    /// <summary>The home screen's buttons stay hidden.</summary>
    public bool isNeedCloseMainBtnUI;
    public bool isFromRolList;
    public bool hasChild;

    /// <summary>Runs before the window opens again: its <see cref="UIBase.Remember"/>.</summary>
    public Action? agent;

    /// <summary>Runs when the window is open again: its <see cref="UIBase.RememberChoice"/>.</summary>
    public Action? afterwards;

    /// <summary>The window that lay over it.</summary>
    public RecordUIData? child;
}

/// <summary>The way back: who hands over to another window records itself, who closes asks what lies beneath.</summary>
public static class RecordUIManager
{
    static List<RecordUIData> Stack => UIManager.Instance.RecordUIList;

    public static void StartRecordUI(RecordUIData? data)
    {
        if (data is { needRecord: true }) AddRecord(data);
    }

    /// <summary>Puts a window on top. It takes the place of its own older entry; hero list and bag take each other's.</summary>
    public static void AddRecord(RecordUIData rcd)
    {
        var stack = Stack;
        if (stack.Count > 0 && Replaces(NameOf(rcd), NameOf(stack[^1]))) stack[^1] = rcd;
        else stack.Add(rcd);

        static bool Replaces(string name, string top) => name == top || IsList(name) && IsList(top);
        static bool IsList(string name) => name is UIName.ROLE_LIST_UI or UIName.BAG_UI;
    }

    /// <param name="self">The window that is closing.</param>
    public static void OpenRecord(string self)
    {
        var stack = Stack;
        while (stack.Count > 0 && (NameOf(stack[^1]) == self || stack[^1].uiBase.EventIsOver)) stack.RemoveAt(stack.Count - 1);
        if (stack.Count == 0) return;
        var entry = stack[^1];
        // It had nothing left to show, and has led further back.
        if (!Reopen(entry)) return;
        if (entry is { hasChild: true, child: { uiBase.EventIsOver: false } child }) Reopen(child);
        var windows = UIManager.Instance;
        if (entry.needSlideUI)
        {
            SlideBtnUI.Instance.SourcUIOBJ = entry.uiBase;
            windows.OpenUI(UIName.SLIDE_BTN_UI);
        }
        if (entry.isNeedCloseMainBtnUI) windows.CloseUI(UIName.MAIN_BTN_UI);
        // Removes this entry instead of the top one, since the window that has just opened may have recorded another.
        stack.Remove(entry);
    }

    static bool Reopen(RecordUIData entry)
    {
        var window = entry.uiBase;
        window.ComesBack = true;
        try
        {
            entry.agent?.Invoke();
            UIManager.Instance.OpenUI(NameOf(entry));
            if (window is { isOpen: false } or { mPlayClosdeAnim: true }) return false;
            entry.afterwards?.Invoke();
            return true;
        }
        finally
        {
            window.ComesBack = false;
        }
    }

    /// <summary>Starts anew from the home screen.</summary>
    public static void ClearAll()
    {
        Stack.Clear();
        GameClient.Instance.ForgetDropStage();
        RoleInfoUI.Existing?.CurrentPage = TagPage.Detail;
        UIManager.Instance.GetUIBase(UIName.MAIN_BTN_UI)?.Record(false);
    }

    /// <summary>Starts anew from the campaign map.</summary>
    public static void ClearToMap()
    {
        ClearAll();
        DungeonMapUI.Existing?.NeedSlideUI = true;
        UIManager.Instance.GetUIBase(UIName.DUNGEON_MAP_UI)?.Record(false);
    }

    static string NameOf(RecordUIData entry) => entry.uiBase.Owner.Name;
}
