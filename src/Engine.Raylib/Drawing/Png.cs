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
    /// <summary>Rows of pixels, a byte or four each; null for any other kind of file.</summary>
    public static byte[]? Read(byte[] file, out int width, out int height, out int depth)
    {
        width = height = depth = 0;
        if (file.Length < 33 || file[0] != 0x89 || !file.AsSpan(1, 3).SequenceEqual("PNG"u8)) return null;
        width = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(16));
        height = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(20));
        var (bits, kind, interlaced) = (file[24], file[25], file[28]);
        if (bits != 8 || interlaced != 0 || kind is not (0 or 6) || width <= 0 || height <= 0 || (long)width * height > 1 << 28) return null;
        depth = kind == 0 ? 1 : 4;

        using var parts = new MemoryStream(file.Length);
        for (var at = 8; at + 12 <= file.Length;)
        {
            var length = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(at));
            if (length < 0 || at + 12 + length > file.Length) return null;
            var name = file.AsSpan(at + 4, 4);
            if (name.SequenceEqual("IDAT"u8)) parts.Write(file, at + 8, length);
            // A transparent colour key.
            else if (name.SequenceEqual("tRNS"u8)) return null;
            at += 12 + length;
        }
        parts.Position = 0;
        var row = width * depth;
        var pixels = GC.AllocateUninitializedArray<byte>(row * height);
        using var unpacked = new ZLibStream(parts, CompressionMode.Decompress);
        var filter = new byte[1];
        var above = new byte[row].AsSpan();
        try
        {
            for (var y = 0; y < height; y++)
            {
                var line = pixels.AsSpan(y * row, row);
                unpacked.ReadExactly(filter);
                unpacked.ReadExactly(line);
                if (!Undo(filter[0], line, above, depth)) return null;
                above = line;
            }
        }
        catch (Exception fault) when (fault is InvalidDataException or EndOfStreamException) { return null; }
        return pixels;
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
