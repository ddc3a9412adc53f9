namespace Veloria.Rules;

/// <summary>What a rebirth gives back, by item, in the order in which it is shown.</summary>
public sealed class Refund
{
    /// <summary>Gold, and a hero's souls and main materials.</summary>
    public OrderedDictionary<int, int> Main { get; } = [];

    public OrderedDictionary<int, int> Other { get; } = [];

    public IEnumerable<KeyValuePair<int, int>> All => Main.Concat(Other);

    internal static void Add(OrderedDictionary<int, int> amounts, int item, int count)
    {
        if (count > 0) amounts[item] = int.CreateSaturating((long)amounts.GetValueOrDefault(item) + count);
    }
}

public static class Rebirth
{
    /// <summary>Nothing below this level has anything to give back.</summary>
    public const int LeastLevel = 2;

    const int MainPlaces = 5;

    public static int HeroPrice => GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_HeroReliveCost);

    /// <summary>The items that the amounts of <see cref="PBReliveHomeResponse.items"/> stand for.</summary>
    public static int[] ListedItems(int hero) =>
        [
            Currencies.Gold, HeroGrowth.SoulOf(hero), HeroGrowth.StepItem, HeroGrowth.TrainingItem, Fostering.Item,
            .. HeroGrowth.Potions, .. GearGrowth.Whetstones,
        ];

    /// <summary>A hero's experience as potions, largest first. What doesn't fill the smallest is lost.</summary>
    public static IEnumerable<(int Item, long Count)> Potions(int hero, int level, int experience)
    {
        var left = experience + Enumerable.Range(1, level - 1).Sum(passed => (long)HeroGrowth.ExperienceOf(hero, passed));
        foreach (var potion in Enumerable.Reverse(HeroGrowth.Potions))
        {
            if (HeroGrowth.PotionExperience(potion) is not (> 0 and var worth)) continue;
            yield return (potion, left / worth);
            left %= worth;
        }
    }

    /// <summary>The server's books, and the gear steps and awakenings, whose prices stand in the tables.</summary>
    public static Refund OfHero(PBBaseHeroInfo hero, PBReliveHomeResponse booked)
    {
        var refund = new Refund();
        var listed = ListedItems(hero.hid);
        foreach (var (place, item) in listed.Index())
        {
            var amounts = place < MainPlaces ? refund.Main : refund.Other;
            Refund.Add(amounts, item, booked.items.ElementAtOrDefault(place));
            foreach (var more in booked.info.Where(entry => entry.bid == item)) Refund.Add(amounts, item, more.num);
        }
        GetStepProp(hero, refund);
        GetAwakeProp(hero, refund);
        foreach (var more in booked.info.Where(entry => !listed.Contains(entry.bid))) Refund.Add(refund.Other, more.bid, more.num);
        return refund;
    }

    static void GetStepProp(PBBaseHeroInfo hero, Refund refund)
    {
        foreach (var (slot, piece) in hero.props.Index())
        {
            if (GearMath.Piece(hero.hid, slot) is not { } gear) continue;
            for (var step = piece.step - 1; step >= 0; step--)
                foreach (var (item, count) in GearGrowth.PriceOfStep(gear, step)) Refund.Add(refund.Other, item, count);
        }
    }

    static void GetAwakeProp(PBBaseHeroInfo hero, Refund refund)
    {
        if (RoleTable.Instance.getRoleData(hero.hid) is not { } role) return;
        foreach (var (item, count) in Enumerable.Range(0, hero.Awakening()).SelectMany(state => Awakening.Price(role, state)))
            Refund.Add(item == Currencies.Gold || item == role.mSPID ? refund.Main : refund.Other, item, count);
    }

    public static Refund OfPet(PBPetInfo pet, PetInfo row)
    {
        var refund = new Refund();
        for (var level = pet.Level() - 1; level >= 1; level--)
        {
            if (PetGrowth.PriceOfLevel(row, level) is not var (gold, food)) continue;
            Refund.Add(refund.Other, PetGrowth.Food, food);
            Refund.Add(refund.Main, Currencies.Gold, gold);
        }
        for (var step = pet.Step(); step >= 1; step--)
        {
            if (PetStepUpTable.Instance.GetStepUpByLv(step) is not { } price) continue;
            Refund.Add(refund.Other, PetGrowth.StepItem, price.mExpendProp);
            Refund.Add(refund.Other, row.mKeyId, price.mExpendKey);
            Refund.Add(refund.Main, Currencies.Gold, price.mExpendGold);
        }
        return refund;
    }
}
