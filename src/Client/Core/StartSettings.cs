using System.Text.Json;
using System.Text.Json.Serialization;

namespace Veloria.Client;

/// <summary>What the program can be told in its settings file. Without one the game plays on this machine alone.</summary>
public sealed record StartSettings
{
    const int MaxFileLength = 64 << 10;

    static readonly JsonSerializerOptions format = new()
    {
        AllowTrailingCommas = true,
        RespectNullableAnnotations = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter() },
    };

    /// <summary>Where accounts are kept and servers are named.</summary>
    public string LoginUrl { get; init; } = "http://127.0.0.1:17640/";

    /// <summary>Sent to the gateway, which may ask for a newer one.</summary>
    public int Version { get; init; } = 1;

    public PlatformType platformType { get; init; }

    /// <summary>Look for newer files before the start, and again with each login.</summary>
    public bool checkUpdate { get; init; }

    /// <summary>Have the gateway say whether to look for newer files before the start.</summary>
    public bool isApp { get; init; }

    /// <summary>The list of newer files.</summary>
    public string downloadUpdateUrl { get; init; } = "http://127.0.0.1:17640/update.txt";

    /// <summary>Where the publisher's news are. Without it they come from where the accounts are.</summary>
    public string NoticeUrl { get; init; } = "";

    /// <summary>Tables are read as they stand, for work on them.</summary>
    public bool isLoadEditor { get; init; }

    /// <summary>The number of the operator's customer service. With one, the page of VIP levels leads to the service window.</summary>
    public string ServiceContact { get; init; } = "";

    /// <summary>The name of the game's messenger account, which the official-account window copies.</summary>
    public string OfficialAccount { get; init; } = "Veloria";

    /// <summary>The game's own server is in use, where purchases cost nothing. No settings file can claim this.</summary>
    [JsonIgnore]
    public bool IsOwnServer { get; init; }

    /// <summary>Reads a settings file. One that can't be read is reported, and the game starts as if there were none.</summary>
    public static StartSettings Read(string file)
    {
        if (!File.Exists(file)) return new();
        try
        {
            if (new FileInfo(file).Length is > MaxFileLength and var length) throw new JsonException($"The file is {length} bytes long.");
            return JsonSerializer.Deserialize<StartSettings>(File.ReadAllText(file), format) ?? throw new JsonException("It holds nothing.");
        }
        catch (Exception fault) when (fault is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"The settings in {file} are not used: {fault.Message}");
            return new();
        }
    }
}
