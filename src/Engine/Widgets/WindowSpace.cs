using System.Numerics;

namespace Veloria.Engine;

/// <summary>
/// The space in which windows are laid out: its origin is the middle of the picture, y points up, and it is 640 high,
/// or 768 on narrow screens, however many pixels there are; more where less than 1024 would fit across. Drawing and pointer both
/// go through here.
/// </summary>
public sealed class WindowSpace
{
    /// <summary>The layer of windows, which their camera draws.</summary>
    public const int Layer = 8;

    const float NarrowAspect = 1.45f, LeastWidth = 1024;

    public Vector2 Pixels { get; private set; } = new(1136, 640);
    public Vector2 Size { get; private set; } = new(1136, 640);
    public float Width => Size.X;
    public float Height => Size.Y;
    public float Aspect => Size.X / Size.Y;

    /// <summary>Window units a pixel.</summary>
    public float Zoom => Size.Y / Pixels.Y;

    /// <summary>The size in window units for a size in pixels; a window that was shrunk to nothing keeps a valid size.</summary>
    public static Vector2 SizeFor(int width, int height)
    {
        width = Math.Max(width, 1);
        height = Math.Max(height, 1);
        var high = (float)width / height < NarrowAspect ? 768f : 640f;
        var wide = width * high / height;
        return wide >= LeastWidth ? new(wide, high) : new(LeastWidth, LeastWidth * height / width);
    }

    /// <summary>To be told at start and whenever the window's size in pixels changes.</summary>
    public void Resize(int width, int height)
    {
        Pixels = new(Math.Max(width, 1), Math.Max(height, 1));
        Size = SizeFor(width, height);
    }

    /// <summary>A place in pixels, from the top left corner, in window units.</summary>
    public Vector2 FromPixels(Vector2 at) => new((at.X - Pixels.X / 2) * Zoom, (Pixels.Y / 2 - at.Y) * Zoom);

    public Vector2 ToPixels(Vector2 at) => new(at.X / Zoom + Pixels.X / 2, Pixels.Y / 2 - at.Y / Zoom);
}
