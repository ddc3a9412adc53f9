using System.Text.Json.Serialization;

namespace Veloria.Rules;

/// <summary>What players do and goals count. The first ones have the numbers of <see cref="DailyTaskType"/>.</summary>
/// <remarks>Deeds are saved by name: one that is renamed keeps its old name in the attribute.</remarks>
public enum Deed
{
    DungeonWin = DailyTaskType.DAILY_TASK_DUNGEON,
    [JsonStringEnumMemberName("DAILY_TASK_SDUNGEON")] EliteWin = DailyTaskType.DAILY_TASK_SDUNGEON,
    TowerFight = DailyTaskType.DAILY_TASK_TOWER,
    ArenaFight = DailyTaskType.DAILY_TASK_PVP,
    GearStrengthened = DailyTaskType.DAILY_TASK_PROPSTR,
    HeroFostered = DailyTaskType.DAILY_TASK_EDUCATE,
    GearRefined = DailyTaskType.DAILY_TASK_PROPREFINE,
    NormalDraw = DailyTaskType.DAILY_TASK_BOX_GOLD,
    LuxuryDraw = DailyTaskType.DAILY_TASK_BOX_DIAMOND,
    BossAttack = DailyTaskType.DAILY_TASK_BOSS_FIGHT,
    BossShared = DailyTaskType.DAILY_TASK_BOSS_SHARE,
    [JsonStringEnumMemberName("DAILY_TASK_BUY_ACTITEM")] StaminaItemUsed = DailyTaskType.DAILY_TASK_BUY_ACTITEM,
    JewelContest = DailyTaskType.DAILY_TASK_JEWEL_LOOT,
    JewelFed = DailyTaskType.DAILY_TASK_JEWEL_STR,
    EnergySent = DailyTaskType.DAILY_TASK_SEND_VIM,
    [JsonStringEnumMemberName("DAILY_TASK_BUY_VIMITEM")] EnergyItemUsed = DailyTaskType.DAILY_TASK_BUY_VIMITEM,
    BookWin = DailyTaskType.DAILY_TASK_BOOKDUNGEON,
    JewelCombined = DailyTaskType.DAILY_TASK_JEWEL_COMPOSE,
    ExplorationHelped = DailyTaskType.DAILY_TASK_SAVE_MYSTICAL,
    ExplorationStarted = DailyTaskType.DAILY_TASK_START_MYSTICAL,
    [JsonStringEnumMemberName("DAILY_TASK_MAINDUNGEON")] CampaignWin = DailyTaskType.DAILY_TASK_MAINDUNGEON,
    [JsonStringEnumMemberName("DAILY_TASK_SYDUNGEON")] MasterWin = DailyTaskType.DAILY_TASK_SYDUNGEON,
    EliteChapterWin = DailyTaskType.DAILY_TASK_GRIMHOLD,
    PetDungeonReset = DailyTaskType.DAILY_TASK_PETDUNGEON_RESET,
    PetDungeonFight = DailyTaskType.DAILY_TASK_PETDUNGEON_NUM,

    /// <summary>Once for each day on which the player was there.</summary>
    Login = 100,
    TowerReset,
    BossMarks,
    ShopRefresh,
    ShopPurchase,
    DieThrown,
    WallStrike,
    DialSpin,
    DiamondsSpent,
    DiamondsToppedUp,
}
