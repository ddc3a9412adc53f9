using System.Numerics;

namespace Veloria.Client;

/// <summary>Plays clips of its object's animation one after the other.</summary>
public sealed class PlayAni : FxScript
{
    public string[] aniList = [];
    public float PlaySpeed = 1;

    protected override void FirstFrame()
    {
        if (Get<Animation>() is not { } animation) return;
        if (aniList.Length > 0) animation.Play(aniList[0]);
        foreach (var clip in aniList.Skip(1)) animation.PlayQueued(clip);
        animation.SetSpeed(PlaySpeed);
    }
}

[LayoutRecord]
public sealed class ModelAniInfo
{
    public string AniName = "";

    /// <summary>Fixed steps until the next entry starts.</summary>
    public int PlayTime;
    public float PlaySpeed = 1;
}

/// <summary>Plays clips on a timetable; the last one is left to run.</summary>
public sealed class PlayModelAni : FxScript
{
    public List<ModelAniInfo> aniList = [];

    int current;
    StepCounter steps;

    protected override void FirstFrame() => PlayAni();

    protected override void FixedStep()
    {
        if (current >= aniList.Count || !steps.Reaches(aniList[current].PlayTime)) return;
        current++;
        PlayAni();
    }

    void PlayAni()
    {
        if (current >= aniList.Count || Get<Animation>() is not { } animation) return;
        animation.Play(aniList[current].AniName);
        animation.SetSpeed(aniList[current].AniName, aniList[current].PlaySpeed);
    }
}

/// <summary>Replays a clip at random intervals, each time from another place near its start and in another size.</summary>
public sealed class PlayRandAni : FxScript
{
    public int minTime, maxTime;
    public Animation? playAni;
    public float minDisY, maxDisY, miniScale = 1, maxScale = 1;
    [FromLayout] float minDisZ, maxDisZ;

    Vector3 startPosition, startScale;
    int interval;
    StepCounter steps;

    protected override void FirstFrame()
    {
        startPosition = Owner.Position;
        startScale = Owner.Scale;
        Jump();
    }

    protected override void FixedStep()
    {
        if (!steps.Reaches(interval)) return;
        Jump();
        playAni?.Play();
    }

    void Jump()
    {
        interval = Chance.Range(minTime, maxTime);
        var z = Chance.Range(minDisZ, maxDisZ);
        Owner.Position = startPosition;
        Owner.MoveOwn(new(startPosition.X, Chance.Range(minDisY, maxDisY), z));
        Owner.Scale = startScale * Chance.Range(miniScale, maxScale);
    }
}
