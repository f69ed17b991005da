/*
 * Runs two endless coroutines: one hands Profile a frame rate after each sampling period, the
 * other logs the pointer's state frame by frame.
 */
namespace QorvPlatform;

/// <summary>The measurements that run for as long as the game does.</summary>
internal static class Probes
{
    const float SamplingSeconds = 2;

    public static IEnumerator SampleFrameRate()
    {
        while (true)
        {
            var frame = Time.ShownFrames;
            var start = Time.RealSinceStart;
            yield return Wait.Seconds(SamplingSeconds);
            // Divides by the time that really passed, not by the nominal wait: 120 frames in 2.4
            // seconds give 50.
            Profile.UpdateFPSHistory((float)Math.Round((Time.ShownFrames - frame) / (Time.RealSinceStart - start)));
        }
    }

    public static IEnumerator EchoTouches()
    {
        Vector2? last = null;
        while (true)
        {
            Vector2? touch = Input.IsDown ? View.ToPixels(Input.Pointer) : null;
            // On the frame of release touch is null, so the last position is logged once more, as
            // "Ended".
            if ((touch ?? last) is { } at)
            {
                var phase = last == null ? "Began" : touch == null ? "Ended" : touch == last ? "Stationary" : "Moved";
                Debugger.Verbose(FormattableString.Invariant($"EI] {phase} ({at.X},{at.Y})"));
            }

            last = touch;
            yield return null;
        }
    }
}
