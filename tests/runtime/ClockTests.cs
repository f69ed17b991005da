/*
 * Checks the cheat offsets of the device clock, how dates are read and spans are written, and the
 * named countdown timers. Offsets take effect only while the user level is the cheat level, so the
 * first test switches that level on and off around its calls.
 */
namespace Tests;

public class ClockTests
{
    [Fact]
    public void OffsetsCountOnlyWhileTheCheatFlagIsOn() => Fresh.Run(host =>
    {
        var clock = DeviceTimeController.Instance;
        var noon = host.Clock.Now.DateTime;
        var changes = 0;
        clock.OnChangeTime += () => changes++;

        clock.AddDays(9);
        Profile.SetUserLv(Profile.ENABLE_CHEAT);
        clock.AddDays(2);
        clock.AddMinutes(-30);
        Assert.Equal(noon.AddDays(2).AddMinutes(-30), clock.Now);
        // The offset is added to midnight, so Today is not a whole date here but 23:30 of the day
        // before.
        Assert.Equal(noon.Date.AddDays(2).AddMinutes(-30), clock.Today);

        Profile.SetUserLv(1);
        // With the flag off this reset does nothing: the offset is back as soon as the flag is on
        // again.
        clock.Reset();
        Assert.Equal(noon, clock.Now);
        Profile.SetUserLv(Profile.ENABLE_CHEAT);
        Assert.NotEqual(noon, clock.Now);
        clock.Reset();
        // Five matches the calls to AddDays, AddMinutes and Reset, including the two made while
        // the flag was off.
        Assert.Equal((noon, 5), (clock.Now, changes));
    });

    /// <summary>
    /// The last row fails because its month and day lack leading zeros.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("2027-3-7 18:05:09")]
    public void AnUnreadableDateIsTheZeroDate(string? text) => Assert.Equal(DateTime.MinValue, CommonTool.Str2Date(text));

    /// <summary>
    /// Exactly one day still reads as 24 hours; beyond that only whole days are shown, so 36 hours
    /// become "1 days".
    /// </summary>
    [Theory]
    [InlineData("01:02:03", "01:02:03")]
    [InlineData("1.00:00:00", "24:00:00")]
    [InlineData("1.12:00:00", "1 days")]
    public void SpansReadAsClockTimeUpToADay(string span, string text) =>
        Assert.Equal(text, TimeSpan.Parse(span).ToPrettyString());

    [Fact]
    public void ACountdownIsDoneAtItsEndAndFollowsANewOne() => Fresh.Run(host =>
    {
        var now = WallClock.Now;
        QorvModule.Utility.TimerManager.SetTimer("gift", now);
        var timer = QorvModule.Utility.TimerManager.GetTimer("gift")!;
        Assert.True(timer.IsDone);

        // The timer fetched earlier must follow the new end without being fetched again. Its 25
        // hours show as 01 because Display leaves out whole days.
        QorvModule.Utility.TimerManager.SetTimer("gift", now + new TimeSpan(25, 2, 3));

        Assert.Equal((false, "01:02:03"), (timer.IsDone, timer.Display));
        Assert.Null(QorvModule.Utility.TimerManager.GetTimer("other"));
    });
}
