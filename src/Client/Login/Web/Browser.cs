using System.ComponentModel;
using System.Diagnostics;

namespace Veloria.Client;

/// <summary>Opens web pages in the player's browser.</summary>
public sealed class Browser
{
    public static Browser Instance => Registry.Current.Get<Browser>();

    /// <summary>Opens an address in the system's browser; tests replace it.</summary>
    public Action<Uri> Shown { get; set; } = Start;

    /// <summary>Addresses come from servers, and the machine would start programs by them as well: only web pages pass.</summary>
    public void Open(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var page) && (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps)) Shown(page);
        else Log.Warn($"'{address}' is no web page and isn't opened.");
    }

    static void Start(Uri page)
    {
        try { Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose(); }
        catch (Exception fault) when (fault is Win32Exception or InvalidOperationException) { Log.Warn($"{page} can't be shown: {fault.Message}"); }
    }
}
