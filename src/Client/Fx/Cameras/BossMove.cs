namespace Veloria.Client;

/// <summary>What <see cref="BossMove"/> reads of the unit that owns its model.</summary>
public interface IRunningUnit
{
    bool IsRunning { get; }
}

/// <summary>Shakes the view with the steps of a heavy unit while it runs.</summary>
public sealed class BossMove : FxScript
{
    [Fresh] public IRunningUnit? BossActor;
    public int PlayTime;
    [FromLayout] int addStartTime = 10;
    public AnimationClip? addAni;

    /// <summary>Play their default clips during a run.</summary>
    [FromLayout] Animation[] Playani = [];

    StepCounter addTime;
    bool bMove;
    Animation? rig;

    protected override void FirstFrame() => (addTime.Count, rig) = (addStartTime, CameraRig.Find());

    protected override void FixedStep()
    {
        if (BossActor == null) return;
        if (bMove && addTime.Exceeds(PlayTime)) CameraRig.Shake(rig, addAni);
        if (bMove == BossActor.IsRunning) return;
        bMove = !bMove;
        addTime.Count = addStartTime;
        foreach (var part in Playani)
            if (bMove) part.Play();
            else part.Stop();
    }
}
