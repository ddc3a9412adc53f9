using System.Text.Json;
using System.Text.Json.Serialization;

namespace Veloria.Server;

/// <summary>
/// All that outlives the program. What begins with a value of its own has a setter: a property that can only be
/// initialised would be null where an older saved game lacks it.
/// </summary>
public sealed partial class Realm
{
    /// <summary>Raised only when a saved field changes its meaning; new fields need no new version.</summary>
    public const int CurrentVersion = 1;

    // A player's number begins with that of the server.
    const int FirstPlayer = 100_001;

    [JsonRequired]
    public int Version { get; init; } = CurrentVersion;

    public int NextPlayer { get; set; } = FirstPlayer;

    public List<Account> Accounts { get; set; } = [];

    /// <param name="account">As somebody has typed it.</param>
    public Account? Find(string account)
    {
        var name = account.Trim();
        return Accounts.Find(known => known.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Whether a pid is that of a player or bot.</summary>
    internal bool IsKnown(string pid) => int.TryParse(pid, out var id) && (Population.IsBot(id) || Players().Any(player => player.Id == id));

    public IEnumerable<Player> Players() => Accounts.Select(account => account.Player).OfType<Player>();

    /// <exception cref="NewerSaveException"/>
    /// <exception cref="JsonException">The save is damaged.</exception>
    internal static Realm Read(byte[] bytes)
    {
        // Only the overload for streams skips a byte order mark, which some editors write.
        using var save = JsonDocument.Parse(new MemoryStream(bytes));
        SaveCheck.Run(save.RootElement);
        var realm = save.Deserialize(RealmFormat.Default.Realm) ?? throw new JsonException("It holds nothing.");
        // A text or list that the file lacks is null now, and such a realm could never be saved again.
        realm.Write();
        return realm;
    }

    internal byte[] Write() => JsonSerializer.SerializeToUtf8Bytes(this, RealmFormat.Default.Realm);
}

// Metadata only: the generated writer saves a null byte array as "", which comes back as an empty one.
[JsonSourceGenerationOptions(GenerationMode = JsonSourceGenerationMode.Metadata,
    WriteIndented = true, IgnoreReadOnlyProperties = true, RespectNullableAnnotations = true, UseStringEnumConverter = true)]
[JsonSerializable(typeof(Realm))]
sealed partial class RealmFormat : JsonSerializerContext;
