namespace QuibBloom;

/// <summary>
/// The director's own movements. They are not tweens, because the game pauses and kills those wholesale,
/// and a popup that is stuck half open would block every tap for good.
/// </summary>
internal static class Motion
{
    /// <summary>Reports the share of the time that has passed, from 0 (at once) to exactly 1, whatever the time scale.</summary>
    public static IEnumerator Over(float seconds, Action<float> show)
    {
        var steps = (int)MathF.Round(seconds * Time.StepsPerSecond);
        for (var step = 0; step < steps; step++)
        {
            show((float)step / steps);
            yield return null;
        }

        show(1);
    }
}
