namespace Veloria.Client;

// Three readings of the time: this machine's local time, the same less eight hours, and the server's Unix time.
partial class GameClient
{
    const long ZoneMilliseconds = 8 * 3600 * 1000;

    /// <summary>The machine's clock and time zone.</summary>
    public TimeProvider Clock { get; set; } = TimeProvider.System;

    /// <summary>The server's time in the last ping answer; 0 before the first one of a connection.</summary>
    public long mSysTime;

    /// <summary>What has to be added to <see cref="GetSelfNowTime"/> to get the server's time.</summary>
    public long mTimeVal;

    public long TimeVal { get => mTimeVal; set => mTimeVal = value; }

    /// <summary>This machine's local time, counted from 1970-01-01 00:00 local time.</summary>
    public long GetNowTime(bool isSec)
    {
        var ticks = Clock.GetLocalNow().DateTime.Ticks - DateTime.UnixEpoch.Ticks;
        return ticks / (isSec ? TimeSpan.TicksPerSecond : TimeSpan.TicksPerMillisecond);
    }

    /// <summary>GetNowTime less eight hours: the Unix time of a machine whose time zone is UTC+8.</summary>
    public long GetSelfNowTime(bool isSec) => GetNowTime(isSec) - (isSec ? ZoneMilliseconds / 1000 : ZoneMilliseconds);

    /// <summary>The server's time in milliseconds.</summary>
    public long GetSynNowTime() => GetSelfNowTime(false) + mTimeVal;

    /// <summary>Whole seconds until a moment of the server's clock; negative only once it lies a full second behind.</summary>
    public int SecondsUntil(long moment) => int.CreateSaturating((moment - GetSynNowTime()) / 1000);

    /// <summary>With 0 the next ping answer only sets the clock, and isn't compared with the day before.</summary>
    [AsksAtStart(Order = 250)]
    void AskForTime()
    {
        mSysTime = 0;
        TcpSendBuf.Instance.SendPing();
    }
}
