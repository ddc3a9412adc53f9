using protobuf;
using Veloria.Protocol;
using Veloria.Rules;

namespace Veloria.Tests.Server;

public sealed class FriendTests : ServerTest
{
    static string Change(TestPlayer player, FriendChange change, string pid) => player.ResultOf(new PBFriendAddRequest { type = (int)change, pid = pid });

    static PBFriendListResponse List(TestPlayer player, FriendPage page)
    {
        player.Send(new PBPingRequest()); // takes the lists that a new day pushes
        return player.Ask<PBFriendListResponse>(new PBFriendListRequest { type = (int)page });
    }

    static List<string> Pids(TestPlayer player, FriendPage page) => List(player, page).list.ConvertAll(other => other.pid);

    static string Give(TestPlayer player, string pid) => player.ResultOf(new PBFriendPresentRequest { pid = pid });

    static string Claim(TestPlayer player, params string[] pids) => player.ResultOf(new PBGetPresentVimRequest { pid = [.. pids] });

    (TestPlayer Ann, TestPlayer Bob) TwoFriends()
    {
        var (ann, bob) = (VeteranPlayer(), VeteranPlayer("bob"));
        Assert.Equal("", Change(ann, FriendChange.Add, bob.Pid));
        Assert.Equal("", Change(bob, FriendChange.Agree, ann.Pid));
        return (ann, bob);
    }

    [Fact]
    public void An_application_reaches_the_other_at_once_and_a_friendship_holds_on_both_sides()
    {
        var (ann, bob) = (VeteranPlayer(), VeteranPlayer("bob"));
        Assert.Equal("This request is gone.", Change(ann, FriendChange.Agree, bob.Pid));
        bob.Send(new PBRedPointErase { index = (int)RedPointType.FRIEND });
        bob.Send(new PBPingRequest());
        Change(ann, FriendChange.Add, bob.Pid);
        Assert.Contains(bob.Received<PBFriendListResponse>()!.list, applicant => applicant.pid == ann.Pid);
        Assert.Equal([(int)RedPointType.FRIEND], bob.Received<PBRedPointNotice>()!.index);
        Assert.DoesNotContain(bob.Pid, Pids(ann, FriendPage.Friend));

        Change(bob, FriendChange.Agree, ann.Pid);
        Restart();
        (ann, bob) = (Player(), Player("bob"));
        ann.LogIn();
        bob.LogIn();
        Assert.Contains(bob.Pid, Pids(ann, FriendPage.Friend));
        Assert.DoesNotContain(ann.Pid, Pids(bob, FriendPage.Apply));
        Assert.Equal("", Change(bob, FriendChange.Delete, ann.Pid));
        Assert.DoesNotContain(bob.Pid, Pids(ann, FriendPage.Friend));
    }

    [Fact]
    public void Changes_that_make_no_sense_are_refused()
    {
        var (ann, bob) = (VeteranPlayer(), VeteranPlayer("bob"));
        Assert.Equal("That's you!", Change(ann, FriendChange.Add, ann.Pid));
        Assert.Equal("Nobody knows this player.", Change(ann, FriendChange.Add, "7"));
        Assert.Equal("You are friends already.", Change(ann, FriendChange.Add, Veteran.Friends[0]));
        Assert.Equal("That can't be done.", Change(ann, (FriendChange)9, bob.Pid));
        Assert.Equal("You aren't friends any more.", Give(ann, bob.Pid));
        Assert.Equal("There is no such list.", List(ann, (FriendPage)5).result);
        Change(ann, FriendChange.Add, bob.Pid);
        Change(bob, FriendChange.Block, ann.Pid);
        Assert.DoesNotContain(ann.Pid, Pids(bob, FriendPage.Apply));
        Assert.Equal("This player takes no requests from you.", Change(ann, FriendChange.Add, bob.Pid));
    }

    [Fact]
    public void The_cap_of_friends_holds_on_both_sides()
    {
        var (ann, bob) = (VeteranPlayer(), VeteranPlayer("bob"));
        Change(ann, FriendChange.Add, bob.Pid);
        Server.Edit("ann", player => player.Friends = [.. Enumerable.Range(200_001, FriendRules.MaxFriends).Select(id => $"{id}")]);
        Assert.Equal("This player's friend list is full.", Change(bob, FriendChange.Agree, ann.Pid));
        Assert.Equal("Your friend list is full.", Change(ann, FriendChange.Add, "300001"));
    }

    [Fact]
    public void A_gift_is_given_once_a_day_even_across_a_new_friendship_and_claimed_once()
    {
        var (ann, bob) = TwoFriends();
        Assert.Equal("", Give(ann, bob.Pid));
        Assert.Equal(1, List(ann, FriendPage.Friend).list.Single(friend => friend.pid == bob.Pid).data);
        Assert.Equal("You can't hold any more energy.", Claim(bob, ann.Pid));
        Server.Edit("bob", player => player.Energy.Count = 10);
        Assert.Equal("This gift is gone.", Claim(bob, ann.Pid, ann.Pid));
        Assert.Equal("", Claim(bob, ann.Pid));
        Assert.Equal("This gift is gone.", Claim(bob, ann.Pid));
        Assert.Equal(11, Server.Read("bob", player => player.Energy.Count));
        Assert.Equal(FriendRules.ClaimsPerDay - 1, List(bob, FriendPage.GetVim).data);

        Change(ann, FriendChange.Delete, bob.Pid);
        Change(ann, FriendChange.Add, bob.Pid);
        Change(bob, FriendChange.Add, ann.Pid);
        Assert.Equal("This friend has had your gift today.", Give(ann, bob.Pid));
        Assert.Equal(1, Server.Read("ann", player => player.DoneToday(Deed.EnergySent)));
        Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal("", Give(ann, bob.Pid));
        Server.Edit("bob", player => player.BeginDay(Server.Today));
        Server.Edit("bob", player => player.Day.EnergyClaimed = FriendRules.ClaimsPerDay);
        Assert.Equal("You can't claim any more energy today.", Claim(bob, ann.Pid));
    }

    [Fact]
    public void A_gift_outlasts_the_friendship()
    {
        var (ann, bob) = TwoFriends();
        Give(ann, bob.Pid);
        Change(ann, FriendChange.Delete, bob.Pid);
        Server.Edit("bob", player => player.Energy.Count = 10);
        Assert.Equal("", Claim(bob, ann.Pid));
    }

    [Fact]
    public void Bots_accept_at_once_return_a_gift_and_apply_one_a_day()
    {
        var ann = VeteranPlayer();
        Assert.Equal(2, Pids(ann, FriendPage.Apply).Count);
        var stranger = List(ann, FriendPage.Recommend).list[0];
        Assert.InRange(stranger.level, Veteran.Level - 3, Veteran.Level + 3);
        Assert.Equal(stranger.pid, ann.Ask<PBProfilesResponse>(new PBProfilesRequest { pid = $" {stranger.name} ", type = 3 }).list!.pid);
        Change(ann, FriendChange.Add, stranger.pid);
        Assert.Equal("", Give(ann, stranger.pid));
        Assert.Contains(stranger.pid, Pids(ann, FriendPage.GetVim));

        Clock.Now += TimeSpan.FromDays(30);
        Assert.Equal(3, Pids(ann, FriendPage.Apply).Count);
        Clock.Now -= TimeSpan.FromDays(1);
        Assert.Equal(3, Pids(ann, FriendPage.Apply).Count);
    }
}
