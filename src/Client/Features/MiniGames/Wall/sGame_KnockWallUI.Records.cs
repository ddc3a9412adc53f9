namespace Veloria.Client;

// Ranking, rank rewards and achievements.
partial class sGame_KnockWallUI
{
    const int ScoreToBeRanked = 5938, WallsToBreak = 5955;

    [FromLayout] MiniGameRecords records = null!;
    [FromLayout] FinalRanking finalRanking = null!;

    int ranType, ownRank;
    MiniGameAchievement? AchieveRewardGetShow;

    void OpenRanking()
    {
        Server.RequestWallRanking();
        PopupConrol(MiniGameRecords.RankingTab, true);
    }

    public void ReceiveWallRankingResponse(PBWallRankResponse reply)
    {
        if (finalRanking.Owner.Active)
        {
            var rows = reply.infos.ConvertAll(static row =>
                new PBBigWealthRankInfo
                {
                    pid = row.pid, name = row.name, head = row.head, frame = row.frame, level = row.level, data = row.data,
                });
            finalRanking.Show(MiniGame.Wall, rows, reply.self, reply.rankType);
            return;
        }
        var note = RankingPage.IsListed(reply.self) || reply.num == 0 ? "" : Dialogs.Text(ScoreToBeRanked, ("$", reply.num));
        ownRank = reply.self;
        records.ranking.Show(reply.infos, reply.self, reply.selfdata, note);
    }

    void ReadRankRewardTable()
    {
        PopupConrol(MiniGameRecords.RewardTab, true);
        records.rewards.Show(MiniGame.Wall, ranType, ownRank);
    }

    public void ReceiveWallAchieveInfoResponse(PBWallAchievementHomeResponse reply)
    {
        var opens = !records.Shows(MiniGameRecords.AchievementTab);
        PopupConrol(MiniGameRecords.AchievementTab, true);
        records.ShowAchievements(MiniGame.Wall, reply.info.Select(static entry => (entry.id, entry.status)), reply.num, WallsToBreak, toStart: opens);
    }

    void ClaimAchievement(SceneObject button)
    {
        if (!BeginRequest()) return;
        var id = records.AchievementOf(button);
        AchieveRewardGetShow = MiniGameAchievement.Find(MiniGame.Wall, id);
        Server.RequestWallAchievement(id);
    }

    public void ReceiveWallAchievementResponse()
    {
        if (AchieveRewardGetShow is { } achievement) PopupReward(achievement.Reward);
        Server.RequestWallAchieveInfo();
        Server.RequestSGUpdateInfo();
    }
}
