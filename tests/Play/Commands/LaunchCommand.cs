using Veloria.Tests;

namespace Veloria.Play;

/// <summary>What the roads leave out: the program's own start, its sockets, and a picture in every frame.</summary>
sealed class LaunchCommand : ICommand
{
    public string Name => "launch";

    public string Usage => """
        launch
            Starts the program as it is shipped and plays a new player from the title to the home screen.
        """;

    public int Run(Arguments arguments)
    {
        if (!VirtualDisplay.Ready()) return 1;
        using var folder = new TempFolder();
        using var log = new LogWatch();
        var failures = Launch.Run(folder.Path, new(), (_, window) =>
        {
            var driver = new LiveDriver(window);
            try
            {
                driver.LogIn();
                driver.ChooseName();
                driver.WaitForHome();
                return log.Failures();
            }
            catch (RoadFailedException failure) { return [failure.Message, .. log.Failures()]; }
        });
        foreach (var failure in failures) Console.WriteLine(failure);
        Console.WriteLine(failures.Count == 0 ? "ok     launch" : "FAILED launch");
        return failures.Count == 0 ? 0 : 1;
    }
}
