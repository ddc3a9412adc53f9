using Veloria.Rules;

namespace Veloria.Tests.Rules.Contest;

public class ContestRulesTests
{
    [Theory] // in minutes from the start of a round, which lasts an hour
    [InlineData(ContestPhase.Points, ContestPhase.Before, 2, 2)]
    [InlineData(ContestPhase.Points, ContestPhase.Points, 30, 62)]
    [InlineData(ContestPhase.Points, ContestPhase.Over, 60, 62)]
    [InlineData(ContestPhase.War, ContestPhase.Points, 30, 32)]
    [InlineData(ContestPhase.War, ContestPhase.Over, 60, 92)]
    public void A_section_opens_again_in_this_round_or_the_next(ContestPhase section, ContestPhase now, int end, int opens)
    {
        var round = new DateTimeOffset(2026, 5, 1, 14, 0, 0, TimeSpan.Zero);
        Assert.Equal(round.AddMinutes(opens).ToUnixTimeMilliseconds(), ContestRules.NextStart(section, now, round.AddMinutes(end).ToUnixTimeMilliseconds()));
    }
}
