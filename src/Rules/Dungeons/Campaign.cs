namespace Veloria.Rules;

/// <summary>The campaign's three series of stages, and what a win brings.</summary>
public static class Campaign
{
    /// <summary>Stages of a series are numbered from here, and end where the next begins.</summary>
    public const int Normal = 10_000, Elite = 50_000, Master = 60_000, End = 70_000;

    /// <summary>The stages that open their series.</summary>
    public const int FirstNormal = 10101, FirstElite = 50102, FirstMaster = 60102;
    public static readonly int[] First = [FirstNormal, FirstElite, FirstMaster];

    public const int MostStars = 3, MostSweeps = 10;

    /// <summary>The fights of other modes are numbered from here up to the elite series.</summary>
    const int OtherModes = 20_000;

    /// <summary>Diamonds for a new set of attempts at a stage, by the number of the day's purchase.</summary>
    static readonly int[] FubenCostMoney = [0, 20, 30, 50, 100, 100, 100, 200, 200, 200, 400, 400, 400, 800, 800];

    static readonly int[] QuoFubenCostMoney = [0, 100, 150, 250, 500, 500, 500, 500, 500, 500, 500, 500, 500, 500, 500];

    public static bool Holds(int dungeon) => dungeon is > Normal and < OtherModes or > Elite and < End;

    public static bool IsElite(int dungeon) => dungeon is > Elite and < Master;

    public static bool IsMaster(int dungeon) => dungeon is > Master and < End;

    /// <summary>The feature that opens a stage's series; null for the normal one.</summary>
    public static OpenUILevel? Gate(int dungeon) =>
        IsElite(dungeon) ? OpenUILevel.JY_DUNGEON : IsMaster(dungeon) ? OpenUILevel.SY_DUNGEON : null;

    /// <summary>The normal stage that has to be won before an elite one.</summary>
    public static int TwinOf(int elite) => elite - Elite + Normal;

    /// <summary>The id of a stage's chapter.</summary>
    public static int ChapterOf(int stage) => stage / 100;

    /// <summary>The last stage of a chapter, by the chapter's id; null for one that doesn't exist.</summary>
    public static int? LastOf(int chapter) => DungeonChapterTable.Instance.GetDungeonChapter(chapter)?.dungeonList is [.., var last] ? last : null;

    /// <summary>The experience for each hero of the team.</summary>
    public static int Experience(DungeonInfo dungeon, int level) =>
        level * dungeon.mUseVitality * GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_TiliExp);

    public static int Gold(DungeonInfo dungeon, int level) => Gold(dungeon.mUseVitality, level);

    public static int Gold(int stamina, int level) =>
        stamina * (level + GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_BaseGold))
        * GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_TiliGold);

    /// <summary>Three stars, less one for each fallen hero; a win is worth one at least.</summary>
    public static int Stars(int fallen) => Math.Clamp(MostStars - fallen, 1, MostStars);

    /// <summary>The price of a stage's next purchase of attempts; null when the day has none left.</summary>
    /// <param name="defaultEdition">The default edition has a dearer list than all others.</param>
    public static int? AttemptPrice(int boughtToday, bool defaultEdition)
    {
        var prices = defaultEdition ? QuoFubenCostMoney : FubenCostMoney;
        return boughtToday + 1 < prices.Length ? prices[boughtToday + 1] : null;
    }
}
