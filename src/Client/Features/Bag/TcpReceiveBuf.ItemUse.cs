namespace Veloria.Client;

// Answers to using and selling. The new counts have been pushed before.
partial class TcpReceiveBuf
{
    const int CardActive = 1595;

    [Receives]
    void ReceiveItemUseResponse(PBItemUseResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        ShowBoxContents(reply.getItem);
        PackUI.Opened?.UseReplacePack();
        QuickBuyUI.Opened?.UseItemResponse();
        JewelComponentUI.Opened?.UseItemResponse();
    }

    static void ShowBoxContents(List<PBIntIntEntry> gains)
    {
        if (gains is not [var first, ..]) return;
        var kind = RewardCell.KindOf(first.key);
        if (kind == RewardItemType.Hero)
            ShowHeroFromBox(first.key, souls: gains.Count > 1 ? gains.Skip(1).Sum(static gain => gain.value) : first.value >= 2 ? first.value : 0);
        else if (gains.Count > 1) ShowRewardUI.Instance.ShowRewardPanel(MergeGains(gains), "", null, "", clickEnabled: true, showCloseBtn: false);
        else if (kind != RewardItemType.Item) PackUI.Existing?.ShowOpenBoxReward(gains);
        else if (ItemInfoTable.Instance.getItemData(first.key) is not { } item) return;
        else if (item.mItemType == ItemType.Item_MonthCard) Dialogs.Tip(CardActive, ("$", item.mItemName));
        else PackUI.Existing?.ShowOpenBoxReward(gains);
    }

    static void ShowHeroFromBox(int hero, int souls) => GetRoleUI.Present(hero, souls > 0 ? HeroGrowth.SoulOf(hero) : 0, souls);

    /// <summary>One entry for each id, in the order of their first appearance. A hero who comes again counts as souls.</summary>
    static List<ActiveTaskReward> MergeGains(List<PBIntIntEntry> gains)
    {
        OrderedDictionary<int, ActiveTaskReward> merged = [];
        foreach (var gain in gains)
        {
            var reward = RewardCell.Of(gain.key, gain.value);
            if (reward.mType == (int)RewardItemType.Hero && merged.ContainsKey(gain.key))
                reward = new(HeroGrowth.SoulOf(gain.key), (int)RewardItemType.HeroSP, gain.value);
            merged[reward.mId] = merged.TryGetValue(reward.mId, out var earlier) ? earlier with { mNum = earlier.mNum + reward.mNum } : reward;
        }
        return [.. merged.Values];
    }

    [Receives]
    void ReceiveSellItem(PBItemSellResponse reply)
    {
        CloseWaiting();
        PackUI.Existing?.SaleAnswered();
        if (IsRefused(reply.result)) return;
        PackUI.Opened?.SellReplacePack(reply.sellmoney);
        SellItemUI.Opened?.SellItemResposne();
    }
}
