using System.Globalization;
using Veloria.Engine;

namespace Veloria;

/// <summary>Keeps the developer's lines of this run and the last in the player's folder; warnings also go to the terminal.</summary>
sealed class LogFile : IDisposable
{
    readonly Lock gate = new();
    readonly TimeProvider clock = TimeProvider.System;
    readonly StreamWriter? file;
    readonly long start;

    public LogFile(string path)
    {
        start = clock.GetTimestamp();
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            // Only Windows keeps a second game on this folder from wiping the first one's lines; elsewhere it has to ask.
            if (!OperatingSystem.IsWindows() && File.Exists(path)) File.Open(path, FileMode.Open, FileAccess.Write, FileShare.None).Dispose();
            KeepLast(path);
            file = new(path) { AutoFlush = true };
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { Console.Error.WriteLine($"No log is kept: {fault.Message}"); }
        Log.Written += Write;
    }

    /// <summary>Keeps the log of the run before, which may tell of a fault. If it can't be moved, this run's log replaces it.</summary>
    static void KeepLast(string path)
    {
        try
        {
            if (new FileInfo(path) is { Exists: true, Length: > 0, LinkTarget: null } last) last.MoveTo(FormerOf(path), overwrite: true);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { }
    }

    /// <summary>Where the next start moves the log.</summary>
    public static string FormerOf(string path) => Path.ChangeExtension(path, ".old.txt");

    /// <summary>Whether the last line has reached the file.</summary>
    public bool IsWritten { get; private set; }

    void Write(LogLevel level, string line)
    {
        var stamped = string.Create(CultureInfo.InvariantCulture, $"{clock.GetElapsedTime(start).TotalSeconds,8:F3} {level} {line}");
        lock (gate)
        {
            // A full disk costs lines, no more: who speaks here may be just about to cope with it. So does the end: a line
            // that another thread has begun to say can arrive after the file was closed.
            try
            {
                file?.WriteLine(stamped);
                IsWritten = file != null;
            }
            catch (Exception fault) when (fault is IOException or ObjectDisposedException) { IsWritten = false; }
            if (level >= LogLevel.Warning) Console.Error.WriteLine(stamped);
        }
    }

    public void Dispose()
    {
        Log.Written -= Write;
        lock (gate)
        {
            // It tries once more to write what is left.
            try { file?.Dispose(); }
            catch (IOException) { }
        }
    }
}
