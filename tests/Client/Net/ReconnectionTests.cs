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
}
