using System.Buffers;

namespace Veloria.Rules;

/// <summary>Raw LZF blocks, without header or stored length.</summary>
public abstract class Lzf
{
    // Three bytes of a block stand for 264 at most.
    const int LargestExpansion = 88;

    delegate int Codec(ReadOnlySpan<byte> input, Span<byte> output);

    /// <summary>The system's library, or our own code where that is missing.</summary>
    public static Lzf Default { get; } = SystemLzf.Find() ?? (Lzf)new ManagedLzf();

    /// <summary>Equal data may give different blocks: the library does not clear its table between calls.</summary>
    public byte[] Compress(ReadOnlySpan<byte> data)
    {
        if (data.IsEmpty) return [];
        for (var size = data.Length * 2; ; size *= 2)
        {
            if (Run(Compress, data, size) is { } block) return block;
        }
    }

    /// <summary>None for a damaged block, and for one that holds more than the limit.</summary>
    public byte[]? Decompress(ReadOnlySpan<byte> block, int limit)
    {
        if (block.IsEmpty) return null;
        var largest = Math.Min(limit, (long)block.Length * LargestExpansion);
        for (var size = block.Length * 2L; ; size *= 2)
        {
            if (Run(Decompress, block, (int)Math.Min(size, largest)) is { } data) return data;
            if (size >= largest) return null;
        }
    }

    /// <summary>Neither is called without input. The answer is the number of bytes written, or 0 if they don't fit.</summary>
    protected abstract int Compress(ReadOnlySpan<byte> data, Span<byte> block);

    /// <inheritdoc cref="Compress(ReadOnlySpan{byte}, Span{byte})"/>
    protected abstract int Decompress(ReadOnlySpan<byte> block, Span<byte> data);

    static byte[]? Run(Codec codec, ReadOnlySpan<byte> input, int room)
    {
        var output = ArrayPool<byte>.Shared.Rent(room);
        var written = codec(input, output.AsSpan(0, room));
        var result = written == 0 ? null : output[..written];
        ArrayPool<byte>.Shared.Return(output);
        return result;
    }
}
