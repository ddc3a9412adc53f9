namespace Veloria.Server;

partial class Session
{
    /// <summary>Books a win or a sweep. The first win drops everything.</summary>
    PBSweepInfo PayEliteClear(GrimholdDungeonDetailInfo detail, DungeonInfo dungeon, List<int> team, int fallen, int steps)
    {
        var isFirst = !Player.EliteDungeons.ContainsKey(dungeon.mID);
        Player.RecordEliteWin(dungeon, StarConditions.Met(detail.mGetStarCondition, won: true, fallen, steps));
        return PayWin(dungeon, team, dropsAll: isFirst);
    }

    PBORVStarRewardResponse Answer(PBORVStarRewardRequest request)
    {
        var chapter = EliteChapters.Chapter(request.chapterid);
        var stars = EliteChapters.DetailsOf(chapter).Sum(detail => Player.EliteStars(detail.mDungeonID));
        Player.TakeStarReward(request.rewardid, chapter?.mStarRewardID ?? [], stars);
        return new() { rewardid = request.rewardid };
    }
}
