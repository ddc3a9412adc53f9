using Veloria.Engine;

namespace Veloria.Play;

static class ConsoleLog
{
    public static void ShowWarnings() => Log.Written += static (level, line) =>
    {
        if (level >= LogLevel.Warning) Console.Error.WriteLine(line);
    };
}
