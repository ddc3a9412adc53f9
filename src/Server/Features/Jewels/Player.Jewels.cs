namespace Veloria.Server;

public sealed class Jewel
{
    public required int Kind { get; init; }

    public int Strength { get; set; } = 1;
}

partial class Player
{
    /// <summary>Jewels by a number of their own.</summary>
    public Dictionary<int, Jewel> Jewels { get; set; } = [];

    public int NextJewel { get; set; } = 1;

    internal IEnumerable<PBJewelInfo> JewelRecords() =>
        Jewels.Select(jewel => new PBJewelInfo { uid = jewel.Key, bid = jewel.Value.Kind, strth = jewel.Value.Strength });

    [Gives(RewardItemType.Jewel)]
    void GiveJewels(int kind, int count)
    {
        for (var i = 0; i < count; i++) Jewels.Add(NextJewel++, new() { Kind = kind });
    }
}
