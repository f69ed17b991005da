namespace Engine;

/// <summary>
/// The curves behind <see cref="Ease"/>. Each family is written once, as its "in" form, and mirrored for the others.
/// </summary>
public static class Easing
{
    /// <summary>Makes the back eases overshoot by a tenth of the way.</summary>
    public const float DefaultStrength = 1.70158f;

    const float DefaultPeriod = 0.3f;

    // Each half of an in-out curve covers half the way in half the time, so its swing is widened to look the same.
    const float InOutWidening = 1.5f;

    /// <param name="t">The share of the time that has passed; 0 and 1 give exactly 0 and 1.</param>
    /// <param name="strength">The overshoot of the back eases, the amplitude of the elastic ones.</param>
    /// <param name="period">The share of the time that one elastic swing takes; 0 for the usual one.</param>
    public static float At(this Ease ease, float t, float strength = DefaultStrength, float period = 0)
    {
        if (t <= 0 || t >= 1 || ease == Ease.Linear)
        {
            return Math.Clamp(t, 0, 1);
        }

        var form = ((int)ease - 1) % 3;
        var family = ease - form;
        if (form == 2)
        {
            strength *= family == Ease.InBack ? InOutWidening : 1;
            period = period > 0 ? period : DefaultPeriod * InOutWidening;
            return t < 0.5f ? In(family, 2 * t, strength, period) / 2 : 1 - In(family, 2 - 2 * t, strength, period) / 2;
        }

        period = period > 0 ? period : DefaultPeriod;
        return form == 0 ? In(family, t, strength, period) : 1 - In(family, 1 - t, strength, period);
    }

    static float In(Ease family, float t, float strength, float period) => family switch
    {
        Ease.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
        Ease.InQuad => t * t,
        Ease.InCubic => t * t * t,
        Ease.InQuart => t * t * t * t,
        Ease.InQuint => t * t * t * t * t,
        Ease.InExpo => Swell(t),
        Ease.InCirc => 1 - MathF.Sqrt(1 - t * t),
        Ease.InElastic => Spring(t, MathF.Max(strength, 1), period),
        Ease.InBack => t * t * (t + strength * (t - 1)),
        _ => 1 - Drop(1 - t),
    };

    static float Swell(float t) => MathF.Pow(2, 10 * (t - 1));

    static float Spring(float t, float amplitude, float period)
    {
        var phase = MathF.Asin(1 / amplitude);
        return amplitude * Swell(t) * MathF.Sin((1 - t) * MathF.Tau / period + phase);
    }

    /// <summary>A ball let fall: it lands, then hops three times, each hop half as long as the one before.</summary>
    static float Drop(float t)
    {
        var x = t * 2.75f;
        float top = 0;
        float halfWidth = 1;
        while (x > top + halfWidth && halfWidth > 0.125f)
        {
            top += halfWidth * 1.5f;
            halfWidth /= 2;
        }

        return 1 - halfWidth * halfWidth + (x - top) * (x - top);
    }
}
