using static Veloria.Tables.OpenUILevel;

namespace Veloria.Client;

/// <summary>The hub of all challenges: a board of ten ways and the trials, and as its second page the daily dungeons.</summary>
public sealed partial class DailyChallengeUI : ChallengeHub<DailyChallengeUI>
{
    public const int SelectPage = 0, DailyPage = 1;
    const int BarDepth = -650, SlideDepth = -700, HiddenBarDepth = -1800, HomeBarDepth = -100;
    const int HubTitle = 26002, DailyTitle = 26003;

    static readonly Color OpenName = new(254 / 255f, 1, 161 / 255f), OpenNameFoot = new(1, 164 / 255f, 0), Grey = new(0.5f, 0.5f, 0.5f);

    /// <summary>By lock index.</summary>
    static readonly OpenUILevel[] gates =
        [PVP, JEWEL_GRAB, TOWER, DAILY_CHALLENGE, DIAMOND_DUNGEON, MYSTICAL, FRIEND_BOSS, ORV, COMBAT_OF_SERVER, PET_DUNGEON];

    /// <summary>Picture, lock and name of each entry, by lock index.</summary>
    [FromLayout] UISprite[] entryPictures = [];
    public SceneObject[] Lock = [];
    [FromLayout] UILabel[] DungeonName = [];

    /// <summary>The line below an entry's name: what it is about, or while it is locked the level that opens it.</summary>
    [FromLayout] UILabel[] hints = [], openings = [];

    /// <summary>On the ways to the trials, by kind.</summary>
    public SceneObject[] trialLocks = [];

    /// <summary>The dots that <see cref="RedPointManager"/> switches.</summary>
    public UISprite dailyRedPoint = null!, towerRedPoint = null!, magicBookRedpoint = null!, jewelRedPoint = null!, mysticalRedPoint = null!,
        bossRedPoint = null!, pvpRedPoint = null!, grimholdRedPoint = null!, cosRedPoint = null!, petRedPoint = null!;

    [FromLayout] SceneObject selectTypeObj = null!, dailyDungeonObj = null!, petOpenObj = null!, spanOpenObj = null!;
    [FromLayout] UIDraggablePanel homeDragPanel = null!;
    [FromLayout] UILabel pageTitle = null!;

    [Fresh] public int currentState;

    static readonly PressTable<DailyChallengeUI> releases = new PressTable<DailyChallengeUI>()
        .On("CloseUI", static ui => ui.StepBack())
        .On("pvpBtn", static ui => ui.EnterArena())
        .On("jewelGrabBtn", static ui => ui.EnterJewelGrab())
        .On("mysticalBtn", static ui => ui.DelayEnterMysticalUI())
        .On("friendBossBtn", static ui => ui.Enter(FRIEND_BOSS, UIName.BOSS_UI))
        .On("dailyBtn", static ui => ui.EnterDailyPage())
        .On("towerBtn", static ui => ui.Enter(TOWER, UIName.TOWER_UI))
        .On("bookBtn", static ui => ui.Enter(DIAMOND_DUNGEON, UIName.DIAMOND_DUNGEON_UI))
        .On("grimholdBtn", static ui => ui.Enter(ORV, UIName.GRIMHOLD_UI))
        .On("cosBtn", static ui => ui.Enter(COMBAT_OF_SERVER, UIName.COS_HOME_UI))
        .On("petDunBtn", static ui => ui.Enter(PET_DUNGEON, UIName.PET_DUNGEONMAP_UI))
        .OnPrefix("trialBtn", static (_, kind) => EnterTrial(kind));

