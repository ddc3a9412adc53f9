namespace Veloria.Engine;

/// <summary>
/// Provides the clips of clips/ in the content folder. "Clips/upright/run00" is the clip run00 of upright.clip;
/// "Clips/window_open" is the only clip of window_open.clip.
/// </summary>
public static class Clips
{
    const string Ending = ".clip";

    public static void Provide(AssetStore store)
    {
        var files = new Dictionary<string, IReadOnlyList<AnimationClip>>();
        foreach (var prefix in (string[])["Clips/", "Animation/"]) store.Provide(prefix, path => Find(path[prefix.Length..]));

        object? Find(string path)
        {
            var name = path[(path.LastIndexOf('/') + 1)..];
            if (File(path) is { } own) return own.FirstOrDefault(clip => clip.Name == name) ?? (own is [var only] ? only : null);
            return name.Length == path.Length ? null : File(path[..^(name.Length + 1)])?.FirstOrDefault(clip => clip.Name == name);
        }

        IReadOnlyList<AnimationClip>? File(string path)
        {
            if (files.TryGetValue(path, out var clips)) return clips;
            if (store.Read("clips/" + path + Ending) is not { } bytes) return null;
            return files[path] = Read(System.Text.Encoding.UTF8.GetString(bytes), "clips/" + path + Ending);
        }
    }

    /// <summary>The clips of a file's text.</summary>
    public static IReadOnlyList<AnimationClip> Read(string text, string file)
    {
        var reader = new ClipReader(file);
        reader.Read(text);
        if (reader.Problems.Count > 0) Log.Warn(string.Join('\n', reader.Problems));
        return reader.Clips;
    }

    /// <summary>What is wrong with a clip file, a line each.</summary>
    public static IReadOnlyList<string> Problems(string text, string file)
    {
        var reader = new ClipReader(file);
        reader.Read(text);
        return reader.Problems;
    }
}
