namespace Veloria.Server;

partial class Hero
{
    /// <summary>What was paid for this hero's growth since its last rebirth, by item; gold is <see cref="Currencies.Gold"/>.</summary>
    public Dictionary<int, long> Spent { get; set; } = [];
}

partial class Player
{
    public Hero OwnedHero(int id) => Heroes.GetValueOrDefault(id) ?? throw new Refusal("This hero hasn't joined you yet.");

    /// <summary>Of an item, or of the currency that it stands for.</summary>
    public int Holds(int item) => Currencies.OfItem(item) is { } money ? Owns(money) : Owns(item);

    /// <summary>Takes all of the costs or none, and books them for the hero's rebirth. Diamonds are never given back.</summary>
    public void SpendOn(Hero hero, params IEnumerable<(int Item, int Count)> costs)
    {
        foreach (var (item, count) in PayAll(costs).Where(cost => cost.Item != Currencies.Diamonds))
            hero.Spent[item] = hero.Spent.GetValueOrDefault(item) + count;
    }

    /// <summary>Takes all of the items and currencies or none; counts of 0 are passed over.</summary>
    /// <returns>What was taken, summed by item.</returns>
    public List<(int Item, int Count)> PayAll(params IEnumerable<(int Item, int Count)> costs)
    {
        List<(int Item, int Count)> due =
            [.. from cost in costs where cost.Count > 0 group cost.Count by cost.Item into same select (same.Key, same.Sum())];
        // What is short is tried first, so that its refusal comes before anything is taken.
        foreach (var (item, count) in due.OrderBy(cost => Holds(cost.Item) >= cost.Count))
        {
            if (Currencies.OfItem(item) is { } money) Pay(money, count);
            else RemoveItem(item, count);
        }
        return due;
    }
}
