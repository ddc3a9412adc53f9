using Veloria.Client;
using Veloria.Engine;

namespace Veloria.Tests.Client.UI;

public sealed class TimeTextTests : WindowTest
{
    const long Second = 1000, Minute = 60 * Second, Hour = 60 * Minute, Day = 24 * Hour;

    static long Now => GameClient.Instance.GetSynNowTime();

    public TimeTextTests() => AddTexts((502, "Y"), (503, "M"), (504, "D"), (505, "h"), (506, "m"), (6207, "s"), (1345, "days"), (1346, "hours"));

    [Theory]
    [InlineData(59, "00:00:59")]
    [InlineData(3600, "01:00:00")]
    [InlineData(360000, "100:00:00")]
    [InlineData(-5, "00:00:00")]
    public void Hour_countdown_goes_on_beyond_24_hours(int seconds, string text) =>
        Assert.Equal(text, Windows.GetHourCountDownTime(seconds));

    [Theory]
    [InlineData("d/HH:mm:ss", "1days01:01:01")]
    [InlineData("", "01:01:01")]
    [InlineData("mm:ss", "01:01")]
    public void A_countdown_has_three_forms(string format, string text) => Assert.Equal(text, Windows.GetCountDownTime(86400 + 3600 + 61, format));

    [Theory]
    [InlineData(Minute - 1, "")]
    [InlineData(Minute, "01m")]
    [InlineData(25 * Hour, "1days01hours00m")]
    [InlineData(-Day, "")]
    public void A_span_leaves_out_its_seconds(long span, string text) => Assert.Equal(text, Windows.GetSurplsTime(span));

    [Theory]
    [InlineData(26 * Hour + 3 * Minute + 4 * Second, "", "26:03:04")]
    [InlineData(26 * Hour + 3 * Minute + 4 * Second, "any", "03:04")]
    [InlineData(4 * Second, "MonthFund", "[FF0000]00[-]hours[FF0000]00[-]m[FF0000]04[-]s")]
    [InlineData(-5 * Second, "", "00:00:00")]
    public void GetResidueTime_writes_the_time_until_a_moment(long ahead, string format, string text) =>
        Assert.Equal(text, Windows.GetResidueTime(Now + ahead, format));

    [Fact]
    public void Dates_follow_the_offset_of_their_moment()
    {
        // An hour ahead in summer only, which an offset of 1970 wouldn't show.
        Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("here", TimeSpan.Zero, "here", "here", "here",
            [TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(DateTime.MinValue.Date, DateTime.MaxValue.Date, TimeSpan.FromHours(1),
                TimeZoneInfo.TransitionTime.CreateFixedDateRule(default, 4, 1), TimeZoneInfo.TransitionTime.CreateFixedDateRule(default, 10, 1))]);
        var summer = new DateTimeOffset(2026, 7, 4, 23, 5, 6, TimeSpan.Zero).ToUnixTimeMilliseconds();
        Assert.Equal("2026/07/05 00:05:06", Windows.GetTime(summer));
        Assert.Equal(("00:05", 0), (Windows.GetResTime(summer), Windows.GetHourTime(summer)));
        Assert.Equal("2026Y07M05D 00:05", Windows.GetTimeFromType(summer));
        Assert.Equal("07M05D", Windows.GetTimeFromType(summer, "day"));
        Assert.Equal(["2026Y07M05D", "2026Y07M05D 00:05", "07M05D", "2026Y07M05D00h05m"],
            ((A_TimeMode[])[A_TimeMode.A_YMD, A_TimeMode.A_YMDHM, A_TimeMode.A_MD, 0]).Select(mode => Windows.A_GetResTime(summer, mode)));
    }

    [Theory]
    [InlineData(long.MaxValue, "9999")]
    [InlineData(long.MinValue, "0001")]
    public void A_moment_beyond_the_calendar_is_its_end(long moment, string year) => Assert.Equal(year, Windows.GetTime(moment, "yyyy"));

    [Theory]
    [InlineData(47 * Hour, true, 1)]
    [InlineData(-47 * Hour, false, 1)]
    [InlineData(-Hour, true, 0)]
    public void Only_whole_days_count(long ahead, bool future, int days) => Assert.Equal(days, Windows.CheckDayNum(Now + ahead, future));

    [Fact]
    public void Today_ends_at_midnight_here_and_Sunday_is_the_seventh_day()
    {
        GameClient.Instance.TimeVal = 8 * Hour; // the wall here shows the server's time
        Clock.Now = new(2026, 12, 27, 23, 59, 0, TimeSpan.Zero);
        Assert.Equal((7, true, false, false), (Windows.NowWeek(), Windows.IsToday(Now), Windows.IsToday(Now + 2 * Minute), Windows.IsToday(Now - 31 * Day)));
        Assert.Equal(-60 * 60 * 5 - 59 * 60, Windows.GetSeconds(6));
    }

    [Fact]
    public void A_countdown_writes_only_new_seconds_and_ends_once()
    {
        var label = new SceneObject("time").Add<UILabel>();
        var countdown = label.Owner.Add<Countdown>();
        var (written, ended) = (new List<int>(), 0);
        countdown.Until(Now + 2 * Second, seconds =>
        {
            written.Add(seconds);
            return $"{seconds}";
        }, () => ended++);
        Step(100);
        Assert.Equal([2, 1, 0], written);
        Assert.Equal((1, "0"), (ended, label.text));
    }

    [Theory]
    [InlineData(0, "01")]
    [InlineData(13, "18")]
    [InlineData(15, "18")]
    public void The_frame_tells_the_step(int step, string frame)
    {
        var sprite = new SceneObject("frame").Add<UISprite>();
        Windows.SetHeroBG(step, sprite);
        Assert.Equal("role_Qframe_" + frame, sprite.spriteName);
    }
}
