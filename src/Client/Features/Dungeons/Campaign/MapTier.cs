using static Veloria.Client.DungeonMapUI;

namespace Veloria.Client;

/// <summary>One of the map's three layers with its points, and the player's progress in it.</summary>
sealed class MapTier(MapType type, SceneObject layer, MobUIClickButton button, UISprite redPoint)
{
    public const int NoNewSection = -1;

    public MapType Type => type;
    public SceneObject Layer => layer;

    /// <summary>What is shown or hidden with the tier's button.</summary>
    public SceneObject Tab => button.Owner.Parent!;

    public UISprite RedPoint => redPoint;

    /// <summary>The points by chapter index.</summary>
    public List<List<MapPoint>> Points { get; } = [];

    /// <summary>The furthest chapter index that the player may look at.</summary>
    public int MaxChapter { get; set; } = 1;

    static GameClient Client => GameClient.Instance;

    public int Progress => type switch { MapType.JY => Client.DungeonJYNowID, MapType.SY => Client.DungeonSYNowID, _ => Client.DungeonNowID };

    public int ProgressChapter => Math.Clamp(ChapterIndex(Progress), 0, Client.MaxChapter - 1);

    /// <summary>A won stage stays the way ahead while the player's level is too low for the next, or if there is none.</summary>
    public int CompletedChapters
    {
        get
        {
            var index = ChapterIndex(Progress);
            var last = Campaign.LastOf(Campaign.ChapterOf(Progress));
            return Progress == last && Client.StarsOf(Progress) > 0 ? index + 1 : index;
        }
    }

    /// <summary>The index of the chapter whose opening show is still to come.</summary>
    public ref int NewSection => ref type == MapType.JY ? ref Client.GameSetting.JYNewSection
        : ref type == MapType.SY ? ref Client.GameSetting.SYNewSection : ref Client.GameSetting.PTNewSection;

    public static int ChapterIndex(int dungeon) => dungeon % 10000 / 100 - 1;

    public int ChapterId(int index) => (int)type * 100 + index + 1;

    public bool Holds(int dungeon) => dungeon / 10000 == (int)type;

    /// <summary>An elite stage waits for its normal twin.</summary>
    public bool WaitsForTwin(int dungeon) => type == MapType.JY && Client.StarsOf(Campaign.TwinOf(dungeon)) < 1;

    public PointState StateOf(DungeonInfo dungeon)
    {
        if (Client.StarsOf(dungeon.mID) > 0) return PointState.Passed;
        if (WaitsForTwin(dungeon.mID)) return PointState.Locked;
        if (dungeon.mID == Progress) return PointState.Current;
        return dungeon.mDungeonShowType == DungeonShowType.Dungeon_Branch && dungeon.mID < Progress ? PointState.OpenBranch : PointState.Locked;
    }

    /// <summary>Whether a box or a star reward waits in a chapter.</summary>
    public bool HaveReward(int index) => DungeonChapterTable.Instance.GetDungeonChapter(ChapterId(index)) is { } chapter
        && (chapter.dungeonList.Any(Client.CanClaimBox) || Client.HasStarReward(chapter));
}
