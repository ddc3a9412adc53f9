namespace Veloria.Engine;

public enum LogLevel { Debug, Info, Warning, Error }

/// <summary>Lines for the developer. The program writes them to its log file; tests read them.</summary>
public static class Log
{
    static readonly Lock gate = new();
    static readonly HashSet<string> said = [];

    /// <summary>Where lines go; told on whichever thread speaks.</summary>
    public static event Action<LogLevel, string>? Written;

    public static void Debug(string line) => Write(LogLevel.Debug, line);
    public static void Info(string line) => Write(LogLevel.Info, line);
    public static void Warn(string line) => Write(LogLevel.Warning, line);
    public static void Error(string line) => Write(LogLevel.Error, line);

    /// <summary>Says a line once in the life of the process: what is missing is missing in every frame.</summary>
    public static void WarnOnce(string line)
    {
        lock (gate)
            if (said.Count > 10_000 || !said.Add(line)) return;
        Warn(line);
    }

    public static void Fault(string place, Exception fault)
    {
        var cause = fault is System.Reflection.TargetInvocationException { InnerException: { } inner } ? inner : fault;
        var line = $"{place}: {cause.GetType().Name}: {cause.Message}";
        lock (gate)
            if (said.Count > 10_000 || !said.Add(line)) return;
        Error($"{line}\n{cause.StackTrace}");
    }

    static void Write(LogLevel level, string line) => Written?.Invoke(level, line);
}
