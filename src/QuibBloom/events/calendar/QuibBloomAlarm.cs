/*
 * Keeps one reminder for the calendar under a single key. RegisterAlarm drops the old one and
 * plans the next for 18:00 tomorrow, unless notices are off or the week is complete.
 */
namespace QuibBloom;

/// <summary>The evening reminder of tomorrow's gift, for as long as the calendar runs.</summary>
public static class QuibBloomAlarm
{
    public const int DAILY_ALARM_HOUR = 18;

    const string Key = "SevenDaily";

    /// <summary>
    /// Counts from LastGotDay, so register after raising it: 0 gives the first text, 3 gives "4
    /// days left" and 6 the last-day text.
    /// </summary>
    static string Message => (DailyReward.MaxDay - DailyReward.LastGotDay) switch
    {
        >= DailyReward.MaxDay => "Get daily reward and pop more bubbles! It has just started!",
        1 => "Get daily reward and save more quibs! It ends today!",
        var left => $"Get daily reward and save more save more quibs! Only {left:D} days left!",
    };

    public static void RegisterAlarm()
    {
        UnRegisterAll();
        RegisterSevenDaysDailyAlarm();
    }

    public static void UnRegisterAll() => Alarm.Unregister(Key);

    public static void RegisterSevenDaysDailyAlarm()
    {
        if (Director.isNoticeOn && !DailyReward.HasGotAllReward)
        {
            Alarm.Register(Key, Notification.Title, Message, GetFireTickAfterDays(1), isSoundEnabled: false);
        }
    }

    public static DateTime GetFireTickAfterDays(int days) => OfferClock.Now.AddDays(days).Date.AddHours(DAILY_ALARM_HOUR);
}
