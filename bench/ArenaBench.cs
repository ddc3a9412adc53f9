/*
 * Starts a game server without sockets in a temporary folder, logs one test player in and times
 * two list requests against a limit of 5 ms. Each figure is the median of 200 answers. The server
 * is given the same tables that were loaded here, so the loading has to come before its start.
 */
using System.Diagnostics;
using protobuf;
using Veloria.Engine;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Bench;

/// <summary>How long the lists that are drawn from all bots take to be answered.</summary>
static class ArenaBench
{
    const int Requests = 200;

    public static IEnumerable<(string name, double value, double limit)> Run()
    {
        var tables = new Registry();
        using (Registry.Enter(tables)) LoadData.Instance.LoadFolder(AssetStore.BuiltFolder);
        var folder = Directory.CreateTempSubdirectory("veloria-bench-");
        using (var server = GameServer.Start(new() { Folder = folder.FullName, Tables = tables, Sockets = false, PasswordRounds = 1 }))
        {
            Veteran.Create(server);
            var player = new TestPlayer(server, tables, "ann");
            player.LogIn();
            yield return ("arena list: ms", Time(() => player.Ask<PBPVPPlayersResponse>(new PBPVPPlayersRequest()).infos.Count), 5);
            yield return ("contest ranking: ms", Time(() => player.Ask<PBSpanListResponse>(new PBSpanListRequest()).infos.Count), 5);
        }
        folder.Delete(recursive: true);
    }

    static double Time(Func<int> ask) => ProtocolBench.Median([.. Enumerable.Range(0, Requests).Select(_ =>
    {
        var start = Stopwatch.GetTimestamp();
        // The list is counted before the clock is read, so the whole answer is timed. An empty
        // list throws, since it would otherwise pass as a very quick one.
        return ask() > 0 ? Stopwatch.GetElapsedTime(start).TotalMilliseconds : throw new InvalidOperationException("The list is empty.");
    })]);
}
