namespace QuibBloom;

public sealed partial class Director
{
    static (DateTime, bool, bool, bool) remindedOf;

    public static bool isNoticeOn => Root.options.record.notice;

    // Setting a season's reminders takes a while, and leaving the game should not: so only when they have changed.
    static (DateTime, bool, bool, bool) EventsAtHand =>
        (OfferClock.Today, SeasonPass.IsGoing(), SeasonPassNotification.IsDue, SeasonChallengeNotification.IsDue);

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

    // A run may last for days. What reminds of the game counts from the last time that it was played, each day has its own quest,
    // and a season may have nothing left for this player; the calendar's reminder stands until its gift is taken.
    static void RenewAlarms()
    {
        if (!isNoticeOn || isMemoryLow)
        {
            return;
        }

        Notification.RegisterAll();
        if (remindedOf == EventsAtHand)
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
        remindedOf = EventsAtHand;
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
