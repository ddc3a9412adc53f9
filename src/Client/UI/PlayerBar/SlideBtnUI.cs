namespace Veloria.Client;

/// <summary>
/// The shortcuts at the edge of feature windows: to the heroes, the tasks, the bag and the team, and back again. Each
/// window that shows them names itself as their source.
/// </summary>
public sealed class SlideBtnUI : UIBase<SlideBtnUI>
{
    const int Folded = 1;
    const float UsualDepth = -1900;

    /// <summary>The part whose depth SetZindex changes.</summary>
    [FromLayout] SceneObject panel = null!;

    /// <summary>Lies behind the open group; a press on it folds the group.</summary>
    [FromLayout] SceneObject pageBG = null!;
    [FromLayout] ButtonTween RightSwitchBtnAnim = null!;
    public TweenScale rightBtnTween = null!;
    public UISprite SwitchRightBtnSpr = null!;

    /// <summary>The dots that <see cref="RedPointManager"/> switches.</summary>
    public UISprite RightBtnTipsSpr = null!, TaskBtnTipsSpr = null!, PackBtnTipsSpr = null!, heroInfoTipSpr = null!;

    /// <summary>The window that the bar serves, and the one over it that is to come back with it.</summary>
    [Fresh] public UIBase? SourcUIOBJ, ChildSourcUI;
    bool isChildOpen;
    int state = Folded;
    double btnDelTimRight;

    static readonly PressTable<SlideBtnUI> releases = new PressTable<SlideBtnUI>()
        .On("1InfoBtn", static bar => bar.OpenHeroes())
        .On("4TaskBtn", static bar => bar.OpenTasks())
        .On("3BagBtn", static bar => bar.OpenBag())
        .On("2TeamBtn", static bar => bar.OpenTeam())
        .On("SwitchRightBtn", static bar => bar.ClickRightBtnGroup())
        .On("PageBG", static bar => bar.CloseGroupBtn());

    public override void OnGetPressMessageOver(SceneObject pressed) => releases.Run(pressed);

    public override void OpenWindow()
    {
        base.OpenWindow();
        state = Folded;
        RestRightBtnGroup();
        MainBtnUI.Existing?.CheckHeroInfoTipSpr();
        ReportOpened();
    }

    /// <summary>Opens the bar for a window, at a depth.</summary>
    public static void OpenFor(UIBase window, float depth)
    {
        Instance.SourcUIOBJ = window;
        UIManager.Instance.OpenUI(UIName.SLIDE_BTN_UI);
        Instance.SetZindex(depth);
    }

    /// <summary>Smaller is nearer. It holds until the next call, also while the bar is hidden.</summary>
    public void SetZindex(float posZ) => panel.Position = panel.Position with { Z = posZ };

    public void DefaultZindex() => SetZindex(UsualDepth);

    // --- shortcuts ---

    void OpenHeroes()
    {
        if (SourcUIOBJ?.Name == UIName.ROLE_LIST_UI) return;
        RoleListUI.Instance.mResetPos = true;
        // The hero list shows the bar too.
        Leave(UIName.ROLE_LIST_UI, keepBar: true, RecordUI);
    }

    void OpenTasks()
    {
        if (Gates.Pass(OpenUILevel.DAILY_TASK)) Leave(UIName.TASK_TAG_UI, keepBar: false, Record2);
    }

    void OpenBag()
    {
        if (SourcUIOBJ?.Name == UIName.BAG_UI) return;
        PackUI.Instance.PackUIState = PackUICloseState.P_CloseOnce;
        Leave(UIName.BAG_UI, keepBar: false, Record2);
    }

    void OpenTeam()
    {
        DungeonReadyUI.Instance.OpenType = SetRoleType.SetRoleType_Slide;
        Leave(UIName.DUNGEON_READY_UI, keepBar: false, RecordUI);
    }

    void Leave(string window, bool keepBar, Action record)
    {
        isChildOpen = ChildSourcUI is { isOpen: true };
        var source = SourcUIOBJ;
        var child = ChildSourcUI;
        (source as TowerUI)?.ClearModelGrid();
        source?.CloseSelf();
        child?.CloseSelf();
        // On the island the bars lie over these dialogs, too.
        QuickBuyUI.Opened?.CloseSelf();
        RechargeUI.Opened?.CloseSelf();
        if (!keepBar) CloseSelf();
        // The way back is recorded before the next window opens, since that window can replace the source.
        record();
        UIManager.Instance.OpenUI(window);
    }

    /// <summary>The source notes the way back as it chooses.</summary>
    public void RecordUI() => SourcUIOBJ?.Record(isChildOpen);

    /// <summary>Notes the source as the way back, with this bar and what lay over it.</summary>
    public void Record2()
    {
        SourcUIOBJ?.RecordSelf(isChildOpen ? ChildSourcUI : null, slide: true, hideHomeButtons: true);
        ChildSourcUI = null;
    }

    // --- folding ---

    public void ClickRightBtnGroup()
    {
        var hasty = Time.Real - btnDelTimRight <= MainBtnUI.SwitchPause;
        btnDelTimRight = Time.Real;
        if (hasty) return;
        state = Folded - state;
        RightSwitchBtnAnim.tweenGroup = state;
    }

    public void CloseGroupBtn()
    {
        ClickRightBtnGroup();
        RightSwitchBtnAnim.Play(true);
    }

    public void RestRightBtnGroup()
    {
        RightSwitchBtnAnim.tweenGroup = 0;
        MainBtnUI.FoldAtOnce(rightBtnTween.Owner);
        RightBtnClose();
    }

    /// <summary>Unfolds the group at once, without its movement.</summary>
    public void SetOpenState()
    {
        // The switch folds it next.
        state = 1 - Folded;
        RightSwitchBtnAnim.tweenGroup = Folded;
        rightBtnTween.Owner.Scale = rightBtnTween.Owner.Scale with { Y = 1 };
        SwitchRightBtnSpr.spriteName = MainBtnUI.Fold;
        pageBG.Active = false;
    }

    /// <summary>The group has unfolded.</summary>
    public void RightBtnOpen()
    {
        SwitchRightBtnSpr.spriteName = MainBtnUI.Fold;
        pageBG.Active = true;
        GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "RightBtnOpen");
    }

    /// <summary>The group has folded.</summary>
    public void RightBtnClose()
    {
        SwitchRightBtnSpr.spriteName = MainBtnUI.Unfold;
        pageBG.Active = false;
    }
}
