using Veloria;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Engine.Raylib;

var options = Options.Read(args);
if (options == null) return 2;
using var log = new LogFile(Path.Combine(options.Folder, "log.txt"));
if (Display.Problem is { } problem)
{
    Console.Error.WriteLine(problem);
    return 1;
}
try
{
    Phase("runtime is up");
    var settings = StartSettings.Read(Path.Combine(options.Folder, "start.json"));
    if (options.Gateway != null) settings = settings with { LoginUrl = options.Gateway };
    using var server = new OwnServer(settings, options.Folder);
    using var game = new Game(options.Folder);
    Phase("content is known");
    using var window = new GameWindow(game.World, "Veloria");
    Phase("window is open");
    while (!server.Ready) window.Frame(0);
    var start = StartScene.Make(server.Settings);
    window.EachFrame += () => window.FrameCap = start.FrameCap;
    window.Frame(0);
    Phase("first picture is shown");
    window.Run();
    return 0;
}
catch (Exception fault) when (fault is PlatformNotSupportedException or IOException)
{
    Log.Error(fault.Message);
    return 1;
}

// A slow start is told by its slowest phase.
static void Phase(string what)
{
    using var process = System.Diagnostics.Process.GetCurrentProcess();
    Log.Info($"{(TimeProvider.System.GetLocalNow() - process.StartTime).TotalSeconds:F2} s after the start: {what}.");
}
