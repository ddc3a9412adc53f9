using protobuf;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.Support;

public sealed class LogWatchTests
{
    [Fact]
    public void Each_game_of_a_test_process_reports_only_its_own_log_lines()
    {
        for (var i = 0; i < 2; i++)
        {
            using var game = new HeadlessGame();
            game.Assets.Load<Texture>("Pictures/nothing");
            Assert.Equal(["Asset 'Pictures/nothing' is missing."], game.Problems);
        }
        Assert.Single(LogWatch.Current.TakeFailures());
    }

    [Fact]
    public void Unanswered_request_fails_the_test()
    {
        using var game = HeadlessGame.OnServer();
        TcpConnect.Instance.Send(new PBMessage { cmd = 19999, content = [] });
        game.Step(2);
        Assert.Contains("Request 19999 has no answer", Assert.Single(LogWatch.Current.TakeFailures()));
    }

    [Fact]
    public void Expected_log_line_that_does_not_come_fails_the_test()
    {
        LogWatch.Expect("late");
        Assert.Single(LogWatch.Current.Failures());
        Log.Warn("It is late.");
        Assert.Empty(LogWatch.Current.Failures());
    }
}
