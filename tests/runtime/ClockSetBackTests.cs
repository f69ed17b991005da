/*
 * Sets the device clock back, ahead and into other time zones, and checks that infinite lives,
 * sales, the wait for hard levels and the daily calendar neither lose nor gain by it. Assigning or
 * advancing host.Clock only moves the clock, whereas minutes spent through HeartSystemTests.Pass
 * or host.Run are used up. Most tests make a jump, return from it and compare what is left with
 * the time really spent.
 */
namespace Tests;

public class ClockSetBackTests
{
    /// <summary>
    /// So close to midnight, going back two hours also changes the date.
    /// </summary>
    static readonly DateTimeOffset HalfPastMidnight = new(2026, 3, 4, 0, 30, 0, TimeSpan.Zero);

    static double InfiniteMinutes => HeartSystem.GetRemainInfiniteTime.TotalMinutes;

    [Fact]
    public void EachPaidMinuteOfInfiniteLivesRunsOnce() => Fresh.Run(host =>
    {
        var now = host.Clock.Now;
        HeartSystem.Init(null);
        // Fifteen minutes are bought while the clock is five years ahead. Back at the right time
        // they must start from now, so that the next fifteen add up to 30.
        host.Clock.Now = now.AddYears(5);
        HeartSystem.AddInfiniteMinutes(15);
        host.Clock.Now = now;
        Assert.Equal(DeviceTimeController.Instance.Now, HeartSystem.InfiniteStartTime);
        HeartSystem.AddInfiniteMinutes(15);
        Assert.Equal(30, InfiniteMinutes, 0.1);

        HeartSystemTests.Pass(host, 10);
        // 10 of the 30 minutes are used; an hour back must not turn the remaining 20 into 80.
        host.Clock.Advance(TimeSpan.FromHours(-1));
        Assert.Equal((20, true), (Math.Round(InfiniteMinutes), HeartSystem.IsInfiniteOn));
        // 19 minutes and 60 seconds use up the last 20, and setting the clock back must not revive
        // them.
        HeartSystemTests.Pass(host, 19);
        host.Run(60);
        host.Clock.Advance(TimeSpan.FromHours(-1));
        Assert.Equal(0, InfiniteMinutes, 0.1);

        HeartSystem.AddInfiniteMinutes(60);
        // Far ahead the lives count as over, but the jump itself uses up nothing: after the return
        // all 60 minutes are there again.
        host.Clock.Advance(TimeSpan.FromDays(400));
        host.Run(1.1);
        Assert.False(HeartSystem.IsInfiniteOn);
        host.Clock.Advance(TimeSpan.FromDays(-400));
        Assert.Equal(60, InfiniteMinutes, 0.1);
    });

    [Fact]
    public void InfiniteLivesAndSalesRunOnThroughSummerTimeFlightsAndAWrongClock() => Fresh.Run(host =>
    {
        host.Clock.Zone = TimeZoneInfo.FindSystemTimeZoneById("Europe/Berlin");
        // Half an hour before Berlin skips from 2:00 to 3:00. The 35 minutes below cross that gap
        // and must cost 35 and not 95.
        host.Clock.Now = new(2026, 3, 29, 1, 30, 0, TimeSpan.FromHours(1));
        HeartSystem.Init(null);
        HeartSystem.AddInfiniteMinutes(60);
        EpisodeClearBundle.LastSetBuyableDate = OfferClock.Now + EpisodeClearBundle.SaleTime;
        // The sale lasts 3 hours and the lives 60 minutes, so both started together stay 120
        // minutes apart.
        void Expect(int minutes)
        {
            Assert.Equal(minutes, InfiniteMinutes, 0.2);
            Assert.Equal(minutes + 120, EpisodeClearBundle.GetRemainTime().TotalMinutes, 0.2);
        }

        HeartSystemTests.Pass(host, 35);
        Expect(25);
        host.Clock.Zone = TimeZoneInfo.FindSystemTimeZoneById("Asia/Tokyo");
        Expect(25);

        var now = host.Clock.Now;
        host.Clock.Now = now.AddYears(-10);
        host.Run(2);
        Expect(25);
        // The clock returns with the two seconds added that ran while it was wrong.
        host.Clock.Now = now.AddSeconds(2);
        Expect(25);
        HeartSystemTests.Pass(host, 20);
        Expect(5);

        // As an older version reads it.
        var stored = CommonTool.Str2Date(Preferences.GetString(HeartSystem.InfiniteTimeKey));
        Assert.Equal(5, (stored - DeviceTimeController.Instance.Now).TotalMinutes, 0.2);
    });

