using protobuf;
using Veloria.Rules;
using Veloria.Server;

namespace Veloria.Tests.Server;

public sealed class RebirthTests : ServerTest
{
    const int Wren = 101;

    Dictionary<int, int> Holdings() => Server.Read("ann", player => player.Items.Keys.Append(Currencies.Gold).ToDictionary(item => item, player.Holds));

    [Fact]
    public void A_rebirth_gives_back_what_growth_cost_once()
    {
        var ann = VeteranPlayer();
        var before = Holdings();
        for (var state = 0; state < 10; state++) Assert.Equal("", ann.ResultOf(new PBAwakeRequest { hid = Wren }));
        Assert.Equal("", ann.ResultOf(new PBStepUpRequest { hid = Wren }));
        Assert.Equal("", ann.ResultOf(new PBPracticeUpRequest { hid = Wren }));
        Assert.NotEqual(before, Holdings());

        Assert.Equal("", ann.ResultOf(new PBReliveSaveRequest { hid = Wren }));
        Assert.Equal("This hero has only just begun.", ann.ResultOf(new PBReliveSaveRequest { hid = Wren }));
        var gained = Holdings().Where(item => item.Value != before[item.Key]).ToDictionary(item => item.Key, item => item.Value - before[item.Key]);
        Assert.Subset(HeroGrowth.Potions.ToHashSet(), gained.Keys.ToHashSet());
        Server.Edit("ann", player => player.DrinkPotions(Wren, [.. HeroGrowth.Potions.Select(potion => gained.GetValueOrDefault(potion))]));
        Assert.InRange(Server.Read("ann", player => player.Heroes[Wren].Level), Veteran.HeroLevel - 1, Veteran.HeroLevel);
        Assert.Equal("", ann.ResultOf(new PBTaskSubmitRequest { type = 1, tid = 601 })); // a hero's first step
    }

    [Fact]
    public void An_awakening_that_lacks_one_thing_takes_nothing()
    {
        var ann = VeteranPlayer();
        Server.Edit("ann", player => player.Items.Remove(HeroGrowth.AwakeningItem));
        var before = Holdings();
        Assert.Equal("You don't have that many.", ann.ResultOf(new PBAwakeRequest { hid = Wren }));
        Assert.Equal(before, Holdings());
    }

    [Theory]
    [InlineData(1102, 1102, 1)] // the same
    [InlineData(1108, 1102, 1)] // downwards
    [InlineData(1102, 8061, 1)] // no soul
    [InlineData(1102, 1104, -5)]
    [InlineData(1102, 1104, int.MaxValue)]
    public void A_wrong_soul_exchange_changes_nothing(int given, int received, int count)
    {
        var ann = VeteranPlayer();
        var before = Holdings();
        Assert.NotEqual("", ann.ResultOf(new PBSoulExchangeRequest { useId = given, targetId = received, num = count }));
        Assert.Equal(before, Holdings());
    }
}
