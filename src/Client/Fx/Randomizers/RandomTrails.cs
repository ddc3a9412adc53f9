namespace Veloria.Client;

/// <summary>A random size for the object, by which its trail widens too.</summary>
public sealed class ChangeTrailWidth : RandomChangeObjScale
{
    [FromLayout] TrailRenderer? trail;

    protected override void FirstFrame()
    {
        base.FirstFrame();
        trail?.Widen(Owner.Scale.X);
    }
}

/// <summary>One random factor for an object and the start of a trail.</summary>
public sealed class random_TrailMesh : FxScript, IReusableScript
{
    [FromLayout] float MaxRate = 1, MinRate;
    [FromLayout] TrailRenderer? trail;
    [FromLayout] SceneObject? obj;

    /// <summary>That of the start before; 1 before the first.</summary>
    float rate = 1;

    protected override void FirstFrame()
    {
        var last = rate;
        rate = Chance.Range(MaxRate, MinRate);
        obj?.Scale *= rate / last;
        trail?.startWidth *= rate / last;
    }
}

public sealed class trailRender_RandomStartWithe : FxScript, IReusableScript
{
    [FromLayout] float widthMax, widthMini;

    protected override void FirstFrame() => Get<TrailRenderer>()?.startWidth = Chance.Range(widthMax, widthMini);
}

public sealed class trailRender_SizeRandom : FxScript
{
    [FromLayout] int sizeMax = 60, sizeMin = 60;

    protected override void FirstFrame() => Get<TrailRenderer>()?.startWidth = Chance.Range(sizeMax, sizeMin);
}

/// <summary>Lets a trail flicker: another start width every few frames.</summary>
public sealed class trailRender_SizeRandom_updata : FxScript, IReusableScript
{
    [FromLayout] int sizeMax = 60, sizeMin = 60, changeTime = 5;
    [FromLayout] TrailRenderer? trail;

    StepCounter time;

    protected override void Frame()
    {
        if (time.Reaches(changeTime)) trail?.startWidth = Chance.Range(sizeMax, sizeMin);
    }
}

public sealed class trailRender_TimeRandom : FxScript
{
    [FromLayout] float TimeMax = 0.5f, TimeMin = 0.2f;

    protected override void FirstFrame() => Get<TrailRenderer>()?.time = Chance.Range(TimeMax, TimeMin);
}

/// <summary>Tints a trail with one of several colours.</summary>
public sealed class trailRender_colorRandom : FxScript
{
    [FromLayout] Color[] colors = [];
    [FromLayout] TrailRenderer? trail;

    protected override void FirstFrame()
    {
        if (colors.Length > 0) trail?.tint = Pick(colors);
    }
}

public sealed class Random_ghostStartSize : FxScript
{
    [FromLayout] int StartSizeMax = 200, StartSizeMini = 100;
    [FromLayout] float timeMax = 0.8f, timeMini = 0.3f;

    protected override void FirstFrame()
    {
        if (Get<TrailRenderer>() is not { } trail) return;
        trail.startWidth = Chance.Range(StartSizeMax, StartSizeMini);
        trail.time = Chance.Range(timeMax, timeMini);
    }
}
