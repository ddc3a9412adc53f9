using static Veloria.Client.ItemBtnProtocol;

namespace Veloria.Client;

// The views beside the details: where the item drops, and its pieces.
partial class DetailsUI
{
    const int TooFewPieces = 287, EliteSuffix = 377, EliteTooEarly = 422, NotComposable = 1043;
    const int EliteLevel = 10, PieceOfItem = 1000, StepsBetweenPieces = 4, FlyingPieces = 3;
    const string PieceClip = "EquipCom1";
    const float PieceLife = 0.5f;

    /// <summary>The tweens that move the details and the side panel apart.</summary>
    [FromLayout] TweenPosition ItemDetailsPanel = null!, ItemGetPanel = null!;
    [FromLayout] SceneObject ItemGetPathObj = null!, ItemComposeObj = null!, ItemCompChidSprObj = null!, ItemSelSprObj = null!, ItemDropPrefab = null!;

    /// <summary>
    /// Cells of the side panel: the item and its piece at the top, the item of the drop view, and item and piece of the compose view.
    /// </summary>
    [FromLayout] ItemBase ItemDropSprObj = null!, ItemChildSpr = null!, ItemGetSprObj = null!, ItemCompObj = null!, ItemCompChildObj = null!;
    [FromLayout] UILabel ItemDropNameLab = null!, ItemCompNameLab = null!, ItemComChildNumLab = null!, ItemMinComChildNumLab = null!;
    [FromLayout] UIGrid ItemDropDunObj = null!;

    /// <summary>Holds the clip of a flying piece.</summary>
    [FromLayout] Animation ItemCompSprObj = null!;

    /// <summary>The middle of the label of the pieces held.</summary>
    [FromLayout] float ItemComChildStartPos;

    ItemInfo? mItemChild;
    bool isStartPlayComAni;
    int DelayTime, CloneObjNum;

    /// <summary>No compose request is waiting for its answer.</summary>
    public bool IsCompOver { get; set; } = true;

    /// <summary>Slides the side panel out, with the view that the button stands for.</summary>
    public void SetGetItemInfo(ItemInfo iteminfo, int btnLabID)
    {
        ItemGetPanel.Owner.Active = true;
        ItemDetailsPanel.Replay();
        ItemGetPanel.Replay();
        ItemGetPathObj.Active = ItemComposeObj.Active = ItemCompChidSprObj.Active = false;
        if (Meaning == ItemBtn_Get) SetGetItemDunInfo(iteminfo);
        else if (Meaning == ItemBtn_Compound) SetComposeInfo(iteminfo);
        ItemStateBtnLab.text = Dialogs.Text(btnLabID);
        Show(ItemDropSprObj, iteminfo);
        MarkView(ItemDropSprObj);
    }

    static void Show(ItemBase cell, ItemInfo? item) => cell.ItemBaseInit(ItemBaseType.M_ItemDef, item, null);

    void MarkView(ItemBase cell) => ItemSelSprObj.WorldPosition = cell.Owner.WorldPosition;

    void ClickBackBtn()
    {
        if (Meaning == ItemBtn_Get) BackPanelPos();
        else if (Meaning == ItemBtn_Compound) SetComposeInfo(mItemInfo);
    }

    void BackPanelPos()
    {
        SetItemBtnColor(isGrey: false);
        if (CanEquip) ItemStateBtnLab.text = Dialogs.Text(EquipText);
        else if (Client.GetItemNum(mItemInfo?.mID ?? 0) < 1) ItemStateBtnLab.text = Dialogs.Text(GetText);
        ItemDetailsPanel.PlayReverse();
        ItemGetPanel.PlayReverse();
    }

    void ResetPanelPos()
    {
        ItemDetailsPanel.Enabled = ItemGetPanel.Enabled = false;
        ItemDetailsPanel.Reset();
        ItemGetPanel.Reset();
    }

    // --- where it drops ---

    public void SetGetItemDunInfo(ItemInfo item)
    {
        ItemGetPathObj.Active = true;
        ItemDropNameLab.text = item.mItemName;
        Show(ItemGetSprObj, item);
        var dungeons = item.mItemDropDungID.TakeWhile(static id => id != -1).Select(DungeonInfoTable.Instance.getDungeonInfo).OfType<DungeonInfo>();
        ItemDropDunObj.Fill(ItemDropPrefab, dungeons, static (row, dungeon) =>
        {
            var id = dungeon.mID;
            row.SetText("namelab", $"{DropPaths.NumberOf(dungeon)}{(isJYDun(id) ? Dialogs.Text(EliteSuffix) : "")}\n{dungeon.mDungeonTitle2}");
            row.Show("Lock", !IsReached(id));
            row.GetBelow<SetStar>(inactive: true)!.SetEquipStrongStar(DropPaths.StarsOf(id), DropPaths.Stars);
        }, static dungeon => "SprObj_" + Digits(dungeon.mID));
        ItemDropDunObj.Owner.GetAbove<UIDraggablePanel>()?.ResetPosition();
    }

