using System.Buffers.Binary;

namespace Veloria.Engine.Raylib;

/// <summary>A font file and its metrics.</summary>
sealed unsafe class FontFile(string path) : IDisposable
{
    readonly MappedFile file = new(path);

    public byte* Data => file.Data;
    public int Length => file.Length;

    /// <summary>From the deepest to the highest letter, and from the baseline up, in ems.</summary>
    public float Height { get; private set; }
    public float Ascent { get; private set; }

    Span<byte> Bytes => new(Data, Length);

    /// <summary>Null when the file can't be read or is not a font.</summary>
    public static FontFile? Open(string path)
    {
        FontFile? font = null;
        try
        {
            font = new(path);
            if (font.Measure()) return font;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or ArgumentException) { }
        font?.Dispose();
        return null;
    }

    bool Measure()
    {
        if (Bytes.StartsWith("ttcf"u8))
        {
            // raylib expects the table directory at offset 0, so the first font's is copied there in the private mapping.
            var start = BinaryPrimitives.ReadInt32BigEndian(Bytes[12..]);
            var tables = BinaryPrimitives.ReadUInt16BigEndian(Bytes[(start + 4)..]);
            Bytes.Slice(start, 12 + tables * 16).CopyTo(Bytes);
        }
        int head = Table("head"u8), lines = Table("hhea"u8);
        if (head <= 0 || lines <= 0) return false;
        float em = BinaryPrimitives.ReadUInt16BigEndian(Bytes[(head + 18)..]);
        var up = BinaryPrimitives.ReadInt16BigEndian(Bytes[(lines + 4)..]);
        var down = BinaryPrimitives.ReadInt16BigEndian(Bytes[(lines + 6)..]);
        Ascent = up / em;
        Height = (up - down) / em;
        return Height is > 0.1f and < 10;
    }

    int Table(ReadOnlySpan<byte> name)
    {
        for (int i = 0, count = BinaryPrimitives.ReadUInt16BigEndian(Bytes[4..]); i < count; i++)
            if (Bytes.Slice(12 + i * 16, 4).SequenceEqual(name)) return BinaryPrimitives.ReadInt32BigEndian(Bytes[(12 + i * 16 + 8)..]);
        return 0;
    }

    public void Dispose() => file.Dispose();
}
