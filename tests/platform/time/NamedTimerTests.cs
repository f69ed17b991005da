/*
 * Checks named timers through the TimerManager singleton, which Start puts on an empty in-memory
 * store. Time comes from the host's clock: Advance moves wall time and running time together,
 * while adding to Now moves the wall time alone. One test follows an end time as it is lengthened,
 * restarted and replaced, and the other counts what listeners hear while the host runs.
 */
namespace Tests;

public class NamedTimerTests
{
    static readonly TimerType Cooldown = new(6, "Cooldown");

    [Fact]
    public void ARunningTimerIsLengthenedAndAnOverOneStartsAnew() => Fresh.Run(host =>
    {
        var timers = Start();
        var began = WallClock.UtcNow;
        timers.AddTimerSecond(Cooldown, 60);
        host.Clock.Advance(TimeSpan.FromSeconds(30));
        // The number alone identifies a timer, so this lengthens Cooldown despite the other name.
        // The 1 is a minute and goes onto the old end at 60, not onto the present 30, hence 120.
        timers.AddTimer(new TimerType(6, "the same by its number"), 1);
        Assert.Equal(began.AddSeconds(120), timers.GetEndTime(Cooldown));

        host.Clock.Advance(TimeSpan.FromSeconds(100));
        timers.AddTimerSecond(Cooldown, 60);
        Assert.Equal(began.AddSeconds(190), timers.GetEndTime(Cooldown));

        // An earlier end than the running 190 draws a complaint but still takes effect, as the
        // timer is over at 141 seconds.
        timers.AddTimer(Cooldown, began.AddSeconds(140));
        Assert.Contains("is longer than", Assert.Single(host.Complaints()));
        // Only the wall time jumps here, and a timer must not end by that.
        host.Clock.Now += TimeSpan.FromDays(1);
        Assert.True(timers.IsRunning(Cooldown));
        host.Clock.Advance(TimeSpan.FromSeconds(11));
        Assert.False(timers.IsRunning(Cooldown));
        Assert.Equal(default, timers.GetEndTime(Cooldown));
    });

    [Fact]
    public void EachEndIsAnnouncedOnceByOneLoopThatOutlivesABrokenListener() => Fresh.Run(host =>
    {
        // Initialising twice must leave a single loop, or the counts below would grow.
        Start();
        var timers = Start();
        var added = 0;
        var ticks = 0;
        var ends = 0;
        var removedCalls = 0;
        // The throwing listener is registered ahead of the counting one, so ends grows only if the
        // loop catches the error and goes on. It leaves one logged error per end, two in all.
        timers.AddListener(Cooldown, TimerEventType.TimerEnd, (_, _) => throw new InvalidOperationException("broken"));
        timers.AddListener(Cooldown, TimerEventType.TimerAdded, (_, _) => added++);
        timers.AddListener(Cooldown, TimerEventType.TimerRunning, (_, _) => ticks++);
        timers.AddListener(Cooldown, TimerEventType.TimerEnd, (_, _) => ends++);
        timers.RemoveListener(Cooldown, timers.AddListener(Cooldown, TimerEventType.TimerRunning, (_, _) => removedCalls++));
        timers.AddTimerSecond(Cooldown, 2.1);
        host.Run(0.5);
        Assert.Equal(0, ticks);

        host.Run(5);
        Assert.Equal((0, 5, 1), (added, ticks, ends));
        timers.AddTimerSecond(Cooldown, 1);
        host.Run(5);
        Assert.Equal((1, 2, 0), (added, ends, removedCalls));
        Assert.Equal(2, host.TakeErrors().Count);
    });

    static TimerManager Start()
    {
        TimerManager.Instance.Initialize(new Memory());
        return TimerManager.Instance;
    }

    sealed class Memory : ITimerDataSource
    {
        readonly Dictionary<int, (DateTime, DateTime)> timers = [];

        /// <summary>
        /// An unknown key gives two default times and false, so the out values are set either way.
        /// </summary>
        public bool GetTimer(int key, out DateTime startTime, out DateTime endTime)
        {
            (startTime, endTime) = timers.GetValueOrDefault(key);
            return timers.ContainsKey(key);
        }

        public void SaveTimer(int key, DateTime startTime, DateTime endTime) => timers[key] = (startTime, endTime);

        public void ClearTimer(int key) => timers.Remove(key);
    }
}