    static bool isJYDun(int dungeon) => ItemDropRoadUI.GetDunType(dungeon) == DropPaths.EliteTier;

    static bool IsReached(int dungeon) => DropPaths.IsEliteDungeonOpen(dungeon)
        || DropPaths.IsReached(dungeon, isJYDun(dungeon) ? Client.DungeonJYNowID : Client.DungeonNowID);

    void SetGetPathInfo(ItemInfo? piece)
    {
        if (piece is not { mItemDropDungID: [not -1, ..] })
        {
            Dialogs.Tip(NoDrops);
            return;
        }
        ItemComposeObj.Active = false;
        ItemCompChidSprObj.Active = true;
        Show(ItemChildSpr, piece);
        MarkView(ItemChildSpr);
        SetGetItemDunInfo(piece);
    }

    void ToDungeonGetItem(int dungeon)
    {
        if (isJYDun(dungeon) && Client.PlayerInfo.level < EliteLevel) Dialogs.Tip(EliteTooEarly);
        else if (!IsReached(dungeon)) DropPaths.ShowLocked(dungeon);
        else
        {
            DropPaths.OpenMap(dungeon, isJYDun(dungeon) ? DropPaths.EliteTier : DropPaths.NormalTier);
            if (DetailsUIState != DetailsUICloseState.D_CloseComStatte) DetailsUIState = DetailsUICloseState.D_CloseGetState;
            foreach (var window in (string[])[UIName.BAG_UI, UIName.ROLE_INFO_UI, UIName.PLAYER_GUIDE_INFO_UI])
                UIManager.Instance.CloseUI(window);
            CloseSelf();
        }
        parentUI?.Record(true);
    }

    // --- its pieces ---

    public void SetComposeInfo(ItemInfo? item)
    {
        if (item == null) return;
        if (item.mItemTypeData != 1)
        {
            Log.Error($"{Dialogs.Text(NotComposable)} {item.mItemTypeData}");
            return;
        }
        ItemComposeObj.Active = true;
        ItemGetPathObj.Active = false;
        ItemCompChidSprObj.Active = false;
        MarkView(ItemDropSprObj);
        ItemCompNameLab.text = item.mItemName;
        mItemChild = ItemInfoTable.Instance.getItemData(item.mID + PieceOfItem);
        Client.SetChangeLabAni1(Owner, ItemComChildNumLab, ItemComChildStartPos, Client.GetItemNum(item.mID + PieceOfItem));
        ItemMinComChildNumLab.text = "/" + Digits(mItemChild?.mItemTypeData ?? 0);
        Show(ItemCompChildObj, mItemChild);
        Show(ItemCompObj, item);
        DetailsUIState = DetailsUICloseState.D_CloseComStatte;
    }

    void ClickCompBtn()
    {
        if (mItemChild is not { } piece || Client.GetItemNum(piece.mID) < piece.mItemTypeData) Dialogs.Tip(TooFewPieces);
        else if (IsCompOver && mItemInfo is { } item)
        {
            IsCompOver = false;
            TcpSendBuf.Instance.EquipStep(item.mID);
        }
    }

    /// <summary>The server has composed the item: pieces fly into it.</summary>
    public void ReplaceDetailUI()
    {
        DelayTime = 0;
        CloneObjNum = 0;
        isStartPlayComAni = true;
        if (ItemState == ItemBtn_Compound) PackUI.Opened?.EquipComposeReplacePack();
    }

    protected override void FixedStep()
    {
        if (!isStartPlayComAni || ++DelayTime < StepsBetweenPieces) return;
        DelayTime = 0;
        if (++CloneObjNum <= FlyingPieces) PlayComposeAni();
        else ComOverReplItem();
    }

    void PlayComposeAni()
    {
        var icon = ItemCompChildObj.ItemSprite.Owner;
        var copy = icon.Copy(icon.Parent);
        var animation = copy.Add<Animation>();
        animation.AddClip(ItemCompSprObj.GetClip(PieceClip)!, PieceClip);
        animation.Play(PieceClip);
        copy.Destroy(PieceLife);
    }

    void ComOverReplItem()
    {
        isStartPlayComAni = false;
        SetItemDetailsInfo(mItemInfo);
        SetComposeInfo(mItemInfo);
        ChangeClickCallBack();
    }
}
