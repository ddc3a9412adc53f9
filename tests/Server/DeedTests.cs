using protobuf;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public sealed class DeedTests : ServerTest
{
    [Fact]
    public void Deeds_are_tallied_by_date_across_restarts_and_forgotten_after_a_month()
    {
        var first = DateOnly.FromDateTime(Clock.Now.Date);
        foreach (var (day, amount) in ((int, int)[])[(0, 1), (1, 10), (0, 100), (3, 1000)]) // the clock is set back once
        {
            GoTo(day);
            Server.Edit("ann", player => player.Did(Deed.ArenaFight, amount));
        }
        Restart();
        Assert.Equal([101, 111, 1010, 1111], [Tally(0, 0), Tally(0, 2), Tally(1, 3), Tally(0, 9)]);
        Assert.Equal(1000, Server.Read("ann", player => player.DoneToday(Deed.ArenaFight)));
        for (var day = 4; day <= 34; day++) GoTo(day);
        Assert.Equal(1000, Tally(0, 34));

        void GoTo(int day)
        {
            Clock.Now = new(first.AddDays(day), new(12, 0), TimeSpan.Zero);
            Player().LogIn();
        }

        int Tally(int from, int to) =>
            Server.Read("ann", player => player.DoneBetween(Deed.ArenaFight, first.AddDays(from), first.AddDays(to)));
    }

    [Fact]
    public void Only_diamonds_that_were_paid_count_as_spent()
    {
        var ann = Player();
        var before = ann.LogIn().info.money[(int)mMoneyType.MONEY_DIAMOND];
        Assert.Equal("", ann.ResultOf(new PBBuyGoldRequest { num = 2 }));
        var spent = before - Server.Read("ann", player => player.Owns(mMoneyType.MONEY_DIAMOND));
        Server.Edit("ann", player => player.Money[mMoneyType.MONEY_DIAMOND] = 0);
        Assert.Equal("You are short of diamonds.", ann.ResultOf(new PBBuyPowerRequest()));
        Assert.Equal(spent, Server.Read("ann", player => player.DoneToday(Deed.DiamondsSpent)));
    }

    [Theory]
    [InlineData(100, Veteran.NormalChapters)]
    [InlineData(200, 12)] // level 60
    [InlineData(300, Veteran.EliteChapters)]
    [InlineData(400, 6)] // 20 heroes, but not 25
    public void Tasks_of_a_line_can_be_claimed_up_to_the_value_reached(int line, int reached)
    {
        var ann = VeteranPlayer();
        for (var task = 1; task <= reached; task++) Assert.Equal("", ann.ResultOf(new PBTaskSubmitRequest { type = 1, tid = line + task }));
        Assert.Equal("This task isn't done yet.", ann.ResultOf(new PBTaskSubmitRequest { type = 1, tid = line + reached + 1 }));
    }

    [Theory]
    [InlineData(0, false)] // no place yet
    [InlineData(101, false)]
    [InlineData(100, true)]
    [InlineData(1, true)]
    public void Arena_goal_is_met_by_the_named_place_or_a_better_one(int place, bool met) => Assert.Equal(met, StandingKind.ArenaPlace.Meets(place, 100));

    [Fact]
    public void Test_player_veteran_starts_with_nothing_used_up_today()
    {
        var ann = VeteranPlayer();
        Assert.All(ann.Ask<PBTaskListResponse>(new PBTaskListRequest { type = 2 }).tasks, task => Assert.Equal(0, task.complete_num));
        Assert.StartsWith("+", ann.ResultOf(new PBBuyPowerRequest()));
        Assert.Equal("", ann.ResultOf(new PBStartFightRequest { bid = 10901, fight = ann.LogIn().fight }));
    }
}
