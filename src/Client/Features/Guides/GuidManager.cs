using System.Collections;

namespace Veloria.Client;

/// <summary>
/// Walks a new player through the game. The guide point, which the server keeps, names the next guide; its steps go on
/// when what they wait for is reported to <see cref="CheckNextGuid"/>. A guide that must be followed is the main one and
/// there is only one at a time; others run beside it. docs/add-a-lesson.md says how one is added.
/// </summary>
public sealed partial class GuidManager
{
    const string SecondChapter = "Chapter1";

    bool starting, again, waitsForBoss;

    public static GuidManager Instance => Registry.Current.Get<GuidManager>();

    public BranchGuid? MainGuid { get; private set; }

    /// <summary>All that have begun since the last <see cref="ClearAll"/>, over or not.</summary>
    public List<BranchGuid> BranchGuidList { get; } = [];

    /// <summary>The first step of the next guide.</summary>
    public GuidInfo? mCheckGuidInfo { get; private set; }

    /// <summary>From the map the next guide would lead away from the box behind the stage that was just won.</summary>
    public bool WaitsForBox { get; private set; }

    /// <summary>What has the player's attention: the main guide's pointer, or else that of the latest hint. All other hints wait.</summary>
    internal SceneObject? PointerInSight => MainGuid?.mGuidObj is { ActiveInScene: true } main
        ? main : BranchGuidList.FindLast(static branch => branch.mGuidObj is { ActiveInScene: true })?.mGuidObj;

    static GameClient Client => GameClient.Instance;

    /// <summary>Reads from the guide point which guide is next.</summary>
    public void SetCheckGuid() => mCheckGuidInfo = Steps(Client.PlayerInfo.guide_point)?[0];

    static IReadOnlyList<GuidInfo>? Steps(int id) => GuidInfoTable.Instance.getGuidData(id);

    /// <summary>Starts what is due. Behind the friend bosses' window it waits until the player is back at home or on the map.</summary>
    public void CheckGuidStart()
    {
        // A guide would close a boss that the player has just gone to, or the offer to share it after a fight.
        if (BossUI.Opened != null)
        {
            if (!waitsForBoss) World.Current.Scheduler.Start(StartAfterBoss());
            return;
        }
        // Starting a guide can call this method again. The inner call only sets the flag, and the loop below handles each guide point once,
        // since the table could lead back to an earlier one.
        again = true;
        if (starting) return;
        starting = true;
        try
        {
            // A renewed connection closes windows and fills lists anew, also those that a step points into.
            if (MainGuid is { mGuidObj.ActiveInScene: false } lost) Abandon(lost);
            for (var tried = new HashSet<int>(); again;)
            {
                again = false;
                if (MainGuid != null || Client.bSweep) return;
                if (Client.brachGuidId > 0)
                {
                    var branch = Client.brachGuidId;
                    Client.brachGuidId = 0;
                    StartBrachGuid(branch);
                }
                else if (tried.Add(Client.PlayerInfo.guide_point)) StartNext();
            }
        }
        finally { starting = again = false; }
    }

    IEnumerator StartAfterBoss()
    {
        waitsForBoss = true;
        while (Client.mGameState == GameState.GameState_Room && !IsAtHomeOrOnMap) yield return Wait.Frame;
        waitsForBoss = false;
        // The way back from a fight checks again.
        if (Client.mGameState == GameState.GameState_Room) CheckGuidStart();
    }

    // The market may lie over the home screen.
    static bool IsAtHomeOrOnMap => BossUI.Opened == null && MarketUI.Opened == null
        && (UIManager.Instance.isOpenWindow(UIName.MAIN_BTN_UI) || DungeonMapUI.Opened is { IsCelebrating: false });

    void StartNext()
    {
        if (mCheckGuidInfo is not { } next || Client.PlayerInfo.level < next.mNeedLevel || Client.DungeonNowID < next.mNeedDungeon) return;
        if (next.mEX >= 1 && checkEx(next.mEX)) Skip(next.mID);
        else if (CanPayFor(Steps(next.mID)!)) StartGuid();
    }

    /// <summary>Passes over a guide whose lesson the player knows.</summary>
    void Skip(int id)
    {
        if (Steps(id)!.LastOrDefault(static step => step.mSendOver > 0) is not { } last) return;
        SetPoint(last.mSendOver);
        SetCheckGuid();
        if (Client.mGameState == GameState.GameState_Room) CheckGuidStart();
    }

    /// <summary>Starts the guide of the guide point.</summary>
    public void StartGuid() => Start(Client.PlayerInfo.guide_point, movesPoint: true);

