namespace QorvPlatform;

/// <summary>The engine's clock as plain dates, without the developer offsets that the game's timed features follow.</summary>
public static class WallClock
{
    public static DateTime UtcNow => Time.Clock.GetUtcNow().UtcDateTime;

    public static DateTime Now => Time.Clock.GetLocalNow().DateTime;
}
