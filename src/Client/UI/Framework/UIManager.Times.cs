using System.Globalization;

namespace Veloria.Client;

public enum A_TimeMode { A_YMD = 1, A_YMDHM, A_MD }

// Texts for times. Moments are the server's, in milliseconds since 1970; whole seconds come as int. What is past shows as 0.
partial class UIManager
{
    const int Year = 502, Month = 503, Day = 504, Hour = 505, Minute = 506, Second = 6207, Days = 1345, Hours = 1346;
    const long MinuteMs = 60_000, HourMs = 60 * MinuteMs, DayMs = 24 * HourMs;

    static long Now => GameClient.Instance.GetSynNowTime();

    static string Font(int id) => Dialogs.Text(id);

    static string Two(long number) => number.ToString("00", CultureInfo.InvariantCulture);

    /// <summary>The clock on the wall at a moment. "Never" may come as a moment that no calendar has.</summary>
    internal static DateTime Local(long moment)
    {
        var known = Math.Clamp(moment, DateTimeOffset.MinValue.ToUnixTimeMilliseconds(), DateTimeOffset.MaxValue.ToUnixTimeMilliseconds());
        return TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeMilliseconds(known), GameClient.Instance.Clock.LocalTimeZone).DateTime;
    }

    /// <summary>"01:02:03"; hours run on beyond a day.</summary>
    public string GetHourCountDownTime(int nTime)
    {
        nTime = Math.Max(nTime, 0);
        return $"{Two(nTime / 3600)}:{Two(nTime / 60 % 60)}:{Two(nTime % 60)}";
    }

    /// <param name="format">"d/HH:mm:ss" with days; empty for the time of a day; anything else for minutes and seconds.</param>
    public string GetCountDownTime(int nTime, string format = "")
    {
        nTime = Math.Max(nTime, 0);
        var minutes = $"{Two(nTime / 60 % 60)}:{Two(nTime % 60)}";
        if (format.Length > 0 && format != "d/HH:mm:ss") return minutes;
        var time = $"{Two(nTime / 3600 % 24)}:{minutes}";
        if (format.Length == 0) return time;
        return (nTime < 86400 ? "00" : Digits(nTime / 86400)) + Font(Days) + time;
    }

    /// <summary>A span in words, without its seconds; empty below a minute.</summary>
    public string GetSurplsTime(long nTime)
    {
        if (nTime < MinuteMs) return "";
        var text = Two(nTime / MinuteMs % 60) + Font(Minute);
        if (nTime >= HourMs) text = Two(nTime / HourMs % 24) + Font(Hours) + text;
        if (nTime >= DayMs) text = Digits(nTime / DayMs) + Font(Days) + text;
        return text;
    }

    /// <summary>The time until a moment; hours run on beyond a day.</summary>
    /// <param name="format">"MonthFund" writes red numbers with words; any other but empty minutes and seconds.</param>
    public string GetResidueTime(long nTime, string format = "")
    {
        var left = Math.Max(nTime - Now, 0);
        string hours = Two(left / HourMs), minutes = Two(left / MinuteMs % 60), seconds = Two(left / 1000 % 60);
        return format switch
        {
            "" => $"{hours}:{minutes}:{seconds}",
            "MonthFund" => $"[FF0000]{hours}[-]{Font(Hours)}[FF0000]{minutes}[-]{Font(Minute)}[FF0000]{seconds}[-]{Font(Second)}",
            _ => $"{minutes}:{seconds}",
        };
    }

    /// <summary>Date and time, or month and day with any type.</summary>
    public string GetTimeFromType(long time, string type = "")
    {
        var at = Local(time);
        var day = $"{at:MM}{Font(Month)}{at:dd}{Font(Day)}";
        return type.Length > 0 ? day : $"{Digits(at.Year)}{Font(Year)}{day} {GetResTime(time)}";
    }

    /// <summary>1 for Monday to 7 for Sunday.</summary>
    public int NowWeek() => DailyDungeons.Weekday(Local(Now).DayOfWeek);

    public string GetTime(long date, string format = "yyyy/MM/dd HH:mm:ss") => Local(date).ToString(format, CultureInfo.InvariantCulture);

    public string GetResTime(long date) => GetTime(date, "HH:mm");

    /// <summary>The time of a moment of today, the day of any other.</summary>
    public string GetTimeOrDay(long date) => IsToday(date) ? GetResTime(date) : A_GetResTime(date, A_TimeMode.A_MD);

    public int GetHourTime(long date) => Local(date).Hour;

    /// <summary>Seconds until twelve hours after an hour of today; negative when that has passed.</summary>
    public float GetSeconds(int Hour)
    {
        var now = Local(Now);
        return (float)(now.Date.AddHours(Hour + 12) - now).TotalSeconds;
    }

    public bool IsToday(long date) => Local(date).Date == Local(Now).Date;

    /// <summary>Whole days since a moment, or until one.</summary>
    public int CheckDayNum(long date, bool isFuture = false) => (int)((isFuture ? date - Now : Now - date) / DayMs);

    public string A_GetResTime(long date, A_TimeMode timeType)
    {
        var at = Local(date);
        var text = Two(at.Month) + Font(Month) + Two(at.Day) + Font(Day);
        if (timeType == A_TimeMode.A_MD) return text;
        text = Digits(at.Year) + Font(Year) + text;
        return timeType switch
        {
            A_TimeMode.A_YMD => text,
            A_TimeMode.A_YMDHM => $"{text} {Two(at.Hour)}:{Two(at.Minute)}",
            _ => text + Two(at.Hour) + Font(Hour) + Two(at.Minute) + Font(Minute),
        };
    }
}