    /// <summary>Starts a guide that something in play has asked for.</summary>
    public void StartBrachGuid(int guidId) => Start(guidId, movesPoint: false);

    /// <param name="movesPoint">The guide point moves on at once, unless the guide must be followed.</param>
    void Start(int id, bool movesPoint)
    {
        if (MainGuid != null || Steps(id) is not { } steps) return;
        WaitsForBox = steps is [_, { mGuidFinName: UIName.MAIN_BTN_UI or SecondChapter }, ..]
            && DungeonMapUI.Opened != null && Client.CanClaimBox(Client.SelDungeonID);
        if (WaitsForBox) return;
        if (steps[0].mMust)
        {
            StartMain(steps);
            return;
        }
        // In a fight nobody would see a hint that begins on the map, and it would count as learnt.
        if (Client.mGameState == GameState.GameState_Fight && steps[0].mDefultWindow == UIName.DUNGEON_MAP_UI) return;
        StartBranch(steps);
        if (movesPoint) SetPoint(steps[0].mSendOver);
        SetCheckGuid();
        CheckGuidStart();
    }

    void StartMain(IReadOnlyList<GuidInfo> steps)
    {
        // It would lead home from a fight's result, and the fight would never end. It starts on the way back.
        if (Client.mGameState == GameState.GameState_Fight && !UIManager.Instance.isOpenWindow(steps[0].mDefultWindow)) return;
        // The way home would close the news of the best place unread. That window lets it start.
        if (UIManager.Instance.isOpenWindow(UIName.PVP_REWARD_UI)) return;
        var guid = MainGuid = new(steps, Client.PlayerInfo.guide_point);
        guid.CheckStart();
        guid.RunGuid();
        // A guide that ended at once because it couldn't be shown is forgotten, so that it can start again later.
        if (guid.bOver && MainGuid == guid) MainGuid = null;
    }

    void StartBranch(IReadOnlyList<GuidInfo> steps)
    {
        var guid = new BranchGuid(steps);
        BranchGuidList.Add(guid);
        guid.CheckStart();
        guid.RunGuid();
    }

    internal static void ResetToHome()
    {
        var windows = UIManager.Instance;
        if (Client.mGameState == GameState.GameState_Room) RecordUIManager.ClearAll();
        windows.CloseAllUI();
        MainBtnUI.Existing?.openSmallBtnGroupObj = false;
        DailyChallengeUI.Existing?.ForgetPage();
        windows.OpenUI(UIName.MAIN_UI);
        windows.OpenUI(UIName.MAIN_BTN_UI);
        MainBtnUI.Existing?.RestRightBtnGroup();
    }

    /// <summary>Ends a guide whose step leads nowhere. If its point hasn't moved, it starts anew at the next occasion.</summary>
    internal void Abandon(BranchGuid guid)
    {
        guid.GuidOver();
        if (MainGuid != guid) return;
        MainGuid = null;
        SetCheckGuid();
    }

    public static void SetPoint(int point)
    {
        Client.PlayerInfo.guide_point = point;
        TcpSendBuf.Instance.SendPlayerGuide();
    }

    /// <summary>Hears of everything that happens on screen, at the moment when it happens.</summary>
    public void CheckNextGuid(GuidFinType checkType, string checkName)
    {
        // A copy: a step may open windows, which report in their turn and may start further guides.
        foreach (var branch in BranchGuidList.ToArray())
            if (branch.WaitsFor(checkType, checkName)) branch.RunGuid();
        if (MainGuid is not { } main || !main.WaitsFor(checkType, checkName)) return;
        var point = main.mRunGuidID;
        main.sendOver();
        main.RunGuid();
        if (!main.bOver || MainGuid != main) return;
        MainGuid = null;
        SetCheckGuid();
        // One that broke off would lead the player in a circle. It starts anew at the next occasion.
        if (Client.PlayerInfo.guide_point != point) CheckGuidStart();
    }

    /// <summary>The lesson on the auto switch ends with its fight, learnt or not: its pointer would still hang on the switch in the next.</summary>
    public void EndAutoLesson()
    {
        foreach (var branch in BranchGuidList)
            if (branch.WaitsFor(GuidFinType.GuidFin_BtnPressOver, "auto")) branch.GuidOver();
    }

    /// <summary>Ends all guides at once.</summary>
    public void ClearAll()
    {
        foreach (var branch in BranchGuidList) branch.GuidOver();
        BranchGuidList.Clear();
        MainGuid?.GuidOver();
        MainGuid = null;
    }
}
