namespace Veloria.Client;

/// <summary>
/// A list of tasks whose rewards are taken by a tap: the row goes, the reward is shown, and the list is asked for anew.
/// </summary>
public abstract class TaskPage<TSelf, TRow> : UIBase<TSelf> where TSelf : TaskPage<TSelf, TRow>, new() where TRow : TaskRow
{
    public UIDraggablePanel mDragPanel = null!;
    [FromLayout] protected UIGrid mTaskGrid = null!;
    [FromLayout] protected SceneObject mTaskItemTemplet = null!;

    /// <summary>Shows what a task has brought.</summary>
    public ChildUICtrl mRewardPanel = null!;
    [FromLayout] UIGrid mItemGrid = null!;

    /// <summary>Holds off touches while a reward is on its way.</summary>
    [FromLayout] SceneObject aniBoxColliderGo = null!;
    [FromLayout] protected AudioSource TaskOKAudio = null!;

    /// <summary>Steps after which the window takes touches again, whatever became of the answer.</summary>
    [FromLayout] int timeOut = 100;

    [Fresh] public readonly Dictionary<int, TRow> mTaskDic = [];
    int time;
    [Fresh] public bool bPlayAni;
    bool isRequest;

    /// <summary>Which of the two lists this is.</summary>
    protected abstract int Kind { get; }

    /// <summary>Whether the list opens at its top, not where it was left.</summary>
    protected virtual bool OpensAtTop => true;

    /// <summary>Makes the rows anew. The list keeps its place.</summary>
    public abstract void ShowPage();

    public override void OpenWindow()
    {
        base.OpenWindow();
        bPlayAni = isRequest = false;
        aniBoxColliderGo.Active = false;
        mRewardPanel.Close(false);
        ShowPage();
        if (OpensAtTop) mDragPanel.ResetPosition();
    }

    /// <summary>The list has changed. A row that is just leaving is let go first; then the list is made anew anyway.</summary>
    public void RefreshUI()
    {
        if (!bPlayAni) ShowPage();
    }

    protected void Claim(int tid)
    {
        if (bPlayAni || !mTaskDic.TryGetValue(tid, out var row) || row.taskInfo.stat != TaskState.Done) return;
        Dialogs.Ask(server => server.ReqTaskSubmitRequest(Kind, tid), Texts.OneMoment);
        time = 0;
        isRequest = true;
        aniBoxColliderGo.Active = true;
    }

    protected override void FixedStep()
    {
        if (isRequest && ++time > timeOut) aniBoxColliderGo.Active = false;
    }

    /// <summary>The server has given the reward.</summary>
    public void TaskSubmitResponse(PBTaskSubmitResponse reply)
    {
        if (!isOpen) return;
        TaskOKAudio.Play();
        if (!mTaskDic.TryGetValue(reply.tid, out var row)) return;
        bPlayAni = true;
        row.callback = () => ShowRewards(reply.rewards);
        row.PlayReqTaskAnim();
    }

    protected virtual void ShowRewards(List<PBTaskReward> rewards)
    {
        bPlayAni = isRequest = false;
        aniBoxColliderGo.Active = false;
        mRewardPanel.Open(true);
        mItemGrid.ClearActivedChild();
        foreach (var reward in rewards)
            RewardCell.Make(mItemGrid.Owner, RewardCell.Of(reward.iid, reward.num), $"rItem_{reward.iid}", drag: false);
        mItemGrid.maxPerLine = Math.Max(rewards.Count, 1);
        mItemGrid.Reposition();
        ShowPage();
        TcpSendBuf.Instance.ReqTaskListRequest(Kind);
    }
}
