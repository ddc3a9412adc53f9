namespace Veloria.Client;

/// <summary>The rewards for numbers of wins in the contest.</summary>
public sealed class COSPointTaskUI : UIBase<COSPointTaskUI>
{
    [FromLayout] SceneObject ItemPrefabs = null!;
    [FromLayout] UIGrid ItemGrid = null!;
    [FromLayout] UIDraggablePanel dragPanel = null!;

    /// <summary>The cell whose claim is under way.</summary>
    COSPointTaskItem? curItem;

    static readonly PressTable<COSPointTaskUI> releases = new PressTable<COSPointTaskUI>()
        .On("CloseUI", static ui => ui.CloseSelf())
        .OnPrefix<int>("item_", static (ui, id, cell) => ui.Claim(id, cell))
        .OnPrefix("Item_", static (_, _) => { });

    static IEnumerable<COSPointTaskInfo> Tasks => ContestRules.InOrder(COSPointTaskTable.Instance.mData);

    static int Wins => Contest.Home?.allwin ?? 0;

    /// <summary>Whether the task of so many wins has been claimed.</summary>
    public static bool CheckTaskIsFinished(int num) => Contest.Home?.winreward.Contains(num) == true;

    /// <summary>Whether a task waits to be claimed.</summary>
    public static bool CheckHasTaskFinished() => Tasks.Any(static task => task.mTaskNum <= Wins && !CheckTaskIsFinished(task.mTaskNum));

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        SetTaskList();
        dragPanel.ResetPosition();
    }

    public void SetTaskList()
    {
        curItem = null;
        ItemGrid.Fill(ItemPrefabs, Tasks.OrderBy(static task => CheckTaskIsFinished(task.mTaskNum)),
            static (cell, task) => cell.Get<COSPointTaskItem>()!.InitCOSPointTaskInfo(task, Wins, CheckTaskIsFinished(task.mTaskNum)));
        dragPanel.PullBack();
    }

    public void ReceiveSpanWinResponse()
    {
        if (curItem is { IsPlayAni: false }) curItem.BGSparkAnimation();
    }

    void Claim(int id, SceneObject cell)
    {
        // The end of one claim builds the list anew, which would cut a second one short.
        if (curItem is { IsPlayAni: true } || COSPointTaskTable.Instance.GetCOSPointTaskInfo(id) is not { } task) return;
        curItem = cell.Get<COSPointTaskItem>();
        Dialogs.Ask(server => server.SpanWinRewardRequest(task.mTaskNum));
    }
}

/// <summary>A task's row. Claimed, it flashes, slides away and shows its reward; the layout chains the three.</summary>
public sealed class COSPointTaskItem : Component
{
    const int WinSoMany = 2622;

    [FromLayout] UILabel taskName = null!, rewardName = null!, taskProgress = null!;
    [FromLayout] RewardCell itemParent = null!;
    [FromLayout] SceneObject completeObj = null!, claimedObj = null!;
    [FromLayout] TweenColor BGAnimation = null!;
    [FromLayout] TweenPosition ItemAnimation = null!;

    COSPointTaskInfo? task;

    public bool IsPlayAni { get; private set; }

    public void InitCOSPointTaskInfo(COSPointTaskInfo info, int nowNum, bool hasget)
    {
        var reached = !hasget && nowNum >= info.mTaskNum;
        task = info;
        taskName.text = Dialogs.Text(WinSoMany, ("$", info.mTaskNum));
        rewardName.text = SetItemIco(info.mReward);
        taskProgress.text = hasget || reached ? "" : $"{Dialogs.Text(Texts.SoFar)}{nowNum}/{info.mTaskNum}";
        completeObj.Active = reached;
        claimedObj.Active = hasget;
        Owner.Name = (reached ? "item_" : "Item_") + Digits(info.mID);
    }

    string SetItemIco(ActiveTaskReward reward)
    {
        itemParent.Show(reward);
        return WithAmount(RewardCell.NameOf(reward), reward.mNum);
    }

    public void BGSparkAnimation()
    {
        IsPlayAni = true;
        BGAnimation.Replay();
    }

    public void TaskItemMoveAnimation()
    {
        ItemAnimation.from.Y = ItemAnimation.to.Y = Owner.Position.Y;
        ItemAnimation.Replay();
    }

    public void AfterAnimationCallBack()
    {
        COSPointTaskUI.Instance.SetTaskList();
        if (task != null) ShowRewardUI.Instance.ShowRewardPanel([task.mReward], "", null, "", true, false);
    }
}
