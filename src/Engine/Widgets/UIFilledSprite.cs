using System.Numerics;

namespace Veloria.Engine;

public enum FillDirection
{
    /// <summary>From the left to the right.</summary>
    Horizontal,

    /// <summary>From the bottom up.</summary>
    Vertical,

    /// <summary>Around the middle, from the top counter-clockwise: a cool-down that runs out clears clockwise.</summary>
    Radial,
}

/// <summary>A picture of which only a part shows: bars, cool-downs, sectors of a wheel.</summary>
public sealed class UIFilledSprite : UISprite
{
    [Keep] float amount = 1;
    [Keep] FillDirection direction;
    [Keep] bool backwards;

    /// <summary>The part that shows, 0..1.</summary>
    public float fillAmount
    {
        get => amount;
        set => Set(ref amount, value > 0 ? MathF.Min(value, 1) : 0); // not a number counts as nothing
    }

    public FillDirection fillDirection { get => direction; set => Set(ref direction, value); }

    /// <summary>Fills from the other end.</summary>
    public bool invert { get => backwards; set => Set(ref backwards, value); }

    public override void OnFill(Quads quads)
    {
        if (sprite is not { } shown || amount <= 0) return;
        if (direction == FillDirection.Radial && amount < 1)
        {
            FillAround(quads, shown);
            return;
        }
        Vector2 from = default, to = Vector2.One;
        if (direction == FillDirection.Horizontal)
            if (backwards) from.X = 1 - amount; else to.X = amount;
        else if (direction == FillDirection.Vertical)
            if (backwards) to.Y = amount; else from.Y = 1 - amount;
        var size = shown.To - shown.From;
        quads.AddPiece(new(from.X, -from.Y), new(to.X, -to.Y), shown.From + from * size, shown.From + to * size, color.Packed);
    }

    void FillAround(Quads quads, AtlasSprite shown)
    {
        var tint = color.Packed;
        var quarters = amount * 4;
        for (var i = 0; i < 4 && quarters > i; i++)
        {
            var part = MathF.Min(quarters - i, 1);
            var end = Rim(i + part);
            quads.Add(At(new(0.5f, 0.5f)), At(Rim(i)), At(part > 0.5f ? Rim(i + 0.5f) : end), At(end));
        }

        Corner At(Vector2 place) =>
            new(new(place.X, -place.Y, 0), shown.From + place * (shown.To - shown.From), tint);
    }

    /// <summary>Where the ray of an angle, in quarter turns from the top, leaves the unit square.</summary>
    Vector2 Rim(float quarters)
    {
        var (sin, cos) = MathF.SinCos(quarters * (MathF.PI / 2));
        var reach = 0.5f / MathF.Max(MathF.Abs(sin), MathF.Abs(cos));
        return new(0.5f + (backwards ? sin : -sin) * reach, 0.5f - cos * reach);
    }
}
