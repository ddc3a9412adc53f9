using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Veloria.Engine;

/// <summary>Small values that outlive the program, by name.</summary>
public sealed class Settings(UserFiles files, string name = "settings.json") : IDisposable
{
    static readonly SettingsFormat format =
        new(new() { WriteIndented = true, Encoder = System.Text.Encodings.Web.JavaScriptEncoder.UnsafeRelaxedJsonEscaping });

    readonly Dictionary<string, string> values = files.Read(name, Understand) ?? [];
    bool changed;

    static Dictionary<string, string>? Understand(byte[] text)
    {
        try { return JsonSerializer.Deserialize(text, format.DictionaryStringString); }
        catch (JsonException) { return null; }
    }

    public bool Has(string key) => values.ContainsKey(key);

    public string GetText(string key, string otherwise = "") => values.GetValueOrDefault(key, otherwise);

    public int GetInt(string key, int otherwise = 0) =>
        values.TryGetValue(key, out var text)
            && int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value) ? value : otherwise;

    public void Set(string key, string value)
    {
        if (values.TryGetValue(key, out var old) && old == value) return;
        values[key] = value;
        changed = true;
    }

    public void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public void Remove(string key) => changed |= values.Remove(key);

    /// <summary>Writes what has changed; the program's end does so too.</summary>
    public void Flush()
    {
        if (changed) changed = !files.Write(name, JsonSerializer.SerializeToUtf8Bytes(values, format.DictionaryStringString));
    }

    public void Dispose() => Flush();
}

/// <summary>Source-generated: the first file is read during start-up.</summary>
[JsonSerializable(typeof(Dictionary<string, string>))]
sealed partial class SettingsFormat : JsonSerializerContext;
