namespace Veloria.Server;

partial class Player
{
    static readonly SortedList<int, Action<Player, int, int>> rewardKinds =
        Hooks<GivesAttribute>.ByKey<Action<Player, int, int>>(typeof(Player));

    public Dictionary<mMoneyType, int> Money { get; set; } = [];

    public Dictionary<int, int> Items { get; set; } = [];

    public int Owns(mMoneyType money) => Money.GetValueOrDefault(money);

    public int Owns(int item) => Items.GetValueOrDefault(item);

    /// <summary>Of an item, or of the currency that it stands for.</summary>
    public int Holds(int item) => Currencies.OfItem(item) is { } money ? Owns(money) : Owns(item);

    public void Pay(mMoneyType money, int amount)
    {
        if (amount < 0) throw new Refusal("This isn't for sale.");
        if (Owns(money) < amount) throw new Refusal(money switch
        {
            mMoneyType.MONEY_GOLD => "You are short of gold.",
            mMoneyType.MONEY_DIAMOND => "You are short of diamonds.",
            _ => "You can't pay for this.",
        });
        Money[money] = Owns(money) - amount;
        if (money == mMoneyType.MONEY_DIAMOND) Did(Deed.DiamondsSpent, amount);
    }

    public void RemoveItem(int item, int count)
    {
        if (count < 1 || Owns(item) < count) throw new Refusal("You don't have that many.");
        if (Owns(item) == count) Items.Remove(item);
        else Items[item] -= count;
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

    /// <summary>The souls or pieces that come in the place of a hero or costume whom the player has; none for anything else.</summary>
    public (int Item, int Count) ReplacementOf(RewardItemType kind, int id) =>
        kind == RewardItemType.Hero && Heroes.ContainsKey(id) || kind == RewardItemType.Fashion && Costumes.ContainsKey(id)
            ? ShopRules.FragmentsOf(id) : default;

    public void Give(IEnumerable<ActiveTaskReward> rewards)
    {
        foreach (var reward in rewards) Give((RewardItemType)reward.mType, reward.mId, reward.mNum);
    }

    public void Give(RewardItemType type, int id, int count)
    {
        if (id < 1 || count < 1) return;
        if (rewardKinds.TryGetValue((int)type, out var give)) give(this, id, count);
        else if (Currencies.OfItem(id) is { } money) Money[money] = SaturatingSum(Owns(money), count);
        else Items[id] = SaturatingSum(Owns(id), count);
    }

    static int SaturatingSum(int own, int more) => int.CreateSaturating((long)own + more);
}
