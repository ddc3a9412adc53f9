using System.Runtime.InteropServices;

namespace Veloria.Engine.Raylib;

static partial class Memory
{
    const int TrimThreshold = -1, TopPad = -2, MostArenas = -8;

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
            // Otherwise each thread that decodes pictures would keep room for them.
            _ = SetOption(MostArenas, 1);
        }
        catch (Exception fault) when (IsOtherLibrary(fault)) { }
    }

    /// <summary>Returns what is free now, and <see cref="Keep"/> keeps otherwise.</summary>
    public static void Trim()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { _ = Trim(0); }
        catch (Exception fault) when (IsOtherLibrary(fault)) { }
    }

    // Not glibc: there is nothing to tune.
    static bool IsOtherLibrary(Exception fault) => fault is DllNotFoundException or EntryPointNotFoundException;

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint pad);
}
