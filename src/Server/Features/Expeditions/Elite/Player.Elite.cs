namespace Veloria.Server;

// The Grim Castles. Attempts, sweeps and pay are those of the campaign.
partial class Player
{
    /// <summary>The star conditions ever met, a bit each, by dungeon; only dungeons that were won.</summary>
    public Dictionary<int, int> EliteDungeons { get; set; } = [];

    public void RecordEliteWin(DungeonInfo dungeon, int met)
    {
        EliteDungeons[dungeon.mID] = EliteDungeons.GetValueOrDefault(dungeon.mID) | met;
        SpendRun(dungeon);
        Did(Deed.EliteChapterWin);
    }

    public int EliteStars(int dungeon) => EliteChapters.Stars(EliteDungeons.GetValueOrDefault(dungeon));

    void CheckEliteWay(GrimholdDungeonDetailInfo detail)
    {
        if (!IsOpen(OpenUILevel.ORV)) throw new Refusal("You are too young for the Grim Castles.");
        if (!EliteChapters.IsOpen(detail, Level, EliteDungeons.ContainsKey)) throw new Refusal("This gate is still shut.");
    }
}
