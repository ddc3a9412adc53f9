namespace Veloria.Client;

/// <summary>Makes windows once a session, keeps them by name, opens and closes them.</summary>
public sealed partial class UIManager
{
    const int NewPlayerLevel = 10, WindowOpened = 204;

    static readonly string[] atlases =
    [
        "ItemAtlas", "ItemAtlas1", "ItemAtlas2", "SHeadAtlas", "SHeadAtlas1", "ClipSHeadAtlas", "ClipSHeadAtlas1", "UIAtlas",
        "LHeadAtlas", "LHeadAtlas1", "LHeadAtlas2", "ClipLHeadAtlas1", "ClipLHeadAtlas", "ClipLHeadAtlas2", "LittleTrueColor",
        "EquipAtlas", "EquipAtlas1", "DailyAtlas1", "DailyAtlas2", "SkillAtlas", "SkillAtlas1",
    ];

    public readonly Dictionary<string, UIBase> mUIDic = [];
    public readonly SceneObject mUIManagerObj = new("UIManager");

    /// <summary>The shared atlases by name, for cells whose picture a table names.</summary>
    public readonly Dictionary<string, UIAtlas> AtlasDic = [];

    /// <summary>What <see cref="CloseAllUI"/> leaves alone.</summary>
    public readonly string[] NoCloseUI = [UIName.LOADING_UI, UIName.PK_LOADING_UI, UIName.PVE_LOADING_UI];

    /// <summary>The back-stack; its last entry is the top. See <see cref="RecordUIManager"/>.</summary>
    public readonly List<RecordUIData> RecordUIList = [];

    /// <summary>Windows that were asked for and appear with the end of this frame.</summary>
    readonly HashSet<string> coming = [];

    Camera? camera;

    public UIManager()
    {
        foreach (var name in atlases)
            if (AssetStore.Find<UIAtlas>("UIAtlasPrefabs/" + name) is { } atlas) AtlasDic[name] = atlas;
    }

    public static UIManager Instance => Registry.Current.Get<UIManager>();

    /// <summary>The object below which all windows stand.</summary>
    public static SceneObject UIManagerObj => Instance.mUIManagerObj;

    /// <summary>The windows' camera; others may change its size.</summary>
    public Camera? UICamera => camera is { Alive: true } ? camera
        : camera = World.Current.Roots.SelectMany(static root => root.AllBelow<Camera>(inactive: true))
            .LastOrDefault(static found => found.Owner.Name == "UICamera");

    public UIBase? GetUIBase(string name) => mUIDic.GetValueOrDefault(name) is { Alive: true } window ? window : null;

    public bool isOpenWindow(string openname) => GetUIBase(openname) is { isOpen: true };

    public bool isNoCloseUI(string closename) => Array.IndexOf(NoCloseUI, closename) >= 0;

    /// <summary>Opens a window, or makes it first: then it shows with the end of the frame, unless it is closed before.</summary>
    public void OpenUI(string uiname, string path = "UI/")
    {
        ReportOpening(uiname);
        if (GetUIBase(uiname) is { } window)
        {
            coming.Remove(uiname);
            Open(window);
        }
        else if (AssetStore.Find<SceneObject>(path + uiname) is { } layout && coming.Add(uiname)) World.Current.Scheduler.Soon(() => AddUI(layout));
    }

    public void CloseUI(string uiname)
    {
        coming.Remove(uiname);
        if (GetUIBase(uiname) is { } window) Close(window);
    }

    public void CloseAllUI()
    {
        coming.RemoveWhere(name => !isNoCloseUI(name));
        // A copy, since a window that closes may lead to others being made.
        foreach (var (name, window) in mUIDic.ToArray())
            if (!isNoCloseUI(name) && window is { Alive: true, isOpen: true }) Close(window);
    }

    /// <summary>A window that was asked for has its layout.</summary>
    public void AddUI(SceneObject layout)
    {
        if (!coming.Remove(layout.Name)) return;
        if ((GetUIBase(layout.Name) ?? Make(layout)) is { } window) Open(window);
    }

    /// <summary>Makes a window ahead of its first opening and leaves it hidden.</summary>
    public void AddInitUI(SceneObject layout)
    {
        if (GetUIBase(layout.Name) == null) Make(layout)?.Owner.Active = false;
    }

    /// <summary>The window of a class, made hidden if need be.</summary>
    internal T Build<T>() where T : UIBase, new()
    {
        var name = WindowNameAttribute.Of(typeof(T));
        if (GetUIBase(name) is T known) return known;
        if (AssetStore.Find<SceneObject>("UI/" + name) is not { } layout || Make(layout) is not T made)
            throw new InvalidOperationException($"There is no layout {name} with a {typeof(T).Name} at its root.");
        made.Owner.Active = false;
        return made;
    }

    UIBase? Make(SceneObject layout)
    {
        var thing = layout.Copy(mUIManagerObj);
        if (thing.Get<UIBase>() is not { } window)
        {
            Log.WarnOnce($"The layout of {layout.Name} has no window class at its root.");
            thing.Destroy();
            return null;
        }
        mUIDic[layout.Name] = window;
        Guard(window, nameof(UIBase.InitUI), static window => window.InitUI());
        return window;
    }

    static void Open(UIBase window) => Guard(window, nameof(UIBase.OpenWindow), static window => window.OpenWindow());

    static void Close(UIBase window) => Guard(window, nameof(UIBase.CloseWindow), static window => window.CloseWindow());

    /// <summary>A window that fails doesn't take with it whoever opened it: its fault is logged once.</summary>
    static void Guard(UIBase window, string what, Action<UIBase> call)
    {
        try { call(window); }
        catch (Exception fault) { Log.Fault($"{window.Owner.Name}.{what}", fault); }
    }

    static void ReportOpening(string uiname)
    {
        if (GameClient.Instance.m_PlayerInfo is { level: <= NewPlayerLevel } && OpenUISend.TryGetValue(uiname, out var label))
            TcpSendBuf.Instance.SendCollectInfoRequest(WindowOpened, 0, label);
    }
}
