using Veloria.Rules;
using Veloria.Tables;

namespace Veloria.Tests.Rules.Fights;

public sealed class StartSlotsTests
{
    [Theory]
    [InlineData(new[] { 700 }, new[] { 400 }, new[] { 450 }, new[] { 1598 })]
    [InlineData(new[] { 200, 200 }, new[] { 400, 300 }, new[] { 700, 600 }, new[] { 1348, 1448 })] // equals keep their order
    [InlineData(new[] { 900, 201, 300, 200 }, new[] { 100, 400, 200, 300 }, new[] { 350, 700, 500, 600 }, new[] { 1698, 1348, 1548, 1448 })]
    public void Those_who_fight_closest_stand_in_front_and_a_gap_apart(int[] distances, int[] againstMonsters, int[] own, int[] other)
    {
        Assert.Equal(againstMonsters, StartSlots.AgainstMonsters(distances));
        Assert.Equal(own, StartSlots.OwnSide(distances));
        Assert.Equal(other, StartSlots.OtherSide(distances));
    }
}

public sealed class StarConditionsTests
{
    [Theory]
    [InlineData(true, 0, 619, 0b111)] // the thirty-first second has only begun
    [InlineData(true, 0, 620, 0b011)]
    [InlineData(true, 1, 100, 0b101)]
    [InlineData(false, 0, 100, 0)]
    public void Each_met_star_condition_sets_its_bit(bool won, int deaths, int steps, int bits) =>
        Assert.Equal(bits, StarConditions.Met([new(0, 0), new(1, 0), new(2, 30), new GetStarCondition(9, 99)], won, deaths, steps));
}
