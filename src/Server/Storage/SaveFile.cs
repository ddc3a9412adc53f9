using System.Text.Json;
using Microsoft.Win32.SafeHandles;

namespace Veloria.Server;

/// <summary>
/// Keeps the realm in one file of the user's folder. A save goes to a new file first, which then takes the old one's
/// place; the old one stays as the last good copy. Saves run on a timer, so no request waits for the disk.
/// </summary>
sealed class SaveFile : IDisposable
{
    const string Current = "realm.json", Next = "realm.new.json", Former = "realm.old.json", Held = "realm.lock";

    /// <summary>Room for thousands of players. A larger file counts as damaged and is never read into memory.</summary>
    const int MaxLength = 256 << 20;

    /// <summary>The save holds password hashes.</summary>
    const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    /// <summary>The codes of Windows, Linux and macOS for a file that another process has locked.</summary>
    static readonly int[] inUse = [unchecked((int)0x80070020), 11, 35];

    static readonly TimeSpan interval = TimeSpan.FromSeconds(1);

    readonly string folder;
    readonly Action<string> log;
    readonly ITimer timer;
    readonly Lock writing = new();
    SafeFileHandle folderLock;
    Func<byte[]>? serialize;
    byte[] onDisk = [];
    bool hasFile;
    bool scheduled;
    volatile string? problem;

    public SaveFile(string folder, TimeProvider clock, Action<string> log)
    {
        this.folder = folder;
        this.log = log;
        folderLock = LockFolder();
        timer = clock.CreateTimer(_ => OnTimer(), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
    }

    /// <summary>Raised when <see cref="IsFailing"/> has changed, on the thread that has saved.</summary>
    public event Action? StatusChanged;

    /// <summary>Whether the last attempt to save has failed.</summary>
    public bool IsFailing => problem != null;

    /// <summary>What players should know about the file that was loaded; empty when it was intact.</summary>
    public string Damage { get; private set; } = "";

    /// <exception cref="IOException">The save is of a newer version, or can't be reached; no file has been touched.</exception>
    public Realm Load()
    {
        if (LinkedFile() is { Exists: false } target)
            throw new IOException($"The saved game {PathOf(Current)} is a link to {target}, which isn't there. Please bring that file back, or remove the link.");
        List<(string Name, string Reason)> damaged = [];
        List<Copy> impossible = [];
        Copy? copy = null;
        foreach (var name in ((string[])[Current, Next, Former]).Where(name => File.Exists(PathOf(name))))
        {
            try { copy = Read(name); }
            catch (JsonException fault)
            {
                damaged.Add((name, fault.Message));
                continue;
            }
            if (copy.Faults == "") break;
            impossible.Add(copy);
            copy = null;
        }
        // Values alone are never a reason to begin anew.
        if (copy != null) damaged.AddRange(impossible.Select(other => (other.Name, other.Faults)));
        else if (impossible is [var newest, ..])
        {
            copy = newest;
            log($"The saved game {PathOf(copy.Name)} held what can't be, and was set right: {copy.Faults}");
        }
        foreach (var (name, reason) in damaged) SetAside(name, reason);
        // The next save overwrites what is left under this name, and this may be the only good copy.
        if (!File.Exists(PathOf(Current)) && File.Exists(PathOf(Next))) File.Move(PathOf(Next), PathOf(Current));
        if (damaged.Count > 0)
        {
            Damage = copy != null
                ? "The saved game was damaged. You go on from its last good copy; the newest steps may be missing."
                : $"The saved game was damaged, and no copy of it can be read: everybody begins anew. What is left of it was kept in {folder}.";
        }
        RestrictAccess();
        if (copy != null)
        {
            hasFile = true;
            // After a fall back to the former copy the current file has to be written again.
            if (copy.Name != Former) onDisk = copy.Bytes;
            return copy.Realm;
        }
        var realm = new Realm();
        if (damaged.Count == 0) onDisk = realm.Write(); // without a file the game begins like this again
        return realm;
    }

    /// <summary>From now on saves what <paramref name="serialize"/> gives.</summary>
    public void Open(Func<byte[]> serialize)
    {
        this.serialize = serialize;
        TryToWrite(serialize().Length);
    }

    /// <summary>The state may have changed: within a second it is compared with the file, and written if it differs.</summary>
    public void ScheduleSave()
    {
        if (!Interlocked.Exchange(ref scheduled, true)) timer.Change(interval, Timeout.InfiniteTimeSpan);
    }

    /// <summary>Saves at once. If that fails and something would be lost, gives the reason.</summary>
    public string? Save()
    {
        lock (writing)
        {
            var wasFailing = IsFailing;
            var isSaved = Write();
            if (IsFailing != wasFailing) StatusChanged?.Invoke();
            return isSaved ? null : problem;
        }
    }

    public void Dispose()
    {
        lock (writing)
        {
            timer.Dispose();
            Write();
            serialize = null;
            folderLock.Dispose();
        }
    }

    SafeFileHandle LockFolder()
    {
        try
        {
            Directory.CreateDirectory(folder);
            return File.OpenHandle(PathOf(Held), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, FileOptions.DeleteOnClose);
        }
        catch (IOException fault)
        {
            throw new IOException(inUse.Contains(fault.HResult)
                ? $"The saved game in {folder} is in use by another game. Please close that one first."
                : $"Nothing can be saved in {folder}: {fault.Message}", fault);
        }
    }

    /// <summary>Not once the folder was moved away, its disk was gone, or another folder has come in its place.</summary>
    bool HoldsFolder() => !folderLock.IsClosed && File.GetLastWriteTimeUtc(PathOf(Held)) == File.GetLastWriteTimeUtc(folderLock);

    Copy Read(string name)
    {
        var path = PathOf(name);
        if (new FileInfo(path).Length is > MaxLength and var length) throw new JsonException($"It is {length} bytes long.");
        var bytes = File.ReadAllBytes(path);
        try
        {
            var realm = Realm.Read(bytes);
            return new(name, bytes, realm, string.Join("; ", SavedLimits.Enforce(realm)));
        }
        catch (NewerSaveException newer)
        {
            throw new IOException($"The saved game {path} comes from a newer version of Veloria ({newer.Message}). "
                + "It was left as it is. Please play it with that version.", newer);
        }
    }

    void OnTimer()
    {
        Volatile.Write(ref scheduled, false);
        Save();
        if (IsFailing) ScheduleSave();
    }

    /// <summary>The first save comes with the first change, but players read before it whether saving works.</summary>
    void TryToWrite(int length)
    {
        try
        {
            using var trial = new FileStream(PathOf("realm.trial"), FileMode.Create, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose);
            trial.Write(new byte[length]);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Fail(fault);
            ScheduleSave();
        }
    }

    /// <summary>Answers whether the disk holds the state now.</summary>
    bool Write()
    {
        if (serialize == null) return true; // not open: what is on disk stands
        var isSaved = false;
        try
        {
            var bytes = serialize();
            var holdsFolder = HoldsFolder();
            isSaved = bytes.AsSpan().SequenceEqual(onDisk) && (!hasFile || holdsFolder && File.Exists(PathOf(Current)));
            if (isSaved && !IsFailing) return true;
            if (bytes.Length > MaxLength) throw new IOException($"It has grown to {bytes.Length} bytes.");
            if (!holdsFolder)
            {
                folderLock.Dispose();
                folderLock = LockFolder();
            }
            Replace(bytes);
            onDisk = bytes;
            hasFile = true;
            problem = null;
            return true;
        }
        catch (Exception fault)
        {
            // Whatever it is: the next save may work, and no fault may end the saving for good.
            Fail(fault);
            return isSaved;
        }
    }

    void Replace(byte[] bytes)
    {
        if (LinkedFile() is { } target)
        {
            // The link stays. Only a file beside its target can take that one's place in one step.
            var next = $"{target.FullName}.new";
            WriteFile(next, bytes);
            if (target.Exists) File.Copy(target.FullName, PathOf(Former), overwrite: true);
            File.Move(next, target.FullName, overwrite: true);
            return;
        }
        WriteFile(PathOf(Next), bytes);
        if (File.Exists(PathOf(Current))) File.Move(PathOf(Current), PathOf(Former), overwrite: true);
        File.Move(PathOf(Next), PathOf(Current), overwrite: true);
    }

    static void WriteFile(string path, byte[] bytes)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = OwnerOnly;
        using var file = new FileStream(path, options);
        file.Write(bytes);
        file.Flush(flushToDisk: true);
    }

