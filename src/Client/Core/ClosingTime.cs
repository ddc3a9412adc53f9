using static Veloria.Client.ReadyType;

namespace Veloria.Client;

/// <summary>
/// For a window that leads to a fight: tells when the place has closed while the player stood before it. Dungeons of some weekdays close at
/// midnight, and friends' bosses go home.
/// </summary>
public sealed class ClosingTime
{
    const int ClosedToday = 26004, GoneHome = 33002;

    long end = long.MaxValue;
    int reason;

    static GameClient Client => GameClient.Instance;

    public bool IsOver => Client.GetSynNowTime() >= end;

    /// <summary>The fight that the team window would start.</summary>
    public void WatchFight()
    {
        end = long.MaxValue;
        if (Client.mReadyType == Ready_Daily) WatchChallenge(Client.DailyChallengeType);
        else if (Client.mReadyType == Ready_PVE && Trials.Of(Client.SelDungeonID) is { } trial) WatchDays(weekday => Trials.IsOpenOn(trial.mID, weekday));
        else if (Client.mReadyType == Ready_WorldBoss && Client.TcpMessage.WorldBoss is { } boss) WatchBoss(boss);
    }

    public void WatchChallenge(int challenge) => WatchDays(weekday => DailyDungeons.IsOpenOn(challenge, weekday));

    public void WatchBoss(PBWorldBoss boss) => (end, reason) = (boss.end, GoneHome);

    /// <summary>For the window's fixed step: true once when the place has closed, and the player is told why. The window then leads back.</summary>
    public bool HasCome()
    {
        if (!IsOver) return false;
        end = long.MaxValue;
        Dialogs.Tip(reason);
        return true;
    }

    void WatchDays(Func<int, bool> isOpenOn)
    {
        var now = Client.GetSynNowTime();
        var time = UIManager.Local(now);
        var days = Enumerable.Range(0, 7).TakeWhile(day => isOpenOn(DailyDungeons.Weekday(time.AddDays(day).DayOfWeek))).Count();
        // A server may have opened it on a day that is closed here.
        end = days is 0 or 7 ? long.MaxValue : now + (long)(time.Date.AddDays(days) - time).TotalMilliseconds;
        reason = ClosedToday;
    }
}
