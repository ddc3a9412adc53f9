namespace Veloria.Client;

/// <summary>A giant behind the fight that stands, runs to and fro, attacks and idles, by weighted chance.</summary>
public sealed class WendraAI : SceneActor
{
    enum Activity { Standing, Running, Attacking, Idling }

    /// <summary>Weights of standing, running, attacking and idling, and of the three attacks.</summary>
    public int[] ActPer = [], AtkPer = [];
    public SceneObject? Actor;

    /// <summary>A run turns at these local z of the actor.</summary>
    public float MaxDis;
    [FromLayout] float MinDis;
    [FromLayout] int standTime;
    public float runSpeed = 10;

    /// <summary>The beam of the third attack, and its variants for the forward and the turned actor.</summary>
    [FromLayout] SceneObject? laser;
    public SceneObject? laserA, laserB;

    /// <summary>Shown during the first and the second attack.</summary>
    [FromLayout] SceneObject? Flag1, Flag2;
    [FromLayout] Animation? laserAni, Atk3Ani, QuakeAni1, QuakeAni3;

    Animation? actorAni;
    Activity state;
    StepCounter startTime;

    protected override void FirstFrame()
    {
        if (ActPer.Length == 4 && AtkPer.Length == 3) actorAni = Actor?.GetBelow<Animation>();
        if (actorAni == null)
        {
            Enabled = false;
            return;
        }
        RunNext();
        _ = Atk3Ani?.Get<Visual>()?.OwnMaterial;
    }

    void RunNext()
    {
        foreach (var animation in (ReadOnlySpan<Animation?>)[QuakeAni1, QuakeAni3, laserAni]) animation?.Stop();
        Show([laser, laserA, laserB, Flag1, Flag2], false);
        startTime = default;
        state = (Activity)DrawWeighted(ActPer);
        if (state == Activity.Running) StartRun(Actor!);
        else if (state == Activity.Attacking) StartAttack(DrawWeighted(AtkPer) + 1);
        else actorAni!.Play(state == Activity.Standing ? "stand" : "idle");
    }

    int DrawWeighted(int[] weights)
    {
        var draw = Chance.Range(0, weights.Sum());
        var index = 0;
        while (index < weights.Length - 1 && draw >= weights[index]) draw -= weights[index++];
        return index;
    }

    void StartRun(SceneObject actor)
    {
        actorAni!.Play("run");
        if (actor.Position.Z > MaxDis || actor.Position.Z < MinDis) Face(actor, back: actor.Position.Z > MaxDis);
        QuakeAni1?.Play("earthquake_2");
        QuakeAni3?.Play("earthquake_1");
    }

    void StartAttack(int atktype)
    {
        if (atktype == 1) Flag1?.Active = true;
        else if (atktype == 2)
        {
            Flag2?.Active = true;
            QuakeAni1?.Play("earthquake_4");
            QuakeAni3?.Play("earthquake_3");
        }
        else
        {
            Show([laser, Actor!.Rotation == default ? laserA : laserB], true);
            QuakeAni3?.Play("earthquake_5");
            Atk3Ani?.Play();
            laserAni?.Play();
        }
        actorAni!.Play("att0" + atktype);
    }

    protected override void FixedStep()
    {
        if (state == Activity.Standing && startTime.Exceeds(standTime)) RunNext();
    }

    protected override void Frame()
    {
        if (state == Activity.Running)
        {
            Walk(Actor!, runSpeed);
            // Only the bound in the running direction ends a run. After a long frame the actor can still be beyond the other one.
            if (Actor!.Scale.X > 0 ? Actor.Position.Z > MaxDis : Actor.Position.Z < MinDis) RunNext();
        }
        else if (state != Activity.Standing && !actorAni!.IsPlaying()) RunNext();
    }
}
