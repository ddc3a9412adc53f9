namespace Veloria.Client;

/// <summary>A main task.</summary>
public sealed class TaskItem : TaskRow
{
    public UILabel TaskRewardNum = null!;

    public void UpdateData(PBTaskInfo _taskInfo)
    {
        taskInfo = _taskInfo;
        if (TaskInfoTable.Instance.getTaskInfoData(taskInfo.tid) is not { } row)
        {
            Log.WarnOnce($"Nothing is known of task {taskInfo.tid}.");
            Owner.Active = false;
            return;
        }
        TaskName.text = row.mName;
        TaskPlab.text = $"{taskInfo.complete_num}/{taskInfo.max_num}";
        TaskRewardNum.text = SetRewardInfo(row);
        TitleIcon.spriteName = row.mIcon;
        var done = taskInfo.stat == TaskState.Done;
        TaskPlab.Owner.Active = !done;
        TaskComplete.Active = done;
    }

    public static string SetRewardInfo(TaskInfo info) => RewardText(
        (NameOf(info.mRewardType, info.mRewardID), info.mRewardID, info.mRewardNum),
        (NameOf(info.mRewardType2, info.mRewardID2), info.mRewardID2, info.mRewardNum2));

    static string? NameOf(int type, int id) => type == (int)RewardItemType.Jewel
        ? JewelTable.Instance.GetJewelInfo(id)?.mName : ItemInfoTable.Instance.getItemData(id)?.mItemName;
}
