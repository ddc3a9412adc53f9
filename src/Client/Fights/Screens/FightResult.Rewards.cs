namespace Veloria.Client;

// The stars, the running numbers and the row of rewards.
partial class FightResult
{
    const int StarSteps = 11, ItemSteps = 6, TimesText = 5516, NothingText = 1042, IslandText = 16404;
    const float CountSeconds = 2;

    /// <summary>Places and sizes of the star slots, by the number of stars earned.</summary>
    static readonly (float X, float Y, float Size)[][] StarPlaces =
    [
        [],
        [(66, 190, 1)],
        [(8, 201, 1.2f), (124, 201, 1.2f)],
        [(-18, 201, 1), (66, 190, 1.4f), (150, 201, 1)],
    ];

    /// <summary>Each stands in its slot.</summary>
    public List<Animation> StrAnis = [];
    [FromLayout] UILabel ExpLab = null!, MoneyLab = null!, nothingLab = null!;
    [FromLayout] AudioSource RunNumAudio = null!, ItemAudio = null!;
    public UIGrid ItemGrid = null!;
    [FromLayout] UIGrid counters = null!;
    [FromLayout] UIDraggablePanel ItemDrag = null!;
    [FromLayout] SceneObject ItemBasePre = null!, JewelBasePre = null!, noItems = null!, onlyItems = null!, itemTray = null!, nothing = null!;

    bool bShowStar, bAddNum, bAddItem;
    int StarTime, StarNum, AddItemStartTime, AddItemNum;
    float mAddPer;

    List<PBItemInfo> AddItemList => rewards.Items;

    void PlaceStars(int earned)
    {
        for (var i = 0; i < StrAnis.Count; i++)
        {
            var slot = StrAnis[i].Owner.Parent!;
            StrAnis[i].Owner.Active = false;
            slot.Active = i < earned;
            if (!slot.Active) continue;
            var (x, y, size) = StarPlaces[earned][i];
            slot.Position = new(x, y, 0);
            slot.Scale = new(size);
        }
        bShowStar = earned > 0;
        StarTime = 0;
        StarNum = -1;
        if (bShowStar) RunNumAudio.Play();
    }

    void StepStars()
    {
        if (bShowStar && ++StarTime >= StarSteps) NextStar();
    }

    void NextStar()
    {
        StarTime = 0;
        if (++StarNum < rewards.Stars)
        {
            StrAnis[StarNum].Owner.Active = true;
            StrAnis[StarNum].Play();
            return;
        }
        bShowStar = false;
        AddExp();
    }

    void StartCounting()
    {
        bAddNum = true;
        mAddPer = 0;
        AddItemNum = -1;
        ArrangeTray(rewards.Money > 0, rewards.Exp > 0, AddItemList.Count > 0);
        CountUp(0);
    }

    /// <summary>Many kinds of fights pay in items alone, and the island pays later.</summary>
    void ArrangeTray(bool money, bool exp, bool items)
    {
        var counts = money || exp;
        onlyItems.Active = !counts && items;
        noItems.Active = counts && !items && !needTurnCard;
        nothing.Active = !counts && !items && !needTurnCard;
        itemTray.Active = !nothing.Active;
        nothingLab.text = Dialogs.Text(ShownInstant == null && Fight.FightType == eFightType.FightType_ORV ? IslandText : NothingText);
        MoneyLab.Owner.Parent!.Active = money;
        ExpLab.Owner.Parent!.Active = exp;
        counters.Reposition();
    }

    void CountUp(float seconds)
    {
        mAddPer = MathF.Min(mAddPer + seconds / CountSeconds, 1);
        MoneyLab.text = Counted(rewards.Money, mAddPer);
        ExpLab.text = Counted(rewards.Exp, mAddPer);
        if (mAddPer < 1) return;
        bAddNum = false;
        if (needTurnCard) OpenCards();
    }

    // In double precision, so that the count of a large amount ends exactly at that amount.
    static string Counted(int amount, float share) => Digits((long)(amount * (double)share));

    /// <summary>Starts the row of rewards, unless it has run or still does.</summary>
    void StartItems()
    {
        if (AddItemNum >= 0) EndIfDone();
        else
        {
            bAddItem = true;
            NextItem();
        }
    }

    void StepItems()
    {
        if (bAddItem && ++AddItemStartTime >= ItemSteps) NextItem();
    }

    void NextItem()
    {
        AddItemStartTime = 0;
        if (++AddItemNum < AddItemList.Count) AddItem(AddItemNum);
        else
        {
            bAddItem = false;
            EndIfDone();
        }
    }

    public void AddItem(int num)
    {
        if (num >= AddItemList.Count) return;
        var entry = AddItemList[num];
        if (Client.IsJewel(entry.bid)) AddJewelCell(entry);
        else AddItemCell(entry, "Item_" + Digits(num));
        ArrangeItems();
        // Cells appear small and grow: the row is measured once, while the first still has its full size.
        if (num == 0) ItemDrag.ResetPosition();
        ItemGrid.Owner.Children[^1].Get<Animation>()!.Play();
        ItemAudio.Play();
    }

    void AddJewelCell(PBItemInfo entry)
    {
        var cell = AddCell(JewelBasePre).Get<JewelBase>()!;
        if (JewelTable.Instance.GetJewelInfo(entry.bid) is { } jewel) cell.InitBase(jewel, entry.num, needTips: true, needDrag: true);
        else cell.SetEmpty();
        cell.LvBgActive(hide: true);
    }

    void AddItemCell(PBItemInfo entry, string name)
    {
        var cell = AddCell(ItemBasePre, name).Get<ItemBase>()!;
        var row = ItemInfoTable.Instance.getItemData(entry.bid);
        if (row == null) cell.ItemBaseInit(null, entry.num, needTips: false, needDrag: false);
        else cell.ItemBaseInit(ItemBaseType.M_ItemActivity, row, entry);
        if (BossOf(ShownInstant?.Dragon) is { mRewardNum: > 0 } boss && entry.num / boss.mRewardNum is > 1 and var times)
            cell.ShowRateTip(Dialogs.Text(TimesText, ("#", MathF.Round(times, 2))));
    }

    SceneObject AddCell(SceneObject template, string? name = null) => ItemGrid.AddChildFromTemplate(template, name, forcecreate: true);

    void ArrangeItems()
    {
        ItemGrid.maxPerLine = ItemGrid.Owner.Children.Count;
        ItemGrid.Reposition();
    }

    void OpenRewardTips(int index, SceneObject cell)
    {
        if (index < AddItemList.Count) TipsMesManager.Instance.OpenItemTips(AddItemList[index].bid, cell, TipsUIType.T_TipsDef);
    }
}
