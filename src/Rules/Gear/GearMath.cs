using static Veloria.Rules.HeroMath;

namespace Veloria.Rules;

/// <summary>What a hero's four pieces of gear add. Slots count from 0.</summary>
public static class GearMath
{
    public const int Pieces = 4, MaxStars = 5;

    /// <summary>Stars and relic powers begin above this step.</summary>
    public const int RedStep = 4;

    public static EquipBase? Piece(int hero, int slot) => EquipBaseTable.Instance.GetEquipBase(hero * 10 + slot + 1);

    /// <summary>One attribute line of a piece at a strengthening level and step.</summary>
    public static long OfStrength(int hero, int slot, RoleATTR attribute, int level, int step)
    {
        if (Piece(hero, slot) is not { } piece || EquipIntensifyTable.Instance.GetEquipIntensify(level) is not { } row) return 0;
        var quality = EquipStepTable.Instance.GetEquipStep(step + piece.stepId * 10)?.mQuailtyValue ?? Whole;
        return Base(hero, attribute) * row.mIntensifyList[slot] / Whole * quality / Whole;
    }

    /// <summary>One attribute line of a piece with its full stars and the experience towards the next.</summary>
    public static long OfStars(int hero, int slot, RoleATTR attribute, int stars, int experience)
    {
        if (EquipUpstarAttributeTable.Instance.getValue(slot + 1)?.mUpStarAddList is not { } adds) return 0;
        stars = Math.Clamp(stars, 0, MaxStars);
        double factor = stars > 0 ? adds[stars - 1].mFull : 0;
        if (stars < MaxStars && EquipUpstarProbabilityTable.Instance.GetProbability(stars + 1) is { mTotalExp: > 0 } next)
            factor += (double)adds[stars].mExp * experience / next.mTotalExp;
        return OfStarFactor(hero, attribute, factor);
    }

    /// <summary>Unlike all other shares, those of stars are rounded, a half to the even neighbour.</summary>
    public static long OfStarFactor(int hero, RoleATTR attribute, double factor) =>
        (long)Math.Round(Base(hero, attribute) * (factor / Whole), MidpointRounding.ToEven);

    internal static void AddBonuses(HeroBonuses bonuses, PBBaseHeroInfo hero, Roster _)
    {
        for (var slot = 0; slot < Math.Min(Pieces, hero.props.Count); slot++) AddPiece(bonuses, hero.hid, slot, hero.props[slot]);
        if (hero.props.Count < Pieces) return;
        bonuses.Add(IntensifySuitTable.Instance.GetIntensifySuit(hero.props.Min(piece => piece.strLevel)));
        bonuses.Add(StepSuitTable.Instance.GetStepSuit(hero.props.Min(piece => piece.step)));
        bonuses.Add(RefineSuitTable.Instance.GetRefineSuit(hero.props.Min(piece => piece.refineLevel)));
    }

    static void AddPiece(HeroBonuses bonuses, int hero, int slot, PBPropsInfo piece)
    {
        foreach (var line in Piece(hero, slot)?.mAttrList ?? [])
        {
            var attribute = (RoleATTR)line;
            bonuses.AddGrowth(attribute, OfStrength(hero, slot, attribute, piece.strLevel, piece.step));
            bonuses.AddGrowth(attribute, OfStars(hero, slot, attribute, piece.star, piece.starExp));
        }
        foreach (var bonus in EquipRefineTable.Instance.GetEquipRefine(piece.refineLevel)?.mRefineInfoList[slot] ?? [])
            bonuses.Add(bonus.RefineType, bonus.RefineValue);
        if (piece.step <= RedStep) return;
        foreach (var power in EquipArtifactsTable.Instance.GetActivateListById(slot + 1) ?? [])
            if (power.mId <= piece.refineLevel) bonuses.Add(power.mType, power.mNum);
    }
}
