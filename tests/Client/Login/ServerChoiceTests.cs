using protobuf;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.Login;

public sealed class ServerChoiceTests : LoginGame
{
    const int Poll = 600;

    void Offer(params PBGameInfo[] servers)
    {
        Verified.list.Clear();
        Verified.list.AddRange(servers);
    }

    string Line => Game.TextOf("ServerLab")[..3];

    [Theory]
    [InlineData(-1, "002")] // the newest one that is open
    [InlineData(3, "003")]
    [InlineData(77, "004")] // gone: the last of the list
    public void The_last_server_is_chosen_again_if_there_is_one(int last, string chosen)
    {
        if (last >= 0) Kept.Set("LastServer", last);
        Offer(Server(1), Server(2), Server(3, stat: 1), Server(4, stat: 2));
        Arrive();
        Assert.Equal(chosen, Line);
    }

    [Fact]
    public void A_test_server_hides_all_others()
    {
        Offer(Server(1), Server(999), Server(2));
        Arrive();
        Assert.Equal([999], Client.mServerList.ConvertAll(server => server.area));
    }

    [Fact]
    public void Closed_server_shows_its_notice_and_stays_chosen_until_it_opens()
    {
        Kept.Set("LastServer", 1);
        Offer(Server(1), Server(2, stat: 2));
        Arrive();
        Game.Press("SpriteBG");
        Game.Press("ServerObj_1");
        Game.StepUntil(() => Game.Exists("StartBtn"));
        Game.Press("StartBtn");
        Game.StepUntil(() => Game.Exists("MessageBoxUI"));
        Assert.Equal("Back at noon", Game.TextOf("MessageBoxUI/mTips"));
        Game.Press("OKBtn");
        Assert.Empty(Game.Server.Commands);

        Game.Step(Poll);
        Assert.Equal(("002", 1), (Line, Web.Commands.Count(cmd => cmd == 101)));
        Offer(Server(1), Server(2));
        Game.Step(Poll);
        Assert.Equal("002  Road [72ff46]Open", Game.TextOf("ServerLab"));
        Game.Step(Poll + 10);
        Assert.Equal(2, Web.Commands.Count(cmd => cmd == 101));
        Game.Press("StartBtn");
        Game.StepUntil(() => Game.Server.Commands.Count > 0);
        Assert.Equal(2, Game.Server.Sent<PBLoginRequest>()[0].area);
    }

    [Fact]
    public void Without_any_server_start_asks_for_the_list_again()
    {
        Offer();
        Arrive();
        Game.Press("StartBtn");
        Game.Step(2);
        Assert.Equal(101, Web.Commands[^1]);
        Offer(Server(5));
        Game.Press("StartBtn");
        Game.StepUntil(() => Client.mServerList.Count == 1);
        Assert.Equal("005", Line);
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(0, false)]
    public void A_list_that_comes_while_the_player_is_choosing_shows_at_once(int servers, bool open)
    {
        Offer(Server(1, stat: 2), Server(2, stat: 2), Server(3, stat: 2));
        Arrive();
        Game.Press("SpriteBG");
        Game.Step(20);
        Offer([.. Enumerable.Range(1, servers).Select(area => Server(area))]);
        Game.Step(Poll);
        Assert.Equal(open, Game.Exists("ServerGridObj"));
        if (open) Assert.Equal(["ServerObj_0", "ServerObj_1"], Game.RowsOf("ServerGridObj"));
        else Assert.True(Game.Exists("StartBtn"));
    }

    [Theory]
    [InlineData(25, "ServerObj_20")]
    [InlineData(12, "ServerObj_0")] // the group is gone: back to the chosen server's
    public void A_new_list_leaves_the_player_at_the_group_that_they_are_reading(int servers, string first)
    {
        Kept.Set("LastServer", 1);
        Offer([.. Enumerable.Range(1, 25).Select(area => Server(area, stat: 2))]);
        Arrive();
        Game.Press("SpriteBG");
        Game.Step(20);
        Game.Press("ServerGroupObj_2");
        Offer([.. Enumerable.Range(1, servers).Select(area => Server(area))]);
        Game.Step(Poll);
        Assert.Equal(first, Game.RowsOf("ServerGridObj")[0]);
        Assert.Equal(first == "ServerObj_20", Game.Exists("ServerGroupObj_2/Selected"));
    }

    [Fact]
    public void Servers_can_be_read_again_after_the_list_was_empty()
    {
        Offer(Server(1, stat: 2));
        Arrive();
        Game.Press("SpriteBG");
        Game.Step(20);
        Offer();
        Game.Step(Poll);
        Offer(Server(1));
        Game.Step(Poll);
        Game.Press("SpriteBG");
        Game.Step(20);
        Assert.Equal(1, Screen.Shown("ServerObj_0/Name").First().Get<UILabel>()!.alpha);
    }

    [Fact]
    public void Server_chooser_can_be_closed_after_a_delay()
    {
        Arrive();
        Game.Press("SpriteBG");
        Game.Step(20);
        var told = false;
        LoginUI.Instance.CloseSelectServerObj(1, () => told = true);
        Game.Step(15);
        Assert.Equal((true, false), (Game.Exists("ServerGridObj"), told));
        Game.Step(10);
        Assert.Equal((false, true), (Game.Exists("ServerGridObj"), told));
    }

    [Fact]
    public void Servers_stand_in_groups_of_ten_the_newest_first()
    {
        Kept.Set("LastServer", 12);
        Offer([.. Enumerable.Range(1, 25).Select(area => Server(area))]);
        Arrive();
        Game.Press("SpriteBG");
        Game.Step(20);
        Assert.Equal(["ServerGroupObj_2", "ServerGroupObj_1", "ServerGroupObj_0"], Game.RowsOf("ServerGroupGridObj"));
        Assert.Equal("Servers 021 - 025", Game.TextOf("ServerGroupObj_2/Name"));
        Assert.Equal((true, false), (Game.Exists("ServerGroupObj_1/Selected"), Game.Exists("ServerGroupObj_2/Selected")));
        Assert.Equal((10, "ServerObj_10", true), (Game.RowsOf("ServerGridObj").Length, Game.RowsOf("ServerGridObj")[0], Game.Exists("ServerObj_11/Selected")));

        Game.Press("ServerGroupObj_2");
        Assert.Equal(["ServerObj_20", "ServerObj_21", "ServerObj_22", "ServerObj_23", "ServerObj_24"], Game.RowsOf("ServerGridObj"));
        Game.Press("ServerObj_23");
        Game.StepUntil(() => Game.Exists("StartBtn"));
        Assert.Equal("024", Line);
        Game.Press("SpriteBG");
        Game.Press("LastServer");
        Game.StepUntil(() => Game.Exists("StartBtn"));
        Assert.Equal("012", Line);
    }
}
