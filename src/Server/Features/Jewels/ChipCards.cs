namespace Veloria.Server;

/// <summary>The three cards after a won grab. They are the only source of a first chip of a purple or golden jewel.</summary>
static class ChipCards
{
    const int Cards = 3;

    /// <summary>An item with its count, or one chip of a quality.</summary>
    readonly record struct Prize(int Weight, int Item = 0, int Count = 1, int Quality = 0);

    static readonly Prize[] prizes =
    [
        new(25, JewelMath.RefineItem, 3),
        new(25, Currencies.Gold, 12_500),
        new(25, Quality: JewelChips.Blue),
        new(19, Quality: JewelChips.Purple),
        new(6, Quality: JewelChips.Golden),
    ];

    /// <summary>Three different prizes, of which the first is granted.</summary>
    /// <param name="contested">On no card, since the client takes a card with that chip for a successful grab.</param>
    public static List<PBJewelBox> Draw(Random random, int contested)
    {
        List<Prize> left = [.. prizes];
        List<PBJewelBox> cards = [];
        while (cards.Count < Cards)
        {
            var draw = random.Next(left.Sum(prize => prize.Weight));
            var drawn = left.First(prize => (draw -= prize.Weight) < 0);
            left.Remove(drawn);
            cards.Add(new() { bid = drawn.Item > 0 ? drawn.Item : AnyChip(drawn.Quality), num = drawn.Count, status = cards.Count == 0 ? 1 : 0 });
        }
        return cards;

        int AnyChip(int quality)
        {
            var chips = JewelTable.Instance.mData.Values.Where(jewel => jewel.mQuailty == quality)
                .SelectMany(jewel => jewel.mJewelComponentIds).Where(chip => chip != contested).ToList();
            return chips[random.Next(chips.Count)];
        }
    }
}
