namespace Veloria.Client;

/// <summary>A task of the day, with the way to where it is done.</summary>
public sealed class ActivityTaskItem : TaskRow
{
    [FromLayout] UILabel taskRewardLabel = null!, pointsLab = null!;
    [FromLayout] SceneObject InvokeBtn = null!, TaskFinished = null!, pointsReward = null!;

    public void UpdateData(PBTaskInfo _taskInfo)
    {
        taskInfo = _taskInfo;
        InvokeBtn.Name = $"task_{taskInfo.tid}";
        if (ActivityTaskInfoTable.Instance.getTaskInfoData(taskInfo.tid) is not { } row) return;
        ShowTask(row.mName, row.mIcon);
        taskRewardLabel.text = SetRewardInfo(row);
        ShowReward(firstReward, row.mReward1Type, row.mReward1Id, row.mReward1Num);
        pointsReward.Active = row.mReward2Type == ActivityTaskUI.Points;
        pointsLab.text = Digits(row.mReward2Num);
        InvokeBtn.Active = taskInfo.stat == TaskState.Open;
        TaskFinished.Active = taskInfo.stat == TaskState.Taken;
    }

    public static string SetRewardInfo(ActivityTaskInfo info)
    {
        var first = new ActiveTaskReward(info.mReward1Id, info.mReward1Type, info.mReward1Num);
        // Points are no item, whatever number the table gives them.
        return info.mReward2Type == ActivityTaskUI.Points
            ? $"{RewardText(first)}   {info.mReward2Num}{Dialogs.Text(ActivityTaskUI.PointsText)}".TrimStart()
            : RewardText(first, new(info.mReward2Id, info.mReward2Type, info.mReward2Num));
    }
}
