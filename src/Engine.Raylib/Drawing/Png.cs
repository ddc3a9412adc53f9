using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Veloria.Engine.Raylib;

/// <summary>
/// Decodes the two kinds of PNG that the content build writes, grey and RGBA, twice as fast as raylib: the first
/// opening of a window waits for its large atlases.
/// </summary>
static class Png
{
    const int HeaderSize = 33;

    /// <summary>Rows of pixels, a byte or four each; null for any other kind of file.</summary>
    public static PixelBuffer? Read(Stream file, out int width, out int height, out int depth)
    {
        width = height = depth = 0;
        Span<byte> header = stackalloc byte[HeaderSize];
        if (file.ReadAtLeast(header, HeaderSize, throwOnEndOfStream: false) < HeaderSize) return null;
        if (header[0] != 0x89 || !header[1..4].SequenceEqual("PNG"u8)) return null;
        width = BinaryPrimitives.ReadInt32BigEndian(header[16..]);
        height = BinaryPrimitives.ReadInt32BigEndian(header[20..]);
        var bits = header[24];
        var kind = header[25];
        var interlaced = header[28];
        if (bits != 8 || interlaced != 0 || kind is not (0 or 6) || width <= 0 || height <= 0 || (long)width * height > 1 << 28) return null;
        depth = kind == 0 ? 1 : 4;

        var row = width * depth;
        var pixels = new PixelBuffer(row * height);
        var isWhole = false;
        try
        {
            using var unpacked = new ZLibStream(new PngData(file), CompressionMode.Decompress);
            isWhole = ReadRows(unpacked, pixels.Span, row, depth);
        }
        catch (Exception fault) when (fault is InvalidDataException or EndOfStreamException) { }
        if (isWhole) return pixels;
        pixels.Dispose();
        return null;
    }

    static bool ReadRows(ZLibStream unpacked, Span<byte> pixels, int row, int depth)
    {
        var filter = new byte[1];
        ReadOnlySpan<byte> above = new byte[row];
        for (var at = 0; at < pixels.Length; at += row)
        {
            var line = pixels.Slice(at, row);
            unpacked.ReadExactly(filter);
            unpacked.ReadExactly(line);
            if (!Undo(filter[0], line, above, depth)) return false;
            above = line;
        }
        return true;
    }

    // Undoes the PNG row filters.
    static bool Undo(byte filter, Span<byte> line, ReadOnlySpan<byte> above, int depth)
    {
        switch (filter)
        {
            case 0: return true;
            case 1 when depth == 4:
                var sum = Vector128<byte>.Zero;
                foreach (ref var pixel in MemoryMarshal.Cast<byte, uint>(line))
                {
                    sum += Vector128.CreateScalar(pixel).AsByte();
                    pixel = sum.AsUInt32().ToScalar();
                }
                return true;
            case 1:
                for (var i = depth; i < line.Length; i++) line[i] += line[i - depth];
                return true;
            case 2:
                for (var i = 0; i < line.Length; i++) line[i] += above[i];
                return true;
            case 3:
                for (var i = 0; i < line.Length; i++) line[i] += (byte)(((i < depth ? 0 : line[i - depth]) + above[i]) / 2);
                return true;
            case 4:
                for (var i = 0; i < line.Length; i++) line[i] += i < depth ? above[i] : Nearest(line[i - depth], above[i], above[i - depth]);
                return true;
            default: return false;
        }
    }

    static byte Nearest(int left, int up, int corner)
    {
        int byLeft = Math.Abs(up - corner), byUp = Math.Abs(left - corner), byCorner = Math.Abs(left + up - 2 * corner);
        return (byte)(byLeft <= byUp && byLeft <= byCorner ? left : byUp <= byCorner ? up : corner);
    }
}
