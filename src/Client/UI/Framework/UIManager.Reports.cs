namespace Veloria.Client;

partial class UIManager
{
    /// <summary>Windows whose openings by new players are reported, with the names that the reports give them.</summary>
    public static readonly IReadOnlyDictionary<string, string> OpenUISend = new Dictionary<string, string>
    {
        ["DungeonMapUI"] = "副本地图", ["DungeonInfoUI"] = "副本说明", ["PVPUI"] = "竞技场", ["SetRoleReadyUI"] = "战斗准备",
        ["FightResultUI"] = "战斗结算", ["RoleListUI"] = "角色列表", ["PackUI"] = "背包", ["TaskUI"] = "任务",
        ["ActivityTaskUI"] = "每日任务", ["RewardUI"] = "抽宝箱", ["RoleInfoUI"] = "角色属性", ["SignUI"] = "签到",
    };
}
