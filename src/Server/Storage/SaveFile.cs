using System.Text.Json;
using System.Threading.Channels;

namespace Veloria.Server;

/// <summary>
/// Keeps the realm in one file of the user's folder. A save goes to a new file first, which then takes the old one's
/// place; the old one stays as the last good copy. Nobody waits for a save.
/// </summary>
sealed class SaveFile : IDisposable
{
    const string Current = "realm.json", Next = "realm.new.json", Former = "realm.old.json";

    readonly string folder;
    readonly Action<string> log;
    readonly FileStream owner;
    readonly Lock writing = new();
    readonly Channel<bool> wishes = Channel.CreateBounded<bool>(new BoundedChannelOptions(1) { FullMode = BoundedChannelFullMode.DropWrite });
    Func<byte[]>? content;
    byte[] kept = [];
    bool failing;

    public SaveFile(string folder, Action<string> log)
    {
        (this.folder, this.log) = (folder, log);
        Directory.CreateDirectory(folder);
        try { owner = new(Place("realm.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, 1, FileOptions.DeleteOnClose); }
        catch (IOException fault) { throw new IOException($"The saved game in {folder} is in use by another game. Please close that one first.", fault); }
    }

    /// <summary>What players should know about their saved game; empty when all is well with it.</summary>
    public string Damage { get; private set; } = "";

    public Realm Load()
    {
        foreach (var name in (string[])[Current, Next, Former])
        {
            if (!File.Exists(Place(name))) continue;
            kept = File.ReadAllBytes(Place(name));
            try
            {
                var realm = Realm.Read(kept);
                // The next save overwrites what is left under this name, and this may be the only good copy.
                if (name == Next) File.Move(Place(Next), Place(Current), overwrite: true);
                if (Damage != "") Damage = "The saved game was damaged. You go on from its last good copy; the newest steps may be missing.";
                return realm;
            }
            catch (JsonException fault) { SetAside(name, fault); }
        }
        kept = [];
        return new();
    }

    /// <summary>Saves from now on what <paramref name="content"/> gives, whenever that is asked for.</summary>
    public void Open(Func<byte[]> content)
    {
        this.content = content;
        _ = SaveAll();
    }

    public void Save() => wishes.Writer.TryWrite(true);

    public void Dispose()
    {
        lock (writing)
        {
            if (!wishes.Writer.TryComplete()) return;
            Write();
            owner.Dispose();
        }
    }

    async Task SaveAll()
    {
        while (await wishes.Reader.WaitToReadAsync().ConfigureAwait(false))
        {
            wishes.Reader.TryRead(out _);
            lock (writing)
            {
                if (wishes.Reader.Completion.IsCompleted) return;
                Write();
            }
        }
    }

    void Write()
    {
        if (content == null) return; // never opened: what is on disk stands
        try
        {
            var bytes = content();
            if (bytes.AsSpan().SequenceEqual(kept)) return;
            using (var file = File.Create(Place(Next)))
            {
                file.Write(bytes);
                file.Flush(flushToDisk: true);
            }
            if (File.Exists(Place(Current))) File.Move(Place(Current), Place(Former), overwrite: true);
            File.Move(Place(Next), Place(Current), overwrite: true);
            kept = bytes;
            failing = false;
        }
        catch (Exception fault)
        {
            // Whatever it is: the next save may work, and no fault may end the saving for good.
            if (!failing) log($"The game can't be saved: {fault.Message}");
            failing = true;
        }
    }

    // A new file that was never finished is no loss: the current one was still in place.
    void SetAside(string name, JsonException fault)
    {
        var aside = Path.GetFileNameWithoutExtension(name) + ".damaged.json";
        File.Move(Place(name), Place(aside), overwrite: true);
        log($"The saved game {Place(name)} is damaged. It was kept as {aside}: {fault.Message}");
        Damage = $"The saved game was damaged, and no copy of it can be read: everybody begins anew. What is left of it was kept in {folder}.";
    }

    string Place(string name) => Path.Combine(folder, name);
}
