namespace Veloria.Client;

/// <summary>A strip of the hero window that lists items with picture, name and count.</summary>
public sealed class RoleInfoUIRewardInfo : Component
{
    [FromLayout] UITips rewardTips = null!;
    [FromLayout] UIGrid rewardGrid = null!;
    [FromLayout] SceneObject itemTemp = null!;

    public void SetInfo(List<PBItemInfo> items)
    {
        rewardGrid.Fill(itemTemp, items, static (cell, item) =>
        {
            if (ItemInfoTable.Instance.getItemData(item.bid) is not { } row) return;
            cell.GetBelow<UISprite>(inactive: true)?.SetPicture(row.mItemAltas, Digits(row.mItemIcon));
            cell.SetText("words", $"{row.mItemName} {Times(item.num)}");
        }, static _ => "item_0");
        rewardTips.Reposition();
    }

    public void Show(bool flag) => Owner.Active = flag;
}
