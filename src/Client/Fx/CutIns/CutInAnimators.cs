using System.Numerics;

namespace Veloria.Client;

/// <summary>Drives values along curves. A frame shows the curves at the time that the frame before it had reached.</summary>
public abstract class CurveAnimator : FxScript
{
    double Nowtime;

    protected float Runtime { get; private set; }

    /// <summary>Multiplies the values of all curves.</summary>
    protected virtual float Factor => 1;

    protected abstract void Apply();

    protected float At(AnimationCurve curve) => curve.Evaluate(Runtime) * Factor;
    protected float At(bool driven, AnimationCurve curve, float otherwise) => driven ? At(curve) : otherwise;

    /// <summary>Seconds of real time since the last frame, so that a cut-in moves while the fight stands still.</summary>
    protected virtual float Elapse()
    {
        var elapsed = (float)(Time.Real - Nowtime);
        Nowtime = Time.Real;
        return elapsed;
    }

    protected override void FirstFrame() => Nowtime = Time.Real;

    protected override void Frame()
    {
        Apply();
        Runtime += Elapse();
    }
}

/// <summary>Drives channels of the colour property <see cref="TexName"/> of its own material.</summary>
public abstract class ColorCurveAnimator : CurveAnimator
{
    [FromLayout] bool bChangeR, bChangeG, bChangeB;
    public bool bChangeA;
    [FromLayout] AnimationCurve RCurve = AnimationCurve.Zero, GCurve = AnimationCurve.Zero, BCurve = AnimationCurve.Zero;
    public AnimationCurve ACurve = AnimationCurve.Zero;
    public string TexName = Material.Main;

    Visual? mesh;
    Color color;

    protected override void FirstFrame()
    {
        base.FirstFrame();
        mesh = Get<Visual>();
        color = mesh?.OwnMaterial?.GetColor(TexName) ?? Color.White;
    }

    protected override void Apply()
    {
        color = new(At(bChangeR, RCurve, color.R), At(bChangeG, GCurve, color.G), At(bChangeB, BCurve, color.B), At(bChangeA, ACurve, color.A));
        mesh?.OwnMaterial?.SetColor(TexName, color);
    }
}

public sealed class PlayCutInColor : ColorCurveAnimator;

/// <summary>Colour curves in game time, for effects that stand still with the fight, and while their object is hidden.</summary>
public sealed class PlayEffectColor : ColorCurveAnimator
{
    protected override float Elapse() => Time.Delta;
}

/// <summary>Colour, size, place and angles together, all multiplied by a factor that is drawn anew now and then.</summary>
public sealed class PlayCutInHead : ColorCurveAnimator
{
    [FromLayout] bool bChangeScaleX, bChangeScaleY, bChangeScaleZ, bChangePosX, bChangePosY, bChangePosZ, bChangeRotaX, bChangeRotaY, bChangeRotaZ;
    [FromLayout] AnimationCurve XScaleCurve = AnimationCurve.Zero, YScaleCurve = AnimationCurve.Zero, ZScaleCurve = AnimationCurve.Zero;
    [FromLayout] AnimationCurve XPosCurve = AnimationCurve.Zero, YPosCurve = AnimationCurve.Zero, ZPosCurve = AnimationCurve.Zero;
    [FromLayout] AnimationCurve XRotaCurve = AnimationCurve.Zero, YRotaCurve = AnimationCurve.Zero, ZRotaCurve = AnimationCurve.Zero;
    [FromLayout] float MinRandTime = 1, MaxRandTime = 1, MinRandValue = 1, MaxRandValue = 1;

    Vector3 Scale, Pos, Rota;
    float RandTime = 1, RandValue = 1;

    protected override float Factor => RandValue;

    protected override void FirstFrame()
    {
        base.FirstFrame();
        Scale = Owner.Scale;
        Pos = Owner.Position;
        Rota = Owner.Rotation;
        DrawJitter();
    }

    void DrawJitter() => (RandTime, RandValue) = (Chance.Range(MinRandTime, MaxRandTime), Chance.Range(MinRandValue, MaxRandValue));

    protected override void Apply()
    {
        base.Apply();
        Owner.Scale = new(At(bChangeScaleX, XScaleCurve, Scale.X), At(bChangeScaleY, YScaleCurve, Scale.Y), At(bChangeScaleZ, ZScaleCurve, Scale.Z));
        Owner.Position = new(At(bChangePosX, XPosCurve, Pos.X), At(bChangePosY, YPosCurve, Pos.Y), At(bChangePosZ, ZPosCurve, Pos.Z));
        Owner.Rotation = new(At(bChangeRotaX, XRotaCurve, Rota.X), At(bChangeRotaY, YRotaCurve, Rota.Y), At(bChangeRotaZ, ZRotaCurve, Rota.Z));
    }

    protected override void Frame()
    {
        base.Frame();
        if (Runtime > RandTime) DrawJitter();
    }
}

/// <summary>A curve for each axis.</summary>
public abstract class VectorCurveAnimator : CurveAnimator
{
    public AnimationCurve XCurve = AnimationCurve.Zero, ZCurve = AnimationCurve.Zero;
    [FromLayout] protected AnimationCurve YCurve = AnimationCurve.Zero;

    protected Vector3 Value => new(At(XCurve), At(YCurve), At(ZCurve));
}

public sealed class PlayCutInPos : VectorCurveAnimator
{
    public bool bChangeX;
    [FromLayout] bool bChangeY, bChangeZ;

    Vector3 pos;

    protected override void FirstFrame()
    {
        base.FirstFrame();
        pos = Owner.Position;
    }

    protected override void Apply() => Owner.Position = new(At(bChangeX, XCurve, pos.X), At(bChangeY, YCurve, pos.Y), At(bChangeZ, ZCurve, pos.Z));
}

public sealed class PlayCutInScale : VectorCurveAnimator
{
    protected override void Apply() => Owner.Scale = Value;
}

/// <summary>Also the turning wheel of windows. Its delay counts game time, so it never starts in a frozen fight.</summary>
public sealed class PlayCutInRota : VectorCurveAnimator
{
    [FromLayout] bool isPlay = true;
    [FromLayout] float delay;

    float playTime;
    int direction = 1;

    protected override float Factor => direction;

    /// <summary>Goes on along the curves after the delay; backwards negates the angles.</summary>
    public void Play(bool forward)
    {
        playTime = 0;
        isPlay = true;
        direction = forward ? 1 : -1;
    }

    public void Stop() => isPlay = false;

    protected override void Apply() => Owner.Rotation = Value;

    protected override void Frame()
    {
        if (isPlay && (playTime += Time.Delta) > delay) base.Frame();
    }
}

public sealed class PlayCutInUV : CurveAnimator
{
    [FromLayout] bool bAddUOffset, bAddVOffset, bAddUTiling, bAddVTiling;
    [FromLayout] AnimationCurve UOffsetCurve = AnimationCurve.Zero, VOffsetCurve = AnimationCurve.Zero;
    [FromLayout] AnimationCurve UTilingCurve = AnimationCurve.Zero, VTilingCurve = AnimationCurve.Zero;
    [FromLayout] string TexName = Material.Main;

    protected override void Apply()
    {
        if (Get<Visual>()?.OwnMaterial is not { } material) return;
        var tiling = material.GetRepeats(TexName);
        material.SetTiling(TexName, new(At(bAddUTiling, UTilingCurve, tiling.X), At(bAddVTiling, VTilingCurve, tiling.Y),
            At(bAddUOffset, UOffsetCurve, 0), At(bAddVOffset, VOffsetCurve, 0)));
    }
}
