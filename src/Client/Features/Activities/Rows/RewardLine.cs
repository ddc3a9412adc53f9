namespace Veloria.Client;

/// <summary>Rewards side by side. Its cells are used again when the row is.</summary>
public sealed class RewardLine : Component
{
    [FromLayout] float step = 70, cellScale = 0.7f;

    /// <summary>The height of an item's count. In a small cell it has to be larger to be read.</summary>
    [FromLayout] float countSize = 23;

    /// <summary>The line's place is its middle, not its first cell.</summary>
    [FromLayout] bool centred;

    /// <param name="word">Stands in the cells' names: "reward_login_3_8001".</param>
    /// <param name="taken">The player has them already, so a hero among them may have been new.</param>
    /// <returns>How many cells there are.</returns>
    public int Show(IEnumerable<ActiveTaskReward> rewards, string word, bool taken = false)
    {
        var shown = rewards.Where(static reward => reward.mType != -1).ToList();
        while (Owner.Children.Count < shown.Count) new SceneObject("", Owner) { Layer = Owner.Layer }.Add<RewardCell>();
        foreach (var (index, cell) in Owner.Children.Index())
        {
            cell.Active = index < shown.Count;
            if (!cell.Active) continue;
            var reward = shown[index];
            cell.Name = $"reward_{word}_{reward.mType}_{reward.mId}";
            cell.Position = new((index - (centred ? (shown.Count - 1) / 2f : 0)) * step, 0, 0);
            cell.Scale = new(cellScale, cellScale, 1);
            cell.Get<RewardCell>()!.Show(taken ? reward : RewardCell.AsGiven(reward));
            cell.GetBelow<ItemBase>()?.ItemNumLab.Owner.Scale = new(countSize, countSize, 1);
        }
        return shown.Count;
    }

    public int Show(IEnumerable<PBActivityItem> items, string word, bool taken = false) =>
        Show(ActivityClaim.ChangePBActivityItemToActiveTaskReward(items), word, taken);
}
