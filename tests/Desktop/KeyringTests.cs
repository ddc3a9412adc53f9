using Tmds.DBus.Protocol;
using Veloria.Desktop;

namespace Veloria.Tests.Desktop;

public sealed class KeyringTests : IDisposable
{
    readonly TestBus bus = new();

    public void Dispose() => bus.Dispose();

    SystemKeyring Keyring => new(new SecretService(bus.Address));

    [LinuxFact]
    public async Task A_secret_outlives_the_program_and_only_its_newest_text_counts()
    {
        await bus.StartKeyring();
        Assert.Null(await Keyring.Read("ann"));
        await Keyring.Write("ann", "first");
        await Keyring.Write("bob", "other");
        await Keyring.Write("ann", "Grüße, \n\"ann\" ✓");
        Assert.Equal(("Grüße, \n\"ann\" ✓", "other"), (await Keyring.Read("ann"), await Keyring.Read("bob")));
    }

    [LinuxFact]
    public async Task What_is_read_right_after_a_write_is_what_was_written()
    {
        await bus.StartKeyring();
        var keyring = Keyring;
        for (var i = 0; i < 5; i++) _ = keyring.Write("ann", $"{i}");
        Assert.Equal("4", await keyring.Read("ann"));
    }

    [LinuxFact]
    public async Task Without_a_keyring_there_is_no_secret_and_no_complaint()
    {
        await Keyring.Write("ann", "secret");
        Assert.Null(await Keyring.Read("ann"));
    }

    [LinuxFact]
    public async Task A_locked_keyring_stays_locked_and_answers_at_once()
    {
        await bus.StartKeyring();
        await Keyring.Write("ann", "secret");
        Assert.Equal("secret", await Keyring.Read("ann"));
        using var session = await bus.Connect();
        await session.CallMethodAsync(Lock(session));
        await Keyring.Write("ann", "changed");
        Assert.Null(await Keyring.Read("ann"));
    }

    static MessageBuffer Lock(DBusConnection session)
    {
        using var writer = session.GetMessageWriter();
        writer.WriteMethodCallHeader("org.freedesktop.secrets", "/org/freedesktop/secrets", "org.freedesktop.Secret.Service", "Lock", "ao");
        writer.WriteArray((ObjectPath[])[new("/org/freedesktop/secrets/aliases/default")]);
        return writer.CreateMessage();
    }
}
