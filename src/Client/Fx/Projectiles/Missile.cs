namespace Veloria.Client;

/// <summary>Fires copies of a template, each with another size, heading, pace and width of trail.</summary>
public sealed class Missile : FxScript
{
    const float CopyLife = 1;

    public SceneObject? copyObj;

    /// <summary>Parts of the template; the animation has the clip "missileTrack".</summary>
    public Animation? missileTrack;
    public TrailRenderer? missileSize;
    [FromLayout] float playSpeedfrom = 1, playSpeedto = 0.5f, ScaleYfrom = 1, ScaleYto = 0.5f, ScaleZfrom = 1, ScaleZto = 0.5f;
    [FromLayout] int StartSizeFrom = 50, StartSizeTo = 40, RotaYfrom, RotaYto = 136;

    /// <summary>Fixed steps between shots, and until it is spent.</summary>
    public int CopyTime = 20;
    [FromLayout] int playtime = 20;

    StepCounter startTime;
    int endTime;

    protected override void FirstFrame() => copyObj?.Active = false;

    protected override void FixedStep()
    {
        if (++endTime > playtime || !startTime.Reaches(CopyTime) || copyObj == null) return;
        var (scaleY, scaleZ) = (Chance.Range(ScaleYfrom, ScaleYto), Chance.Range(ScaleZfrom, ScaleZto));
        var heading = Chance.Range(RotaYfrom, RotaYto);
        var width = Chance.Range(StartSizeFrom, StartSizeTo);
        missileSize?.startWidth = missileSize.endWidth = width;
        missileTrack?.SetSpeed("missileTrack", Chance.Range(playSpeedfrom, playSpeedto));
        var copy = Spawn(copyObj, Owner);
        copy.Scale = new(1, scaleY, scaleZ);
        copy.Rotation = new(0, heading, 0);
        copy.Destroy(CopyLife);
    }
}
