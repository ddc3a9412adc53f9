namespace Veloria.Client;

/// <summary>A damage box, closed or opened, or a line of the preview of what such boxes hold.</summary>
public sealed class GuildTaskRewardItemUI : Component
{
    const int AfterNumber = 1559;

    [FromLayout] UILabel rewardNumLabel = null!;
    [FromLayout] ItemBase itemObj = null!;

    /// <summary>The preview's cells lack these.</summary>
    [FromLayout] UILabel? getBoxNameLabel;
    [FromLayout] SceneObject? boxGo, lightBg;

    /// <summary>Shows a closed box with its number.</summary>
    /// <param name="locked">A dark shape, while the guild has won no boxes.</param>
    public void Init(int idx, bool locked = false)
    {
        rewardNumLabel.text = Digits(idx) + Dialogs.Text(AfterNumber);
        HideItem();
        boxGo?.Get<UISprite>()?.color = locked ? RoleHeadBase.Shadow : Color.White;
    }

    public void InitRewardItemInfo(int itemId, int itemNum, int rewardNum)
    {
        rewardNumLabel.text = Digits(rewardNum);
        ShowItem(itemId, itemNum);
    }

    public void OpenBoxReward(int itemId, int itemNum, string name)
    {
        ShowOpened(true, PlayerText.Escape(name));
        ShowItem(itemId, itemNum);
        rewardNumLabel.text = "";
    }

    public void HideItem() => ShowOpened(false, "");

    void ShowOpened(bool opened, string opener)
    {
        itemObj.Owner.Active = opened;
        lightBg?.Active = opened;
        boxGo?.Active = !opened;
        getBoxNameLabel?.text = opener;
    }

    void ShowItem(int itemId, int itemNum) =>
        itemObj.ItemBaseInit(ItemInfoTable.Instance.getItemData(itemId), itemNum, needTips: false, needDrag: false);
}
