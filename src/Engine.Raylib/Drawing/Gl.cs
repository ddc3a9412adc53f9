using System.Runtime.InteropServices;
using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>What raylib accepts but doesn't name, and what its binding lacks.</summary>
static partial class Gl
{
    public const int UnsignedByte = 0x1401, Float = 0x1406;
    const int One = 1, OneMinusSourceAlpha = 0x0303, Add = 0x8006;
    public const int MagFilter = 0x2800, MinFilter = 0x2801, WrapS = 0x2802, WrapT = 0x2803;
    public const int Nearest = 0x2600, Linear = 0x2601, Repeat = 0x2901, ClampToEdge = 0x812F;

    /// <summary>Bilinear within the nearest mip level. Trilinear filtering would double the frame time under software rendering.</summary>
    public const int LinearInLayer = 0x2701;

    /// <summary>In hundredths of a mip level; below 0 the larger of two is taken.</summary>
    public const int LayerBias = 0x4000;

    public const int LessOrEqual = 0x0203, Greater = 0x0204;
    const int ReadFrame = 0x8CA8, DrawFrame = 0x8CA9, ColourBuffer = 0x4000;

    /// <summary>Copies a rectangle of pixels to the same place of another target. Leaves the targets bound.</summary>
    public static void CopyPixels(Target from, Target to, int left, int low, int right, int high)
    {
        Rlgl.BindFramebuffer(ReadFrame, from.Frame);
        Rlgl.BindFramebuffer(DrawFrame, to.Frame);
        Blit(left, low, right, high, left, low, right, high, ColourBuffer);
    }

    [LibraryImport("raylib", EntryPoint = "rlBlitFramebuffer")]
    private static partial void Blit(int left, int low, int right, int high, int toLeft, int toLow, int toRight, int toHigh, int buffers);

    /// <summary>Linux only; raylib has no call for it.</summary>
    [LibraryImport("libGL.so.1", EntryPoint = "glDepthFunc")]
    public static partial void SetDepthTest(int passes);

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
