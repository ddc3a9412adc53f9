using System.Collections.Concurrent;
using Veloria.Engine;
using Veloria.Engine.Raylib;
using Veloria.Play;

namespace Veloria.Tests.Screens;

/// <summary>One window for all picture tests, on the one thread that may draw into it.</summary>
public sealed class WindowThread : IDisposable
{
    readonly BlockingCollection<Action> work = [];
    readonly Thread thread;

    public WindowThread()
    {
        if (!VirtualDisplay.Ready()) throw new PlatformNotSupportedException("Picture tests need a display or Xvfb.");
        thread = new(() => { foreach (var action in work.GetConsumingEnumerable()) action(); }) { IsBackground = true };
        thread.Start();
    }

    /// <summary>Builds a scene in a fresh world and gives back what its window shows after a few frames.</summary>
    public Picture Show(int width, int height, Action build, int frames = 2, (int Width, int Height)? resize = null) => Run(width, height, (world, window) =>
    {
        build();
        window.Frame(1 / 45f);
        if (resize is var (newWidth, newHeight))
        {
            // The display answers in its own time.
            window.Resize(newWidth, newHeight);
            SpinWait.SpinUntil(() =>
            {
                window.Frame(1 / 45f);
                return world.Service<WindowSpace>().Pixels.X == newWidth;
            }, TimeSpan.FromSeconds(20));
        }
        for (var i = 1; i < frames; i++) window.Frame(1 / 45f);
        window.Draw();
        var (pixels, w, h) = window.Painter.ReadScreen();
        return new Picture(pixels, w, h);
    });

    /// <summary>Does something with a window of its own, on the thread of all windows.</summary>
    public T Run<T>(int width, int height, Func<World, GameWindow, T> action, TimeProvider? clock = null)
    {
        var done = new TaskCompletionSource<T>();
        work.Add(() =>
        {
            try
            {
                using var world = new World();
                using var window = new GameWindow(world, "Veloria pictures", (width, height), clock);
                done.SetResult(action(world, window));
            }
            catch (Exception fault) { done.SetException(fault); }
        });
        return done.Task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        work.CompleteAdding();
        thread.Join();
    }
}

[CollectionDefinition("window")]
public sealed class WindowCollection : ICollectionFixture<WindowThread>;
