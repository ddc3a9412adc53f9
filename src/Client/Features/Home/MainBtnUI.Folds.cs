namespace Veloria.Client;

// Buttons that show only when they are asked for: the small menu and the group on the right.
partial class MainBtnUI
{
    public enum SlideBtnState { Open, Close }

    internal const string Unfold = "ZCZ-Main", Fold = "ZCZ-MainShou";

    /// <summary>The small menu with its ground and its grid. Its tweens lead from closed to open.</summary>
    [FromLayout] SceneObject SmallBtnGroupObj = null!, smallBtnGroupTweenObj = null!;
    public UIGrid SmallBtnGroupGrid = null!;
    public UISlicedSprite SmallBtnBG = null!;
    public TweenRotation SmallBtnAnimation = null!;

    [FromLayout] UISprite SwitchRightBtnSpr = null!;
    [FromLayout] ButtonTween RightBtnTween = null!;
    public TweenScale rightTween = null!;

    /// <summary>The small menu opens with the window: the player comes back from where it led.</summary>
    [Fresh] public bool openSmallBtnGroupObj;
    bool bCloseTween = true;

    /// <summary>How the group on the right stands; it stays so while the player is elsewhere.</summary>
    public SlideBtnState RightBtnState = SlideBtnState.Close;

    /// <summary>When the group's switch was pressed last, in real seconds.</summary>
    double btnDelTimRight;

    /// <summary>Between two presses of a switch. A hasty second one would turn back what has just begun.</summary>
    internal const double SwitchPause = 0.2;

    public void OpenSmallMenu()
    {
        bCloseTween = false;
        SmallBtnGroupObj.Active = true;
        PlaySmallMenu(true);
        SetSmallMenu();
    }

    public void CloseSmallMenu()
    {
        bCloseTween = true;
        PlaySmallMenu(false);
    }

    void PlaySmallMenu(bool open)
    {
        PlayTweens(smallBtnGroupTweenObj, open);
        SmallBtnAnimation.Play(open);
    }

    static void PlayTweens(SceneObject thing, bool forward)
    {
        foreach (var component in thing.Components)
            if (component is Tween tween) tween.Play(forward);
    }

    /// <summary>The end of the menu's movement.</summary>
    public void CloseSmallBtnGroupPanel()
    {
        if (bCloseTween) SmallBtnGroupObj.Active = false;
    }

    /// <summary>The ground is as large as the buttons that show.</summary>
    public void SetSmallMenu()
    {
        var grid = SmallBtnGroupGrid;
        grid.Reposition();
        var shown = 0;
        foreach (var button in grid.Owner.Children)
            if (button.Active) shown++;
        const int room = 20;
        var lines = Math.Max((shown + grid.maxPerLine - 1) / grid.maxPerLine, 1);
        SmallBtnBG.Owner.Scale = new(grid.cellWidth * Math.Min(shown, grid.maxPerLine) + room, grid.cellHeight * lines + room, 1);
    }

    public void ClickRightBtnGroup()
    {
        var hasty = Time.Real - btnDelTimRight <= SwitchPause;
        btnDelTimRight = Time.Real;
        if (!hasty) ToogleRightMenu();
    }

    public void ToogleRightMenu()
    {
        RightBtnState = RightBtnState == SlideBtnState.Open ? SlideBtnState.Close : SlideBtnState.Open;
        RightBtnTween.tweenGroup = (int)RightBtnState;
    }

    public void RestRightBtnGroup()
    {
        FoldAtOnce(rightTween.Owner);
        SwitchRightBtnSpr.spriteName = Unfold;
        RightBtnState = SlideBtnState.Close;
        RightBtnTween.tweenGroup = 0;
    }

    /// <summary>Folds a group of buttons, also while it is still moving.</summary>
    internal static void FoldAtOnce(SceneObject group)
    {
        foreach (var component in group.Components)
            if (component is Tween tween) tween.Enabled = false;
        group.Scale = group.Scale with { Y = 0 };
    }

    /// <summary>The end of the group's movement.</summary>
    public void RightBtnGroupAnimCallBack()
    {
        SwitchRightBtnSpr.spriteName = RightBtnState == SlideBtnState.Close ? Unfold : Fold;
        if (RightBtnState == SlideBtnState.Open) GuidManager.Instance.CheckNextGuid(GuidFinType.GuidFin_RefreshOver, "RightBtnOpen");
    }
}
