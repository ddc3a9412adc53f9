namespace Veloria.Client;

/// <summary>Hides something at its start and shows it once, at fixed step <see cref="ShowDelay"/>; with a delay of 0 never.</summary>
public abstract class DelayedShow : FxScript
{
    public int ShowDelay;

    int steps;

    protected abstract void SetShown(bool shown);

    protected void Rearm()
    {
        SetShown(false);
        steps = 0;
    }

    protected override void FirstFrame() => Rearm();

    protected override void FixedStep()
    {
        if (steps < ShowDelay && ++steps == ShowDelay) SetShown(true);
    }
}

public class SetActive : DelayedShow
{
    public SceneObject? ShowObj;

    protected override void SetShown(bool shown) => ShowObj?.Active = shown;
}

public sealed class SetActive_random : SetActive
{
    [FromLayout] int Sfrom, Sto;

    protected override void FirstFrame()
    {
        base.FirstFrame();
        ShowDelay = Chance.Range(Sfrom, Sto);
    }
}

public sealed class SetActiveGroup : DelayedShow
{
    public SceneObject[] ShowObj = [];

    /// <summary>Hides the group and begins its delay anew.</summary>
    public void HideGameObject() => Rearm();

    protected override void SetShown(bool shown) => Show(ShowObj, shown);
}

/// <summary>Switches only the drawing; the object and its scripts run all along.</summary>
public abstract class DelayedRenderer<TRenderer> : DelayedShow where TRenderer : Visual
{
    public TRenderer? ShowObj;

    protected override void SetShown(bool shown) => ShowObj?.Enabled = shown;
}

public sealed class SetAppear1_meshrender : DelayedRenderer<Visual>;
public sealed class SetAppear2_meshrender : DelayedRenderer<SkinnedMeshRenderer>;
