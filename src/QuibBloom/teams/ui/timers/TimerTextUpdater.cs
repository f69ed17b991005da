/*
 * Shows a timer's remaining time in the label, driven by listeners registered with the shared
 * timer manager. Enabling adds one listener for running updates and one for the end, then draws
 * the present state through those same two handlers, so the label need not wait for the next
 * event. Disabling removes both by their stored keys.
 */
namespace QorvPlatform.Tessar.Ui;

/// <summary>What a screen binds to a moment of one of its widgets.</summary>
public delegate void CustomBindableEvent();

/// <summary>Counts a timer down in a label while its object is active.</summary>
public sealed class TimerTextUpdater(TimerTypeImpl timerType, Label text) : Component
{
    public string finishedText = "Finished!";

    int updateTimerListenerKey = -1;
    int endTimerListenerKey = -1;

    public event CustomBindableEvent? onTimerEnd;

    static TimerManager Timers => TimerManager.Instance;

    public void SetTimerFinished() => text.Text = finishedText;

    /// <summary>
    /// The end must be in UTC, since the current UTC time is subtracted from it.
    /// </summary>
    public string GetTimerText(DateTime end) => LocalTimerManager.ToString(end - DateTimeWrapper.NowUtc, timerType.DisplayFormat);

    public void OnTimerUpdate(DateTime start, DateTime end) => text.Text = GetTimerText(end);

    public void OnTimerEnd(DateTime start, DateTime end)
    {
        SetTimerFinished();
        onTimerEnd?.Invoke();
    }

    protected override void OnEnable()
    {
        if (timerType == TimerTypeImpl.None)
        {
            return;
        }

        updateTimerListenerKey = Timers.AddListener(timerType, TimerEventType.TimerRunning, OnTimerUpdate);
        endTimerListenerKey = Timers.AddListener(timerType, TimerEventType.TimerEnd, OnTimerEnd);
        var end = Timers.GetEndTime(timerType);
        // An end equal to now or already past takes the end path, so enabling after expiry raises
        // onTimerEnd too.
        Action<DateTime, DateTime> show = DateTimeWrapper.NowUtc < end ? OnTimerUpdate : OnTimerEnd;
        show(default, end);
    }

    protected override void OnDisable()
    {
        Timers.RemoveListener(timerType, updateTimerListenerKey);
        Timers.RemoveListener(timerType, endTimerListenerKey);
    }
}
