namespace Engine;

/// <summary>Game time, which moves in fixed steps, and the one wall clock.</summary>
public static class Time
{
    public const int StepsPerSecond = 60;
    public const float UnscaledDelta = 1f / StepsPerSecond;

    const float LongFrameSeconds = 0.5f;

    static long startedAt = TimeProvider.System.GetTimestamp();
    static long lastStepAt = startedAt;

    /// <summary>The only source of dates and of real durations; a test host puts a virtual one here.</summary>
    public static TimeProvider Clock
    {
        get;
        set
        {
            field = value;
            startedAt = lastStepAt = value.GetTimestamp();
        }
    } = TimeProvider.System;

    public static int FrameCount { get; private set; }

    /// <summary>Falls behind <see cref="FrameCount"/> on a machine so slow that it takes several steps for one picture.</summary>
    public static int ShownFrames { get; internal set; }

    public static float Scale { get; set; } = 1;

    public static float Delta { get; private set; } = UnscaledDelta;

    /// <summary>Seconds of scaled game time since the start.</summary>
    public static double Now { get; private set; }

    public static double UnscaledNow => (double)FrameCount / StepsPerSecond;

    /// <summary>The real seconds between the last step and this one.</summary>
    public static float RealDelta { get; private set; }

    /// <summary>
    /// The real seconds for which the game has run. A frame that took long means that it was away, and does not count: nobody has
    /// waited then.
    /// </summary>
    public static double RealPlayed { get; private set; }

    /// <summary>Real seconds since the start; this moves within a frame too.</summary>
    public static double RealSinceStart => Clock.GetElapsedTime(startedAt).TotalSeconds;

    internal static void Advance()
    {
        var now = Clock.GetTimestamp();
        RealDelta = (float)Clock.GetElapsedTime(lastStepAt, now).TotalSeconds;
        RealPlayed += RealDelta < LongFrameSeconds ? RealDelta : 0;
        lastStepAt = now;
        FrameCount++;
        Delta = UnscaledDelta * Scale;
        Now += Delta;
    }
}
