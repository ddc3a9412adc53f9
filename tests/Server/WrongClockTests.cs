using protobuf;
using Veloria.Rules;
using Veloria.Server;

namespace Veloria.Tests.Server;

public sealed class WrongClockTests : ServerTest
{
    [Fact]
    public void A_clock_that_was_a_year_ahead_for_a_moment_holds_nothing_back()
    {
        var lantern = new PBBoxOpenRequest { type = 2, num = 1 };
        var right = Clock.Now;
        var ann = VeteranPlayer();
        Server.JoinGuild();
        Clock.Now = right.AddDays(400);
        Assert.Equal("", ann.ResultOf(lantern));

        Clock.Now = right.AddDays(3);
        Assert.Equal("", ann.ResultOf(lantern));
        Server.Edit("ann", player => player.Did(Deed.CampaignWin, 7));
        Assert.Equal((Server.Today, (DateOnly?)Server.Today, 7), (Server.ReadGuild(guild => guild.Date),
            Server.Read("ann", player => player.BotVisitDay), Server.Read("ann", player => player.LaunchProgress(0))));
    }
}
