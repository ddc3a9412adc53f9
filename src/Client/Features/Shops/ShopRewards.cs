namespace Veloria.Client;

/// <summary>Shows what has just been bought.</summary>
static class ShopRewards
{
    public static void Show(RewardStrips strips, SceneObject window, PBShopItem ware, PBBuyItemResponse reply)
    {
        var kind = RewardCell.KindOf(ware.iid);
        if (kind is RewardItemType.Hero or RewardItemType.Fashion) ShowHero(strips, window, ware.iid, reply.fragId, reply.fragNum);
        else strips.Show(window, new ActiveTaskReward(reply.iid, kind == RewardItemType.Jewel ? (int)kind : reply.type, reply.num));
    }

    /// <param name="id">A hero or a costume.</param>
    /// <param name="fragment">The item that it was turned into because the player had it already; 0 if it is new.</param>
    public static void ShowHero(RewardStrips strips, SceneObject window, int id, int fragment, int fragments)
    {
        var client = GameClient.Instance;
        client.NewHeroID = client.IsFashion(id) ? id / 100 : id;
        strips.Show(window, fragment > 0 ? RewardCell.Of(fragment, fragments) : RewardCell.Of(id, 1));
    }
}
