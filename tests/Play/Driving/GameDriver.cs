using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tests;

namespace Veloria.Play;

/// <summary>
/// Plays a game as a player does: by pointer and keyboard, reading the screen. Controls are named as in <see cref="Screen"/>;
/// seconds are those on the player's watch, whatever the speed of a fight.
/// </summary>
abstract partial class GameDriver
{
    /// <summary>Seconds after which nothing more is expected to come.</summary>
    const float Patience = 30;

    protected static GameClient Client => GameClient.Instance;

    protected static double Now => World.Current.Time.Real;

    protected abstract void Frame();

    /// <summary>Marks a screen that is worth looking at, once it has had so many seconds to come to rest.</summary>
    public virtual void Picture(string name, float after = 0.8f) => Wait(after);

    public static bool Sees(string name) => Screen.Shown(name).Any();

    /// <summary>Whether this is part of a text of the open windows.</summary>
    public static bool Reads(string text) => Screen.Texts.Exists(shown => shown.Contains(text));

    public static string TextOf(string label) =>
        Find(label).GetBelow<UILabel>()?.text ?? throw new RoadFailedException($"'{label}' has no text.");

    /// <summary>The names of a list's cells, in the order in which they stand.</summary>
    public static string[] RowsOf(string list) => Screen.RowsOf(Find(list));

    public static SceneObject Find(string name) => Screen.Shown(name).FirstOrDefault() ?? throw new RoadFailedException(Screen.WhyNot(name));

    public void Wait(float seconds)
    {
        for (var end = Now + seconds; Now < end;) Frame();
    }

    /// <summary>Waits until an object of this name is shown.</summary>
    public void WaitFor(string name, float seconds = Patience)
    {
        if (!TryWait(() => Sees(name), seconds)) throw new RoadFailedException(Screen.WhyNot(name));
    }

    public void WaitUntil(Func<bool> done, float seconds = Patience, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        if (!TryWait(done, seconds)) throw new RoadFailedException($"Waited in vain for {what}. {Screen.Summary}");
    }

    protected bool TryWait(Func<bool> done, float seconds = Patience)
    {
        for (var end = Now + seconds; !done(); Frame())
            if (Now >= end) return false;
        return true;
    }

    public static void Check([DoesNotReturnIf(false)] bool holds, [CallerArgumentExpression(nameof(holds))] string what = "")
    {
        if (!holds) throw new RoadFailedException($"Not true: {what}. {Screen.Summary}");
    }

    public static void CheckEqual<T>(T expected, T actual, [CallerArgumentExpression(nameof(actual))] string what = "")
    {
        if (!EqualityComparer<T>.Default.Equals(expected, actual)) throw new RoadFailedException($"{what} is {actual}, not {expected}.");
    }
}

/// <summary>The road ends here; the message says why.</summary>
sealed class RoadFailedException(string message) : Exception(message);
