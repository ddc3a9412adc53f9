namespace Veloria.Client;

// Two lists of tasks: the main ones, and the daily ones, whose points open boxes.
partial class TcpReceiveBuf
{
    [Receives]
    void ReceiveTaskListResponse(PBTaskListResponse reply)
    {
        if (IsRefused(reply.result)) return;
        switch (reply.type)
        {
            case TaskState.MainTasks:
                Cache.mTask = reply;
                (Cache.mTaskList ??= []).Clear();
                Put(Cache.mTaskList, reply.tasks);
                EraseWithoutCause(RedPointType.TASK_COMMON_OK, reply.tasks);
                break;
            case TaskState.DailyTasks:
                Cache.mActivityTask = reply;
                ActivityTaskUI.CheckBoxes();
                (Cache.mActivityTaskList ??= []).Clear();
                Put(Cache.mActivityTaskList, reply.tasks);
                EraseWithoutCause(RedPointType.TASK_DAILY_OK, reply.tasks);
                break;
        }
        ShowTasks(reply.type);
    }

    static void Put(Dictionary<int, PBTaskInfo> list, List<PBTaskInfo> tasks)
    {
        foreach (var task in tasks) list[task.tid] = task;
    }

    /// <summary>Has the server clear its dot when no task is left to be claimed.</summary>
    static void EraseWithoutCause(RedPointType dot, List<PBTaskInfo> tasks)
    {
        if (RedPointManager.Instance.RedPointList[(int)dot] && !tasks.Exists(static task => task.stat == TaskState.Done))
            TcpSendBuf.Instance.RedPointEraseQequest((int)dot);
    }

    [Receives]
    void ReceiveTaskRefreshResponse(PBTaskRefreshResponse reply)
    {
        if (reply.result != "") return;
        if (reply.type == TaskState.MainTasks) Put(Cache.mTaskList ??= [], reply.tasks);
        else if (reply.type == TaskState.DailyTasks) Put(Cache.mActivityTaskList ??= [], reply.tasks);
        ShowTasks(reply.type);
    }

    static void ShowTasks(int type)
    {
        if (type == TaskState.MainTasks) TaskUI.Opened?.RefreshUI();
        else if (type == TaskState.DailyTasks) ActivityTaskUI.Opened?.RefreshUI();
    }

    [Receives]
    void ReceiveTaskSubmitRequest(PBTaskSubmitResponse reply)
    {
        CloseWaiting();
        if (IsRefused(reply.result)) return;
        if (reply.type == TaskState.MainTasks)
        {
            GuidManager.Remember(GuidManager.TaskLesson);
            Cache.mTaskList?.Remove(reply.tid);
            TaskUI.Opened?.TaskSubmitResponse(reply);
            return;
        }
        if (Cache.mActivityTaskList?.GetValueOrDefault(reply.tid) is { } task) task.stat = TaskState.Taken;
        Cache.mActivityTask?.mark += reply.curMark;
        ActivityTaskUI.Opened?.TaskSubmitResponse(reply);
    }

    [Receives]
    void ReceiveTaskDelResponse(PBTaskDelResponse push)
    {
        if (push.type == TaskState.MainTasks) Cache.mTaskList?.Remove(push.tid);
        else if (push.type == TaskState.DailyTasks) Cache.mActivityTaskList?.Remove(push.tid);
        ShowTasks(push.type);
    }

    [Receives]
    void ReceiveTaskMarkBoxResponse(PBTaskMarkBoxResponse reply)
    {
        if (!IsRefused(reply.result)) ActivityTaskUI.Existing?.MarkBoxResponse(reply);
    }
}
