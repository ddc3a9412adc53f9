using static Veloria.Client.EliteProgress;

namespace Veloria.Client;

/// <summary>One Grim Castle: its map with an icon for each dungeon, its stars, and the panel before a fight.</summary>
public sealed partial class GrimholdDungeonUI : GrimholdWindow<GrimholdDungeonUI>
{
    public enum EnterFrom { ClickInto, DungeonOver }

    const int LeftEdge = 5202, RightEdge = 5203, DungeonLocked = 5205, NewChapter = 5206, NextChapterLevel = 5208;

    [FromLayout] UILabel chapterTitle = null!, starLabel = null!;
    public UISprite starRedPoint = null!;
    [FromLayout] TweenRotation starSpin = null!;

    /// <summary>Seconds between two spins of the star reward's icon, and of one spin.</summary>
    [FromLayout] float gapTimeToPlayBoxAni = 5, gapTimeToStopBoxAni = 0.4f;

    [FromLayout] SceneObject mapRoot = null!, iconRoot = null!, dungeonPrefabs = null!, finger = null!;
    [FromLayout] UITexture mapBG = null!;
    [FromLayout] UIDraggablePanel mapPanel = null!;
    [FromLayout] UIScrollBar mapScrollBar = null!;
    [FromLayout] MobUIClickButton leftBtn = null!, rightBtn = null!;
    [FromLayout] float minPosX, perDistanceWhenMove = 50, ScaleChangeNum = 0.65f;

    /// <summary>The map's picture, by chapter.</summary>
    [FromLayout] string[] pictures = [];

    float maxPosX, spinTime;
    bool needFingerTips, hasRewardToGet;

    static readonly PressTable<GrimholdDungeonUI> releases = FrameButtons()
        .On("starReward", static ui => DungeonStarRewardUI.OpenForEliteChapter(ui.DungeonInfoID, StarsOf(ui.Chapter!)))
        .On("leftBtn", static ui => ui.Scroll(ui.perDistanceWhenMove, LeftEdge))
        .On("rightBtn", static ui => ui.Scroll(-ui.perDistanceWhenMove, RightEdge))
        .OnPrefix("dungeonPrefabs_", static (ui, id) => ui.PressDungeon(id));

    /// <summary>The shown chapter.</summary>
    public int DungeonInfoID { get; private set; }

    /// <summary>The place in the chapter that the map scrolls to and the finger points at.</summary>
    public int IndexOfDungeon { get; private set; }

    public EnterFrom MEnterFrom { get; private set; }

    protected override int SlideDepth => -600;

    GrimholdInfo? Chapter => EliteChapters.Chapter(DungeonInfoID);

    public override void OnGetChildrenMessage(SceneObject pressed) => panelPresses.Run(pressed);

    public override void OnGetPressMessageOver(SceneObject pressed) => _ = releases.Run(pressed) || panelReleases.Run(pressed);

    /// <summary>Before it opens: what it is to show.</summary>
    public void Choose(int chapter, int index) =>
        (DungeonInfoID, IndexOfDungeon, MEnterFrom, Target.NeedOpenFightReadyUI) = (chapter, index, EnterFrom.ClickInto, false);

    /// <summary>The same for a way from the bag, with the finger on the dungeon.</summary>
    public void SearchAndSetIndexDungeon(int dungeonId)
    {
        var chapter = EliteChapters.DetailOfDungeon(dungeonId) is { } detail ? EliteChapters.ChapterOf(detail) : 0;
        Choose(chapter, IndexOf(chapter, dungeonId));
        needFingerTips = true;
    }

    /// <summary>A first win leads on; after any other fight the map stays where it was.</summary>
    public void ReturnFromFight()
    {
        MEnterFrom = EnterFrom.DungeonOver;
        IndexOfDungeon = OrignalDungeonStarNum < 1 ? GetNewOpenDungeonIndex(DungeonInfoID) : IndexOf(DungeonInfoID, Client.SelDungeonID);
    }

    public override void InitUI()
    {
        base.InitUI();
        mapScrollBar.onChange = OnScrollBarChange;
    }

    public override Action Remember()
    {
        var (chapter, index) = (DungeonInfoID, IndexOfDungeon);
        return () =>
        {
            // A fight leads back to the same chapter, and on in it.
            if (chapter != DungeonInfoID) Choose(chapter, index);
        };
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        Sweeps.StopWaiting();
        if (MEnterFrom == EnterFrom.DungeonOver) CheckCanRunNextDungeon();
        MEnterFrom = EnterFrom.ClickInto;
        InitDungeonDetail(Chapter ?? EliteChapters.All.First());
        // The panel is filled again, since another kind of fight may have changed the shared fight settings meanwhile.
        if (Target.NeedOpenFightReadyUI) InitDungeonReadyPanel(DungeonDetailID);
        else CloseReadyPanel();
    }

