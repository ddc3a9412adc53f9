using System.Text;

namespace Veloria.Client;

partial class DownloadManager
{
    /// <summary>
    /// Takes a file that an update has brought, in place of the built one: a table for its table, any other as text for
    /// whoever asked. One that can't be read leaves the wish to the built content.
    /// </summary>
    bool TakeUpdated(string key, DownloadInfo wish)
    {
        if (!GameClient.Instance.DownloadList.TryGetValue(key, out var update)) return false;
        try
        {
            if (key.Split('/') is not [_, var name, ..] || World.ExistingService<UserFiles>()?.Read(update.resSaveDst) is not { } file)
            {
                Log.Warn($"The updated file '{update.resSaveDst}' for '{key}' is missing.");
                return false;
            }
            if (LoadData.Instance.mDownloadList.Contains(name) || LoadData.TableOf(name) != null) LoadData.Instance.LoadTable(name, file);
            else wish.callback?.Invoke(Encoding.UTF8.GetString(file));
            return true;
        }
        catch (Exception fault)
        {
            Log.Fault($"Updated file for '{key}'", fault);
            return false;
        }
    }
}
