using Veloria.Client;
using Veloria.Tests;

namespace Veloria.Play;

// Places that chance alone seldom finds: the veteran is led to one after the other, and goes on from there at random.
partial class Monkey
{
    const string PointMatches = "pointGo", Battlefield = "battlefieldGo";
    const string FirstWeek = "StartGameActiveBtn", SecondWeek = "halfMonthActive", TeamBuying = "teamBuyBtn";

    const int PointsMinute = 2, WarMinute = 32, ShortestSectionMinutes = 23;

    /// <summary>The buttons to press from the home screen.</summary>
    static readonly string[][] errands =
    [
        ["2Daily", "cosBtn", PointMatches], ["2Daily", "pvpBtn"], ["2Daily", "cosBtn", Battlefield], ["2Daily"], ["2Daily", "grimholdBtn", "islandBtn"],
        [FirstWeek], [TeamBuying], [SecondWeek],
    ];

    int errandsRun;

    void RunErrand()
    {
        var turn = errandsRun++ % (errands.Length + fairGames.Length);
        if (turn < errands.Length) GoTo(errands[turn]);
        else VisitFair(fairGames[turn - errands.Length]);
    }

    void GoTo(string[] buttons)
    {
        Note($"go to {string.Join(", ", buttons)}");
        if (MainBtnUI.Instance.RightBtnState == MainBtnUI.SlideBtnState.Close) TryTap("SwitchRightBtn");
        foreach (var button in buttons)
        {
            if (button is PointMatches or Battlefield) JoinContest(button == Battlefield ? WarMinute : PointsMinute);
            if (button == FirstWeek) BeginFirstWeekAgain();
            if (button is SecondWeek or TeamBuying && !Sees(button))
            {
                MoveClock(TimeSpan.FromDays(7));
                Wait(3);
            }
            if (!TryTap(button)) return;
        }
    }

    /// <summary>False if the button is out of reach: a box may have come in between.</summary>
    bool TryTap(string button)
    {
        if (WaitForControls().Find(control => control.Thing.Name == button) is not { } found) return false;
        Tap(found.At);
        Wait(1);
        return true;
    }

    void BeginFirstWeekAgain()
    {
        EditPlayer(static player => player.Launch = new());
        TcpSendBuf.Instance.LaunchRequest();
        Wait(0.3f);
    }

    /// <summary>Moves the clock into the section that begins at this minute past the hour, and ranks the player in that round.</summary>
    void JoinContest(int minute)
    {
        MoveClockPastHour(TimeSpan.FromMinutes(minute + random.Range(0, ShortestSectionMinutes)));
        Simulation.Server.RankInContest(Account);
        TcpSendBuf.Instance.SpanHomeRequest();
        Wait(0.3f);
    }
}
