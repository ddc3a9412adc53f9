using System.Numerics;
using Raylib_cs;

namespace Veloria.Engine.Raylib;

partial class Painter
{
    /// <summary>How far the smoothing looks around, in pixels.</summary>
    const int SmoothingReach = 5;

    /// <summary>
    /// A card multisamples. Without one the smoothing takes some milliseconds, which a fight can't spare; a picture of it can.
    /// </summary>
    bool Smooths(Camera camera) => !Display.HasCard && (window.Frame != 0 || camera != Camera.Main);

    /// <summary>
    /// Blends the stepped edges of figures. Their lines are soft on the outside, so only the pixels of bodies need it; those are
    /// told by their depth, which nothing else writes.
    /// </summary>
    void Smooth(in DrawCall call, Target target)
    {
        var copy = Borrow(target.Width, target.Height);
        var corners = list.Corners.Slice(call.First, call.Count);
        for (var i = 0; i < corners.Length; i += 4) CopyAround(corners[i].Position, corners[i + 2].Position, target, copy);
        target.Use();
        shaders.UseSmoothing(copy.Picture);
        Gl.SetDepthTest(Gl.Greater);
        Rlgl.DisableColorBlend();
        flat.Draw(call.First, call.Count);
        Rlgl.EnableColorBlend();
        Gl.SetDepthTest(Gl.LessOrEqual);
        GiveBack(copy);
    }

    static void CopyAround(Vector3 highLeft, Vector3 lowRight, Target from, Target to)
    {
        int low = Pixel(lowRight.Y * from.Up, from.Height), high = Pixel(highLeft.Y * from.Up, from.Height);
        Gl.CopyPixels(from, to, Math.Max(Pixel(highLeft.X, from.Width) - SmoothingReach, 0), Math.Max(Math.Min(low, high) - SmoothingReach, 0),
            Math.Min(Pixel(lowRight.X, from.Width) + SmoothingReach, from.Width), Math.Min(Math.Max(low, high) + SmoothingReach, from.Height));
    }
}
