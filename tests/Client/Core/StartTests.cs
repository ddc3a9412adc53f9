using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Protocol;
using Veloria.Tables;

namespace Veloria.Tests.Client.Core;

/// <summary>From the first frame to the login window, and what the machine remembers between two starts.</summary>
public sealed class StartTests : CoreTest
{
    readonly TempFolder folder;
    readonly List<string> music = [];
    readonly UserFiles files;
    readonly Settings kept;

    public StartTests() : this(new()) { }

    StartTests(TempFolder folder) : base(folder.Path)
    {
        this.folder = folder;
        files = new(Path.Combine(folder.Path, "player"));
        World.SetService(files);
        World.SetService(kept = new(files));
        Assets.Provide("Music/", path =>
        {
            music.Add(path);
            return new SoundClip(path["Music/".Length..], ".ogg", () => null);
        });
    }

    public override void Dispose()
    {
        base.Dispose();
        folder.Dispose();
    }

    static InitGame Start(StartSettings? settings = null) => StartScene.Make(settings ?? new());

    [Fact]
    public void The_start_loads_music_then_the_key_then_tables_and_opens_the_login()
    {
        LogWatch.Allow("Table/", "Music/");
        var texts = "id\ttext\n143\tLost\n"u8.ToArray();
        Scrambler.Apply(texts, "picture"u8);
        var built = new UserFiles(folder.Path);
        built.Write("Table/fontinfoTable", texts);
        built.Write(LoadData.KeyPicture, "picture"u8);
        var start = Start();
        start.startPrefabs = SceneObject.Template("Curtain");
        Run(1);
        Assert.Equal(0, start.FrameCap);
        Assert.Contains(World.Roots, root => root.Name == "Curtain");

        for (var frames = 0; frames < 400 && !UIManager.Instance.isOpenWindow("LoginUI"); frames++) Run(1);

        Assert.True(UIManager.Instance.isOpenWindow("LoginUI"));
        Assert.DoesNotContain(World.Roots, root => root.Name == "Curtain");
        Assert.Equal("Lost", FontInfoTable.Instance.getFont(143));
        Assert.Equal(["Music/Login", "Music/Win", "Music/Fail", "Music/PVPLoading", "Music/WorldBoss", "Music/Tower"], music);
        Assert.Equal(45, start.FrameCap);
        Assert.Equal(MusicType.Misic_Login, MusicManager.Instance.mPlayType);
    }

    [Fact]
    public void Fights_run_to_the_right_of_their_camera_and_windows_follow_the_programs_shape()
    {
        Start();
        var main = World.Roots.Select(root => root.FindDeep("MainCamera")).First(found => found != null)!.Get<Camera>()!;
        Assert.True(main.FromScreen(new(1, 0), 1).Z > 500 && main.Owner.Forward.X < -0.99f);

        World.Service<WindowSpace>().Resize(800, 600);
        Run(1);
        Assert.Equal((384f, 768f, 1440f), (UIManager.Instance.UICamera!.OrthoSize, Global.UIscreenHeight, Global.screenWidth));
    }

    [Theory]
    [InlineData(null, false)]
    [InlineData(4, false)]
    [InlineData(5, true)]
    [InlineData(6, true)]
    public void Newer_program_version_deletes_the_list_of_downloaded_updates(int? last, bool stays)
    {
        files.Write("update.txt", "rows"u8);
        if (last is { } version) kept.Set("Version", version);
        Start(new() { Version = 5 });
        Assert.Equal((stays, Math.Max(last ?? 0, 5)), (files.Exists("update.txt"), kept.GetInt("Version")));
    }

    [Fact]
    public void Message_from_the_server_reaches_its_handler_after_the_start()
    {
        Start();
        var pong = Program.SetInfo(new PBPingResponse { system_time = 1_800_000_000_000 });
        Connect().Send(Frame.Write(FrameDirection.ToClient, new() { cmd = 20011, content = pong }));
        Run(1);
        Assert.Equal(1_800_000_000_000, Client.GetSynNowTime());
    }

