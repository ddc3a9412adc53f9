/*
 * A private bus carries the calls between AwakeScreen.ScreenSaver and a recorder that plays the
 * desktop's screen saver service. The recorder passes each call through a channel to the test,
 * which waits for it with Next. The second test leaves the service out.
 */
using System.Threading.Channels;
using Tmds.DBus.Protocol;
using Veloria.Desktop;

namespace Veloria.Tests.Desktop;

public sealed class AwakeScreenTests : IDisposable
{
    readonly TestBus bus = new();

    public void Dispose() => bus.Dispose();

    [LinuxFact]
    public async Task The_screen_saver_is_held_off_until_the_game_ends()
    {
        using var desktop = await bus.Connect();
        var saver = new RecordingScreenSaver();
        desktop.AddMethodHandler(saver);
        // The handler is in place before the name is taken, and the name before ScreenSaver calls,
        // so the first call finds somebody to answer.
        await desktop.RequestNameAsync("org.freedesktop.ScreenSaver", RequestNameOptions.Default);

        var awake = new AwakeScreen.ScreenSaver(bus.Address);
        Assert.Equal("Inhibit Veloria", await saver.Next());
        // The number 17 arrives with the answer, and UnInhibit has to send it back.
        await awake.Answered;
        awake.Dispose();
        Assert.Equal("UnInhibit 17", await saver.Next());
    }

    [LinuxFact]
    public async Task Missing_screen_saver_service_causes_no_error()
    {
        using var awake = new AwakeScreen.ScreenSaver(bus.Address);
        // Answered must end without an exception even when nobody owns the name.
        await awake.Answered;
    }

    sealed class RecordingScreenSaver : IPathMethodHandler
    {
        readonly Channel<string> calls = Channel.CreateUnbounded<string>();

        public string Path => "/org/freedesktop/ScreenSaver";
        public bool HandlesChildPaths => false;

        /// <summary>
        /// The time limit turns a call that never comes into a failure instead of a test that
        /// hangs.
        /// </summary>
        public async Task<string> Next() => await calls.Reader.ReadAsync().AsTask().WaitAsync(TimeSpan.FromSeconds(20));

        public ValueTask HandleMethodAsync(MethodContext context)
        {
            var method = context.Request.MemberAsString;
            var reader = context.Request.GetBodyReader();
            // Inhibit begins with the program's name, UnInhibit carries just the number.
            calls.Writer.TryWrite($"{method} {(method == "Inhibit" ? reader.ReadString() : reader.ReadUInt32())}");
            if (method != "Inhibit") return default;
            using var reply = context.CreateReplyWriter("u");
            reply.WriteUInt32(17);
            context.Reply(reply.CreateMessage());
            return default;
        }
    }
}
