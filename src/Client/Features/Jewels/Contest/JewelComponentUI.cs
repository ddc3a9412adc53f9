namespace Veloria.Client;

public enum PageTypeOfGrab { GrabJewelPage, RedJewelChipPage }

/// <summary>The jeweller's workshop. On one page chips are contested and combined, on the other jewels are melted for red chips.</summary>
public sealed partial class JewelComponentUI : UIBase<JewelComponentUI>
{
    const int BarDepth = -550, SlideDepth = -600;
    const int CombineTitle = 2449, RedTitle = 2450;

    [FromLayout] SceneObject jewelCombinePanelObj = null!, redJewelChipPanelObj = null!, JewelMetlingBtnObj = null!;
    [FromLayout] UILabel pageTitle = null!;
    public UISprite jewel_grab_tipSpr = null!;

    /// <summary>The list on the left serves both pages.</summary>
    [FromLayout] TweenPosition jewelListObj = null!;
    [FromLayout] UIGrid jewelGrid = null!;
    [FromLayout] UIDraggablePanel gridDragPanel = null!;
    [FromLayout] SceneObject selectItemSpr = null!, moreJewelsHint = null!;
    [FromLayout] float selectItemSprZ = -10;

    /// <summary>The list is about to open, or its selected jewel has gone. Otherwise it keeps its place when it is filled anew.</summary>
    bool listStarts = true;

    [FromLayout] SceneObject infoPanel = null!;
    [FromLayout] JewelDetail jewelDetail = null!;
    [FromLayout] UIGrid jewelOutputGrid = null!;
    [FromLayout] ItemDropRoadUI jewelOutputGo = null!;
    [FromLayout] UILabel jewelDropTipsLabel = null!;

    [Fresh] public PageTypeOfGrab pageType;
    bool needSlideBtn = true;

    static readonly PressTable<JewelComponentUI> releases = new PressTable<JewelComponentUI>()
        .On("CloseBtn", static ui => ui.CloseAndBack())
        .On("okInfoBtn", static ui => ui.infoPanel.Active = false)
        .On("ChangeToGrabBtn", static ui => ui.TurnTo(PageTypeOfGrab.GrabJewelPage, OpenUILevel.JEWEL_GRAB))
        .On("ChangeToRedJewelBtn", static ui => ui.TurnTo(PageTypeOfGrab.RedJewelChipPage, OpenUILevel.JEWEL_METLING));

    static TcpSendBuf Server => TcpSendBuf.Instance;

    /// <summary>For all who open the window from outside: it starts without a rival list.</summary>
    /// <param name="needSlideBtn">Null leaves the shortcut bar as it was the last time.</param>
    public static void Prepare(PageTypeOfGrab page, bool? needSlideBtn = null)
    {
        Instance.pageType = page;
        Client.jewelGrabSucess = true;
        Instance.needSlideBtn = needSlideBtn ?? Instance.needSlideBtn;
    }

    public override void OnGetPressMessageOver(SceneObject pressed) =>
        _ = releases.Run(pressed) || combining.Run(pressed) || melting.Run(pressed) || contest.Run(pressed) || sweep.Run(pressed);

    public override void InitUI()
    {
        base.InitUI();
        jewelParent.Active = jewelchipParent.Active = componentGo.Active = plunderItem.Active = false;
        sweepRewadItemGo.Active = SweepRewardItemObj.Active = selectJewelPrefabsParent.Active = false;
        results = new(sweepDragPanel, sweepRewardGird, sweepRewadItemGo, SweepRewardItemObj, "sweepBlock") { HurryButton = hurry };
    }

    public override void OpenWindow()
    {
        base.OpenWindow();
        Client.IsShowPlayerInfoUI(true, PlayerType.P_MoyDiTi, BarDepth);
        if (needSlideBtn) SlideBtnUI.OpenFor(this, SlideDepth);
        else UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        var isGrabPage = pageType == PageTypeOfGrab.GrabJewelPage;
        jewelCombinePanelObj.Active = isGrabPage;
        redJewelChipPanelObj.Active = !isGrabPage;
        pageTitle.text = Dialogs.Text(isGrabPage ? CombineTitle : RedTitle);
        JewelMetlingBtnObj.Active = Gates.IsOpen(OpenUILevel.JEWEL_METLING);
        selectItemSpr.Active = infoPanel.Active = moreJewelsHint.Active = false;
        jewelGrid.ClearActivedChild(setPool: false);
        listStarts = true;
        ResetCombining();
        ResetMelting();
        ResetContest();
        ResetSweep();
        HeldChips.Counts.Clear();
        if (Client.PlayerInfo.guide_point is JewelChips.GrabLesson or JewelChips.CombineLesson) ShowLesson();
        else Dialogs.Ask(static server => server.JewelChipRequest(), Texts.OneMoment);
        if (!isGrabPage) return;
        // After a grab that missed, the same rivals can be tried again.
        if (Client.jewelGrabSucess)
        {
            Client.jewelChipId = 0;
            Client.jewelTarget = "";
        }
        else ShowRivals();
        ReportOpened();
    }

    public override void CloseWindow()
    {
        StopJewelChipCombineAnimation();
        jewelGrid.ClearActivedChild(setPool: false);
        base.CloseWindow();
    }

    public override Action Remember()
    {
        var page = pageType;
        return () => pageType = page;
    }

    /// <summary>The jewel in the furnace shows when the list of chips has come.</summary>
    public override Action RememberChoice()
    {
        var jewel = currentSelectJewelID;
        return () => currentSelectJewelID = jewel;
    }

    protected override void FixedStep()
    {
        StepSweep();
        StepTruce();
        ShowRefreshCD();
    }

    /// <summary>The chips themselves have been stored by the handler.</summary>
    public void JewelChipResponse(PBJewelChipResponse reply)
    {
        SetTruce(reply.time);
        if (pageType == PageTypeOfGrab.RedJewelChipPage) LoadRedJewelChipsList();
        else SiftCanCombineJewel();
    }

    void TurnTo(PageTypeOfGrab page, OpenUILevel gate)
    {
        if (!Gates.Pass(gate)) return;
        Prepare(page);
        OpenWindow();
        jewelListObj.Replay();
    }

    /// <param name="chosen">The cell that is in sight when the list opens.</param>
    void PlaceList(string chosen)
    {
        gridDragPanel.Settle(listStarts);
        if (listStarts && CellOf(chosen) is { } cell && !gridDragPanel.Shows(cell)) gridDragPanel.Reveal(cell);
        listStarts = false;
    }

    SceneObject? CellOf(string name) => jewelGrid.Owner.Children.FirstOrDefault(cell => cell.Active && cell.Name == name);

    /// <summary>Marks a cell of the list as selected; false if there is no such cell.</summary>
    bool SetSelectItemSpr(string cellName)
    {
        var cell = CellOf(cellName);
        if (cell != null) selectItemSpr.Position = (jewelGrid.Owner.Position + cell.Position) with { Z = selectItemSprZ };
        return selectItemSpr.Active = cell != null;
    }

    void SetJewelDeatilInfo(JewelInfo? row)
    {
        if (row == null) return;
        infoPanel.Active = true;
        DropPaths.Show(jewelOutputGrid, jewelOutputGo, this, jewelDropTipsLabel, row.mID, row.mDropList, []);
        jewelDetail.Show(row, owned: null);
        Report("GrabOK");
    }

    static void Report(string refreshed) => GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, refreshed);
}
