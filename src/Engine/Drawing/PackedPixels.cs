using System.IO.Compression;

namespace Veloria.Engine;

/// <summary>The pixels of a picture made by code. Flat colours take a small part of the room that they take unpacked.</summary>
public sealed class PackedPixels
{
    readonly byte[] packed;

    /// <summary>The bytes that they take unpacked.</summary>
    public int Length { get; }

    public PackedPixels(byte[] pixels)
    {
        using var written = new MemoryStream();
        using (var packer = new DeflateStream(written, CompressionLevel.Fastest, leaveOpen: true)) packer.Write(pixels);
        packed = written.ToArray();
        Length = pixels.Length;
    }

    public byte[] Unpack()
    {
        var pixels = new byte[Length];
        Unpack(pixels);
        return pixels;
    }

    public void Unpack(Span<byte> pixels)
    {
        using var unpacker = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
        unpacker.ReadExactly(pixels);
    }
}