    [Fact]
    public void Sound_stays_off_once_it_was_switched_off()
    {
        var device = new SoundRecorder();
        World.SetService<ISoundDevice>(device);
        kept.Set("AudioSetting", 0);
        Start();
        Assert.Equal((0, 0f), (Client.Audio, device.Volume));
    }

    [Fact]
    public void A_players_settings_come_back_for_them_alone()
    {
        LogWatch.Expect("player p1 are damaged");
        Client.GameSetting.story.Add("10101");
        Client.SaveData();
        Client.LoadData("p2");
        Assert.Empty(Client.GameSetting.story);

        World.SetService(new Settings(files));
        Client.LoadData("p1");
        Assert.Equal(["10101"], Client.GameSetting.story);
        Client.LoadData("p1", isNew: true);
        Client.LoadData("p1");
        Assert.Empty(Client.GameSetting.story);

        kept.Set("p1", "10101,;1;2;1;0;;many;");
        World.SetService(kept);
        Client.LoadData("p1");
        Assert.Equal(new GameSettingInfo().SaveData(), Client.GameSetting.SaveData());
    }

    [Theory]
    [InlineData("""{ "LoginUrl": "http://10.0.0.1/", "platformType": "NevaIOS", }""", "http://10.0.0.1/", PlatformType.NevaIOS)]
    [InlineData("""{ "LoginUrl": "http://10.0.0.1/", "Verson": 3 }""", null, PlatformType.Dravik)]
    [InlineData("""{ "LoginUrl": """, null, PlatformType.Dravik)]
    [InlineData("null", null, PlatformType.Dravik)]
    [InlineData("""{ "LoginUrl": null, "platformType": "NevaIOS" }""", null, PlatformType.Dravik)]
    [InlineData(null, null, PlatformType.Dravik)]
    public void Unreadable_start_settings_are_replaced_by_the_defaults(string? text, string? url, PlatformType edition)
    {
        LogWatch.Allow("are not used");
        var file = Path.Combine(folder.Path, "veloria.json");
        if (text != null) File.WriteAllText(file, text);
        var settings = StartSettings.Read(file);
        Assert.Equal((url ?? new StartSettings().LoginUrl, edition), (settings.LoginUrl, settings.platformType));
    }

    [Fact]
    public void A_settings_file_of_absurd_size_is_not_read()
    {
        LogWatch.Expect("are not used: The file is");
        var file = Path.Combine(folder.Path, "veloria.json");
        using (var stream = File.Create(file)) stream.SetLength(3L << 30);
        Assert.Equal(new StartSettings(), StartSettings.Read(file));
    }

    [Fact]
    public void An_updated_table_is_read_in_place_of_the_built_one_if_it_is_there()
    {
        LogWatch.Expect("'../outside' lies outside", "'new/gone'");
        new SceneObject("Start").Add<DownloadManager>();
        Assets.Provide("Table/", path => "built " + path);
        Client.loadEditor = true;
        files.Write("new/texts", "id\ttext\n5\tnewer\n"u8);
        Client.DownloadList["Table/fontinfoTable"] = new() { resSaveDst = "new/texts" };
        Client.DownloadList["Table/roleTable"] = new() { resSaveDst = "../outside" };
        Client.DownloadList["Table/starinfoTable"] = new() { resSaveDst = "new/gone" };
        Client.DownloadList["Table/LoginUI"] = new() { resSaveDst = "new/texts" };
        var taken = new List<object>();
        var list = new LoadList();
        foreach (var key in Client.DownloadList.Keys) list.Add(key, new() { DownLoadPath = key, callback = taken.Add });

        DownloadManager.Instance.StartDownload(list);
        Run(2);

        Assert.Equal("newer", FontInfoTable.Instance.getFont(5));
        Assert.Equal(["built Table/roleTable", "built Table/starinfoTable", "id\ttext\n5\tnewer\n"], taken);
    }
}
