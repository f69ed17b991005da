namespace QuibBloom;

/// <summary>Makes the label that carries it count down to the end of an event or offer. After that the last text stays.</summary>
public abstract class EventTimer : Component
{
    bool hasEnded;
    long shownSecond;

    /// <summary>Raised once each time the label wakes, as soon as it finds the event over.</summary>
    public event Action? onExpired;

    protected abstract bool IsGoing { get; }

    protected abstract TimeSpan Remaining { get; }

    protected virtual string Format(TimeSpan left) => left.ToClockText();

    // The end is left to the first update: a listener may well hide the label that is just waking.
    protected override void OnEnable()
    {
        hasEnded = false;
        shownSecond = -1;
        if (IsGoing)
        {
            Show();
        }
    }

    protected override void Update()
    {
        if (hasEnded)
        {
            return;
        }

        hasEnded = !IsGoing;
        if (hasEnded)
        {
            EngineLog.Guard(onExpired);
        }
        else
        {
            Show();
        }
    }

    void Show()
    {
        var second = Math.Max((long)Remaining.TotalSeconds, 0);
        if (second != shownSecond)
        {
            shownSecond = second;
            ((Label)Object).Text = Format(TimeSpan.FromSeconds(second));
        }
    }
}

/// <summary>The timer of something that lasts for days: it shows days, then the clock, in the last hour only minutes.</summary>
public abstract class LongEventTimer : EventTimer
{
    protected override string Format(TimeSpan left) => HeartTimer.FormatInfinite(left);
}
