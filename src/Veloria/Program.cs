using Veloria;
using Veloria.Client;
using Veloria.Desktop;
using Veloria.Engine;
using Veloria.Engine.Raylib;

if (args is ["--help"])
{
    Console.WriteLine(Options.Help);
    SystemDialog.Show(Options.Help);
    return 0;
}
Memory.Keep();
var options = Options.Read(args);
if (options == null) return 2;
var logPath = Path.GetFullPath(Path.Combine(options.Folder, "log.txt"));
using var log = new LogFile(logPath);
// Any thread's; the process ends when this returns.
AppDomain.CurrentDomain.UnhandledException += (_, end) =>
{
    Log.Error($"Veloria ends with a fault: {end.ExceptionObject}");
    var reason = log.IsWritten
        ? $"Veloria has to end. What went wrong is in {logPath}, and after the next start in {Path.GetFileName(LogFile.FormerOf(logPath))}."
        : $"Veloria has to end: {end.ExceptionObject}";
    Console.Error.WriteLine(reason);
    SystemDialog.Show(reason);
};
if (Display.Problem is { } problem)
{
    Console.Error.WriteLine(problem);
    return 1;
}
Display.ExpectWindow();
try
{
    Launch.Phase("runtime is up");
    var settings = StartSettings.Read(Path.Combine(options.Folder, "start.json"));
    if (options.Gateway != null) settings = settings with { LoginUrl = options.Gateway };
    return Launch.Run(options.Folder, settings, static (game, window) =>
    {
        // Here and not in the launch: tests and tools leave the player's own desktop alone.
        game.World.SetService<ISecretStore>(new SystemKeyring());
        using var awake = AwakeScreen.Keep();
        window.Run();
        return 0;
    });
}
catch (Exception fault) when (fault is PlatformNotSupportedException or IOException or UnauthorizedAccessException)
{
    var reason = fault is UnauthorizedAccessException
        ? $"Veloria may not use {options.Folder}: {fault.Message} Please allow it, or name another folder with --folder."
        : fault.Message;
    Log.Error(reason);
    // Without graphics or content there is nothing of our own to show it with.
    if (fault is not PlatformNotSupportedException && Directory.Exists(AssetStore.BuiltFolder)) Launch.Explain(reason);
    else SystemDialog.Show(reason);
    return 1;
}
