/*
 * Sets a reminder at 20:00 by WallClock, under one fixed key, while the quest is available and
 * unachieved; DailyQuestEvent calls UnRegister once the mission count reaches its target.
 */
namespace QuibBloom;

/// <summary>The evening reminder of a quest that is still open.</summary>
public static class DailyQuestNotification
{
    public const string NotificationKey = "DailyQuestNotification";
    public const string NotificationTitle = Notification.Title;
    public const string Message = "You still have a chance to complete Daily mission. Come and Get your reward!";

    const int Hour = 20;

    public static void Register()
    {
        if (!Director.isNoticeOn)
        {
            return;
        }

        // Comes before the test, so an earlier reminder also goes when the quest is achieved or
        // unavailable by now.
        UnRegister();
        if (DailyQuestEvent.IsAvailable() && !DailyQuestEvent.DidAchieveMission())
        {
            var time = WallClock.Now.Date.AddHours(Hour);
            Alarm.Register(NotificationKey, NotificationTitle, Message, time, isSoundEnabled: false);
            ColoredDebugger.Log(Notification.Describe(NotificationKey, time, Message));
        }
    }

    public static void UnRegister() => Alarm.Unregister(NotificationKey);
}
