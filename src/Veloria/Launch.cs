using Veloria.Client;
using Veloria.Engine;
using Veloria.Engine.Raylib;

namespace Veloria;

/// <summary>Puts the whole program together: the server that comes with it, the game and the window.</summary>
public static class Launch
{
    /// <param name="folder">Where the player's settings and the server's state lie.</param>
    /// <param name="play">Runs the frames; the program ends with it.</param>
    /// <exception cref="IOException">Another game runs on the same folder; the message says so.</exception>
    /// <exception cref="PlatformNotSupportedException">No window can be opened here; the message says why.</exception>
    public static T Run<T>(string folder, StartSettings settings, Func<Game, GameWindow, T> play, (int Width, int Height)? size = null)
    {
        using var server = new OwnServer(settings, folder);
        var result = Play(folder, server, play, size);
        // Once the server is disposed, what isn't saved is lost.
        if (server.Save() is { } problem) ExplainUnsaved(folder, problem, server.Save);
        return result;
    }

    static T Play<T>(string folder, OwnServer server, Func<Game, GameWindow, T> play, (int Width, int Height)? size)
    {
        using var game = new Game(folder);
        StartWarmUp.Start();
        // Read while the window opens: they are as good as all that the first one shows.
        if (game.Assets.Load<Texture>("Pictures/Loading") is { } picture) Painter.Prepare(picture);
        if (game.Assets.Load<UIAtlas>("UIAtlasPrefabs/UIAtlas")?.texture is { } atlas) Painter.Prepare(atlas);
        Phase("content is known");
        using var window = OpenWindow(game, size);
        Phase("window is open");
        // The first picture needs nothing from the server, which may still be starting.
        DrawingWarmup.Add(game.Assets.Load<SceneObject>("UI/StartUI"));
        DrawingWarmup.Finish();
        while (!server.Ready) window.Frame(0);
        Phase("server is ready");
        var start = StartScene.Make(server.Settings);
        window.EachFrame += () => window.FrameCap = start.FrameCap;
        window.Shown += new Milestones().Look;
        window.Frame(0);
        Phase("first picture is shown");
        return play(game, window);
    }

    /// <summary>Shows why <see cref="Run"/> failed, for whoever started the game without a terminal.</summary>
    public static void Explain(string reason) => Show("Veloria can't start", reason);

    static void ExplainUnsaved(string folder, string problem, Func<string?> save)
    {
        var attempts = 1;
        Show("Your game isn't saved", Describe(problem), () => save() is { } again ? Describe(again, ++attempts) : null);

        string Describe(string problem, int attempt = 1) =>
            (attempt == 1 ? "Your last steps can't be saved:" : $"Attempt {attempt} has failed too:")
            + $"\n{problem}\n\nPlease make room on the disk, or allow Veloria to write to {folder}. If you close now, those steps are lost.";
    }

    static void Show(string caption, string reason, Func<string?>? retry = null)
    {
        using var game = new Game(playerFolder: null);
        using var window = OpenWindow(game);
        ProblemScreen.Show(caption, reason, window.Close, retry);
        window.Run();
    }

    static GameWindow OpenWindow(Game game, (int Width, int Height)? size = null)
    {
        var window = new GameWindow(game.World, "Veloria", size);
        if (game.Assets.Read("Icon.ico") is { } icon) window.SetIcon(icon);
        return window;
    }

    /// <summary>A slow start is told by its slowest phase.</summary>
    public static void Phase(string what)
    {
        using var process = System.Diagnostics.Process.GetCurrentProcess();
        Log.Info($"{(TimeProvider.System.GetLocalNow() - process.StartTime).TotalSeconds:F2} s after the start: {what}.");
    }
}
