using Veloria.Client;
using Veloria.Engine;

namespace Veloria;

/// <summary>
/// Builds the layouts of the start once, in a world of its own on another thread, while the window opens. Most of a first build
/// is the runtime loading classes and compiling code, and that is then done.
/// </summary>
static class LayoutWarmUp
{
    /// <summary>With fewer, it would take the time that it saves from the window and the server.</summary>
    const int LeastProcessors = 3;

    public static void Start()
    {
        if (Environment.ProcessorCount < LeastProcessors) return;
        // Without the caller's context, so that it sees nothing of the real game.
        new Thread(Build) { IsBackground = true, Name = nameof(LayoutWarmUp) }.UnsafeStart();
    }

    static void Build()
    {
        using var game = new Game(playerFolder: null);
        foreach (var window in UIManager.Instance.mDownloadList) game.Assets.Load<SceneObject>("UI/" + window);
    }
}
