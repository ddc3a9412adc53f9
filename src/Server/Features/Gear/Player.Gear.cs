namespace Veloria.Server;

public sealed class GearPiece
{
    [Limits(0, 1000)]
    public int Level { get; set; }

    [Limits(0, 1000)]
    public int Step { get; set; }

    [Limits(0, 1000)]
    public int Refinement { get; set; }

    public int RefineExperience { get; set; }

    [Limits(0, GearMath.MaxStars)]
    public int Stars { get; set; }

    public int StarExperience { get; set; }

    /// <summary>Failed tries at the star that is worked on.</summary>
    public int StarFailures { get; set; }

    internal PBPropsInfo Record() => new()
    {
        strLevel = Level, step = Step, star = Stars, starExp = StarExperience, starNum = StarFailures,
        refineLevel = Refinement, refineExp = RefineExperience, refineMax = GearGrowth.RefineExperienceOf(Refinement),
    };
}

partial class Hero
{
    /// <summary>Weapon, armour, helm and boots.</summary>
    public List<GearPiece> Gear { get; set; } = [new(), new(), new(), new()];
}

partial class Player
{
    public GearPiece OwnedGear(int id, int slot) => OwnedHero(id).Gear.ElementAtOrDefault(slot) ?? throw new Refusal("Nobody wears that.");

    /// <summary>Stops early at the limit, or when the gold ends.</summary>
    /// <returns>The levels of each paid try.</returns>
    public List<int> StrengthenGear(int id, int slot, int tries, Func<int, int> draw)
    {
        var piece = OwnedGear(id, slot);
        var limit = GearGrowth.MaxLevel(Level);
        if (tries is not (1 or 5)) throw new Refusal("The smith strikes once or five times.");
        if (piece.Level >= limit) throw new Refusal("Gear can't go past twice your own level.");
        List<int> levels = [];
        do
        {
            SpendOn(Heroes[id], (Currencies.Gold, GearGrowth.PriceOfLevel(id, piece.Level)));
            levels.Add(GearGrowth.LevelsOfTry(limit - piece.Level, draw(100)));
            piece.Level += levels[^1];
        }
        while (levels.Count < tries && piece.Level < limit && Holds(Currencies.Gold) >= GearGrowth.PriceOfLevel(id, piece.Level));
        Did(Deed.GearStrengthened, levels.Count);
        return levels;
    }

    /// <summary>The materials stay out of the ledger: a rebirth works them out from the tables.</summary>
    public int StepUpGear(int id, int slot)
    {
        var piece = OwnedGear(id, slot);
        if (!IsOpen(OpenUILevel.EQUIP_STEPUP)) throw new Refusal("Steps of gear aren't open yet.");
        if (piece.Step >= GearGrowth.MaxStep || GearMath.Piece(id, slot) is not { } row) throw new Refusal("This piece stands on the highest step.");
        if (!GearGrowth.CanStepUp(row, piece.Step, Holds)) throw new Refusal("Materials are missing. Tap one to find it.");
        PayAll(GearGrowth.PriceOfStep(row, piece.Step));
        return ++piece.Step;
    }

    /// <param name="stones">Counts by the place in <see cref="GearGrowth.Whetstones"/>.</param>
    /// <returns>The experience that they held.</returns>
    public long RefineGear(int id, int slot, List<PBIntIntEntry> stones)
    {
        var piece = OwnedGear(id, slot);
        if (!IsOpen(OpenUILevel.EQUIP_REFINE)) throw new Refusal("Refining isn't open yet.");
        if (GearGrowth.RefineExperienceOf(piece.Refinement) < 1) throw new Refusal("This piece can't be refined any further.");
        if (stones.Exists(stone => (uint)stone.key >= GearGrowth.Whetstones.Length || stone.value < 0)
            || stones.TrueForAll(stone => stone.value == 0) || stones.DistinctBy(stone => stone.key).Count() < stones.Count)
            throw new Refusal("Choose some whetstones first.");
        var costs = stones.ConvertAll(stone => (Item: GearGrowth.Whetstones[stone.key], Count: stone.value));
        SpendOn(Heroes[id], costs);
        var added = costs.Sum(cost => (long)GearGrowth.WhetstoneExperience(cost.Item) * cost.Count);
        (piece.Refinement, piece.RefineExperience) = GearGrowth.Refine(piece.Refinement, piece.RefineExperience + added);
        Did(Deed.GearRefined, costs.Sum(cost => cost.Count));
        return added;
    }

    public (UpStarType Verdict, bool NewStar) TryGearStar(int id, int slot, int option, Func<int, int> draw)
    {
        var piece = OwnedGear(id, slot);
        if (piece.Step <= GearMath.RedStep) throw new Refusal("Stars need a piece on the red step.");
        if (piece.Stars >= GearMath.MaxStars || GearStars.Target(piece.Stars) is not { } star) throw new Refusal("This piece has all its stars.");
        var cost = star.mCostList.ElementAtOrDefault(option) ?? throw new Refusal("Stars can't be paid for that way.");
        SpendOn(Heroes[id], cost.Price());
        var verdict = star.Verdict(piece.StarFailures, draw(GearStars.Certain), draw(GearStars.Certain));
        if (verdict == UpStarType.Fail) piece.StarFailures++;
        piece.StarExperience += cost.Experience(verdict);
        if (piece.StarExperience < star.mTotalExp) return (verdict, false);
        piece.Stars++;
        piece.StarExperience = 0;
        piece.StarFailures = 0;
        return (verdict, true);
    }

    [Measures(StandingKind.BestGearLevel)]
    int BestGearLevel() => BestOfGear(gear => gear.Max(piece => piece.Level));

    [Measures(StandingKind.FullGearLevel)]
    int FullGearLevel() => BestOfGear(gear => gear.Min(piece => piece.Level));

    [Measures(StandingKind.BestGearRefinement)]
    int BestGearRefinement() => BestOfGear(gear => gear.Max(piece => piece.Refinement));

    int BestOfGear(Func<List<GearPiece>, int> measure) => Heroes.Values.Select(hero => measure(hero.Gear)).DefaultIfEmpty().Max();
}
