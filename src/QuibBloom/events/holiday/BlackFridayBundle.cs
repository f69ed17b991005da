/*
 * Joins a dated offer to the shared holiday check, which also wants a cleared level, and measures
 * the time left from the device clock to the same end date.
 */
namespace QuibBloom;

/// <summary>The offer of the Black Friday week.</summary>
public sealed class BlackFridayBundle() : BundleOffer<BlackFridayBundle>(HadSeenPopupKey)
{
    public const string Id = "blackfriday";
    public const string HadSeenPopupKey = "HadSeenBlackFridayBundlePopup";

    readonly DateTime startDate = new(2020, 11, 23);
    readonly DateTime endDate = new(2020, 11, 30);

    public override bool IsAvailable() => HolidaySale.IsOn(startDate, endDate);

    public override TimeSpan GetRemainTime() => endDate - DeviceTimeController.Instance.Now;
}
