using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tables;
using static Veloria.Tables.GuidFinType;

namespace Veloria.Tests.Client.Guides;

/// <summary>Guides over real windows, pressed by a finger.</summary>
public sealed class GuideTests : IDisposable
{
    const int First = 9001, Next = 9002, Last = 9003;

    readonly HeadlessGame game = new();

    static GuidManager Guides => GuidManager.Instance;
    static GameClient Client => GameClient.Instance;

    public GuideTests()
    {
        game.Assets.Provide("Guid/9", path =>
        {
            var asset = SceneObject.Template(path[(path.LastIndexOf('/') + 1)..]);
            if (path.Contains("Arrow")) new SceneObject("GuidLab", asset).Add<UILabel>();
            return asset;
        });
        game.Assets.Provide("UI/MainUI", _ => Plain("MainUI"));
        game.Assets.Provide("UI/MainBtnUI", _ => Plain("MainBtnUI"));
        game.LogIn();
        game.Open("HelpUI");
    }

    public void Dispose() => game.Dispose();

    static SceneObject Plain(string name)
    {
        var layout = SceneObject.Template(name);
        layout.Add<PlainWindow>();
        return layout;
    }

    sealed class PlainWindow : UIBase
    {
        public override void Record(bool childState) => RecordSelf();
    }

    /// <summary>Adds a guide, a step a text. A step waits, and shows nothing, for what it doesn't say.</summary>
    static void Add(int id, params string[] steps) => HeadlessGame.AddRows(GuidInfoTable.Instance,
        [.. steps.Select(step => $"mID={id} mDefultWindow= mGuidPreFab= mGuidTarget=Wait mGuidFinType=5 mGuidFinName=never mSayInfo= mChapterNum=-1 {step}")]);

    static string On(GuidFinType type, string name) => $"mGuidFinType={(int)type} mGuidFinName={name}";

    /// <summary>The way to a control as the table writes it.</summary>
    static string At(string window, string name)
    {
        var path = UIManager.Instance.GetUIBase(window)!.Owner.FindDeep(name)!.Path;
        return "mGuidTarget=" + path[(path.IndexOf('/') + 1)..];
    }

    void Start(int point)
    {
        Client.PlayerInfo.guide_point = point;
        Guides.SetCheckGuid();
        Guides.CheckGuidStart();
    }

    static void Tell(string what) => Guides.CheckNextGuid(GuidFin_RefreshOver, what);

    List<int> Points => game.Server.Sent<PBNewPlayerGuideRequest>().ConvertAll(request => request.guide_point);

    [Fact]
    public void Only_the_highlighted_control_can_be_pressed_and_its_copy_works_like_the_original()
    {
        Add(First, "mMust=1 mDefultWindow=HelpUI",
            $"{At("HelpUI", "CloseUI")} mBlock=1 mAlphaBlock=1 mGuidPreFab=Arrow mSayInfo=Well~done,~NAME! mSendOver={Next} {On(GuidFin_BtnPressOver, "CloseUI")}");
        Add(Next, "mMust=1 mDefultWindow=HelpUI", "");
        game.Step(10);
        Start(First);

        // A question must be answered first, or it would lie behind the blocker for good.
        MessageBoxManager.Instance.OpenMessageBox("Tea?", MessageBoxType.MessageBox_Ok);
        game.Step(10);
        Assert.DoesNotContain("Well done, Ann!", game.Texts);
        game.Press("OKBtn");
        game.Step(10);
        Assert.Contains("Well done, Ann!", game.Texts);
        Assert.Equal("cover", Screen.Pointers.Find(default)?.Name);

        game.Press("GuidObj/CloseUI");
        game.StepUntil(() => !game.Exists("HelpUI"));
        Assert.False(game.Exists("GuidObj") || game.Exists("GuideDimming"));
        Assert.Equal([Next], Points);
        Assert.Equal(Next, Guides.MainGuid?.mRunGuidID);
    }

    [Fact]
    public void The_OK_of_a_question_leaves_a_step_that_waits_for_the_OK_of_a_window()
    {
        Add(First, $"mSendOver={Next} {On(GuidFin_BtnPressOver, "OKBtn")}", "");
        Start(First);
        MessageBoxManager.Instance.OpenMessageBox("Tea?", MessageBoxType.MessageBox_Ok);
        game.Step(10);
        game.Press("OKBtn");
        Assert.Equal(1, Guides.BranchGuidList[0].mNowGuid);
        World.Current.Service<GameLink>().ButtonReleased("OKBtn");
        Assert.Equal(2, Guides.BranchGuidList[0].mNowGuid);
    }

