using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Veloria.Rules;

/// <summary>Rows as bytes: their fields in order and without padding, little-endian like every machine that the game runs on.</summary>
public static class ByteTool
{
    public static int GetByteSize<T>() where T : unmanaged => Unsafe.SizeOf<T>();

    public static ReadOnlySpan<byte> GetInfoToBytes<T>(ReadOnlySpan<T> rows) where T : unmanaged => MemoryMarshal.AsBytes(rows);

    /// <summary>Takes rows off the front of the data; false if it is too short for them.</summary>
    public static bool ReadInfoFromBytes<T>(ref ReadOnlySpan<byte> data, int count, out T[] rows) where T : unmanaged
    {
        var size = count * GetByteSize<T>();
        var enough = size <= data.Length;
        rows = enough && count > 0 ? new T[count] : [];
        if (!enough) return false;
        data[..size].CopyTo(MemoryMarshal.AsBytes(rows.AsSpan()));
        data = data[size..];
        return true;
    }
}
