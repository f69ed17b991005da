/*
 * Checks the rules of the lives counter: refilling by the clock, infinite lives, extra lives from
 * a season, saved values and the post's cap. Tests call HeartSystem.Init first, with a function
 * for the extra lives or null, then change CurrentCount and move the clock. Some let frames run
 * before they look, others read at once to show that a value is worked out without a frame. Runs
 * that share a folder share their saved state.
 */
namespace Tests;

public class HeartSystemTests
{
    /// <summary>
    /// Jumps the clock and then runs a little over a second, so that the running game notices the
    /// jump. The frames take time as well, which is why callers round or allow a tolerance.
    /// </summary>
    internal static void Pass(HeadlessHost host, double minutes)
    {
        host.Clock.Advance(TimeSpan.FromMinutes(minutes));
        host.Run(1.1);
    }

    /// <summary>
    /// Five lives and three extra make eight, with no timer running. The second run uses the same
    /// folder and must find the saved two instead of filling up again.
    /// </summary>
    [Fact]
    public void OnlyTheFirstStartFillsTheLives()
    {
        using var folder = new TempFolder();
        Fresh.Run(_ =>
        {
            HeartSystem.Init(() => 3);
            Assert.Equal((8, false), (HeartSystem.CurrentCount, HeartSystem.HeartTimerOn));
            HeartSystem.CurrentCount = 2;
        }, folder.Path);
        Fresh.Run(_ =>
        {
            HeartSystem.Init(null);
            Assert.Equal((2, true), (HeartSystem.CurrentCount, HeartSystem.HeartTimerOn));
        }, folder.Path);
    }

    /// <summary>
    /// From one life, 100 minutes bring three in 90 and leave 10 of the next half hour, so 20
    /// remain. From two, the third life fills the count at 90 minutes and the timer stops, which
    /// null stands for.
    /// </summary>
    [Theory]
    [InlineData(4, 29, 4, 1)]
    [InlineData(4, 30, 5, null)]
    [InlineData(1, 100, 4, 20)]
    [InlineData(2, 100, 5, null)]
    [InlineData(0, 1_000_000, 5, null)]
    public void LivesComeBackEveryHalfHour(int before, int minutes, int after, int? minutesToNext) => Fresh.Run(host =>
    {
        HeartSystem.Init(null);
        HeartSystem.CurrentCount = before;
        Pass(host, minutes);
        Assert.Equal(after, HeartSystem.CurrentCount);
        // Rounding absorbs the second or so that Pass has run.
        var left = (int)Math.Round(HeartSystem.GetRemainGainTime.TotalMinutes);
        Assert.Equal(minutesToNext, HeartSystem.HeartTimerOn ? left : null);
    });

    /// <summary>
    /// The second loss comes 20 minutes after the first. Ten minutes later the first half hour is
    /// over, so three becomes four; a restarted clock would still show three.
    /// </summary>
    [Fact]
    public void LosingAnotherLifeDoesNotRestartTheClock() => Fresh.Run(host =>
    {
        HeartSystem.Init(null);
        HeartSystem.CurrentCount--;
        Pass(host, 20);
        HeartSystem.CurrentCount--;
        Pass(host, 10);
        Assert.Equal(4, HeartSystem.CurrentCount);
    });

    /// <summary>
    /// No frame runs between the jump and the change, so the three lives due after 100 minutes must
    /// be credited by the change itself: 2 + 3 - 1 = 4, while a win stops at 5.
    /// </summary>
    [Theory]
    [InlineData(-1, 4)]
    [InlineData(1, 5)]
    public void AShotOrAWinRightAfterAnAbsenceKeepsTheLivesThatAreDue(int change, int after) => Fresh.Run(host =>
    {
        HeartSystem.Init(null);
        HeartSystem.CurrentCount = 2;
        host.Clock.Advance(TimeSpan.FromMinutes(100));
        HeartSystem.CurrentCount += change;
        host.Run(1.1);
        Assert.Equal(after, HeartSystem.CurrentCount);
    });

    [Fact]
    public void FullLivesLeaveNoTimeBehindForAClockThatIsTurnedBack() => Fresh.Run(host =>
    {
        HeartSystem.Init(null);
        HeartSystem.CurrentCount--;
        host.Clock.Advance(TimeSpan.FromMinutes(35));
        HeartSystem.CurrentCount++;
        // The turned-back clock now lies before the moment the lives were full. A date kept from
        // then would give the next loss a wait other than 30 minutes.
        host.Clock.Now -= TimeSpan.FromMinutes(10);
        HeartSystem.CurrentCount--;
        Assert.Equal(HeartSystem.GainMinutes, HeartSystem.GetRemainGainTime.TotalMinutes, tolerance: 0.1);
    });