    [Fact]
    public void One_report_moves_each_guide_by_one_step()
    {
        Add(First, $"mSendOver={Next} {On(GuidFin_RefreshOver, "a")}", On(GuidFin_RefreshOver, "a"), "");
        Add(Next, $"mMust=1 mSendOver={Last} {On(GuidFin_RefreshOver, "a")}", On(GuidFin_RefreshOver, "a"), "");
        Start(First);
        Assert.Equal((1, Next), (Guides.BranchGuidList.Count, Guides.MainGuid!.mRunGuidID));
        Tell("b");
        Assert.Equal((1, 1), (Guides.BranchGuidList[0].mNowGuid, Guides.MainGuid.mNowGuid));
        Tell("a");
        Assert.Equal((2, 2), (Guides.BranchGuidList[0].mNowGuid, Guides.MainGuid.mNowGuid));
        // The point follows the main guide's first finished step alone.
        Tell("a");
        Assert.Equal([Next, Last], Points);
    }

    [Fact]
    public void Returning_home_for_a_guide_can_complete_its_first_step()
    {
        Add(First, $"mMust=1 mDefultWindow=PackUI {On(GuidFin_OpenWindow, "MainBtnUI")}", "", "");
        Start(First);
        game.Step();
        Assert.Equal((false, true), (game.Exists("HelpUI"), game.Exists("MainBtnUI")));
        Assert.Equal(2, Guides.MainGuid!.mNowGuid);
    }

    [Theory]
    [InlineData("mGuidTarget=Nowhere", 0, "")]                 // leaves the guide for another try
    [InlineData("mGuidTarget=Nowhere mFailTo=3", 3, "")]
    [InlineData("mGuidTarget=Nowhere mFailTo=2", 0, "")]       // itself
    [InlineData("mGuidTarget=HelpUI mEX=16 mFailTo=3", 3, "")] // nothing left to teach
    public void A_step_that_cannot_be_shown_names_another_or_ends_the_guide(string step, int next, string points)
    {
        Add(First, "mMust=1 mDefultWindow=HelpUI", $"{step} mSendOver={Next}", "");
        Start(First);
        Assert.Equal(next, Guides.MainGuid?.mNowGuid ?? 0);
        Assert.Equal(points, string.Join(' ', Points));
    }

    [Fact]
    public void Guide_counts_as_followed_when_its_button_is_disabled()
    {
        UIManager.Instance.GetUIBase("HelpUI")!.Owner.FindDeep("CloseUI")!.Get<MobUIClickButton>()!.clickEnabled = false;
        Add(First, "mMust=1 mDefultWindow=HelpUI", $"{At("HelpUI", "CloseUI")} mSendOver={Next}");
        Start(First);
        Assert.Null(Guides.MainGuid);
        Assert.Equal([Next], Points);
    }

    [Fact]
    public void A_raised_copy_follows_the_texts_of_its_control()
    {
        var count = CellInList(0, 0).Add<UILabel>();
        count.text = "12/24";
        Add(First, "mMust=1 mDefultWindow=HelpUI", "mGuidTarget=List/Cell mBlock=1");
        Start(First);
        count.text = "15/24";
        game.Step();
        Assert.Equal("15/24", Guides.MainGuid!.mGuidObj!.GetBelow<UILabel>()!.text);
    }

    [Fact]
    public void A_step_can_switch_its_button_on()
    {
        UIManager.Instance.GetUIBase("HelpUI")!.Owner.FindDeep("CloseUI")!.Get<MobUIClickButton>()!.clickEnabled = false;
        Add(First, "mMust=1 mDefultWindow=HelpUI", $"{At("HelpUI", "CloseUI")} mEX=-5 mBlock=1 mSendOver={Next} {On(GuidFin_CloseWindow, "HelpUI")}");
        game.Step(10);
        Start(First);
        Assert.Empty(Points);
        game.Press("GuidObj/CloseUI");
        game.StepUntil(() => Points is [Next]);
    }

    /// <summary>A list of 400 by 400 about the middle of the screen, with one cell.</summary>
    static SceneObject CellInList(float x, float y)
    {
        var list = new SceneObject("List", UIManager.UIManagerObj);
        list.Add<UIPanel>().clipRange = new(0, 0, 400, 400);
        var drag = list.Add<UIDraggablePanel>();
        (drag.horizontal, drag.vertical) = (true, true);
        var cell = new SceneObject("Cell", list) { Position = new(x, y, 0) };
        cell.Add<UIDragPanelContents>();
        return cell;
    }

