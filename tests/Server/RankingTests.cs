using protobuf;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public class RankingTests : ServerTest
{
    static PBCommonRankResponse Ranking(TestPlayer player, RankType type) =>
        player.Ask<PBCommonRankResponse>(new PBCommonRankRequest { type = (int)type });

    [Theory]
    [InlineData(RankType.RANK_LEVEL, StandingKind.Level)]
    [InlineData(RankType.RANK_POWER, StandingKind.Power)]
    [InlineData(RankType.RANK_DUNGEONSTAR, StandingKind.CampaignStars)]
    public void A_ranking_lists_the_best_fifty_and_the_true_own_rank(RankType type, StandingKind kind)
    {
        var reply = Ranking(VeteranPlayer(), type);
        var figures = Server.Run(() => Server.Population.Everyone().Select(who => who.Standing(kind)).OrderDescending().ToList());
        Assert.Equal(figures.Take(50), reply.list.Select(row => row.data));
        Assert.Equal(Server.Read("ann", player => player.Standing(kind)), reply.selfData);
        Assert.Equal(figures.IndexOf(reply.selfData) + 1, reply.selfRank);
    }

    [Fact]
    public void The_top_ten_are_those_of_the_power_ranking_also_where_a_bot_is_far_stronger_than_its_level_promises()
    {
        const int realmWithSuchABot = 79_191;
        Server.Run(() => Server.Realm.Seed = realmWithSuchABot);
        Restart();
        var ann = VeteranPlayer();
        Assert.Equal(Ranking(ann, RankType.RANK_POWER).list.Take(10).Select(row => row.pid), Ranking(ann, RankType.RANK_TOPTEN).list.Select(row => row.pid));
    }

    [Fact]
    public void A_gap_is_the_way_to_the_next_better_rank_not_to_the_top()
    {
        var board = new Leaderboard<string>([("ann", 40), ("bea", 100), ("cid", 60), ("dan", 60)]);
        Assert.Equal([20, 40, 0], new long[] { 40, 60, 100 }.Select(board.GapAbove));
    }

    [Fact]
    public void The_arena_ranking_follows_the_ladder()
    {
        var ann = VeteranPlayer();
        ann.Send(new PBPVPHomeRequest());
        var reply = ann.Ask<PBPVPListResponse>(new PBPVPListRequest());
        Assert.Equal(Enumerable.Range(1, 50), reply.infos.Select(row => row.index));
        Assert.Equal(Server.Run(() => (Server.Population.Bot(1).Pid, Server.Arena.PlaceOf(ann.Pid))), (reply.infos[0].pid, reply.self));
    }

    [Fact]
    public void Three_praises_a_day_pay_and_are_seen_by_the_other_player()
    {
        var (ann, bea) = (VeteranPlayer(), VeteranPlayer("bea"));
        Server.Edit("bea", player => player.Heroes[player.Team[0]].Foster = [900_000, 900_000, 900_000]);
        var gold = Server.Read("ann", player => player.Owns(mMoneyType.MONEY_GOLD));
        foreach (var place in (int[])[0, 11, -1, int.MinValue])
            Assert.Equal("Nobody stands on that place.", ann.ResultOf(new PBTopTenPraiseRequest { index = place }));
        var paid = Enumerable.Range(0, 3).Sum(_ => ann.Ask<PBTopTenPraiseResponse>(new PBTopTenPraiseRequest { index = 1 }).num);
        Assert.Equal((bea.Pid, 3), Ranking(bea, RankType.RANK_TOPTEN).list.Select(row => (row.pid, row.data)).First());

        Restart();
        (ann = Player()).LogIn();
        Assert.Equal("You have no praise left for today.", ann.ResultOf(new PBTopTenPraiseRequest { index = 1 }));
        Assert.Equal(gold + paid, Server.Read("ann", player => player.Owns(mMoneyType.MONEY_GOLD)));
        Assert.Equal(0, Ranking(ann, RankType.RANK_TOPTEN).selfRank);
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal(3, Ranking(ann, RankType.RANK_TOPTEN).selfRank);
    }

    [Fact]
    public void Unknown_rankings_and_newcomers_are_refused()
    {
        var ann = VeteranPlayer();
        Assert.Equal("Nobody keeps such a ranking.", ann.ResultOf(new PBCommonRankRequest { type = 7 }));
        Assert.Equal("Nobody keeps such a ranking.", ann.ResultOf(new PBWBossRankRequest { type = 5 }));
        var bob = Player("bob");
        bob.LogIn();
        Assert.Equal("The rankings aren't open to you yet.", bob.ResultOf(new PBTopTenPraiseRequest { index = 1 }));
        Assert.Equal("Friend bosses aren't open to you yet.", bob.ResultOf(new PBWBossListRequest()));
        Assert.Equal("Dragons aren't open to you yet.", bob.ResultOf(new PBDragonFightRequest()));
    }
}
