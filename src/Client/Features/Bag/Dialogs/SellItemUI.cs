namespace Veloria.Client;

/// <summary>Sells some of one item, outside the bag.</summary>
public sealed class SellItemUI : UIBase<SellItemUI>
{
    [FromLayout] SellForm form = null!;

    /// <summary>Set before the window opens.</summary>
    public int ItemID { get; set; }

    static readonly PressTable<SellItemUI> releases = SellForm.Presses<SellItemUI>(static ui => ui.form)
        .On("CloseSellUI", static ui => ui.CloseSelf())
        .On("BlackBG", static ui => ui.CloseSelf())
        .OnDeal("SellOk", static ui => ui.Sell());

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        form.SetSellItemInfo(ItemInfoTable.Instance.getItemData(ItemID), Client.GetItemNum(ItemID));
    }

    public void SellItemResposne()
    {
        if (Client.GetItemNum(ItemID) < 1) CloseSelf();
    }

    void Sell()
    {
        if (form.Choice is var (item, count)) Dialogs.Ask(server => server.ItemSell([SellForm.Entry(item.mID, count)]));
    }
}
