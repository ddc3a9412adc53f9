using System.Globalization;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>A feature, played through in legs that each end at home. See docs/add-a-road.md.</summary>
abstract partial class Road : SimulationDriver
{
    const float StillSeconds = 0.4f;

    readonly HashSet<string> screenProblems = [];

    /// <summary>Null where nothing is drawn.</summary>
    public Album? Album { get; set; }

    /// <summary>Null where nothing is timed.</summary>
    public OpeningTimes? Openings { get; set; }

    /// <summary>The classes of the windows that stood in a picture.</summary>
    public HashSet<string> PicturedWindows { get; } = [];

    /// <summary>Also runs the <see cref="ScreenCheck"/>; what that finds is logged, and so fails the leg at its end.</summary>
    public override void Picture(string name, float after = 0.8f)
    {
        if (after >= StillSeconds + Time.Step) CheckStill(name, after - Time.Step);
        else Wait(after - Time.Step);
        var check = new ScreenCheck();
        Wait(Time.Step);
        foreach (var problem in check.Problems().Where(screenProblems.Add)) Log.Warn($"Picture '{name}': {problem}");
        NoteWindows();
        Album?.Add(name);
    }

    void NoteWindows() => PicturedWindows.UnionWith(UIManager.UIManagerObj.AllBelow<UIBase>().Select(static window => window.GetType().Name));

    /// <summary>Waits, and finds fault with a screen that allocates in each of the last steps although its texts stay the same.</summary>
    void CheckStill(string name, float seconds)
    {
        Wait(seconds - StillSeconds);
        var (texts, least, end) = (Screen.Texts, long.MaxValue, Now + StillSeconds);
        while (Now < end - Time.Step / 4)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Simulation.Frame();
            Simulation.Frame();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        if (least > 0 && Client.mGameState != GameState.GameState_Fight && texts.SequenceEqual(Screen.Texts))
            Log.Warn($"Picture '{name}': the still screen allocates {least} bytes or more in every step ({string.Join(", ", Screen.OpenWindows)}).");
    }

    protected override void Frame()
    {
        if (Openings == null) base.Frame();
        else Openings.Measure(Simulation);
        CheckPrices();
    }

    /// <summary>Saves a movement as one sheet of pictures, beginning now.</summary>
    public void Strip(string name, int count = 9, float every = 0.2f)
    {
        Series(name, Moments());

        IEnumerable<string> Moments()
        {
            for (var i = 0; i < count; i++)
            {
                if (i > 0) Wait(every);
                yield return string.Create(CultureInfo.InvariantCulture, $"{i * every:F2} s");
            }
        }
    }

    /// <summary>Takes a picture whenever <paramref name="moments"/> yields a caption, nine to a sheet.</summary>
    public void Series(string name, IEnumerable<string> moments)
    {
        if (Album != null) Album.AddSeries(name, Noted());
        else _ = Noted().Count();

        IEnumerable<string> Noted()
        {
            foreach (var caption in moments)
            {
                NoteWindows();
                yield return caption;
            }
        }
    }
}
