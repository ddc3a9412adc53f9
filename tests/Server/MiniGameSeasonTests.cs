using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

/// <summary>Plays whole seasons through requests, so that a change of prices, goals or the bots' pace shows in what a player reaches.</summary>
public sealed class MiniGameSeasonTests : ServerTest
{
    TestPlayer ann = null!;

    [Theory]
    [InlineData(MiniGame.Wall, 1, 0, 30, 70, 2)]
    [InlineData(MiniGame.Wall, 3, 0, 2, 20, 0)]
    [InlineData(MiniGame.Wall, 3, 20, 1, 1, 0)]
    [InlineData(MiniGame.Board, 1, 0, 35, 80, 2)]
    [InlineData(MiniGame.Board, 3, 0, 1, 25, 0)]
    [InlineData(MiniGame.Board, 3, 10, 1, 1, 0)]
    [InlineData(MiniGame.LuckyDial, 1, 0, 60, 100, 0)]
    [InlineData(MiniGame.LuckyDial, 1, 10, 11, 50, 0)]
    [InlineData(MiniGame.LuxuryDial, 1, 5, 30, 70, 0)]
    [InlineData(MiniGame.LuxuryDial, 1, 20, 1, 1, 0)]
    public void Daily_visits_and_purchases_decide_the_place(MiniGame game, int visits, int bought, int best, int worst, int mostGoalsMissed)
    {
        ann = VeteranPlayer();
        Server.Edit("ann", player => player.Money[mMoneyType.MONEY_DIAMOND] = 100_000);
        int[] hours = visits == 1 ? [19] : [12, 16, 21];
        var day = Clock.Now.AddHours(-12).AddDays(game == MiniGame.Board ? 5 : 0);
        do
        {
            foreach (var hour in hours)
            {
                Clock.Now = day.AddHours(hour);
                Visit(game, hour == hours[0] ? bought : 0);
            }
            day = day.AddDays(1);
        }
        while (Status(game).time > day.ToUnixTimeMilliseconds());

        Clock.Now = day.AddHours(-1);
        Assert.InRange(PlaceIn(game), best, worst);
        using var tables = Registry.Enter(Tables);
        var goalsMissed = MiniGameAchievement.All(game).Count() - Server.ReadMiniGame("ann", game).ClaimedAchievements.Count;
        Assert.InRange(goalsMissed, 0, mostGoalsMissed);
    }

    int PlaceIn(MiniGame game) => game switch
    {
        MiniGame.Wall => ann.Ask<PBWallRankResponse>(new PBWallRankRequest()).self,
        MiniGame.Board => ann.Ask<PBBigWealthRankResponse>(new PBBigWealthRankRequest()).self,
        _ => ann.Ask<PBDialRankResponse>(new PBDialRankRequest { type = game == MiniGame.LuckyDial ? 1 : 2 }).self,
    };

    PBActivityWall Status(MiniGame game) =>
        ann.Ask<PBSmallGameUpdateResponse>(new PBSmallGameUpdateRequest()).info.Single(status => status.id == (int)game);

    void Do(object request) => Assert.Equal("", ann.ResultOf(request));

    /// <summary>Uses up everything that is free, and buys some plays on top.</summary>
    void Visit(MiniGame game, int bought)
    {
        for (var plays = Status(game).num + bought; plays > 0; plays--)
        {
            switch (game)
            {
                case MiniGame.Wall:
                    if (plays <= bought) Do(new PBWallCountBuyRequest { num = 1 });
                    if (ann.Ask<PBWallFightResponse>(new PBWallFightRequest()).life == 0) Do(new PBWallRewardRequest());
                    break;
                case MiniGame.Board: Do(new PBBigWealthRandomRequest { num = 1, type = MiniGameRules.NormalRoll }); break;
                default: Do(new PBDialAwardRequest { type = game == MiniGame.LuckyDial ? 1 : 2, num = 1 }); break;
            }
        }
        if (game != MiniGame.Board) return;
        while (ann.ResultOf(new PBBigWealthRandomRequest { num = MiniGameRules.DieFaces, type = MiniGameRules.LuckyRoll }) == "") { }
        while (ann.ResultOf(new PBBigWealthRewardRequest()) == "") { }
    }
}
