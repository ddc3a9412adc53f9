namespace Veloria.Rules;

/// <summary>The two lists of tasks, and how a task stands in them.</summary>
public static class TaskState
{
    public const int MainTasks = 1, DailyTasks = 2;
    public const int Open = 0, Done = 1, Taken = 2;
}
