using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>OpenGL constants that raylib accepts but doesn't name.</summary>
static class Gl
{
    public const int UnsignedByte = 0x1401, Float = 0x1406;
    const int One = 1, OneMinusSourceAlpha = 0x0303, Add = 0x8006;
    public const int MagFilter = 0x2800, MinFilter = 0x2801, WrapS = 0x2802, WrapT = 0x2803;
    public const int Nearest = 0x2600, Linear = 0x2601, Repeat = 0x2901, ClampToEdge = 0x812F;

    /// <summary>Bilinear within the nearest mip level. Trilinear filtering would double the frame time under software rendering.</summary>
    public const int LinearInLayer = 0x2701;

    /// <summary>Colours are premultiplied; additive light has alpha 0.</summary>
    public static void Blend()
    {
        Rlgl.EnableColorBlend();
        // raylib skips a blend mode that it believes is set, even if that was in another window's GL context.
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.SetBlendFactorsSeparate(One, OneMinusSourceAlpha, One, OneMinusSourceAlpha, Add, Add);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }
}
