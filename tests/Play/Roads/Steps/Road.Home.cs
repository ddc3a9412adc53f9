using Veloria.Client;
using Veloria.Engine;
using Veloria.Tests;

namespace Veloria.Play;

partial class Road
{
    /// <summary>Taps a button of the home screen, after unfolding the group on the right if that is where it may be.</summary>
    public void TapAtHome(string button)
    {
        WaitForHome();
        Wait(0.5f);
        var name = "MainBtnUI/" + button;
        if (Screen.Reachable(name) == null && MainBtnUI.Instance.RightBtnState == MainBtnUI.SlideBtnState.Close)
        {
            Tap("SwitchRightBtn");
            Wait(0.5f);
        }
        Tap(name);
    }

    /// <summary>Closes whatever is open.</summary>
    protected void EscapeHome()
    {
        for (var tries = 0; tries < 10 && !IsHome; tries++)
        {
            PressKey(Key.Escape);
            Wait(1);
        }
        WaitForHome();
    }

    protected void OpenChallengeHub(string entry)
    {
        TapAtHome("2Daily");
        Tap("DailyChallengeUI/" + entry);
    }

    protected void OpenFriends()
    {
        TapAtHome("smallMenuBtn");
        Tap("friendsBtn");
        WaitFor("FriendsUI");
    }

    /// <summary>The name of a button in a row of the rivals for a chip.</summary>
    protected static string RivalButton(int row, string prefix) =>
        Find($"plaerItem{row}").Children.Single(child => child.Name.StartsWith(prefix, StringComparison.Ordinal)).Name;
}
