using System.Text;

namespace Veloria.Tables;

/// <summary>Knows every table's file and hands its text to the one table that reads it.</summary>
public sealed partial class LoadData
{
    /// <summary>The key picture's place below the folder of the built content.</summary>
    public const string KeyPicture = "Pictures/TableKey.png";

    byte[] key = Encoding.UTF8.GetBytes(AppContext.GetData("Veloria.TableKey") as string ?? "");

    public static LoadData Instance => Registry.Current.Get<LoadData>();

    /// <summary>The files of the start, in the order in which they are loaded.</summary>
    public IReadOnlyList<string> mDownloadList { get; } = [.. Files.Where(file => file.AtStart).Select(file => file.Name)];

    /// <summary>All files of the built content: those of the start, then those that only the server reads.</summary>
    public IEnumerable<string> BuiltFiles => mDownloadList.Concat(Files.Where(file => file.IsServers).Select(file => file.Name));

    /// <summary>
    /// What the files are scrambled with: the setting "Veloria.TableKey" until the start has read the key picture,
    /// then the bytes of its file.
    /// </summary>
    public byte[] XorKey
    {
        get => key;
        set => key = value.Length > 0 ? value : throw new ArgumentException("The table key is empty.", nameof(value));
    }

    /// <summary>Files are read as they stand, for work on the tables themselves.</summary>
    public bool loadEditor { get; set; }

    /// <summary>The bad cells met so far. Their rows are missing, the rest of their tables is there.</summary>
    public List<TableProblem> Problems { get; } = [];

    /// <summary>Set only by the check.</summary>
    internal TableTrace? Trace { get; set; }

    /// <summary>Unscrambles a file, in place, and loads it.</summary>
    public void LoadTable(string name, byte[] bytes)
    {
        if (!loadEditor) Scrambler.Apply(bytes, key);
        AddTable(name, bytes);
    }

    /// <summary>Loads a plain file. Names that no table has are passed over.</summary>
    public void AddTable(string? tableName, byte[] bytes)
    {
        if (tableName != null && byName.TryGetValue(tableName, out var file)) file.Load?.Invoke(Encoding.UTF8.GetString(bytes));
    }

    /// <summary>Loads all tables of the built content at once, for whoever does without the client's resource loader.</summary>
    public void LoadFolder(string contentFolder)
    {
        foreach (var (name, bytes) in Open(contentFolder)) AddTable(name, bytes);
    }

    /// <summary>The plain files of the built content. Without a key picture the key stays as it is.</summary>
    public IEnumerable<(string Name, byte[] Bytes)> Open(string contentFolder)
    {
        var picture = Path.Combine(contentFolder, KeyPicture);
        if (File.Exists(picture)) XorKey = File.ReadAllBytes(picture);
        foreach (var name in BuiltFiles)
        {
            var file = Path.Combine(contentFolder, "Table", name);
            if (!File.Exists(file)) continue;
            var bytes = File.ReadAllBytes(file);
            Scrambler.Apply(bytes, key);
            yield return (name, bytes);
        }
    }

    /// <summary>The table behind a file's name; none for names that are unknown or that no table reads.</summary>
    public static Table? TableOf(string name) => byName.TryGetValue(name, out var file) ? file.Table?.Invoke() : null;
}
