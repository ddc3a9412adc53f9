using protobuf;
using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client;

public sealed class LogWatchTests
{
    [Fact]
    public void Every_game_of_a_process_reports_its_own_faults()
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
    public void A_request_without_an_answer_is_a_failure()
    {
        using var game = HeadlessGame.OnServer();
        TcpConnect.Instance.Send(new PBMessage { cmd = 19999, content = [] });
        game.Step(2);
        Assert.Contains("Request 19999 has no answer", Assert.Single(LogWatch.Current.TakeFailures()));
    }

    [Fact]
    public void A_line_that_is_expected_is_a_failure_until_it_comes()
    {
        LogWatch.Expect("late");
        Assert.Single(LogWatch.Current.Failures());
        Log.Warn("It is late.");
        Assert.Empty(LogWatch.Current.Failures());
    }
}
