using protobuf;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public sealed class CampaignTests : ServerTest
{
    readonly TestPlayer ann;

    public CampaignTests()
    {
        ann = Player();
        ann.LogIn();
    }

    [Fact]
    public void A_win_is_booked_once_and_told_in_the_order_that_the_result_window_needs()
    {
        var start = ann.Ask<PBStartFightResponse>(new PBStartFightRequest { bid = 10101, fight = [101, 103] });
        Assert.Equal([(101, (int)RoleATTR.ATTR_FightMax), (103, (int)RoleATTR.ATTR_FightMax)], start.infos.Select(hero => (hero.hid, hero.attrs.Count)));
        var end = ann.Ask<PBEndFightResponse>(new PBEndFightRequest { bid = 10101, die = 1 });
        Assert.Equal([101, 103], end.rewardExp.Select(hero => hero.hid));
        Assert.Equal([20004, 20022], ann.ReceivedIds.Take(2)); // the first win brings the second level
        Assert.True(ann.ReceivedIds.ToList().IndexOf(20007) < ann.ReceivedIds.ToList().IndexOf(20008));
        var stage = Assert.Single(ann.Ask<PBFuBensResponse>(new PBFuBensRequest()).infos);
        Assert.Equal((10101, 2, 4), (stage.bid, stage.star, stage.num));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_resent_result_gets_the_first_answer_and_pays_nothing_more(int result)
    {
        Assert.Equal("", Begin(10101));
        var first = ann.Ask<PBEndFightResponse>(new PBEndFightRequest { bid = 10101, win = result });
        var paid = Program.SetInfo(ann.LogIn().info);
        var again = ann.Ask<PBEndFightResponse>(new PBEndFightRequest { bid = 10101, win = 0 });
        Assert.Equal(Program.SetInfo(first), Program.SetInfo(again));
        Assert.Equal(paid, Program.SetInfo(ann.LogIn().info));
        Assert.Equal(1 - result, ann.Ask<PBFuBensResponse>(new PBFuBensRequest()).infos.Count);
    }

    [Fact]
    public void A_fight_that_is_open_over_a_restart_is_still_paid()
    {
        Assert.Equal("", Begin(10101));
        Restart();
        var again = Player();
        again.LogIn();
        Assert.NotEmpty(again.Ask<PBEndFightResponse>(new PBEndFightRequest { bid = 10101 }).rewardExp);
    }

    [Fact]
    public void A_result_counts_only_for_the_fight_that_is_open()
    {
        Assert.Equal("This fight is over.", End(10101));
        Assert.Equal("", Begin(10101));
        Assert.Equal("This fight is over.", End(10102));
        Assert.Equal("", ann.Ask<PBExitFightResponse>(new PBExitFightRequest { fid = 10101 }).result);
        Assert.Equal("This fight is over.", End(10101));

        string End(int stage) => ann.Ask<PBEndFightResponse>(new PBEndFightRequest { bid = stage }).result;
    }

    [Theory]
    [InlineData(10102, 101, "The road doesn't lead there yet.")]
    [InlineData(50102, 101, "This stage opens at level 10.")]
    [InlineData(10101, 513, "This team can't go.")] // somebody else's hero
    [InlineData(99999, 101, "Nobody knows this place.")]
    public void Fight_with_an_invalid_stage_or_team_is_refused(int stage, int hero, string refusal) =>
        Assert.Equal(refusal, ann.ResultOf(new PBStartFightRequest { bid = stage, fight = [hero] }));

    [Fact]
    public void The_fourth_place_and_the_elite_stages_open_on_the_way()
    {
        const int opener = 10208, elite = 50102;
        List<int> four = [101, 103, 108, 102];
        Assert.Equal("The fourth place of the team isn't open yet.", Team(four));
        using var _ = Registry.Enter(Tables);
        for (var stage = 10101; stage <= opener; stage = Row(stage).mNextDungeon)
        {
            if (stage == 10103) Assert.Equal("This stage opens at level 10.", Begin(elite)); // its twin is won, but the player is young
            Clock.Now += TimeSpan.FromDays(1);
            while (ann.LogIn().info.level < Row(stage).mMinLevel) Win(10101);
            Win(stage);
        }
        Assert.Equal("", Team(four));

        static DungeonInfo Row(int stage) => DungeonInfoTable.Instance.getDungeonInfo(stage)!;

        string Team(List<int> heroes) => ann.ResultOf(new PBChangeTeamRequest { team = heroes });
    }

    [Fact]
    public void An_elite_stage_waits_for_its_normal_twin()
    {
        const int nextElite = 50502, twin = 10502;
        var bob = VeteranPlayer("bob");
        var request = new PBStartFightRequest { bid = nextElite, fight = [101] };
        Assert.Equal("", bob.ResultOf(request));
        Server.Edit("bob", player => player.Stages.Remove(twin));
        Assert.Equal("The road doesn't lead there yet.", bob.ResultOf(request));
    }

    [Fact]
    public void A_win_costs_the_stamina_of_its_stage()
    {
        using var _ = Registry.Enter(Tables);
        var before = ann.LogIn().info;
        Win(10101);
        var after = ann.LogIn().info;
        var ofNewLevels = Enumerable.Range(before.level + 1, after.level - before.level).Sum(PlayerGrowth.StaminaOf);
        Assert.Equal(before.curPower - DungeonInfoTable.Instance.getDungeonInfo(10101)!.mUseVitality + ofNewLevels, after.curPower);
    }

    [Theory]
    [InlineData(11, 0)] // the notice of a new level names no energy yet
    [InlineData(12, PlayerGrowth.EnergyOfLevel)]
    public void A_new_level_brings_the_energy_that_its_notice_shows(int level, int energy)
    {
        var before = ann.LogIn().info.vim;
        Server.Edit("ann", player =>
        {
            player.Level = level;
            player.AddExperience(PlayerGrowth.ExperienceOf(level));
        });
        Assert.Equal(before + energy, ann.LogIn().info.vim);
    }

    [Fact]
    public void The_highest_level_is_promised_no_experience_but_the_fight_that_brings_it_is()
    {
        const int last = PlayerGrowth.MaxLevel - 1;
        Server.Edit("ann", player => (player.Level, player.Experience) = (last, PlayerGrowth.ExperienceOf(last) - 1));
        Assert.True(Gain() > 0);
        Assert.Equal(0, Gain());

        int Gain()
        {
            Assert.Equal("", Begin(10101));
            return ann.Ask<PBEndFightResponse>(new PBEndFightRequest { bid = 10101 }).power;
        }
    }

    [Fact]
    public void The_notice_of_a_new_level_counts_its_stamina_from_what_the_fight_has_left()
    {
        Win(10101);
        var notice = ann.Received<PBPlayerUpLevelResponse>()!;
        Assert.Equal((101 - 6, 101 - 6 + PlayerGrowth.StaminaOf(2) + PlayerGrowth.StaminaOf(3)), (notice.cur_power, notice.n_cur_power));
    }

    [Fact]
    public void A_lost_fight_costs_nothing()
    {
        Assert.Equal("", Begin(10101));
        Assert.Null(ann.Received<PBRefreshPlayer>());
        Assert.Equal("", ann.ResultOf(new PBEndFightRequest { bid = 10101, win = 1 }));
        Assert.Null(ann.Received<PBRefreshPlayer>());
        Assert.Empty(ann.Ask<PBFuBensResponse>(new PBFuBensRequest()).infos);
    }

    [Fact]
    public void A_task_gives_its_reward_once_and_makes_room_for_the_next()
    {
        const int threeHeroes = 401, fiveHeroes = 402;
        Win(10101);
        Win(10102);
        Win(10103);
        var task = ann.Ask<PBTaskListResponse>(new PBTaskListRequest { type = 1 }).tasks.Find(task => task.tid == threeHeroes)!;
        Assert.Equal((3, 3, 1), (task.complete_num, task.max_num, task.stat));
        Assert.NotEmpty(ann.Ask<PBTaskSubmitResponse>(new PBTaskSubmitRequest { type = 1, tid = threeHeroes }).rewards);
        Assert.NotNull(ann.Received<PBRefreshPlayer>());
        Assert.Equal("This task isn't done yet.", ann.ResultOf(new PBTaskSubmitRequest { type = 1, tid = threeHeroes }));
        Assert.Null(ann.Received<PBRefreshPlayer>());
        Assert.Equal("This task isn't done yet.", ann.ResultOf(new PBTaskSubmitRequest { type = 1, tid = fiveHeroes }));
        Assert.Contains(ann.Ask<PBTaskListResponse>(new PBTaskListRequest { type = 1 }).tasks, task => task.tid == fiveHeroes);
    }

    /// <summary>The client drops the dots of tasks before a certain level.</summary>
    [Fact]
    public void A_new_level_tells_of_rewards_that_still_wait()
    {
        const int tasks = 2;
        Win(10101);
        Assert.Contains(tasks, ann.Received<PBRedPointNotice>()?.index ?? []);
    }

    [Fact]
    public void Daily_points_open_boxes_until_the_day_ends()
    {
        const int tenWins = 1;
        for (var i = 0; i < 10; i++) Win(10101 + i / 5);
        var claim = ann.Ask<PBTaskSubmitResponse>(new PBTaskSubmitRequest { type = 2, tid = tenWins });
        Assert.Equal(("", 20), (claim.result, claim.curMark));
        Assert.Null(ann.Received<PBTaskRefreshResponse>());
        Assert.Equal("This box takes more points.", ann.ResultOf(new PBTaskMarkBoxRequest())); // the first box takes 30
        Clock.Now += TimeSpan.FromDays(1);
        var list = ann.Ask<PBTaskListResponse>(new PBTaskListRequest { type = 2 });
        Assert.Equal((0, "0000", 0), (list.mark, list.receive, list.tasks.Find(task => task.tid == tenWins)!.stat));
    }

    [Fact]
    public void Boxes_and_stars_pay_once()
    {
        const int box = 10103, chapter = 101, eightStars = 1011;
        Assert.Equal("This box is still locked.", ann.ResultOf(new PBFBBoxRequest { boxid = box }));
        Win(10101);
        Win(10102);
        Assert.Equal("This takes more stars.", ann.ResultOf(new PBFBStarRewardRequest { chapterid = chapter, rewardid = eightStars }));
        Win(10103);
        Assert.Equal("", ann.ResultOf(new PBFBBoxRequest { boxid = box }));
        Assert.Equal("This box has been opened.", ann.ResultOf(new PBFBBoxRequest { boxid = box }));
        Assert.Equal("", ann.ResultOf(new PBFBStarRewardRequest { chapterid = chapter, rewardid = eightStars }));
        Assert.Equal("This reward has been taken.", ann.ResultOf(new PBFBStarRewardRequest { chapterid = chapter, rewardid = eightStars }));
        var list = ann.Ask<PBFuBensResponse>(new PBFuBensRequest());
        Assert.Equal([box, eightStars], list.boxs.Concat(list.starRewards));
    }

    string Begin(int stage) => ann.ResultOf(new PBStartFightRequest { bid = stage, fight = [101] });

    void Win(int stage)
    {
        Assert.Equal("", Begin(stage));
        Assert.Equal("", ann.ResultOf(new PBEndFightRequest { bid = stage }));
    }
}
