using System.Globalization;

namespace Veloria.Client;

/// <summary>The tabbed panel of the wall and the board: ranking, rank rewards and achievements.</summary>
public sealed class MiniGameRecords : Component
{
    public const int RankingTab = 0, RewardTab = 1, AchievementTab = 2;

    [FromLayout] RadioButtonGroup tabs = null!;
    [FromLayout] List<SceneObject> PopupList = [];
    public RankingPage ranking = null!;
    public RankRewardPage rewards = null!;
    [FromLayout] UIGrid AchieveGrid = null!;
    [FromLayout] SceneObject AchieveItem = null!;
    [FromLayout] UIDraggablePanel achievementView = null!;

    /// <summary>Before the id in the name of an achievement's row.</summary>
    [FromLayout] string rowPrefix = "";

    public void ShowPage(int page)
    {
        Owner.Active = true;
        for (var index = 0; index < PopupList.Count; index++) PopupList[index].Active = index == page;
        tabs.SelectIndex(page);
    }

    public bool Shows(int page) => PopupList[page].ActiveInScene;

    /// <param name="figure">What the player has reached.</param>
    /// <param name="wording">The text that names a goal.</param>
    /// <param name="toStart">Scrolls back to the first goal; not after a claim.</param>
    public void ShowAchievements(MiniGame game, IEnumerable<(int Id, int State)> entries, int figure, int wording, bool toStart)
    {
        var rows = from entry in entries
                   let achievement = MiniGameAchievement.Find(game, entry.Id)
                   where achievement != null
                   orderby entry.State switch { MiniGameAchievement.Claimable => 0, MiniGameAchievement.InProgress => 1, _ => 2 }, entry.Id
                   select (Achievement: achievement, entry.State);
        AchieveGrid.Fill(AchieveItem, rows,
            (cell, row) => cell.Get<WallAchieveItem>()!.ReadInfo(row.Achievement.Goal, row.Achievement.Reward, row.State, figure, wording),
            row => rowPrefix + Digits(row.Achievement.Id));
        achievementView.Settle(toStart);
    }

    /// <summary>The achievement to whose row a claim button belongs.</summary>
    public int AchievementOf(SceneObject button) => int.Parse(button.Parent!.Name[rowPrefix.Length..], CultureInfo.InvariantCulture);
}
