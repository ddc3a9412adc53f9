namespace Veloria.Server;

partial class Realm
{
    /// <summary>The bots are derived from it. 0 until a server has chosen it, once.</summary>
    [Limits(int.MinValue, int.MaxValue)]
    public int Seed { get; set; }
}

partial class GameServer
{
    internal Population Population => field ??= new(this);
}

partial class Session
{
    /// <summary>The player as others see them.</summary>
    PlayerView Self => server.Population.Of(Player);
}
