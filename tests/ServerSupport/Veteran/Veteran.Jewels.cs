namespace Veloria.Tests;

partial class Veteran
{
    /// <summary>None is worn, so that the veteran's power stays what heroes and gear make it.</summary>
    [VeteranStep]
    static void CollectJewels(Player player)
    {
        foreach (var (kind, count) in ((int, int)[])[(3000, 2), (3100, 2), (3030, 2), (3160, 1), (3900, 1), (3210, 6), (3230, 4)])
            player.Give(RewardItemType.Jewel, kind, count);
        player.Jewels[player.NextJewel++] = new() { Kind = 3110, Strength = 8, Experience = 300, Refinement = 2 };
        foreach (var chip in (int[])[3011, 3012, 3013, 3041, 3101]) player.Give(RewardItemType.Item, chip, 1);
    }
}
