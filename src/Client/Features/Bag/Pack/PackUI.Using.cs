namespace Veloria.Client;

// Using the selected item, and composing its pieces.
partial class PackUI
{
    const int PiecesOfCostume = 10;

    readonly RewardStrips showrewardPanels = new();

    /// <summary>The pet whose charm was used; the pet window takes it and sets it back to 0.</summary>
    public int PetId { get; set; }

    static readonly PressTable<PackUI> uses = new PressTable<PackUI>()
        .On("UseBtn", static ui => ui.Use())
        .On("comBtn", static ui => ui.Compose());

    void Use()
    {
        if (mSelItemInfo is not { } item) return;
        var held = Client.GetItemNum(item.mID);
        var usable = Usable(item, held);
        if (usable < 1) return;
        if (item.mItemType == ItemType.Item_Pet)
        {
            PetId = item.mItemTypeData;
            GoTo(UIName.PET_UI);
        }
        else if (item.mItemType == ItemType.Item_Chose) OfferChoice(item, held);
        else if (held >= 2) UseItemUI.Instance.InitUseItemInfo(item.mID, usable, "", count => UseItemCallBack(item, count));
        else UseItemCallBack(item, 1);
    }

    static void UseItemCallBack(ItemInfo item, int count)
    {
        // Some may have come back by itself while the question stood.
        if (Usable(item, count) is > 0 and var usable) Dialogs.Ask(server => server.ItemUseRequest(0, Digits(item.mID), usable, 0));
    }

    /// <summary>How many may be used now. Where there is room for none, a tip says so.</summary>
    static int Usable(ItemInfo item, int count)
    {
        var isSoup = item.mID == Supplies.Soup;
        var most = Supplies.MostUsed(item, isSoup ? Client.PlayerInfo.curPower : Client.PlayerInfo.bosscount);
        if (most < 1) Dialogs.Tip(isSoup ? ItemTexts.StaminaFull : ItemTexts.TicketsFull);
        return Math.Min(count, most);
    }

    static void OfferChoice(ItemInfo box, int held)
    {
        if (ItemChoseRewardTable.Instance.GetChoseRewardListById(box.mItemTypeData) is not { } choices) return;
        ShowRewardUI.Instance.ShowChooseRewardPanel([.. choices], held, "", (index, count) =>
        {
            if (index < 0)
            {
                Dialogs.Tip(Texts.ChooseFirst);
                return;
            }
            TcpSendBuf.Instance.ItemUseRequest(0, Digits(box.mID), count, index);
            ShowRewardUI.Instance.CloseSelf();
        });
    }

    public void UseReplacePack()
    {
        RefreshHoldings();
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "ItemUse");
    }

    void Compose()
    {
        if (mSelItemInfo is not { } piece) return;
        if (piece.mItemType == ItemType.Item_PetPatch) ComposeRequests.Charm(ItemInfoTable.Instance.getItemData(piece.mItemTypeData), piece.mID);
        else if (ComposeRequests.OwnsCostumeOf(piece.mID)) Dialogs.Tip(Texts.CostumeOwned);
        else if (piece.mItemType == ItemType.Item_FashionPatch) ComposeRequests.Costume(piece.mID / PiecesOfCostume, piece.mID);
    }

    public void SuitsComResponse(PBSuitsComResponse response) => RefreshHoldings();

    public void PetComResponse()
    {
        RefreshHoldings();
        if (mSelItemInfo is { } piece && ItemInfoTable.Instance.getItemData(piece.mItemTypeData) is { } charm)
            ShowOpenBoxReward([new() { key = charm.mID, value = 1 }]);
    }

    public void EquipComposeReplacePack() => RefreshHoldings();

    /// <summary>Lets gains float up over the bag. A closed bag shows none: they would wait for its next opening.</summary>
    public void ShowOpenBoxReward(List<PBIntIntEntry> list)
    {
        if (isOpen) showrewardPanels.Show(Owner, list.Select(static gain => RewardCell.Of(gain.key, gain.value)));
    }

    public void ClearMovePanel() => showrewardPanels.Clear();
}
