namespace Veloria.Client;

/// <summary>
/// The loading screen between the home screen, fights and the login. It unloads the assets that only the last place needed.
/// </summary>
public sealed class LoadingUI : UIBase<LoadingUI>
{
    const int StepsToClose = 10;

    /// <summary>Layouts, atlases and clips are small, and wanted at once everywhere: they stay.</summary>
    static readonly string[] largeAssets = ["Map/", "Main/", "Pictures/", "Role/", "RoleUI/", "RolePNG/", "Spirit/", "Effect/", "Music/"];

    /// <summary>Pictures, of which one shows.</summary>
    public SceneObject[] LoadingObj = [];

    /// <summary>Fixed steps that the screen stays once it may go.</summary>
    int SetCloseNum = StepsToClose;

    bool bClose;
    int closeNum;

    /// <summary>Without a window no pictures fill the memory, and a collection would only hold up the other games of a test.</summary>
    static bool IsDrawn => World.Current.ExistingService<IImagePainter>() != null;

    public override void OpenWindow()
    {
        base.OpenWindow();
        bClose = false;
        closeNum = 0;
        DownloadManager.Existing?.clearRes();
        UnloadUnused();
        if (LoadingObj.Length == 0) return;
        var shown = World.Looks.Range(0, LoadingObj.Length);
        for (var i = 0; i < LoadingObj.Length; i++) LoadingObj[i].Active = i == shown;
    }

    void UnloadUnused()
    {
        if (World.ExistingService<AssetStore>() is not { } assets) return;
        foreach (var kind in largeAssets) assets.Release(kind);
        if (IsDrawn) GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    public override void CloseWindow()
    {
        // Only now nothing refers to the assets of the last place any more, and the loading screen hides the pause of the collection.
        if (isOpen && !bClose) FreeMemory();
        bClose = true;
    }

    /// <summary>
    /// Closed windows stay, but not the pieces of their widgets. Only a collection that moves what is left returns the room
    /// between to the system: a third of the heap after long play.
    /// </summary>
    static void FreeMemory()
    {
        EffectCopies.Clear();
        foreach (var widget in UIManager.UIManagerObj.AllBelow<Widget>(inactive: true)) widget.FreeHiddenPieces();
        if (IsDrawn) GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }

    protected override void FixedStep()
    {
        if (!bClose || ++closeNum <= SetCloseNum) return;
        bClose = false;
        closeNum = 0;
        SetCloseNum = StepsToClose;
        base.CloseWindow();
    }
}
