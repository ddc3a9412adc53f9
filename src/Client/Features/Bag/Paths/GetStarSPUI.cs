namespace Veloria.Client;

/// <summary>Whether the window of an item's sources also composes it.</summary>
public enum DropType { Fashion, Other, PetKey }

/// <summary>An item and where to get it. Pieces of costumes and pet charms are also composed here.</summary>
public sealed class GetStarSPUI : UIBase<GetStarSPUI>
{
    const int SpareCount = 22004;

    [FromLayout] ItemBase UpStarPrefab = null!;
    [FromLayout] JewelBase JewelPrefab = null!;
    [FromLayout] UILabel ItemDropNameLab = null!, ItemDropInfoLab = null!, ItemDropNumLabel = null!;
    [FromLayout] ItemDropRoadUI ItemDropPrefab = null!;
    [FromLayout] SceneObject otherDropObj = null!, comDropObj = null!;
    [FromLayout] UIGrid ItemDropDunGrid = null!, comDropGrid = null!;
    [FromLayout] UIDraggablePanel dragPanel = null!, comDragpanel = null!;
    [FromLayout] ButtonEffect buttonEffect = null!;
    [FromLayout] MobUIClickButton comBtn = null!;

    /// <summary>The item or jewel; in the composing modes, the piece.</summary>
    int bid;

    public DropType DropType { get; private set; } = DropType.Other;

    static readonly PressTable<GetStarSPUI> releases = new PressTable<GetStarSPUI>()
        .On("BlackBG", static ui => ui.CloseSelf())
        .On("CloseUI", static ui => ui.CloseSelf())
        .On("BackBtn", static ui => ui.CloseSelf())
        .On("comBtn", static ui => ui.Compose());

    ItemInfo? Item => ItemInfoTable.Instance.getItemData(bid);

    ItemInfo? Charm => Composing.CharmOf(bid);

    /// <param name="parent">Comes back with this window.</param>
    public static void Open(int itemId, UIBase? parent, DropType dropType)
    {
        var window = Instance;
        window.bid = itemId;
        window.DropType = dropType;
        UIManager.Instance.OpenUI(UIName.GET_STARSP_UI);
        window.parentUI = parent;
    }

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        UpStarPrefab.Owner.Active = JewelPrefab.Owner.Active = false;
        ItemDropNameLab.text = ItemDropInfoLab.text = "";
        ItemDropDunGrid.ClearActivedChild();
        comDropGrid.ClearActivedChild();
        otherDropObj.Active = DropType == DropType.Other;
        comDropObj.Active = !otherDropObj.Active;
        if (DropType == DropType.Other) ShowSources();
        else ShowComposing();
    }

    /// <summary>The window that opened this one brings it back with itself.</summary>
    public override void Record(bool childState) => parentUI?.Record(true);

    public override Action Remember()
    {
        var (item, type, parent, pet) = (bid, DropType, parentUI, PetUI.Existing?.FatePetPetInfo);
        return () =>
        {
            (bid, DropType, parentUI) = (item, type, parent);
            PetUI.Existing?.FatePetPetInfo = pet;
        };
    }

    public void SuitsComResponse(PBSuitsComResponse response)
    {
        FashionUI.Opened?.OpenWindow();
        CloseSelf();
    }

    public void PetComResponse()
    {
        PetUI.Opened?.PetComResponse();
        CloseSelf();
    }

    public override void CloseWindow()
    {
        PetUI.Existing?.FatePetPetInfo = null;
        base.CloseWindow();
    }

    void ShowSources()
    {
        var isJewel = Client.IsJewel(bid);
        // Jewels are looked for to raise another one, which takes neither itself nor a worn one.
        ItemDropNumLabel.text = isJewel ? Dialogs.Text(SpareCount, ("_", Client.SpareJewels(bid))) : ItemTexts.Owned(Client.GetItemNum(bid));
        if (!isJewel)
        {
            if (Item is { } item) SetGetItemDunInfo(item);
        }
        else if (JewelTable.Instance.GetJewelInfo(bid) is { } jewel) SetGetJewelInfo(jewel);
    }

    void ShowComposing()
    {
        var needed = DropType == DropType.PetKey ? Composing.PetOf(Charm)?.mComNum : Composing.PiecesOfCostume(Item?.mItemTypeData ?? 0);
        var pieces = new Cost(bid, null, needed ?? 0);
        buttonEffect.SetHideShow(!pieces.IsShort);
        comBtn.ShowObstacle(ComposeRequests.ObstacleTo(bid, needed));
        ItemDropNumLabel.text = pieces.OwnOfNeed();
        if (Item is { } item) SetGetComItemInfo(item);
    }

    void SetGetJewelInfo(JewelInfo jewel)
    {
        ItemDropNameLab.text = jewel.mName;
        JewelPrefab.Owner.Active = true;
        JewelPrefab.InitBase(jewel, 0, needTips: false, needDrag: false);
        DropPaths.Show(ItemDropDunGrid, ItemDropPrefab, this, ItemDropInfoLab, jewel.mID, jewel.mDropList, []);
        dragPanel.ResetPosition();
    }

    void SetGetItemDunInfo(ItemInfo item)
    {
        ShowItem(item);
        DropPaths.Show(ItemDropDunGrid, ItemDropPrefab, this, ItemDropInfoLab, item.mID, item.mItemDropRoadIds, DropPaths.ReachedFirst(item));
        dragPanel.ResetPosition();
        // Last, since it scrolls to its stage.
        SweepGuid.Instance.Guid4(SweepGuid.StageFor(item));
    }

    void SetGetComItemInfo(ItemInfo item)
    {
        ShowItem(item);
        DropPaths.Show(comDropGrid, ItemDropPrefab, this, ItemDropInfoLab, item.mID, item.mItemDropRoadIds, DropPaths.DungeonsOf(item));
        comDragpanel.ResetPosition();
    }

    void ShowItem(ItemInfo item)
    {
        ItemDropNameLab.text = item.mItemName;
        UpStarPrefab.Owner.Active = true;
        UpStarPrefab.ItemBaseInit(ItemBaseType.M_ItemDef, item, null);
    }

    void Compose()
    {
        if (DropType == DropType.PetKey) ComposeRequests.Charm(Charm, bid);
        else if (DropType == DropType.Fashion && Item is { } piece) ComposeRequests.Costume(piece.mItemTypeData, bid);
    }
}
