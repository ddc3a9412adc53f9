using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;
using Veloria.Server;

namespace Veloria.Tests.Server;

/// <summary>
/// Games that earlier versions have saved: the first two with no member of any saved record at its default, the third as a player
/// left it who had done everything that opens. Each later version must find all of it and write it again.
/// </summary>
public sealed class KeptSaveTests : ServerTest
{
    const string Advice = "A player who updates would lose this. A new text, list or record needs a default. An old member keeps its saved name, "
        + "type and meaning; docs/add-a-message.md says how one is renamed or retired.";

    public KeptSaveTests() => Clock.Now = new(2026, 6, 1, 12, 5, 40, TimeSpan.Zero);

    [Theory]
    [InlineData("79b12fb")]
    [InlineData("c62a47ab")]
    [InlineData("ca4c60f8")]
    public void Saved_game_in_the_repository_loads_and_saves_without_losing_a_field(string version)
    {
        var kept = SaveOf(version);
        var loaded = WriteAgain(kept);
        ExpectKept(kept, loaded);
        Assert.Equal(loaded, WriteAgain(loaded));
    }

    [Theory]
    [InlineData("79b12fb", "secret", "Ann", "Bob", "Cid")]
    [InlineData("c62a47ab", "secret", "Ann", "Bob", "Cid", "Dan")]
    [InlineData("ca4c60f8", "a long road home", "Robin")]
    public void Server_starts_with_the_saved_game_in_the_repository_and_its_players_can_log_in(string version, string password, params string[] names)
    {
        var kept = SaveOf(version);
        var file = Path.Combine(Folder, "realm.json");
        Restart(() => File.WriteAllBytes(file, kept));
        Restart(() => ExpectKept(kept, File.ReadAllBytes(file)));
        Assert.Equal(names, names.Select(name => new TestPlayer(Server, Tables, name.ToLowerInvariant(), password).LogIn().info.nick_name));
    }

    /// <summary>Such as one whose version knew a record without this member. Nothing could be saved any more after it was loaded.</summary>
    [Fact]
    public void A_save_that_could_not_be_written_again_falls_back_to_the_last_good_copy()
    {
        var kept = SaveOf("79b12fb");
        var lacking = JsonNode.Parse(kept)!;
        Assert.True(lacking["Accounts"]![0]!["Player"]!["Fight"]!.AsObject().Remove("Team"));
        Restart(() =>
        {
            File.WriteAllText(Path.Combine(Folder, "realm.json"), lacking.ToJsonString());
            File.WriteAllBytes(Path.Combine(Folder, "realm.old.json"), kept);
        });
        ExpectLogged("is damaged");
        Assert.Equal("Ann", Player("ann").LogIn().info.nick_name);
    }

    static byte[] SaveOf(string version) => File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "Saves", $"{version}.json"));

    static byte[] WriteAgain(byte[] save)
    {
        try { return Realm.Read(save).Write(); }
        catch (Exception fault) when (fault is NewerSaveException or JsonException)
        {
            throw new InvalidOperationException($"The save isn't read any more: {fault.Message}\n{Advice}", fault);
        }
    }

    static void ExpectKept(byte[] kept, byte[] written)
    {
        using JsonDocument before = JsonDocument.Parse(kept), after = JsonDocument.Parse(written);
        var lost = Lost(before.RootElement, after.RootElement, typeof(Realm), nameof(Realm), "").GroupBy(loss => loss.Member)
            .Select(losses => $"{losses.Key} ({losses.Count()}x), as {losses.First().Place}").ToList();
        Assert.True(lost.Count == 0, $"Lost or changed:\n{string.Join('\n', lost)}\n{Advice}");
    }

    /// <summary>What differs, by the record's member that holds it. Members that have come since are no difference.</summary>
    static IEnumerable<(string Member, string Place)> Lost(JsonElement before, JsonElement? after, Type type, string member, string place)
    {
        if (after is not { } now) return [(member, $"{place}: {before} is gone")];
        if (now.ValueKind != before.ValueKind) return [(member, $"{place}: {before} became {now}")];
        var info = RealmFormat.Default.Options.GetTypeInfo(Nullable.GetUnderlyingType(type) ?? type);
        return before.ValueKind switch
        {
            JsonValueKind.Object when info.Kind == JsonTypeInfoKind.Object =>
                from field in before.EnumerateObject()
                where !SaveCheck.RetiredMembers.Contains($"{info.Type.Name}.{field.Name}")
                let known = info.Properties.First(property => property.Name == field.Name)
                from loss in Lost(field.Value, Field(now, field.Name), known.PropertyType, $"{info.Type.Name}.{field.Name}", $"{place}/{field.Name}")
                select loss,
            JsonValueKind.Object => before.EnumerateObject().SelectMany(entry =>
                Lost(entry.Value, Field(now, entry.Name), info.ElementType!, member, $"{place}/{entry.Name}")),
            JsonValueKind.Array when before.GetArrayLength() == now.GetArrayLength() => before.EnumerateArray().SelectMany((entry, i) =>
                Lost(entry, now[i], info.ElementType!, member, $"{place}/{i}")),
            _ => JsonElement.DeepEquals(before, now) ? [] : [(member, $"{place}: {before} became {now}")],
        };

        static JsonElement? Field(JsonElement owner, string name) => owner.TryGetProperty(name, out var value) ? value : null;
    }
}
