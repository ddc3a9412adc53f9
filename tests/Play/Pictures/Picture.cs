/*
 * Joins RGBA pixel blocks of equal size into one raylib image and writes it as a PNG; each block
 * must hold width * height * 4 bytes, since the copying goes through pointers that check no
 * bounds.
 */
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Veloria.Play;

/// <summary>Pixels to be saved; pictures of several moments stand side by side.</summary>
sealed unsafe class Picture(int width, int height, List<byte[]> parts)
{
    /// <summary>
    /// An empty list counts as one part, so the picture still has a size and comes out black.
    /// </summary>
    public int Width => width * Math.Max(parts.Count, 1);
    public int Height => height;

    public void Beside(byte[] pixels) => parts.Add(pixels);

    /// <summary>To be given back with UnloadImage.</summary>
    public Image ToImage(float scale = 1)
    {
        var image = GenImageColor(Width, height, Raylib_cs.Color.Black);
        for (var i = 0; i < parts.Count; i++)
            fixed (byte* pixels = parts[i])
                for (var y = 0; y < height; y++)
                    new ReadOnlySpan<byte>(pixels + y * width * 4, width * 4).CopyTo(new((byte*)image.Data + (y * Width + i * width) * 4, width * 4));
        if (scale != 1) ImageResize(&image, (int)(Width * scale), (int)(height * scale));
        return image;
    }

    public string Save(string file)
    {
        var image = ToImage();
        Save(image, file);
        UnloadImage(image);
        return file;
    }

    public static void Save(Image image, string file)
    {
        // GetFullPath gives even a bare file name a folder, which must exist before File.Create.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using var stream = File.Create(file);
        PngWriter.Write(stream, image.Width, image.Height, new(image.Data, image.Width * image.Height * 4));
    }
}