    [Fact]
    public void AClockThatWasOnceAheadDelaysALifeByHalfAnHourAtMost() => Fresh.Run(host =>
    {
        HeartSystem.Init(null);
        HeartSystem.CurrentCount = 0;
        HeartSystem.ShortestGainDate = DeviceTimeController.Instance.Now.AddYears(1);
        // These frames let the system meet the date a year ahead before the half hour is counted.
        host.Run(1.1);
        Pass(host, HeartSystem.GainMinutes);
        Assert.Equal(1, HeartSystem.CurrentCount);
    });

    [Fact]
    public void InfiniteLivesFillAddUpAndCannotBeLost() => Fresh.Run(host =>
    {
        HeartSystem.Init(null);
        HeartSystem.CurrentCount = 1;
        HeartSystem.AddInfiniteMinutes(60);
        var changes = 0;
        // Subscribed after the minutes were added, so the filling from one to five is not counted
        // and the loss that has no effect must stay silent.
        HeartSystem.OnChange += _ => changes++;
        HeartSystem.CurrentCount--;
        Assert.Equal((5, 0), (HeartSystem.CurrentCount, changes));

        Pass(host, 10);
        HeartSystem.AddInfiniteMinutes(60);
        // Ten of the first 60 minutes are used, and the new 60 are added to the remaining 50.
        Assert.Equal(110, HeartSystem.GetRemainInfiniteTime.TotalMinutes, 0.1);
        Pass(host, 110);
        HeartSystem.CurrentCount--;
        Assert.Equal((4, TimeSpan.Zero), (HeartSystem.CurrentCount, HeartSystem.GetRemainInfiniteTime));
    });

    /// <summary>
    /// The extra lives are asked for again while the game runs. Dropping from eight to five is
    /// announced once, and the listener already reads the new count.
    /// </summary>
    [Fact]
    public void LivesThatASeasonTakesAwayAreAnnounced() => Fresh.Run(host =>
    {
        var extra = 3;
        HeartSystem.Init(() => extra);
        List<int> heard = [];
        HeartSystem.OnChange += _ => heard.Add(HeartSystem.CurrentCount);
        host.Run(2.5);
        extra = 0;
        host.Run(2.5);
        Assert.Equal([5], heard);
    });

    /// <summary>
    /// The values are written before Init so that it has to read them. A count of 40 is cut to 5,
    /// and a text that is no time means that no infinite lives run.
    /// </summary>
    [Fact]
    public void UnreadableSavedValuesReadAsNoWindowAndAValidCount() => Fresh.Run(_ =>
    {
        Preferences.SetInt(HeartSystem.FirstMeetKey, 1);
        Preferences.SetInt(HeartSystem.CountKey, 40);
        Preferences.SetString(HeartSystem.InfiniteTimeKey, "soon");
        HeartSystem.Init(null);
        Assert.Equal((5, false), (HeartSystem.CurrentCount, HeartSystem.IsInfiniteOn));
    });

    /// <summary>
    /// A negative amount changes nothing. Adding int.MaxValue to 2 would wrap to a negative int, so
    /// the cap has to hold without that sum.
    /// </summary>
    [Fact]
    public void ThePostTakesAnyAmountWithoutOverflowing() => Fresh.Run(_ =>
    {
        HeartPostOffice.Add(2);
        HeartPostOffice.Add(-5);
        Assert.Equal(2, HeartPostOffice.PostCount);
        HeartPostOffice.Add(int.MaxValue);
        Assert.Equal(HeartPostOffice.MaxPosts, HeartPostOffice.PostCount);
    });

    /// <summary>
    /// Two days exactly still read as 48 hours, while three days and four hours show whole days
    /// only. Below an hour the hours are dropped.
    /// </summary>
    [Theory]
    [InlineData("3.04:00:00", "3 days")]
    [InlineData("2.00:00:00", "48:00:00")]
    [InlineData("01:01:05", "01:01:05")]
    [InlineData("01:00:00", "01:00:00")]
    [InlineData("00:59:59", "59:59")]
    public void TheInfiniteCountdownChoosesItsUnits(string left, string text) =>
        Assert.Equal(text, HeartTimer.FormatInfinite(TimeSpan.Parse(left)));

    /// <summary>
    /// The label starts empty and no frame is run, so the timer must write its text as soon as the
    /// label is added.
    /// </summary>
    [Fact]
    public void AtFullLivesNoCountdownRunsBackwards() => Fresh.Run(_ =>
    {
        HeartSystem.Init(null);
        var label = World.Add(new Label("", Lettering.Counter) { Components = { new HeartTimer() } });
        Assert.Equal("00:00", label.Text);
    });
}
