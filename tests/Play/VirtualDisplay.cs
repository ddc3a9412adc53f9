using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Veloria.Play;

/// <summary>Starts a display without a screen where the machine has none. It ends with this process.</summary>
static partial class VirtualDisplay
{
    /// <summary>Answers false where nothing can be drawn, and says why on the error output.</summary>
    public static bool Ready()
    {
        if (!OperatingSystem.IsLinux() || Works()) return true;
        try
        {
            // It picks a free number, tells it, and ends when its last guest has left.
            var start = new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 1920x1080x24 -nolisten tcp -terminate") { RedirectStandardOutput = true, RedirectStandardError = true };
            var server = Process.Start(start)!;
            server.ErrorDataReceived += static (_, _) => { };
            server.BeginErrorReadLine();
            if (server.StandardOutput.ReadLine() is { Length: > 0 } number)
            {
                _ = SetVariable("DISPLAY", ":" + number, 1);
                Environment.SetEnvironmentVariable("DISPLAY", ":" + number);
                // Never closed: this is the guest that keeps it alive.
                if (Works()) return true;
            }
        }
        catch (System.ComponentModel.Win32Exception) { }
        Console.Error.WriteLine("No display, and Xvfb doesn't start. On Debian: apt-get install xvfb libgl1-mesa-dri");
        return false;
    }

    static bool Works() => Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 } && OpenDisplay(0) != 0;

    // The runtime keeps its own copy of the environment; native libraries read the real one.
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    internal static partial int SetVariable(string name, string value, int overwrite);

    [LibraryImport("libX11.so.6", EntryPoint = "XOpenDisplay")]
    private static partial nint OpenDisplay(nint name);
}
