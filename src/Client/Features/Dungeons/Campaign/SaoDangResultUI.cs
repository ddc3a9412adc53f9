using System.Collections;
using System.Numerics;

namespace Veloria.Client;

/// <summary>What a chain of sweeps has brought, revealed entry by entry and item by item. It asks for each next sweep.</summary>
public sealed class SaoDangResultUI : UIBase<SaoDangResultUI>
{
    public delegate void FunctionCall();

    const int RunNumber = 69, ItemsPerRow = 8;
    const float LightTurn = -20;

    [FromLayout] UIDraggablePanel uiDraggablePanel = null!;
    [FromLayout] UITable mTable = null!;
    [FromLayout] SceneObject RewardItemTmplate = null!, RewardItemObj = null!;

    /// <summary>The closing show, and the light behind it.</summary>
    [FromLayout] SceneObject AnimationOBj = null!, WinBG = null!;

    /// <summary>Takes presses while an entry is being revealed.</summary>
    [FromLayout] SceneObject hurry = null!;

    [FromLayout] AudioSource itemAudio = null!, doneAudio = null!;

    /// <summary>Seconds before an entry's first item and before the closing show, between items, and before the light.</summary>
    [FromLayout] float interval = 1, intervalchild = 0.4f, fxShowDelay = 1;

    [FromLayout] float moveSpeed = 40, windowHeight = 500;

    /// <summary>Runs once, when the chain is over or the window is left.</summary>
    [Fresh] public FunctionCall? CloseWhenCall;

    Routine? reveal;
    IEnumerator? revealSteps;

    /// <summary>The boss that the last sweep has met, until its notice opens; 0 for none.</summary>
    int bossId;

    /// <summary>The rest of the series shows without pauses.</summary>
    bool isHurried;

    /// <summary>Entries since the window opened.</summary>
    int ShowNum;

    /// <summary>How far the list has been scrolled, and how far it has to be to show its end.</summary>
    float scrolled, overflow;

    static readonly PressTable<SaoDangResultUI> presses = new PressTable<SaoDangResultUI>()
        .OnPrefix<int>("childItem_", static (_, id, cell) => TipsMesManager.Instance.OpenItemTips(id, cell, TipsUIType.T_TipsSaoDang));

    static readonly PressTable<SaoDangResultUI> releases = new PressTable<SaoDangResultUI>()
        .On("CloseBtn", static ui => ui.Leave())
        .On("Hurry", static ui => ui.isHurried = true)
        .OnPrefix("childItem_", static (_, _) => Dialogs.ReleaseTips());

