using Veloria.Play;

/// <summary>
/// The runtime calls this before the program's own start where DOTNET_STARTUP_HOOKS names this assembly. So a published game, with
/// its own runtime, libraries and content, plays "launch".
/// </summary>
static class StartupHook
{
    public static void Initialize()
    {
        var launch = new LaunchCommand();
        Environment.Exit(launch.Run(new([launch.Name], launch.Usage)));
    }
}
