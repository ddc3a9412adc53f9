using System.Runtime.InteropServices;

namespace Veloria.Engine.Raylib;

/// <summary>
/// Pixels on their way to the graphics driver. They lie outside the managed heap, which would keep their room for long after:
/// the largest atlas takes 50 MB.
/// </summary>
sealed unsafe class PixelBuffer(int length) : IDisposable
{
    byte* data = (byte*)NativeMemory.Alloc((nuint)length);

    public Span<byte> Span => data == null ? throw new ObjectDisposedException(nameof(PixelBuffer)) : new(data, length);

    public void Dispose()
    {
        NativeMemory.Free(data);
        data = null;
        GC.SuppressFinalize(this);
    }

    // A picture that was prepared may never be drawn.
    ~PixelBuffer() => NativeMemory.Free(data);
}
