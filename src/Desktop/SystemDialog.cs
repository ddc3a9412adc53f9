using System.Runtime.InteropServices;

namespace Veloria.Desktop;

public static partial class SystemDialog
{
    /// <summary>Shows a text on Windows, where the game has no terminal to write it to.</summary>
    public static void Show(string text)
    {
        if (OperatingSystem.IsWindows()) _ = MessageBox(0, text, "Veloria", 0);
    }

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string caption, uint kind);
}
