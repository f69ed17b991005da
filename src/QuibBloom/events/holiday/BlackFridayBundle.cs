namespace QuibBloom;

/// <summary>Not available yet: the Black Friday offer. It is never on sale.</summary>
public sealed class BlackFridayBundle
{
    public static BlackFridayBundle Instance { get; } = new();

    public bool HadSeenPopup => false;

    public bool IsAvailable() => false;

    public TimeSpan GetRemainTime() => TimeSpan.Zero;
}
