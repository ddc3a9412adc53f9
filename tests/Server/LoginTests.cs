using protobuf;
using Veloria.Protocol;

namespace Veloria.Tests.Server;

public sealed class LoginTests : ServerTest
{
    const string Expired = "Your login has run out. Please log in again.";
    const string WrongPassword = "This isn't ann's password. Forgotten? See README.";
    const string BadName = "An account name has 1 to 32 letters and no colon.";

    [Fact]
    public void A_new_account_comes_to_the_home_screen()
    {
        var ann = Player();
        var login = ann.LogIn();
        Assert.Equal(20001, ann.ReceivedIds[0]); // before it the client can't take a push
        Assert.Equal(("", "", Veteran.PastAllGuides, 1), (login.result, login.info.nick_name, login.info.guide_point, login.isNew));
        var heroes = ann.Ask<PBHeroesResponse>(new PBHeroesRequest()).info;
        Assert.Empty(login.fight.Except(heroes.Select(hero => hero.hid)));
        Assert.All(heroes, hero =>
        {
            Assert.Equal((5, 2, 4), (hero.bases.Count, hero.levels.Count, hero.props.Count));
            Assert.All(hero.levels, level => Assert.Equal((1, true), (level.level, level.maxExp > 0)));
        });
        Assert.True(login.power > 0);
        Assert.Equal(0, Player(" Ann ").LogIn().isNew);
    }

    /// <summary>None of these has a waiting box that would hide a refusal: the player would read it as a tip at every start.</summary>
    [Fact]
    public void Everything_that_a_login_asks_for_is_answered_without_a_refusal()
    {
        var ann = Player();
        ann.LogIn();
        object[] requests =
        [
            new PBLaunchRequest(), new PBHeroesRequest(), new PBPetHomeRequest(), new PBJewelChipRequest(), new PBCommonRankRequest { type = -1 },
            new PBTaskListRequest { type = 1 }, new PBTaskListRequest { type = 2 }, new PBBookHomeRequest(), new PBDailyDunHomeRequest(),
            new PBTowerHomeRequest(), new PBMysticalRequest(), new PBPVPHomeRequest(), new PBWBossHomeRequest(), new PBBossAwardHomeRequest(),
            new PBDragonHomeRequest(), new PBSuitsRequest(), new PBSpiritHomeRequest(), new PBItemListRequest(), new PBHeroSPRequest(),
            new PBMailListRequest(), new PBVIPHomeRequest(), new PBFriendListRequest { type = 3 }, new PBGetSignRequest(), new PBFuBensRequest(),
            new PBPingRequest(), new PBBoxHomeRequest(), new PBActivityLRequest(), new PBShopHomeRequest { shop = 1 }, new PBAddPointRequest { type = 2, addtype = 1 },
            new PBAchievementShopRequest { type = 3 }, new PBSpanHomeRequest(), new PBShareRequest(), new PBTeamBuyHomeRequest(),
            new PBSmallGameUpdateRequest(), new PBWorldBroadcastRequest(), new PBHeadFrameRequest(),
        ];
        Assert.All(requests, request => Assert.Equal("", ann.ResultOf(request)));
    }

    [Theory]
    [InlineData("ann", "wrong", WrongPassword)]
    [InlineData("ANN", "wrong", WrongPassword)]
    [InlineData("ann", "", "A password has 1 to 128 letters.")]
    [InlineData("", "secret", BadName)]
    [InlineData("a:b", "secret", BadName)] // the client puts a colon between name and token
    public void A_wrong_login_is_refused_with_a_reason(string account, string password, string refusal)
    {
        Player();
        var reply = Ask<PBPreLoginResponse>(102, new PBPreLoginRequest { account = account, pwd = password });
        Assert.Equal(refusal, reply.result);
        Assert.Equal("", reply.token);
    }

