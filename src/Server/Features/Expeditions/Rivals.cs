namespace Veloria.Server;

/// <summary>The chain of opposing teams of the pet dungeon and of the island.</summary>
static class Rivals
{
    const int FirstPercent = 70, LastPercent = 115;

    /// <summary>Only every so many bots are looked at: chains differ from run to run, and few bots have to be built.</summary>
    const int Stride = 8;

    /// <summary>Different bots, from weaker than the player to stronger.</summary>
    public static List<PlayerView> Chain(GameServer server, int power, int count)
    {
        var sample = server.Random.Next(Stride);
        List<PlayerView> chain = [];
        for (var i = 0; i < count; i++)
        {
            var percent = FirstPercent + (LastPercent - FirstPercent) * i / Math.Max(1, count - 1);
            chain.AddRange(server.Population.BotsNearPower(
                (long)power * percent / 100, 1, bot => bot.BotNumber % Stride != sample || chain.Contains(bot)));
        }
        return [.. chain.OrderBy(bot => bot.Power)];
    }
}
