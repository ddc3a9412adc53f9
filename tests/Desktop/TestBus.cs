using System.Diagnostics;
using Tmds.DBus.Protocol;

namespace Veloria.Tests.Desktop;

/// <summary>A desktop session's bus of a test's own: it starts no services, and nothing leads to what the player has.</summary>
sealed class TestBus : IDisposable
{
    readonly TempFolder folder = new();
    readonly List<Process> programs = [];

    public TestBus()
    {
        var settings = folder.Write("bus.conf", $"""
            <busconfig>
              <type>session</type>
              <listen>unix:dir={folder.Path}</listen>
              <policy context="default">
                <allow send_destination="*"/>
                <allow receive_sender="*"/>
                <allow own="*"/>
              </policy>
            </busconfig>
            """);
        Address = Start("dbus-daemon", "--nofork", "--print-address", "--config-file=" + settings).StandardOutput.ReadLine()
            ?? throw new InvalidOperationException("dbus-daemon has not started.");
    }

    public string Address { get; } = "";

    public async Task<DBusConnection> Connect()
    {
        var connection = new DBusConnection(Address);
        await connection.ConnectAsync();
        return connection;
    }

    /// <summary>Adds a keyring, which the player's login has opened.</summary>
    public async Task StartKeyring()
    {
        // Only this program reads its input: another may have closed it before the password is written.
        var keyring = Start("gnome-keyring-daemon", "--foreground", "--unlock", "--components=secrets", "--control-directory=" + folder.Path);
        keyring.StandardInput.Write("the password of a test's keyring");
        keyring.StandardInput.Close();
        using var connection = await Connect();
        using var name = await connection.WatchNameOwnerAsync("org.freedesktop.secrets");
        await name.WaitForOwnerAsync().WaitAsync(TimeSpan.FromSeconds(20));
    }

    Process Start(string program, params string[] arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardInput = true, RedirectStandardOutput = true };
        foreach (var name in (string[])["HOME", "XDG_DATA_HOME", "XDG_RUNTIME_DIR"]) start.Environment[name] = folder.Path;
        start.Environment["DBUS_SESSION_BUS_ADDRESS"] = Address;
        var process = Process.Start(start)!;
        programs.Add(process);
        return process;
    }

    public void Dispose()
    {
        foreach (var program in Enumerable.Reverse(programs))
        {
            program.Kill();
            program.WaitForExit();
            program.Dispose();
        }
        folder.Dispose();
    }
}

/// <summary>A test of what only Linux desktops have.</summary>
sealed class LinuxFactAttribute : FactAttribute
{
    public LinuxFactAttribute() => Skip = OperatingSystem.IsLinux() ? null! : "This is done differently on other systems.";
}
