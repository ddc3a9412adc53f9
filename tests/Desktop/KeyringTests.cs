/*
 * Passwords are written to and read from a real keyring program on a private bus. StartKeyring
 * must come first where a keyring is wanted; the test without it shows what happens when the
 * service is missing.
 */
using Tmds.DBus.Protocol;
using Veloria.Desktop;

namespace Veloria.Tests.Desktop;

public sealed class KeyringTests : IDisposable
{
    readonly TestBus bus = new();

    public void Dispose() => bus.Dispose();

    /// <summary>
    /// Each use makes a new object, so a password read back comes from the service and not from
    /// memory, as after a restart.
    /// </summary>
    SystemKeyring Keyring => new(new SecretService(bus.Address));

    [LinuxFact]
    public async Task Stored_password_survives_a_restart_and_replaces_the_earlier_one()
    {
        await bus.StartKeyring();
        Assert.Null(await Keyring.Read("ann"));
        await Keyring.Write("ann", "first");
        await Keyring.Write("bob", "other");
        await Keyring.Write("ann", "Grüße, \n\"ann\" ✓");
        Assert.Equal(("Grüße, \n\"ann\" ✓", "other"), (await Keyring.Read("ann"), await Keyring.Read("bob")));
    }

    [LinuxFact]
    public async Task Read_right_after_several_writes_returns_the_last_text()
    {
        await bus.StartKeyring();
        // One object is kept here, because the read has to wait for writes that this object has
        // begun and nobody has awaited.
        var keyring = Keyring;
        for (var i = 0; i < 5; i++) _ = keyring.Write("ann", $"{i}");
        Assert.Equal("4", await keyring.Read("ann"));
    }

    [LinuxFact]
    public async Task Missing_keyring_service_reads_as_no_password_without_an_error()
    {
        await Keyring.Write("ann", "secret");
        Assert.Null(await Keyring.Read("ann"));
    }

    [LinuxFact]
    public async Task Locked_keyring_is_not_unlocked_and_does_not_delay_the_login()
    {
        await bus.StartKeyring();
        await Keyring.Write("ann", "secret");
        // Shows that the password was stored, so the null at the end is due to the lock.
        Assert.Equal("secret", await Keyring.Read("ann"));
        using var session = await bus.Connect();
        await session.CallMethodAsync(Lock(session));
        // Must return without an error although the keyring is locked.
        await Keyring.Write("ann", "changed");
        Assert.Null(await Keyring.Read("ann"));
    }

    static MessageBuffer Lock(DBusConnection session)
    {
        using var writer = session.GetMessageWriter();
        writer.WriteMethodCallHeader("org.freedesktop.secrets", "/org/freedesktop/secrets", "org.freedesktop.Secret.Service", "Lock", "ao");
        // The alias "default" stands for the collection that new passwords go to.
        writer.WriteArray((ObjectPath[])[new("/org/freedesktop/secrets/aliases/default")]);
        return writer.CreateMessage();
    }
}
