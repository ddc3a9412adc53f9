using Veloria.Engine;

namespace Veloria.Tests;

/// <summary>What a test's own thread tells the log, while others run beside it.</summary>
sealed class LogLines : List<string>, IDisposable
{
    readonly Thread thread = Thread.CurrentThread;
    readonly LogLevel least;

    public LogLines(LogLevel least = LogLevel.Debug)
    {
        this.least = least;
        Log.Written += Note;
    }

    void Note(LogLevel level, string line)
    {
        if (level >= least && Thread.CurrentThread == thread) Add(line);
    }

    public void Dispose() => Log.Written -= Note;
}
