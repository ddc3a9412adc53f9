using Veloria.Client;

namespace Veloria.Tests.Client.Core;

public sealed class ClockTests : CoreTest
{
    /// <summary>One hour ahead of the world's time, two in summer.</summary>
    static readonly TimeZoneInfo summerTime = TimeZoneInfo.CreateCustomTimeZone("Here", TimeSpan.FromHours(1), "Here", "Here", "Here in summer",
    [
        TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(DateTime.MinValue.Date, DateTime.MaxValue.Date, TimeSpan.FromHours(1),
            TimeZoneInfo.TransitionTime.CreateFixedDateRule(new(1, 1, 1, 2, 0, 0), 3, 29),
            TimeZoneInfo.TransitionTime.CreateFixedDateRule(new(1, 1, 1, 3, 0, 0), 10, 25)),
    ]);

    [Fact]
    public void GetNowTime_counts_local_time_and_GetSelfNowTime_is_8_hours_behind()
    {
        Clock.Now = new(1970, 1, 2, 7, 0, 0, TimeSpan.Zero);
        Clock.Zone = summerTime;

        Assert.Equal(115_200, Client.GetNowTime(true));
        Assert.Equal(115_200_000, Client.GetNowTime(false));
        Assert.Equal(86_400, Client.GetSelfNowTime(true));
    }

    [Theory]
    [InlineData("2026-03-29T00:59:59Z", 1)]
    [InlineData("2026-03-29T01:00:00Z", 2)]
    [InlineData("2026-10-25T01:00:00Z", 1)]
    public void GetNowTime_follows_summer_time(string moment, int hours)
    {
        Clock.Zone = summerTime;
        Clock.Now = DateTimeOffset.Parse(moment, System.Globalization.CultureInfo.InvariantCulture);

        Assert.Equal(Clock.Now.ToUnixTimeSeconds() + hours * 3600, Client.GetNowTime(true));
    }

    [Fact]
    public void The_servers_time_goes_on_from_the_last_measured_difference()
    {
        const long server = 1_800_000_000_000;
        Client.mTimeVal = server - Client.GetSelfNowTime(false);
        Clock.Now += TimeSpan.FromSeconds(90);

        Assert.Equal(server + 90_000, Client.GetSynNowTime());
    }

    [Theory]
    [InlineData("2026-12-24T22:59:59Z", false)]
    [InlineData("2026-12-24T23:00:00Z", true)] // the 25th has begun here
    [InlineData("2027-01-31T22:59:59Z", true)]
    [InlineData("2027-01-31T23:00:00Z", false)]
    [InlineData("2031-02-14T12:00:00Z", true)]
    [InlineData("2016-02-08T12:00:00Z", true)]
    [InlineData("2026-02-08T12:00:00Z", false)]
    public void Festivals_follow_the_servers_time_and_the_calendar_here(string moment, bool festival)
    {
        Clock.Zone = summerTime;
        Client.mTimeVal = DateTimeOffset.Parse(moment, System.Globalization.CultureInfo.InvariantCulture).ToUnixTimeMilliseconds() - Client.GetSelfNowTime(false);

        Assert.Equal(festival, MusicManager.Instance.IsFestival());
    }

    [Theory]
    [InlineData(long.MinValue)]
    [InlineData(long.MaxValue / 2)]
    public void Server_time_beyond_the_calendar_still_gives_the_home_screen_its_music(long time)
    {
        Client.mTimeVal = time;
        var list = new LoadList();
        MusicManager.Instance.addRoomMusic(list);
        Assert.Single(list);
    }
}
