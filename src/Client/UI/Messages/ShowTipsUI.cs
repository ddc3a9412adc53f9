namespace Veloria.Client;

/// <summary>A line that shows what went wrong or well, and goes by itself.</summary>
public sealed class ShowTipsUI : UIBase<ShowTipsUI>
{
    const int FadeStep = 11, CloseStep = 41;

    /// <summary>
    /// Heights of the tip: over the window's title, or below it if the last press was up there, so that it doesn't cover what was pressed.
    /// </summary>
    const float High = 254, Low = 120, PressedHigh = 190;

    /// <summary>They make the line fade.</summary>
    [FromLayout] List<TweenColor> tcs = [];
    public UILabel mTips = null!;
    [FromLayout] UISprite mBG = null!;

    int mStep, OpenTime;

    PausedSteps paused;

    public override void OpenWindow()
    {
        base.OpenWindow();
        mTips.text = MessageBoxManager.Instance.mTipsInfo;
        Owner.Position = Owner.Position with { Y = World.Service<PointerEvents>().Position.Y > PressedHigh ? Low : High };
        foreach (var tween in tcs) tween.Enabled = false;
        mTips.SetBaseLab();
        mBG.color = Color.White;
        mStep = OpenTime = 0;
    }

    protected override void FixedStep()
    {
        OpenTime++;
        if (OpenTime >= FadeStep && mStep == 0)
        {
            mStep = 1;
            foreach (var tween in tcs)
            {
                tween.Reset();
                tween.PlayForward();
            }
        }
        if (OpenTime >= CloseStep) UIManager.Instance.CloseUI(UIName.SHOW_TIPS_UI);
    }

    protected override void Frame()
    {
        for (var due = paused.Due(Time); due > 0 && isOpen; due--) FixedStep();
    }
}
