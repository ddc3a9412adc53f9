/*
 * Makes one random move at a time. Act draws a rare event, such as a logout, a clock move, a
 * network cut or a key, and otherwise leaves the move to UseControl, which picks something on the
 * screen to tap, hold, drag, scroll or type into. Both note a move before making it, so the steps
 * listed with a failure include the one under way. The draws share one seeded source: adding,
 * dropping or reordering one changes the later moves of a seed.
 */
using System.Numerics;
using Veloria.Client;
using Veloria.Engine;
using Veloria.Tests;

namespace Veloria.Play;

partial class Monkey
{
    /// <summary>
    /// Blank, negative and overlong input, markup and letters beyond ASCII; 99999999999 doesn't fit
    /// an int.
    /// </summary>
    static readonly string[] texts =
        ["", " ", "Robin", "Wren", "0", "7", "-1", "99999999999", "[ff0000]red", "a\\nb", "Émilie's café", new('W', 80)];

    static readonly Key[] keys = [Key.Escape, Key.Escape, Key.Enter, Key.Tab, Key.Space, Key.Left, Key.Right, Key.Digit1, Key.Digit2];

    static readonly TimeSpan[] clockMoves = [TimeSpan.FromMinutes(7), TimeSpan.FromHours(3), TimeSpan.FromHours(13), TimeSpan.FromDays(8)];

    /// <summary>When the last cut of the network ends or has ended.</summary>
    double networkBack = double.NegativeInfinity;

    static bool IsFighting => Client.mGameState == GameState.GameState_Fight;

    T Any<T>(T[] choices) => choices[random.Range(0, choices.Length)];

    void Act()
    {
        // Out of 1000 numbers, 4 log out, 8 move the clock, 8 cut the network, 20 press a key and
        // 960 use a control. During a fight the first 4 fall through to the clock, which then has
        // 12.
        switch (random.Range(0, 1000))
        {
            case < 4 when !IsFighting:
                Note("log out");
                Client.LogOut();
                if (random.Range(0, 2) == 0) Simulation.RestartServer();
                break;
            case < 12:
                var by = Any(clockMoves);
                Note($"move the clock by {by}");
                MoveClock(by);
                break;
            case < 20:
                CutNetwork();
                break;
            case < 40:
                var key = Any(keys);
                Note($"key {key}");
                PressKey(key);
                break;
            default:
                UseControl();
                break;
        }
        if (IsFighting) FightOn();
        // Mostly long enough for a window to open, but not always.
        else Wait(random.Range(0, 5) == 0 ? 0.03f : random.Range(0.3f, 0.8f));
    }

    /// <summary>Presses alone end no fight: the first stages can't be left, and the next wave waits until the hero walks on.</summary>
    void FightOn()
    {
        HoldKey(random.Range(0, 5) == 0 ? Key.Left : Key.Right, random.Range(0.1f, 1.5f));
        if (Screen.Reachable("ControlUI/NorAtk") != null) Hold("ControlUI/NorAtk", random.Range(0.1f, 2f));
    }

    /// <summary>At once, or within the next messages: between a request and its reply.</summary>
    void CutNetwork()
    {
        var (messages, seconds) = (random.Range(0, 4), random.Range(0.5f, 4f));
        Note($"cut the connection after {messages} messages, for {seconds:F1} s");
        // Set before the cut, since Frame lifts a cut as soon as this time has passed.
        networkBack = Now + seconds;
        // Drawn as 1 to 3, the limit becomes 0 to 2 messages; 0 is still a limit, while null means
        // none.
        if (messages == 0) Simulation.Network.CutConnections();
        else Simulation.Network.MessagesLeft = messages - 1;
    }

    void UseControl()
    {
        if (WaitForControls() is not { Count: > 0 } controls) return;
        // One pick in four ignores the counts, so that controls already tried are also pressed
        // again.
        var control = random.Range(0, 4) == 0 ? picker.PickAny(controls) : picker.Pick(controls);
        switch (random.Range(0, 100))
        {
            // Stands first, so a text field is typed into whatever number was drawn.
            case var _ when control.Thing.Get<UIInput>() is { } field:
                var text = Any(texts);
                Note($"type \"{text}\" into {control.Name}");
                Tap(control.At);
                Replace(field, text);
                break;
            case < 5:
                Note($"tap twice {control.Name}");
                Hold(control.At, 0);
                Hold(control.At, 0);
                break;
            case < 8:
                Note($"hold {control.Name}");
                Hold(control.At, random.Range(0.6f, 2f));
                break;
            case < 12:
                // Drawn without the picker, so it raises no count and may be the dragged control
                // itself.
                var onto = controls[random.Range(0, controls.Count)];
                Note($"drag {control.Name} onto {onto.Name}");
                Drag(control.At, onto.At);
                break;
            case < 17:
                var by = Any<Vector2>([new(250, 0), new(-250, 0), new(0, 200), new(0, -200)]);
                Note($"drag {control.Name} by {by}");
                Drag(control.At, control.At + by);
                break;
            case < 20:
                var notches = random.Range(-5, 6);
                Note($"turn the wheel by {notches} over {control.Name}");
                TurnWheel(control.At, notches);
                break;
            default:
                Note($"tap {control.Name}");
                Tap(control.At);
                break;
        }
    }

    /// <summary>What can be pressed, once no box or loading screen asks the player to wait.</summary>
    List<Control> WaitForControls()
    {
        var windows = UIManager.Instance;
        // What TryWait answers is ignored: the controls are listed even if the wait was in vain.
        TryWait(() => !windows.isOpenWindow(UIName.WAITING_UI) && !windows.NoCloseUI.Any(windows.isOpenWindow));
        return Control.All();
    }
}
