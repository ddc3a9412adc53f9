namespace Veloria.Rules;

/// <summary>What strengthening, refining and rebirth of a jewel cost and bring.</summary>
public static class JewelMath
{
    /// <summary>A hero's slots are numbered like the types of jewel that fit them.</summary>
    public const int Slots = 2;
    public const int MostOwned = 200, MostFed = 4, RefineItem = 8070;

    const int Whole = 10000;

    /// <summary>The smallest of the jewels that are made to be fed to others.</summary>
    public const int PlainMarble = 3200;

    static readonly int[] marblesLargestFirst = [3250, 3240, 3230, 3220, 3210, PlainMarble];

    public static int MaxStrength => GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_JewelStrongMax);

    public static int RebirthPrice => GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_JewelReliveCost);

    /// <summary>How many more jewels the case takes in from who asks for them.</summary>
    public static int Room(int owned) => MostOwned - owned;

    public static JewelInfo? Row(this PBJewelInfo jewel) => JewelTable.Instance.GetJewelInfo(jewel.bid);

    public static bool IsFree(this PBJewelInfo jewel) => jewel.stat == 0;

    public static bool IsRaised(this PBJewelInfo jewel) => jewel.strth > 1 || jewel.exp > 0 || jewel.refine > 0;

    /// <summary>A jewel to be worn that is hard to come by.</summary>
    public static bool IsRare(this PBJewelInfo jewel) => jewel.Row() is { mQuailty: >= JewelChips.Purple, mType: not JewelType.Power };

    /// <summary>Free and untouched: the only jewels that refining and melting consume.</summary>
    public static bool IsSpare(this PBJewelInfo jewel) => jewel.IsFree() && !jewel.IsRaised();

    public static bool CanBeFed(this PBJewelInfo jewel) => jewel.IsFree() && jewel.refine == 0;

    /// <summary>The jewels of a kind that refining one of them may consume.</summary>
    public static IEnumerable<PBJewelInfo> SparesFor(int refined, int kind, IEnumerable<PBJewelInfo> owned) =>
        owned.Where(jewel => jewel.bid == kind && jewel.uid != refined && jewel.IsSpare());

    /// <summary>The experience that leads out of a level; -1 where the table ends.</summary>
    public static int ExperienceOf(int level, JewelInfo row) => JewelStrongTable.Instance.GetJewelStrongExpend(level, row.mQuailty);

    /// <summary>All the experience that has gone into a jewel.</summary>
    public static long SpentExperience(PBJewelInfo jewel, JewelInfo row)
    {
        long spent = jewel.strth >= 1 ? jewel.exp : 0;
        for (var level = 1; level < jewel.strth; level++) spent += Math.Max(ExperienceOf(level, row), 0);
        return spent;
    }

    /// <summary>The experience that these jewels give when they are fed to another.</summary>
    public static long FeedValue(IEnumerable<PBJewelInfo> feed) =>
        feed.Sum(jewel => jewel.Row() is { } row ? SpentExperience(jewel, row) + row.powerExp : 0);

    /// <summary>The gold that feeding so much experience costs.</summary>
    public static int FeedPrice(long experience) =>
        int.CreateSaturating(experience * GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_JewelStrongExpend) / Whole);

    /// <summary>Level and experience after feeding. What goes beyond the highest level is lost.</summary>
    public static (int Level, int Experience) Fed(PBJewelInfo jewel, JewelInfo row, long experience)
    {
        var (level, left) = (jewel.strth, jewel.exp + experience);
        while (level < MaxStrength && ExperienceOf(level, row) is > 0 and var need && left >= need) (level, left) = (level + 1, left - need);
        return (level, level < MaxStrength ? int.CreateSaturating(left) : 0);
    }

    /// <summary>Those of the feed that bring a jewel to the highest level. The others would be lost.</summary>
    public static List<PBJewelInfo> Needed(PBJewelInfo jewel, JewelInfo row, List<PBJewelInfo> feed) =>
        [.. feed.TakeWhile((_, before) => Fed(jewel, row, FeedValue(feed.Take(before))).Level < MaxStrength)];

    /// <summary>Null when the jewel can't be refined any further.</summary>
    public static JewelRefineInfo? RefinePrice(PBJewelInfo jewel) => JewelRefineTable.Instance.GetJewelRefineExpend(jewel.refine);

    /// <summary>What a red jewel unlocks by refining; empty for all others.</summary>
    public static IReadOnlyList<ActiveTaskReward> Unlocks(int kind) => RedJewelRefineTable.Instance.GetRedJewelRefineInfo(kind)?.mRefineAttr ?? [];

    /// <summary>What a rebirth returns: gold and files in <see cref="Refund.Main"/>, jewels in <see cref="Refund.Other"/>.</summary>
    public static Refund GetExpendInfo(PBJewelInfo jewel, JewelInfo row)
    {
        var refund = new Refund();
        var experience = SpentExperience(jewel, row);
        Refund.Add(refund.Main, Currencies.Gold, FeedPrice(experience));
        for (var level = 0; level < jewel.refine; level++)
        {
            if (JewelRefineTable.Instance.GetJewelRefineExpend(level) is not { } price) continue;
            Refund.Add(refund.Main, Currencies.Gold, price.expendGoldNum);
            Refund.Add(refund.Main, RefineItem, price.expendPropNum);
            Refund.Add(refund.Other, jewel.bid, price.expendSelfNum);
        }
        foreach (var (marble, count) in GetExpendPower(experience)) Refund.Add(refund.Other, marble, count);
        return refund;
    }

    /// <summary>Experience as experience jewels. What doesn't fill the smallest is lost.</summary>
    static IEnumerable<(int Kind, int Count)> GetExpendPower(long experience)
    {
        foreach (var marble in marblesLargestFirst)
        {
            if (JewelTable.Instance.GetJewelInfo(marble)?.powerExp is not (> 0 and int worth)) continue;
            yield return (marble, int.CreateSaturating(experience / worth));
            experience %= worth;
        }
    }

    /// <summary>All that one jewel gives the hero who wears it. What two give as a suit comes on top.</summary>
    public static IEnumerable<(int Type, long Value)> BonusesOf(PBJewelInfo jewel)
    {
        if (jewel.Row() is not { } row) yield break;
        foreach (var (type, value) in row.jewelStrongAttrs) yield return (type, (long)value * jewel.strth);
        foreach (var (type, value) in row.jewelRefineAttrs) yield return (type, (long)value * jewel.refine);
        foreach (var unlock in Unlocks(jewel.bid))
            if (unlock.mId <= jewel.refine) yield return (unlock.mType, unlock.mNum);
    }

    internal static void AddBonuses(HeroBonuses bonuses, PBBaseHeroInfo hero, Roster roster)
    {
        var worn = 0;
        var strength = int.MaxValue;
        var refinement = int.MaxValue;
        foreach (var uid in hero.jewels)
        {
            if (roster.Jewels.GetValueOrDefault(uid) is not { } jewel || jewel.Row() == null) continue;
            foreach (var (type, value) in BonusesOf(jewel)) bonuses.Add(type, value);
            worn++;
            strength = Math.Min(strength, jewel.strth);
            refinement = Math.Min(refinement, jewel.refine);
        }
        if (worn < Slots) return;
        bonuses.Add(JewelStrongSuitTable.Instance.GetStrongSuit(strength));
        bonuses.Add(JewelRefineSuitTable.Instance.GetRefineSuit(refinement));
    }
}
