using System.Runtime.InteropServices;

namespace Veloria.Rules;

/// <summary>The system's liblzf.</summary>
public sealed unsafe class SystemLzf : Lzf
{
    readonly delegate* unmanaged[Cdecl]<byte*, uint, byte*, uint, uint> compress, decompress;

    SystemLzf(nint compress, nint decompress)
    {
        this.compress = (delegate* unmanaged[Cdecl]<byte*, uint, byte*, uint, uint>)compress;
        this.decompress = (delegate* unmanaged[Cdecl]<byte*, uint, byte*, uint, uint>)decompress;
    }

    /// <summary>None on a system that lacks the library.</summary>
    public static SystemLzf? Find() => Load("liblzf.so.1") ?? Load("liblzf") ?? Load("lzf");

    static SystemLzf? Load(string library) =>
        NativeLibrary.TryLoad(library, typeof(SystemLzf).Assembly, null, out var handle)
        && NativeLibrary.TryGetExport(handle, "lzf_compress", out var compress)
        && NativeLibrary.TryGetExport(handle, "lzf_decompress", out var decompress) ? new(compress, decompress) : null;

    protected override int Compress(ReadOnlySpan<byte> data, Span<byte> block) => Run(compress, data, block);

    protected override int Decompress(ReadOnlySpan<byte> block, Span<byte> data) => Run(decompress, block, data);

    static int Run(delegate* unmanaged[Cdecl]<byte*, uint, byte*, uint, uint> call, ReadOnlySpan<byte> input, Span<byte> output)
    {
        fixed (byte* from = input, to = output) return (int)call(from, (uint)input.Length, to, (uint)output.Length);
    }
}
