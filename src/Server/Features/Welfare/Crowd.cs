namespace Veloria.Server;

/// <summary>What the bots buy together: a figure that grows with the hours and never falls.</summary>
static class Crowd
{
    /// <param name="most">About what they have bought at the end.</param>
    /// <param name="occasion">Tells runs and wares apart.</param>
    public static int Purchases(GameServer server, string purpose, long occasion, int most, long start, long end)
    {
        var hours = Math.Max((end - start) / Hour, 1);
        var begun = Math.Clamp((server.Now - start) / Hour + 1, 0, hours);
        var percent = 90 + server.Population.Roll(purpose, 11, occasion);
        return (int)(most * percent * begun / (100 * hours));
    }
}