    /// <summary>Where the save is if its name is only a link, as for a folder that is kept the same on several machines.</summary>
    FileSystemInfo? LinkedFile() => new FileInfo(PathOf(Current)) is { LinkTarget: not null } link ? link.ResolveLinkTarget(returnFinalTarget: true) : null;

    void Fail(Exception fault)
    {
        if (!IsFailing) log($"The game can't be saved: {fault.Message}");
        problem = fault.Message;
    }

    void SetAside(string name, string reason)
    {
        var stem = Path.GetFileNameWithoutExtension(name);
        var aside = $"{stem}.damaged.json";
        // What was kept earlier may be all that is left of a player's game.
        for (var number = 2; File.Exists(PathOf(aside)); number++) aside = $"{stem}.damaged-{number}.json";
        if (name == Current && LinkedFile() != null) File.Copy(PathOf(name), PathOf(aside));
        else File.Move(PathOf(name), PathOf(aside));
        log($"The saved game {PathOf(name)} is damaged. It was kept as {aside}: {reason}");
    }

    // Earlier versions left their files readable for everybody.
    void RestrictAccess()
    {
        if (OperatingSystem.IsWindows()) return;
        foreach (var path in Directory.GetFiles(folder, "realm*.json"))
        {
            try { File.SetUnixFileMode(path, OwnerOnly); }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                log($"Other users may be able to read {path}: {fault.Message}");
            }
        }
    }

    string PathOf(string name) => Path.Combine(folder, name);

    /// <param name="Faults">The impossible values that were set right in <paramref name="Realm"/>; empty for a sound copy.</param>
    sealed record Copy(string Name, byte[] Bytes, Realm Realm, string Faults);
}
