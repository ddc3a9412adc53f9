namespace Veloria.Engine;

/// <summary>A sound or a piece of music, read when it is first played.</summary>
/// <param name="kind">The file's ending, with its dot.</param>
/// <param name="file">Reads a short one whole.</param>
public sealed class SoundClip(string name, string kind, Func<byte[]?> file)
{
    public string Name { get; } = name;
    public string Kind { get; } = kind;
    public Func<byte[]?> File { get; } = file;

    /// <summary>The path of a music file, which is streamed instead of loaded.</summary>
    public string? MusicFile { get; init; }

    /// <summary>What the sound device made of it.</summary>
    public object? Handle { get; set; }

    public override string ToString() => Name;
}

public static class SoundAssets
{
    static readonly string[] kinds = [".ogg", ".wav"];

    /// <summary>Registers "Music/" and "Sound/".</summary>
    public static void Provide(AssetStore store)
    {
        store.Provide("Music/", path => Find(store, path, music: true));
        store.Provide("Sound/", path => Find(store, path, music: false));
    }

    static SoundClip? Find(AssetStore store, string path, bool music)
    {
        foreach (var kind in kinds)
        {
            var place = Path.Combine(store.Folder, path + kind);
            if (File.Exists(place))
                return new(path[(path.LastIndexOf('/') + 1)..], kind, () => store.Read(path + kind)) { MusicFile = music ? place : null };
        }
        return null;
    }
}
