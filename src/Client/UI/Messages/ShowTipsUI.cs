namespace Veloria.Client;

/// <summary>A line that shows what went wrong or well, and goes by itself.</summary>
public sealed class ShowTipsUI : UIBase<ShowTipsUI>
{
    const int FadeStep = 11, CloseStep = 41;

    /// <summary>Letters that can be read in the usual time. Each further one adds a step.</summary>
    const int ShortLine = 30;

    /// <summary>
    /// The tip stands below titles, tabs and most values, or above the middle if it would cover what was pressed last. Above a panel's
    /// lowest button stands its price, which stays free, too.
    /// </summary>
    const float Usual = -160, High = 36, Near = 70, AbovePrice = -45, Foot = -290;

    /// <summary>Over the picture of what a panel is about.</summary>
    const float Higher = 106;

    /// <summary>How far apart controls are looked for under the plate, and what its rim may cover of them, both sides together.</summary>
    const float Apart = 28, Rim = 16;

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
        var height = World.Service<PointerEvents>().Position.Y switch
        {
            <= Foot or >= Usual + Near => Usual,
            > Usual - Near => High,
            _ => AbovePrice,
        };
        foreach (var tween in tcs) tween.Enabled = false;
        mTips.SetBaseLab();
        mBG.Get<TextPlate>()?.Fit();
        // What one wants to use next stays in sight, such as "Buy" below a count.
        Owner.Position = Owner.Position with { Y = new[] { height, High, Higher }.FirstOrDefault(IsClearOfControls, height) };
        mBG.color = Color.White;
        mStep = 0;
        OpenTime = Math.Min(0, ShortLine - mTips.text.Length);
    }

    bool IsClearOfControls(float height)
    {
        var pointer = World.Service<PointerEvents>();
        var (right, up) = ((mBG.Owner.Scale.X - Rim) / 2, (mBG.Owner.Scale.Y - Rim) / 2);
        for (var x = -right; x <= right; x += Apart)
            foreach (var y in (ReadOnlySpan<float>)[-up, 0, up])
                if (pointer.Find(new(x, height + y)) is { } pressed && IsControl(pressed)) return false;
        return true;
    }

    /// <summary>Cells that answer a press themselves only show their tips, and a button that fills the screen lies behind a panel.</summary>
    bool IsControl(SceneObject pressed) => pressed.Get<UIInput>() != null
        || pressed.Get<MobUIClickButton>() is { } button && button.mSendMessageObj != pressed
        && pressed.Get<BoxCollider>()!.size.X * pressed.WorldScale.X < World.Service<WindowSpace>().Width;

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
