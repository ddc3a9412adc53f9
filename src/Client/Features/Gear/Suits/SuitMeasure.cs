namespace Veloria.Client;

public enum SuitIntensifyType { Strong, Step, Refine, JewelStr, JewelRefine }

/// <summary>A kind of set bonus: its table, the levels that count for it, and its texts.</summary>
/// <param name="Levels">Of each piece or jewel of a hero.</param>
public sealed record SuitMeasure(
    Func<int, Suit?> Reached, Func<int, Suit?> At, Func<PBBaseHeroInfo, IEnumerable<int>> Levels, OpenUILevel? Gate, int Title, int Need, int Hint)
{
    public static readonly SuitMeasure Strong = new(
        level => IntensifySuitTable.Instance.GetIntensifySuit(level), place => IntensifySuitTable.Instance.GetIntensifySuitByID(place),
        hero => hero.props.Select(piece => piece.strLevel), null, Title: 1102, Need: 1182, Hint: 1370);

    public static readonly SuitMeasure Step = new(
        level => StepSuitTable.Instance.GetStepSuit(level), place => StepSuitTable.Instance.GetStepSuitByID(place),
        hero => hero.props.Select(piece => piece.step), OpenUILevel.EQUIP_STEPUP, Title: 1117, Need: 1543, Hint: 1372);

    public static readonly SuitMeasure Refine = new(
        level => RefineSuitTable.Instance.GetRefineSuit(level), place => RefineSuitTable.Instance.GetRefineSuitByID(place),
        hero => hero.props.Select(piece => piece.refineLevel), OpenUILevel.EQUIP_REFINE, Title: 1103, Need: 1183, Hint: 1371);

    public static readonly SuitMeasure JewelStr = new(
        level => JewelStrongSuitTable.Instance.GetStrongSuit(level), place => JewelStrongSuitTable.Instance.JewelStrongSuitByID(place),
        hero => Jewels(hero).Select(jewel => jewel?.strth ?? 0), OpenUILevel.JEWEL, Title: 2440, Need: 2438, Hint: 1373);

    public static readonly SuitMeasure JewelRefine = new(
        level => JewelRefineSuitTable.Instance.GetRefineSuit(level), place => JewelRefineSuitTable.Instance.JewelRefineSuitByID(place),
        hero => Jewels(hero).Select(jewel => jewel?.refine ?? 0), OpenUILevel.JEWEL, Title: 2441, Need: 2439, Hint: 1374);

    /// <summary>In the order of <see cref="SuitIntensifyType"/>.</summary>
    public static readonly IReadOnlyList<SuitMeasure> All = [Strong, Step, Refine, JewelStr, JewelRefine];

    /// <summary>Null for an empty slot.</summary>
    public static IEnumerable<PBJewelInfo?> Jewels(PBBaseHeroInfo hero) =>
        Enumerable.Range(0, JewelMath.Slots).Select(slot => GameClient.Instance.mJewelList.GetValueOrDefault(hero.jewels.ElementAtOrDefault(slot)));

    public int LevelOf(int hero) => Levels(GameClient.Instance.HeroData[hero]).DefaultIfEmpty().Min();

    public Suit? ReachedBy(int hero) => Reached(LevelOf(hero));

    /// <summary>The level that the next bonus needs; the level itself where there is none.</summary>
    public int NextLevel(int level) => At((Reached(level)?.mId ?? -1) + 1)?.mLevel ?? level;

    public string BonusText(int level, int heroId) => string.Join('\n', (Reached(level)?.mSuitInfoList ?? []).Select(bonus =>
        GameClient.Instance.GetAttrStr(bonus.SuitType, bonus.SuitValue, heroId: heroId, bAttrColor: true)));

    public static string Progress(int level, int need) => $"{(level < need ? Cost.Red : Cost.Enough)}{level}[-]/{need}";
}
