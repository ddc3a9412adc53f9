namespace Veloria.Server;

partial class Hero
{
    [Limits(0, 1000)]
    public int Step { get; set; }

    /// <summary>Stars × 10 + the level within the star.</summary>
    [Limits(0, 1000)]
    public int Awakening { get; set; }

    /// <summary>The foster levels of life, attack and defence.</summary>
    public List<int> Foster { get; set; } = [0, 0, 0];

    /// <summary>The changes last rolled and not yet kept; empty for none.</summary>
    [Limits(int.MinValue, int.MaxValue)]
    public List<int> FosterRoll { get; set; } = [];

    public int FosterMode { get; set; }
}

partial class Player
{
    public void AddHeroExperience(int id, long experience)
    {
        var hero = Heroes[id];
        (hero.Level, hero.Experience) = HeroGrowth.AddExperience(id, hero.Level, hero.Experience, experience, PlayerGrowth.MaxHeroLevel(Level));
    }

    /// <summary>Potions stay out of the ledger: a rebirth gives back the experience that the hero has.</summary>
    /// <returns>The experience that they held.</returns>
    public long DrinkPotions(int id, List<int> counts)
    {
        var hero = OwnedHero(id);
        if (counts.Count != HeroGrowth.Potions.Length || counts.Exists(count => count < 0) || counts.TrueForAll(count => count == 0))
            throw new Refusal("Choose a drink first.");
        if (!HeroGrowth.TakesExperience(id, hero.Level, hero.Experience, PlayerGrowth.MaxHeroLevel(Level), PlayerGrowth.MaxLevel))
            throw new Refusal("This hero can't outgrow you.");
        var experience = PayAll(HeroGrowth.Potions.Zip(counts)).Sum(potion => (long)HeroGrowth.PotionExperience(potion.Item) * potion.Count);
        AddHeroExperience(id, experience);
        return experience;
    }

    public void StepUp(int id)
    {
        var hero = OwnedHero(id);
        if (!IsOpen(OpenUILevel.ROLE_STEPUP)) throw new Refusal("Steps aren't open yet.");
        if (hero.Step >= HeroGrowth.MaxStep(id)) throw new Refusal("This hero stands on the highest step.");
        var price = HeroGrowth.PriceOfStep(id, hero.Step);
        if (hero.Level < price.Level) throw new Refusal("This hero needs a higher level first.");
        SpendOn(hero, (HeroGrowth.StepItem, price.Material), (HeroGrowth.SoulOf(id), price.Souls), (Currencies.Gold, price.Gold));
        hero.Step++;
    }

    /// <param name="draw">In [0, 100).</param>
    /// <returns>The training experience of the try.</returns>
    public int Train(int id, int draw)
    {
        var hero = OwnedHero(id);
        if (!IsOpen(OpenUILevel.ROLE_PROCTICE)) throw new Refusal("Training isn't open yet.");
        if (hero.Training >= HeroGrowth.MaxTraining || RolePracticeTable.Instance.GetRolePractice(hero.Training) is not { } row)
            throw new Refusal("This hero has nothing left to learn.");
        SpendOn(hero, (HeroGrowth.TrainingItem, row.mNeedMaterial));
        (hero.Training, hero.TrainingDone, var added) = HeroGrowth.Train(row, hero.TrainingDone, draw);
        return added;
    }

    public void RollFoster(int id, int modeIndex, int count, Func<int, int> draw)
    {
        var hero = OwnedHero(id);
        if (!IsOpen(OpenUILevel.ROLE_FOSTER)) throw new Refusal("Fostering isn't open yet.");
        if (Fostering.Modes.ElementAtOrDefault(modeIndex) is not { } mode || !Fostering.Counts.Contains(count))
            throw new Refusal("Nobody fosters that way.");
        if (Fostering.IsAtCap(HeroRecord(id)!, Level)) throw new Refusal("At your level, fostering goes no further.");
        if (Price(count).Any(cost => Holds(cost.Item) < cost.Count)) throw new Refusal("You can't pay for this.");
        var (changes, tries) = Fostering.Roll(mode, count, hero.Foster, Level, draw);
        SpendOn(hero, Price(tries));
        hero.FosterMode = modeIndex;
        hero.FosterRoll = changes;
        Did(Deed.HeroFostered, tries);

        (int Item, int Count)[] Price(int tries) =>
            [(Fostering.Item, mode.Material * tries), (Currencies.Gold, mode.Gold * tries), (Currencies.Diamonds, mode.Diamonds * tries)];
    }

    public void SettleFoster(int id, bool keep)
    {
        var hero = OwnedHero(id);
        if (hero.FosterRoll.Count == 0) throw new Refusal("There is nothing to keep.");
        if (keep) hero.Foster = [.. hero.Foster.Zip(hero.FosterRoll, (level, change) => level + change)];
        hero.FosterRoll = [];
    }

    [Measures(StandingKind.HeroStep)]
    int BestHeroStep() => Heroes.Values.Select(hero => hero.Step).DefaultIfEmpty().Max();
}
