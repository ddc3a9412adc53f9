using System.Runtime.CompilerServices;
using Veloria.Engine;

namespace Veloria.Tests;

/// <summary>Collects the warnings and errors of one test or road, which fail it unless it has declared them.</summary>
sealed class LogWatch : IDisposable
{
    // Follows the work of a test to other threads, while other tests run beside it.
    static readonly AsyncLocal<LogWatch?> current = new();

    readonly List<string> lines = [], expected = [], allowed = [];

    public LogWatch() => current.Value = this;

    [ModuleInitializer]
    internal static void Listen() => Log.Written += static (level, line) =>
    {
        if (level < LogLevel.Warning) return;
        var lines = Current.lines;
        lock (lines) lines.Add(line);
    };

    /// <summary>A test's watch begins with the first thing that it has to note, which may be in the test's constructor.</summary>
    public static LogWatch Current => current.Value ?? new();

    /// <summary>Each of these texts must be part of a logged line, before or after this call. Such lines are no failure.</summary>
    public static void Expect(params string[] texts) => Current.expected.AddRange(texts);

    /// <summary>Lines with one of these texts may come or not.</summary>
    public static void Allow(params string[] texts) => Current.allowed.AddRange(texts);

    /// <summary>The lines so far that nobody has declared, and what was expected in vain.</summary>
    public List<string> Failures()
    {
        lock (lines)
            return
            [
                .. lines.Where(line => !expected.Exists(line.Contains) && !allowed.Exists(line.Contains)).Distinct(),
                .. from text in expected where !lines.Exists(line => line.Contains(text)) select $"Expected in the log, but not there: {text}",
            ];
    }

    /// <summary>The same, for whoever judges the lines as they come: they are forgotten.</summary>
    public List<string> TakeFailures()
    {
        lock (lines)
        {
            var failures = Failures();
            lines.Clear();
            return failures;
        }
    }

    public void Dispose() => current.Value = null;
}
