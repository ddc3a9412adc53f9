using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using Tmds.DBus.Protocol;
using Veloria.Engine;

namespace Veloria.Desktop;

/// <summary>Keeps the screen from going dark, or locking itself, until it is disposed; a fight on auto needs no hand for minutes.</summary>
public static partial class AwakeScreen
{
    const string Program = "Veloria", Reason = "A game is running";

    /// <summary>To be disposed on the same thread. Where the system has no way to ask for it, nothing happens.</summary>
    public static IDisposable Keep() => OperatingSystem.IsWindows() ? new ExecutionState() : OperatingSystem.IsMacOS() ? new PowerAssertion() : new ScreenSaver();

    /// <summary>The screen saver of Linux desktops. It forgets the request when the connection ends, however the game ends.</summary>
    internal sealed class ScreenSaver : IDisposable
    {
        const string Name = "org.freedesktop.ScreenSaver", Path = "/org/freedesktop/ScreenSaver";

        readonly Task<(DBusConnection Connection, uint Cookie)?> granted;

        /// <param name="bus">The session's own unless stated.</param>
        public ScreenSaver(string? bus = null) => granted = Task.Run(() => Inhibit(bus));

        /// <summary>Over when the desktop has answered.</summary>
        internal Task Answered => granted;

        static async Task<(DBusConnection Connection, uint Cookie)?> Inhibit(string? bus)
        {
            DBusConnection? connection = null;
            try
            {
                connection = await SessionBus.Connect(bus).ConfigureAwait(false);
                return (connection, await connection.CallMethodAsync(Request(connection),
                    static (message, _) => message.GetBodyReader().ReadUInt32()).ConfigureAwait(false));
            }
            catch (DBusExceptionBase fault)
            {
                Log.Info($"The screen saver can't be held off: {fault.Message}");
                connection?.Dispose();
                return null;
            }
        }

        static MessageBuffer Request(DBusConnection connection)
        {
            using var writer = connection.GetMessageWriter();
            writer.WriteMethodCallHeader(Name, Path, Name, "Inhibit", "ss");
            writer.WriteString(Program);
            writer.WriteString(Reason);
            return writer.CreateMessage();
        }

        public void Dispose()
        {
            if (granted is not { IsCompletedSuccessfully: true, Result: var (connection, cookie) }) return;
            using var writer = connection.GetMessageWriter();
            writer.WriteMethodCallHeader(Name, Path, Name, "UnInhibit", "u", MessageFlags.NoReplyExpected);
            writer.WriteUInt32(cookie);
            connection.TrySendMessage(writer.CreateMessage());
            connection.Dispose();
        }
    }

    /// <summary>Windows counts it for the thread that asks.</summary>
    [SupportedOSPlatform("windows")]
    sealed partial class ExecutionState : IDisposable
    {
        const uint Continuous = 0x80000000, System = 1, Display = 2;

        public ExecutionState() => _ = SetThreadExecutionState(Continuous | System | Display);

        public void Dispose() => _ = SetThreadExecutionState(Continuous);

        [LibraryImport("kernel32")]
        private static partial uint SetThreadExecutionState(uint state);
    }

    [SupportedOSPlatform("macos")]
    sealed partial class PowerAssertion : IDisposable
    {
        const string PowerManagement = "/System/Library/Frameworks/IOKit.framework/IOKit",
            Foundation = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";
        const int Utf8 = 0x08000100, On = 255;

        readonly uint assertion;

        public PowerAssertion()
        {
            nint kind = CFStringCreateWithCString(0, "PreventUserIdleDisplaySleep", Utf8), reason = CFStringCreateWithCString(0, $"{Program}: {Reason}", Utf8);
            _ = IOPMAssertionCreateWithName(kind, On, reason, out assertion);
            CFRelease(kind);
            CFRelease(reason);
        }

        public void Dispose() => _ = IOPMAssertionRelease(assertion);

        [LibraryImport(PowerManagement)]
        private static partial int IOPMAssertionCreateWithName(nint kind, int level, nint reason, out uint assertion);

        [LibraryImport(PowerManagement)]
        private static partial int IOPMAssertionRelease(uint assertion);

        [LibraryImport(Foundation, StringMarshalling = StringMarshalling.Utf8)]
        private static partial nint CFStringCreateWithCString(nint allocator, string text, int encoding);

        [LibraryImport(Foundation)]
        private static partial void CFRelease(nint text);
    }
}