    public override void OnGetPressMessageOver(SceneObject pressed) => _ = releases.Run(pressed) || dailyReleases.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        ResetDailyChallengeUIInterface();
    }

    /// <summary>Locks all entries and forgets the player.</summary>
    public void ResetDailyChallengeUIInterface()
    {
        for (var entry = 0; entry < gates.Length; entry++) ShowEntry(entry, open: false);
        currentState = SelectPage;
        dailyDunHome = null;
        ChallengeDetails.Active = false;
        SetChanllengeGrid();
    }

    /// <summary>The next opening shows the entries, also after a daily fight.</summary>
    public void ForgetPage() => currentState = SelectPage;

    public override void OpenWindow()
    {
        base.OpenWindow();
        IsShowLock();
        if (Gates.IsOpen(DAILY_CHALLENGE)) DailyDunHomeRequest();
        buyNumObj.Active = ChallengeDetails.Active = false;
        ShowPage(currentState);
        SlideBtnUI.OpenFor(this, SlideDepth);
        if (!ComesBack) homeDragPanel.ResetPosition();
        ReportOpened();
        ChallengeDots.CheckAll();
        petOpenObj.Active = GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_PetOpen) != -1;
        spanOpenObj.Active = GlobalValueTable.Instance.GetGlobalValue(GlobalValueType.Global_SpanOpen) != -1;
    }

    public override void Record(bool childState) => RecordSelf(childState ? DungeonInfoUI.Instance : null);

    public override Action Remember()
    {
        var page = currentState;
        return () => currentState = page;
    }

    protected override void FixedStep() => Client.FollowContest();

    void IsShowLock()
    {
        for (var entry = 0; entry < gates.Length; entry++)
        {
            if (Gates.IsOpen(gates[entry])) ShowEntry(entry, open: true);
            else openings[entry].text = Dialogs.Text(Texts.OpensAtLevelLine, ("_Level", Client.OpenLevel(gates[entry])));
        }
        for (var kind = 0; kind < trialLocks.Length; kind++) trialLocks[kind].Active = Client.PlayerInfo.level < Trials.OpeningLevel(kind);
    }

    void ShowEntry(int entry, bool open)
    {
        entryPictures[entry].color = open ? Color.White : Obstacles.LockedIcon;
        Lock[entry].Active = openings[entry].Owner.Active = !open;
        hints[entry].Owner.Active = open;
        ColourName(DungeonName[entry], open);
    }

    public static void ColourName(UILabel name, bool open) => (name.color, name.color1) = open ? (OpenName, OpenNameFoot) : (Color.White, Grey);

    void ShowPage(int page)
    {
        currentState = page;
        var daily = page == DailyPage;
        selectTypeObj.Active = !daily;
        dailyDungeonObj.Active = daily;
        pageTitle.text = Dialogs.Text(daily ? DailyTitle : HubTitle);
        Client.IsShowPlayerInfoUI(daily, PlayerType.P_MoyDiTi, daily ? BarDepth : HiddenBarDepth);
    }

    void StepBack()
    {
        if (currentState == DailyPage) ShowPage(SelectPage);
        else CloseUI();
    }

    void CloseUI()
    {
        CloseSelf();
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, HomeBarDepth);
        UIManager.Instance.OpenUI(UIName.MAIN_BTN_UI);
        RecordUIManager.OpenRecord(Name);
    }

    /// <summary>Gives way to a window that leads back here.</summary>
    public void MakeRoom()
    {
        Record(false);
        CloseSelf();
    }

    void Enter(OpenUILevel feature, string window)
    {
        if (!Gates.Pass(feature)) return;
        UIManager.Instance.OpenUI(window);
        MakeRoom();
    }

    void EnterArena()
    {
        if (!Gates.PassTo(PVP)) return;
        Client.OpenPVPUI(PVPUIOpenState.PVP_OpenRefresh);
        MakeRoom();
    }

    void EnterJewelGrab()
    {
        if (Gates.IsOpen(JEWEL_GRAB)) JewelComponentUI.Prepare(PageTypeOfGrab.GrabJewelPage, needSlideBtn: true);
        Enter(JEWEL_GRAB, UIName.JEWEL_COMBINE_UI);
    }

    static void EnterTrial(int kind)
    {
        var level = Trials.OpeningLevel(kind);
        if (Client.PlayerInfo.level < level) Dialogs.Tip(Texts.OpensAtLevel, ("_Level", level));
        else Client.CheckSFightType((SFightType)kind);
    }

    void EnterDailyPage()
    {
        if (!Gates.Pass(DAILY_CHALLENGE)) return;
        ShowPage(DailyPage);
        SetChanllengeGrid();
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "DailyOpen");
    }
}
