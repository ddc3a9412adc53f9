using Veloria.Client;

namespace Veloria.Tests.Client.Net;

public sealed class ServerRefusalTests
{
    [Fact]
    public void A_refusal_without_a_result_field_ends_the_waiting_and_is_shown()
    {
        using var game = HeadlessGame.OnServer();
        game.Step(100); // the replies to the login's requests arrive one a frame
        Dialogs.Ask(server => server.ReqRoleInfo(513), delay: 0);
        game.Step(10);
        Assert.False(game.Exists("WaitingUI"));
        Assert.Equal("This hero hasn't joined you yet.", game.TextOf("ShowTipsUI/mTips"));
    }
}
