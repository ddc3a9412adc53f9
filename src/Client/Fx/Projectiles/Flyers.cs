using System.Numerics;

namespace Veloria.Client;

/// <summary>Bobs up and down while it tumbles. Each leg lasts until the curve has drained a budget as large as the speed.</summary>
public sealed class BulletFly : FxScript
{
    [FromLayout] float Speed = 10, AddSpeed = 10;
    public float speed_RandomRange = 10;

    /// <summary>Degrees a second.</summary>
    public float XSpeed = 10;
    [FromLayout] AnimationCurve MoveCurve = new(new(0, 0), new(0, 1));

    float StartTime, FlySpeed;
    bool bUp;

    protected override void FirstFrame()
    {
        FlySpeed = Speed += Chance.Range(-speed_RandomRange, speed_RandomRange);
        bUp = Chance.Range(0, 2) == 1;
    }

    protected override void Frame()
    {
        FlySpeed -= Time.Delta * AddSpeed * MoveCurve.Evaluate(StartTime += Time.Delta);
        var upwards = bUp ? Time.Delta : -Time.Delta;
        Owner.MoveOwn(Vector3.UnitY * (Speed * upwards));
        Owner.TurnOwn(Vector3.UnitX * (-XSpeed * upwards));
        if (FlySpeed <= 0)
        {
            FlySpeed = Speed;
            Owner.Rotation = default;
            bUp = !bUp;
            StartTime = 0;
        }
    }
}

/// <summary>Spins about two axes; after each turn it takes another size and draws the next turn, either way round.</summary>
public sealed class GhostFly : FxScript
{
    const float Flatness = 0.4f;

    [FromLayout] float SizeMax = 2, SizeMin = 1;
    public float RotaMax = 180, RotaMin = -180, RotaSpeedMax = 200, RotaSpeedMin = 100;

    /// <summary>Degrees a second, and degrees that are left of the turn.</summary>
    float RotaSpeed, Rota;

    protected override void FirstFrame()
    {
        RotaSpeed = Chance.Range(RotaSpeedMax, RotaSpeedMin);
        Resize();
    }

    void Resize() => Owner.Scale = (new Vector3(0, Flatness, 1) * Chance.Range(SizeMin, SizeMax)) with { X = 1 };

    protected override void Frame()
    {
        var sign = Rota > 0 ? 1 : -1;
        var step = RotaSpeed * Time.Delta * sign;
        Owner.TurnOwn(new(step, step, 0));
        if ((Rota -= step) * sign > 0) return;
        Resize();
        Rota = Chance.Range(RotaMin, RotaMax);
    }
}

/// <summary>Shoots off along its own y and shrinks, both by the frame.</summary>
public sealed class senna_ballback : FxScript
{
    [FromLayout] float minSpeed = 20, maxSpeed = 40, minSize, maxSize = 1;

    float moveSpeed, moveSize;

    protected override void FirstFrame() => (moveSpeed, moveSize) = (Chance.Range(minSpeed, maxSpeed), Chance.Range(minSize, maxSize));

    protected override void Frame()
    {
        Owner.MoveOwn(Vector3.UnitY * moveSpeed);
        Owner.Scale *= moveSize;
    }
}

/// <summary>Jumps to another angle about x every <see cref="life"/> fixed steps.</summary>
public sealed class bexCircle : FxScript, IReusableScript
{
    [FromLayout] int life = 20;

    StepCounter time;

    protected override void FixedStep()
    {
        if (time.Reaches(life)) Owner.Rotation = new(Chance.Range(0, 360), 0, 0);
    }
}
