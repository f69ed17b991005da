using static QorvPlatform.AnalyticsBase.Constants;

namespace QorvPlatform.AnalyticsBase;

/// <summary>A milestone of time played, over all runs. Time spent minimised does not count.</summary>
public abstract class PlayTimeEventBase(string key, IEnumerable<int> thresholds, string secondsKey)
    : LifetimeEventBase(key, thresholds), IApplicationEventListener
{
    // Counted in steps, because a stopwatch may run on while the machine sleeps.
    double storedAt;

    public int callbackOrder => 0;

    /// <summary>Seconds up to the last pause.</summary>
    public float AccumulatedPlayTime => Preferences.GetFloat(secondsKey);

    protected float Seconds => AccumulatedPlayTime + (float)(Time.UnscaledNow - storedAt);

    public override void Start()
    {
        ApplicationEventHelper.AddListener(this);
        storedAt = Time.UnscaledNow;
        Watch().Forget();
    }

    public void OnApplicationFocus(bool focused)
    {
    }

    public void OnApplicationPause(bool paused)
    {
        if (paused)
        {
            PreferenceUtil.SetAndSave(secondsKey, Seconds);
            storedAt = Time.UnscaledNow;
        }
    }

    // Unlike a phone's app, a window closes without pausing first.
    public void OnApplicationQuit() => OnApplicationPause(true);

    /// <returns>False when there will be nothing more to report.</returns>
    protected abstract bool CheckPlayTime();

    async Task Watch()
    {
        while (CheckPlayTime())
        {
            await Frame.Delay(1);
        }
    }
}

/// <summary>Minutes played, in whole tens.</summary>
public sealed class PlayTimeEvent()
    : PlayTimeEventBase(AEO_Events.PLAY_TIME, TenStepsOf(10), AEO_Events.PLAY_TIME + "_Accumultated")
{
    protected override bool CheckPlayTime()
    {
        SetValue(10 * (int)(Seconds / 600));
        return true;
    }
}

/// <summary>The first day's play time as a conversion value, which has six bits.</summary>
public sealed class FirstDayPlayTimeEvent()
    : PlayTimeEventBase(AEO_Events.FIRSTDAY_PLAY_TIME, Enumerable.Range(1, MaxValue), "24SessionTime")
{
    const int MaxValue = 63;
    const int LinearMinutes = 10;

    public override ActionEventType Type => ActionEventType.INST;
    public override bool UseSendWithOnChangeValue => false;

    /// <summary>One a minute at first, then one for each tenth more.</summary>
    public static int ConversionValueOf(float seconds)
    {
        var minutes = MathF.Floor(seconds / 60);
        return (int)(minutes <= LinearMinutes ? minutes : MathF.Floor((float)Math.Log(minutes, 1.1f) - 14));
    }

    protected override bool CheckPlayTime()
    {
        if (SinceInstallTime() > TimeLimit)
        {
            Debugger.Verbose($"ConversionValue: {SinceInstallTime().TotalHours} : {TimeLimit.TotalHours}");
            return false;
        }

        var seconds = Seconds;
        var reached = Math.Min(ConversionValueOf(seconds), MaxValue);
        for (var next = Math.Min(Value, MaxValue) + 1; next <= reached; next++)
        {
            Debugger.Verbose($"SendConversionValue: {next}, {reached}, {seconds}");
            SetValue(next);
        }

        return Value < MaxValue;
    }
}
