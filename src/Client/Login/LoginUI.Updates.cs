using System.Collections;

namespace Veloria.Client;

// Newer tables can be downloaded while the player chooses a server.
partial class LoginUI
{
    public void StartUpdate() => World.Scheduler.Start(Update());

    static IEnumerator Update()
    {
        var update = new ResourceUpdate();
        yield return update.Run();
        if (!update.Failed) LoadTable(update.Fetched);
    }

    /// <summary>Reads updated files again that were read before they came.</summary>
    static void LoadTable(List<string> downloadList)
    {
        var list = new LoadList();
        foreach (var file in downloadList)
            list.Add(file, new() { DownLoadPath = file, callback = content => Take(file, content) });
        DownloadManager.Instance.StartDownload(list);
    }

    /// <summary>What comes as text is the new layout of a window that stands already; updated tables never come here.</summary>
    static void Take(string file, object content)
    {
        var name = file[(file.IndexOf('/') + 1)..];
        if (content is byte[] built) LoadData.Instance.LoadTable(name, [.. built]);
        else UIManager.Instance.GetUIBase(name)?.CheckUIUpdate(content);
    }
}
