using System.Numerics;

namespace Veloria.Client;

/// <summary>The campaign map: sixteen chapters in three tiers, with a point for each stage.</summary>
public sealed partial class DungeonMapUI : UIBase<DungeonMapUI>
{
    /// <summary>The values are the first digits of the tiers' stage and chapter ids.</summary>
    public enum MapType { PT = 1, JY = 5, SY = 6 }

    const int PlayerBarDepth = -1300, ShortcutDepth = -1500;
    const int TwinFirst = 153;

    /// <summary>Where a layer stands to have a chapter in the middle.</summary>
    static readonly Vector3[] ChapterPos =
    [
        new(315, -570, 0), new(425, -96, 0), new(-479, 70, 0), new(398, 542, 0), new(-414, 620, 0), new(-538, -640, 0),
        new(-1550, -597, 0), new(-2480, -397, 0), new(-1554, 20, 0), new(-1612, 654, 0), new(-2495, 170, 0), new(-3641, -663, 0),
        new(-4550, -610, 0), new(-3590, 22, 0), new(-4546, 308, 0), new(-3627, 704, 0),
    ];

    [FromLayout] SceneObject PTMapObj = null!, JYMapObj = null!, SYMapObj = null!;
    [FromLayout] MobUIClickButton mPTButton = null!, mJYButton = null!, mSYButton = null!;
    [FromLayout] SceneObject SelDunTypeBtnSprObj = null!;
    public ChapterLands Lands = null!;
    [FromLayout] UITexture sea = null!;

    /// <summary>The light on land and sea, by tier.</summary>
    [FromLayout] Color[] tierLights = [];

    [Fresh] public MapType mMaptype = MapType.PT;

    /// <summary>The index of the chapter that is shown, and of the one that holds the marker.</summary>
    [Fresh] public int ChapterNum;
    int NowChapterNum;

    /// <summary>The shown tier is laid out anew at the next <see cref="ShowStarOver"/>.</summary>
    [Fresh] public bool NeedReset = true;

    [Fresh] public bool NeedSlideUI;

    /// <summary>The chapter to which the way back leads at the next opening.</summary>
    int? chapterLeft;

    MapTier[] tiers = [];

    /// <summary>The guides have still to hear that the opening is over.</summary>
    bool bOpen;

    static readonly PressTable<DungeonMapUI> presses = new PressTable<DungeonMapUI>()
        .On("BtnLeft", static ui => ui.ChapterChange(false))
        .On("BtnRight", static ui => ui.ChapterChange(true));

    static readonly PressTable<DungeonMapUI> releases = new PressTable<DungeonMapUI>()
        .On("CloseUI", static ui => ui.Leave())
        .On("PTButton", static ui => ui.SwitchTier(MapType.PT))
        .On("JYButton", static ui => ui.SwitchTier(MapType.JY))
        .On("SyButton", static ui => ui.SwitchTier(MapType.SY))
        .On("leftChapter", static ui => ui.FollowPrompt(ui.leftChapterNum))
        .On("rightChapter", static ui => ui.FollowPrompt(ui.rightChapterNum))
        .On("tobinPopo", static _ => Dialogs.Tip(TobinTip))
        .On("mirelPopo", static _ => Dialogs.Tip(MirelTip))
        .On("mirel", static _ => AskMirel())
        .On("tobin", static _ => DungeonStarRewardUI.OpenForCampaign())
        .On("starReward", static _ => DungeonStarRewardUI.OpenForCampaign())
        .OnPrefix("Dungeon_", static (ui, id) => ui.PressDungeon(id))
        .OnPrefix("DungeonBox", static (_, id) => PressBox(id));

    public static IReadOnlyList<Vector3> getChapterPos => ChapterPos;

    MapTier Tier => TierOf(mMaptype);

    /// <summary>How many chapters of the normal tier are won.</summary>
    int CompletedChapters => TierOf(MapType.PT).CompletedChapters;

    public override void OnGetChildrenMessage(SceneObject pressed) => presses.Run(pressed);

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public int GetDungeonChapterId() => Tier.ChapterId(ChapterNum);

    public override void InitUI()
    {
        base.InitUI();
        tiers =
        [
            new(MapType.PT, PTMapObj, mPTButton, PTBtnRedPoint),
            new(MapType.JY, JYMapObj, mJYButton, JYBtnRedPoint),
            new(MapType.SY, SYMapObj, mSYButton, SYBtnRedPoint),
        ];
        CreateDungeonBoxPoint();
        ResetMap();
        RestShows();
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        foreach (var tier in tiers) tier.RedPoint.Enabled = false;
        CheckChapterRed(MapType.PT);
        OpenJYBtn();
        OpenSYBtn();
        SetInfo();
        SetDungeonBoxStatus();
        bOpen = true;
        NeedReset |= Client.ItemDropDunID > 0;
        if (Client.StoryID == 0) PlayOpenShow();
        if (!NeedSlideUI) return;
        UIManager.Instance.OpenUI(UIName.SLIDE_BTN_UI);
        SlideBtnUI.Instance.SourcUIOBJ = this;
        SlideBtnUI.Instance.SetZindex(ShortcutDepth);
        DungeonInfoUI.Instance.parentUI = this;
    }

