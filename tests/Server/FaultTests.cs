using protobuf;
using Veloria.Protocol;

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
}
