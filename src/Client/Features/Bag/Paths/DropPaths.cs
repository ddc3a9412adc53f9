namespace Veloria.Client;

/// <summary>What all lists of the places where an item can be had have in common.</summary>
static class DropPaths
{
    public const int NormalTier = 1, EliteTier = 5, MasterTier = 6, Stars = 3;
    const int None = -1, NoSource = 1567;

    static GameClient Client => GameClient.Instance;

    /// <summary>Lists the windows first, then the dungeons.</summary>
    /// <param name="thing">The item or jewel that is looked for.</param>
    /// <param name="note">Says so when there is nothing to list.</param>
    /// <returns>Whether there is a row.</returns>
    public static bool Show(UIGrid grid, ItemDropRoadUI template, UIBase window, UILabel note, int thing, IEnumerable<int> ways, IEnumerable<int> dungeons)
    {
        List<(int Id, bool IsDungeon)> paths =
            [.. ways.Where(static id => id != None).Select(static id => (id, false)), .. dungeons.Select(static id => (id, true))];
        grid.Fill(template.Owner, paths, (cell, path) =>
        {
            var row = cell.Get<ItemDropRoadUI>()!;
            row.parentUI = window;
            row.Thing = thing;
            if (path.IsDungeon) row.InitDungeon(path.Id);
            else row.InitOther(path.Id);
        }, static path => (path.IsDungeon ? "itemDropDungeon" : "itemDropWay") + Digits(path.Id));
        note.text = paths.Count == 0 ? Dialogs.Text(NoSource) : "";
        return paths.Count > 0;
    }

    /// <summary>The dungeons that drop an item, in the order of the table.</summary>
    public static IEnumerable<int> DungeonsOf(ItemInfo item) =>
        item.mItemDropDungID.Where(static id => DungeonInfoTable.Instance.getDungeonInfo(id) != null);

    public static IEnumerable<int> ReachedFirst(ItemInfo item) => DungeonsOf(item).OrderBy(static id => !Client.DungeonData.ContainsKey(id));

    /// <param name="frontier">How far the player has come in the dungeon's tier.</param>
    public static bool IsReached(int dungeon, int frontier) => frontier >= dungeon || Client.StarsOf(dungeon) > 0;

    /// <summary>What a press on the way to a locked dungeon says: which level opens it, or that fights have to be won first.</summary>
    public static void ShowLocked(int dungeon)
    {
        if (DungeonInfoTable.Instance.getDungeonInfo(dungeon)?.mMinLevel is { } level && Client.PlayerInfo.level < level)
            Dialogs.Tip(Texts.OpensAtLevel, ("_Level", level));
        else Dialogs.Tip(ItemTexts.StillLocked);
    }

    /// <summary>The first word of a dungeon's title.</summary>
    public static string NumberOf(DungeonInfo dungeon) => dungeon.mDungeonTitle.Split(' ')[0];

    public static bool IsEliteDungeonOpen(int dungeon) => Gates.IsOpen(OpenUILevel.ORV) && EliteProgress.CheckDungeonIsOpen(dungeon);

    public static int StarsOf(int dungeon) =>
        EliteChapters.DetailOfDungeon(dungeon) != null ? EliteProgress.GetDungeonStarNum(dungeon) : Client.StarsOf(dungeon);

    /// <summary>Opens the campaign map, or a Grim Castle's, at a dungeon.</summary>
    public static void OpenMap(int dungeon, int tier)
    {
        if (EliteChapters.DetailOfDungeon(dungeon) != null)
        {
            GrimholdDungeonUI.Instance.SearchAndSetIndexDungeon(dungeon);
            UIManager.Instance.OpenUI(UIName.GRIMHOLD_DUNGEON_UI);
            return;
        }
        DungeonMapUI.Instance.SelectTier((DungeonMapUI.MapType)tier);
        DungeonMapUI.Instance.NeedSlideUI = DungeonMapUI.Instance.IsPass = false;
        Client.ItemDropDunID = dungeon;
        UIManager.Instance.OpenUI(UIName.DUNGEON_MAP_UI);
    }
}
