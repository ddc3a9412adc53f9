/*
 * Gives three lightning effects their own Repose, which PeriodicCell runs after it has chosen a
 * new cell. The two flashes change their owner's transform, and the long one also fades its tint
 * in Frame. The bolt moves two end objects and stretches a line between them.
 */
namespace Veloria.Client;

/// <summary>
/// The order matters: the value serves as the index of the angle to change, 0 for x to 2 for z.
/// </summary>
public enum RotaType { Rota_X, Rota_Y, Rota_Z }

/// <summary>A flash on a floor mesh that takes another cell, tilt, size and place in every period.</summary>
public sealed class random_words_lighting() : PeriodicCell(0, 1)
{
    [FromLayout] RotaType mRotaType;
    [FromLayout] int randomRange = 30, posRange = 1;
    [FromLayout] float sizeFrom = 40, sizeTo = 20;

    protected override void Repose()
    {
        var angles = Owner.Rotation;
        angles[(int)mRotaType] = Chance.Range(-randomRange, randomRange);
        Owner.Rotation = angles;
        Owner.Scale = new(Chance.Range(sizeFrom, sizeTo), 1, Chance.Range(sizeFrom, sizeTo));
        Owner.Position = new(0, Chance.Range(-posRange, posRange), Chance.Range(-posRange, posRange));
    }
}

/// <summary>A long flash on a card mesh that takes another cell, tilt and size in every period and fades within it.</summary>
public sealed class random_words_lighting_L() : PeriodicCell(0, 1)
{
    [FromLayout] int RRangeAngleZ = 30;
    [FromLayout] float StartAlpha = 1, EndAlpha, sizeFrom = 40, sizeTo = 20, nowXYrateH = 3;

    Color TintColor;
    float ChangeSpeed;

    protected override void FirstFrame()
    {
        // The base fetches mater, so it must run before the tint is read.
        base.FirstFrame();
        TintColor = mater?.GetColor(Material.Tint) ?? default;
        // Alpha change per second, so that the fade spans RandTime fixed steps. From 1 to 0 in 10
        // steps of 0.02 seconds it is -5. The minimum of 1 avoids a division by zero.
        ChangeSpeed = (EndAlpha - StartAlpha) / (Math.Max(RandTime, 1) * Time.Step);
    }

    protected override void Repose()
    {
        Owner.Rotation = new(0, 90, Chance.Range(-RRangeAngleZ, RRangeAngleZ));
        var length = Chance.Range(sizeFrom, sizeTo);
        // A length of 30 and a divisor of 2 give a card of 30 by 15.
        Owner.Scale = new(length, length / Chance.Range(1, nowXYrateH + 1), 1);
        TintColor = TintColor.With(StartAlpha);
    }

    protected override void Frame()
    {
        TintColor = TintColor.With(MathF.Max(TintColor.A + Time.Delta * ChangeSpeed, 0));
        mater?.SetColor(Material.Tint, TintColor);
    }
}

/// <summary>A black bolt between two ends that jump about.</summary>
public sealed class thunder_ossel() : PeriodicCell(1, 1)
{
    [FromLayout] int SizeFrome, SizeTo;
    [FromLayout] int StartPos_Y_Max, StartPos_Y_Min, StartPos_Z_Max, StartPos_Z_Min, EndPos_Y_Max, EndPos_Y_Min, EndPos_Z_Max, EndPos_Z_Min;
    [FromLayout] SceneObject? startOBJ, endOBJ;
    [FromLayout] LineRenderer? line;

    protected override Visual? Renderer => Get<LineRenderer>();

    protected override void Repose()
    {
        // Redraw returns before Repose when there is no material, so mater is set here.
        mater!.SetColor(Material.Tint, Color.Black.With(Chance.Range(80, 150) / 255f));
        if (startOBJ == null || endOBJ == null || line == null) return;
        startOBJ.Position = new(0, Chance.Range(StartPos_Y_Max, StartPos_Y_Min), Chance.Range(StartPos_Z_Max, StartPos_Z_Min));
        endOBJ.Position = new(0, Chance.Range(EndPos_Y_Max, EndPos_Y_Min), Chance.Range(EndPos_Z_Max, EndPos_Z_Min));
        line.startWidth = line.endWidth = Chance.Range(SizeFrome, SizeTo);
        // The ends are placed in local space but joined in world space, so this must follow both
        // moves.
        line.Connect(startOBJ.WorldPosition, endOBJ.WorldPosition);
    }
}
