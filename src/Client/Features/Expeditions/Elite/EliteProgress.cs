namespace Veloria.Client;

/// <summary>How far the player has come in the Grim Castles. Only a dungeon that was won has a record.</summary>
public static class EliteProgress
{
    static GameClient Client => GameClient.Instance;

    public static PBFuBenInfo? GetCurrentDungeonInfo(int dungeonId) => Client.DungeonData.GetValueOrDefault(dungeonId);

    public static bool CheckFuBenIsFinished(int dungeonId) => Client.DungeonData.ContainsKey(dungeonId)
        && DungeonInfoTable.Instance.getDungeonInfo(dungeonId) is { mDungeonType: EliteChapters.DungeonType };

    public static bool CheckChapterIsFinised(GrimholdInfo? chapter) => EliteChapters.IsFinished(chapter, CheckFuBenIsFinished);

    public static bool CheckDungeonIsOpen(GrimholdDungeonDetailInfo detail) =>
        EliteChapters.IsOpen(detail, Client.PlayerInfo.level, CheckFuBenIsFinished);

    public static bool CheckDungeonIsOpen(int dungeonId) => EliteChapters.DetailOfDungeon(dungeonId) is { } detail && CheckDungeonIsOpen(detail);

    public static int GetDungeonStarNum(int dungeonId) => EliteChapters.Stars(Client.StarsOf(dungeonId));

    /// <param name="condition">Counts from 0.</param>
    public static bool GetStarState(int dungeonId, int condition) => (Client.StarsOf(dungeonId) >> condition & 1) != 0;

    public static int StarsOf(GrimholdInfo chapter) => EliteChapters.DetailsOf(chapter).Sum(static detail => GetDungeonStarNum(detail.mDungeonID));

    public static string StarTotal(GrimholdInfo chapter) => $"{StarsOf(chapter)}/{Campaign.MostStars * chapter.mDungeonID.Count}";

    public static bool HasStarReward(GrimholdInfo chapter)
    {
        var stars = StarsOf(chapter);
        return chapter.mStarRewardID.Any(reward => Client.CanClaimStarReward(reward, stars));
    }

    /// <summary>The place in its chapter of the last dungeon that is open.</summary>
    public static int GetNewOpenDungeonIndex(int chapterId) =>
        Math.Max(0, EliteChapters.DetailsOf(EliteChapters.Chapter(chapterId)).TakeWhile(CheckDungeonIsOpen).Count() - 1);

    public static int IndexOf(int chapterId, int dungeonId) =>
        Math.Max(0, EliteChapters.DetailsOf(EliteChapters.Chapter(chapterId)).FindIndex(detail => detail.mDungeonID == dungeonId));

    public static void ShowStars(UISprite[] stars, int dungeonId)
    {
        foreach (var (condition, star) in stars.Index()) star.spriteName = GetStarState(dungeonId, condition) ? "X-liang" : "X-an";
    }
}
