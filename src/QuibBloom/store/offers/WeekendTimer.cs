namespace QuibBloom;

/// <summary>Makes the label that carries it count down to the end of the weekend offer.</summary>
public sealed class WeekendTimer : Component
{
    const float StepSeconds = 0.1f;

    protected override void OnEnable() => StartRoutine(Count());

    IEnumerator Count()
    {
        while (WeekendBundle.Instance.IsAvailable())
        {
            var left = WeekendBundle.Instance.GetRemainTime();
            ((Label)Object).Text = FormattableString.Invariant($"{(int)left.TotalHours:00}:{left.Minutes:00}:{left.Seconds:00}");
            yield return Wait.Seconds(StepSeconds);
        }
    }
}
