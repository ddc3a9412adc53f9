using Veloria.Client;

namespace Veloria.Tests.Client.Net;

public sealed class ReconnectionTests
{
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 2)]
    public void A_day_that_began_while_the_connection_was_down_reaches_the_client(int daysAway, int launchDay)
    {
        using var game = HeadlessGame.OnServer();
        LogWatch.Expect("dropped: broken");
        game.Step(100);
        game.Network.CutConnections();
        game.Clock.Now += TimeSpan.FromDays(daysAway);

        game.Step(200);

        Assert.Equal(eNetState.net_working, TcpConnect.Instance.CurNetState);
        Assert.Equal(launchDay, TcpMessageManage.Instance.mLaunchResponse!.day);
    }

    /// <summary>Its keys are new, so it can't read what the client sends to renew the session.</summary>
    [Fact]
    public void A_server_that_has_restarted_sends_the_player_to_the_login()
    {
        using var game = HeadlessGame.OnServer();
        LogWatch.Expect("dropped: broken");
        game.Step(100);
        game.Network.CutConnections();
        game.StopServer();
        game.StartServer();

        game.Step(400);

        Assert.Equal("Your login has run out. Please log in again.", game.TextOf("MessageBoxUI/mTips"));
        game.Press("OKBtn");
        game.StepUntil(() => game.Exists("LoginUI"));
        Assert.False(game.Exists("WaitingUI"));
    }
}
