using Veloria.Engine;

namespace Veloria.Tests.Client.Core;

public class LogFileTests
{
    [Fact]
    public void Log_is_kept_from_a_second_game_on_the_same_folder_and_until_the_next_has_ended()
    {
        using var folder = new TempFolder();
        var path = Path.Combine(folder.Path, "log.txt");
        using (new LogFile(path))
        {
            Log.Info("what the first game says");
            using (new LogFile(path)) { }
        }
        Assert.Contains("what the first game says", File.ReadAllText(path));

        using (new LogFile(path)) Log.Info("what the next game says");
        var next = File.ReadAllText(path);
        Assert.Contains("what the next game says", next);
        Assert.DoesNotContain("what the first game says", next);
        Assert.Contains("what the first game says", File.ReadAllText(Path.Combine(folder.Path, "log.old.txt")));
    }

    [Fact]
    public void Log_line_written_while_the_file_closes_throws_nothing()
    {
        using var folder = new TempFolder();
        LogFile? file = null;
        void Close(LogLevel level, string line) => file?.Dispose();
        Log.Written += Close;
        try
        {
            // It hears of the line after the one who closes it.
            file = new(Path.Combine(folder.Path, "log.txt"));
            Assert.Null(Record.Exception(static () => Log.Info("what comes too late")));
        }
        finally { Log.Written -= Close; }
    }

    [Fact]
    public void Logging_to_a_full_disk_throws_nothing()
    {
        // The device that is always full.
        if (!OperatingSystem.IsLinux()) return;
        Assert.Null(Record.Exception(static () =>
        {
            using (new LogFile("/dev/full")) Log.Info("what nobody will read");
        }));
    }
}
