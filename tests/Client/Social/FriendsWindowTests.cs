using protobuf;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Protocol;
using Veloria.Rules;

namespace Veloria.Tests.Client.Social;

public sealed class FriendsWindowTests
{
    static PBPlayerProfile Profile(int id, params int[] team) => new()
    {
        pid = $"{id}", name = $"Player {id}", head = 101, frame = 1000, team = [.. team.Select(hero => new PBHeroProfile { hid = hero, level = hero })],
    };

    static HeadlessGame Open(int players, int claimsLeft = 5)
    {
        var game = HeadlessGame.LoggedIn();
        game.Server.Answer((PBFriendListRequest request) => new PBFriendListResponse
        {
            type = request.type, data = claimsLeft, list = [.. Enumerable.Range(request.type * 100, players).Select(id => Profile(id))],
        });
        game.Open("FriendsUI");
        game.Step(10);
        return game;
    }

    static bool IsLive(SceneObject button) => button.GetBelow<UISprite>()!.color == Color.White;

    [Theory]
    [InlineData(28, 5, 10, "100 101", 0)]
    [InlineData(0, 1, 10, "100", 0)]
    [InlineData(30, 5, 10, "", 5807)]
    [InlineData(0, 0, 10, "", 2331)]
    [InlineData(0, 5, 0, "", 2339)]
    public void Claim_all_takes_what_fits(int energy, int claimsLeft, int gifts, string claimed, int tip)
    {
        using var game = Open(gifts, claimsLeft);
        HeadlessGame.Client.PlayerInfo.vim = energy;
        game.Press("getVimBtn");
        foreach (var button in (string[])["getAllVimBtn", "getGiftBtn"])
            Assert.All(Screen.Shown(button), shown => Assert.Equal(claimed != "", IsLive(shown)));
        game.Press("getAllVimBtn");
        game.Step(2);
        Assert.Equal(claimed, string.Join(' ', game.Server.Sent<PBGetPresentVimRequest>().SelectMany(request => request.pid)));
        if (tip != 0) Assert.Contains(Dialogs.Text(tip), game.Texts);
    }

    [Fact]
    public void Enter_looks_for_a_friend_and_keeps_a_signature()
    {
        using var game = Open(1);
        game.Press("addPanelBtn");
        game.Press("searchFriendName");
        game.Type("Bea", Key.Enter);
        Assert.Equal("Bea", game.Server.Sent<PBProfilesRequest>().Single().pid);
        game.Push(new PBProfilesResponse { result = "Nobody goes by this name." });
        game.Press("1NOBtn");
        game.Press("signBtn");
        game.Press("changeSignInput");
        game.Type("Gone fishing", Key.Enter);
        Assert.Equal("Gone fishing", game.Server.Sent<PBChangeSignRequest>().Single().sign);
    }

    [Fact]
    public void Energy_that_comes_back_is_counted_beside_the_gifts()
    {
        using var game = Open(1);
        HeadlessGame.Client.PlayerInfo.vim = 30;
        game.Press("getVimBtn");
        game.Push(new PBRefreshPlayer { other = [new() { key = (int)PlayerValue.Energy, value = 7 }] });
        Assert.Equal(("7/30", true), (game.TextOf("ownVim"), IsLive(Screen.Shown("getGiftBtn").Single())));
    }

    [Fact]
    public void With_a_full_list_an_applicant_can_only_be_declined()
    {
        using var game = Open(FriendRules.MaxFriends);
        game.Press("applyBtn");
        game.Press("applyItem339/agreeBtn");
        game.Press("applyItem339/refuseBtn");
        Assert.Equal([(5, "339")], game.Server.Sent<PBFriendAddRequest>().Select(request => (request.type, request.pid)));
    }

    [Fact]
    public void A_refused_gift_closes_the_waiting_box_and_leaves_the_button()
    {
        using var game = Open(1);
        game.Server.Answer((PBFriendPresentRequest _) => new PBFriendPresentResponse { result = "No." });
        game.Press("giveVimBtn");
        game.Press("giveVimBtn");
        Assert.Equal(2, game.Server.Sent<PBFriendPresentRequest>().Count);
    }