    [Theory]
    [InlineData(-1, 0, -900, 0, 40, "Arrow")]
    [InlineData(-1, 1, -900, 1, 40, "ArrowEX")]
    [InlineData(-2, -150, -900, -150, 40, "ArrowEX1")]
    [InlineData(-2, 0, -900, 0, 40, "ArrowEX2")]
    [InlineData(-2, 150, -900, 150, 40, "ArrowEX3")]
    [InlineData(-2, 151, -900, 151, 40, "ArrowEX4")]
    [InlineData(-3, 900, 70, 40, 70, "Arrow")]
    [InlineData(0, 100, 70, 100, 70, "Arrow")]
    [InlineData(0, 0, -900, 0, 0, "Arrow")] // would be out of reach behind the blocker
    public void A_step_scrolls_its_cell_to_where_it_can_be_pressed(int option, int x, int y, int endX, int endY, string pointer)
    {
        var cell = CellInList(x, y);
        Add(First, "mMust=1 mDefultWindow=HelpUI", $"mGuidTarget=List/Cell mGuidPreFab=Arrow mEX={option} mDragMove=40");
        Start(First);
        Assert.Equal((endX, endY), ((int)MathF.Round(cell.WorldPosition.X), (int)MathF.Round(cell.WorldPosition.Y)));
        Assert.NotNull(cell.FindDeep(pointer));
    }

    [Theory]
    [InlineData(10103, 0, First)]
    [InlineData(10104, 1, Next)]
    [InlineData(10105, 0, Next)]
    public void The_way_to_a_stage_is_shown_only_while_it_is_the_next(int reached, int started, int point)
    {
        Add(First, $"mNeedDungeon=10104 mEX=22 mSendOver={Next}");
        Client.DungeonNowID = reached;
        Start(First);
        Assert.Equal((started, point), (Guides.BranchGuidList.Count, Client.PlayerInfo.guide_point));
    }

    [Fact]
    public void Every_guide_point_that_a_save_may_hold_leads_to_the_end_of_the_lessons()
    {
        const int AllGuidesDone = 41;
        foreach (var saved in (int[])[.. Enumerable.Range(1, 8), .. Enumerable.Range(18, 23), 42])
        {
            var point = saved;
            for (var guides = 0; point != AllGuidesDone; guides++)
            {
                Assert.True(guides < AllGuidesDone, $"{saved} leads in a circle");
                var steps = GuidInfoTable.Instance.getGuidData(point);
                Assert.True(steps != null, $"{saved} leads to {point}, which has no guide");
                point = steps.Last(static step => step.mSendOver > 0).mSendOver;
            }
        }
    }

    [Theory]
    [InlineData(10301, true, 42)]
    [InlineData(10302, true, 25)]
    [InlineData(10302, false, 25)]
    public void Lessons_on_jewels_wait_for_the_third_chapter_whoever_is_in_the_team(int reached, bool hasBarley, int point)
    {
        if (hasBarley) Client.HeroData[102] = new() { hid = 102 };
        Client.DungeonNowID = reached;
        Start(42);
        Assert.Equal((point, null), (Client.PlayerInfo.guide_point, Guides.MainGuid));
    }

    [Fact]
    public void Guide_ends_when_two_steps_name_each_other_as_fallback()
    {
        Add(First, "mMust=1 mDefultWindow=HelpUI", "mGuidTarget=Nowhere mFailTo=3", "mGuidTarget=Nowhere mFailTo=2");
        Start(First);
        Assert.Null(Guides.MainGuid);
    }

    [Fact]
    public void Guides_that_lead_to_themselves_or_each_other_start_once()
    {
        Add(First, $"mSendOver={First}");
        Start(First);
        Assert.Single(Guides.BranchGuidList);

        Guides.ClearAll();
        Add(Next, $"mSendOver={Last}");
        Add(Last, $"mSendOver={Next}");
        Start(Next);
        Assert.Equal(2, Guides.BranchGuidList.Count);
    }

    [Fact]
    public void Guide_whose_lesson_is_known_is_skipped()
    {
        const string known = "mEX=16"; // the player has none of an item
        Add(First, $"mMust=1 {known} mSendOver=5", $"mSendOver={Next}", "");
        Add(Next, $"mMust=1 {known}", "");
        Start(First);
        Assert.Equal((Next, true), (Client.PlayerInfo.guide_point, Guides.MainGuid == null));
        Assert.Equal([Next], Points);
    }

