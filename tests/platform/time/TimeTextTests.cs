/*
 * Pins the wording of relative times in two styles, the start of a week and the text for remaining
 * time, mostly at values where rounding or a change of unit decides the result.
 */
namespace Tests;

public class TimeTextTests
{
    const int Day = DateTimeHelper.DAY;

    /// <summary>
    /// The friendly style cuts hours down and the short one rounds them: 6000 seconds are 1.67
    /// hours, so 1 and 2. A half goes to the even number, so 2.5 hours stay 2. Days are cut in
    /// both, 47 hours being one day.
    /// </summary>
    [Fact]
    public void SpansAreWordedInBothStyles() => Fresh.Run(_ =>
    {
        (int SecondsAgo, string Friendly, string Short)[] cases =
        [
            (0, "Right Now!", "Seconds"),
            (30, "30 Seconds Ago", "Seconds"),
            (-1, "in one second", "Seconds from Now"),
            (60, "A Minute Ago", "1 Min"),
            (150, "2 Minutes Ago", "2 Min"),
            (-2700, "In An Hour", "1 Hr from Now"),
            (6000, "1 Hours Ago", "2 Hrs"),
            (9000, "2 Hours Ago", "2 Hrs"),
            (47 * 3600, "Yesterday", "1 Day"),
            (-3 * Day, "In 3 Days", "3 Days from Now"),
            (59 * Day, "One Month Ago", "a Month"),
            (362 * Day, "One Year Ago", "12 Months"),
            (-400 * Day, "In One Year", "a Year from Now"),
            (800 * Day, "2 Years Ago", "2 Years"),
        ];
        foreach (var (secondsAgo, friendly, brief) in cases)
        {
            // A negative number puts the moment in the future.
            var then = WallClock.UtcNow.AddSeconds(-secondsAgo);
            Assert.Equal((friendly, brief), (DateTimeHelper.GetFriendlyRelativeTime(then), DateTimeHelper.ToRelativeDate(then)));
        }
    });

    /// <summary>
    /// The 8th is itself a Monday and the 14th a Sunday. Sunday is 0 in DayOfWeek, so it has to
    /// wrap back six days instead of going forward to the 15th.
    /// </summary>
    [Theory]
    [InlineData(8, 8)]
    [InlineData(10, 8)]
    [InlineData(14, 8)]
    public void AWeekStartsAtTheLastMondaysMidnight(int day, int monday) =>
        Assert.Equal(new(2027, 3, monday), DateTimeHelper.StartOfWeek(new DateTime(2027, 3, day, 15, 0, 0), DayOfWeek.Monday));

    /// <summary>
    /// A day that has begun counts in full, so 27 hours are 2 days. At zero the end text is shown
    /// unless it is blank.
    /// </summary>
    [Theory]
    [InlineData(27 * 3600, "Over", "2 days")]
    [InlineData(3723, "Over", "01:02:03")]
    [InlineData(0, "Over", "Over")]
    [InlineData(0, " ", "00:00:00")]
    public void RemainingTimeCountsBegunDays(int seconds, string endText, string expected) =>
        Assert.Equal(expected, TimeSpan.FromSeconds(seconds).ToRemainTimeText("{0} days", endText));
}
