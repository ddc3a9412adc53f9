using System.Runtime.InteropServices;

namespace Veloria.Engine.Raylib;

static partial class Memory
{
    const int TrimThreshold = -1, TopPad = -2;

    /// <summary>
    /// Software rendering allocates and frees megabytes in every frame. By default malloc returns them to the system each
    /// time, which makes a change of material thirty times as slow.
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
            // Not glibc: there is nothing to tune.
        }
    }

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