    public override void CloseWindow()
    {
        StopShows();
        showrewardpanels.Clear();
        ShowStarID = 0;
        if (isOpen) UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        base.CloseWindow();
    }

    public override void Record(bool childState) => RecordSelf(childState ? DungeonInfoUI.Instance : null, NeedSlideUI);

    public override Action Remember()
    {
        var (tier, chapter, slide, target) = (mMaptype, ChapterNum, NeedSlideUI, Client.ItemDropDunID);
        return () =>
        {
            SelectTier(tier);
            (chapterLeft, NeedSlideUI, Client.ItemDropDunID) = (chapter, slide, target);
        };
    }

    /// <summary>The next opening shows how far the player has come, with the shortcut bar.</summary>
    public static void PrepareFromHome() => Instance.NeedReset = Instance.NeedSlideUI = true;

    /// <summary>Chooses the tier of the next opening.</summary>
    public void SelectTier(MapType type)
    {
        if (type == mMaptype) return;
        // What was to be celebrated lies in the other tier.
        (mMaptype, NeedReset, IsPass) = (type, true, false);
    }

    /// <summary>As for a player who has seen nothing of it.</summary>
    public void ResetMap()
    {
        mMaptype = MapType.PT;
        ChapterNum = 0;
        NeedReset = true;
        IsPass = false;
        ShowStarID = 0;
        foreach (var tier in tiers) tier.Layer.Position = ChapterPos[0];
    }

    public bool Shows(int dungeon) => Tier.Holds(dungeon);

    MapTier TierOf(MapType type) => tiers[type switch { MapType.JY => 1, MapType.SY => 2, _ => 0 }];

    void SetInfo()
    {
        foreach (var tier in tiers) tier.Layer.Active = tier == Tier;
        sea.color = tierLights[Array.IndexOf(tiers, Tier)];
        Lands.Tint(sea.color);
        Lands.Follow(Tier.Layer.Position);
        // A lantern that was just won is lit by its celebration, unless a story comes first and tells of it.
        Lands.Light(IsPass && mMaptype == MapType.PT && Client.StoryID == 0 ? CompletedChapters - 1 : CompletedChapters);
        SelDunTypeBtnSprObj.Position = Tier.Tab.Position;
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, PlayerBarDepth);
        FightRender.Instance.FightType = eFightType.FightType_PVE;
    }

    void SwitchTier(MapType type)
    {
        if (type == mMaptype) return;
        // All tiers show the same lands, so the new tier's layer starts at the position of the old one and slides from there.
        TierOf(type).Layer.Position = Tier.Layer.Position;
        SelectTier(type);
        SetInfo();
        ShowStarOver();
    }

    void Leave()
    {
        Client.ForgetDropStage();
        var hasWayBack = UIManager.Instance.RecordUIList.Exists(entry => entry.uiBase != this);
        CloseAndBack();
        if (!hasWayBack) UIManager.Instance.OpenUI(UIName.MAIN_BTN_UI);
        // Whoever leaves the box closed gets the lesson at home.
        if (MainBtnUI.Opened != null && GuidManager.Instance.WaitsForBox) GuidManager.Instance.CheckGuidStart();
    }

    void PressDungeon(int id)
    {
        if (MapTier.ChapterIndex(id) != ChapterNum) return;
        if (id != Client.ItemDropDunID) Client.ItemDropDunID = 0;
        if (DungeonInfoTable.Instance.getDungeonInfo(id) is not { } dungeon) return;
        if (Client.PlayerInfo.level < dungeon.mMinLevel) Dialogs.Tip(Texts.OpensAtLevel, ("_Level", dungeon.mMinLevel));
        else if (id > Tier.Progress) StageLocks.ShowTip();
        else if (Tier.WaitsForTwin(id)) Dialogs.Tip(TwinFirst);
        else EnterDungeon(dungeon);
    }

    void EnterDungeon(DungeonInfo dungeon)
    {
        Client.RecordOf(dungeon);
        Client.mReadyType = ReadyType.Ready_PVE;
        (DungeonInfoUI.Instance.mSelDungeon, DungeonInfoUI.Instance.parentUI) = (dungeon, this);
        UIManager.Instance.OpenUI(UIName.DUNGEON_INFO_UI);
    }
}