    [Theory]
    [InlineData(-24 * 3650)]
    [InlineData(-9)]
    [InlineData(9)]
    [InlineData(24 * 3650)]
    public void AClockThatIsWrongForAMomentCostsNoMinute(int hours) => Fresh.Run(host =>
    {
        HeartSystem.Init(null);
        // The two jumps cancel out and only 12 seconds are run, which is 0.2 minutes and within
        // the tolerance of 0.5. The 600 minutes after that must be charged in full: 24 - 10 = 14
        // hours.
        HeartSystem.AddInfiniteMinutes(24 * 60);
        host.Run(5);
        host.Clock.Advance(TimeSpan.FromHours(hours));
        host.Run(2);
        host.Clock.Advance(-TimeSpan.FromHours(hours));
        host.Run(5);
        Assert.Equal(24 * 60, InfiniteMinutes, 0.5);
        HeartSystemTests.Pass(host, 600);
        Assert.Equal(14 * 60, InfiniteMinutes, 0.5);
    });

    [Fact]
    public void AClockThatWasBehindForAMomentKeepsTheCalendarsStreak() => Fresh.Run(host =>
    {
        Days.TookGift(3, daysAgo: 1);
        var now = host.Clock.Now;
        host.Clock.Now = now.AddYears(-10);
        // Reading the calendar while the clock is ten years behind must not disturb the streak
        // that is checked next.
        Assert.False(DailyReward.IsPopupTiming);
        host.Clock.Now = now;
        Assert.Equal((false, true), (DailyReward.MissContinue, DailyReward.IsPopupTiming));
    });

    [Fact]
    public void TheCalendarNeitherMissesADayNorPaysADateTwice() => Fresh.Run(host =>
    {
        host.Clock.Now = HalfPastMidnight;
        Days.TookGift(3, daysAgo: 0);
        // Now it is 22:30 on the day before the gift was taken: no day is missed, and no new gift
        // is due.
        host.Clock.Now = HalfPastMidnight.AddHours(-2);
        Assert.Equal((false, false), (DailyReward.MissContinue, DailyReward.IsPopupTiming));
        host.Clock.Now = HalfPastMidnight;
        Assert.False(DailyReward.IsPopupTiming);
        host.Clock.Now = HalfPastMidnight.AddDays(1);
        Assert.Equal((false, true), (DailyReward.MissContinue, DailyReward.IsPopupTiming));

        // The last gift is taken with the clock a year ahead. Back at the right time the calendar
        // must expire on the next day and not a year later.
        host.Clock.Now = HalfPastMidnight.AddYears(1);
        Days.TookGift(DailyReward.MaxDay, daysAgo: 0);
        host.Clock.Now = HalfPastMidnight;
        Assert.False(DailyReward.IsExpired);
        host.Clock.Now = HalfPastMidnight.AddDays(1);
        Assert.True(DailyReward.IsExpired);
    });

    [Fact]
    public void WaitsAndSalesLastNoLongerThanTheyWould() => Fresh.Run(host =>
    {
        var now = DeviceTimeController.Instance.Now;
        // Both dates lie in the future, as a clock set back leaves them. The wait must still end
        // within 3 hours, and the sale must show 3 hours instead of three years.
        HardLevel.LastOpenDate = now.AddDays(3);
        EpisodeClearBundle.LastSetBuyableDate = now.AddYears(3);
        Assert.Equal((false, 3), (HardLevel.IsAvailable(36), Math.Round(EpisodeClearBundle.GetRemainTime().TotalHours)));
        host.Clock.Advance(TimeSpan.FromHours(3));
        Assert.Equal((true, false), (HardLevel.IsAvailable(36), EpisodeClearBundle.IsOnSale()));
    });
}