    [Fact]
    public void Branch_guide_waits_until_the_main_guide_has_ended()
    {
        Add(10000, On(GuidFin_RefreshOver, "b"), "");
        Add(First, $"mMust=1 mDefultWindow=HelpUI", $"mSendOver={Next} {On(GuidFin_RefreshOver, "a")}");
        Start(First);
        Client.brachGuidId = 10000;
        Guides.CheckGuidStart();
        Assert.Empty(Guides.BranchGuidList);
        Tell("a");
        Assert.Equal((1, 0), (Guides.BranchGuidList.Count, Client.brachGuidId));
    }

    [Fact]
    public void Windows_closed_by_a_logout_complete_no_guide_step()
    {
        Add(First, "mMust=1 mDefultWindow=HelpUI", $"mSendOver={Next} {On(GuidFin_CloseWindow, "HelpUI")}");
        Add(Next, "mMust=1 mDefultWindow=PackUI", "");
        Start(First);
        Client.BackToLogin();
        game.Step(5);
        Assert.Equal((true, false, false), (game.Exists("LoginUI"), game.Exists("MainUI"), game.Exists("MainBtnUI")));
        Assert.Empty(Points);
    }

    [Theory]
    [InlineData(false, new[] { 101 }, true)]
    [InlineData(true, new[] { 101 }, false)]
    [InlineData(true, new[] { 101, 501 }, true)]
    [InlineData(true, new[] { 101, 102, 103, 104 }, true)]
    [InlineData(true, new[] { 101, 0, 0, 0 }, false)] // empty places
    public void Lesson_on_placing_a_hero_is_skipped_if_the_hero_can_not_join(bool owned, int[] team, bool skipped)
    {
        if (owned) Client.HeroData[501] = new() { hid = 501 };
        Client.FormationList.Clear();
        Client.FormationList.AddRange(team);
        Assert.Equal(skipped, Guides.checkEx(12));
    }

    [Fact]
    public void Skip_conditions_of_guides_work_before_the_players_data_has_arrived()
    {
        Client.FormationList.Clear();
        Client.HeroData.Clear();
        Assert.All(Enumerable.Range(0, 43), number => Guides.checkEx(number));
    }

    [Theory]
    [InlineData(5, false)]
    [InlineData(4, true)]
    public void Lesson_on_tea_is_skipped_if_one_of_the_first_cups_is_gone(int cups, bool skipped)
    {
        Client.mItemList[4002] = new() { bid = 4002, num = cups };
        Assert.Equal(skipped, Guides.checkEx(40));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Lesson_on_the_auto_switch_is_skipped_if_auto_is_on(bool auto)
    {
        const int AutoLesson = 19;
        (Client.GameSetting.bAuto, Client.PlayerInfo.level) = (auto, 10);
        Start(AutoLesson);
        Assert.Equal(!auto, Guides.BranchGuidList.Exists(guide => guide.GuidList[0].mID == AutoLesson));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)] // without it nothing else can be pressed
    public void A_hand_that_nobody_follows_goes_unless_it_blocks_the_screen(int blocks, bool stays)
    {
        const int WithRealPointer = 8001;
        Add(WithRealPointer, "mDefultWindow=HelpUI", $"{At("HelpUI", "CloseUI")} mGuidPreFab=Hand mBlock={blocks} {On(GuidFin_BtnPressOver, "CloseUI")}");
        Start(WithRealPointer);
        game.Step(20);
        var hand = Guides.BranchGuidList[0].mGuidObj!.FindDeep("hand")!;
        Assert.True(hand.Active);
        game.Step(50 * 20);
        Assert.Equal(stays, hand.Active);
    }

    [Fact]
    public void Of_two_hints_only_the_latest_is_shown_until_it_is_over()
    {
        foreach (var hint in (int[])[8001, 8002])
        {
            Add(hint, "mDefultWindow=HelpUI", $"{At("HelpUI", "CloseUI")} mGuidPreFab=Hand {On(GuidFin_RefreshOver, $"{hint}")}");
            Guides.StartBrachGuid(hint);
        }
        game.Step(5);
        var hands = Guides.BranchGuidList.ConvertAll(static hint => hint.mGuidObj!.FindDeep("GuidePointer")!);
        Assert.Equal((false, true), (hands[0].Active, hands[1].Active));
        Tell("8002");
        game.Step(5);
        Assert.True(hands[0].Active);
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(10, false)]
    public void A_hand_comes_back_with_its_control_unless_its_words_have_been_read(int seconds, bool returns)
    {
        const int WithRealPointer = 8001;
        Add(WithRealPointer, "mDefultWindow=HelpUI", $"{At("HelpUI", "CloseUI")} mGuidPreFab=Hand mSayInfo=Here. {On(GuidFin_BtnPressOver, "CloseUI")}");
        Start(WithRealPointer);
        game.Step(seconds * 20);
        var (window, hand) = (UIManager.Instance.GetUIBase("HelpUI")!.Owner, Guides.BranchGuidList[0].mGuidObj!.FindDeep("hand")!);
        Assert.True(hand.Active);
        window.Active = false;
        game.Step(20);
        window.Active = true;
        game.Step(20);
        Assert.Equal(returns, hand.ActiveInScene);
    }

