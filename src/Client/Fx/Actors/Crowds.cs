/*
 * Scatters scenery figures that move by themselves. One script spawns copies of an object, and the
 * runner and the onlooker each draw their place, pace or range once in FirstFrame. From then on
 * Frame moves them by speed times Time.Delta and reverses them at a bound. Both reversals test
 * only the bound ahead, so a figure that overshot in a long frame heads back instead of flipping
 * on the spot.
 */
using System.Numerics;

namespace Veloria.Client;

/// <summary>Makes a flock out of one <see cref="escapeRole"/>.</summary>
public sealed class escapeCpoyRole : FxScript
{
    [FromLayout] SceneObject? copyObj;
    [FromLayout] int copyNum = 10;

    protected override void FirstFrame()
    {
        for (var i = 0; i < copyNum && copyObj != null; i++) Spawn(copyObj, Owner);
    }
}

/// <summary>Runs to and fro at a random place, in a random size and pace. The running model looks along its own -z.</summary>
public sealed class escapeRole : SceneActor
{
    static readonly Vector3 RightRota = new(0, 180, 0);

    [FromLayout] int randDisWidth = 60, randDisHeight = 20, randDisFar = 40, randRunMin = 20, randRunMax = 80;
    public SceneObject? runObj;
    [FromLayout] float randSizeMin = 0.8f, randSizeMax = 1.5f, randSpeedMin = 80, randSpeedMax = 120;

    float runSpeed = 100;
    int leftDis, rightDis;
    bool bLeft = true;

    protected override void FirstFrame()
    {
        var along = Chance.Range(-randDisWidth, randDisWidth);
        var up = Chance.Range(-randDisHeight, randDisHeight);
        // The draws replace whatever position the owner had, within plus or minus each range of
        // its parent's origin.
        Owner.Position = new(Chance.Range(-randDisFar, randDisFar), up, along);
        Owner.Scale = new(Chance.Range(randSizeMin, randSizeMax));
        runSpeed = Chance.Range(randSpeedMin, randSpeedMax);
        (leftDis, rightDis) = (-Chance.Range(randRunMin, randRunMax), Chance.Range(randRunMin, randRunMax));
        if (Chance.Range(0, 2) == 1) TurnAround();
    }

    /// <summary>
    /// The model's rotation carries the direction: Walk gets the same negative speed both ways, so
    /// bLeft and the rotation must change together. With bLeft true the rotation is zero and z
    /// falls.
    /// </summary>
    void TurnAround()
    {
        bLeft = !bLeft;
        runObj?.Rotation = bLeft ? default : RightRota;
    }

    protected override void Frame()
    {
        if (runObj == null) return;
        Walk(runObj, -runSpeed);
        if (bLeft ? runObj.Position.Z < leftDis : runObj.Position.Z > rightDis) TurnAround();
    }
}

/// <summary>An onlooker who, by chance, either bobs along y or rocks about x.</summary>
public sealed class people : FxScript
{
    [FromLayout] int MinTransSpeed = 100, MaxTransSpeed = 200;
    public int MinTransHeight = 100, MaxTransHeight = 200;
    [FromLayout] int MinRotaSpeed = 100, MaxRotaSpeed = 200, MinRotaEuler = 45, MaxRotaEuler = 60;

    bool rocks;
    int MoveSpeed, Height;

    protected override void FirstFrame()
    {
        rocks = Chance.Range(0, 2) == 1;
        MoveSpeed = rocks ? Chance.Range(MinRotaSpeed, MaxRotaSpeed) : Chance.Range(MinTransSpeed, MaxTransSpeed);
        Height = rocks ? Chance.Range(MinRotaEuler, MaxRotaEuler) : Chance.Range(MinTransHeight, MaxTransHeight);
    }

    protected override void Frame()
    {
        var step = MoveSpeed * Time.Delta;
        if (rocks) Owner.Rotation += Vector3.UnitX * step;
        else Owner.MoveOwn(Vector3.UnitY * step);
        // The angle grows without wrapping, so it is folded into -180 to 180 first; 350 counts as
        // -10.
        var swing = rocks ? MathF.IEEERemainder(Owner.Rotation.X, 360) : Owner.Position.Y;
        // The sign of MoveSpeed is the direction. With Height 150 and speed 120, a y of 151 makes
        // the speed -120, which holds until y is below -150.
        if (swing * Math.Sign(MoveSpeed) > Height) MoveSpeed = -MoveSpeed;
    }
}
