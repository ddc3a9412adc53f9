namespace Veloria.Server;

/// <summary>What a new player sets out with.</summary>
static class Newcomer
{
    const int Postmistress = 2812;

    // The first three make a team that lasts: a blade, a healer and a bow.
    static readonly int[] heroes = [101, 103, 108, 102];
    const int TeamSize = 3;

    static readonly (int Item, int Count)[] goods =
        [(4001, 20), (4002, 5), (8001, 10), (8010, 5), (8020, 10), (8040, 2), (8041, 1), (8060, 3), (8301, 3)];

    public static Player Make(int id, long now, DateOnly today)
    {
        var player = new Player
        {
            Id = id,
            Icon = heroes[0],
            Stamina = new() { Count = PlayerGrowth.MaxStamina(1) },
            Energy = new() { Count = PlayerGrowth.MaxEnergy },
            BossTickets = new() { Count = PlayerGrowth.MaxBossTickets },
            Day = new() { Date = today },
            Money = { [mMoneyType.MONEY_GOLD] = 20_000, [mMoneyType.MONEY_DIAMOND] = 500 },
            Team = [.. heroes.Take(TeamSize)],
        };
        foreach (var hero in heroes) player.Welcome(hero);
        foreach (var (item, count) in goods) player.Give(RewardItemType.Item, item, count);
        player.Mails.Add(new()
        {
            Id = "welcome",
            Title = "A lamp for the road",
            Text = "Dear Lampwarden,\nthe sixteen lanterns are out and the geese have stopped honking. "
                + "We would be grateful if you looked into it.\nEnclosed: something golden for company, and something for the tea.",
            From = "The Postmistress",
            Portrait = Postmistress,
            Sent = now,
            Gifts =
            [
                new(mId: 8061, mType: (int)RewardItemType.Item, mNum: 1),
                new(mId: Currencies.Diamonds, mType: (int)RewardItemType.Diamond, mNum: 100),
            ],
        });
        return player;
    }
}