    [Fact]
    public void Guide_that_breaks_off_leaves_the_player_alone_until_the_next_occasion()
    {
        Add(First, "mMust=1 mDefultWindow=HelpUI", On(GuidFin_RefreshOver, "a"), "mGuidTarget=Nowhere");
        Start(First);
        Tell("a");
        Assert.Null(Guides.MainGuid);
        Guides.CheckGuidStart();
        Assert.NotNull(Guides.MainGuid);
    }

    [Fact]
    public void Guide_whose_control_has_gone_starts_anew_at_the_next_occasion()
    {
        var cell = CellInList(0, 0);
        Add(First, "mMust=1 mDefultWindow=HelpUI", "mGuidTarget=List/Cell mBlock=1");
        Start(First);
        cell.Parent!.Destroy();
        CellInList(0, 0);
        Guides.CheckGuidStart();
        Assert.True(Guides.MainGuid?.mGuidObj?.ActiveInScene);
    }

    [Fact]
    public void Guide_that_is_due_when_a_fight_is_lost_waits_until_the_player_is_back()
    {
        const int Defeat = 10000;
        Add(First, "mMust=1 mDefultWindow=MailNewUI", "");
        (Client.mGameState, Client.brachGuidId) = (GameState.GameState_Fight, Defeat);
        Start(First);
        Assert.True(UIManager.Instance.isOpenWindow("HelpUI"));
        Assert.Null(Guides.MainGuid);
        Client.mGameState = GameState.GameState_Room;
        Guides.CheckGuidStart();
        Assert.NotNull(Guides.MainGuid);
    }

    /// <summary>Back from a fight that has woken a friend boss and made a guide due.</summary>
    void MeetBoss()
    {
        Add(First, "mMust=1");
        Client.PlayerInfo.guide_point = First;
        Guides.SetCheckGuid();
        (Client.mRunFightType, Client.mShowBoss, Client.mBossId) = (RunFightType.RunFightType_Quick, true, 1);
        Client.SetBackRoom();
        game.StepUntil(() => game.Exists("MessageWorldBossUI"), limit: 5);
        Assert.Null(Guides.MainGuid);
        game.Step(20);
    }

    [Fact]
    public void Guide_that_is_due_after_a_fight_waits_until_a_boss_that_was_met_is_answered()
    {
        MeetBoss();
        game.Press("1NOBtn");
        game.Step(5);
        Assert.NotNull(Guides.MainGuid);
    }

    [Theory]
    [InlineData("BossUI/CloseBtn")]
    [InlineData("BossUI/goToDunBtn")]
    [InlineData("BossUI/AddDiamond", "MarketUI/CloseUI")] // the market opens over the home screen
    public void Guide_that_is_due_when_the_player_goes_to_a_boss_starts_back_at_home_or_on_the_map(params string[] wayBack)
    {
        game.Server.Answer((PBWBossListRequest _) => new PBWBossListResponse());
        _ = BossUI.Instance; // made when the game starts
        MeetBoss();
        game.Press("MessageWorldBossUI/OKBtn");
        foreach (var button in wayBack)
        {
            game.Step(20);
            Assert.Null(Guides.MainGuid);
            game.Press(button);
        }
        game.Step(20);
        Assert.NotNull(Guides.MainGuid);
    }

    [Fact]
    public void Guide_that_leads_home_waits_until_the_news_of_a_best_place_is_read()
    {
        Add(First, "mMust=1 mDefultWindow=MailNewUI", "");
        UIManager.Instance.CloseUI("HelpUI");
        game.Open("PVPRewardUI");
        Start(First);
        Assert.True(game.Exists("PVPRewardUI"));
        game.Press("OKBtnSpr");
        Assert.NotNull(Guides.MainGuid);
    }

    [Fact]
    public void Guide_waits_until_the_player_has_the_energy_that_one_of_its_steps_costs()
    {
        Add(First, "mMust=1 mDefultWindow=HelpUI", "", "mEX=28");
        Client.PlayerInfo.vim = 1;
        Start(First);
        Assert.Null(Guides.MainGuid);
        Client.PlayerInfo.vim = 2;
        Start(First);
        Assert.NotNull(Guides.MainGuid);
    }
}
