/*
 * Checks that a request's cost doesn't grow with the number of saved players, and that requests
 * which change nothing cause no save. Two servers, one with a single player and one with many, run
 * side by side on the same tables. Both get the same change of sign in turns, and the ratio of
 * their medians is reported. Afterwards only pings go to the large one, and the write time of its
 * file shows whether it saved.
 */
using System.Diagnostics;
using protobuf;
using Veloria.Engine;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Bench;

/// <summary>What the size of the saved game costs a request, on the real clock and the real disk.</summary>
static class SavingBench
{
    const int Players = 200;

    /// <summary>Long enough for several saves.</summary>
    static readonly TimeSpan phase = TimeSpan.FromSeconds(3);

    public static IEnumerable<(string name, double value, double limit)> Run()
    {
        var tables = new Registry();
        using (Registry.Enter(tables)) LoadData.Instance.LoadFolder(AssetStore.BuiltFolder);
        using var small = new SavedGame(tables, 1);
        using var large = new SavedGame(tables, Players);

        // In turns, so that both meet the same disturbances.
        List<double> withOne = [], withMany = [];
        Repeat(() =>
        {
            withOne.Add(small.TimeChange());
            withMany.Add(large.TimeChange());
        });
        yield return ($"request: {Players} saved players / one", ProtocolBench.Median(withMany) / ProtocolBench.Median(withOne), 1.2);

        Repeat(large.Ping); // the last change is still on its way to the disk
        // Taken after a whole phase of pings, so the save of the last sign change has had three
        // seconds to finish and isn't counted against the pings.
        var written = large.WrittenAt;
        Repeat(large.Ping);
        yield return ("pings: saves written", large.WrittenAt == written ? 0 : 1, 0);
    }

    static void Repeat(Action work)
    {
        // The time is checked before each pass, so work runs at least once and the last pass may
        // end after the phase.
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start) < phase;) work();
    }

    sealed class SavedGame : IDisposable
    {
        readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("veloria-bench-");
        readonly GameServer server;
        readonly TestPlayer player;
        int changes;

        public SavedGame(Registry tables, int players)
        {
            server = GameServer.Start(new()
            {
                Folder = folder.FullName, Tables = tables, Sockets = false, PasswordRounds = 1, Log = Console.Error.WriteLine,
            });
            // The login below uses player0, so at least one player has to be created.
            for (var i = 0; i < players; i++) Veteran.Create(server, $"player{i}", name: $"Player {i}");
            player = new(server, tables, "player0");
            player.LogIn();
        }

        public DateTime WrittenAt => File.GetLastWriteTimeUtc(Path.Combine(folder.FullName, "realm.json"));

        public void Ping() => player.Ask<PBPingResponse>(new PBPingRequest());

        public double TimeChange()
        {
            var start = Stopwatch.GetTimestamp();
            var reply = player.Ask<PBChangeSignResponse>(new PBChangeSignRequest { sign = $"Line {changes++}" });
            return reply.result == "" ? Stopwatch.GetElapsedTime(start).TotalMicroseconds : throw new InvalidOperationException(reply.result);
        }

        public void Dispose()
        {
            // The server must stop before the folder is deleted, as it still writes there.
            server.Dispose();
            folder.Delete(recursive: true);
        }
    }
}
