/*
 * Covers what reaches a player in a running session: pings, a new day, new wares, outdated data, a
 * renewed or ended session, and guide points that the server refuses. Most tests push one message
 * and compare the requests it causes, with Forget() dropping those from before. For broken
 * connections, Server.Answer prepares a reply, HangUp() cuts the line, and many steps follow to
 * show whether the client tries again. Dialogs are then closed with game.Press.
 */
using protobuf;
using Veloria.Client;
using Veloria.Protocol;
using Veloria.Tables;

namespace Veloria.Tests.Client.Handlers;

/// <summary>What the server says while the player plays.</summary>
public sealed class SessionTests : IDisposable
{
    const int Dungeons = 10005, ArenaShop = 10703, ArenaHome = 10401, IslandShop = 11007, Ping = 10011;

    readonly HeadlessGame game = HeadlessGame.LoggedIn();

    static GameClient Client => GameClient.Instance;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(GameState.GameState_Room)]
    [InlineData(GameState.GameState_Fight)]
    public void A_new_day_renews_the_data_once_and_leaves_the_player_where_he_is(GameState state)
    {
        Client.mGameState = state;
        game.Clock.Now += TimeSpan.FromDays(1);
        // Sends the client's own time after the jump, so the two clocks agree and only the change
        // of day can cause requests.
        game.Push(new PBPingResponse { system_time = Client.GetSelfNowTime(false) });
        game.Step(10);
        // Single demands exactly one matching request, so renewing the data twice would fail here.
        Assert.Single(game.Server.Commands, Dungeons);
        Assert.Single(game.Server.Commands, Ping);
        Assert.Equal((state, false), (Client.mGameState, game.Exists("LoadingUI")));

        game.Server.Forget();
        // A second ping on the same day must cause no request at all.
        game.Push(new PBPingResponse { system_time = Client.GetSelfNowTime(false) });
        Assert.Empty(game.Server.Commands);
    }

    [Fact]
    public void The_server_tells_of_a_new_day_and_of_new_wares()
    {
        game.Push(new PBRefreshNotice { type = (int)RefreshNotice.NOTICE_SHOP });
        Assert.True(MainBtnUI.Instance.ShopTipsSpr.Enabled);
        // With no shop open, new wares only light the dot. The midnight notice below does ask for
        // data.
        Assert.Empty(game.Server.Commands);
        game.Push(new PBRefreshNotice { type = (int)RefreshNotice.NOTICE_0AM });
        Assert.Contains(Dungeons, game.Server.Commands);
    }

    [Theory]
    [InlineData(ShopType.pet_shop, 1)]
    [InlineData(ShopType.pvp_shop, 0)]
    public void New_wares_are_asked_for_in_shops_that_change_and_the_next_list_fades_in_anywhere(ShopType shop, int requests)
    {
        ShopUI.Instance.ShopType = shop;
        game.Open("ShopUI");
        // Drops what opening the shop itself requested, so only the list that the notice asks for
        // is counted.
        game.Server.Forget();
        game.Push(new PBRefreshNotice { type = (int)RefreshNotice.NOTICE_SHOP });
        // IsRefresh is set for both shops, but only the pet shop sends a request.
        Assert.Equal((true, requests), (ShopUI.Instance.IsRefresh, game.Server.Sent<PBShopHomeRequest>().Count));
    }

    [Fact]
    public void Logout_clears_the_shop_dot_and_the_pending_guild_notice()
    {
        game.Push(new PBRefreshNotice { type = (int)RefreshNotice.NOTICE_SHOP });
        MainBtnUI.Instance.tip = "Your guild is gone.";
        Client.BackToLogin();
        game.Step();
        Assert.Equal((false, ""), (MainBtnUI.Instance.ShopTipsSpr.Enabled, MainBtnUI.Instance.tip));
    }

    [Fact]
    public void The_clock_follows_the_server()
    {
        // 90,000 ms puts the server a minute and a half ahead of the client.
        var server = Client.GetSelfNowTime(false) + 90_000;
        game.Push(new PBPingResponse { system_time = server });
        Assert.Equal(server, Client.GetSynNowTime());
        game.Step(20);
        // The synchronised time runs on with the game: 20 steps make 1000 ms, so one step is 50
        // ms.
        Assert.Equal(server + 1000, Client.GetSynNowTime());
    }

    [Theory]
    [InlineData(1, 11, "x", false, null)]
    [InlineData(1, 12, "x", true, null)]
    [InlineData(1, 12, "", false, null)] // a message without a text says nothing
    [InlineData(2, 9, "x", false, null)]
    [InlineData(2, 10, "x", true, ArenaShop)]
    [InlineData(5, 10, "x", false, ArenaHome)]
    [InlineData(6, 29, "x", false, null)]
    [InlineData(6, 30, "x", true, IslandShop)]
    public void System_message_requests_the_data_that_it_declares_outdated(int type, int level, string text, bool shops, int? request)
    {
        Client.PlayerInfo.level = level;
        game.Push(new PBSystemMessageResponse { type = type, result = text });
        Assert.Equal(shops, Client.IsShopRefresh);
        // Without an expected request the list must be empty; otherwise it holds that one id and
        // nothing else.
        Assert.Equal(request is { } cmd ? [cmd] : [], game.Server.Commands);
    }

    [Fact]
    public void A_renewed_session_asks_anew_and_does_not_enter_the_game_again()
    {
        MessageBoxManager.Instance.OpenWaiting("Wait");
        game.Push(new PBReLoginResponse { token = "fresh" });
        game.Step(5);
        Assert.Equal("fresh", Client.mToken);
        // The dungeon request shows that the data is asked for anew, while the missing loading
        // window shows that the game is not entered again.
        Assert.Contains(Dungeons, game.Server.Commands);
        Assert.False(game.Exists("WaitingUI") || game.Exists("LoadingUI"));
    }

    [Fact]
    public void Session_renewed_during_a_fight_requests_nothing()
    {
        // The state is set directly, without a real fight. The new token still has to be stored,
        // only the requests are held back.
        Client.mGameState = GameState.GameState_Fight;
        game.Push(new PBReLoginResponse { token = "fresh" });
        Assert.Equal(("fresh", 0), (Client.mToken, game.Server.Commands.Count));
    }

    [Fact]
    public void A_refused_renewal_is_told_and_leads_back_to_the_login()
    {
        MessageBoxManager.Instance.OpenWaiting("Wait");
        game.Push(new PBReLoginResponse { result = "You were away too long." });
        game.StepUntil(() => game.Exists("MessageBoxUI"));
        game.Server.HangUp();
        // Longer than a waiting box stands: no new attempt begins behind the notice.
        game.Step(300);
        Assert.Equal(eNetState.net_none, TcpConnect.Instance.CurNetState);
        Assert.Equal("You were away too long.", game.TextOf("MessageBoxUI/mTips"));
        // The notice waits for the player: the step back to the login is checked only after OK is
        // pressed.
        game.Press("OKBtn");
        Assert.Equal(GameState.GameState_Login, Client.mGameState);
    }

    [Fact]
    public void A_session_that_the_server_ends_stays_ended_and_the_player_reads_why()
    {
        // If the client tried to renew the session after the hang-up, this refusal would come
        // back, and its text could take the place of the maintenance notice.
        game.Server.Answer((PBReLoginRequest _) => new PBReLoginResponse { result = "Log in again." });
        game.Push(new PBMaintainNotice { info = "We are building. Come back at eight!" });
        game.Server.HangUp();
        game.Step(300);
        Assert.Equal("We are building. Come back at eight!", game.TextOf("MessageBoxUI/mTips"));
        game.Press("OKBtn");
        game.StepUntil(() => game.Exists("LoginUI"));
        Assert.Equal(GameState.GameState_Login, Client.mGameState);
    }

    [Theory]
    [InlineData(0, 5)]
    [InlineData(1, 5)]
    [InlineData(3, 5)]
    [InlineData(9, 6)]
    public void A_refused_guide_point_is_sent_again_a_few_times(int refusals, int most)
    {
        var left = refusals;
        // The counter is compared before it is lowered: with 1 refusal the first answer is Busy
        // and the second accepts.
        game.Server.Answer((PBNewPlayerGuideRequest _) => new PBNewPlayerGuideResponse { result = left-- > 0 ? "Busy" : "" });
        TcpSendBuf.Instance.SendPlayerGuide();
        // 1200 steps of 50 ms make one minute, in which all repeats have to be sent.
        game.Step(20 * 60);
        Assert.Equal(Math.Min(refusals + 1, most), game.Server.Sent<PBNewPlayerGuideRequest>().Count);
    }
}
