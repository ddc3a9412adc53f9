using protobuf;

namespace Veloria.Tests.Client.Core;

/// <summary>What changes between full answers: points that come back by themselves, and values that the server pushes.</summary>
public sealed class ChangesTests : CoreTest
{
    const long Minute = 60_000;

    public ChangesTests()
    {
        Connect();
        (Client.PlayerInfo.curPower, Client.PlayerInfo.maxPower) = (95, 100);
        (Client.PlayerInfo.vim, Client.PlayerInfo.bosscount) = (30, 10);
    }

    void Answer(int type, long dueIn, long interval = 6 * Minute) =>
        Client.AddPointResponse(new() { type = type, nextTime = Client.GetSynNowTime() + dueIn, interval = interval });

    List<(int Type, int AddType)> Asked()
    {
        var asked = Messages.FindAll(message => message.cmd == 10028)
            .ConvertAll(message => Content<PBAddPointRequest>(message)).ConvertAll(request => (request.type, request.addtype));
        Frames.Clear();
        return asked;
    }

    [Fact]
    public void Countdowns_run_to_the_next_point_and_to_the_full_number()
    {
        Answer(0, 90_000);
        Assert.Equal((90_000, 1_530_000, 6), (Client.power_renewNext, Client.power_renewAll, Client.power_reNewStep));
        Steps(20);
        Assert.Equal((89_000, 1_529_000), (Client.power_renewNext, Client.power_renewAll));

        Client.PlayerInfo.bosscount = 9;
        Answer(2, 90_000);
        Assert.Equal(90_000, Client.boss_renewAll);
        Answer(0, 90_000, 59_999);
        Assert.Equal((0, 90_000), (Client.power_reNewStep, Client.power_renewAll));
    }

    [Fact]
    public void A_due_point_is_asked_for_at_once_and_then_every_five_seconds()
    {
        Steps(10);
        Assert.Empty(Asked()); // nobody has said yet when it is due
        Answer(0, 1000);
        Steps(19);
        Assert.Empty(Asked());
        Steps(1);
        Assert.Equal([(0, 0)], Asked());
        Steps(99);
        Assert.Empty(Asked());
        Steps(1);
        Assert.Equal([(0, 0)], Asked());
    }

    [Fact]
    public void A_clock_that_runs_ahead_does_not_ask_with_every_answer()
    {
        var due = Client.GetSynNowTime() - Minute;
        AnswerAt(due);
        for (var second = 0; second < 10; second++)
        {
            Steps(20);
            AnswerAt(due);
        }
        Assert.Equal([(0, 0), (0, 0)], Asked());

        AnswerAt(due + 1000); // one of several that are due has come
        Steps(1);
        Assert.Equal([(0, 0)], Asked());

        static void AnswerAt(long next) => Client.AddPointResponse(new() { type = 0, nextTime = next, interval = Minute });
    }

    [Fact]
    public void A_new_count_from_the_server_between_answers_moves_only_the_end()
    {
        Answer(0, 2 * Minute);
        Client.RefreshPlayer(new() { key = 1, value = 98 });
        Steps(20);
        Assert.Equal((2 * Minute - 1000, 2 * Minute - 1000 + 6 * Minute), (Client.power_renewNext, Client.power_renewAll));

        Client.RefreshPlayer(new() { key = 1, value = 120 });
        Steps(3000);
        Assert.DoesNotContain((0, 0), Asked());
        Assert.Equal(2 * Minute - 1000, Client.power_renewNext);
    }

    [Fact]
    public void The_first_point_spent_of_a_full_reserve_asks_when_it_comes_back()
    {
        Answer(2, 60 * Minute);
        Steps(20);
        Client.PlayerInfo.bosscount = 9;
        Steps(20);
        Assert.Equal([(2, 0)], Asked());
    }

    [Fact]
    public void Refused_answers_ask_for_all_three_times_anew_but_not_each_of_them()
    {
        for (var refusal = 0; refusal < 4; refusal++) Refuse();
        Assert.Equal([(0, 1), (1, 1), (2, 1)], Asked());
        Steps(100);
        Refuse();
        Assert.Equal([(0, 1), (1, 1), (2, 1)], Asked());

        static void Refuse() => Client.AddPointResponse(new() { type = 1, result = "no" });
    }

    [Fact]
    public void Pushed_values_reach_the_cached_answers_that_show_them()
    {
        Client.RefreshPlayer(new() { key = 8, value = 5000 }); // nothing has been answered yet
        Client.TcpMessage.mBoxHome = new();
        Client.TcpMessage.mPVPHome = new() { self = new() };
        foreach (var (key, value) in (ReadOnlySpan<(int, int)>)[(9, 5000), (10, 12), (14, 3), (18, 7), (99, 1)])
            Client.RefreshPlayer(new() { key = key, value = value });

        Assert.Equal(Client.GetNowTime(false) + 5000, Client.TcpMessage.mBoxHome.top_chou_cd);
        Assert.Equal((12, 3), (Client.TcpMessage.mPVPHome.self.index, Client.TcpMessage.mPVPHome.awards));
        Assert.Equal(7, Assert.Single(Client.TcpMessage.fashionDic).Value.id);
    }
}
