using Veloria.Engine;

namespace Veloria.Tests.Client.Core;

public class LogFileTests
{
    [Fact]
    public void A_second_game_on_the_folder_leaves_the_first_ones_lines_alone()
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
    }

    [Fact]
    public void A_line_said_while_the_file_closes_is_lost_and_nothing_else()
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
    public void A_full_disk_costs_the_lines_and_not_the_game()
    {
        // The device that is always full.
        if (!OperatingSystem.IsLinux()) return;
        Assert.Null(Record.Exception(static () =>
        {
            using (new LogFile("/dev/full")) Log.Info("what nobody will read");
        }));
    }
}
