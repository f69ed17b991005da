/*
 * Keeps the stored state of a three-part offer: one flag for each purchase and one for the popup
 * having been shown. Nothing is cached here, so each read goes back to the stored flag. The date
 * window and the level check come from HolidaySale.
 */
namespace QuibBloom;

/// <summary>The three Christmas offers; <see cref="ChristmasSteps"/> says whose turn it is.</summary>
public static class ChristmasBundle
{
    public const string BoughtFirstBundleKey = "BoughtChristmas1";
    public const string BoughtSecondBundleKey = "BoughtChristmas2";
    public const string BoughtThirdBundleKey = "BoughtChristmas3";
    public const string ShownPopupKey = "ChristmasBundlePopupShown";

    static readonly DateTime startDate = new(2020, 12, 21);
    static readonly DateTime endDate = new(2020, 12, 31);

    public static bool HasShownPopup
    {
        get => Flag.IsSet(ShownPopupKey);
        set => Flag.Write(ShownPopupKey, value);
    }

    public static bool BoughtFirst
    {
        get => Flag.IsSet(BoughtFirstBundleKey);
        set => Flag.Write(BoughtFirstBundleKey, value);
    }

    public static bool BoughtSecond
    {
        get => Flag.IsSet(BoughtSecondBundleKey);
        set => Flag.Write(BoughtSecondBundleKey, value);
    }

    public static bool BoughtThird
    {
        get => Flag.IsSet(BoughtThirdBundleKey);
        set => Flag.Write(BoughtThirdBundleKey, value);
    }

    /// <summary>
    /// Only the third purchase ends the offer before its window does; the first two flags play no
    /// part in this answer.
    /// </summary>
    public static bool IsAvailable() => !BoughtThird && HolidaySale.IsOn(startDate, endDate);

    public static TimeSpan GetRemainTime() => endDate - DeviceTimeController.Instance.Now;
}
