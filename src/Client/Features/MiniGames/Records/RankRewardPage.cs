namespace Veloria.Client;

/// <summary>What each group of ranks will be sent when a mini-game ends.</summary>
public sealed class RankRewardPage : Component
{
    [FromLayout] UIGrid RankRewardGrid = null!;
    [FromLayout] SceneObject RankRewardItem = null!;

    /// <param name="ownRank">What it earns is in sight.</param>
    public void Show(MiniGame game, int group, int ownRank)
    {
        var rewards = MiniGameRules.RankRewards(game, group);
        RankRewardGrid.Fill(RankRewardItem, rewards.Index(), static (cell, entry) =>
        {
            var row = cell.Get<WallRankRewardItem>()!;
            row.Title.text = entry.Item.Title;
            sGame_MonopolyUI.FillGrid(row.RewardGrid, entry.Item.Rewards);
        }, static entry => "RankRewardItem_" + Digits(entry.Index));
        RankRewardGrid.OpenAt(rewards.RowOfRank(ownRank, static row => row.MinRank));
    }
}

public sealed class WallRankRewardItem : Component
{
    public UILabel Title = null!;
    public UIGrid RewardGrid = null!;
}
