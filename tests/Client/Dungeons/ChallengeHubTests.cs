using protobuf;
using Veloria.Client;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Tables;
using static Veloria.Client.TypeOfDiamondDungeon;

namespace Veloria.Tests.Client.Dungeons;

public sealed class ChallengeHubTests
{
    [Theory]
    [InlineData("", 1, 0, UNCOMPLETE_UNLOCK)]
    [InlineData("", 1, 1, UNCOMPLETE_LOCKED)]
    [InlineData("", 2, 0, UNCOMPLETE_LOCKED)]
    [InlineData("2", 1, 1, COMPLETED)]
    [InlineData("2", 1, 2, UNCOMPLETE_UNLOCK)]
    [InlineData("2", 1, 3, UNCOMPLETE_LOCKED)]
    [InlineData("54", 3, 0, UNCOMPLETE_LOCKED)]
    [InlineData("55", 3, 0, UNCOMPLETE_UNLOCK)]
    [InlineData("55", 4, 0, UNCOMPLETE_LOCKED)]
    public void Stages_of_the_book_open_one_after_the_other(string clearedByPage, int page, int stage, TypeOfDiamondDungeon state) => Assert.Equal(state,
        new BookProgress([.. clearedByPage.Select(cleared => new PBBookInfo { status = [.. new int[cleared - '0']] })]).CheckDungeonType(page, stage));

    [Fact]
    public void A_locked_challenge_names_its_level_in_place_of_its_hint()
    {
        using var game = HeadlessGame.LoggedIn();
        GameClient.Instance.PlayerInfo.level = 9;
        game.Open("DailyChallengeUI");
        Assert.True(game.Exists("pvpBtn/hint") && !game.Exists("pvpBtn/opening"));
        Assert.Equal("Opens at level 20", game.TextOf("towerBtn/opening"));
        Assert.False(game.Exists("towerBtn/hint"));
    }

    [Fact]
    public void Todays_challenges_come_first_by_attempts_then_id()
    {
        using var game = HeadlessGame.LoggedIn();
        List<PBIntIntEntry> sent = [.. new[] { (4, 9), (5, 1), (2, 9), (1, 1), (3, 2) }.Select(e => new PBIntIntEntry { key = e.Item1, value = e.Item2 })];
        Assert.Equal([3, 1, 5, 4, 2], DailyChallengeUI.InOrder(sent, weekday: 1, level: 60).Select(entry => entry.key));
    }

    [Theory]
    [InlineData(12, 101)]
    [InlineData(60, 105)]
    [InlineData(98, 107)]
    public void The_hardest_open_difficulty_is_in_sight_at_once(int level, int difficulty)
    {
        using var game = HeadlessGame.LoggedIn();
        GameClient.Instance.PlayerInfo.level = level;
        game.Server.Answer((PBDailyDunHomeRequest _) => new PBDailyDunHomeResponse { dungeons = [new() { key = 1, value = 2 }] });
        DailyChallengeUI.Instance.currentState = DailyChallengeUI.DailyPage;
        game.Open("DailyChallengeUI");
        game.Press("chanllenge1");
        game.Step();
        Assert.NotNull(Screen.Reachable($"DetailsItem{difficulty}/ChallengeBtn"));
    }

    [Theory]
    [InlineData(Trials.Open, "SelectDifficultyObj")]
    [InlineData(Trials.Closed, "TryTrainTipsObj")]
    public void The_server_says_whether_a_trial_is_open_also_at_midnight(int nextDay, string panel)
    {
        using var game = HeadlessGame.LoggedIn();
        game.Clock.Now = new(2026, 6, 1, 12, 0, 0, TimeSpan.Zero); // a Monday, when our own server has the right one closed
        GameClient.Instance.PlayerInfo.level = 60;
        var state = Trials.Open;
        game.Server.Answer((PBSFightHomeRequest request) => new PBSFightHomeResponse { type = request.type, stat = state, num = 1 });
        GameClient.Instance.CheckSFightType(SFightType.ST_FightA);
        game.Press("TryObj2");
        game.Press("BtnObj_22111");
        game.Step(10);
        game.Press("DungeonInfoUI/CloseUI");
        state = nextDay;
        game.Push(new PBRefreshNotice { type = (int)RefreshNotice.NOTICE_0AM });
        game.Step(40);
        Assert.Equal([panel], new[] { "SelectDifficultyObj", "TryTrainTipsObj" }.Where(game.Exists));
    }

    [Fact]
    public void A_trial_is_refused_until_its_cool_down_has_run_out()
    {
        using var game = HeadlessGame.LoggedIn();
        var client = GameClient.Instance;
        client.PlayerInfo.level = 60;
        game.Server.Answer((PBSFightHomeRequest request) =>
            new PBSFightHomeResponse { type = request.type, stat = 1, num = request.type == 10 ? 1 : 0, open_cd = 8000 });
        client.CheckSFightType(SFightType.ST_FightA);
        game.StepUntil(() => TryTrainUI.Opened != null, limit: 40);
        Assert.StartsWith("Again in 00:0", game.TextOf("TryObj1/state"));
        game.Press("TryObj1");
        game.Press("BtnObj_22101");
        Assert.Null(DungeonInfoUI.Opened);
        game.StepUntil(() => game.TextOf("TryObj1/state") == "Ready", limit: 600);
        Assert.Equal("No attempts left today.", game.TextOf("TryObj2/state"));
        game.Press("BtnObj_22101");
        Assert.NotNull(DungeonInfoUI.Opened);
    }

    [Fact]
    public void Without_purchases_left_none_is_asked_for_and_the_way_leads_to_more_VIP()
    {
        using var game = HeadlessGame.LoggedIn();
        GameClient.Instance.PlayerInfo.level = 60;
        game.Server.Answer((PBDailyDunHomeRequest _) => new PBDailyDunHomeResponse { curbuy = 0, maxbuy = 1 });
        DailyChallengeUI.Instance.currentState = DailyChallengeUI.DailyPage;
        game.Open("DailyChallengeUI");
        game.Press("addNumBtn");
        game.Press("buyNumObj/OKBtn");
        game.Step(2);
        Assert.Contains("Diamond shop", game.Texts);
        Assert.Empty(game.Server.Sent<PBBuyNumRequest>());
    }

    [Fact]
    public void Quick_presses_buy_one_attempt()
    {
        using var game = HeadlessGame.LoggedIn();
        (GameClient.Instance.PlayerInfo.level, GameClient.Instance.MoneyData[mMoneyType.MONEY_DIAMOND]) = (60, 1000);
        game.Server.Answer((PBDailyDunHomeRequest _) => new PBDailyDunHomeResponse { curbuy = 5, maxbuy = 5 });
        DailyChallengeUI.Instance.currentState = DailyChallengeUI.DailyPage;
        game.Open("DailyChallengeUI");
        game.Server.Answer((PBBuyNumRequest _) => new PBBuyNumResponse { type = DailyDungeons.PurchaseType, buynum = 4, buymax = 5 });
        game.Press("addNumBtn");
        game.Step(10);
        var button = Screen.PlaceOf(Screen.Shown("buyNumObj/OKBtn").Single());
        for (var press = 0; press < 10; press++)
        {
            game.Tap(button);
            game.Step(7);
        }
        Assert.Single(game.Server.Sent<PBBuyNumRequest>());
    }
}
