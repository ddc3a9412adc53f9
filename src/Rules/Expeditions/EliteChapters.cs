using System.Numerics;

namespace Veloria.Rules;

/// <summary>Which dungeons of the Grim Castles are open, and how their stars count.</summary>
public static class EliteChapters
{
    /// <summary>The <see cref="DungeonInfo.mDungeonType"/> of their fights.</summary>
    public const int DungeonType = 8;

    const int PerChapter = 100, StarBits = (1 << Campaign.MostStars) - 1;

    public static IEnumerable<GrimholdInfo> All => GrimholdTable.Instance.mData.Values.OrderBy(static chapter => chapter.mID);

    public static int FirstDungeon => DetailsOf(Chapter(1)).FirstOrDefault()?.mDungeonID ?? 0;

    public static GrimholdInfo? Chapter(int id) => GrimholdTable.Instance.GetGrimholdInfo(id);

    public static GrimholdDungeonDetailInfo? Detail(int id) => GrimholdDungeonTable.Instance.GetGrimholdDungeonDetailInfo(id);

    public static List<GrimholdDungeonDetailInfo> DetailsOf(GrimholdInfo? chapter) =>
        [.. (chapter?.mDungeonID ?? []).Select(Detail).OfType<GrimholdDungeonDetailInfo>()];

    /// <summary>Null for the fights of other modes.</summary>
    public static GrimholdDungeonDetailInfo? DetailOfDungeon(int dungeon) =>
        GrimholdDungeonTable.Instance.mData.Values.FirstOrDefault(detail => detail.mDungeonID == dungeon);

    public static int ChapterOf(GrimholdDungeonDetailInfo detail) => detail.mID / PerChapter;

    /// <summary>What winning each of a chapter's dungeons once brings.</summary>
    public static int CoinsOf(GrimholdInfo? chapter) =>
        DetailsOf(chapter).Select(static detail => DungeonInfoTable.Instance.getDungeonInfo(detail.mDungeonID)).OfType<DungeonInfo>()
            .SelectMany(static dungeon => dungeon.mDropItemList)
            .Where(static drop => drop.mID == Currencies.Items[mMoneyType.MONEY_GRIMHOLD]).Sum(static drop => drop.mNum);

    /// <param name="met">A bit for each star condition.</param>
    public static int Stars(int met) => BitOperations.PopCount((uint)(met & StarBits));

    /// <param name="isWon">Tells by a dungeon's id.</param>
    public static bool IsFinished(GrimholdInfo? chapter, Func<int, bool> isWon) =>
        chapter != null && chapter.mDungeonID.All(id => Detail(id) is { } detail && isWon(detail.mDungeonID));

    /// <summary>All that stands before the dungeon is won; the player's level is not asked.</summary>
    public static bool IsReached(GrimholdDungeonDetailInfo detail, Func<int, bool> isWon) => isWon(detail.mDungeonID)
        || (detail.mID % PerChapter == 1
            ? ChapterOf(detail) <= 1 || IsFinished(Chapter(ChapterOf(detail) - 1), isWon)
            : Detail(detail.mID - 1) is { } before && isWon(before.mDungeonID));

    public static bool IsOpen(GrimholdDungeonDetailInfo detail, int level, Func<int, bool> isWon) =>
        isWon(detail.mDungeonID) || IsReached(detail, isWon) && level >= Chapter(ChapterOf(detail))?.mOpenLevel;
}
