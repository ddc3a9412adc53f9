namespace Veloria.Client;

/// <summary>
/// The results of a series of fights, as in the arena or the jewel contest: a block for each fight, which fills item by item
/// while the list scrolls on.
/// </summary>
/// <param name="blockName">Followed by the fight's number.</param>
sealed class SeriesResults(UIDraggablePanel panel, UIGrid blocks, SceneObject blockTemplate, SceneObject cellTemplate, string blockName)
{
    /// <summary>Seconds before a block shows, and between its items.</summary>
    const float BlockDelay = 0.15f, ItemDelay = 0.3f;

    const int ScrollPerStep = 40;

    readonly Queue<PBItemInfo> items = [];

    /// <summary>Writes the block of the result that waits to be shown, or is being shown.</summary>
    Action<SceneObject>? write;

    /// <summary>The grid of the block that is being filled.</summary>
    UIGrid? itemGrid;

    float blockTime, itemTime, wayToScroll;

    /// <summary>The rest of the series shows without pauses.</summary>
    bool isHurried;

    /// <summary>Takes all presses while the series runs.</summary>
    public required SceneObject HurryButton { get; init; }

    public AudioSource? ItemSound { get; init; }

    /// <summary>All items of a block stand in one row, however many they are.</summary>
    public bool InOneRow { get; init; }

    /// <summary>The results of the running series.</summary>
    public int Count { get; private set; }

    /// <summary>The next result is the first of a new series.</summary>
    public void Begin()
    {
        Count = 0;
        isHurried = false;
    }

    public void Hurry() => isHurried = true;

    /// <summary>No more results will come.</summary>
    public void End() => HurryButton.Active = false;

    public void Clear()
    {
        write = null;
        itemGrid = null;
        blockTime = 0;
        wayToScroll = 0;
        End();
        blocks.ClearActivedChild(setPool: false);
    }

    /// <param name="title">The text that takes the fight's number.</param>
    /// <param name="complete">Writes what only this kind of block has.</param>
    public void Add(int title, int exp, List<PBIntIntEntry> money, IEnumerable<PBItemInfo> gains, Action<SceneObject> complete)
    {
        Count++;
        HurryButton.Active = true;
        items.Clear();
        foreach (var item in gains) items.Enqueue(item);
        write = block =>
        {
            block.SetText("TitleNum", Dialogs.Text(title, ("$", Count)));
            block.Show("experience", exp > 0);
            block.SetText("EXPLabelInfo", Digits(exp));
            block.SetText("MoneyLabelInfo", Digits(money.FindLast(static entry => entry.key == (int)mMoneyType.MONEY_GOLD)?.value ?? 0));
            complete(block);
        };
    }

    /// <summary>One fixed step; true when it has finished a block.</summary>
    public bool Step()
    {
        var finished = false;
        if (write != null && (isHurried || (blockTime += Time.Step) > BlockDelay))
        {
            if (itemGrid == null) ShowBlock(write);
            else if (isHurried || (itemTime += Time.Step) > ItemDelay) finished = !ShowNextItem(itemGrid);
            while (isHurried && !finished) finished = !ShowNextItem(itemGrid!);
        }
        if (finished) (write, itemGrid) = (null, null);
        if (wayToScroll > 0)
        {
            var way = isHurried ? wayToScroll : ScrollPerStep;
            panel.MoveBy(new(0, way, 0));
            wayToScroll -= way;
        }
        return finished;
    }

    /// <summary>Puts the mark of a finished series below the last block.</summary>
    public void ShowEnd(SceneObject mark)
    {
        End();
        (mark.Position, mark.Active) = (mark.Position with { Y = Count * -blocks.cellHeight }, true);
    }

    void ShowBlock(Action<SceneObject> fill)
    {
        var block = blocks.AddChildFromTemplate(blockTemplate, blockName + Digits(Count), forcecreate: true);
        itemGrid = block.GetBelow<UIGrid>(inactive: true)!;
        blockTime = 0;
        itemTime = 0;
        if (InOneRow) itemGrid.maxPerLine = Math.Max(items.Count, 1);
        fill(block);
        blocks.Reposition();
        if (Count > 1) wayToScroll += blocks.cellHeight;
        else panel.ResetPosition();
    }

    bool ShowNextItem(UIGrid grid)
    {
        itemTime = 0;
        if (!items.TryDequeue(out var item)) return false;
        var cell = grid.AddChildFromTemplate(cellTemplate, "Item_" + Digits(item.bid), forcecreate: true);
        if (ItemInfoTable.Instance.getItemData(item.bid) is { } row)
            cell.GetBelow<ItemBase>(inactive: true)!.ItemBaseInit(row, item.num, needTips: true, needDrag: true);
        grid.Reposition();
        ItemSound?.Play();
        return true;
    }

    /// <summary>A fight's items, and those of its boxes that were granted.</summary>
    public static IEnumerable<PBItemInfo> ItemsOf(List<PBItemInfo> items, List<PBJewelBox> boxes)
    {
        const int Granted = 1;
        return items.Concat(boxes.Where(static box => box.status == Granted).Select(static box => new PBItemInfo { bid = box.bid, num = box.num }));
    }
}
