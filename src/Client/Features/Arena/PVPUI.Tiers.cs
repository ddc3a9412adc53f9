namespace Veloria.Client;

// The player's tier with what it brings at midnight, and the tiers above it.
partial class PVPUI
{
    const int OwnPlace = 236, OwnTier = 247, NextTier = 330, MaxShowRewardNum = 6;

    [FromLayout] ChildUICtrl statePanel = null!;
    [FromLayout] UIGrid stateItemGrid = null!, tierGrid = null!;
    [FromLayout] SceneObject ownTier = null!, stateItemTemplate = null!, tierTemplate = null!;

    int NowRewardIndex;

    public void SetPVPStateInfo()
    {
        statePanel.Open(true);
        SetSateUpInfo();
        SetSateDownInfo();
    }

    void SetSateUpInfo()
    {
        var place = Self.index;
        if ((ArenaRules.TierOf(place) ?? PVPTable.Instance.mPVPData.Values.MaxBy(static row => row.mID)) is not { } tier) return;
        ownTier.SetText("FontLab_236", Dialogs.Text(OwnPlace, ("Rank", place)));
        ownTier.SetText("FontLab_247", Dialogs.Text(place > tier.mMinRank ? NextTier : OwnTier, ("_", tier.mRankState)));
        ownTier.SetText("DrillNum", Digits(tier.mDrillNum));
        ownTier.SetText("MoneyNum", Times(tier.mMoneyNum));
        ownTier.SetText("PVPMoneyNum", Times(tier.mPVPMoneyNum));
        stateItemGrid.Fill(stateItemTemplate, tier.mItemDic.Where(static item => item.Key >= 1),
            static (cell, item) => ShowTierReward(cell, item.Key, item.Value), static item => $"ItemObj_{item.Key}");
    }

    void SetSateDownInfo()
    {
        NowRewardIndex = ArenaRules.TierOf(Self.index)?.mID ?? 0;
        var first = Math.Max(NowRewardIndex - MaxShowRewardNum + 1, 1);
        tierGrid.Fill(tierTemplate, Enumerable.Range(first, Math.Max(NowRewardIndex - first + 1, 0)).Append(0), SetRewardInfoLab,
            static id => $"info_{id}");
        tierGrid.OpenAt(0);
    }

    /// <param name="index">0 is the row that stands for all further tiers.</param>
    void SetRewardInfoLab(SceneObject entry, int index)
    {
        var tier = index == 0 ? null : PVPTable.Instance.getPVPData(index);
        entry.Show("tier", tier != null);
        entry.Show("more", tier == null);
        entry.SetText("RewardLab", tier == null ? "......" : tier.mRankState + ":");
        entry.SetText("places", tier == null ? ""
            : PVPTable.Instance.getPVPData(index + 1) != null ? $"Top {tier.mMinRank}"
            : $"{(PVPTable.Instance.getPVPData(index - 1)?.mMinRank ?? 0) + 1} and below");
        entry.GetBelow<UIGrid>()!.Fill(stateItemTemplate, (tier == null ? [] : ArenaRules.RewardsOf(tier)).Index(),
            static (cell, gift) => ShowTierReward(cell, gift.Item.mId, gift.Item.mNum), static gift => $"Item_{gift.Index}");
    }

    static void ShowTierReward(SceneObject cell, int item, int count)
    {
        var icon = cell.GetBelow<UISprite>()!;
        var row = ItemInfoTable.Instance.getItemData(item);
        icon.Enabled = row != null;
        cell.GetBelow<UILabel>()!.text = row == null ? "" : Times(count);
        if (row != null) icon.SetCost(Cost.Of(item));
    }
}
