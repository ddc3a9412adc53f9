using Veloria.Engine;
using Veloria.Server;
using Veloria.Tables;

namespace Veloria.Tests;

/// <summary>The game's own server for a client in the same process. What it logs is an error in the client's log.</summary>
static class TestServer
{
    static readonly Lazy<Registry> tables = new(() =>
    {
        var loaded = new Registry();
        using (Registry.Enter(loaded)) LoadData.Instance.LoadFolder(AssetStore.BuiltFolder);
        return loaded;
    });

    /// <summary>Shared by all servers of the process.</summary>
    public static Registry Tables => tables.Value;

    /// <param name="introduction">New players begin as real ones do.</param>
    public static GameServer Start(string folder, TimeProvider clock, int seed, bool introduction = false) => GameServer.Start(new()
    {
        Folder = folder, Tables = Tables, Clock = clock, Sockets = false, Seed = seed, PasswordRounds = 1,
        PrepareNewPlayer = introduction ? null : Newcomer.SkipIntroduction,
        Log = static line => Log.Error($"Server: {line}"),
    });
}
