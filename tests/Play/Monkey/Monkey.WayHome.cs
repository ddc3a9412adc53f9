using System.Text.RegularExpressions;
using Veloria.Client;
using Veloria.Tests;

namespace Veloria.Play;

partial class Monkey
{
    /// <summary>Enough to sit through a fight or a chain of guides.</summary>
    const int MostStepsHome = 300;

    /// <summary>How often one button that looks like a way out is tried before all others get their turn.</summary>
    const int ExitTries = 4;

    /// <summary>Presses what looks like a way out, and then everything else, until the home screen can be used.</summary>
    void FindWayHome()
    {
        Note("look for the way home");
        var tried = new ControlPicker(random);
        for (var i = 0; i < MostStepsHome; i++)
        {
            CheckState();
            var controls = WaitForControls();
            if (IsHome)
            {
                CheckServerBalances();
                return;
            }
            if (NextLoginButton() is { } button) Tap(button);
            else if (controls.Count > 0)
            {
                var exits = controls.FindAll(control => ExitName().IsMatch(control.Thing.Name) && tried.TriesOf(control) < ExitTries);
                var control = tried.Pick(exits.Count > 0 ? exits : controls);
                Note($"tap {control.Name}");
                Tap(control.At);
            }
            Wait(0.6f);
            if (IsFighting) FightOn();
        }
        throw new RoadFailedException($"No way home in {MostStepsHome} steps. {Screen.Summary}");
    }

    /// <summary>The login is filled in soberly, so that it is the same player who comes back.</summary>
    string? NextLoginButton()
    {
        if (Client.mGameState != GameState.GameState_Login) return null;
        var button = Array.Find(["OKBtn", "ClostNoteBtn", "LoginBtn", "StartBtn"], static name => Screen.Reachable(name) != null);
        if (button == "LoginBtn") (LoginUI.Instance.AccountInput.text, LoginUI.Instance.PasswordInput.text) = (Account, Password);
        if (button != null) Note($"tap {button}");
        return button;
    }

    [GeneratedRegex("Clos|Back|Return|Exit|Quit|Leave|Cancel|Home|OK|Sure|Pause|Skip", RegexOptions.IgnoreCase)]
    private static partial Regex ExitName();
}
