using static Veloria.Tables.DailyTaskType;

namespace Veloria.Client;

// From a task to the window in which it is done.
partial class ActivityTaskUI
{
    static readonly Dictionary<DailyTaskType, string> ways = new()
    {
        [DAILY_TASK_DUNGEON] = UIName.DUNGEON_MAP_UI,
        [DAILY_TASK_SDUNGEON] = UIName.DUNGEON_MAP_UI,
        [DAILY_TASK_SYDUNGEON] = UIName.DUNGEON_MAP_UI,
        [DAILY_TASK_MAINDUNGEON] = UIName.DUNGEON_MAP_UI,
        [DAILY_TASK_TOWER] = UIName.TOWER_UI,
        [DAILY_TASK_PVP] = UIName.PVP_UI,
        [DAILY_TASK_PROPSTR] = UIName.ROLE_LIST_UI,
        [DAILY_TASK_EDUCATE] = UIName.ROLE_LIST_UI,
        [DAILY_TASK_PROPREFINE] = UIName.ROLE_LIST_UI,
        [DAILY_TASK_BOX_GOLD] = UIName.MARKET_UI,
        [DAILY_TASK_BOX_DIAMOND] = UIName.MARKET_UI,
        [DAILY_TASK_BUY_ACTITEM] = UIName.MARKET_UI,
        [DAILY_TASK_BUY_VIMITEM] = UIName.MARKET_UI,
        [DAILY_TASK_BOSS_FIGHT] = UIName.BOSS_UI,
        [DAILY_TASK_BOSS_SHARE] = UIName.BOSS_UI,
        [DAILY_TASK_JEWEL_LOOT] = UIName.JEWEL_COMBINE_UI,
        [DAILY_TASK_JEWEL_COMPOSE] = UIName.JEWEL_COMBINE_UI,
        [DAILY_TASK_JEWEL_STR] = UIName.BAG_UI,
        [DAILY_TASK_SEND_VIM] = UIName.FRIENDS_UI,
        [DAILY_TASK_BOOKDUNGEON] = UIName.DIAMOND_DUNGEON_UI,
        [DAILY_TASK_SAVE_MYSTICAL] = UIName.MYSTICAL_UI,
        [DAILY_TASK_START_MYSTICAL] = UIName.MYSTICAL_UI,
        [DAILY_TASK_GRIMHOLD] = UIName.GRIMHOLD_UI,
        [DAILY_TASK_PETDUNGEON_RESET] = UIName.PET_DUNGEONMAP_UI,
        [DAILY_TASK_PETDUNGEON_NUM] = UIName.PET_DUNGEONMAP_UI,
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

    /// <summary>What a task wants used. The market only sells it.</summary>
    static int? SupplyOf(DailyTaskType type) => type switch
    {
        DAILY_TASK_BUY_ACTITEM => Supplies.Soup,
        DAILY_TASK_BUY_VIMITEM => Supplies.Lamp,
        _ => null,
    };

    public void DoAgentBtn(DailyTaskType type)
    {
        var held = SupplyOf(type) is { } supply && Client.GetItemNum(supply) > 0 ? supply : 0;
        var window = held > 0 ? UIName.BAG_UI : ways.GetValueOrDefault(type);
        if (window != null)
        {
            if (TaskGoals.Feature(type) is { } gate && !Gates.PassTo(gate)) return;
            if (window == UIName.MARKET_UI)
                MarketUI.Instance.CurrentPage = type is DAILY_TASK_BOX_GOLD or DAILY_TASK_BOX_DIAMOND ? MarketType.Reward : MarketType.Market;
            if (window == UIName.JEWEL_COMBINE_UI) JewelComponentUI.Prepare(PageTypeOfGrab.GrabJewelPage);
            if (TierOf(type) is { } tier) DungeonMapUI.Instance.SelectTier(tier);
        }
        if (type == DAILY_TASK_JEWEL_STR) (PackUI.Instance.SelPage, PackUI.Instance.PackUIState) = (PageType.Jewel, PackUICloseState.P_CloseOnce);
        if (held > 0) PackUI.Instance.Select(held);
        // First, since the next window may show the same shortcuts.
        TaskTagUI.Instance.Close();
        Record(false);
        if (type == DAILY_TASK_PVP) Client.OpenPVPUI(PVPUIOpenState.PVP_OpenRefresh);
        else if (window != null) UIManager.Instance.OpenUI(window);
    }
}
