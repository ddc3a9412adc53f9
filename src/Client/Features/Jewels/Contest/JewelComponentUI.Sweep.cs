using System.Numerics;

namespace Veloria.Client;

// The five-times grab: results without fights, shown one after another in a scrolling panel.
partial class JewelComponentUI
{
    const int GrabNumber = 2424;
    const int MostGrabs = 5, BlockHeight = 280, Won = 0, Granted = 1;

    public SceneObject sweepPanel = null!, sweepRewadItemGo = null!, SweepRewardItemObj = null!, sweepCompleteGo = null!;
    public UIDraggablePanel sweepDragPanel = null!;
    public UIGrid sweepRewardGird = null!;

    /// <summary>Seconds before the first block, and between two items.</summary>
    public float interval = 0.15f, intervalchild = 0.3f;

    /// <summary>How far the panel scrolls in a step.</summary>
    public int moveSpeed = 40;

    /// <summary>Runs once, when the player closes the results.</summary>
    [Fresh] public FunctionCall? Fight5Callback;

    /// <summary>The result that waits to be shown, or is being shown.</summary>
    PBJewelEndFightResponse? jewelEndFightResponse;

    /// <summary>The grid of the block that is being filled, and the items that it still lacks.</summary>
    UIGrid? itemGrid;
    readonly Queue<PBItemInfo> sweepItemList = [];
    bool isGrabSucess;
    int grabCount, sweepChildHeight;
    float sweepTime, curintervalchild;

    static readonly PressTable<JewelComponentUI> sweep = new PressTable<JewelComponentUI>()
        .On("CloseSweepBtn", static ui => ui.CloseSweep())
        .OnPrefix<string>("grab5Btn", static (ui, pid) => ui.GrabFiveTimes(pid));

    public delegate void FunctionCall();

    /// <summary>A five-times grab is running.</summary>
    public bool IsGrabing { get; set; }

    BoxCollider dragPanelBoxCollider => sweepDragPanel.Get<BoxCollider>()!;

    void ResetSweep()
    {
        sweepCompleteGo.Active = sweepPanel.Active = IsGrabing = false;
        (jewelEndFightResponse, itemGrid, grabCount, sweepChildHeight, sweepTime) = (null, null, 0, 0, 0);
        sweepRewardGird.ClearActivedChild(setPool: false);
    }

    void GrabFiveTimes(string pid)
    {
        if (ClickFight || !Gates.Pass(OpenUILevel.QUICK_JEWELGRAB)) return;
        isGrabSucess = false;
        ConfirmEndOfTruce(() => Grab5Start(pid));
    }

    void Grab5Start(string target)
    {
        if (!HasEnergy)
        {
            Client.OpenQuickBuyVim(false);
            return;
        }
        BeginGrab(target);
        (IsGrabing, grabCount) = (true, 0);
        NextGrab();
    }

    void NextGrab()
    {
        if (HasEnergy)
        {
            Dialogs.Ask(static server => server.JewelFightEndRequest(Won), OneMoment);
            return;
        }
        (IsGrabing, dragPanelBoxCollider.Enabled) = (false, true);
        Client.OpenQuickBuyVim(false);
    }

    public void ReceiveJewelFightEndResult(PBJewelEndFightResponse reply)
    {
        jewelEndFightResponse = reply;
        if (++grabCount == 1) (sweepPanel.Active, dragPanelBoxCollider.Enabled) = (true, false);
        isGrabSucess |= ItemsOf(reply).Any(static item => item.bid == Client.jewelChipId);
        if (isGrabSucess || grabCount >= MostGrabs) IsGrabing = false;
    }

    static IEnumerable<PBItemInfo> ItemsOf(PBJewelEndFightResponse reply) => reply.rewardItem.Concat(
        reply.boxReward.Where(static box => box.status == Granted).Select(static box => new PBItemInfo { bid = box.bid, num = box.num }));

    void StepSweep()
    {
        if (jewelEndFightResponse is { } result && (sweepTime += Time.Step) > interval)
        {
            if (itemGrid == null) ShowSweepResult(result);
            else if ((curintervalchild += Time.Step) > intervalchild) SetSweepItemGrid(itemGrid);
        }
        if (sweepChildHeight < 1) return;
        sweepDragPanel.MoveBy(new Vector3(0, moveSpeed, 0));
        sweepChildHeight -= moveSpeed;
    }

    void ShowSweepResult(PBJewelEndFightResponse result)
    {
        var block = sweepRewardGird.AddChildFromTemplate(sweepRewadItemGo, "sweepBlock" + Digits(grabCount), forcecreate: true);
        (itemGrid, sweepTime, curintervalchild) = (block.GetBelow<UIGrid>(inactive: true), 0, 0);
        sweepItemList.Clear();
        foreach (var item in ItemsOf(result)) sweepItemList.Enqueue(item);
        block.SetText("TitleNum", Dialogs.Text(GrabNumber, ("$", grabCount)));
        block.SetText("EXPLabelInfo", Digits(result.exp));
        block.SetText("MoneyLabelInfo", Digits(result.rewardMoney.FindLast(static money => money.key == (int)mMoneyType.MONEY_GOLD)?.value ?? 0));
        block.Show("FontLab_1042", result is { rewardItem: [], boxReward: [] });
        sweepRewardGird.Reposition();
        if (grabCount > 1) sweepChildHeight = BlockHeight;
        else sweepDragPanel.ResetPosition();
    }

    /// <summary>Adds the block's next item; after the last, the sequence goes on or ends.</summary>
    void SetSweepItemGrid(UIGrid grid)
    {
        curintervalchild = 0;
        if (sweepItemList.TryDequeue(out var item))
        {
            grid.AddChildFromTemplate(SweepRewardItemObj, "sweepItem", forcecreate: true).GetBelow<ItemBase>(inactive: true)!
                .ItemBaseInit(ItemInfoTable.Instance.getItemData(item.bid), item.num, needTips: true, needDrag: true);
            grid.Reposition();
            return;
        }
        (itemGrid, jewelEndFightResponse) = (null, null);
        if (IsGrabing) NextGrab();
        else SetCompleteAni();
    }

    void SetCompleteAni()
    {
        sweepCompleteGo.Position = sweepCompleteGo.Position with { Y = grabCount * -BlockHeight };
        sweepCompleteGo.Active = dragPanelBoxCollider.Enabled = true;
    }

    void CloseSweep()
    {
        if (IsGrabing) return;
        Server.JewelChipRequest();
        ResetSweep();
        ClickFight = false;
        FightResult.Existing?.isOpenLevelUI = false;
        if (isGrabSucess) plunderPanel.Active = false;
        var callback = Fight5Callback;
        Fight5Callback = null;
        callback?.Invoke();
    }
}
