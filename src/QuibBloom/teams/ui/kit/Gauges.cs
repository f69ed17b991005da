/*
 * Moves the percentage of a fill bar from what it shows now to a new value. Gauge maps a share
 * onto part of the bar, while GaugeWithText takes a count and a maximum and writes both as text.
 * Each kills its running tween before it fills or starts anew, since an old tween would go on
 * writing to the same bar.
 */
namespace QorvPlatform.Tessar.Ui;

/// <summary>Fills a picture within a range of its width.</summary>
public sealed class Gauge(FillBarProgress gaugeMask) : Component
{
    const float Seconds = 0.5f;

    public float minValue;
    public float maxValue = 1;

    public float GetValue(float value) => float.Lerp(minValue, maxValue, value);

    /// <param name="value">A share of the range.</param>
    /// <param name="instant">Then the value is a share of the whole picture.</param>
    public Tween? UpdateGauge(float value, bool instant = false)
    {
        Tweens.KillOf(this);
        if (instant)
        {
            Fill(value);
            return null;
        }

        // For a range of 0.2 to 0.8, a value of 0.25 ends at 0.35, which Fill turns into 35
        // percent.
        return Tween.Value(gaugeMask.Percent / 100, GetValue(value), Seconds, Fill).Target(this);
    }

    void Fill(float share) => gaugeMask.Percent = share * 100;
}

/// <summary>A bar that says how many of how many.</summary>
public sealed class GaugeWithText : SceneObject
{
    const float Height = 0.57f;
    const float Rim = 0.09f;

    readonly FillBarProgress fillImage;
    readonly Label gaugeText = new("", Lettering.Outlined(0.4f, Palette.Navy));
    /// <summary>
    /// The value last drawn, fractions included: the next tween starts from it, and IsFull waits
    /// for it to arrive.
    /// </summary>
    float current;

    public GaugeWithText(float width)
    {
        fillImage = new("bar-fill", new Vector2(width, Height) - new Vector2(2 * Rim));
        Children.Add([new Sprite("bar") { Size = new(width, Height) }, fillImage, gaugeText]);
    }

    public int MaxValue { get; set; }

    /// <summary>
    /// The tolerance grows with the numbers, about 0.00002 for 20 of 20. Its tiny floor keeps it
    /// above zero, so 0 of 0 counts as full.
    /// </summary>
    public bool IsFull =>
        Math.Abs(current - MaxValue) < Math.Max(1e-6f * Math.Max(Math.Abs(current), Math.Abs(MaxValue)), 8 * float.Epsilon);

    public Tween? UpdateGauge(int value, int maxValue, bool instant = false, float duration = 0.5f)
    {
        this.KillTweens();
        // Must precede the tween, as Show divides by it at each step.
        MaxValue = maxValue;
        if (instant || maxValue == 0)
        {
            Show(maxValue == 0 ? 0 : value);
            return null;
        }

        return Tween.Value(current, value, duration, Show).Target(this);
    }

    public void UpdateText(int curValue, int maxValue) => gaugeText.Text = $"{curValue}/{maxValue}";

    void Show(float value)
    {
        current = value;
        fillImage.Percent = MaxValue == 0 ? 0 : 100 * value / MaxValue;
        UpdateText((int)MathF.Round(value), MaxValue);
    }
}
