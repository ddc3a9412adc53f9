using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Client.Story;

public sealed class StoryTests : IDisposable
{
    const int Scene = 9001, Barley = 102;

    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    static StoryUI Story => StoryUI.Instance;

    public void Dispose() => game.Dispose();

    static void Play(params string[] rows)
    {
        if (rows.Length > 0) HeadlessGame.AddRows(StoryInfoTable.Instance, [.. rows.Select(row => $"mID={Scene} mName= mPlayTime=100 {row}")]);
        StoryUI.Play(Scene);
    }

    [Fact]
    public void Only_the_first_second_of_the_first_line_ignores_presses()
    {
        Play("mTalkInfo=one", "mTalkInfo=two", "mTalkInfo=three");
        game.Press("StoryUI/Skip");
        game.Press("StoryUI/Next");
        Assert.Equal((true, "one"), (Story.isOpen, Story.TalkLab.text));
        game.Step(20);
        game.Press("StoryUI/Next");
        game.Press("StoryUI/Next");
        Assert.Equal("three", Story.TalkLab.text);
    }

    [Fact]
    public void A_press_just_after_a_line_has_gone_by_itself_leaves_the_next_one()
    {
        Play("mTalkInfo=one mPlayTime=30", "mTalkInfo=two", "mTalkInfo=three", "mTalkInfo=four");
        game.StepUntil(() => Story.TalkLab.text == "two", limit: 40);
        game.Press("StoryUI/Next");
        Assert.Equal("two", Story.TalkLab.text);
        game.Step(13);
        game.Press("StoryUI/Next");
        game.Press("StoryUI/Next");
        Assert.Equal("four", Story.TalkLab.text);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    [InlineData(77, false)] // of no known kind
    public void A_first_row_without_words_leads_on_at_once(int type, bool black)
    {
        Play($"mType={type}", "mType=3 mTalkInfo=caption");
        Assert.Equal(("caption", black), (Story.ScreenLab.text, Story.BlackObj.Active));
        game.Press("StoryUI/Skip");
        Assert.False(Story.isOpen);
    }

    [Fact]
    public void Story_lines_advance_in_real_time_while_the_time_scale_is_0()
    {
        game.World.Time.Scale = 0;
        Play("mType=4 mHeadID=1 mPlayTime=10", "mTalkInfo=two mPlayTime=10");
        game.Step(9);
        Assert.Single(Story.PicObj.Children);
        game.Step(2);
        Assert.Equal("two", Story.TalkLab.text);
        Assert.Empty(Story.PicObj.Children);
        game.Step(10);
        Assert.False(Story.isOpen);
    }

    [Fact]
    public void Previous_speaker_stays_visible_until_a_line_without_portrait()
    {
        string[] rows = ["mHeadID=101 mbLeft=1 mName=Wren", "mHeadID=108 mName=Pim", "mHeadID=0", "mHeadID=108 mName=Pim"];
        Play([.. rows.Select(row => row + " mPlayTime=2")]);
        foreach (var shown in ((bool, bool)[])[(true, false), (true, true), (false, false), (false, true)])
        {
            Assert.Equal(shown, (Story.left.Owner.Active, Story.right.Owner.Active));
            game.Step(2);
        }
    }

    [Fact]
    public void A_scene_without_rows_still_tells_the_guides_that_it_is_over()
    {
        HeadlessGame.AddRows(GuidInfoTable.Instance, "mID=9001 mDefultWindow= mGuidTarget=Wait mGuidFinType=5 mGuidFinName=StroyOver");
        GuidManager.Instance.StartBrachGuid(9001);
        Play();
        Assert.False(Story.isOpen);
        Assert.True(GuidManager.Instance.BranchGuidList.Single().bOver);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(Scene)]
    public void Boss_notice_is_postponed_to_the_next_return_while_a_star_reward_waits(int story)
    {
        HeadlessGame.AddRows(StoryInfoTable.Instance, $"mID={Scene} mName= mPlayTime=100 mTalkInfo=one");
        var client = GameClient.Instance;
        client.mRunFightType = RunFightType.RunFightType_Quick;
        (client.StoryID, client.mGetStarReward, client.mShowBoss, client.mBossId) = (story, true, true, 1);
        client.SetBackRoom();
        if (story > 0) Story.CloseSelf();
        game.Step(5);
        Assert.False(game.Exists("MessageWorldBossUI"));
        client.SetBackRoom();
        game.StepUntil(() => game.Exists("MessageWorldBossUI"), limit: 5);
    }

    [Fact]
    public void A_hero_who_joins_with_a_win_is_introduced_between_its_story_and_all_else()
    {
        HeadlessGame.AddRows(StoryInfoTable.Instance, $"mID={Scene} mName= mPlayTime=100 mTalkInfo=one");
        var client = GameClient.Instance;
        client.mGameState = GameState.GameState_Fight;
        game.Push(new PBRefreshHero { bInfo = [new() { hid = Barley }] });
        client.mGameState = GameState.GameState_Room;
        client.mRunFightType = RunFightType.RunFightType_Quick;
        (client.StoryID, client.mShowBoss, client.mBossId) = (Scene, true, 1);
        client.SetBackRoom();
        Assert.False(game.Exists("GetRoleUI"));
        Story.CloseSelf();
        game.Step(5);
        Assert.Equal(("Barley", false), (game.TextOf("GetRoleUI/NameLab"), game.Exists("MessageWorldBossUI")));
        game.Press("GetRoleUI/CloseUIBtn");
        game.StepUntil(() => game.Exists("MessageWorldBossUI"), limit: 5);
        Assert.False(game.Exists("GetRoleUI"));
    }

    [Theory]
    [InlineData(4, 10201, false)]
    [InlineData(5, 10108, false)]
    [InlineData(5, 10201, true)]
    [InlineData(9, 10201, true)] // the opening level was passed between two stories
    [InlineData(20, 10201, false)]
    [InlineData(5, 10202, false)] // a box waits behind 10201
    [InlineData(5, 10301, false)] // and behind the last stage of a chapter
    [InlineData(5, 10203, true)]
    [InlineData(5, 10201, false, true)]
    [InlineData(5, 10201, false, false, 2)]    // nothing can be swept
    [InlineData(5, 10201, false, false, 3, 0)] // the sweep would lead to a shop
    [InlineData(6, 10205, false, false, 3, 100, 22)] // another lesson waits for a level, which the sweep may bring
    [InlineData(5, 10205, true, false, 3, 100, 22)]  // and which it can't bring
    public void Sweep_guide_starts_after_a_story_only_at_home_within_its_levels_and_if_the_player_can_sweep(
        int level, int stage, bool starts, bool inFight = false, int stars = 3, int stamina = 100, int guidePoint = 1000)
    {
        var client = GameClient.Instance;
        LetSweep(level, stage, stars, stamina);
        client.PlayerInfo.guide_point = guidePoint;
        GuidManager.Instance.SetCheckGuid();
        Play("mTalkInfo=one");
        if (inFight) client.mGameState = GameState.GameState_Fight;
        Story.CloseSelf();
        Assert.Equal((starts, starts), (client.bSweep, client.GameSetting.bSweep));
    }

    [Theory]
    [InlineData(RunFightType.RunFightType_Normal, true)]
    [InlineData(RunFightType.RunFightType_Quick, false)] // back in the arena
    public void Sweep_guide_starts_after_a_fight_of_the_campaign_only(RunFightType run, bool starts)
    {
        LetSweep(level: 9, stage: 10201, stars: 3, stamina: 100);
        FightRender.Instance.FightType = eFightType.FightType_PVE;
        GameClient.Instance.mRunFightType = run;
        GameClient.Instance.SetBackRoom();
        game.Step(5);
        Assert.Equal(starts, GameClient.Instance.bSweep);
    }

    static void LetSweep(int level, int stage, int stars, int stamina)
    {
        const int Wren = 101;
        var client = GameClient.Instance;
        client.FormationList.Clear();
        client.FormationList.Add(Wren);
        client.HeroData[Wren] = new() { hid = Wren, props = [.. Enumerable.Range(0, 4).Select(static _ => new PBPropsInfo())] };
        client.DungeonBoxList.AddRange(Enumerable.Range(10101, 8));
        client.SelDungeonID = DungeonInfoTable.Instance.mData.Values.Single(row => row.mNextDungeon == stage).mID;
        foreach (var won in (int[])[.. Enumerable.Range(10101, 8), client.SelDungeonID])
            client.DungeonData[won] = new() { bid = won, star = stars, num = 10 };
        (client.PlayerInfo.level, client.PlayerInfo.curPower) = (level, stamina);
        (client.DungeonNowID, client.GameSetting.bSweep) = (stage, false);
    }
}
