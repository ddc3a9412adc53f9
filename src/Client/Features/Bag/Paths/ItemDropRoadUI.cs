namespace Veloria.Client;

/// <summary>One place where an item can be had, with the button that leads there. The part Kit/Bag/Path holds one.</summary>
public sealed class ItemDropRoadUI : Component
{
    public enum DungeonType { NorMalDungeon, GrimholdDungeon }

    const int Go = 218, JoinGuildFirst = 1054, TooEarly = 1566;
    const int Campaign = 1575, Elite = 1576, Master = 1577, DropsThis = 1578, EliteChapters = 1596;
    const int GuildShopPath = 6, EliteChapterType = 8;

    static readonly string[] featureWindows =
    [
        UIName.PLAYER_GUIDE_INFO_UI, UIName.ROLE_INFO_UI, UIName.BAG_UI, UIName.EQUIP_INTENSIFY_UI, UIName.PET_UI, UIName.JEWEL_UI,
        UIName.ROLE_AWAKE_UI, UIName.FASHION_UI, UIName.FASHION_MAP_UI, UIName.AID_UI,
    ];

    [FromLayout] UILabel title = null!, nameLabel = null!, goToLabel = null!, surplusNumlabel = null!;
    [FromLayout] UISprite lockSpr = null!, roadSpr = null!;
    [FromLayout] SceneObject dungeonGo = null!, otherGo = null!;
    [FromLayout] SetStar stars = null!;

    /// <summary>The window that holds the row.</summary>
    [Fresh] public UIBase? parentUI;

    /// <summary>The item or jewel that is looked for. A shop shows it at once.</summary>
    [Fresh] public int Thing;
    ItemDropInfo? itemDropInfo;
    bool isDungeonDrop, isDungeonOpen;
    int dungeonDropId, mapType;

    static readonly PressTable<ItemDropRoadUI> releases = new PressTable<ItemDropRoadUI>().On("GoBtnObj", static row => row.PressGo());

    static GameClient Client => GameClient.Instance;

    public void OnGetPressMessageOver(SceneObject pressed) => releases.Run(this, pressed);

    /// <param name="type">A row of the drop-path table.</param>
    public void InitOther(int type)
    {
        Begin(dungeon: false);
        itemDropInfo = ItemDropTable.Instance.GetItemDropInfo(type);
        if (itemDropInfo is not { } path) return;
        title.text = path.mName;
        nameLabel.text = path.mDes;
        surplusNumlabel.text = "";
        roadSpr.spriteName = path.mIcon;
        lockSpr.Owner.Active = ObstacleTo(path) != 0;
    }

    public void InitDungeon(int dropDunID)
    {
        Begin(dungeon: true);
        dungeonDropId = dropDunID;
        isDungeonOpen = IsDungeonOpen(dropDunID);
        if (DungeonInfoTable.Instance.getDungeonInfo(dropDunID) is not { } dungeon) return;
        SetDunNameLab(dungeon);
        mapType = GetDunType(dropDunID);
        lockSpr.Owner.Active = !isDungeonOpen;
        stars.SetEquipStrongStar(DropPaths.StarsOf(dropDunID), DropPaths.Stars);
    }

    void Begin(bool dungeon)
    {
        isDungeonDrop = dungeon;
        dungeonGo.Active = dungeon;
        otherGo.Active = !dungeon;
        goToLabel.text = Dialogs.Text(Go);
    }

    void SetDunNameLab(DungeonInfo dungeon)
    {
        title.text = Dialogs.Text((int)dungeon.mDungeonType == EliteChapterType ? EliteChapters
            : GetDunType(dungeon.mID) switch { DropPaths.EliteTier => Elite, DropPaths.MasterTier => Master, _ => Campaign });
        nameLabel.text = $"{DropPaths.NumberOf(dungeon)} {dungeon.mDungeonTitle2} {Dialogs.Text(DropsThis)}";
        surplusNumlabel.text = $"({Client.DungeonData.GetValueOrDefault(dungeon.mID)?.num ?? dungeon.mEnterCount}/{dungeon.mEnterCount})";
    }

