using System.IO.Compression;

namespace Veloria.Engine;

/// <summary>The pixels of a picture made by code. Flat colours take a small part of the room that they take unpacked.</summary>
public sealed class PackedPixels
{
    readonly byte[] packed;
    readonly int length;

    public PackedPixels(byte[] pixels)
    {
        using var written = new MemoryStream();
        using (var packer = new DeflateStream(written, CompressionLevel.Fastest, leaveOpen: true)) packer.Write(pixels);
        (packed, length) = (written.ToArray(), pixels.Length);
    }

    public byte[] Unpack()
    {
        var pixels = new byte[length];
        using var unpacker = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
        unpacker.ReadExactly(pixels);
        return pixels;
    }
}
