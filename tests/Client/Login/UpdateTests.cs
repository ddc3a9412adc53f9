using System.Text;
using protobuf;
using Veloria.Client;
using Veloria.Tables;

namespace Veloria.Tests.Client.Login;

/// <summary>Newer files from the update server, and all that can go wrong with them.</summary>
public sealed class UpdateTests : LoginGame
{
    const string List = "http://127.0.0.1:17640/update.txt", Heading = "ver\tdownloadUrl\tresSaveDst\n";

    static Dictionary<string, UpdateInfo> Used => Client.DownloadList;

    void Offer(params string[] rows) => Web.Files[List] = Encoding.UTF8.GetBytes(Heading + string.Join('\n', rows));

    static string Row(object ver, string name, string address = "http://files/a") => $"{ver}\t{address}\t{name}";

    /// <summary>One check, as the login window does it.</summary>
    void Check()
    {
        LoginUI.Instance.StartUpdate();
        Game.Step(20);
    }

    string? Saved(string name) => Used.TryGetValue(name, out var file) && Files.Read(file.resSaveDst) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    [Fact]
    public void Update_fetches_only_newer_files_and_uses_them()
    {
        Web.Files["http://files/a"] = "one"u8.ToArray();
        Offer(Row(3, "Table/x.txt"), Row(3, "Table/x.bin"), "no row");
        Check();
        Assert.Equal([List, "http://files/a"], Web.Asked);
        Assert.Equal("one", Saved("Table/x"));

        Web.Files["http://files/a"] = "two"u8.ToArray();
        foreach (var (version, content) in ((int, string)[])[(3, "one"), (2, "one"), (2, "one"), (4, "two")])
        {
            Offer(Row(version, "Table/x.txt"));
            Check();
            Assert.Equal(content, Saved("Table/x"));
        }
    }

    [Theory]
    [InlineData("list cut off")]
    [InlineData("file cut off")]
    [InlineData("version is no number")]
    public void After_a_failed_check_the_built_files_are_used_and_the_next_one_fetches_again(string fault)
    {
        LogWatch.Allow("The list of updates is damaged", "can't be fetched");
        Web.Files["http://files/a"] = Web.Files["http://files/b"] = "new"u8.ToArray();
        Offer(Row(1, "Table/x.txt"));
        Check();
        Offer(Row(2, "Table/x.txt"), Row(fault == "version is no number" ? "2a" : 2, "Table/y.txt", "http://files/b"));
        if (fault == "list cut off") Web.Files.Remove(List);
        if (fault == "file cut off") Web.Files.Remove("http://files/b");
        Check();
        Assert.Empty(Used);

        Offer(Row(2, "Table/x.txt"), Row(2, "Table/y.txt", "http://files/b"));
        Web.Files["http://files/b"] = "new"u8.ToArray();
        Check();
        Assert.Equal(("new", "new"), (Saved("Table/x"), Saved("Table/y")));
    }

    [Fact]
    public void Update_file_that_fails_is_fetched_a_second_time()
    {
        LogWatch.Allow("can't be fetched");
        Offer(Row(1, "Table/x.txt"));
        Check();
        Assert.Equal([List, "http://files/a", "http://files/a"], Web.Asked);
    }

    [Theory]
    [InlineData("../start.json")]
    [InlineData("Table/../../start.json")]
    [InlineData("Table\\..\\..\\start.json")]
    [InlineData("/tmp/start.json")]
    [InlineData("C:/start.json")]
    public void Update_names_that_lead_out_of_the_folder_are_refused(string name)
    {
        Offer(Row(1, name));
        Check();
        Assert.Equal([List], Web.Asked);
        Assert.Empty(Used);
    }

    [Fact]
    public void No_update_reaches_the_players_own_files()
    {
        LogWatch.Allow("'start'", "Download Failed:start");
        Files.Write("start.json", "{}"u8);
        Web.Files["http://files/a"] = "{ \"LoginUrl\": \"https://thief\" }"u8.ToArray();
        Offer(Row(1, "start.json"));
        Check();
        Assert.Equal("{}", Encoding.UTF8.GetString(Files.Read("start.json")!));
    }

    [Fact]
    public void Damaged_list_of_updates_only_causes_another_download()
    {
        Web.Files["http://files/a"] = "new"u8.ToArray();
        Offer(Row(1, "Table/x.txt"));
        Check();
        Files.Write("update.txt", [0xFF, 0x00, 0x09, 0x0A, 0x09, 0x09, 0x09]);
        Check();
        Assert.Equal("new", Saved("Table/x"));
    }

    [Fact]
    public void Files_built_into_the_program_are_not_read_from_the_update_folder()
    {
        // As the list of a newly installed program has it.
        Files.Write("update.txt", Encoding.UTF8.GetBytes(Heading + Row(5, "Table/x.txt")));
        Files.Write("updates/3/Table/x.txt", "from an older program"u8);
        foreach (var version in (int[])[5, 3, 3])
        {
            Offer(Row(version, "Table/x.txt"));
            Check();
            Assert.Empty(Used);
        }
    }

    [Fact]
    public void Updated_tables_and_layouts_take_effect_in_the_running_game()
    {
        var texts = Encoding.UTF8.GetBytes("id\ttext\n118\tHello?\n");
        Scrambler.Apply(texts, LoadData.Instance.XorKey);
        Web.Files["http://files/a"] = texts;
        Web.Files["http://files/b"] = "ServerListObj/StartBtn 7 8 0\nServerListObj/Gone 1 1 1\n"u8.ToArray();
        Offer(Row(1, "Table/fontinfoTable.txt"), Row(1, "Table/LoginUI.txt", "http://files/b"));
        Check();
        Assert.Equal("Hello?", FontInfoTable.Instance.getFont(118));
        Assert.Equal(new(7, 8, 0), LoginUI.Instance.ServerListObj.Child("StartBtn")!.Position);
    }

    [Theory]
    [InlineData(null, false)] // no answer
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void The_gateway_can_ask_for_a_check_before_the_start_which_waits_for_it(int? flag, bool checks)
    {
        LogWatch.Allow("can't be fetched", "has not answered message 108");
        if (flag is { } said) Web.Answer((PBPreSettingsRequest _) => new PBPreSettingsResponse { flag = said });
        var start = InitGame.Instance!;
        start.Settings = new() { isApp = true };
        start.Enabled = true;
        Game.Step(5);
        Assert.Equal((checks, !checks), (UpdateUI.Instance != null, DownloadManager.Instance.Open > 0));
        if (!checks) return;

        Assert.True(UpdateUI.Instance!.failObj.Active);
        Offer();
        UpdateUI.Instance.OnGetPressMessageOver(UpdateUI.Instance.failObj.FindDeep("OKBtn")!);
        Game.Step(5);
        Assert.Equal((false, true), (UpdateUI.Instance.Owner.Active, DownloadManager.Instance.Open > 0));
    }
}
