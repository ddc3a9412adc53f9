namespace Veloria.Client;

/// <summary>
/// A window. Its layout carries it at the root; it is made once a session, set up by <see cref="InitUI"/>, then shown
/// and hidden. Windows derive from <see cref="UIBase{TSelf}"/>.
/// </summary>
public abstract partial class UIBase : Component, ITouchGate
{
    protected static GameClient Client => GameClient.Instance;

    /// <summary>The closing clip plays before the window hides.</summary>
    [FromLayout] bool mNeedCloseAnim;

    Animation? mWindowAnim;

    /// <summary>The closing clip is running; the window hides when it is over.</summary>
    [Fresh] public bool mPlayClosdeAnim;

    /// <summary>The last entry that the window made for the back-stack.</summary>
    RecordUIData? recordData;

    /// <summary>Who opened this window, if the opener wants to be found.</summary>
    [Fresh] public UIBase? parentUI;

    /// <summary>A closing window takes no touches, or a second tap would repeat what the first has done.</summary>
    bool ITouchGate.TakesTouches => !mPlayClosdeAnim;

    /// <summary>Stays true until the closing clip is over.</summary>
    public bool isOpen => Owner.ActiveInScene;

    /// <summary>A way back is opening the window: lists and pages stay as the player left them.</summary>
    public bool ComesBack { get; internal set; }

    /// <summary>The event that the window belongs to is over: no way leads back here.</summary>
    public virtual bool EventIsOver => false;

    /// <summary>Brings back what the window showed, before the back-stack opens it again.</summary>
    public virtual void AgentFunc() { }

    /// <summary>What brings it back. A window that others open for many things remembers here which of them it shows.</summary>
    public virtual Action Remember() => AgentFunc;

    /// <summary>The tabs of a window that opens on its first page, but comes back on the one that was left.</summary>
    protected virtual RadioButtonGroup? PageTabs => null;

    /// <summary>What brings back a page or a choice that opening clears, once the window is open: its tab is pressed, if that is still there.</summary>
    public virtual Action? RememberChoice()
    {
        if (PageTabs is not { selectIndex: > 0 and var page } tabs) return null;
        var tab = tabs.radioButtonGroup[page].Owner;
        return () => { if (tab.ActiveInScene) OnGetPressMessageOver(tab); };
    }

    /// <summary>Once, when the window has been made: hides templates, finds what it needs. It is not open yet.</summary>
    public virtual void InitUI()
    {
        CheckLabel();
        mWindowAnim = Get<Animation>();
        var patch = "Table/" + Name;
        if (Client.DownloadList.TryGetValue(patch, out var update) && DownloadManager.Existing is { } loader)
            loader.StartDownload(new() { [patch] = new() { DownLoadPath = loader.ResDownloadAddress + update.resSaveDst, callback = CheckUIUpdate } });
    }

    /// <summary>Applies an updated patch of the layout.</summary>
    public void CheckUIUpdate(object patch)
    {
        if (patch is string text) CheckUIUpdateInfo.Instance.CheckUIUpIf(Owner, text);
    }

    public virtual void OpenWindow()
    {
        Owner.Active = true;
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_OpenWindow, Name);
        if (mPlayClosdeAnim)
        {
            mPlayClosdeAnim = false;
            mWindowAnim?.Stop("window_close");
        }
        mWindowAnim?.Play("window_open");
    }

    public virtual void CloseWindow()
    {
        if (mPlayClosdeAnim) return;
        if (mNeedCloseAnim && Owner.ActiveInScene && mWindowAnim?.Play("window_close") == true) mPlayClosdeAnim = true;
        else Hide();
    }

    protected override void AfterFrame()
    {
        if (mPlayClosdeAnim && mWindowAnim?.IsPlaying("window_close") != true) Hide();
    }

    void Hide()
    {
        mPlayClosdeAnim = false;
        Owner.Active = false;
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_CloseWindow, Name);
    }

    /// <summary>Tells the guides that the window now shows all it has: the last step of opening, for windows that guides wait for.</summary>
    protected void ReportOpened() => GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_OpenWindowOver, Name);

    /// <summary>What the player owns, or the VIP level, has changed while the window is open: the diamond shop may lie over it.</summary>
    public virtual void SetPlayerInfo() { }

    /// <summary>Puts the window on the back-stack before another takes its place.</summary>
    /// <param name="childState">The window that lies over this one comes back with it.</param>
    public virtual void Record(bool childState) => RecordSelf();

    /// <summary>A button was released. The windows' buttons are told apart by their names.</summary>
    public virtual void OnGetPressMessageOver(SceneObject pressed) { }

    /// <summary>A button went down.</summary>
    public virtual void OnGetChildrenMessage(SceneObject pressed) { }

    /// <summary>A button that reports holding is down, told every frame.</summary>
    public virtual void OnGetPressMessage(SceneObject pressed) { }
}
