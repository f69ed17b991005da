namespace QorvPlatform.Tessar.Ui;

/// <summary>The team screens' timers, each with the way in which its rest is written.</summary>
public sealed class TimerTypeImpl(int val, string name, TimerFormat displayFormat = TimerFormat.Default) : TimerType(val, name)
{
    public static readonly TimerTypeImpl None = new(-1, "");
    public static readonly TimerTypeImpl TeamRequestHeartCooltime = new(6, "TeamRequestHeartCooltime");

    public TimerFormat DisplayFormat => displayFormat;
}

/// <summary>
/// Gives the timer service a store. Only the end is kept, so a clock that is set back does not end a timer, nor may it make
/// the wait any longer.
/// </summary>
public sealed class TimerDatasource : ITimerDataSource
{
    static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(TeamChatUI.RequestHeartCoolTime);

    public static string GetTimerKey(int timerType) => $"TIMER_KEY_{timerType}";

    public bool GetTimer(int key, out DateTime startTime, out DateTime endTime)
    {
        var isKept = LocalTimerManager.TryGetTimer(GetTimerKey(key), out var timer);
        startTime = default;
        endTime = StoredDate.Limit(timer?.DestTime ?? default, DateTimeWrapper.NowUtc, LongestWait);
        if (isKept && endTime != timer?.DestTime)
        {
            SaveTimer(key, startTime, endTime);
        }

        return isKept;
    }

    public void SaveTimer(int key, DateTime startTime, DateTime endTime) => LocalTimerManager.SetTimer(GetTimerKey(key), endTime);

    public void ClearTimer(int key) => LocalTimerManager.RemoveTimer(GetTimerKey(key));
}
