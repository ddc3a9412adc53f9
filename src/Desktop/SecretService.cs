using System.Text;
using Tmds.DBus.Protocol;
using Veloria.Engine;

namespace Veloria.Desktop;

/// <summary>
/// The keyring of Linux desktops, over the session's bus. One that is locked stays locked: asking for its password would cost the
/// player more than it spares.
/// </summary>
/// <param name="bus">The session's own unless stated.</param>
sealed class SecretService(string? bus = null) : ISecretStore
{
    const string Name = "org.freedesktop.secrets", Root = "/org/freedesktop/secrets", Interface = "org.freedesktop.Secret.";
    const string Nothing = "/";

    public async Task<string?> Read(string name)
    {
        using var connection = await SessionBus.Connect(bus).ConfigureAwait(false);
        var found = await connection.CallMethodAsync(Call(connection, Root, "Service", "SearchItems", "a{ss}",
            (ref MessageWriter writer) => WriteAttributes(ref writer, name)), static (message, _) => message.GetBodyReader().ReadArrayOfObjectPath()).ConfigureAwait(false);
        if (found is not [var item, ..]) return null;
        var session = await OpenSession(connection).ConfigureAwait(false);
        var secret = await connection.CallMethodAsync(Call(connection, item.ToString(), "Item", "GetSecret", "o",
            (ref MessageWriter writer) => writer.WriteObjectPath(session)), ReadSecret).ConfigureAwait(false);
        return Encoding.UTF8.GetString(secret);
    }

    public async Task Write(string name, string secret)
    {
        using var connection = await SessionBus.Connect(bus).ConfigureAwait(false);
        var collection = await connection.CallMethodAsync(Call(connection, Root, "Service", "ReadAlias", "s",
            static (ref MessageWriter writer) => writer.WriteString("default")), static (message, _) => message.GetBodyReader().ReadObjectPathAsString()).ConfigureAwait(false);
        if (collection == Nothing) throw new InvalidOperationException("There is no default keyring.");
        var session = await OpenSession(connection).ConfigureAwait(false);
        var prompt = await connection.CallMethodAsync(Call(connection, collection, "Collection", "CreateItem", "a{sv}(oayays)b", (ref MessageWriter writer) =>
        {
            WriteProperties(ref writer, name);
            writer.WriteStructureStart();
            writer.WriteObjectPath(session);
            writer.WriteArray(Array.Empty<byte>());
            writer.WriteArray(Encoding.UTF8.GetBytes(secret));
            writer.WriteString("text/plain");
            writer.WriteBool(true); // replaces the item with the same attributes
        }), ReadPrompt).ConfigureAwait(false);
        if (prompt != Nothing) throw new InvalidOperationException("The keyring is locked.");
    }

    // Within a session's own bus the secret needs no further cipher: whoever could listen there could as well ask for it.
    static Task<string> OpenSession(DBusConnection connection) => connection.CallMethodAsync(Call(connection, Root, "Service", "OpenSession", "sv",
        static (ref MessageWriter writer) =>
        {
            writer.WriteString("plain");
            writer.WriteVariantString("");
        }), ReadSession);

    static string ReadSession(Message reply, object? state)
    {
        var reader = reply.GetBodyReader();
        _ = reader.ReadVariantValue();
        return reader.ReadObjectPathAsString();
    }

    static string ReadPrompt(Message reply, object? state)
    {
        var reader = reply.GetBodyReader();
        _ = reader.ReadObjectPathAsSpan();
        return reader.ReadObjectPathAsString();
    }

    static byte[] ReadSecret(Message reply, object? state)
    {
        var reader = reply.GetBodyReader();
        reader.AlignStruct();
        _ = reader.ReadObjectPathAsSpan();
        _ = reader.ReadArrayOfByte();
        return reader.ReadArrayOfByte();
    }

    delegate void WriteArguments(ref MessageWriter writer);

    static MessageBuffer Call(DBusConnection connection, string path, string part, string method, string signature, WriteArguments arguments)
    {
        var writer = connection.GetMessageWriter();
        try
        {
            writer.WriteMethodCallHeader(Name, path, Interface + part, method, signature);
            arguments(ref writer);
            return writer.CreateMessage();
        }
        finally { writer.Dispose(); }
    }

    static void WriteProperties(ref MessageWriter writer, string name)
    {
        var properties = writer.WriteDictionaryStart();
        writer.WriteDictionaryEntryStart();
        writer.WriteString(Interface + "Item.Label");
        writer.WriteVariantString("Veloria");
        writer.WriteDictionaryEntryStart();
        writer.WriteString(Interface + "Item.Attributes");
        writer.WriteSignature("a{ss}");
        WriteAttributes(ref writer, name);
        writer.WriteDictionaryEnd(properties);
    }

    static void WriteAttributes(ref MessageWriter writer, string name)
    {
        var attributes = writer.WriteDictionaryStart();
        foreach (var (key, value) in (ReadOnlySpan<(string, string)>)[("application", "Veloria"), ("name", name)])
        {
            writer.WriteDictionaryEntryStart();
            writer.WriteString(key);
            writer.WriteString(value);
        }
        writer.WriteDictionaryEnd(attributes);
    }
}
