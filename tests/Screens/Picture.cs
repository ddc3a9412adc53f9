using System.Runtime.CompilerServices;
using Raylib_cs;
using Color = Veloria.Engine.Color;

namespace Veloria.Tests.Screens;

/// <summary>What a window showed; the first row is the top one.</summary>
public sealed class Picture(byte[] pixels, int width, int height)
{
    const float Tolerance = 0.03f;

    public int Width { get; } = width;
    public int Height { get; } = height;

    public Color this[int x, int y]
    {
        get
        {
            var at = (y * Width + x) * 4;
            return new(pixels[at] / 255f, pixels[at + 1] / 255f, pixels[at + 2] / 255f);
        }
    }

    public static bool Alike(Color a, Color b, float tolerance = Tolerance) =>
        Math.Abs(a.R - b.R) <= tolerance && Math.Abs(a.G - b.G) <= tolerance && Math.Abs(a.B - b.B) <= tolerance;

    /// <summary>The smallest rectangle that holds every pixel of a colour: left, top, right, bottom, the last two outside.</summary>
    public (int Left, int Top, int Right, int Bottom) Find(Color colour, float tolerance = Tolerance)
    {
        var found = (Left: Width, Top: Height, Right: 0, Bottom: 0);
        for (var y = 0; y < Height; y++)
            for (var x = 0; x < Width; x++)
                if (Alike(this[x, y], colour, tolerance))
                    found = (Math.Min(found.Left, x), Math.Min(found.Top, y), Math.Max(found.Right, x + 1), Math.Max(found.Bottom, y + 1));
        return found;
    }

    /// <summary>Checks one pixel; on a miss the whole picture is kept for looking at.</summary>
    public void Is(Color expected, int x, int y, [CallerMemberName] string test = "")
    {
        if (!Alike(this[x, y], expected)) Assert.Fail($"({x}, {y}) is {this[x, y]}, not {expected}. See {Save(test)}");
    }

    public void Check(bool holds, string what, [CallerMemberName] string test = "")
    {
        if (!holds) Assert.Fail($"{what} See {Save(test)}");
    }

    public unsafe string Save(string name)
    {
        var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures"));
        var file = Path.Combine(folder.FullName, name + ".png");
        fixed (byte* data = pixels)
            Raylib_cs.Raylib.ExportImage(new() { Data = data, Width = Width, Height = Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 }, file);
        return file;
    }

    public static unsafe byte[] Png(int width, int height, Func<int, int, Color> colour)
    {
        var pixels = new uint[width * height];
        for (var i = 0; i < pixels.Length; i++) pixels[i] = colour(i % width, i / width).Packed;
        int size;
        fixed (void* data = pixels)
        fixed (byte* kind = ".png\0"u8)
        {
            var file = Raylib_cs.Raylib.ExportImageToMemory(new() { Data = data, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 }, (sbyte*)kind, &size);
            var bytes = new ReadOnlySpan<byte>(file, size).ToArray();
            Raylib_cs.Raylib.MemFree(file);
            return bytes;
        }
    }
}
