namespace Veloria.Tests;

/// <summary>Direct access to a running server's players, under its lock and with its tables.</summary>
public static class ServerAccess
{
    /// <summary>An account with a new player, as after the first login.</summary>
    public static void CreatePlayer(this GameServer server, string account = "ann", string password = "secret") => server.Run(() =>
    {
        if (server.Realm.Find(account) != null) throw new InvalidOperationException($"The account {account} exists already.");
        server.Realm.Accounts.Add(new()
        {
            Name = account,
            Secret = PasswordHash.Of(password, server.Options.PasswordRounds),
            Player = NewPlayer.Create(server),
        });
    });

    /// <summary>Changes a player; a client that is logged in gets the pushes.</summary>
    public static void Edit(this GameServer server, string account, Action<Player> change) => server.Run(() =>
    {
        var player = PlayerOf(server, account);
        change(player);
        server.PushChanges(player);
    });

    public static void Broadcast(this GameServer server, string text) => server.Run(() => server.Announce(text));

    public static T Read<T>(this GameServer server, string account, Func<Player, T> read) => server.Run(() => read(PlayerOf(server, account)));

    static Player PlayerOf(GameServer server, string account) =>
        server.Realm.Find(account)?.Player ?? throw new InvalidOperationException($"The account {account} has no player.");
}
