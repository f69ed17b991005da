using static System.FormattableString;

namespace QuibBloom;

/// <summary>Makes the label that carries it count down to the next life, or to the end of the infinite lives.</summary>
public sealed class HeartTimer : Component
{
    public enum TimerType
    {
        GainHeart,
        Infinite,
    }

    /// <summary>Says "MAX" at full lives, in place of "00:00".</summary>
    public bool ShowMax;

    TimerType? counting;
    double nextTick;

    /// <summary>A timer has started afresh with this kind of countdown.</summary>
    public static event Action<TimerType>? onSwap;

    public static TimerType CurrentType => HeartSystem.IsInfiniteOn ? TimerType.Infinite : TimerType.GainHeart;

    public static string FormatInfinite(TimeSpan left) => left switch
    {
        { TotalDays: > 2 } => Invariant($"{left.Days} days"),
        { TotalHours: >= 1 } => left.ToClockText(),
        _ => FormatMinutes(left),
    };

    public void Refresh()
    {
        if (IsRunning)
        {
            EngineLog.Guard(onSwap, CurrentType);
            Show();
        }
    }

    public void Stop() => counting = null;

    protected override void OnEnable() => Show();

    protected override void Update()
    {
        if (counting == null || Time.Now < nextTick)
        {
            return;
        }

        if (counting == CurrentType)
        {
            Show();
        }
        else
        {
            Refresh();
        }
    }

    static string FormatMinutes(TimeSpan left) =>
        left > TimeSpan.Zero ? Invariant($"{(int)left.TotalMinutes:00}:{left.Seconds:00}") : "00:00";

    void Show()
    {
        // Half a step early, or rounding would now and then make a second 61 steps long and the clock would skip.
        counting = CurrentType;
        nextTick = Time.Now + 1 - Time.UnscaledDelta / 2;
        ((Label)Object).Text = counting == TimerType.Infinite ? FormatInfinite(HeartSystem.GetRemainInfiniteTime)
            : ShowMax && HeartSystem.CurrentCount == HeartSystem.MaxCount ? "MAX"
            : FormatMinutes(HeartSystem.GetRemainGainTime);
    }
}
