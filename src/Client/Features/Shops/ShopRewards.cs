namespace Veloria.Client;

/// <summary>Shows what has just been bought.</summary>
static class ShopRewards
{
    public static void Show(RewardStrips strips, SceneObject window, PBShopItem ware, PBBuyItemResponse reply)
    {
        var kind = RewardCell.KindOf(ware.iid);
        if (kind is RewardItemType.Hero or RewardItemType.Fashion) GetRoleUI.Present(ware.iid, reply.fragId, reply.fragNum);
        else strips.Show(window, new ActiveTaskReward(reply.iid, kind == RewardItemType.Jewel ? (int)kind : reply.type, reply.num));
    }
}
