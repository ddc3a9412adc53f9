using protobuf;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public sealed class ChatTests : ServerTest
{
    const int World = 1, Guild = 2, Private = 3;

    string Say(TestPlayer player, int channel, string text, string to = "0")
    {
        Clock.Now += TimeSpan.FromSeconds(2);
        return player.ResultOf(new PBChatRequest { pid = "200001", channel = channel, tarId = to, msg = text });
    }

    static List<PBChatContent> Read(TestPlayer player, int channel) => player.Ask<PBChatHomeResponse>(new PBChatHomeRequest { channel = channel }).content;

    [Fact]
    public void A_world_line_bears_the_sessions_name_and_reaches_others_at_their_poll()
    {
        var (ann, bob) = (VeteranPlayer(), VeteranPlayer("bob"));
        Assert.Equal("", Say(ann, World, " #1\u202e fan\n"));
        Assert.Null(bob.Received<PBChatResponse>());
        Assert.Equal("Take a breath between two messages.", ann.ResultOf(new PBChatRequest { channel = World, msg = "again" }));
        Restart();
        bob = Player("bob");
        bob.LogIn();
        var line = Read(bob, World)[^1];
        Assert.Equal((ann.Pid, "ann", "*1 fan", ChatRules.Received), (line.srcId, line.srcName, line.msg, line.state));
    }

    [Theory]
    [InlineData(World, "\u2060 ", "Write something first.")]
    [InlineData(World, "1234567890123456789012345678901234567890123456789012345678901", "A message has at most 60 letters.")]
    [InlineData(World, "#A great win\nLook.5:100001", "Only your own fights can be shared.")]
    [InlineData(Guild, "hello", "You are in no guild.")]
    [InlineData(Private, "hello", "Nobody knows this player.")]
    [InlineData(4, "hello", "There is no such channel.")]
    public void Bad_messages_are_refused(int channel, string text, string refusal) => Assert.Equal(refusal, Say(VeteranPlayer(), channel, text));

    [Fact]
    public void A_private_line_is_for_its_two_players_and_bears_the_partners_name()
    {
        var (ann, bob, eve) = (VeteranPlayer(), VeteranPlayer("bob"), VeteranPlayer("eve"));
        bob.Send(new PBPingRequest());
        Say(ann, Private, "psst", bob.Pid);
        Assert.Equal([(int)RedPointType.CHAT_RECEIVE], bob.Received<PBRedPointNotice>()!.index);
        Assert.Equal([(bob.Pid, "bob", ChatRules.Sent)], Read(ann, Private).Select(line => (line.srcId, line.srcName, line.state)));
        Assert.Equal([(ann.Pid, "ann", ChatRules.Received)], Read(bob, Private).Select(line => (line.srcId, line.srcName, line.state)));
        Assert.Empty(Read(eve, Private));
        bob.Send(new PBFriendAddRequest { type = (int)FriendChange.Block, pid = ann.Pid });
        Assert.Equal("This player takes no messages from you.", Say(ann, Private, "psst", bob.Pid));
    }

    [Fact]
    public void A_guild_line_is_for_the_members()
    {
        var (ann, bob, eve) = (VeteranPlayer(), VeteranPlayer("bob"), VeteranPlayer("eve"));
        Server.JoinGuild("ann");
        Server.JoinGuild("bob");
        Server.FoundGuild("Geese", "eve");
        Assert.Equal("", Say(ann, Guild, "our secret"));
        var lines = Read(bob, Guild);
        Assert.Equal("our secret", lines[^1].msg);
        Assert.NotNull(Server.ReadGuild(guild => guild.Member(lines[0].srcId)));
        Assert.DoesNotContain(Read(eve, Guild), line => line.srcId == ann.Pid);
        Server.RemoveFromGuild("Out.", "bob");
        Assert.Empty(Read(bob, Guild));
    }

    [Fact]
    public void Bots_talk_by_the_clock_and_answer_once_in_private()
    {
        var ann = VeteranPlayer();
        var first = Read(ann, World).Count;
        Assert.NotEqual(0, first);
        Assert.Equal(first, Read(ann, World).Count);
        Clock.Now += TimeSpan.FromDays(30);
        Assert.Equal(2 * first, Read(ann, World).Count);
        Say(ann, Private, "hello", Veteran.Friends[0]);
        Say(ann, Private, "hello?", Veteran.Friends[0]);
        Assert.Equal([ChatRules.Sent, ChatRules.Received, ChatRules.Sent], Read(ann, Private).Select(line => line.state));
        for (var i = 0; i < ChatLog.KeptLines; i++) Say(ann, World, $"{i}");
        Assert.Equal(ChatLog.KeptLines, Read(ann, World).Count);
    }

    [Theory]
    [InlineData(World)]
    [InlineData(Guild)]
    public void Bots_talk_of_other_things_at_the_same_hour_of_the_next_days(int channel)
    {
        var ann = VeteranPlayer();
        Server.JoinGuild();
        HashSet<string> heard = [];
        for (var day = 0; day < 7; day++, Clock.Now += TimeSpan.FromDays(1)) heard.Add(Read(ann, channel)[^1].msg);
        Assert.InRange(heard.Count, 4, 7);
    }

    [Fact]
    public void Bots_were_last_seen_when_they_spoke_or_later()
    {
        var ann = VeteranPlayer();
        Server.JoinGuild();
        Say(ann, Private, "hello", Veteran.Friends[0]);
        var lines = Read(ann, Guild).Concat(Read(ann, Private).Where(line => line.state == ChatRules.Received)).ToList();
        var seen = ann.Ask<PBGuildHomeResponse>(new PBGuildHomeRequest()).member.ToDictionary(member => member.pid, member => member.login);
        seen[Veteran.Friends[0]] = ann.Ask<PBProfilesResponse>(new PBProfilesRequest { pid = Veteran.Friends[0] }).list.login;
        Assert.Contains(lines, line => line.srcId == Veteran.Friends[0]);
        Assert.All(lines, line => Assert.True(line.time <= seen[line.srcId], $"{line.srcName} spoke while away"));
    }

    [Fact]
    public void A_drawn_legend_makes_the_news_once_and_a_name_can_not_pass_for_a_hero()
    {
        var (ann, bob) = (VeteranPlayer(), VeteranPlayer("bob"));
        Server.Edit("ann", player => (player.Name, player.Draws.Progress) = ("$101$", DrawState.FullProgress));
        var hero = ann.Ask<PBBoxSRANKResponse>(new PBBoxSRANKRequest()).boxes[0].iid;
        var news = bob.Ask<PBWorldBroadcastResponse>(new PBWorldBroadcastRequest());
        Assert.Equal([$"*101* lit a lantern, and ${hero}$ came to it!"], news.content);
        Assert.Equal((0, 1), (news.mine, ann.Ask<PBWorldBroadcastResponse>(new PBWorldBroadcastRequest()).mine));
        Assert.Empty(bob.Ask<PBWorldBroadcastResponse>(new PBWorldBroadcastRequest()).content);
    }

    [Fact]
    public void A_mailbox_full_of_parcels_hands_over_the_gifts_of_those_that_it_drops()
    {
        VeteranPlayer();
        Server.Edit("ann", player =>
        {
            player.Mails.Clear();
            for (var i = 0; i < 53; i++) player.AddMail(Server.Now + i, "tokens", "", [new(mId: 9008, mType: (int)RewardItemType.Tower, mNum: i + 1)]);
        });
        Assert.Equal((50, Veteran.OtherCurrencies + 1 + 2 + 3), Server.Read("ann", player => (player.Mails.Count, player.Owns(mMoneyType.MONEY_TOWER))));
    }

    [Fact]
    public void A_hero_who_is_twice_in_a_parcel_also_brings_soul_stones()
    {
        const int Hero = 104, Souls = 1104, SoulsToCall = 20;
        var gift = new ActiveTaskReward(mId: Hero, mType: (int)RewardItemType.Hero, mNum: 1);
        var ann = VeteranPlayer();
        Server.Edit("ann", player =>
        {
            player.Heroes.Remove(Hero);
            player.Items.Remove(Souls);
        });
        Assert.Equal((0, SoulsToCall), Receive()); // the first joins
        Assert.Equal((2 * SoulsToCall, 3 * SoulsToCall), Receive());

        (int Named, int Owned) Receive()
        {
            Server.Edit("ann", player => player.AddMail(Server.Now, "heroes", "", [gift, gift]));
            var mail = Server.Read("ann", player => player.Mails[^1].Id);
            var named = ann.Ask<PBMailReceiveResponse>(new PBMailReceiveRequest { eid = mail }).rewards.Single().hero_sp_num;
            return (named, Server.Read("ann", player => player.Owns(Souls)));
        }
    }

    [Fact]
    public void A_full_mailbox_drops_letters_before_gifts_and_the_list_is_always_whole()
    {
        var ann = VeteranPlayer();
        Server.Edit("ann", player =>
        {
            for (var i = 0; i < 60; i++) player.AddMail(Server.Now + i, $"letter {i}", "", []);
            player.AddMail(Server.Now, "tokens", "", [new(mId: 9008, mType: (int)RewardItemType.Tower, mNum: 5)]);
        });
        var mails = ann.Ask<PBMailListResponse>(new PBMailListRequest { create_time = long.MaxValue }).mails;
        Assert.Equal(50, mails.Select(mail => mail.id).Distinct().Count());
        Assert.Equal(["A lamp for the road", "tokens"], mails.Where(mail => mail.rewards.Count > 0).Select(mail => mail.title));
        Assert.Equal("", ann.ResultOf(new PBMailReceiveRequest { eid = mails[^1].id }));
        Assert.Equal("This mail is gone.", ann.ResultOf(new PBMailReceiveRequest { eid = mails[^1].id }));
        Assert.Equal(Veteran.OtherCurrencies + 5, Server.Read("ann", player => player.Owns(mMoneyType.MONEY_TOWER)));
    }
}
