using System.Numerics;

namespace Veloria.Client;

/// <summary>A flash inside a cloud: it pulses, and takes another size, tilt and brightness in every period.</summary>
public sealed class cloudLight : PeriodicScript
{
    [FromLayout] int widthFrom = 1, widthTo = 1, lengthFrom = 1, lengthTo = 1;
    [FromLayout] Visual? mesh;

    /// <summary>Opacity gained or lost in a second.</summary>
    [FromLayout] float Speed = 1;
    [FromLayout] float angleXfrom = 1, angleXto = 1, lightPowerL = 0.1f, lightPowerH = 0.1f;

    float lightPowerR;
    bool bAdd = true;

    public cloudLight() => RandTime = 10;

    protected override void Frame()
    {
        if (mesh?.OwnMaterial is not { } mater) return;
        var tint = mater.GetColor(Material.Tint);
        var alpha = tint.A + (bAdd ? Speed : -Speed) * Time.Delta;
        if (bAdd ? alpha > lightPowerR : alpha < 0)
        {
            alpha = bAdd ? lightPowerR : 0;
            bAdd = !bAdd;
        }
        mater.SetColor(Material.Tint, tint.With(alpha));
    }

    protected override void Redraw()
    {
        var width = Chance.Range(widthFrom, widthTo);
        var length = Chance.Range(lengthFrom, lengthTo);
        Owner.Scale = new(1, length, width);
        Owner.Rotation = new(Chance.Range(angleXfrom, angleXto), 0, 0);
        lightPowerR = Chance.Range(lightPowerL, lightPowerH);
    }
}

/// <summary>One feeler of a ball: at random intervals it takes another pose, slides its picture in, and fades from half time on.</summary>
public sealed class ball_feeler : FxScript
{
    public int changTimeFrom, changTimeTo;
    [FromLayout] float AngleXFrom, AngleXTo, LengthFrom, LengthTo, WidthFrom, WidthTo;
    public Visual? mesh;
    [FromLayout] float AlphaChangeSpeed = 1, UhangeSpeed = 1;

    int changTime;
    StepCounter TimeNow;
    Material? Mate;
    Color MateColor;
    Vector3 localEulerAngles;
    float offect;

    protected override void FirstFrame()
    {
        Mate = CopyMaterial(mesh);
        MateColor = Mate?.GetColor(Material.Tint) ?? default;
        localEulerAngles = Owner.Rotation;
        Repose();
    }

    void Repose()
    {
        offect = -1;
        changTime = Chance.Range(changTimeFrom, changTimeTo);
        Owner.Rotation = localEulerAngles + Vector3.UnitX * Chance.Range(AngleXFrom, AngleXTo);
        var length = Chance.Range(LengthFrom, LengthTo);
        Owner.Scale = new(1, Chance.Range(WidthFrom, WidthTo), length);
    }

    protected override void FixedStep()
    {
        if (TimeNow.Reaches(changTime))
        {
            MateColor = MateColor.With(1);
            Repose();
        }
        if (TimeNow.Count >= changTime / 2) MateColor = MateColor.With(MateColor.A - Time.Step * AlphaChangeSpeed);
        offect = MathF.Min(offect + Time.Step * UhangeSpeed, 0);
        Mate?.SetColor(Material.Tint, MateColor);
        Mate?.SetOffset(Material.Main, new(offect, 0));
    }
}

/// <summary>Stretches its line between two objects, once.</summary>
public sealed class Lighting_linerender : FxScript
{
    [FromLayout] SceneObject? obj_1, obj_2;

    protected override void FirstFrame()
    {
        if (obj_1 != null && obj_2 != null) Get<LineRenderer>()?.Connect(obj_1.WorldPosition, obj_2.WorldPosition);
    }
}
