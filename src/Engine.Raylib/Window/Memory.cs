using System.Runtime.InteropServices;

namespace Veloria.Engine.Raylib;

/// <summary>How malloc deals with what the graphics driver and the decoding of pictures take.</summary>
public static partial class Memory
{
    const int TrimThreshold = -1, TopPad = -2, MapThreshold = -3, MostMaps = -4, MostArenas = -8;
    const int UsualMaps = 65536, LargePage = 2 << 20, UseLargePages = 14;

    /// <summary>About what all pictures on the graphics card may take.</summary>
    const int Reserved = 256 << 20;

    /// <summary>
    /// Software rendering allocates and frees megabytes in every frame. By default malloc returns them to the system each
    /// time, which makes a change of material thirty times as slow. Belongs at the very start of the program: an arena that a
    /// thread already has stays, and keeps all that was ever freed in it.
    /// </summary>
    public static void Keep()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            _ = SetOption(TrimThreshold, 512 << 20);
            _ = SetOption(TopPad, 1 << 20);
            // Pictures beyond the reserve get memory of their own, which goes back as soon as it is freed. By default this ends with
            // the first large one.
            _ = SetOption(MapThreshold, 1 << 20);
            // Otherwise each thread that decodes pictures would keep room for them.
            _ = SetOption(MostArenas, 1);
            Reserve();
        }
        catch (Exception fault) when (IsOtherLibrary(fault)) { }
    }

    /// <summary>Returns what is free now, and <see cref="Keep"/> keeps otherwise.</summary>
    internal static void Trim()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            _ = Trim(0);
            Reserve();
        }
        catch (Exception fault) when (IsOtherLibrary(fault)) { }
    }

    /// <summary>
    /// Grows the heap by addresses alone, and asks for large pages there. Most of the time that a fresh picture takes is the first
    /// touch of its memory, and that is up to thirty times as quick in them.
    /// </summary>
    static void Reserve()
    {
        // Without mappings the block lies in the heap, which then keeps its addresses.
        _ = SetOption(MostMaps, 0);
        var block = Allocate(Reserved);
        _ = SetOption(MostMaps, UsualMaps);
        if (block == 0) return;
        var start = (block + LargePage - 1) & -LargePage;
        _ = Advise(start, block + Reserved - start, UseLargePages);
        Free(block);
    }

    // Not glibc: there is nothing to tune.
    static bool IsOtherLibrary(Exception fault) => fault is DllNotFoundException or EntryPointNotFoundException;

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc.so.6", EntryPoint = "malloc")]
    private static partial nint Allocate(nint size);

    [LibraryImport("libc.so.6", EntryPoint = "free")]
    private static partial void Free(nint block);

    [LibraryImport("libc.so.6", EntryPoint = "madvise")]
    private static partial int Advise(nint start, nint length, int advice);

    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint pad);
}
