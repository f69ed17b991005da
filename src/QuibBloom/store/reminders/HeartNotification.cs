/*
 * Schedules a single alarm, under a fixed key, for the moment the last missing life is back.
 * Register withdraws the previous alarm before it works out a new one, so repeated calls never
 * pile up.
 */
namespace QuibBloom;

/// <summary>The notice that the lives are full again.</summary>
public static class HeartNotification
{
    public const string NotificationKey = "HeartNotification";
    public const string NotificationTitle = Notification.Title;

    const string Message = "Your lives are full! Come and play now!";

    public static void Register()
    {
        if (!Director.isNoticeOn)
        {
            return;
        }

        UnRegister();
        var missing = HeartSystem.MaxCount - HeartSystem.CurrentCount;
        if (missing > 0 && !HeartSystem.IsInfiniteOn)
        {
            // ShortestGainDate counts as the return of the first missing life, so only the others
            // add time: 3 missing lives add 2 * GainMinutes.
            var time = HeartSystem.ShortestGainDate.AddMinutes((missing - 1) * HeartSystem.GainMinutes);
            Alarm.Register(NotificationKey, NotificationTitle, Message, time, isSoundEnabled: false);
            Debugger.Verbose(Notification.Describe(NotificationKey, time, Message));
        }
    }

    public static void UnRegister() => Alarm.Unregister(NotificationKey);
}
