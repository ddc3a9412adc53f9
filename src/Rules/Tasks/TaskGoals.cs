using System.Text.RegularExpressions;

namespace Veloria.Rules;

/// <summary>
/// What tasks ask for. A task's name tells the player the number, and the number counts as it stands there, so that the
/// two can't differ.
/// </summary>
public static partial class TaskGoals
{
    /// <summary>The first number of the name; a task without one is done after the first time.</summary>
    public static int Of(string name) => Number().Match(name) is { Success: true } number ? int.Parse(number.Value) : 1;

    /// <summary>The feature that a daily task is done in; null for those that are always open.</summary>
    public static OpenUILevel? Feature(DailyTaskType type) => type switch
    {
        DailyTaskType.DAILY_TASK_SDUNGEON => OpenUILevel.JY_DUNGEON,
        DailyTaskType.DAILY_TASK_TOWER => OpenUILevel.TOWER,
        DailyTaskType.DAILY_TASK_PVP => OpenUILevel.PVP,
        DailyTaskType.DAILY_TASK_EDUCATE => OpenUILevel.ROLE_FOSTER,
        DailyTaskType.DAILY_TASK_PROPREFINE => OpenUILevel.EQUIP_REFINE,
        DailyTaskType.DAILY_TASK_BOSS_FIGHT or DailyTaskType.DAILY_TASK_BOSS_SHARE => OpenUILevel.FRIEND_BOSS,
        DailyTaskType.DAILY_TASK_JEWEL_LOOT or DailyTaskType.DAILY_TASK_JEWEL_COMPOSE => OpenUILevel.JEWEL_GRAB,
        DailyTaskType.DAILY_TASK_JEWEL_STR => OpenUILevel.JEWEL,
        DailyTaskType.DAILY_TASK_BOOKDUNGEON => OpenUILevel.DIAMOND_DUNGEON,
        DailyTaskType.DAILY_TASK_SAVE_MYSTICAL or DailyTaskType.DAILY_TASK_START_MYSTICAL => OpenUILevel.MYSTICAL,
        DailyTaskType.DAILY_TASK_SYDUNGEON => OpenUILevel.SY_DUNGEON,
        DailyTaskType.DAILY_TASK_GRIMHOLD => OpenUILevel.ORV,
        DailyTaskType.DAILY_TASK_PETDUNGEON_RESET or DailyTaskType.DAILY_TASK_PETDUNGEON_NUM => OpenUILevel.PET_DUNGEON,
        _ => null,
    };

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Number();
}
