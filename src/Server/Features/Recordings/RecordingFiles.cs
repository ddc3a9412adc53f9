using System.Globalization;

namespace Veloria.Server;

/// <summary>Recordings of fights by their ids, a file each. A disk that fails costs the recording and nothing else.</summary>
public sealed class RecordingFiles
{
    public const int MaxFiles = 200;

    const string Extension = ".lzf";

    readonly string folder;
    readonly Action<string> log;
    readonly SortedSet<int> ids = [];

    public RecordingFiles(string folder, Action<string> log)
    {
        this.folder = folder;
        this.log = log;
        if (!Directory.Exists(folder)) return;
        Try(() =>
        {
            foreach (var path in Directory.EnumerateFiles(folder, "*" + Extension))
                if (int.TryParse(Path.GetFileNameWithoutExtension(path), CultureInfo.InvariantCulture, out var id)) ids.Add(id);
        });
    }

    public bool Has(int id) => ids.Contains(id);

    /// <summary>Beyond <see cref="MaxFiles"/> the oldest make room. False if it could not be written.</summary>
    public bool Store(int id, byte[] recording)
    {
        while (ids.Count >= MaxFiles) Delete(ids.Min);
        return Try(() =>
        {
            Directory.CreateDirectory(folder);
            var unfinished = Path.Combine(folder, "upload.tmp");
            File.WriteAllBytes(unfinished, recording);
            File.Move(unfinished, PathOf(id), overwrite: true);
            ids.Add(id);
        });
    }

    public byte[]? Read(int id)
    {
        var file = new FileInfo(PathOf(id));
        byte[]? recording = null;
        if (Has(id) && file is { Exists: true, Length: <= FightRecordData.MaxFileBytes }) Try(() => recording = File.ReadAllBytes(file.FullName));
        return recording;
    }

    public void Delete(int id)
    {
        if (ids.Remove(id)) Try(() => File.Delete(PathOf(id)));
    }

    public void DeleteWhere(Func<int, bool> unwanted)
    {
        foreach (var id in ids.Where(unwanted).ToList()) Delete(id);
    }

    string PathOf(int id) => Path.Combine(folder, id.ToString(CultureInfo.InvariantCulture) + Extension);

    bool Try(Action work)
    {
        try { work(); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            log($"The recordings in {folder} can't be reached: {fault.Message}");
            return false;
        }
        return true;
    }
}
