/*
 * Measures a crowded but still screen in a real window: the bytes that a frame allocates, its
 * time, and that time against a plain drawing loop over the same world. FullScreen fills the scene
 * once, and Frames does the measuring.
 */
using Veloria.Engine.Raylib;
using Veloria.Play;

namespace Veloria.Bench;

/// <summary>A full screen: 300 widgets, four living figures and three running effects.</summary>
static class FrameBench
{
    const int StandStill = 120;

    public static IEnumerable<(string name, double value, double limit)> Run()
    {
        if (!VirtualDisplay.Ready())
        {
            yield return ("full screen: milliseconds a frame", double.PositiveInfinity, 20);
            yield break;
        }
        var folder = Directory.CreateTempSubdirectory("veloria-bench").FullName;
        using (var game = new Game(folder))
        using (var window = new GameWindow(game.World, "Veloria"))
        {
            window.FrameCap = 0;
            var screen = new FullScreen(game);
            // What is loaded or allocated only in the first frames is over after these 120, which
            // matters because the limit for bytes is 0.
            for (var i = 0; i < StandStill; i++) window.Frame(GameWindow.UsualStep);
            yield return ("full screen: bytes allocated a frame", Frames.Bytes(window), 0);

            var times = Frames.Milliseconds(() => window.Frame(GameWindow.UsualStep), new PlainLoop(game.World).Frame);
            yield return ("full screen: milliseconds a frame", times[0], 20);
            yield return ("full screen: our frame / plain loop of the drawing library", times[0] / times[1], 1.5);
        }
        // The game and the window are disposed by now, so neither still works in the folder.
        Directory.Delete(folder, recursive: true);
    }
}
