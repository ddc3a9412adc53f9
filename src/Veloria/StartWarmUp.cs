using Veloria.Client;
using Veloria.Engine;

namespace Veloria;

/// <summary>
/// Builds the layouts of the start and a figure once, in a world of its own on another thread, while the window opens. Most of a
/// first build is the runtime loading classes and compiling code, and that is then done.
/// </summary>
public static class StartWarmUp
{
    /// <summary>With fewer, it would take the time that it saves from the window and the server.</summary>
    const int LeastProcessors = 3;

    /// <summary>Any would do; this one brings the news after the login.</summary>
    const string Figure = "RoleUI/npc_2812";

    public static void Start()
    {
        if (Environment.ProcessorCount < LeastProcessors) return;
        // Without the caller's context, so that it sees nothing of the real game.
        new Thread(Build) { IsBackground = true, Name = nameof(StartWarmUp) }.UnsafeStart();
    }

    static void Build()
    {
        using var game = new Game(playerFolder: null);
        foreach (var window in UIManager.Instance.mDownloadList) game.Assets.Load<SceneObject>("UI/" + window);
        game.Assets.Load<SceneObject>(Figure);
    }
}
