using static Veloria.Tables.OpenUILevel;

namespace Veloria.Client;

/// <summary>The buttons that lead from an activity to the feature in which its goal is reached.</summary>
public static class ActivityWays
{
    /// <summary>What has to be open for a way.</summary>
    static readonly Dictionary<string, OpenUILevel> gates = new()
    {
        ["GoToPVP"] = PVP, ["GoToTower"] = TOWER, ["GoToGrimhold"] = ORV, ["GoToFriendBoss"] = FRIEND_BOSS, ["GoToGrab"] = JEWEL_GRAB,
        ["GoToDiamondDungeon"] = DIAMOND_DUNGEON,
    };

    public static OpenUILevel? GateOf(string way) => gates.TryGetValue(way, out var feature) ? feature : null;

    public static PressTable<T> WithActivityWays<T>(this PressTable<T> table) where T : UIBase => table
        .OnMade("RechargeBtn", static ui => GoToRecharge(ui))
        .OnWay("GoToDungeon", UIName.DUNGEON_MAP_UI, prepare: DungeonMapUI.PrepareFromHome)
        .OnWay("GoToPVP", UIName.PVP_UI, open: static () => GameClient.Instance.OpenPVPUI(PVPUIOpenState.PVP_OpenRefresh))
        .OnWay("GoToTower", UIName.TOWER_UI)
        .OnWay("GoToGrimhold", UIName.GRIMHOLD_UI)
        .OnWay("GoToFriendBoss", UIName.BOSS_UI)
        .OnWay("GoToGrab", UIName.JEWEL_COMBINE_UI, static () => JewelComponentUI.Prepare(PageTypeOfGrab.GrabJewelPage, needSlideBtn: false))
        .OnMade("GoToActiveText", static ui => GoToFair(ui, sGame_EntranceUI.WallEntry))
        .OnMade("GoToActiveTrip", static ui => GoToFair(ui, sGame_EntranceUI.BoardEntry))
        .OnMade("GoToActiveLottery", static ui => GoToFair(ui, sGame_EntranceUI.DialEntry));

    /// <summary>A way that its gate may close.</summary>
    public static PressTable<T> OnWay<T>(this PressTable<T> table, string way, string window, Action? prepare = null, Action? open = null)
        where T : UIBase => table.OnMade(way, ui => Leave(ui, window, GateOf(way), prepare, open));

    /// <summary>Makes room for a feature's window, which leads back to the one that is left.</summary>
    /// <param name="prepare">Writes into the window before it opens.</param>
    /// <param name="open">For a window that isn't simply opened by name.</param>
    public static void Leave(UIBase from, string window, OpenUILevel? gate = null, Action? prepare = null, Action? open = null)
    {
        if (gate is { } feature && !Gates.PassTo(feature)) return;
        var windows = UIManager.Instance;
        prepare?.Invoke();
        // First, since the next window may show the same shortcuts.
        windows.CloseUI(UIName.SLIDE_BTN_UI);
        from.CloseSelf();
        from.Record(false);
        if (open != null) open();
        else windows.OpenUI(window);
    }

    public static void GoToMarket(UIBase from, MarketType page) => Leave(from, UIName.MARKET_UI, prepare: () => MarketUI.Instance.CurrentPage = page);

    static void GoToFair(UIBase from, int entry) =>
        Leave(from, UIName.sGAME_ENTRANCE_UI, prepare: () => sGame_EntranceUI.Instance.DifferentNum = entry);

    // Until the recharge data has come, a press only requests it; the next press opens the page.
    public static void GoToRecharge(UIBase from)
    {
        if (TcpMessageManage.Instance.mRechargeHome != null) GoToMarket(from, MarketType.Recharge);
        else TcpSendBuf.Instance.VIPRechargeHomeRequest();
    }
}
