using System.Diagnostics;
using System.Runtime.InteropServices;
using Veloria.Engine.Raylib;

namespace Veloria.Play;

/// <summary>Starts a display without a screen where the machine has none. It ends with this process.</summary>
static partial class VirtualDisplay
{
    /// <summary>Answers false where nothing can be drawn, and says why on the error output.</summary>
    public static bool Ready()
    {
        if (Display.Problem == null) return true;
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
                if (Display.Problem is not { } problem) return true;
                Console.Error.WriteLine(problem);
                return false;
            }
        }
        catch (System.ComponentModel.Win32Exception) { }
        Console.Error.WriteLine("There is no display, and Xvfb doesn't start one. Please install it (Debian: xvfb).");
        return false;
    }

    // The runtime keeps its own copy of the environment; native libraries read the real one.
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    internal static partial int SetVariable(string name, string value, int overwrite);
}
