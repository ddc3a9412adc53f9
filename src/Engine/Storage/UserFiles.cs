namespace Veloria.Engine;

/// <summary>
/// Files in the user's data folder. A file is written to a temporary name and then renamed, and the previous version is
/// kept as a backup: if the program dies in mid-write, the newest complete version remains.
/// </summary>
public sealed class UserFiles(string folder)
{
    const string Aside = ".new", Before = ".last", Damaged = ".damaged";

    public string Folder { get; } = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));

    /// <summary>Where this system keeps a program's data: ~/.local/share/Veloria, %LocalAppData%\Veloria or its like.</summary>
    public static string UsualFolder =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            "Veloria");

    /// <exception cref="ArgumentException">The name leads out of the folder.</exception>
    string PathOf(string name)
    {
        var path = Path.GetFullPath(Path.Combine(Folder, name));
        return path.StartsWith(Folder + Path.DirectorySeparatorChar, StringComparison.Ordinal) ? path
            : throw new ArgumentException($"'{name}' lies outside of the player's folder.", nameof(name));
    }

    public bool Exists(string name)
    {
        var path = PathOf(name);
        return File.Exists(path) || File.Exists(path + Before);
    }

    /// <summary>The newest copy that can be understood, or null when there is none.</summary>
    /// <param name="understand">Answers null, or throws a <see cref="FormatException"/>, for a damaged file.</param>
    public T? Read<T>(string name, Func<byte[], T?> understand) where T : class
    {
        var path = PathOf(name);
        FinishWrite(path);
        if (Try(path, understand) is { } newest) return newest;
        var last = Try(path + Before, understand);
        if (last != null && !File.Exists(path)) Rename(path + Before, path);
        return last;
    }

    public byte[]? Read(string name) => Read(name, static bytes => bytes);

    static T? Try<T>(string path, Func<byte[], T?> understand) where T : class
    {
        if (!File.Exists(path)) return null;
        try
        {
            if (understand(File.ReadAllBytes(path)) is { } content) return content;
        }
        catch (FormatException) { }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be read: {fault.Message}");
            return null;
        }
        // Else the next write would put it in the place of the good copy.
        Rename(path, path + Damaged);
        Log.Warn($"{path} is damaged. It was kept as {Path.GetFileName(path + Damaged)}; the copy before it counts, if there is one.");
        return null;
    }

    /// <summary>
    /// Ends a write that was cut short between its two renames: only then is the file missing while the copy before it
    /// stands, and what was written aside is whole.
    /// </summary>
    static void FinishWrite(string path)
    {
        if (!File.Exists(path) && File.Exists(path + Before) && File.Exists(path + Aside)) Rename(path + Aside, path);
    }

    static void Rename(string from, string to)
    {
        try { File.Move(from, to, overwrite: true); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { Log.Error($"{from} can't be renamed: {fault.Message}"); }
    }

    /// <summary>Answers false when the file can't be written; the old one then stands.</summary>
    public bool Write(string name, ReadOnlySpan<byte> content)
    {
        var path = PathOf(name);
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            FinishWrite(path);
            using (var file = new FileStream(path + Aside, FileMode.Create, FileAccess.Write))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            if (File.Exists(path)) File.Move(path, path + Before, overwrite: true);
            File.Move(path + Aside, path);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{path} can't be written: {fault.Message}");
            return false;
        }
    }

    public void Delete(string name)
    {
        var path = PathOf(name);
        foreach (var copy in (string[])[path + Aside, path + Before, path, path + Damaged, path + Before + Damaged])
            try
            {
                if (File.Exists(copy)) File.Delete(copy);
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { Log.Error($"{copy} can't be deleted: {fault.Message}"); }
    }
}
