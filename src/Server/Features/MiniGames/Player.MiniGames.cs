namespace Veloria.Server;

// Hammers and tickets outlive the season in which they were bought.
partial class Player
{
    const int MostHammers = 20, MostBoardTickets = 10;

    public Reserve Hammers { get; set; } = new() { Count = MostHammers };

    public Reserve BoardTickets { get; set; } = new() { Count = MostBoardTickets };

    public int PlaysBought(MiniGame game) => Day.MiniGamePurchases.GetValueOrDefault(game);

    /// <summary>What can be played without diamonds: hammers, tickets, or the day's free spins.</summary>
    public int FreePlays(MiniGame game) => game switch
    {
        MiniGame.Wall => Hammers.Count,
        MiniGame.Board => BoardTickets.Count,
        _ => Dial.Of(game).FreeSpins - Day.FreeSpinsUsed.GetValueOrDefault(game),
    };

    internal void PayForPlays(MiniGame game, int count)
    {
        Pay(mMoneyType.MONEY_DIAMOND, MiniGameRules.Price(game, PlaysBought(game), count));
        Day.MiniGamePurchases[game] = PlaysBought(game) + count;
    }

    /// <summary>Uses up tickets or free spins, and buys what they don't cover.</summary>
    internal void SpendPlays(MiniGame game, int count)
    {
        var free = Math.Clamp(FreePlays(game), 0, count);
        if (free < count) PayForPlays(game, count - free);
        if (game == MiniGame.Board) BoardTickets.Count -= free;
        else Day.FreeSpinsUsed[game] = Day.FreeSpinsUsed.GetValueOrDefault(game) + free;
    }

    [Regenerates(MiniGameRules.HammerPoint)]
    Regeneration HammerRegeneration() => new(Hammers, 20 * Minute, MostHammers);

    [Regenerates(MiniGameRules.TicketPoint)]
    Regeneration BoardTicketRegeneration() => new(BoardTickets, 30 * Minute, MostBoardTickets);
}
