namespace Veloria.Client;

/// <summary>The two lists of tasks, as the server numbers them, and how a task stands in them.</summary>
static class TaskState
{
    public const int MainTasks = 1, DailyTasks = 2;
    public const int Open = 0, Done = 1, Taken = 2;
}
