using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Client.Guild;

public sealed class GuildWindowTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    public GuildWindowTests() => (Client.PlayerInfo.level, Client.PlayerInfo.guild) = (30, "7");

    static GameClient Client => GameClient.Instance;

    static long Now => Client.GetSynNowTime();

    public void Dispose() => game.Dispose();

    static PBMember Member(string pid, int job, int level = 30) => new() { pid = pid, name = "N" + pid, job = job, level = level, icon = 101, frame = 1000 };

    void OpenHall(int ownJob = 2, int level = 2, int mode = 1, int count = 0)
    {
        game.Open("GuildUI");
        game.Push(new PBGuildHomeResponse
        {
            info = new() { id = 7, name = "Larks", level = level, count = count, icon = 1012, frame = 2, mode = mode, need = 40, info = "Hello" },
            boxes = [0, 0, 0, 0], changeName = 300, changeIcon = 100,
            member = [Member("1", 0, 20), Member("2", 0, 50), Member("3", 1, 10), Member(Client.PlayerInfo.pid, ownJob)],
        });
    }

    void OpenTasks(int count, long refreshIn = 3_600_000)
    {
        game.Server.Answer((PBGuildTaskHomeRequest _) => new PBGuildTaskHomeResponse
        {
            refresh = Now + refreshIn, refreshCount = 1, fightCount = 10,
            info = [.. Enumerable.Range(1, count).Select(id => new PBGuildTaskNew { id = id, life = 1, total = 10_000 })],
        });
        game.Open("GuildTaskUI2");
        game.Step(5);
    }

    [Fact]
    public void Guild_members_are_sorted_by_role_and_level_and_only_seniors_can_be_praised()
    {
        OpenHall();
        Assert.Equal([Client.PlayerInfo.pid, "3", "2", "1"], game.RowsOf("GuildMemberGrid").Select(row => row.Split('/')[1]));
        game.Press("PraiseBtn");
        game.Press("PraiseInfo_3");
        game.Step(2);
        Assert.Equal([("2", 3)], game.Server.Sent<PBGuildPraiseRequest>().Select(request => (request.target, request.type)));
    }

    [Theory]
    [InlineData(-5000, "just now")]
    [InlineData(59_900, "just now")]
    [InlineData(3_599_999, "59m ago")]
    [InlineData(3_600_000, "1h ago")]
    [InlineData(86_400_000, "1d ago")]
    public void Absence_is_told_in_its_largest_unit(long away, string text) =>
        Assert.Equal(text, GuildUI.SetGuildMemberLastTimeLab(new() { login = Now - away }));

    [Theory]
    [InlineData(2, "1", "MemberAppointBtn MemberAssignmentBtn MemberRemoveBtn")]
    [InlineData(2, "3", "RemoveJobBtn MemberAssignmentBtn MemberRemoveBtn")]
    [InlineData(1, "1", "MemberRemoveBtn")]
    [InlineData(1, "3", "")]
    public void A_members_card_offers_what_the_role_allows(int ownJob, string target, string buttons)
    {
        OpenHall(ownJob);
        game.Press("GuildControlObj");
        game.Press("GuildMemberColBtnObj");
        game.Press("OneGuildRoleInfoObj_" + target);
        Assert.Equal(buttons, game.Exists("btnGrid") ? string.Join(' ', game.RowsOf("btnGrid")) : "");
    }

    [Fact]
    public void The_list_of_members_keeps_its_order_until_one_of_them_is_dealt_with()
    {
        OpenHall();
        game.Press("GuildControlObj");
        game.Press("GuildMemberColBtnObj");
        game.Press("MemberColDevoteBtn");
        game.Push(GuildUI.Instance.GuildHomeInfo!);
        Assert.StartsWith("In all", game.TextOf("GuildControlUI/infoTypeLab"));
        game.Push(new PBMemberManageResponse { manage = (int)MemberAction.Demote });
        Assert.StartsWith("Last seen", game.TextOf("GuildControlUI/infoTypeLab"));
    }

    [Fact]
    public void An_emptied_notice_outlasts_a_new_record_of_the_guild_and_goes_out_as_one_blank()
    {
        OpenHall();
        game.Press("GuildControlObj");
        game.Press("GuildChagneNoticeBtnObj");
        GuildControlUI.Instance.noticeInput.text = "";
        game.Push(GuildUI.Instance.GuildHomeInfo!);
        game.Server.Answer((PBGuildSettingRequest _) => new PBGuildSettingResponse());
        game.Press("ChangeNoticeOKBtn");
        game.Step(2);
        Assert.Equal(" ", game.Server.Sent<PBGuildSettingRequest>().Single().info);
        Assert.True(game.Exists("WaitingUI")); // until the saved notice has come back
    }

    [Theory]
    [InlineData("", "Give your guild a name")]
    [InlineData("  ", "No blanks in the name, please.")]
    public void A_guild_is_not_renamed_to_nothing(string typed, string refusal)
    {
        OpenHall();
        game.Press("GuildControlObj");
        game.Press("GuildRenameBtnObj");
        Screen.Shown("renamePanel/input").Single().Get<UIInput>()!.text = typed;
        game.Press("ReqNameOKBtn");
        game.Step(5);
        Assert.Contains(refusal, game.Texts);
        Assert.Equal((false, true), (game.Exists("MessageBoxUI"), game.Exists("renamePanel")));
    }

    [Fact]
    public void What_is_typed_after_a_press_replaces_the_guilds_old_name()
    {
        OpenHall();
        game.Press("GuildControlObj");
        game.Press("GuildRenameBtnObj");
        game.Press("renamePanel/input");
        game.Type("Wrens");
        Assert.Equal("Wrens", game.TextOf("renamePanel/nameLabel"));
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 300;
        game.Type("", Key.Enter);
        Assert.Contains("Rename the guild to Wrens for 300 diamonds?", game.Texts);
    }

    [Theory]
    [InlineData("GuildRenameBtnObj", "ReqNameOKBtn")]
    [InlineData("GuildMarkBtnObj", "ChangeOKBtn")]
    public void What_stays_as_it_is_costs_nothing(string panel, string confirm)
    {
        OpenHall();
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 300;
        game.Press("GuildControlObj");
        game.Press(panel);
        game.Press(confirm);
        game.Step(2);
        Assert.Equal((false, true), (game.Exists("MessageBoxUI"), game.Exists("GuildControlUI/menu")));
        Assert.Empty(game.Server.Sent<PBGuildSettingRequest>());
    }

    [Fact]
    public void The_board_itself_tells_the_management_of_a_small_guild_when_tasks_come()
    {
        OpenHall(level: 1);
        game.Press("GuildControlObj");
        game.Press("GuildTaskBtnObj");
        Assert.Equal("No task is pinned up. They come with guild level 2.", game.TextOf("noTasks"));
    }

    [Theory]
    [InlineData(1, 5, "The door is open")]
    [InlineData(2, 5, "Nobody is at the door")]
    [InlineData(3, 5, "The door is closed")]
    [InlineData(2, 99, "Every seat is taken")]
    public void An_empty_list_of_applications_names_its_reason(int mode, int count, string reason)
    {
        OpenHall(mode: mode, count: count);
        game.Press("GuildControlObj");
        game.Push(new PBGuildAppliesResponse());
        Assert.StartsWith(reason, game.TextOf("noApplicantsHint"));
        Assert.False(game.Exists("clearBtn"));
    }

    [Theory]
    [InlineData(5, 40, true)]
    [InlineData(5, 39, false)]
    [InlineData(99, 40, false)]
    public void Applicants_who_cant_come_in_have_a_grey_button(int count, int level, bool fits)
    {
        OpenHall(count: count);
        game.Press("GuildControlObj");
        game.Push(new PBGuildAppliesResponse { applies = { new PBGApply { pid = "9", name = "N9", level = level, icon = 101, frame = 1000 } } });
        Assert.Equal(fits, Screen.Shown("GuildApplyOKBtn").Single().GetBelow<UISprite>()!.color == Color.White);
        Assert.True(game.Exists("clearBtn"));
    }

    [Fact]
    public void Enter_saves_the_notice()
    {
        OpenHall();
        game.Press("GuildControlObj");
        game.Press("GuildChagneNoticeBtnObj");
        game.Press("noticeInput");
        game.Type("Soup at six", Key.Enter);
        Assert.Contains("Soup at six", game.Server.Sent<PBGuildSettingRequest>().Single().info);
    }

    [Theory]
    [InlineData(1, 30, 5, false, true)]
    [InlineData(2, 31, 5, true, true)] // it may ask for less by now
    [InlineData(1, 30, 99, true, true)]
    [InlineData(3, 30, 5, true, false)]
    public void A_grey_button_still_asks_a_guild_that_is_not_closed(int mode, int need, int count, bool isGrey, bool isAsked)
    {
        Client.PlayerInfo.guild = "";
        game.Open("CreateGuildUI");
        game.Push(new PBGuildListResponse
        {
            page = 1, total = 1, list = [new() { id = 8, name = "Wrens", icon = 1012, frame = 2, level = 1, mode = mode, need = need, count = count }],
        });
        var button = Screen.Shown("GuildInfoGrid/GuildBtnLab").Single().Parent!;
        Assert.Equal(isGrey, button.FindDeep("back")!.Get<UISprite>()!.spriteName == "small-grey");
        game.Step(10);
        game.Tap(Screen.PlaceOf(button));
        game.Step(2);
        Assert.Equal((isAsked, !isAsked),
            (game.Server.Sent<PBGuildJoinRequest>().Count == 1, game.Texts.Contains("This guild takes nobody in at the moment.")));
    }

    [Fact]
    public void A_praise_that_is_answered_late_greys_its_button_and_leaves_the_window_to_the_next_member()
    {
        Client.PlayerInfo.level = 15;
        OpenHall();
        game.Press("PraiseBtn");
        game.Press("PraiseInfo_1");
        game.Press("CloseGuildPraiseUI");
        game.Tap(Screen.PlaceOf(Screen.Shown("PraiseBtn").Last()));
        game.Step(5);
        game.Push(new PBGuildPraiseResponse());
        Assert.True(game.Exists("GuildPraiseUI"));
        Assert.Equal(["2"], GuildUI.Instance.Owner.AllBelow<MobUIClickButton>()
            .Where(static button => button.Owner.Name == "PraiseBtn" && button.mSprite?.color == button.mUnEnableColor).Select(static button => button.Owner.Parent!.Name.Split('/')[1]));
    }

    [Fact]
    public void A_late_page_of_the_list_is_no_result_of_the_search()
    {
        Client.PlayerInfo.guild = "";
        game.Open("CreateGuildUI");
        game.Press("SearchGuildBtnObj");
        game.Push(new PBGuildListResponse { page = 1, total = 1, list = [new() { id = 8, name = "Wrens", icon = 1012, frame = 2, level = 1, mode = 1 }] });
        Assert.DoesNotContain("Wrens", game.Texts);
        game.Press("AddGuildBtnObj");
        Assert.Contains("Wrens", game.Texts);
    }

    [Fact]
    public void Enter_looks_for_a_guild_and_founds_one()
    {
        Client.PlayerInfo.guild = "";
        Client.MoneyData[mMoneyType.MONEY_DIAMOND] = 500;
        game.Open("CreateGuildUI");
        game.Press("SearchGuildBtnObj");
        game.Press("serchInput");
        game.Type("107", Key.Enter);
        Assert.Equal(107, game.Server.Sent<PBGuildListRequest>()[^1].gid);
        game.Push(new PBGuildListResponse());
        game.Press("CreateGuildBtnObj");
        game.Press("foundingPanel/input");
        game.Type("Wrens", Key.Enter);
        Assert.Contains("Found this guild for 500 diamonds?", game.Texts);
    }

    [Fact]
    public void Without_attempts_a_fallen_boss_leads_to_new_ones_for_the_others()
    {
        OpenTasks(1);
        GuildTaskUI2.Instance.RefreshTaskCount(0);
        TcpMessageManage.Instance.mGuildTaskHomeResponse!.info[0].life = 0;
        game.Press("task_0");
        game.Step(2);
        Assert.Single(game.Server.Sent<PBGuildTaskCountRequest>());
    }

    [Fact]
    public void Back_stack_of_a_removed_member_no_longer_leads_into_the_guild_hall()
    {
        OpenHall();
        game.Press("GuildShopObj");
        game.Push(new PBGuildRefresh { type = 2, param = "Out!" });
        Assert.True(game.Exists("ShopUI"));
        Assert.Equal(("", null), (Client.PlayerInfo.guild, GuildUI.Instance.GuildHomeInfo));
        Assert.DoesNotContain(UIManager.Instance.RecordUIList, entry => entry.uiBase is GuildUI);
    }

    [Fact]
    public void A_refusal_at_the_login_waits_for_the_home_screen()
    {
        UIManager.Instance.CloseUI("MainBtnUI");
        GuildUI.Instance.isFirstLogin = true;
        game.Push(new PBGuildHomeResponse { result = "Gone." });
        Assert.Equal("", Client.PlayerInfo.guild);
        Assert.DoesNotContain("Gone.", game.Texts);
        game.Open("MainBtnUI");
        game.StepUntil(() => game.Texts.Contains("Gone."));
    }

    [Fact]
    public void A_level_that_the_own_sign_in_brings_renews_the_shops_wares()
    {
        OpenHall();
        var home = GuildUI.Instance.GuildHomeInfo!;
        game.Server.Answer((PBGuildHomeRequest _) => home);
        int Asked() => game.Server.Sent<PBAchievementShopRequest>().Count(request => request.type == (int)ShopType.guild_shop);
        Client.MoneyData[mMoneyType.MONEY_GOLD] = 1_000_000;
        game.Press("GuildSignObj");
        game.Press("signItem1");
        game.Press("MessageBoxUI/OKBtn");
        var before = Asked();
        game.Push(new PBGuildSignUpResponse { exp = GuildLevelTable.Instance.GetGuildLevel(home.info!.level)!.mMaxExp + 1 });
        game.Step(5);
        Assert.Equal(before + 1, Asked());
    }

    [Fact]
    public void Heroes_for_hire_are_replaced_by_each_answer_and_forgotten_at_logout()
    {
        OpenHall();
        foreach (var key in (string[])["1", "2"]) game.Push(new PBGuildLaborsResponse { list = [new() { hero = key, bid = 101 }] });
        Assert.Equal(["2"], GuildHireUI.Instance.AllLaborDic.Keys);
        Client.LogOut();
        game.Step();
        Assert.Empty(GuildHireUI.Instance.AllLaborDic);
    }

    [Fact]
    public void Late_answers_open_nothing()
    {
        game.Push(new PBGuildJoinResponse { guild = 9 });
        game.Push(new PBGuildCreateResponse { guild = 9 });
        game.Push(new PBGuildAppliesResponse());
        game.Push(new PBGuildSignUpResponse());
        game.Push(new PBGuildBoxRewardResponse { index = 1 });
        GuildTaskUI2.Instance.isSendBuyZeroNumMsg = true;
        game.Push(new PBGuildTaskCountResponse { left = 2 });
        Assert.Equal("7", Client.PlayerInfo.guild);
        Assert.DoesNotContain((string[])["GuildUI", "GuildControlUI", "BuyNumUI"], game.Exists);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(3, 3)]
    [InlineData(4, 2)]
    [InlineData(5, 3)]
    [InlineData(6, 2)]
    public void Tasks_are_split_over_two_rows(int tasks, int upper)
    {
        OpenTasks(tasks);
        Assert.Equal((upper, tasks - upper), (game.RowsOf("taskList_top").Length, game.RowsOf("taskList_bottom").Length));
        Assert.Equal(tasks, game.Texts.Count(text => text == "99.9%"));
    }

    [Fact]
    public void Expired_guild_task_times_are_requested_again_only_every_five_seconds()
    {
        OpenTasks(3, refreshIn: -5000);
        game.Server.Answer((PBGuildBoxRequest _) => new PBGuildBoxResponse { info = [new() { id = 1, time = 1 }] });
        game.Server.Answer((PBAddPointRequest request) => new PBAddPointResponse { type = request.type, nextTime = request.type == 3 ? 1 : Now + 60_000 });
        game.Press("AwardBtn");
        GuildTaskUI2.Instance.RefreshTaskCount(3);
        game.Step(60);
        Assert.Single(game.Server.Sent<PBGuildTaskHomeRequest>());
        Assert.Single(game.Server.Sent<PBGuildBoxRequest>());
        Assert.InRange(game.Server.Sent<PBAddPointRequest>().Count(request => request.type == 3), 1, 2);
        game.Clock.Now += TimeSpan.FromSeconds(5);
        game.Step(10);
        Assert.Equal((2, 2), (game.Server.Sent<PBGuildTaskHomeRequest>().Count, game.Server.Sent<PBGuildBoxRequest>().Count));
    }

    [Theory]
    [InlineData("No.", 0, "No.")]
    [InlineData("", 1, "Too late, it has already fallen!")]
    public void A_fight_that_does_not_begin_leaves_no_waiting_box_and_renews_the_board(string result, int state, string tip)
    {
        OpenTasks(3);
        game.Press("task_1");
        game.Press("StartDungeon");
        game.Push(new PBGuildTaskFightResponse { result = result, state = state });
        Assert.Equal(2, game.Server.Sent<PBGuildTaskFightRequest>().Single().tid);
        Assert.Contains(tip, game.Texts);
        game.Step(2);
        Assert.Equal((false, false, 2),
            (game.Exists("WaitingUI"), game.Exists("ui_dungeonReady"), game.Server.Sent<PBGuildTaskHomeRequest>().Count));
    }

    [Fact]
    public void A_box_that_somebody_else_has_opened_is_shown_open_in_its_list()
    {
        OpenTasks(1);
        PBGuildBoxList List(int id) => new() { id = id, time = Now + 60_000, left = 1, box = [new() { id = 1 }] };
        var lists = new[] { List(1), List(2) };
        game.Server.Answer((PBGuildBoxRequest _) => new PBGuildBoxResponse { info = [.. lists] });
        game.Press("AwardBtn");
        game.Press("box_2");
        game.Press("boxItem1");
        lists[1].box[0].pid = "Pim";
        game.Push(new PBGuildBoxRewardResponse { result = "Somebody was faster. Take another one." });
        game.Step(2);
        Assert.Equal((true, false), (game.Exists("getBoxItem1"), game.Exists("boxItem1")));
    }

    [Fact]
    public void The_guild_dungeons_answers_set_its_dot_and_tell_of_a_fight_that_is_over()
    {
        game.Push(new PBGTaskListResponse { tasks = [new(), new() { count = 1 }] });
        Assert.True(RedPointManager.Instance.ClientRedPointList[(int)ClientRedPointType.GUILD_TASK_NUM]);
        game.Push(new PBGFightStartResponse { state = 1 });
        game.StepUntil(() => game.Texts.Contains("This guild fight is already over."));
    }

    [Fact]
    public void The_mascot_never_repeats_an_action_and_comes_back_from_its_walk()
    {
        OpenHall();
        var mascot = GuildUI.Instance.AIRole;
        List<OrlaAIInfo> played = [];
        while (played.Count < 8 || !played.Exists(action => action.bMove))
        {
            game.StepUntil(() => mascot.bPlayAi, limit: 600);
            played.Add(mascot.playInfo!);
            game.StepUntil(() => !mascot.bPlayAi, limit: 600);
            Assert.Equal((0, false), (mascot.walker.Position.X, mascot.SayObj.Active));
        }
        Assert.All(played.Zip(played.Skip(1)), pair => Assert.NotSame(pair.First, pair.Second));
    }
}
