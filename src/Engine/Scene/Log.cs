namespace Veloria.Engine;

public enum LogLevel { Debug, Info, Warning, Error }

/// <summary>Lines for the developer. The program writes them to its log file; tests read them.</summary>
public static class Log
{
    const int MostRemembered = 10_000;

    /// <summary>Receives every line, on the thread that logs it.</summary>
    public static event Action<LogLevel, string>? Written;

    public static void Debug(string line) => Write(LogLevel.Debug, line);
    public static void Info(string line) => Write(LogLevel.Info, line);
    public static void Warn(string line) => Write(LogLevel.Warning, line);
    public static void Error(string line) => Write(LogLevel.Error, line);

    /// <summary>Logs a line once for each world, for problems that would repeat in every frame.</summary>
    public static void WarnOnce(string line)
    {
        if (IsNew(line)) Warn(line);
    }

    public static void Fault(string place, Exception fault)
    {
        var cause = fault is System.Reflection.TargetInvocationException { InnerException: { } inner } ? inner : fault;
        var line = $"{place}: {cause.GetType().Name}: {cause.Message}";
        if (IsNew(line)) Error($"{line}\n{cause.StackTrace}");
    }

    // Threads without a world run no frames, so nothing repeats there.
    static bool IsNew(string line) => !World.Exists || World.Current.LoggedOnce is { Count: < MostRemembered } logged && logged.Add(line);

    static void Write(LogLevel level, string line) => Written?.Invoke(level, line);
}
