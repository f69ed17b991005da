namespace QuibBloom;

/// <summary>The offer of every weekend.</summary>
public sealed class WeekendBundle() : BundleOffer<WeekendBundle>("HadSeenWeekendBundlePopup")
{
    public const string Id = "weekend";

    const DayOfWeek LastDay = DayOfWeek.Sunday;
    const int Days = 2;

    /// <summary>What stands on its card in the store.</summary>
    public static string Deadline => $"Ends\n{LastDay}";

    // With today, and 0 on the day after the last.
    static int DaysLeft => (LastDay - OfferClock.Today.DayOfWeek + 8) % 7;

    public override bool IsAvailable() => DaysLeft is > 0 and <= Days;

    /// <summary>It means nothing while the offer is closed.</summary>
    public override TimeSpan GetRemainTime() => OfferClock.Today.AddDays(DaysLeft) - OfferClock.Now;
}
