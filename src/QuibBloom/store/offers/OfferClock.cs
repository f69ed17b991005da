namespace QuibBloom;

/// <summary>What the offers share: the game's clock, waits, and the level from which they begin.</summary>
static class OfferClock
{
    const int FirstLevel = 20;

    public static DateTime Now => DeviceTimeController.Instance.Now;

    public static DateTime Today => DeviceTimeController.Instance.Today;

    public static bool HaveOffersBegun => LevelTool.HasReached(FirstLevel);

    /// <summary>A date that was never stored is the zero date, so that any wait counts as over.</summary>
    public static bool HavePassed(double minutes, DateTime since) => (Now - since).TotalMinutes >= minutes;
}
