using System.Numerics;

namespace Veloria.Client;

/// <summary>Ranges of degrees for the three local angles; each script draws some of them, once.</summary>
public abstract class RandomAngles : FxScript
{
    public float eulerAnglesXform, eulerAnglesXto, eulerAnglesYform, eulerAnglesYto, eulerAnglesZform, eulerAnglesZto;

    protected float X => Chance.Range(eulerAnglesXform, eulerAnglesXto);
    protected float Y => Chance.Range(eulerAnglesYform, eulerAnglesYto);
    protected float Z => Chance.Range(eulerAnglesZform, eulerAnglesZto);

    protected abstract Vector3 Angles { get; }

    protected override void FirstFrame() => Owner.Rotation = Angles;
}

public sealed class RandomChangeObjAngles : RandomAngles, IReusableScript
{
    protected override Vector3 Angles => new(X, 0, 0);
}

public sealed class RandomChangeObjAnglesXYZ : RandomAngles, IReusableScript
{
    protected override Vector3 Angles => new(X, Y, Z);
}

public sealed class RandomChangeObjAnglesXYZ_add : RandomAngles
{
    protected override Vector3 Angles => Owner.Rotation + new Vector3(X, Y, Z);
}

/// <summary>Turns about z, by the range of y.</summary>
public sealed class RandomChangeObjAnglesY : RandomAngles, IReusableScript
{
    protected override Vector3 Angles => new(0, 0, Y);
}

public sealed class RandomChangeObjAnglesY_normal : RandomAngles, IReusableScript
{
    protected override Vector3 Angles => new(0, Y, 0);
}

public sealed class RandomChangeObjAnglesZ : RandomAngles, IReusableScript
{
    protected override Vector3 Angles => new(0, 0, Z);
}

public abstract class RandomPosition : FxScript
{
    [FromLayout] float positionXform, positionXto, positionYform, positionYto, positionZform, positionZto;

    protected Vector3 DrawPlace() => Draw(new(positionXform, positionYform, positionZform), new(positionXto, positionYto, positionZto));
}

public sealed class RandomChangeObjPosition : RandomPosition
{
    protected override void FirstFrame() => Owner.Position = DrawPlace();
}

/// <summary>Moves along the world's axes from where it stands.</summary>
public sealed class RandomChangeWorldObjPosition : RandomPosition
{
    protected override void FirstFrame() => Owner.MoveWorld(DrawPlace());
}

public class RandomChangeObjScale : FxScript
{
    [FromLayout] float ScaleFrom, ScaleTo;

    protected override void FirstFrame() => Owner.Scale = new(Chance.Range(ScaleFrom, ScaleTo));
}

/// <summary>One random factor for objects, particles and trails, since the latter two don't grow with their objects.</summary>
public sealed class RandomSizeMeteor : FxScript
{
    [FromLayout] float MaxSize = 1, MinSize = 1;
    [FromLayout] SceneObject[] Objs = [];
    [FromLayout] ParticleSystem[] Particles = [];
    [FromLayout] TrailRenderer[] Trail = [];

    protected override void FirstFrame()
    {
        var factor = Chance.Range(MinSize, MaxSize);
        foreach (var each in Objs) each.Scale *= factor;
        foreach (var each in Particles) each.startSize *= factor;
        foreach (var each in Trail) each.Widen(factor);
    }
}

/// <summary>Spawns short-lived copies of a template, each turned and stretched in another way.</summary>
public sealed class random_rota_size_bytimes : FxScript
{
    const float CopyLife = 0.9f;

    [FromLayout] int RotaMax = 180, RotaMin;
    [FromLayout] float SizeMax = 2, SizeMin = 1;

    /// <summary>Fixed steps between copies, and until it is spent.</summary>
    [FromLayout] int cycle = 20;
    public int addcycle = 100;
    public SceneObject? trail;

    int addtime;
    StepCounter time;

    protected override void FixedStep()
    {
        if (++addtime >= addcycle || !time.Reaches(cycle) || trail == null) return;
        var copy = Spawn(trail, Owner);
        copy.Destroy(CopyLife);
        Rand(copy);
    }

    void Rand(SceneObject copy)
    {
        copy.Rotation = new(0, 0, Chance.Range(RotaMax, RotaMin));
        copy.Scale = new Vector3(Chance.Range(SizeMax, SizeMin)) with { X = 1 };
    }
}

/// <summary>Lets a tween start after a random number of seconds.</summary>
public sealed class RandomDelay : FxScript
{
    /// <summary>Unless set, the one on its own object.</summary>
    [FromLayout] Tween? tween;
    [FromLayout] float min, max = 1;

    protected override void FirstFrame() => (tween ?? Get<Tween>())?.delay = Chance.Range(min, max);
}
