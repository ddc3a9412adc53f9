namespace Veloria.Client;

// Three readings of the time: the clock on the wall, the same as if it hung at UTC+8, and the server's, which is Unix time.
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

    /// <summary>What the clock on the wall shows here, since 1970.</summary>
    public long GetNowTime(bool isSec)
    {
        var ticks = Clock.GetLocalNow().DateTime.Ticks - DateTime.UnixEpoch.Ticks;
        return ticks / (isSec ? TimeSpan.TicksPerSecond : TimeSpan.TicksPerMillisecond);
    }

    /// <summary>The clock on the wall read as if it hung at UTC+8.</summary>
    public long GetSelfNowTime(bool isSec) => GetNowTime(isSec) - (isSec ? ZoneMilliseconds / 1000 : ZoneMilliseconds);

    /// <summary>The server's time in milliseconds.</summary>
    public long GetSynNowTime() => GetSelfNowTime(false) + mTimeVal;

    /// <summary>Whole seconds until a moment of the server's clock; negative only once it lies a full second behind.</summary>
    public int SecondsUntil(long moment) => int.CreateSaturating((moment - GetSynNowTime()) / 1000);
}
