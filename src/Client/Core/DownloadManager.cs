using System.Collections;
using System.Numerics;

namespace Veloria.Client;

/// <summary>
/// Loads lists of assets, one asset a frame, and keeps those that fights and windows come back for.
/// The component also drives the parts of the game that are no components themselves.
/// </summary>
public sealed partial class DownloadManager : Component
{
    public delegate void DownloadOverCallback();

    /// <summary>Where effects are tried out before they are needed: far from every camera.</summary>
    internal static readonly Vector3 CreateVec = new(10000, 10000, 10000);

    readonly Dictionary<string, object> mdicRes = [];
    long lastMadeInFrame = -1;

    /// <summary>The scene's loader; there is none before the game has started.</summary>
    public static DownloadManager Instance => Existing ?? throw new InvalidOperationException("The scene has no DownloadManager yet; InitGame makes it.");

    public static DownloadManager? Existing => World.Current.ExistingService<DownloadManager>();

    /// <summary>Where updated files lie; their saved names follow it.</summary>
    public string ResDownloadAddress { get; set; } = "";

    /// <summary>Lists that are not yet through.</summary>
    public int Open { get; private set; }

    protected override void Created() => World.SetService(this);

    /// <summary>
    /// Loads a list in its order and then calls back once, whatever became of its assets. A list that needs nothing new
    /// is through before this returns.
    /// </summary>
    public void StartDownload(LoadList DownloadList, DownloadOverCallback? overCallback = null) =>
        World.Scheduler.Start(Load([.. DownloadList], overCallback));

    /// <summary>Starts to read a list's assets on other threads. This takes more memory than reading them one after the other.</summary>
    public void Expect(LoadList list)
    {
        foreach (var wish in list.Values) World.ExistingService<AssetStore>()?.Expect(wish.DownLoadPath);
    }

    /// <summary>An asset that a list was asked to keep.</summary>
    public object? getObj(string ObjRes) => mdicRes.GetValueOrDefault(ObjRes);

    public void clearRes() => mdicRes.Clear();

    IEnumerator Load(KeyValuePair<string, DownloadInfo>[] list, DownloadOverCallback? over)
    {
        Open++;
        foreach (var (key, wish) in list)
        {
            if (mdicRes.ContainsKey(key) || TakeUpdated(key, wish)) continue;
            while (wish.TakesTurns && !TakeTurn(wish.DownLoadPath)) yield return Wait.Frame;
            var asset = AssetStore.Find<object>(wish.DownLoadPath);
            yield return Wait.Frame;
            if (asset == null)
            {
                Global.DebugLogWarning("Download Failed:" + wish.DownLoadPath);
                continue;
            }
            if (wish.bSaveRes)
            {
                mdicRes[key] = asset;
                DrawingWarmup.Add(asset as SceneObject);
            }
            HandOver(wish, asset);
        }
        Open--;
        DrawingWarmup.Finish();
        over?.Invoke();
    }

    bool TakeTurn(string path)
    {
        if (World.ExistingService<AssetStore>()?.IsLoaded(path) != false) return true;
        if (lastMadeInFrame == Time.Frames) return false;
        lastMadeInFrame = Time.Frames;
        return true;
    }

    /// <summary>What one receiver makes of its asset never keeps the rest of the list from coming.</summary>
    static void HandOver(DownloadInfo wish, object asset)
    {
        try { wish.callback?.Invoke(asset); }
        catch (Exception fault) { Log.Fault($"Taking '{wish.DownLoadPath}'", fault); }
    }

    /// <param name="bCallBack">It is an effect, to be tried out.</param>
    /// <param name="copies">How many of it a busy fight shows at once.</param>
    public DownloadInfo addRoleResInfo(string DownPath, bool bCallBack, int copies = 1)
    {
        var wish = new DownloadInfo { bSaveRes = true, DownLoadPath = DownPath, Copies = copies };
        if (bCallBack) wish.callback = effect =>
        {
            DownloadRoleRes(effect);
            // The others only need their buffers, which the first frame makes.
            for (var i = 1; i < wish.Copies; i++) ShowUnseen(effect, seconds: 0);
        };
        return wish;
    }

    /// <summary>Shows an effect once where nobody sees it, so that its first real use costs nothing.</summary>
    public void DownloadRoleRes(object obj) => ShowUnseen(obj, seconds: 0.05f);

    void ShowUnseen(object obj, float seconds)
    {
        if (obj is not SceneObject effect) return;
        var copy = EffectCopies.Make(effect, Owner, CreateVec);
        foreach (var shake in copy.AllBelow<PlayCamShake>(inactive: true)) shake.bPlay = true;
        Schedule(() => EffectCopies.Remove(copy), seconds);
    }
}
