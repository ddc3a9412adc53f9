namespace Veloria.Server;

public sealed class Costume
{
    public int Level { get; set; }
}

partial class Player
{
    public Dictionary<int, Costume> Costumes { get; set; } = [];

    /// <summary>A costume that the player has already comes as its pieces.</summary>
    [Gives(RewardItemType.Fashion)]
    void GiveCostumes(int id, int count)
    {
        if (FashionTable.Instance.GetFashionById(id) is not { } row) return;
        var doubles = Costumes.TryAdd(id, new()) ? count - 1 : count;
        Give(RewardItemType.Item, row.mPatchId, doubles * (Composing.PiecesOfCostume(id) ?? 0));
    }
}
