namespace Veloria.Rules;

/// <summary>What costumes give and cost. Bonuses are listed by attribute type, in the order in which the types first appear.</summary>
public static class CostumeMath
{
    const int LevelsOfLadder = 1000;

    public static int RebirthPrice => GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_FashionReliveCost);

    /// <summary>Life, attack and defence of a costume at a level, indexed by <see cref="RoleATTR"/>.</summary>
    public static int[] Attributes(FashionInfo costume, int level)
    {
        // In whole numbers: a factor in single precision falls just short of results such as 1.15 × 1000.
        var factor = (long)level * GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_FashionStrong) + HeroMath.Whole;
        return [Grown(costume.mIntialHp), Grown(costume.mIntialAtk), Grown(costume.mIntialDef)];

        int Grown(int value) => int.CreateSaturating(value * factor / HeroMath.Whole);
    }

    /// <summary>All that wearing a costume gives: its attributes and the activations that its level has reached.</summary>
    public static List<IntKeyValue> Worn(FashionInfo costume, int level) => Sum(
    [
        .. Attributes(costume, level).Select((value, type) => new IntKeyValue(type, value)),
        .. (FashionActivateTable.Instance.GetActivateList(costume.mId) ?? []).Where(row => row.level <= level).SelectMany(row => row.mAttrs),
    ]);

    /// <summary>What reaching a level costs; null beyond the top of the ladder.</summary>
    public static FashionStrong? PriceOfLevel(FashionInfo costume, int level) =>
        level < LevelsOfLadder ? FashionStrongTable.Instance.GetFashionStrongById(costume.mQuality * LevelsOfLadder + level) : null;

    /// <summary>The tiers of a suit by the number of costumes that they need. Unused columns of the table are no tier.</summary>
    public static IEnumerable<KeyValuePair<int, IReadOnlyList<IntKeyValue>>> Tiers(FashionSuit suit) =>
        suit.suitAttrs.Where(tier => tier.Value.Count > 0);

    /// <summary>The tiers that the owned costumes reach, of each suit once.</summary>
    public static List<IntKeyValue> SuitBonuses(IEnumerable<FashionSuit> suits, Func<int, bool> owns) => Sum(
        from suit in suits.Distinct()
        let owned = suit.mFashionIds.Count(owns)
        from tier in Tiers(suit)
        where tier.Key <= owned
        from bonus in tier.Value
        select bonus);

    /// <summary>Suits count for every hero, whatever it wears.</summary>
    public static void AddBonuses(HeroBonuses bonuses, PBBaseHeroInfo hero, Roster roster)
    {
        if (roster.Costumes.Count == 0) return;
        if (roster.Costumes.TryGetValue(hero.suits, out var level) && FashionTable.Instance.GetFashionById(hero.suits) is { } costume)
            bonuses.Add(Worn(costume, level));
        bonuses.Add(SuitBonuses(FashionSuitTable.Instance.SuitList, roster.Costumes.ContainsKey));
    }

    public static Refund RefundOf(FashionInfo costume, int level)
    {
        var refund = new Refund();
        for (var reached = 1; reached <= level; reached++)
        {
            if (PriceOfLevel(costume, reached) is not { } price) continue;
            Refund.Add(refund.Other, price.mPropId, price.mPropNum);
            Refund.Add(refund.Main, Currencies.Gold, price.mGold);
        }
        return refund;
    }

    static List<IntKeyValue> Sum(IEnumerable<IntKeyValue> bonuses) =>
        [.. bonuses.GroupBy(bonus => bonus.key, (type, same) => new IntKeyValue(type, same.Sum(bonus => bonus.value)))];
}
