namespace QuibBloom;

public sealed partial class Director
{
    static DateTime alarmsDay;

    public static bool isNoticeOn => Root.options.record.notice;

    /// <summary>True schedules every reminder anew, if the player wants any; false cancels them all.</summary>
    public static void RegisterAlarm(bool register)
    {
        if (!register)
        {
            CancelAlarms();
        }
        else if (isNoticeOn)
        {
            ScheduleAlarms();
        }

        Statistic.Instance.SendSessionLog();
        Preferences.Save();
    }

    /// <summary>Flips the player's switch for reminders and acts on it at once.</summary>
    public static void SwitchNotices()
    {
        Root.options.record.notice = !isNoticeOn;
        Root.options.SaveContext();
        if (isNoticeOn)
        {
            QuibBloomAlarm.RegisterAlarm();
            Notification.RegisterAll();
            HeartNotification.Register();
            ScheduleEventAlarms();
        }
        else
        {
            Alarm.AllUnregister();
        }
    }

    static void ScheduleAlarms()
    {
        if (isMemoryLow)
        {
            QuibBloomAlarm.RegisterAlarm();
            return;
        }

        HeartNotification.Register();
        QuibBloomAlarm.RegisterAlarm();
        Notification.RegisterAll();
        ScheduleEventAlarms();
    }

    // Every life that goes or comes moves the moment at which all are back.
    static void ScheduleHeartAlarm()
    {
        if (!isMemoryLow)
        {
            HeartNotification.Register();
        }
    }

    // A run may last for days. What reminds of the game counts from the last time that it was played, and each day has its own
    // quest; the calendar's reminder stands until its gift is taken.
    static void RenewAlarms()
    {
        if (!isNoticeOn || isMemoryLow)
        {
            return;
        }

        Notification.RegisterAll();
        if (alarmsDay == OfferClock.Today)
        {
            DailyQuestNotification.Register();
        }
        else
        {
            ScheduleEventAlarms();
        }
    }

    static void ScheduleEventAlarms()
    {
        alarmsDay = OfferClock.Today;
        DailyQuestNotification.Register();
        SeasonPassNotification.Register();
        SeasonChallengeNotification.Register();
    }

    static void CancelAlarms()
    {
        if (isMemoryLow)
        {
            QuibBloomAlarm.UnRegisterAll();
        }
        else
        {
            Alarm.AllUnregister();
        }
    }
}
