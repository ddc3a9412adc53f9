namespace Veloria.Client;

/// <summary>Shows its object in one case of two.</summary>
public sealed class SetActive_random_ONorOFF : FxScript
{
    [FromLayout] SceneObject? ShowObj;

    protected override void FirstFrame() => ShowObj?.Active = Chance.Range(0, 2) == 1;
}

/// <summary>Lets an object blink; each state lasts one fixed step more than <see cref="ShowTime"/>.</summary>
public sealed class SetActiveLoop : FxScript
{
    public SceneObject? ShowObj;
    public int ShowTime = 2;

    StepCounter steps;
    bool shownNext;

    protected override void FixedStep()
    {
        if (!steps.Exceeds(ShowTime)) return;
        ShowObj?.Active = shownNext;
        shownNext = !shownNext;
    }
}

/// <summary>Shows an object after a delay and destroys it some fixed steps later.</summary>
public sealed class SetAppear : FxScript
{
    public int ShowDelay, ShowLength;
    public SceneObject? ShowObj;

    /// <summary>The object is hidden at the start.</summary>
    [FromLayout] bool bClose = true;

    int steps;

    protected override void FirstFrame()
    {
        if (bClose) ShowObj?.Active = false;
    }

    protected override void FixedStep()
    {
        if (++steps == ShowDelay) ShowObj?.Active = true;
        else if (steps > ShowDelay && steps >= ShowDelay + ShowLength) ShowObj?.Destroy();
    }
}

/// <summary>Lets a renderer draw from fixed step <see cref="ShowDelay"/> for <see cref="showtime"/> steps more.</summary>
public sealed class SetAppear_meshrender : FxScript
{
    public int ShowDelay, showtime;
    public Visual? ShowObj;

    int steps;

    protected override void FirstFrame() => ShowObj?.Enabled = false;

    protected override void FixedStep()
    {
        if (steps >= ShowDelay + showtime) ShowObj?.Enabled = false;
        else if (++steps == Math.Max(ShowDelay, 1)) ShowObj?.Enabled = true;
    }
}
