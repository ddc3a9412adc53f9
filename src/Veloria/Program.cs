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
    Launch.Phase("runtime is up");
    var settings = StartSettings.Read(Path.Combine(options.Folder, "start.json"));
    if (options.Gateway != null) settings = settings with { LoginUrl = options.Gateway };
    return Launch.Run(options.Folder, settings, static (_, window) =>
    {
        window.Run();
        return 0;
    });
}
catch (Exception fault) when (fault is PlatformNotSupportedException or IOException or UnauthorizedAccessException)
{
    Log.Error(fault.Message);
    return 1;
}
