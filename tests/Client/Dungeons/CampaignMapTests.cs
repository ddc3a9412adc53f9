using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Protocol;
using Veloria.Tables;

namespace Veloria.Tests.Client.Dungeons;

public sealed class CampaignMapTests : IDisposable
{
    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    static GameClient Client => GameClient.Instance;

    static DungeonMapUI Map => DungeonMapUI.Instance;

    string Tip => game.TextOf("ShowTipsUI/mTips");

    public void Dispose() => game.Dispose();

    static DungeonInfo Row(int id) => DungeonInfoTable.Instance.getDungeonInfo(id)!;

    /// <summary>Opens the map for a player who has won the normal road up to a stage.</summary>
    void OpenAfter(int last, int level = 99, int stars = 3, int attempts = 7, int bought = 0)
    {
        (Client.PlayerInfo.level, Client.PlayerInfo.curPower) = (level, 100);
        var won = new List<PBFuBenInfo>();
        for (var id = 10101; id > 0 && id <= last; id = Row(id).mNextDungeon)
            won.Add(new() { bid = id, star = stars, num = attempts, buy = bought });
        game.Push(new PBFuBensResponse { infos = won });
        game.Press("6PVE");
        game.Step(30);
    }

    void PressAndWait(string button)
    {
        game.Press(button);
        game.Step(20);
    }

    void Sweep(Func<int, PBFubenSweepResponse> answer, string button = "SaodangBtn10")
    {
        var count = 0;
        game.Server.Answer((PBFubenSweepRequest _) => answer(++count));
        PressAndWait("Dungeon_10101");
        game.Press(button);
    }

    static PBFubenSweepResponse Swept(int items = 0) => new()
    {
        fid = 10101, num = 1, sweeps = [new() { gold = 5 }],
        rewardItem = [.. Enumerable.Range(4001, items).Select(static id => new PBItemInfo { bid = id, num = 1 })],
    };

    [Fact]
    public void A_stage_that_opens_again_with_the_map_is_itself_whatever_was_fought_meanwhile()
    {
        OpenAfter(10101);
        PressAndWait("Dungeon_10101");
        Map.Record(true);
        UIManager.Instance.CloseAllUI();
        (Client.mReadyType, DungeonInfoUI.Instance.mSelDungeon) = (ReadyType.Ready_PVP, Row(10102));
        RecordUIManager.OpenRecord("PVPUI");
        game.Step(20);
        Assert.True(game.Exists("SaodangBtn10"));
        game.Press("StartDungeon");
        game.Press("StartFight");
        Assert.Equal(10101, game.Server.Sent<PBStartFightRequest>().Single().bid);
    }

    [Theory]
    [InlineData(1, 10108, "Opens at level")]
    [InlineData(99, 10103, "Still locked: win the fight before it first.")]
    public void A_stage_out_of_reach_says_why(int level, int stage, string reason)
    {
        OpenAfter(10101, level);
        game.Press($"Dungeon_{stage}");
        game.Step(2);
        Assert.StartsWith(reason, Tip);
        Assert.False(game.Exists("DungeonInfoUI"));
    }

    [Fact]
    public void An_elite_stage_waits_for_its_normal_twin()
    {
        OpenAfter(10101);
        PressAndWait("JYButton");
        game.Press("Dungeon_50102");
        game.Step(2);
        Assert.Equal((Dialogs.Text(153), false), (Tip, game.Exists("SelObj")));
    }

    [Fact]
    public void Listed_stages_of_other_modes_do_not_move_the_campaign_on()
    {
        game.Push(new PBFuBensResponse { infos = [.. ((int[])[10101, 22101, 30101]).Select(id => new PBFuBenInfo { bid = id, star = 3 })] });
        Assert.Equal((10102, 30101), (Client.DungeonNowID, Client.DungeonGrimholdNowID));
    }

