namespace Veloria.Engine;

/// <summary>A sound or a piece of music, read when it is first played.</summary>
/// <param name="kind">The file's ending, with its dot.</param>
public sealed class SoundClip(string name, string kind, Func<byte[]?> file)
{
    public string Name { get; } = name;
    public string Kind { get; } = kind;
    public Func<byte[]?> File { get; } = file;

    /// <summary>Too long to be kept whole: played from its file piece by piece.</summary>
    public bool IsMusic { get; init; }

    /// <summary>What the sound device made of it.</summary>
    public object? Handle { get; set; }

    public override string ToString() => Name;
}

public static class SoundAssets
{
    static readonly string[] kinds = [".ogg", ".qoa", ".wav"];

    /// <summary>Registers "Music/" and "Sound/".</summary>
    public static void Provide(AssetStore store)
    {
        store.Provide("Music/", path => Find(store, path, music: true));
        store.Provide("Sound/", path => Find(store, path, music: false));
    }

    static SoundClip? Find(AssetStore store, string path, bool music)
    {
        foreach (var kind in kinds)
            if (File.Exists(Path.Combine(store.Folder, path + kind)))
                return new(path[(path.LastIndexOf('/') + 1)..], kind, () => store.Read(path + kind)) { IsMusic = music };
        return null;
    }
}
