using Veloria.Tables;

namespace Veloria.Rules;

/// <summary>What a claim of the launch week is for.</summary>
public enum LaunchClaim { Daily, Task, HalfPrice }

/// <summary>When the rewards of a player's first week are earned.</summary>
public static class LaunchRules
{
    public const int Days = 7;

    /// <summary>The states of the week.</summary>
    public const int Running = 1, ClaimsOnly = 2, Over = 3;

    /// <summary>The states of its rewards and tasks: open until taken, reached or not.</summary>
    public const int Open = 1, Taken = 2;

    public static int DayOf(StartGameDailyInfo reward) => reward.mID / 100;

    public static int DayOf(StartGameTaskInfo task) => task.mID / 1000;

    public static int PageOf(StartGameTaskInfo task) => task.mID % 1000 / 100;

    public static bool IsEarned(StartGameDailyInfo reward, int toppedUp) =>
        reward.mActivityType == 0 || reward.mActivityType == 1 && toppedUp >= reward.mNumOfRecharge;

    /// <summary>Ranks count downwards: 1 is better than 10, and 0 is none.</summary>
    public static bool AsksForPlace(StartGameTaskInfo task) => task.mConditionType is 4 or 9;

    public static bool IsDone(StartGameTaskInfo task, int value) =>
        AsksForPlace(task) ? value > 0 && value <= task.mCondition : value >= task.mCondition;
}
