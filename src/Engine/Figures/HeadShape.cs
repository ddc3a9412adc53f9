using System.Numerics;

namespace Veloria.Engine.Figures;

/// <summary>The round of a head. Faces, hair and hats are laid on it by angles: around (0 is the front, 90 the right) and up.</summary>
readonly record struct HeadShape(Vector3 Centre, float Radius)
{
    /// <summary>How much narrower the chin is than the brow.</summary>
    public float Taper { get; init; } = 0.2f;

    /// <summary>Beasts have wide, flat and long heads.</summary>
    public Vector3 Size { get; init; } = Vector3.One;

    public Vector3 On(float around, float up, float grow = 1)
    {
        var d = Out(around, up);
        var low = MathF.Max(0, -d.Y);
        var side = 1 - Taper * low * low;
        // Cheeks stand out a little above the chin.
        var cheek = 1 + 0.05f * MathF.Max(0, 1 - MathF.Abs(d.Y + 0.35f) * 3);
        return Centre
            + Size * new Vector3(d.X * side * cheek * 1.05f, d.Y * (d.Y < 0 ? 0.9f : 0.96f), d.Z * (1 - 0.06f * low)) * (Radius * grow);
    }

    public static Vector3 Out(float around, float up)
    {
        var (sin, cos) = MathF.SinCos(around * MathF.PI / 180);
        var (rise, flat) = MathF.SinCos(up * MathF.PI / 180);
        return new(sin * flat, rise, cos * flat);
    }
}
