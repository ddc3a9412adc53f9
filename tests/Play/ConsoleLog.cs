using Veloria.Engine;
using Veloria.Tests;

namespace Veloria.Play;

static class ConsoleLog
{
    /// <summary>But not those about what is known to be unbuilt.</summary>
    public static void ShowWarnings() => Log.Written += static (level, line) =>
    {
        if (level >= LogLevel.Warning && !LogWatch.Ignored(line)) Console.Error.WriteLine(line);
    };
}
