namespace Veloria.Client;

partial class TcpMessageManage
{
    public PBTaskListResponse? mTask, mActivityTask;

    /// <summary>Tasks by id; none before the server has listed them.</summary>
    public Dictionary<int, PBTaskInfo>? mTaskList, mActivityTaskList;
}
