namespace QuibBloom;

/// <summary>The offer of every Saturday and Sunday.</summary>
public sealed class WeekendBundle() : BundleOffer<WeekendBundle>("HadSeenWeekendBundlePopup")
{
    public const string Id = "weekend";

    public override bool IsAvailable() => DeviceTimeController.Instance.Today.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday;

    /// <summary>Until Monday begins. It means nothing while the offer is closed.</summary>
    public override TimeSpan GetRemainTime()
    {
        var today = DeviceTimeController.Instance.Today;
        return today.AddDays((8 - (int)today.DayOfWeek) % 7) - DeviceTimeController.Instance.Now;
    }
}
