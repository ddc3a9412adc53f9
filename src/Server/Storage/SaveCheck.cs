using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Veloria.Server;

/// <summary>The save holds something that this version doesn't know and would lose.</summary>
sealed class NewerSaveException(string unknown) : Exception(unknown);

/// <summary>
/// Finds what the serializer lets through: nulls in lists and dictionaries, which are damage, and unknown fields. Features add
/// fields and enum values without raising <see cref="Realm.Version"/>, so an unknown one shows a save of a newer version.
/// </summary>
static class SaveCheck
{
    /// <summary>What earlier versions saved and nobody reads any more, as "Player.Airship". No new member takes such a name.</summary>
    public static readonly IReadOnlySet<string> RetiredMembers = new HashSet<string>();

    /// <exception cref="NewerSaveException"/>
    /// <exception cref="JsonException">The save is damaged.</exception>
    /// <param name="retired">In place of <see cref="RetiredMembers"/>.</param>
    public static void Run(JsonElement save, IReadOnlySet<string>? retired = null)
    {
        if (save.ValueKind == JsonValueKind.Object && save.TryGetProperty(nameof(Realm.Version), out var version)
            && version.ValueKind == JsonValueKind.Number && version.TryGetInt32(out var number) && number > Realm.CurrentVersion)
            throw new NewerSaveException($"format {number}");
        try { Check(save, typeof(Realm), retired ?? RetiredMembers); }
        catch (InvalidOperationException fault) { throw new JsonException(fault.Message, fault); } // a name that is no valid text
    }

    // A value of the wrong kind is left to the serializer.
    static void Check(JsonElement value, Type type, IReadOnlySet<string> retired)
    {
        var info = RealmFormat.Default.Options.GetTypeInfo(Nullable.GetUnderlyingType(type) ?? type);
        switch (value.ValueKind, info.Kind)
        {
            case (JsonValueKind.Object, JsonTypeInfoKind.Object):
                foreach (var field in value.EnumerateObject())
                {
                    var known = info.Properties.FirstOrDefault(property => field.NameEquals(property.Name));
                    if (known != null) Check(field.Value, known.PropertyType, retired);
                    else if (!retired.Contains($"{info.Type.Name}.{field.Name}")) throw new NewerSaveException($"it has {info.Type.Name}.{field.Name}");
                }
                break;
            case (JsonValueKind.Object, JsonTypeInfoKind.Dictionary):
                foreach (var entry in value.EnumerateObject())
                {
                    if (info.KeyType!.IsEnum) CheckEnum(entry.Name, info.KeyType);
                    CheckEntry(entry.Value, info.ElementType!, retired);
                }
                break;
            case (JsonValueKind.Array, JsonTypeInfoKind.Enumerable):
                foreach (var entry in value.EnumerateArray()) CheckEntry(entry, info.ElementType!, retired);
                break;
            case (JsonValueKind.String, _) when info.Type.IsEnum:
                CheckEnum(value.GetString()!, info.Type);
                break;
        }
    }

    static void CheckEntry(JsonElement entry, Type type, IReadOnlySet<string> retired)
    {
        if (entry.ValueKind == JsonValueKind.Null && Nullable.GetUnderlyingType(type) == null)
            throw new JsonException($"An entry of type {type.Name} is null.");
        Check(entry, type, retired);
    }

    static void CheckEnum(string name, Type type)
    {
        try { JsonSerializer.Deserialize($"\"{JsonEncodedText.Encode(name)}\"", type, RealmFormat.Default); }
        catch (JsonException) { throw new NewerSaveException($"it has {type.Name}.{name}"); }
    }
}
