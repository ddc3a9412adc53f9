namespace Veloria.Rules;

/// <summary>How a fight has ended, in end requests and log rows.</summary>
public static class FightOutcome
{
    public const int Won = 0, Lost = 1;

    /// <summary>Only the island tells it from a defeat: who holds out so long passes the point.</summary>
    public const int TimeUp = 2;
}
