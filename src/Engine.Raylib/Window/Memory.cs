using System.Runtime.InteropServices;

namespace Veloria.Engine.Raylib;

static partial class Memory
{
    const int TrimThreshold = -1, TopPad = -2;

    /// <summary>
    /// Software drawing takes and frees megabytes in every frame. The C library would hand them back to the system each
    /// time, which makes a change of material thirty times as dear.
    /// </summary>
    public static void Keep()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            _ = SetOption(TrimThreshold, 512 << 20);
            _ = SetOption(TopPad, 64 << 20);
        }
        catch (Exception fault) when (fault is DllNotFoundException or EntryPointNotFoundException)
        {
            // Another C library than glibc; then it is its own business.
        }
    }

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
