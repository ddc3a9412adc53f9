namespace Veloria.Client;

/// <summary>Leads from the first frame to the login window, and keeps what the program was started with.</summary>
public sealed partial class InitGame : Component
{
    const int UsualFrames = 45;
    const string KeptVersion = "Version";

    /// <summary>How loud the music is behind the login window.</summary>
    public const float TitleVolume = 0.7f;

    public StartSettings Settings = new();

    /// <summary>Shown until the login window opens.</summary>
    public SceneObject? startPrefabs;

    SceneObject? startObj;
    bool open;
    float height;

    /// <summary>The InitGame of the current world; null in scenes that are built without one, as in tests.</summary>
    public static InitGame? Instance => World.Current.ExistingService<InitGame>();

    public string LoginUrl => Settings.LoginUrl;
    public int Version => Settings.Version;
    public PlatformType platformType => Settings.platformType;

    /// <summary>
    /// Frames a second at most. Messages come one a frame, and assets too, so while some wait, or the player waits for them,
    /// there is no limit: 0.
    /// </summary>
    public int FrameCap => TcpConnect.Instance.HasMore || DownloadManager.Instance.Open > 0 && Waiting ? 0 : UsualFrames;

    bool Waiting => !open || UIManager.Instance.NoCloseUI.Any(UIManager.Instance.isOpenWindow);

    AssetStore Assets => World.ExistingService<AssetStore>()
        ?? throw new InvalidOperationException("The world has no AssetStore; see ClientWidgets.Provide.");

    protected override void Created()
    {
        World.SetService(this);
        Assets.Provide("Table/", Assets.Read);
        Assets.Provide(LoadData.KeyPicture, Assets.Read);
        var client = GameClient.Instance;
        World.Random.Seed((int)client.Clock.GetTimestamp());
        World.Time.Scale = 1;
        TcpConnect.Instance.Received = TcpReceiveBuf.Instance.AnalyzeProtocol;
        client.Platform = platformType;
        client.IsMob = World.ExistingService<IPlatform>() != null;
        client.loadEditor = Settings.isLoadEditor;
        client.IsPlayMoney = Settings.IsOwnServer;
        client.ServiceContact = Settings.ServiceContact;
        client.OfficialAccount = Settings.OfficialAccount;
        if (World.ExistingService<Engine.Settings>() is { } kept) Recall(kept);
    }

    void Recall(Engine.Settings kept)
    {
        if (kept.GetInt(KeptVersion, int.MinValue) < Version)
        {
            // Files that were downloaded for an older program version are older than the built content of this one.
            if (World.ExistingService<UserFiles>() is { } files && files.Exists("update.txt")) files.Delete("update.txt");
            kept.Set(KeptVersion, Version);
        }
        var audio = GameClient.Instance.Audio = kept.GetInt(GameClient.KeptAudio, 1);
        kept.Set(GameClient.KeptAudio, audio);
        if (World.ExistingService<ISoundDevice>() is { } sound) sound.Volume = audio;
        kept.Flush();
    }

    protected override void FirstFrame() => Begin();

    protected override void Frame()
    {
        // The windows' height changes with the shape of the program's window.
        if (height == Global.UIscreenHeight) return;
        height = Global.UIscreenHeight;
        UIManager.Instance.UICamera?.OrthoSize = height / 2;
    }

    void LoadTable()
    {
        var list = new LoadList();
        MusicManager.Instance.addDownloadInfo(list);
        // The key comes first: the tables can't be unscrambled without it.
        list.Add(LoadData.KeyPicture, new() { DownLoadPath = LoadData.KeyPicture, callback = key => LoadData.Instance.XorKey = (byte[])key });
        foreach (var table in LoadData.Instance.mDownloadList)
            list.Add("Table/" + table, new() { DownLoadPath = "Table/" + table, callback = file => Load(table, (byte[])file) });
        UIManager.Instance.addDownloadInfo(list);
        DownloadManager.Instance.StartDownload(list, Opening);
    }

    // LoadTable unscrambles the bytes in place, so it gets a copy of the shared asset.
    static void Load(string table, byte[] file) => LoadData.Instance.LoadTable(table, [.. file]);

    void Opening()
    {
        MusicManager.Instance.PlayMusic(MusicType.Misic_Login, false);
        MusicManager.Instance.SetVolume(TitleVolume);
        if (GameClient.Instance.qelModule is { } bridge) JoinLogin(bridge);
        StartGame();
        Assets.Unload("Table/");
    }

    /// <summary>Replaces the start screen by the login window, or by the fight of a test scene.</summary>
    public void StartGame()
    {
        if (ActorManager.Instance is { } testScene) testScene.Begin();
        else UIManager.Instance.OpenUI(UIName.LOGIN_UI);
        startObj?.Destroy();
        open = true;
    }
}
