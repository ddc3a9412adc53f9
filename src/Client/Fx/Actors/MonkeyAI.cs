namespace Veloria.Client;

/// <summary>An animal that strolls from one side of its home to the other; the home moves on with each round of the fight.</summary>
public sealed class MonkeyAI : SceneActor
{
    [FromLayout] int MoveDis = 200;
    [FromLayout] float MoveSpeed = 300;

    /// <summary>Fixed steps of a pause.</summary>
    [FromLayout] int StayTimeFrom, StayTimeTo = 20;

    Animation? Ani;
    int StayTime, StartPos, TargetPos;
    StepCounter startTime;
    bool walking, bLeft;

    protected override void FirstFrame()
    {
        StartPos = (int)Owner.WorldPosition.Z;
        Ani = Owner.GetBelow<Animation>();
        Ani?.Play("stand01");
    }

    protected override void FixedStep()
    {
        if (walking || !startTime.Exceeds(StayTime)) return;
        walking = true;
        var home = StartPos + (int)FightRender.Instance.LeftPoint;
        if (Owner.Position.Z != home)
        {
            bLeft = Owner.Position.Z > home;
            Face(Owner, back: bLeft);
            TargetPos = bLeft ? Chance.Range(home - MoveDis, home) : Chance.Range(home, home + MoveDis);
        }
        Ani?.Play("run00");
    }

    protected override void Frame()
    {
        if (!walking) return;
        Walk(Owner, MoveSpeed);
        if (bLeft ? Owner.WorldPosition.Z >= TargetPos : Owner.WorldPosition.Z <= TargetPos) return;
        walking = false;
        Ani?.Play("stand01");
        StayTime = Chance.Range(StayTimeFrom, StayTimeTo);
    }
}
