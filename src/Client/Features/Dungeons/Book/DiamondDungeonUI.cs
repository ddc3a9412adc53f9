using System.Numerics;

namespace Veloria.Client;

/// <summary>The book dungeon: two facing pages at a time, the first spread with the table of contents on its left.</summary>
public sealed partial class DiamondDungeonUI : UIBase<DiamondDungeonUI>
{
    const int FirstPage = 5503, LastPage = 5504, AlreadyOpen = 5505, FinishPageFirst = 5510;
    const int HiddenBarDepth = -1800, SlideDepth = -700, ListedAtOnce = 5;
    const float leftPopoShowTime = 1, closeLeftPopoTime = 6, rightPopoShowTime = 7, closeRightPopoTime = 12;

    [FromLayout] PageInfo leftPage = null!, rightPage = null!;
    [FromLayout] SceneObject homePage = null!, lastBlankPage = null!, homeSelectPrefabs = null!, backToHomeBtn = null!, turnInvitation = null!;
    [FromLayout] UIGrid homePageList = null!;
    [FromLayout] UIDraggablePanel dragPanel = null!;
    [FromLayout] UILabel lastPlayNum = null!;
    [FromLayout] AudioSource soundOfPageChange = null!;

    /// <summary>Lets a new spread appear out of the paper.</summary>
    [FromLayout] TweenAlpha pageFade = null!;

    /// <summary>The page on the right, always odd; 0 before the book is first drawn.</summary>
    int indexOfBookPage;
    BookProgress progress = new([]);
    int lastNum;
    bool isTheFirstTimeEnter = true;
    float curTime;
    readonly Swipe swipe = new();

    static readonly PressTable<DiamondDungeonUI> releases = new PressTable<DiamondDungeonUI>()
        .On("CloseUI", static ui => ui.CloseUI())
        .On("frontPageBtn", static ui => ui.GoToFrontPage())
        .On("nextPageBtn", static ui => ui.GoToNextPage())
        .On("backToHomeBtn", static ui => ui.ClickBackToHome())
        .OnPrefix("dungeonID_", static (ui, page) => ui.GoToIndexPageFromHomePage(page));

    static DiamondDungeonInfo? Page(int page) => DiamondDungeonInfoTable.Instance.GetDiamondDungeonInfo(page);

    public override void OnGetPressMessageOver(SceneObject pressed) => _ = releases.Run(pressed) || stageReleases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        // The pages stay blank until the server has said how far they are read.
        leftPage.Owner.Active = rightPage.Owner.Active = homePage.Active = lastBlankPage.Active = backToHomeBtn.Active = false;
        rewardPanel.Active = turnInvitation.Active = false;
        firstRewardpanel.Close(false);
        readyToFight.Owner.Active = Target.IsOnDungeonReadyUI;
        if (Target.IsOnDungeonReadyUI) InitReadyToFightUI();
        Dialogs.Ask(static server => server.BookHomeRequest(), Texts.GettingReady, 0);
        Client.IsShowPlayerInfoUI(false, PlayerType.P_MoyDiTi, HiddenBarDepth);
        SlideBtnUI.OpenFor(this, SlideDepth);
    }

    public override void CloseWindow()
    {
        showrewardPanels.Clear();
        base.CloseWindow();
    }

    void CloseUI()
    {
        UIManager.Instance.CloseUI(UIName.SLIDE_BTN_UI);
        CloseAndBack();
    }

    public void ShowProgress(PBBookHomeResponse reply)
    {
        progress = new(reply.bookInfo);
        lastNum = reply.last;
        lastPlayNum.text = $"{reply.last}";
        LoadHomeList();
        // Once after a login the book opens where the player left off.
        ShowSpread(isTheFirstTimeEnter ? Math.Min(progress.LastReached, BookDungeon.Pages) : indexOfBookPage);
        isTheFirstTimeEnter = false;
        ShowFirstReward();
    }

    void LoadHomeList()
    {
        var opens = !homePage.Active;
        homePage.Active = true;
        var reached = progress.LastReached;
        var listed = reached <= BookDungeon.Pages ? reached + 1 : BookDungeon.Pages;
        homePageList.Fill(homeSelectPrefabs, Enumerable.Range(1, listed), (cell, page) =>
        {
            cell.SetText("pageTitle", page <= reached ? Page(page)?.mTitle ?? "" : "? ? ?");
            cell.SetText("pageNumber", $"{page}");
            cell.Get<BoxCollider>()!.Enabled = page <= reached;
            cell.Show("completeShowObj", progress.IsFinished(page) && !progress.HasReward(page));
            cell.Show("waiting", progress.HasReward(page));
        }, static page => $"dungeonID_{page}");
        dragPanel.Settle(toStart: opens);
    }

    /// <summary>Draws the two pages of which this is one.</summary>
    void ShowSpread(int page)
    {
        indexOfBookPage = Math.Max(page, 1) | 1;
        curTime = 0;
        homePage.Active = indexOfBookPage == 1;
        backToHomeBtn.Active = indexOfBookPage > 1;
        lastBlankPage.Active = indexOfBookPage > BookDungeon.Pages;
        ShowSide(leftPage, indexOfBookPage - 1);
        ShowSide(rightPage, indexOfBookPage);
        pageFade.Replay();
    }

    void ShowSide(PageInfo side, int page)
    {
        side.Owner.Active = Page(page) != null;
        if (Page(page) is { } row) side.Show(row, progress);
    }

    void TurnTo(int page)
    {
        soundOfPageChange.Play();
        ShowSpread(page);
    }

    void GoToFrontPage()
    {
        if (indexOfBookPage < 2) Dialogs.Tip(FirstPage);
        else TurnTo(indexOfBookPage - 2);
    }

    void GoToNextPage()
    {
        turnInvitation.Active = false;
        if (indexOfBookPage >= BookDungeon.Pages) Dialogs.Tip(LastPage);
        else if (!progress.IsFinished(indexOfBookPage)) Dialogs.Tip(FinishPageFirst);
        else TurnTo(indexOfBookPage + 2);
    }

    void ClickBackToHome()
    {
        var rowsAbove = Math.Max(0, indexOfBookPage - ListedAtOnce);
        TurnTo(1);
        dragPanel.ResetPosition();
        dragPanel.MoveBy(new(0, rowsAbove * homePageList.cellHeight, 0));
        dragPanel.PullBack();
    }

    void GoToIndexPageFromHomePage(int page)
    {
        if ((page | 1) == indexOfBookPage) Dialogs.Tip(AlreadyOpen);
        else TurnTo(page);
    }

    public void OnPress(bool down)
    {
        if (down) swipe.Press();
        else if (swipe.Release() is not 0 and var way) (way > 0 ? (Action)GoToNextPage : GoToFrontPage)();
    }

    public void OnDrag(Vector2 by) => swipe.Drag(by);

    /// <summary>The two bosses speak in turn.</summary>
    protected override void FixedStep()
    {
        base.FixedStep();
        curTime += Time.Step;
        if (curTime is >= leftPopoShowTime and < closeLeftPopoTime && !leftPage.Owner.Active) curTime = closeLeftPopoTime;
        if (curTime > closeRightPopoTime || curTime > rightPopoShowTime && !rightPage.CanSpeak) curTime = 0;
        leftPage.popo.Active = leftPage.CanSpeak && curTime is >= leftPopoShowTime and < closeLeftPopoTime;
        rightPage.popo.Active = curTime > rightPopoShowTime;
    }
}
