using Tmds.DBus.Protocol;

namespace Veloria.Desktop;

static class SessionBus
{
    /// <param name="address">The bus of the player's session unless stated.</param>
    /// <exception cref="DBusConnectFailedException">There is none.</exception>
    public static async Task<DBusConnection> Connect(string? address)
    {
        var connection = new DBusConnection(address ?? DBusAddress.Session ?? throw new DBusConnectFailedException("This session has no bus."));
        await connection.ConnectAsync().ConfigureAwait(false);
        return connection;
    }
}
