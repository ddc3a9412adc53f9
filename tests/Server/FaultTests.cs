using System.Net;
using System.Net.Sockets;
using protobuf;
using Veloria.Protocol;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests.Server;

public sealed class FaultTests : ServerTest
{
    readonly TestPlayer ann;

    public FaultTests()
    {
        ann = Player();
        ann.LogIn();
    }

    [Fact]
    public void A_request_without_an_answer_is_logged_and_refused()
    {
        ann.SendBytes(Frame.Write(FrameDirection.ToServer, new() { cmd = 19_999 }));
        Assert.Contains("does not know that request", ann.Received<PBIconFrame>()?.content);
        ExpectLogged("Request 19999 has no answer");
    }

    [Fact]
    public void A_fault_in_the_pushes_is_logged_and_costs_only_its_request()
    {
        // The red dot of the mails is counted after every request.
        Server.Read("ann", player => player.Mails = null!);
        Assert.StartsWith("The server has stumbled", ann.ResultOf(new PBGetSignRequest()));
        ExpectLogged("(PBGetSignRequest) failed: System.ArgumentNullException");
        Server.Edit("ann", player => player.Mails = []);
        Assert.Equal("", ann.ResultOf(new PBGetSignRequest()));
    }

    [Fact]
    public void A_refusal_without_a_result_field_comes_as_a_tip_in_place_of_the_reply()
    {
        Assert.Equal("This hero hasn't joined you yet.", ann.ResultOf(new PBHeroFullRequest { hid = 513 }));
        Assert.Null(ann.Received<PBHeroFullResponse>());
    }

    sealed class Doubled
    {
        [Measures(StandingKind.Level)] public int Level() => 1;
        [Measures(StandingKind.Level)] public int Rank() => 2;
    }

    [Fact]
    public void Two_hooks_for_the_same_thing_are_both_named()
    {
        var fault = Assert.Throws<InvalidOperationException>(() => Hooks<MeasuresAttribute>.ByKey<Func<Doubled, int>>(typeof(Doubled)));
        Assert.StartsWith("Level and Rank of Doubled", fault.Message);
    }

    [Fact]
    public async Task A_connection_that_fails_to_begin_is_logged_and_the_next_one_is_served()
    {
        var logged = new TaskCompletionSource<string>();
        var served = new TaskCompletionSource();
        using var listener = new LoopbackListener(socket =>
        {
            socket.Dispose();
            if (!logged.Task.IsCompleted) throw new TypeInitializationException("Session", new InvalidOperationException("Two hooks"));
            served.SetResult();
        }, new(logged.SetResult));
        for (var i = 0; i < 2; i++)
        {
            using var client = new TcpClient();
            await client.ConnectAsync(IPAddress.Loopback, listener.Port);
            await (i == 0 ? logged.Task : served.Task);
        }
        Assert.EndsWith("Two hooks", await logged.Task);
    }
}
