namespace Veloria.Client;

/// <summary>The request for one asset.</summary>
public sealed class DownloadInfo
{
    public delegate void DownloadCallback(object asset);

    /// <summary>Keep the asset for <see cref="DownloadManager.getObj"/>, under the key of the wish.</summary>
    public bool bSaveRes;

    public DownloadCallback? callback;
    public string DownLoadPath = "";

    /// <summary>How many of an effect are seen at once.</summary>
    public int Copies = 1;

    /// <summary>Only one such request is handled in a frame, over all lists, since a window may ask for many figures at once.</summary>
    public bool TakesTurns;
}

/// <summary>Requests by key, handled in the order in which they were added. A key can't be added twice.</summary>
public sealed class LoadList : OrderedDictionary<string, DownloadInfo>;
