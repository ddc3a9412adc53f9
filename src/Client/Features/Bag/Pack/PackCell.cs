namespace Veloria.Client;

/// <summary>A cell of the bag's lists: an item or a jewel, with its marks. The part Kit/Bag/Cell holds one.</summary>
public sealed class PackCell : Component
{
    [FromLayout] ItemBase? item;
    [FromLayout] JewelBase? jewel;

    /// <summary>The dot of a new box, the glow of the selected cell, the tick of one that is to be sold.</summary>
    [FromLayout] SceneObject redPoint = null!, selectItemSpr = null!, sub = null!;

    /// <param name="tag">A text, or 0 for none.</param>
    public void Show(ItemInfo row, int tag)
    {
        item!.ItemBaseInit(row, GameClient.Instance.GetItemNum(row.mID), needTips: false, needDrag: false);
        if (tag == 0) item.GetTipObj.Active = false;
        else item.ShowTips(Dialogs.Text(tag));
    }

    /// <param name="tag">A text, or 0 for none.</param>
    public void Show(PBJewelInfo held, JewelInfo row, int tag)
    {
        jewel!.Init(held, row, needTips: false, needDrag: false);
        jewel.numLabel.text = "";
        jewel.GetTipsObj.Active = tag != 0;
        if (tag != 0) jewel.GetTipsObj.GetBelow<UILabel>(inactive: true)!.text = Dialogs.Text(tag);
    }

    public void Mark(string name, bool isNew = false, bool selected = false, bool ticked = false) =>
        (Owner.Name, redPoint.Active, selectItemSpr.Active, sub.Active) = (name, isNew, selected, ticked);
}
