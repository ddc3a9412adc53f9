using System.Collections;
using System.Text;

namespace Veloria.Client;

/// <summary>
/// Fetches the files that the update server has in a newer version. Only when all have come, the server's list is taken
/// over and the files are used; until then, and after any failure, the game reads what it was built with.
/// </summary>
sealed class ResourceUpdate
{
    const string List = "update.txt", Folder = "updates";
    const int Tries = 2;

    static GameClient Client => GameClient.Instance;

    public bool Failed { get; private set; } = true;

    /// <summary>The names of all that this check has brought.</summary>
    public List<string> Fetched { get; } = [];

    /// <param name="fetching">Called before each file with its name and the finished share of all files.</param>
    public IEnumerator Run(Action<string, float>? fetching = null)
    {
        if (World.Current.ExistingService<UserFiles>() is not { } files || InitGame.Instance is not { } start) yield break;
        var kept = UpdateManifest.Kept(KeptList(files));
        var list = Fetch(start.Settings.downloadUpdateUrl);
        yield return Wait.For(list);
        Client.DownloadList.Clear();
        DownloadManager.Existing?.ResDownloadAddress = $"jar:file://{files.Folder}/";
        if (list.Result is not { } text || Understand(text) is not { } offered) yield break;

        var due = offered.Where(file => !kept.TryGetValue(file.Key, out var own) || own.ver < file.Value.ver).ToArray();
        for (var i = 0; i < due.Length; i++)
        {
            var (name, file) = due[i];
            fetching?.Invoke(file.resSaveDst, i / (float)due.Length);
            Task<byte[]?> bytes = null!;
            for (var tries = 0; tries < Tries && (tries == 0 || bytes.Result == null); tries++)
            {
                bytes = Fetch(file.downloadUrl);
                yield return Wait.For(bytes);
            }
            if (bytes.Result == null || !files.Write(PlaceOf(file), bytes.Result)) yield break;
            Fetched.Add(name);
        }
        if (!files.Write(List, text)) yield break;
        foreach (var (name, file) in offered) Use(files, name, file, kept.GetValueOrDefault(name));
        Failed = false;
    }

    static string KeptList(UserFiles files) =>
        files.Read(List) is { } own ? Encoding.UTF8.GetString(own) : AssetStore.Find<string>("Update/update") ?? "";

    static Dictionary<string, UpdateInfo>? Understand(byte[] list)
    {
        try { return UpdateManifest.Offered(Encoding.UTF8.GetString(list)); }
        catch (FormatException fault)
        {
            Log.Warn($"The list of updates is damaged: {fault.Message}");
            return null;
        }
    }

    /// <summary>The time keeps caches on the way from answering with an older file.</summary>
    static Task<byte[]?> Fetch(string address) => Pages.Fetch($"{address}?p={Client.GetSelfNowTime(true)}");

    /// <summary>
    /// Has a fetched file read in place of the built one. What was built in already, or fetched by a program of another
    /// version, isn't there in this version.
    /// </summary>
    static void Use(UserFiles files, string name, UpdateInfo file, UpdateInfo? kept)
    {
        var place = PlaceOf(file);
        if (kept != null && kept.ver != file.ver)
        {
            var before = PlaceOf(kept);
            if (kept.ver > file.ver)
            {
                // The server has gone back to an older number, by which the file is looked for from now on.
                files.Delete(place);
                if (files.Read(before) is { } newer) files.Write(place, newer);
            }
            files.Delete(before);
        }
        if (files.Exists(place)) Client.DownloadList[name] = new() { ver = file.ver, downloadUrl = file.downloadUrl, resSaveDst = place };
    }

    static string PlaceOf(UpdateInfo file) => $"{Folder}/{file.ver}/{file.resSaveDst}";
}