    public override void CloseWindow()
    {
        Sweeps.CancelRest();
        base.CloseWindow();
    }

    /// <summary>The first win that completes a chapter leads into the next, if nothing has been won there.</summary>
    void CheckCanRunNextDungeon()
    {
        if (OrignalDungeonStarNum > 0 || !CheckChapterIsFinised(Chapter) || EliteChapters.Chapter(DungeonInfoID + 1) is not { } next) return;
        if (Client.PlayerInfo.level < next.mOpenLevel) Dialogs.Tip(NextChapterLevel, ("Level", next.mOpenLevel));
        else if (GetNewOpenDungeonIndex(next.mID) == 0)
        {
            Dialogs.Tip(NewChapter);
            DungeonInfoID = next.mID;
            IndexOfDungeon = 0;
        }
    }

    void InitDungeonDetail(GrimholdInfo chapter)
    {
        DungeonInfoID = chapter.mID;
        chapterTitle.text = chapter.mChapterName;
        mapRoot.Scale = new(ScaleChangeNum, ScaleChangeNum, 1);
        mapBG.mainTexture = AssetStore.Find<Texture>("Pictures/" + pictures[(chapter.mID - 1) % pictures.Length]);
        mapBG.Owner.Scale = mapBG.Owner.Scale with { X = chapter.mMapScaleX };
        maxPosX = Math.Min(minPosX, mapPanel.panel.clipRange.Z - chapter.mMapScaleX * ScaleChangeNum);
        foreach (var icon in iconRoot.Children.ToArray()) icon.DestroyNow();
        var details = EliteChapters.DetailsOf(chapter);
        foreach (var detail in details)
        {
            var icon = dungeonPrefabs.Copy(iconRoot);
            (icon.Name, icon.Active, icon.Position) = ($"dungeonPrefabs_{detail.mID}", true, new(detail.mPos, 0));
            icon.Get<GrimholdDungeonInfo>()!.SetRoleHeadBaseState(detail);
        }
        SetStarRewardInfo();
        var marked = details.ElementAtOrDefault(IndexOfDungeon);
        finger.Active = marked != null && (needFingerTips || !CheckChapterIsFinised(chapter));
        finger.Position = new(marked?.mPos ?? default, finger.Position.Z);
        SetMapMovePos(marked?.mMoveDistance ?? 0);
    }

    void PressDungeon(int detailId)
    {
        Target.GrimholdDetailID = detailId;
        if (CheckDungeonIsOpen(EliteChapters.Detail(detailId)!)) InitDungeonReadyPanel(detailId);
        else Dialogs.Tip(DungeonLocked);
    }

    // --- scrolling ---

    void Scroll(float by, int atEdge)
    {
        var x = mapPanel.Owner.Position.X;
        if (by > 0 ? x >= minPosX : x <= maxPosX) Dialogs.Tip(atEdge);
        else SetMapMovePos(x + by);
    }

    void SetMapMovePos(float x)
    {
        mapPanel.StopSpring();
        mapPanel.MoveBy(new(Math.Clamp(x, maxPosX, minPosX) - mapPanel.Owner.Position.X, 0, 0));
        mapPanel.UpdateBars();
        OnScrollBarChange(mapScrollBar);
    }

    void OnScrollBarChange(UIScrollBar bar) => (leftBtn.clickEnabled, rightBtn.clickEnabled) = (bar.value != 0, bar.value != 1);

    // --- star rewards ---

    public void SetStarRewardInfo()
    {
        ChallengeDots.CheckGrimholdRedPoint();
        if (Chapter is not { } chapter) return;
        starLabel.text = StarTotal(chapter);
        starRedPoint.Enabled = hasRewardToGet = HasStarReward(chapter);
        Spin(hasRewardToGet);
    }

    protected override void FixedStep()
    {
        if (hasRewardToGet && (spinTime += Time.Step) >= (starSpin.Enabled ? gapTimeToStopBoxAni : gapTimeToPlayBoxAni)) Spin(!starSpin.Enabled);
    }

    void Spin(bool on)
    {
        spinTime = 0;
        starSpin.Enabled = on;
        starSpin.Reset();
    }
}
