using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>Numbers of the graphics interface that the drawing library takes but doesn't name.</summary>
static class Gl
{
    public const int UnsignedByte = 0x1401, Float = 0x1406;
    const int One = 1, OneMinusSourceAlpha = 0x0303, Add = 0x8006;
    public const int MagFilter = 0x2800, MinFilter = 0x2801, WrapS = 0x2802, WrapT = 0x2803;
    public const int Nearest = 0x2600, Linear = 0x2601, Repeat = 0x2901, ClampToEdge = 0x812F;

    /// <summary>Smooth within the layer whose size fits best. Mixing two layers would double the time of a whole frame in software drawing.</summary>
    public const int LinearInLayer = 0x2701;

    /// <summary>All colours are multiplied by their opacity; light that only adds has none.</summary>
    public static void Blend()
    {
        Rlgl.EnableColorBlend();
        // The library passes over a mode that it believes is set, even when another window's card has it.
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.SetBlendFactorsSeparate(One, OneMinusSourceAlpha, One, OneMinusSourceAlpha, Add, Add);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }
}
