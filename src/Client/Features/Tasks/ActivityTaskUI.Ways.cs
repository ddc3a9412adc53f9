using static Veloria.Tables.DailyTaskType;
using static Veloria.Tables.OpenUILevel;

namespace Veloria.Client;

// From a task to the window in which it is done.
partial class ActivityTaskUI
{
    static readonly Dictionary<DailyTaskType, (string Window, OpenUILevel? Gate)> ways = new()
    {
        [DAILY_TASK_DUNGEON] = ("DungeonMapUI", null),
        [DAILY_TASK_SDUNGEON] = ("DungeonMapUI", JY_DUNGEON),
        [DAILY_TASK_SYDUNGEON] = ("DungeonMapUI", SY_DUNGEON),
        [DAILY_TASK_MAINDUNGEON] = ("DungeonMapUI", null),
        [DAILY_TASK_TOWER] = ("TowerUI", TOWER),
        [DAILY_TASK_PVP] = ("PVPUI", PVP),
        [DAILY_TASK_PROPSTR] = ("RoleListUI", null),
        [DAILY_TASK_EDUCATE] = ("RoleListUI", ROLE_FOSTER),
        [DAILY_TASK_PROPREFINE] = ("RoleListUI", EQUIP_REFINE),
        [DAILY_TASK_BOX_GOLD] = ("MarketUI", null),
        [DAILY_TASK_BOX_DIAMOND] = ("MarketUI", null),
        [DAILY_TASK_BUY_ACTITEM] = ("MarketUI", null),
        [DAILY_TASK_BUY_VIMITEM] = ("MarketUI", null),
        [DAILY_TASK_BOSS_FIGHT] = ("BossUI", FRIEND_BOSS),
        [DAILY_TASK_BOSS_SHARE] = ("BossUI", FRIEND_BOSS),
        [DAILY_TASK_JEWEL_LOOT] = ("JewelComponentUI", JEWEL_GRAB),
        [DAILY_TASK_JEWEL_COMPOSE] = ("JewelComponentUI", JEWEL_GRAB),
        [DAILY_TASK_JEWEL_STR] = ("PackUI", JEWEL),
        [DAILY_TASK_SEND_VIM] = ("FriendsUI", null),
        [DAILY_TASK_BOOKDUNGEON] = ("DiamondDungeonUI", DIAMOND_DUNGEON),
        [DAILY_TASK_SAVE_MYSTICAL] = ("MysticalUI", MYSTICAL),
        [DAILY_TASK_START_MYSTICAL] = ("MysticalUI", MYSTICAL),
        [DAILY_TASK_GRIMHOLD] = ("GrimholdUI", ORV),
        [DAILY_TASK_PETDUNGEON_RESET] = ("PetDungeonMapUI", PET_DUNGEON),
        [DAILY_TASK_PETDUNGEON_NUM] = ("PetDungeonMapUI", PET_DUNGEON),
    };

    void GoTo(int tid)
    {
        if (ActivityTaskInfoTable.Instance.getTaskInfoData(tid) is { } row) DoAgentBtn(row.mType);
    }

    static DungeonMapUI.MapType? TierOf(DailyTaskType type) => type switch
    {
        DAILY_TASK_DUNGEON => DungeonMapUI.MapType.PT,
        DAILY_TASK_SDUNGEON => DungeonMapUI.MapType.JY,
        DAILY_TASK_SYDUNGEON => DungeonMapUI.MapType.SY,
        _ => null,
    };

    public void DoAgentBtn(DailyTaskType type)
    {
        var known = ways.TryGetValue(type, out var way);
        if (known)
        {
            if (way.Gate is { } gate && !Gates.PassTo(gate)) return;
            if (way.Window == UIName.MARKET_UI)
                MarketUI.Instance.CurrentPage = type is DAILY_TASK_BOX_GOLD or DAILY_TASK_BOX_DIAMOND ? MarketType.Reward : MarketType.Market;
            if (way.Window == UIName.JEWEL_COMBINE_UI) JewelComponentUI.Prepare(PageTypeOfGrab.GrabJewelPage);
            if (TierOf(type) is { } tier) DungeonMapUI.Instance.SelectTier(tier);
        }
        if (type == DAILY_TASK_JEWEL_STR) (PackUI.Instance.SelPage, PackUI.Instance.PackUIState) = (PageType.Jewel, PackUICloseState.P_CloseOnce);
        // First, since the next window may show the same shortcuts.
        TaskTagUI.Instance.Close();
        Record(false);
        needReset = false;
        if (type == DAILY_TASK_PVP) GameClient.Instance.OpenPVPUI(PVPUIOpenState.PVP_OpenRefresh);
        else if (known) UIManager.Instance.OpenUI(way.Window);
    }
}
