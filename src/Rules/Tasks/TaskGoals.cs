namespace Veloria.Rules;

/// <summary>What tasks ask for.</summary>
public static class TaskGoals
{
    /// <summary>What an ordinary task measures, and the feature that must be open for it. A line is a hundred of ids.</summary>
    public static (StandingKind Kind, OpenUILevel? Feature) LineOf(TaskInfo task) => (task.mID / 100) switch
    {
        1 => (StandingKind.CampaignChapter, null),
        2 => (StandingKind.Level, null),
        3 => (StandingKind.EliteChapter, OpenUILevel.JY_DUNGEON),
        4 => (StandingKind.Heroes, null),
        5 => (StandingKind.BestGearLevel, null),
        6 => (StandingKind.HeroStep, OpenUILevel.ROLE_STEPUP),
        7 => (StandingKind.TowerFloor, OpenUILevel.TOWER),
        8 => (StandingKind.ArenaPlace, OpenUILevel.PVP),
        _ => throw new InvalidOperationException($"Task {task.mID} belongs to no line."),
    };

    /// <summary>What a task's bar shows. A chapter or a place is reached or not; the other goals are counted up to.</summary>
    public static (int Done, int Goal) Progress(StandingKind kind, int standing, int goal) =>
        kind is StandingKind.CampaignChapter or StandingKind.EliteChapter or StandingKind.ArenaPlace
            ? (kind.Meets(standing, goal) ? 1 : 0, 1)
            : (standing, goal);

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
        DailyTaskType.DAILY_TASK_BUY_VIMITEM => OpenUILevel.VIM,
        DailyTaskType.DAILY_TASK_JEWEL_STR => OpenUILevel.JEWEL,
        DailyTaskType.DAILY_TASK_BOOKDUNGEON => OpenUILevel.DIAMOND_DUNGEON,
        DailyTaskType.DAILY_TASK_SAVE_MYSTICAL or DailyTaskType.DAILY_TASK_START_MYSTICAL => OpenUILevel.MYSTICAL,
        DailyTaskType.DAILY_TASK_SYDUNGEON => OpenUILevel.SY_DUNGEON,
        DailyTaskType.DAILY_TASK_GRIMHOLD => OpenUILevel.ORV,
        DailyTaskType.DAILY_TASK_PETDUNGEON_RESET or DailyTaskType.DAILY_TASK_PETDUNGEON_NUM => OpenUILevel.PET_DUNGEON,
        _ => null,
    };
}
