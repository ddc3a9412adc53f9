namespace Veloria.Server;

/// <summary>What a new player sets out with.</summary>
static class NewPlayer
{
    static readonly Action<Player, long>[] hooks = Hooks<OnNewPlayerAttribute>.InOrder<Action<Player, long>>(typeof(Player));

    // A blade and a bow; the guides bring the others.
    public static readonly IReadOnlyList<int> Heroes = [101, 108];

    static readonly (int Item, int Count)[] goods =
        [(4001, 20), (4002, 5), (8001, 10), (8010, 10), (8020, 10), (8040, 2), (8041, 1), (8060, 3), (8301, 3)];

    public static Player Create(GameServer server)
    {
        var id = server.Realm.NextPlayer++;
        var now = server.Now;
        var today = server.Today;
        var player = new Player
        {
            Id = id,
            Icon = Heroes[0],
            Stamina = new() { Count = PlayerGrowth.MaxStamina(1) },
            Energy = new() { Count = PlayerGrowth.MaxEnergy },
            BossTickets = new() { Count = PlayerGrowth.MaxBossTickets },
            Day = new() { Date = today },
            Money = { [mMoneyType.MONEY_GOLD] = 20_000, [mMoneyType.MONEY_DIAMOND] = 500 },
            Team = [.. Heroes],
            GuidePoint = Player.TutorialFight,
        };
        server.Options.PrepareNewPlayer?.Invoke(player);
        foreach (var hero in Heroes.Except(player.Heroes.Keys)) player.AddHero(hero);
        foreach (var (item, count) in goods) player.Give(RewardItemType.Item, item, count);
        foreach (var hook in hooks) hook(player, now);
        return player;
    }
}
