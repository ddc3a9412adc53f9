/*
 * Times ranking requests that a logged-in test player sends to a real server running in this
 * process without sockets. The tables are loaded into a registry of the bench's own, and the
 * server keeps its data in a temporary folder. Each ranking type is asked for repeatedly, and
 * Median reduces its times to one.
 */
using System.Diagnostics;
using protobuf;
using Veloria.Engine;
using Veloria.Rules;
using Veloria.Server;
using Veloria.Tables;
using Veloria.Tests;

namespace Veloria.Bench;

/// <summary>Rankings over the whole population, from the request's bytes to the decoded reply.</summary>
static class RankingBench
{
    const int Rounds = 100;
    const double LimitMs = 5;

    public static IEnumerable<(string name, double value, double limit)> Run()
    {
        var tables = new Registry();
        using (Registry.Enter(tables)) LoadData.Instance.LoadFolder(AssetStore.BuiltFolder);
        var folder = Directory.CreateTempSubdirectory("veloria-bench-");
        using (var server = GameServer.Start(new()
        {
            Folder = folder.FullName, Tables = tables, Sockets = false, PasswordRounds = 1, Log = Console.Error.WriteLine,
        }))
        {
            Veteran.Create(server);
            var player = new TestPlayer(server, tables, "ann");
            player.LogIn();
            // The median is taken for each type first and the maximum over the types after it, so
            // one slow type can't hide behind quick ones.
            yield return ("ranking: slowest of the common ones, ms", Enum.GetValues<RankType>()
                .Max(type => Median(() => player.Ask<PBCommonRankResponse>(new PBCommonRankRequest { type = (int)type }))), LimitMs);
            yield return ("ranking: slowest of the bosses, ms", Enum.GetValues<BOSS_RANK_TYPE>()
                .Max(type => Median(() => player.Ask<PBWBossRankResponse>(new PBWBossRankRequest { type = (int)type }))), LimitMs);
            yield return ("ranking: arena, ms", Median(() => player.Ask<PBPVPListResponse>(new PBPVPListRequest())), LimitMs);
        }
        // Stands outside the using block, so the server is disposed before its folder goes.
        folder.Delete(recursive: true);
    }

    static double Median(Action ask) => ProtocolBench.Median([.. Enumerable.Range(0, Rounds).Select(_ =>
    {
        var start = Stopwatch.GetTimestamp();
        ask();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    })]);
}