    static int SweepsLeft => SweepSeries.All.Sum(static series => series.Left);

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        mTable.ClearActivedChild();
        ShowNum = 0;
        scrolled = 0;
        overflow = 0;
        isHurried = false;
        AnimationOBj.Active = WinBG.Active = hurry.Active = false;
    }

    public override void CloseWindow()
    {
        reveal?.Stop();
        foreach (var series in SweepSeries.All) series.CancelRest();
        base.CloseWindow();
    }

    public void SetInfo(PBFubenSweepResponse reply)
    {
        uiDraggablePanel.Enabled = false;
        bossId = reply.boss;
        Play(Reveal(reply));
    }

    /// <summary>Dragging and the close button follow the closing show: both are on once it has begun, and off before.</summary>
    public void SetEnabled()
    {
        uiDraggablePanel.Enabled = AnimationOBj.Active;
        Owner.Show("CloseBtn", AnimationOBj.Active);
    }

    /// <summary>For when no more sweeps will come.</summary>
    public void PlayClosingShow() => Play(Finish());

    void Play(IEnumerator steps)
    {
        reveal?.Stop();
        hurry.Active = true;
        reveal = StartRoutine(revealSteps = steps);
    }

    /// <summary>Shows at once what is still to be revealed, and so asks for the next sweep.</summary>
    void ShowRest()
    {
        reveal?.Stop();
        // The last step may begin the next reveal.
        var steps = revealSteps;
        revealSteps = null;
        while (steps?.MoveNext() == true) { }
    }

    IEnumerator Reveal(PBFubenSweepResponse reply)
    {
        foreach (var (index, sweep) in reply.sweeps.Index())
        {
            var items = ItemLists.Merged(index == 0 ? sweep.rewardItem.Concat(reply.rewardItem) : sweep.rewardItem);
            var entry = AddEntry(sweep, items.Count);
            yield return Wait.Seconds(interval);
            entry.Show("FontLab_1042", items.Count == 0);
            foreach (var item in items)
            {
                AddItem(entry.GetBelow<UIGrid>()!, item);
                yield return Wait.Seconds(intervalchild);
            }
        }
        // RunNext sends the next request, which must not happen while the handler of the last reply is still running.
        yield return Wait.Frame;
        if (bossId > 0) ShowBoss();
        else RunNext();
    }

    SceneObject AddEntry(PBSweepInfo sweep, int items)
    {
        var entry = mTable.AddChildFromTemplate(RewardItemTmplate, $"RewardItem_{ShowNum++}");
        entry.Active = true;
        entry.SetText("TitleNum", Dialogs.Text(RunNumber, ("_Num", ShowNum)));
        entry.SetText("EXPLabelInfo", $"{sweep.exp}");
        entry.SetText("MoneyLabelInfo", $"{sweep.gold}");
        entry.Show("FontLab_1042", false);
        var back = entry.FindDeep("BG")!;
        back.Scale += new Vector3(0, Math.Max(0, items - 1) / ItemsPerRow * entry.GetBelow<UIGrid>()!.cellHeight, 0);
        mTable.Reposition();
        if (ShowNum == 1) uiDraggablePanel.ResetPosition();
        overflow = Math.Max(0, mTable.GetOffsetY() - windowHeight);
        return entry;
    }

    void AddItem(UIGrid grid, PBItemInfo item)
    {
        var cell = grid.AddChildFromTemplate(RewardItemObj, $"childItem_{item.bid}", forcecreate: true);
        cell.GetBelow<ItemBase>()!.ItemBaseInit(ItemBaseType.M_ItemActivity, ItemInfoTable.Instance.getItemData(item.bid), item);
        grid.Reposition();
        itemAudio.Play();
    }

    void RunNext()
    {
        if (SweepSeries.All.FirstOrDefault(static series => series.Left > 0) is { } running) running.ReqSD();
        else PlayClosingShow();
    }

    IEnumerator Finish()
    {
        yield return Wait.Seconds(interval);
        hurry.Active = false;
        AnimationOBj.Active = true;
        SetEnabled();
        AnimationOBj.Get<Animation>()?.Play("map_celebrate");
        doneAudio.Play();
        RunCloseWhenCall();
        yield return Wait.Seconds(fxShowDelay);
        WinBG.Active = true;
    }

    void ShowBoss()
    {
        MessageBoxManager.Instance.OpenWorldBossMessage(bossId, WorldBossCallBack);
        bossId = 0;
    }

    public void WorldBossCallBack(bool go)
    {
        var left = SweepsLeft;
        if (go) GameClient.GoToFriendBoss();
        if (isOpen)
        {
            RunNext();
            return;
        }
        TellStoppedEarly(left);
        RunCloseWhenCall();
    }

    static void TellStoppedEarly(int left)
    {
        if (left > 0) Dialogs.Tip(Texts.StoppedEarly, ("$", left));
    }

    void Leave()
    {
        TellStoppedEarly(SweepsLeft);
        CloseSelf();
        if (bossId > 0) ShowBoss();
        else RunCloseWhenCall();
    }

    void RunCloseWhenCall()
    {
        var call = CloseWhenCall;
        CloseWhenCall = null;
        call?.Invoke();
    }

    protected override void Frame()
    {
        WinBG.TurnWorld(new(0, 0, LightTurn * Time.Delta));
        if (isHurried) ShowRest();
        if (scrolled >= overflow) return;
        var way = isHurried ? overflow - scrolled : Math.Min(overflow - scrolled, moveSpeed * Time.Delta / Time.Step);
        scrolled += way;
        uiDraggablePanel.MoveBy(new(0, way, 0));
    }
}
