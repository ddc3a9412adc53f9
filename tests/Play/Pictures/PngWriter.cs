/*
 * Writes four-channel pixels as a PNG made of a header chunk, one chunk of zlib-packed rows and an
 * empty end chunk, where Write builds the contents and WriteChunk frames each with its length and
 * checksum.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Veloria.Play;

/// <summary>Packs pictures quickly. Raylib packs them smaller, but takes a fifteenth of the time of all roads for it.</summary>
static class PngWriter
{
    const uint CrcPolynomial = 0xedb88320;
    const byte BitsPerChannel = 8, Rgba = 6, Unfiltered = 0;

    /// <summary>
    /// The checksum's change for each byte value, worked out once: 0x80 is shifted seven times to
    /// 1, and the eighth step leaves CrcPolynomial itself.
    /// </summary>
    static readonly uint[] crcOfByte = [.. Enumerable.Range(0, 256).Select(static value =>
    {
        var crc = (uint)value;
        for (var bit = 0; bit < 8; bit++) crc = (crc & 1) == 0 ? crc >> 1 : crc >> 1 ^ CrcPolynomial;
        return crc;
    })];

    /// <param name="pixels">Four bytes each.</param>
    public static void Write(Stream file, int width, int height, ReadOnlySpan<byte> pixels)
    {
        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        (header[8], header[9]) = (BitsPerChannel, Rgba);

        using var rows = new MemoryStream();
        // The packer must be closed before rows is read, as closing writes out the last packed
        // bytes.
        using (var packed = new ZLibStream(rows, CompressionLevel.Fastest, leaveOpen: true))
            for (var y = 0; y < height; y++)
            {
                packed.WriteByte(Unfiltered);
                packed.Write(pixels.Slice(y * width * 4, width * 4));
            }

        file.Write([0x89, .. "PNG\r\n"u8, 0x1a, (byte)'\n']);
        WriteChunk(file, [.. "IHDR"u8, .. header]);
        WriteChunk(file, [.. "IDAT"u8, .. rows.ToArray()]);
        WriteChunk(file, [.. "IEND"u8]);
    }

    /// <param name="chunk">Its name and its data.</param>
    static void WriteChunk(Stream file, byte[] chunk)
    {
        var crc = uint.MaxValue;
        foreach (var value in chunk) crc = crc >> 8 ^ crcOfByte[(byte)(crc ^ value)];
        Span<byte> number = stackalloc byte[4];
        // The length leaves out the four bytes of the name, so IEND has 0, while the checksum
        // covers name and data.
        BinaryPrimitives.WriteInt32BigEndian(number, chunk.Length - 4);
        file.Write(number);
        file.Write(chunk);
        BinaryPrimitives.WriteUInt32BigEndian(number, ~crc);
        file.Write(number);
    }
}
