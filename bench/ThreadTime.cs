/*
 * Reads the processor time of the calling thread from the system, in milliseconds. Only the
 * difference of two readings taken on the same thread says what a piece of work cost.
 */
using System.ComponentModel;
using System.Runtime.InteropServices;

namespace Veloria.Bench;

/// <summary>
/// What the calling thread has worked itself. Unlike the clock on the wall it stands still while another program has the
/// processor.
/// </summary>
static partial class ThreadTime
{
    const int LinuxThreadClock = 3, MacThreadClock = 16;

    public static double Milliseconds
    {
        get
        {
            // Windows counts in steps of 100 nanoseconds, so 25,000,000 of kernel and user time
            // together are 2500 ms.
            if (OperatingSystem.IsWindows())
                return GetThreadTimes(GetCurrentThread(), out _, out _, out var kernel, out var user) ? (kernel + user) / 10_000.0 : throw new Win32Exception();
            return clock_gettime(OperatingSystem.IsMacOS() ? MacThreadClock : LinuxThreadClock, out var time) == 0
                ? time.Seconds * 1000.0 + time.Nanoseconds / 1_000_000.0
                : throw new Win32Exception();
        }
    }

    /// <summary>
    /// Passed to native code by layout: the seconds must stay first, and both fields are as wide as
    /// a pointer.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    readonly record struct TimeSpec(nint Seconds, nint Nanoseconds);

    [LibraryImport("libc", SetLastError = true)]
    private static partial int clock_gettime(int clock, out TimeSpec time);

    [LibraryImport("kernel32")]
    private static partial nint GetCurrentThread();

    [LibraryImport("kernel32", SetLastError = true)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool GetThreadTimes(nint thread, out long created, out long ended, out long kernel, out long user);
}
