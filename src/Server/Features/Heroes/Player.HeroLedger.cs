namespace Veloria.Server;

partial class Hero
{
    /// <summary>What was paid for this hero's growth since its last rebirth, by item; gold is <see cref="Currencies.Gold"/>.</summary>
    public Dictionary<int, long> Spent { get; set; } = [];
}

partial class Player
{
    public Hero OwnedHero(int id) => Heroes.GetValueOrDefault(id) ?? throw new Refusal("This hero hasn't joined you yet.");

    /// <summary>Takes all of the costs or none, and books them for the hero's rebirth. Diamonds are never given back.</summary>
    public void SpendOn(Hero hero, params IEnumerable<(int Item, int Count)> costs)
    {
        foreach (var (item, count) in PayAll(costs).Where(cost => cost.Item != Currencies.Diamonds))
            hero.Spent[item] = hero.Spent.GetValueOrDefault(item) + count;
    }
}
