namespace Veloria.Client;

/// <summary>What each group of ranks will be sent when a mini-game ends.</summary>
public sealed class RankRewardPage : Component
{
    [FromLayout] UIGrid RankRewardGrid = null!;
    [FromLayout] SceneObject RankRewardItem = null!;
    [FromLayout] UIDraggablePanel dragPanel = null!;

    public void Show(MiniGame game, int group)
    {
        RankRewardGrid.Fill(RankRewardItem, MiniGameRules.RankRewards(game, group).Index(), static (cell, entry) =>
        {
            var row = cell.Get<WallRankRewardItem>()!;
            row.Title.text = entry.Item.Title;
            sGame_MonopolyUI.FillGrid(row.RewardGrid, entry.Item.Rewards);
        }, static entry => "RankRewardItem_" + Digits(entry.Index));
        dragPanel.ResetPosition();
    }
}

public sealed class WallRankRewardItem : Component
{
    public UILabel Title = null!;
    public UIGrid RewardGrid = null!;
}