    /// <summary>The text that says why a press wouldn't lead there yet; 0 if it would.</summary>
    static int ObstacleTo(ItemDropInfo path) =>
        Client.PlayerInfo.level < path.mOpenLevel ? TooEarly
        : path is { mUIName: UIName.SHOP_UI, mID: GuildShopPath } && Client.PlayerInfo.guild == "" ? JoinGuildFirst
        : path.mUIName == UIName.sGAME_ENTRANCE_UI && !Client.IsSGIconShow ? Texts.NotOpen : 0;

    static bool IsDungeonOpen(int id) =>
        (int?)DungeonInfoTable.Instance.getDungeonInfo(id)?.mDungeonType == EliteChapterType ? DropPaths.IsEliteDungeonOpen(id) : GetDunType(id) switch
        {
            DropPaths.NormalTier => isDunOpen(id),
            DropPaths.EliteTier => isDunJYOpen(id),
            DropPaths.MasterTier => isDunSYOpen(id),
            _ => false,
        };

    public static int GetDunType(int id) => id / 10000;

    static bool isDunOpen(int id) => DropPaths.IsReached(id, Client.DungeonNowID);

    static bool isDunJYOpen(int id) => Gates.IsOpen(OpenUILevel.JY_DUNGEON) && DropPaths.IsReached(id, Client.DungeonJYNowID);

    static bool isDunSYOpen(int id) => Gates.IsOpen(OpenUILevel.SY_DUNGEON) && DropPaths.IsReached(id, Client.DungeonSYNowID);

    void PressGo()
    {
        if (RoleInfoUI.Opened is { CurrentPage: TagPage.Practice } hero)
        {
            hero.ItemDropRaadUI = this;
            hero.LeavePracticeTag(LeavePracticeType.ItemDrop);
        }
        else GoToDropTarget();
    }

    public void GoToDropTarget()
    {
        if (isDungeonDrop) GoToDungeon();
        else if (itemDropInfo is { } path) GoToWindow(path);
    }

    void GoToDungeon()
    {
        if (!isDungeonOpen)
        {
            SweepGuid.Instance.GuidOver();
            DropPaths.ShowLocked(dungeonDropId);
            return;
        }
        DropPaths.OpenMap(dungeonDropId, mapType);
        LeaveParent();
    }

    void GoToWindow(ItemDropInfo path)
    {
        if (ObstacleTo(path) is not 0 and var obstacle) Dialogs.Tip(obstacle, ("_Level", path.mOpenLevel));
        else if (path.mUIName != "")
        {
            Prepare(path);
            LeaveParent();
            UIManager.Instance.OpenUI(path.mUIName);
        }
    }

    void Prepare(ItemDropInfo path)
    {
        switch (path.mUIName)
        {
            case UIName.ACTIVE_UI: ActiveUI3.Instance.PrepareHub(normal: true); break;
            case UIName.JEWEL_COMBINE_UI: JewelComponentUI.Prepare((PageTypeOfGrab)path.mShopId); break;
            case UIName.DAILY_CHALLENGE_UI: DailyChallengeUI.Instance.currentState = DailyChallengeUI.DailyPage; break;
            case UIName.sGAME_ENTRANCE_UI: sGame_EntranceUI.Instance.DifferentNum = sGame_EntranceUI.BoardEntry; break;
            case UIName.MARKET_UI: (MarketUI.Instance.CurrentPage, MarketUI.Instance.SoughtWare) = (MarketType.Market, Thing); break;
            case UIName.SHOP_UI: (ShopUI.Instance.ShopType, ShopUI.Instance.SoughtWare) = ((ShopType)path.mShopId, Thing); break;
        }
    }

    void LeaveParent()
    {
        var stack = UIManager.Instance.RecordUIList;
        var before = stack.LastOrDefault();
        // First, since some windows forget what they show when they close.
        parentUI?.Record(false);
        CloseOtherUI();
        // A shop shows sources too, and would stay over the place that they lead to.
        ShopUI.Opened?.CloseSelf();
        parentUI?.CloseSelf();
        // The challenge hub opens the home screen's buttons when it closes. The window to which the player returns may have to hide them.
        if (stack.LastOrDefault() is { } entry && entry != before && MainBtnUI.Opened == null) entry.isNeedCloseMainBtnUI = true;
    }

    public static void CloseOtherUI()
    {
        foreach (var window in featureWindows) UIManager.Instance.CloseUI(window);
    }
}
