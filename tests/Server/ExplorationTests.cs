using protobuf;
using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public class ExplorationTests : ServerTest
{
    const int Wren = 101, Barley = 102, LongStroll = 13;

    TestPlayer ann;

    public ExplorationTests() => ann = VeteranPlayer();

    static PBStartMysticalRequest Start(int map = 1, int cost = LongStroll, int hero = Wren) => new() { bid = map, consume = cost, hero = hero };

    static PBMysticalResponse Maps(TestPlayer viewer, string pid) => viewer.Ask<PBMysticalResponse>(new PBMysticalRequest { pid = pid });

    int Holds(int item) => Server.Read("ann", player => Currencies.OfItem(item) is { } money ? player.Owns(money) : player.Owns(item));

    /// <summary>Ann's exploration of the first map collapses an hour after it began.</summary>
    void Collapse()
    {
        Assert.Equal("", ann.ResultOf(Start()));
        Server.Edit("ann", player => player.Explorations[1].Collapse = new(201, Server.Now + 3_600_000));
        Assert.Empty(Maps(ann, ann.Pid).mystical[0].bollapseEvent);
        Clock.Now += TimeSpan.FromHours(1);
    }

    [Theory]
    [InlineData(4, 11, Barley, "The guards of this place are still there.")]
    [InlineData(0, 11, Barley, "The guards of this place are still there.")]
    [InlineData(1, 11, Barley, "Somebody is exploring here already.")]
    [InlineData(2, 11, Wren, "This hero can't set out.")]
    [InlineData(2, 11, 9999, "This hero can't set out.")]
    [InlineData(2, 14, Barley, "Nobody travels that way.")]
    [InlineData(2, 21, Barley, "This takes a higher VIP level.")]
    [InlineData(2, 12, Barley, "You are short of energy.")]
    [InlineData(2, 11, Barley, "")] // exactly enough
    public void A_start_is_checked_before_it_is_paid(int map, int cost, int hero, string refusal)
    {
        Assert.Equal("", ann.ResultOf(Start()));
        Server.Edit("ann", player => player.Energy.Count = 4);
        Assert.Equal(refusal, ann.ResultOf(Start(map, cost, hero)));
        Assert.Equal(refusal == "" ? 0 : 4, Server.Read("ann", player => player.Energy.Count));
    }

    [Fact]
    public void The_finds_are_those_of_the_map_and_are_paid_once_at_the_end_also_after_a_restart()
    {
        var exploration = ann.Ask<PBStartMysticalResponse>(Start()).mystical!;
        Server.Edit("ann", player => player.Explorations[1].Collapse = null);
        var (finds, map) = Server.Run(() => (ExplorationRules.Yield(exploration), MysticalInfoTable.Instance.GetMysticalInfo(1)!));
        Assert.Equal(16, exploration.reward.Count);
        Assert.All(finds, find => Assert.Contains(find.mId, map.mReward.Concat(map.mHeroPatch).Select(item => item.mID)));
        var (before, claim) = (finds.ConvertAll(find => Holds(find.mId)), new PBGetMysticalRewardRequest { bid = 1 });
        Clock.Now += TimeSpan.FromHours(8) - TimeSpan.FromSeconds(2);
        Assert.Equal("Your hero is still on the way.", ann.ResultOf(claim));
        Restart();
        (ann = Player()).LogIn();
        Clock.Now += TimeSpan.FromSeconds(1);
        Assert.Equal("", ann.ResultOf(claim));
        Assert.Equal("There is nothing to claim here.", ann.ResultOf(claim));
        Assert.Equal(finds.Select((find, i) => before[i] + find.mNum), finds.Select(find => Holds(find.mId)));
        Assert.Equal((1, 0, 0), Maps(ann, ann.Pid).mystical[0] is var idle ? (idle.clear, idle.hero, idle.overTime) : default);
    }

    [Fact]
    public void Every_item_that_a_map_shows_has_a_find() => Server.Run(() => Assert.All(
        MysticalInfoTable.Instance.mData.Values.SelectMany(map => map.mReward.Concat(map.mHeroPatch)),
        item => Assert.Contains(ExploreInfoTable.Instance.mData.Values, row => row.mId < 200 && row.mRewardID == item.mID)));

    [Fact]
    public void Only_the_next_guards_can_be_fought_and_only_a_win_opens_their_map()
    {
        Assert.Equal("These guards aren't next.", ann.ResultOf(new PBMysticalFightRequest { bid = 5 }));
        Assert.Equal("This fight is over.", ann.ResultOf(new PBMysticalEndFightRequest { bid = 4 }));
        foreach (var result in (int[])[1, 0])
        {
            Assert.Equal("", ann.ResultOf(new PBMysticalFightRequest { bid = 4 }));
            Assert.Equal("This fight is over.", ann.ResultOf(new PBMysticalEndFightRequest { bid = 8 }));
            for (var told = 0; told < 2; told++) Assert.Equal("", ann.ResultOf(new PBMysticalEndFightRequest { bid = 4, win = result }));
            Assert.Equal(1 - result, Maps(ann, ann.Pid).mystical[3].clear);
        }
        Assert.Equal(Veteran.Diamonds + 50, Holds(Currencies.Diamonds));
    }

    [Fact]
    public void A_guard_fight_that_is_open_over_a_restart_pays_once()
    {
        Assert.Equal("", ann.ResultOf(new PBMysticalFightRequest { bid = 4 }));
        for (var told = 0; told < 2; told++)
        {
            Restart();
            (ann = Player()).LogIn();
            Assert.NotEmpty(ann.Ask<PBMysticalEndFightResponse>(new PBMysticalEndFightRequest { bid = 4 }).items);
            Assert.Equal((1, Veteran.Diamonds + 50), (Maps(ann, ann.Pid).mystical[3].clear, Holds(Currencies.Diamonds)));
        }
    }

    [Fact]
    public void Only_a_friend_sees_a_collapse_and_it_is_cleared_once()
    {
        var (bob, help) = (VeteranPlayer("bob"), new PBSaveMysticalBollapseRequest { pid = ann.Pid, mystical = 1 });
        Collapse();
        Assert.Equal("Only friends show their maps.", Maps(bob, ann.Pid).result);
        Assert.Equal("Only friends show their maps.", bob.ResultOf(help));
        Assert.Equal("Only friends show their maps.", ann.ResultOf(help));
        Server.Edit("bob", player => player.AddFriend(ann.Pid));
        Assert.Equal(1, Maps(bob, ann.Pid).mystical[0].bollapse);
        Assert.Equal("", bob.ResultOf(help));
        Assert.Equal("Nobody needs help here any more.", bob.ResultOf(help));
        Assert.Equal([201, 301], Maps(ann, ann.Pid).mystical[0].bollapseEvent.Select(happened => happened.eventid));
    }

    [Theory]
    [InlineData(true, 9, 1)]
    [InlineData(true, 10, 0)]
    [InlineData(false, 60, 1)]
    public void A_bot_that_is_a_friend_comes_after_ten_minutes(bool hasFriends, int minutes, int collapsed)
    {
        if (!hasFriends) Server.Edit("ann", player => player.Friends.Clear());
        Collapse();
        Clock.Now += TimeSpan.FromMinutes(minutes);
        if (!hasFriends) Server.Edit("ann", player => player.Friends.Clear());
        Assert.Equal(collapsed, Maps(ann, ann.Pid).mystical[0].bollapse);
    }

    [Fact]
    public void Each_bot_has_one_collapse_a_day_and_three_can_be_helped()
    {
        string Help(string pid) => ann.ResultOf(new PBSaveMysticalBollapseRequest
        {
            pid = pid, mystical = Maps(ann, pid).mystical.Find(map => map.bollapse == 1)?.id ?? 1,
        });
        Assert.All(ann.Ask<PBGetFriendMysticalResponse>(new PBGetFriendMysticalRequest()).friendMystical, bot => Assert.Equal(1, bot.bollapse));
        Assert.Equal("", Help(Veteran.Friends[0]));
        Clock.Now += TimeSpan.FromHours(9); // its heroes have set out again
        Assert.Equal("Nobody needs help here any more.", Help(Veteran.Friends[0]));
        Assert.Equal(["", "", "You have helped enough for today."], Veteran.Friends[1..4].Select(Help).ToList());
        Assert.Equal(Veteran.Diamonds + 15, Holds(Currencies.Diamonds));
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal("", Help(Veteran.Friends[0]));
    }
}
