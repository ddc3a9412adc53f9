namespace Veloria.Rules;

/// <summary>How far a player has come with the day's lucky reels.</summary>
public static class LuckyReels
{
    public const int NotDrawn = 0, Drawn = 1, ToppedUp = 2, GiftTaken = 3;
}
