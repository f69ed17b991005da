namespace Tests;

/// <summary>Stands at midnight UTC, where it is one in the afternoon.</summary>
sealed class FarEastClock : TimeProvider
{
    public override TimeZoneInfo LocalTimeZone { get; } =
        TimeZoneInfo.CreateCustomTimeZone("+13", TimeSpan.FromHours(13), null, null);

    public override DateTimeOffset GetUtcNow() => new(2027, 3, 12, 0, 0, 0, TimeSpan.Zero);
}