    [Theory]
    [InlineData("addFriendBtn")]
    [InlineData("addBlacklistBtn")]
    public void Who_is_added_or_blocked_on_their_card_is_recommended_no_longer(string button)
    {
        using var game = Open(2);
        game.Server.Answer((PBProfilesRequest _) => new PBProfilesResponse { list = Profile(400) });
        game.Press("recommendBtn");
        game.Press("recommendItem400/headParent");
        game.Press(button);
        Assert.Equal((false, true), (game.Exists("recommendItem400"), game.Exists("recommendItem401")));
    }

    [Theory]
    [InlineData(-5, "just now")]
    [InlineData(59, "just now")]
    [InlineData(60, "1m ago")]
    [InlineData(3600, "1h ago")]
    [InlineData(86400, "1d ago")]
    public void The_last_login_is_told_in_the_largest_unit(int seconds, string text)
    {
        using var game = HeadlessGame.LoggedIn();
        Assert.Equal(text, FriendsUI.SetLastloginTimeLab(HeadlessGame.Client.GetSynNowTime() - seconds * 1000L));
    }

    [Fact]
    public void The_card_turns_through_the_team_and_begins_anew_with_the_next_player()
    {
        using var game = HeadlessGame.LoggedIn();
        game.Push(new PBProfilesResponse { list = Profile(7, 101, 102, 103) });
        game.Press("lookFormationBtn");
        game.Press("ArrowLeftBtn");
        Assert.Equal("103", game.TextOf("roleLevel"));
        game.Push(new PBProfilesResponse { result = "Gone." });
        var own = Profile(8, 108);
        own.pid = game.Player.pid;
        game.Push(new PBProfilesResponse { list = own });
        Assert.Equal((true, false, false), (game.Exists("cannotChatBtn"), game.Exists("PriChatBtn"), game.Exists("addFriendBtn")));
        game.Press("lookFormationBtn");
        Assert.Equal("108", game.TextOf("roleLevel"));
    }

    [Fact]
    public void Two_accounts_become_friends_and_talk()
    {
        using var game = HeadlessGame.OnServer();
        Veteran.Create(game.Network.Server!, "bob", name: "[ff0000]Bob");
        var bob = new TestPlayer(game.Network.Server!, TestServer.Tables, "bob");
        bob.LogIn();
        var ann = HeadlessGame.Client.PlayerInfo.pid;
        bob.Send(new PBFriendAddRequest { pid = ann });
        game.StepUntil(() => HeadlessGame.Client.ApplyList.Exists(applicant => applicant.pid == bob.Pid));
        game.Open("FriendsUI");
        game.Press("applyBtn");
        game.Press($"applyItem{bob.Pid}/agreeBtn");
        game.Press("friendBtn");
        game.Press($"friendItem{bob.Pid}/giveVimBtn");
        game.StepUntil(() => game.Exists("gaveVimTips"));
        Assert.Contains(bob.Ask<PBFriendListResponse>(new PBFriendListRequest { type = 1 }).list, giver => giver.pid == ann);

        game.Press($"friendItem{bob.Pid}/headParent");
        game.Press("PriChatBtn");
        ChatUI.Instance.ChatInputGroup[2].text = "Hello";
        game.Press("SendBtn");
        game.StepUntil(() => game.Texts.Contains("Hello"));
        Assert.Equal("Hello", bob.Ask<PBChatHomeResponse>(new PBChatHomeRequest { channel = 3 }).content.Single().msg);
        bob.Send(new PBChatRequest { channel = 3, tarId = ann, msg = @"Hi\nthere" });
        game.StepUntil(() => game.Texts.Contains(PlayerText.Escape(@"Hi\nthere")), limit: 110);
        Assert.Contains("From " + PlayerText.Escape("[ff0000]Bob"), game.Texts);
        game.Press("ChatUI/CloseUI");
        Assert.True(game.Exists("FriendsUI"));
    }
}