    [Theory]
    [InlineData("BtnLeft", "DungeonMapUI")]
    [InlineData("Dungeon_10301", "DungeonInfoUI")]
    [InlineData("starReward", "DungeonStarRewardUI")]
    [InlineData("Dungeon_10301 SaodangBtn", "AnimationOBj")]
    public void Campaign_windows_allocate_nothing_while_nothing_changes(string presses, string shown)
    {
        OpenAfter(10304);
        game.Server.Answer((PBFubenSweepRequest _) => Swept());
        foreach (var button in presses.Split(' ')) PressAndWait(button);
        game.Step(100);
        Assert.True(game.Exists(shown));
        Assert.Equal(0, Heap.TakenBy(() =>
        {
            for (var i = 0; i < 40; i++) game.World.Frame(Time.Step);
        }));
    }

    [Fact]
    public void A_box_can_be_claimed_while_the_level_holds_the_player_at_its_stage()
    {
        OpenAfter(10108, level: Row(10201).mMinLevel - 1);
        game.Press("BtnRight");
        game.Step(2);
        Assert.Equal(Dialogs.Text(158, ("_Level", Row(10201).mMinLevel), ("_Num", 2)), Tip);
        game.Server.Answer((PBFBBoxRequest request) => new PBFBBoxResponse { boxid = request.boxid });
        Assert.True(game.Exists("DungeonBox10108/light"));
        PressAndWait("DungeonBox10108");
        Assert.Null(Screen.Reachable("SlideBtnUI/SwitchRightBtn"));
        PressAndWait("ShowRewardUI/" + ShowRewardUI.Instance.getRewardBtn.Owner.Name);
        Assert.Equal([10108], Client.DungeonBoxList);
        Assert.False(game.Exists("DungeonBox10108/light"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Enter_claims_a_box_and_closes_one_that_is_claimed(bool isClaimed)
    {
        OpenAfter(10102);
        game.Server.Answer((PBFBBoxRequest request) => new PBFBBoxResponse { boxid = request.boxid });
        if (isClaimed) Client.DungeonBoxList.Add(10101);
        PressAndWait("DungeonBox10101");
        game.PressKey(Key.Enter);
        Assert.Equal((isClaimed ? 0 : 1, false), (game.Server.Sent<PBFBBoxRequest>().Count, game.Exists("ShowRewardUI")));
    }

    [Fact]
    public void The_right_arrow_works_after_a_jump_from_the_last_chapter_to_the_first()
    {
        OpenAfter(11608);
        Assert.False(game.Exists("BtnRight") || game.Exists("SelObj"));
        Map.GoToChapter(0);
        game.Step(30);
        PressAndWait("BtnRight");
        Assert.Equal(1, Map.ChapterNum);
    }

    [Theory]
    [InlineData(10201, "mirel", 1)]
    [InlineData(10202, "tobinPopo", 1)]
    [InlineData(10302, "tobin", 2)]
    public void A_wipe_that_begins_on_a_pedlar_turns_the_page_and_presses_nothing(int last, string pedlar, int chapter)
    {
        OpenAfter(last);
        Assert.Equal(chapter, Map.ChapterNum);
        var finger = game.World.Service<PointerEvents>();
        var place = Screen.Reachable("DungeonMapUI/" + pedlar)!.Value;
        foreach (var (way, down) in ((int, bool)[])[(0, true), (100, true), (200, true), (200, false)])
        {
            finger.Add(new(0, place with { X = place.X + way }, down));
            game.Step();
        }
        game.Step(10);
        Assert.Equal(chapter - 1, Map.ChapterNum);
        Assert.False(game.Exists("ShowRewardUI") || game.Exists("DungeonStarRewardUI") || game.Exists("ShowTipsUI"));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void A_hand_shows_the_way_to_the_second_chapter_only_in_the_first(int chapter, bool shown)
    {
        const int NextChapterHint = 39;
        OpenAfter(10108);
        Map.GoToChapter(chapter);
        game.Step(30);
        Client.PlayerInfo.guide_point = NextChapterHint;
        GuidManager.Instance.SetCheckGuid();
        GuidManager.Instance.CheckGuidStart();
        Assert.Equal(shown, game.Exists("BtnRight/GuidObj"));
    }

    [Theory]
    [InlineData("DungeonMapUI/CloseUI")]
    [InlineData("PlayerInfoUI/AddDiamond")]
    public void A_drop_path_marks_its_stage_until_the_map_is_left(string way)
    {
        Client.ItemDropDunID = 10203;
        OpenAfter(10404);
        Assert.Equal(1, Map.ChapterNum);
        Assert.Equal(Map.getMapObj(10203)!.Owner.WorldPosition.X, Map.SelObj.WorldPosition.X, tolerance: 1);
        PressAndWait(way);
        if (MarketUI.Opened != null) PressAndWait("MarketUI/CloseUI");
        PressAndWait("6PVE");
        Assert.Equal(3, Map.ChapterNum);
    }

    [Theory]
    [InlineData(10108, 1, "Reach level 4 and chapter 2 opens.")]
    [InlineData(10204, 5, "The next stage opens at level 6.")]
    [InlineData(10204, 6, "Finish this chapter first.")]
    public void The_way_to_a_closed_chapter_says_what_is_missing(int last, int level, string said)
    {
        OpenAfter(last, level);
        Map.GoToChapter(Map.ChapterNum + 1);
        game.Step(2);
        Assert.Contains(said, game.Texts);
    }

    [Theory]
    [InlineData(10107, 99, 0, false)]
    [InlineData(10108, 1, 0, true)] // the level is too low for the second chapter
    [InlineData(10204, 99, 0, true)]
    [InlineData(10204, 99, 1, false)]
    [InlineData(11608, 99, 15, true)]
    public void Lantern_burns_where_the_chapter_is_won(int last, int level, int chapter, bool burns)
    {
        OpenAfter(last, level);
        Map.GoToChapter(chapter);
        game.Step(30);
        Assert.Equal(burns, Map.Lands.lanterns[chapter].Owner.Active);
    }

    [Fact]
    public void Lantern_of_a_chapter_that_was_just_won_is_lit_by_its_celebration()
    {
        Map.IsPass = true;
        OpenAfter(10108);
        Assert.False(Map.Lands.lanterns[0].Owner.Active);
        game.StepUntil(() => game.Exists("PassCelebrateObj"), limit: 120);
        Assert.True(Map.Lands.lanterns[0].Owner.Active);
    }

    [Fact]
    public void A_chapter_is_celebrated_once_the_level_for_the_next_is_there()
    {
        var level = Row(10201).mMinLevel;
        OpenAfter(10108, level - 1);
        Map.CloseSelf();
        game.Step(20);
        game.Push(new PBPlayerUpLevelResponse { level = level - 1, n_level = level });
        UIManager.Instance.CloseAllUI();
        game.Open("DungeonMapUI");
        game.StepUntil(() => game.Exists("PassCelebrateObj"), limit: 120);
        Assert.Equal((10201, 1), (Client.mDungeonNowID, Client.GameSetting.PTNewSection));
    }

    [Fact]
    public void Closing_the_map_in_a_show_leaves_no_shade_behind()
    {
        Map.IsPass = true;
        OpenAfter(10108);
        Assert.True(game.Exists("BlackShade"));
        Map.CloseSelf();
        game.Open("DungeonMapUI");
        game.Step(120);
        Assert.False(game.Exists("BlackShade") || game.Exists("pointFinish") || game.Exists("PassCelebrateObj"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Friend_boss_is_announced_once_the_end_of_a_chapter_has_been_celebrated(bool closesMap)
    {
        OpenAfter(10108);
        Map.CloseSelf();
        (Map.IsPass, Map.NeedReset, Map.ShowStarID) = (true, true, 10108);
        (Client.mShowBoss, Client.mBossId) = (true, 1);
        Client.SetBackRoom();
        game.StepUntil(() => game.Exists("PassCelebrateObj"), limit: 120);
        Assert.False(game.Exists("MessageWorldBossUI"));
        if (closesMap) Map.CloseSelf();
        game.StepUntil(() => game.Exists("MessageWorldBossUI"), limit: closesMap ? 5 : 80);
        Assert.False(game.Exists("PassCelebrateObj"));
    }

    [Fact]
    public void A_chain_is_as_long_as_the_stamina_lasts()
    {
        OpenAfter(10101);
        Client.PlayerInfo.curPower = 4 * Row(10101).mUseVitality + 1;
        Sweep(_ => Swept());
        game.StepUntil(() => game.Exists("AnimationOBj"));
        Assert.Equal((4, 3), (game.Server.Sent<PBFubenSweepRequest>().Count, Client.DungeonData[10101].num));
        Assert.Equal("Run 4", game.TextOf("RewardItem_3/TitleNum"));
    }

    [Fact]
    public void Too_little_stamina_opens_the_quick_purchase_and_the_question_over_it()
    {
        OpenAfter(10101);
        Client.PlayerInfo.curPower = 0;
        game.Server.Answer((PBBuyPowerHomeRequest _) => new PBBuyPowerHomeResponse { max_buy = 3, diamond = 50 });
        PressAndWait("Dungeon_10101");
        game.Press("StartDungeon");
        game.Step(4);
        Assert.True(game.Exists("QuickBuyUI") && game.Exists("MessageBoxUI"));
    }

    [Fact]
    public void A_press_shows_the_whole_series_of_sweeps_without_pauses()
    {
        OpenAfter(10101);
        Sweep(_ => Swept(items: 4));
        game.Press("SaoDangResultUI/Hurry");
        game.StepUntil(() => game.Exists("AnimationOBj"), limit: 25);
        Assert.Equal(7, game.Server.Sent<PBFubenSweepRequest>().Count);
        Assert.Equal(4, game.RowsOf("RewardItem_6/items").Length);
        game.StrokeKey(Key.Enter);
        Assert.True(game.Exists("SaoDangResultUI"), "The second half of a double press closed what nobody has seen yet.");
        game.PressEscape();
        Assert.False(game.Exists("SaoDangResultUI"));
    }

    [Fact]
    public void A_press_on_an_item_of_a_running_series_shows_its_tip()
    {
        OpenAfter(10101);
        Sweep(_ => Swept(items: 4));
        game.StepUntil(() => game.Exists("childItem_4002"));
        game.Press("childItem_4001");
        Assert.True(game.Exists("TipsUI"));
        game.StepUntil(() => game.Exists("childItem_4004"));
        Assert.Single(game.Server.Sent<PBFubenSweepRequest>());
    }

    [Theory]
    [InlineData(Key.None)]
    [InlineData(Key.Enter)]
    public void A_press_while_the_server_still_thinks_hurries_the_series_too(Key key)
    {
        OpenAfter(10101);
        Sweep(_ => Swept());
        game.StepUntil(() => game.Exists("SaoDangResultUI"));
        game.Server.Answer((PBFubenSweepRequest _) => new PBPingResponse());
        game.StepUntil(() => UIManager.Instance.isOpenWindow("WaitingUI"));
        if (key == Key.None) game.Tap(Screen.PlaceOf(SaoDangResultUI.Instance.Owner.FindDeep("Hurry")!));
        else game.PressKey(key);
        Assert.False(game.Exists("AnimationOBj"));
        game.Server.Answer((PBFubenSweepRequest _) => Swept());
        game.Push(Swept());
        game.StepUntil(() => game.Exists("AnimationOBj"), limit: 25);
    }

    [Fact]
    public void Leaving_a_series_of_sweeps_early_says_what_is_left()
    {
        OpenAfter(10101);
        Sweep(_ => Swept());
        game.Press("SaoDangResultUI/CloseBtn");
        game.Step(2);
        Assert.Contains("Enough for now. Sweeps left undone: 6", game.Texts);
    }

    [Theory]
    [InlineData("You are short of stamina.")]
    [InlineData("")]
    public void A_refused_or_empty_second_sweep_still_leads_to_the_closing_show(string result)
    {
        OpenAfter(10101, attempts: result == "" ? 2 : 7);
        Sweep(count => count == 1 ? Swept() : new() { result = result });
        game.StepUntil(() => game.Exists("AnimationOBj"));
        Assert.Equal(2, game.Server.Sent<PBFubenSweepRequest>().Count);
    }

    [Theory]
    [InlineData(true, "1NOBtn", 2, 0, false)]
    [InlineData(true, "OKBtn", 1, 1, true)]
    [InlineData(false, "1NOBtn", 1, 1, false)]
    [InlineData(false, "OKBtn", 1, 1, true)]
    public void A_boss_met_by_a_sweep_is_told_of_and_the_chain_goes_on_only_if_the_results_stay_open(
        bool staysOpen, string answer, int sweeps, int newLevels, bool atBosses)
    {
        OpenAfter(10101);
        Sweep(count =>
        {
            var reply = Swept();
            reply.boss = count == 1 ? 1 : 0;
            return reply;
        });
        game.StepUntil(() => game.Exists("SaoDangResultUI"));
        var levelsShown = 0;
        SaoDangResultUI.Instance.CloseWhenCall = () => levelsShown++;
        if (!staysOpen) game.Press("SaoDangResultUI/CloseBtn");
        game.StepUntil(() => game.Exists("MessageWorldBossUI"));
        Assert.Equal(0, levelsShown);
        game.Press("MessageWorldBossUI/" + answer);
        game.Step(10);
        Assert.Equal((sweeps, newLevels, atBosses), (game.Server.Sent<PBFubenSweepRequest>().Count, levelsShown, game.Exists("BossUI")));
        if (staysOpen) Assert.Equal(atBosses, game.Texts.Exists(static text => text.StartsWith("Enough for now. Sweeps left undone")));
    }

    [Fact]
    public void A_guide_on_the_map_closes_the_stage_and_the_results_whose_new_level_has_started_it()
    {
        const int Guide = 9001;
        HeadlessGame.AddRows(GuidInfoTable.Instance, $"mID={Guide} mMust=1 mDefultWindow=DungeonMapUI mGuidTarget=Wait mGuidFinType=5 mGuidFinName=never");
        OpenAfter(10101);
        Sweep(_ => Swept(), "SaodangBtn");
        game.StepUntil(() => game.Exists("AnimationOBj"));
        GuidManager.Instance.StartBrachGuid(Guide);
        Assert.Equal((true, false, false), (game.Exists("DungeonMapUI"), game.Exists("DungeonInfoUI"), game.Exists("SaoDangResultUI")));
    }

    [Fact]
    public void Items_of_one_kind_share_a_cell()
    {
        OpenAfter(10101);
        var reply = Swept();
        reply.sweeps[0].rewardItem = [new() { bid = 4001, num = 2 }, new() { bid = 8001, num = 1 }, new() { bid = 4001, num = 3 }];
        reply.rewardItem = [new() { bid = 4001, num = 4 }];
        Sweep(_ => reply, "SaodangBtn");
        game.StepUntil(() => game.Exists("AnimationOBj"));
        Assert.Equal(["childItem_4001", "childItem_8001"], game.RowsOf("RewardItem_0/items"));
        Assert.Equal("9", game.TextOf("childItem_4001/ItemNumLab"));
    }

    [Theory]
    [InlineData(2, 7, 0, 199)]
    [InlineData(3, 0, 14, 25000)]
    public void No_sweep_without_three_stars_or_after_the_last_purchase(int stars, int attempts, int bought, int text)
    {
        OpenAfter(10101, stars: stars, attempts: attempts, bought: bought);
        Sweep(_ => Swept());
        game.Step(2);
        Assert.Equal(Dialogs.Text(text), Tip);
        Assert.Empty(game.Server.Sent<PBFubenSweepRequest>());
    }

    [Theory]
    [InlineData(PlatformType.Dravik, 100)]
    [InlineData(PlatformType.Morvane, 20)]
    public void The_shown_price_is_enough_to_buy_attempts(PlatformType edition, int price)
    {
        OpenAfter(10101, attempts: 0);
        (Client.Platform, Client.MoneyData[mMoneyType.MONEY_DIAMOND]) = (edition, price);
        PressAndWait("Dungeon_10101");
        PressAndWait("StartDungeon");
        Assert.Contains(game.Texts, text => text.Contains($" {price} diamonds"));
        PressAndWait("MessageBoxUI/OKBtn");
        Assert.Equal(10101, Assert.Single(game.Server.Sent<PBBuyFubenRequest>()).fid);
    }

    [Fact]
    public void A_stage_without_attempts_looks_so_until_some_are_bought()
    {
        OpenAfter(10101, attempts: 0);
        PressAndWait("Dungeon_10101");
        Assert.Equal((3, "No attempts left today."), (GreyButtons(), game.TextOf("sweepObstacle")));
        game.Push(new PBBuyFubenResponse { fid = 10101, num = 5 });
        Assert.Equal((0, ""), (GreyButtons(), game.TextOf("sweepObstacle")));

        static int GreyButtons() => ((string[])["StartDungeon", "SaodangBtn", "SaodangBtn10"])
            .Select(static name => DungeonInfoUI.Instance.Owner.FindDeep(name)!.Get<MobUIClickButton>()!)
            .Count(static button => button.mSprite!.color != button.mOrgColor);
    }

    [Theory]
    [InlineData(ReadyType.Ready_PVE, 22101)]
    [InlineData(ReadyType.Ready_Daily, 20101)]
    public void Trials_and_daily_fights_show_no_attempts_and_no_sweep(ReadyType mode, int stage)
    {
        HeadlessGame.AddRows(DailyDungeonTable.Instance, "mID=900 mTargetType=1 mMaxKill=12 mRewardType=3 mRewardID=4001 mRewardNum=2");
        (Client.mReadyType, Client.FightTarget.dailyRewardRuleId, DungeonInfoUI.Instance.mSelDungeon) = (mode, 900, Row(stage));
        game.Open("DungeonInfoUI");
        game.Step(10);
        Assert.False(game.Exists("numInfo") || game.Exists("SaodangBtn") || game.Exists("BuyNumBtn") || Client.DungeonData.ContainsKey(stage));
        Assert.Equal(mode == ReadyType.Ready_Daily, game.Texts.Contains("X 2") && game.Texts.Contains(Dialogs.Text(1305)));
    }

    [Fact]
    public void A_star_reward_is_claimable_at_exactly_its_stars_and_only_once()
    {
        OpenAfter(10104, stars: 2);
        game.Server.Answer((PBFBStarRewardRequest request) => new PBFBStarRewardResponse { rewardid = request.rewardid });
        Assert.True(Map.boxRedPoint.Enabled);
        PressAndWait("starReward");
        PressAndWait("getRewardBtn1012");
        Assert.Contains(game.Texts, text => text.StartsWith("Stars still missing: ", StringComparison.Ordinal));
        Assert.Empty(game.Server.Sent<PBFBStarRewardRequest>());
        PressAndWait("getRewardBtn1011");
        Assert.Equal(("Claimed", false, false), (game.TextOf("getRewardBtn1011"), Claimable(1011), Map.boxRedPoint.Enabled));

        static bool Claimable(int id) => DungeonStarRewardUI.Instance.Owner.FindDeep($"getRewardBtn{id}")!.Get<MobUIClickButton>()!.clickEnabled;
    }
}
