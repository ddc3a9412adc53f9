using protobuf;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.UI;

#pragma warning disable CS0649 // layouts set the fields
/// <summary>Notes what happens to it.</summary>
public sealed class DiaryUI : UIBase<DiaryUI>
{
    [Fresh] public string Diary = "";
    public SceneObject? fails;

    public override void InitUI()
    {
        base.InitUI();
        Diary += "init ";
        if (fails != null) throw new InvalidOperationException("broken set-up");
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        Diary += "open ";
        if (fails != null) throw new InvalidOperationException("broken opening");
    }
}

public sealed class NowhereUI : UIBase<NowhereUI>
{
    [Fresh] public int Chosen;
    public UILabel title = null!;
}
#pragma warning restore CS0649

public sealed class WindowTests : WindowTest
{
    const string Plain = "<Window name=\"DiaryUI\"/>";
    const string Slow = """
        <Window name="DiaryUI" mNeedCloseAnim="true">
          <Animation clips="window_open; window_close"/>
          <Use part="Kit/Panel"><Use part="Kit/GoldButton" name="any"/></Use>
        </Window>
        """;

    [Theory] // the last wish counts, and there is one window however often it is asked for
    [InlineData("o", "init open ", true)]
    [InlineData("oo", "init open ", true)]
    [InlineData("oc", null, false)]
    [InlineData("oco", "init open ", true)]
    [InlineData("oi", "init open ", true)]
    [InlineData("oic", "init ", false)]
    [InlineData("oa", null, false)]
    public void Requests_to_open_and_close_a_window_that_is_still_loading_apply_in_order(string wishes, string? diary, bool open)
    {
        Write("DiaryUI", Plain);
        foreach (var wish in wishes)
            if (wish == 'o') Windows.OpenUI("DiaryUI");
            else if (wish == 'c') Windows.CloseUI("DiaryUI");
            else if (wish == 'a') Windows.CloseAllUI();
            else Assert.False(DiaryUI.Instance.isOpen);
        Step(2);
        Assert.Equal((diary, open), (DiaryUI.Existing?.Diary, Windows.isOpenWindow("DiaryUI")));
    }

    [Fact]
    public void Closing_window_ignores_touches_and_stays_open_if_opened_again()
    {
        Write("DiaryUI", Slow);
        Windows.OpenUI("DiaryUI");
        Step(8);
        var at = PlaceOf("any");
        Assert.Equal("any", World.Service<PointerEvents>().Find(at)?.Name);

        Windows.CloseUI("DiaryUI");
        Step();
        Assert.True(Windows.isOpenWindow("DiaryUI"));
        Assert.Null(World.Service<PointerEvents>().Find(at));

        Windows.OpenUI("DiaryUI");
        Step(20);
        Assert.True(Windows.isOpenWindow("DiaryUI"));
        Assert.Equal("any", World.Service<PointerEvents>().Find(at)?.Name);

        Windows.CloseUI("DiaryUI");
        Step(20);
        Assert.False(Windows.isOpenWindow("DiaryUI"));
    }

    [Fact]
    public void Window_that_throws_is_logged_once_and_other_windows_still_open()
    {
        LogWatch.Expect("DiaryUI.InitUI", "DiaryUI.OpenWindow");
        Write("DiaryUI", """<Window name="DiaryUI"><Node name="fails"/></Window>""");
        for (var i = 0; i < 3; i++)
        {
            Windows.OpenUI("DiaryUI");
            Step(2);
            Windows.CloseUI("DiaryUI");
        }
        Assert.Equal(2, Warnings.Count(line => line.Contains("DiaryUI.") && line.Contains("broken")));
        Windows.OpenUI("HelpUI");
        Step(2);
        Assert.True(Windows.isOpenWindow("HelpUI"));
    }

    [Fact]
    public void A_window_without_a_layout_is_logged_once_and_does_not_open()
    {
        LogWatch.Expect("NowhereUI");
        Windows.OpenUI("NowhereUI");
        Windows.OpenUI("NowhereUI");
        Step(2);
        Assert.False(Windows.isOpenWindow("NowhereUI"));
        Assert.Single(Warnings, line => line.Contains("NowhereUI"));
    }

    [Fact]
    public void Close_all_leaves_the_loading_screen()
    {
        foreach (var name in (string[])["LoadingUI", "HelpUI", "MessageBoxUI"]) Windows.OpenUI(name);
        Step(2);
        Windows.CloseAllUI();
        Step(30);
        Assert.Equal(["LoadingUI"], Windows.mUIDic.Where(entry => entry.Value.isOpen).Select(entry => entry.Key));
    }

    [Theory]
    [InlineData(10, "HelpUI", 0)]
    [InlineData(10, "PackUI", 1)]
    [InlineData(11, "PackUI", 0)]
    public void Openings_of_new_players_are_reported(int level, string window, int reports)
    {
        Connect();
        GameClient.Instance.PlayerInfo.level = level;
        Windows.OpenUI(window);
        Assert.Equal(Enumerable.Repeat((204, "背包"), reports), Messages.Select(Content<PBCollectInfoRequest>).Select(report => (report.type, report.other)));
    }

    [Fact]
    public void Layout_patch_moves_the_objects_that_it_names()
    {
        Write("DiaryUI", """<Window name="DiaryUI"><Node name="a" at="1 2 3"><Node name="b"/></Node></Window>""");
        Windows.OpenUI("DiaryUI");
        Step(2);
        var window = DiaryUI.Instance;
        window.CheckUIUpdate("a/b 10 -2.5 4\r\n\na 5 5\nnothing 1 1 1\na 7 x 7\nDiaryUI 9 9 9");
        Assert.Equal((new(1, 2, 3), new(10, -2.5f, 4), default), (window.Owner.Find("a")!.Position, window.Owner.Find("a/b")!.Position, window.Owner.Position));
        // Patches may write the window's own name first.
        window.CheckUIUpdate("DiaryUI/a/b 7 8 9\nOtherUI/a 5 5 5");
        Assert.Equal((new(1, 2, 3), new(7, 8, 9)), (window.Owner.Find("a")!.Position, window.Owner.Find("a/b")!.Position));
    }

    [Fact]
    public void Labels_named_after_a_text_show_it_whatever_they_showed()
    {
        Write("DiaryUI", """
            <Window name="DiaryUI"><Label name="FontLab_122" text="?"/><Label name="Fontlab_123" text="?"/><Label name="fontlab_122" text="?" size="20"/></Window>
            """);
        GameClient.Instance.Platform = PlatformType.NevaIOS;
        Windows.OpenUI("DiaryUI");
        Step(2);
        Windows.OpenUI("DiaryUI");
        Step(2);
        Assert.Equal(("OK", "Cancel"), (TextOf("DiaryUI", "FontLab_122"), TextOf("DiaryUI", "Fontlab_123")));
        // Capitals count.
        Assert.Equal("?", TextOf("DiaryUI", "fontlab_122"));
        Assert.Equal(15, Find<UILabel>("DiaryUI", "fontlab_122")!.Owner.Scale.X);
    }
}
