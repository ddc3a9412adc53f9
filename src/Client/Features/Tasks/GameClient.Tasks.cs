namespace Veloria.Client;

partial class GameClient
{
    [AsksAtStart(OpenUILevel.DAILY_TASK, Order = 30)]
    void AskForTasks()
    {
        TcpSendBuf.Instance.ReqTaskListRequest(TaskState.MainTasks);
        TcpSendBuf.Instance.ReqTaskListRequest(TaskState.DailyTasks);
    }

    /// <summary>Each level can bring tasks.</summary>
    [OnLevelUp(Order = 10)]
    void RenewTasks()
    {
        if (!Gates.IsOpen(OpenUILevel.DAILY_TASK)) return;
        AskForTasks();
        RedPointManager.Instance.SetTaskSpr();
    }
}
