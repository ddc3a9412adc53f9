namespace Veloria.Client;

/// <summary>A main task.</summary>
public sealed class TaskItem : TaskRow
{
    [FromLayout] UILabel TaskRewardNum = null!;
    [FromLayout] RewardCell secondReward = null!;

    public void UpdateData(PBTaskInfo _taskInfo)
    {
        taskInfo = _taskInfo;
        if (TaskInfoTable.Instance.getTaskInfoData(taskInfo.tid) is not { } row)
        {
            Log.WarnOnce($"Nothing is known of task {taskInfo.tid}.");
            Owner.Active = false;
            return;
        }
        ShowTask(row.mName, row.mIcon);
        TaskRewardNum.text = SetRewardInfo(row);
        ShowReward(firstReward, row.mRewardType, row.mRewardID, row.mRewardNum);
        ShowReward(secondReward, row.mRewardType2, row.mRewardID2, row.mRewardNum2);
    }

    public static string SetRewardInfo(TaskInfo info) => RewardText(
        new(info.mRewardID, info.mRewardType, info.mRewardNum), new(info.mRewardID2, info.mRewardType2, info.mRewardNum2));
}
