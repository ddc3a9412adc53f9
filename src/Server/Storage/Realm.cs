using System.Text.Json;
using System.Text.Json.Serialization;

namespace Veloria.Server;

/// <summary>All that outlives the program.</summary>
public sealed class Realm
{
    // A player's number begins with that of the server.
    const int FirstPlayer = 100_001;

    [JsonRequired]
    public int Version { get; init; } = 1;

    public int NextPlayer { get; set; } = FirstPlayer;

    public List<Account> Accounts { get; init; } = [];

    public Account? Find(string account) => Accounts.Find(known => known.Name.Equals(account, StringComparison.OrdinalIgnoreCase));

    public static Realm Read(byte[] bytes) =>
        JsonSerializer.Deserialize(bytes, RealmFormat.Default.Realm) ?? throw new JsonException("It holds nothing.");

    public byte[] Write() => JsonSerializer.SerializeToUtf8Bytes(this, RealmFormat.Default.Realm);
}

[JsonSourceGenerationOptions(WriteIndented = true, IgnoreReadOnlyProperties = true, RespectNullableAnnotations = true, UseStringEnumConverter = true)]
[JsonSerializable(typeof(Realm))]
sealed partial class RealmFormat : JsonSerializerContext;