    [Fact]
    public void Beside_others_an_account_is_opened_only_if_the_player_means_it()
    {
        Restart(() => ConfirmsNewAccounts = true);
        Assert.Equal("The password is blank. Please type it again.", Answer("robin", " "));
        Assert.Equal("", Answer("robin"));
        for (var i = 0; i < 3; i++) Assert.Equal("robbin has no game here yet. Begin one?", Answer("robbin"));
        Assert.Equal("", Answer("Robin"));
        Assert.Equal("", Answer("robyn", isNew: true));
        Assert.Equal(["robin", "robyn"], Server.Realm.Accounts.Select(account => account.Name));

        string Answer(string account, string password = "secret", bool isNew = false)
        {
            var reply = Ask<PBPreLoginResponse>(102, new PBPreLoginRequest { account = account, pwd = password, is_new = isNew });
            Assert.Equal(reply.result == "" || reply.result.EndsWith("Begin one?", StringComparison.Ordinal), reply.token != "");
            return reply.result;
        }
    }

    [Fact]
    public void Unknown_login_tokens_are_refused()
    {
        var ann = Player();
        var bob = Player("bob");
        Assert.NotEqual(0, Ask<PBPreVerifyResponse>(105, new PBPreVerifyRequest { uid = "ann", token = "0000" }).error);
        ann.Token = bob.Token;
        Assert.Equal(Expired, ann.LogIn().result);
        ann.Send(new PBHeroesRequest());
        Assert.False(ann.IsConnected);
        ExpectLogged("Message 10002 came before the login");
    }

    [Fact]
    public void Second_login_of_an_account_closes_the_first_connection_with_a_notice()
    {
        var first = Player();
        first.LogIn();
        var second = Player();
        second.LogIn();
        Assert.Equal("Your account has been opened in another window. This one closes.", first.Received<PBMaintainNotice>()?.info);
        Assert.False(first.IsConnected);
        first.Connect();
        Assert.Equal(Expired, first.ResultOf(new PBReLoginRequest { pid = first.Pid, token = first.Token }));
        Assert.True(second.IsConnected);
    }

    [Fact]
    public void Renewed_login_is_sent_everything_that_the_lost_connection_may_have_missed()
    {
        var ann = Player();
        ann.LogIn();
        ann.Connect();
        var reply = ann.Ask<PBReLoginResponse>(new PBReLoginRequest { pid = ann.Pid, token = ann.Token });
        Assert.Equal("", reply.result);
        Assert.NotEqual(ann.Token, reply.token);
        Assert.Equal([20101, 20901, 20004, 20139, 20214, 20215, 20008, 20209, 20601, 20805, 20202, 20202, 20021], ann.ReceivedIds.Where(heard => heard != 20025));
        Assert.NotEmpty(ann.Received<PBItemListResponse>()!.infos);
    }

    [Fact]
    public void Invalid_bytes_close_only_their_own_connection()
    {
        var ann = Player();
        ann.LogIn();
        byte[] notEnciphered = Frame.Write(FrameDirection.ToServer, new() { cmd = 10001, content = new byte[7] });
        foreach (var bytes in (byte[][])[[0xff, 0xff, 0xff, 0xff], [0, 0, 0, 6, 0x0a, 0xff], notEnciphered])
        {
            var stranger = Player("bob");
            stranger.SendBytes(bytes);
            Assert.False(stranger.IsConnected);
            ExpectLogged("A connection was dropped");
        }
        Assert.Equal("", ann.ResultOf(new PBFuBensRequest()));
    }

    [Fact]
    public void Frames_may_be_long_only_after_the_login()
    {
        var ann = Player();
        ann.SendBytes(Frame.Write(FrameDirection.ToServer, new() { cmd = 10001, content = new byte[5000] })[..Frame.HeaderLength]);
        Assert.False(ann.IsConnected);
        ExpectLogged("is out of range");
        ann.Connect();
        ann.LogIn();
        Assert.Equal("A signature has at most 20 letters.", ann.ResultOf(new PBChangeSignRequest { sign = new('x', 100_000) }));
    }
}
