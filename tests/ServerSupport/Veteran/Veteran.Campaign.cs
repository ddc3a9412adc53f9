namespace Veloria.Tests;

partial class Veteran
{
    /// <summary>Chapters won with three stars a stage; their boxes and star rewards are still to be taken.</summary>
    public const int NormalChapters = 8, EliteChapters = 4;

    [VeteranStep(Order = -10)]
    static void WinCampaign(Player player)
    {
        WinChapters(player, Campaign.FirstNormal, NormalChapters);
        WinChapters(player, Campaign.FirstElite, EliteChapters);
        player.Team = player.CheckTeam([.. player.Team.Union(player.Heroes.Keys).Take(4)]);
    }

    static void WinChapters(Player player, int firstStage, int count)
    {
        foreach (var chapter in Enumerable.Range(Campaign.ChapterOf(firstStage), count))
        {
            foreach (var stage in DungeonChapterTable.Instance.GetDungeonChapter(chapter)!.dungeonList)
                player.RecordWin(DungeonInfoTable.Instance.getDungeonInfo(stage)!, fallen: 0);
        }
    }
}
