using System.Runtime.InteropServices;
using Raylib_cs;

namespace Veloria.Engine.Raylib;

/// <summary>The pixels of an image file: one grey byte each, or premultiplied RGBA.</summary>
sealed unsafe class Decoded
{
    public required PixelBuffer Pixels { get; init; }
    public required int Width { get; init; }
    public required int Height { get; init; }
    public required bool Grey { get; init; }

    /// <summary>Thread-safe. A missing or broken image is replaced by a checkerboard.</summary>
    public static Decoded Read(Texture texture)
    {
        try
        {
            using var file = texture.File!();
            if (file == null) Log.WarnOnce($"Picture '{texture.Name}' is missing.");
            else if (Read(file) is { } read) return read;
            else Log.WarnOnce($"Picture '{texture.Name}' can't be read.");
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.WarnOnce($"Picture '{texture.Name}' can't be read: {fault.Message}");
        }
        return Checker();
    }

    static Decoded? Read(Stream file)
    {
        if (Png.Read(file, out var width, out var height, out var depth) is { } read)
        {
            if (depth == 4) Multiply(read.Span, read.Span);
            return new() { Pixels = read, Width = width, Height = height, Grey = depth == 1 };
        }
        file.Position = 0;
        var whole = new byte[file.Length];
        file.ReadExactly(whole);
        Image image;
        fixed (byte* bytes = whole) fixed (byte* kind = ".png\0"u8) image = Rl.LoadImageFromMemory((sbyte*)kind, bytes, whole.Length);
        if (image.Data == null) return null;
        try
        {
            var grey = image.Format == PixelFormat.UncompressedGrayscale;
            if (!grey && image.Format != PixelFormat.UncompressedR8G8B8A8) Rl.ImageFormat(&image, PixelFormat.UncompressedR8G8B8A8);
            var pixels = new PixelBuffer(image.Width * image.Height * (grey ? 1 : 4));
            var from = new ReadOnlySpan<byte>(image.Data, pixels.Span.Length);
            if (grey) from.CopyTo(pixels.Span);
            else Multiply(from, pixels.Span);
            return new() { Pixels = pixels, Width = image.Width, Height = image.Height, Grey = grey };
        }
        finally { Rl.UnloadImage(image); }
    }

    public static PixelBuffer Multiply(byte[] pixels)
    {
        var multiplied = new PixelBuffer(pixels.Length);
        Multiply(pixels, multiplied.Span);
        return multiplied;
    }

    /// <summary>Premultiplies alpha, so that filtering doesn't bleed transparent texels into an edge.</summary>
    public static void Multiply(ReadOnlySpan<byte> from, Span<byte> to)
    {
        var source = MemoryMarshal.Cast<byte, uint>(from);
        var target = MemoryMarshal.Cast<byte, uint>(to);
        for (var i = 0; i < source.Length; i++)
        {
            var pixel = source[i];
            var alpha = pixel >> 24;
            if (alpha == 255) target[i] = pixel;
            else if (alpha == 0) target[i] = 0;
            else
            {
                // Two colours at a time; (x + 128) * 257 >> 16 divides by 255 and rounds.
                var outer = (pixel & 0xff00ff) * alpha + 0x800080;
                outer = (outer + (outer >> 8 & 0xff00ff)) >> 8 & 0xff00ff;
                var green = (pixel >> 8 & 0xff) * alpha + 0x80;
                target[i] = outer | (green + (green >> 8)) & 0xff00 | alpha << 24;
            }
        }
    }

    static Decoded Checker()
    {
        const int size = 64;
        var pixels = new PixelBuffer(size * size * 4);
        var colours = MemoryMarshal.Cast<byte, uint>(pixels.Span);
        for (var i = 0; i < colours.Length; i++) colours[i] = ((i / 8 ^ i / size / 8) & 1) == 0 ? 0xffff00ff : 0xff202020;
        return new() { Pixels = pixels, Width = size, Height = size, Grey = false };
    }
}
