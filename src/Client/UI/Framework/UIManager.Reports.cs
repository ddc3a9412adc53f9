namespace Veloria.Client;

partial class UIManager
{
    /// <summary>Windows whose openings by new players are reported, with the names that the reports give them.</summary>
    public static readonly IReadOnlyDictionary<string, string> OpenUISend = new Dictionary<string, string>
    {
        [UIName.DUNGEON_MAP_UI] = "副本地图", [UIName.DUNGEON_INFO_UI] = "副本说明", [UIName.PVP_UI] = "竞技场", [UIName.SET_ROLE_READY_UI] = "战斗准备",
        [UIName.FIGHT_RESULT_UI] = "战斗结算", [UIName.ROLE_LIST_UI] = "角色列表", [UIName.BAG_UI] = "背包", [UIName.TASK_UI] = "任务",
        [UIName.ACTIVITY_TASK_UI] = "每日任务", [UIName.REWARD_UI] = "抽宝箱", [UIName.ROLE_INFO_UI] = "角色属性", [UIName.SIGN_UI] = "签到",
    };
}
