using System.Buffers;
using System.Runtime.InteropServices;

namespace Veloria.Rules;

/// <summary>The system's liblzf: raw blocks, without header or stored length.</summary>
public sealed unsafe class Lzf
{
    // Three bytes of a block stand for 264 at most.
    const int LargestExpansion = 88;

    readonly delegate* unmanaged[Cdecl]<byte*, uint, byte*, uint, uint> compress, decompress;

    Lzf(nint compress, nint decompress)
    {
        this.compress = (delegate* unmanaged[Cdecl]<byte*, uint, byte*, uint, uint>)compress;
        this.decompress = (delegate* unmanaged[Cdecl]<byte*, uint, byte*, uint, uint>)decompress;
    }

    /// <summary>None on a system that lacks the library.</summary>
    public static Lzf? Installed { get; } = Load("liblzf.so.1") ?? Load("liblzf") ?? Load("lzf");

    public static Lzf? Load(string library) =>
        NativeLibrary.TryLoad(library, typeof(Lzf).Assembly, null, out var handle)
        && NativeLibrary.TryGetExport(handle, "lzf_compress", out var compress)
        && NativeLibrary.TryGetExport(handle, "lzf_decompress", out var decompress) ? new(compress, decompress) : null;

    /// <summary>Equal data may give different blocks: the library does not clear its table between calls.</summary>
    public byte[] Compress(ReadOnlySpan<byte> data)
    {
        if (data.IsEmpty) return [];
        for (var size = data.Length * 2; ; size *= 2)
        {
            if (Run(compress, data, size) is { } block) return block;
        }
    }

    /// <summary>None for a damaged block, and for one that holds more than the limit.</summary>
    public byte[]? Decompress(ReadOnlySpan<byte> block, int limit)
    {
        // The library reads a first byte without looking at the length.
        if (block.IsEmpty) return null;
        var largest = Math.Min(limit, (long)block.Length * LargestExpansion);
        for (var size = block.Length * 2L; ; size *= 2)
        {
            if (Run(decompress, block, (int)Math.Min(size, largest)) is { } data) return data;
            if (size >= largest) return null;
        }
    }

    static byte[]? Run(delegate* unmanaged[Cdecl]<byte*, uint, byte*, uint, uint> call, ReadOnlySpan<byte> input, int room)
    {
        var output = ArrayPool<byte>.Shared.Rent(room);
        uint written;
        fixed (byte* from = input, to = output) written = call(from, (uint)input.Length, to, (uint)room);
        var result = written == 0 ? null : output[..(int)written];
        ArrayPool<byte>.Shared.Return(output);
        return result;
    }
}
