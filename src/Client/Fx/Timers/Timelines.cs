namespace Veloria.Client;

/// <summary>Shows objects one after the other, each for one fixed step more than its entry of <see cref="AniTime"/>.</summary>
public sealed class PlayBossShow : FxScript
{
    public SceneObject[] AniObj = [];
    public int[] AniTime = [];

    int current;
    StepCounter steps;

    protected override void FirstFrame()
    {
        Show(AniObj, false);
        AniObj.FirstOrDefault()?.Active = true;
    }

    protected override void FixedStep()
    {
        if (current < AniObj.Length && steps.Exceeds(AniTime.ElementAtOrDefault(current))) PlayNext();
    }

    void PlayNext()
    {
        AniObj[current].Active = false;
        AniObj.ElementAtOrDefault(++current)?.Active = true;
    }
}

/// <summary>A loop of particle bursts over two animations, which begin anew with each round.</summary>
public sealed class BreakGuid : FxScript
{
    public ParticleSystem[] Part = [];

    /// <summary>Fixed steps from each burst to the next.</summary>
    public int[] PlayTime = [];
    public Animation? PlayAni;
    [FromLayout] Animation? PlayAni2;

    int steps, index, threshold;

    protected override void FirstFrame() => Restart();

    void Restart()
    {
        steps = 0;
        index = 0;
        threshold = PlayTime.FirstOrDefault();
        PlayAni?.Play();
        PlayAni2?.Play();
    }

    protected override void FixedStep()
    {
        if (PlayTime.Length == 0 || ++steps <= threshold) return;
        Part.ElementAtOrDefault(index)?.Play();
        if (++index < PlayTime.Length) threshold += PlayTime[index];
        else Restart();
    }
}
