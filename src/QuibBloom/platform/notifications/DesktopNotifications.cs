using System.Text.Json;

namespace QorvPlatform;

/// <summary>
/// Keeps reminders with their times and gives each to the desktop's notification service when it falls due.
/// They call back to the game, so one that falls due while the player is here is dropped, and so is one that falls due while the
/// game is closed. A machine that has slept tells only the last of what it missed, and nothing of the day before.
/// </summary>
public sealed class DesktopNotifications : Singleton<DesktopNotifications>, ILocalNotificationPlugin
{
    const string Key = "DesktopNotifications";
    const double CheckSeconds = 1;

    readonly List<Reminder> reminders = Load();

    public DesktopNotifications()
    {
        reminders.RemoveAll(reminder => reminder.Time <= WallClock.Now);
        TaskManager.StartRoutine(KeepChecking());

        // Routines stand still while the window is minimised, which is when a reminder matters most.
        Application.Idling += TellDue;
    }

    public IReadOnlyList<Reminder> Pending => reminders;

    public bool registNotification(
        string message, string title, string date, bool isSoundEnabled, int index, bool bigText, string? pictureName,
        string? background)
    {
        unregistNotification(index);
        var time = SafeConvertUtil.StringToDateTime(date, ILocalNotificationPlugin.DateFormat);
        reminders.Add(new Reminder(index, title, message, time, isSoundEnabled));
        PreferenceUtil.SetObject(Key, reminders);
        return true;
    }

    public bool unregistNotification(int index)
    {
        // What makes a reminder true may also cancel it, in the same second: the last life arrives, and all are full.
        TellDue();
        var wasPending = reminders.RemoveAll(reminder => reminder.Index == index) > 0;
        PreferenceUtil.SetObject(Key, reminders);
        return wasPending;
    }

    static List<Reminder> Load()
    {
        try
        {
            return PreferenceUtil.GetObject<List<Reminder?>>(Key)?.OfType<Reminder>().ToList() ?? [];
        }
        catch (JsonException error)
        {
            Debugger.Warning($"The stored \"{Key}\" list is unreadable and starts empty: {error.Message}");
            return [];
        }
    }

    IEnumerator KeepChecking()
    {
        while (true)
        {
            yield return Wait.RealSeconds(CheckSeconds);
            TellDue();
        }
    }

    void TellDue()
    {
        var now = WallClock.Now;
        var due = reminders.FindAll(reminder => reminder.Time <= now);
        if (due.Count == 0)
        {
            return;
        }

        reminders.RemoveAll(due.Contains);
        PreferenceUtil.SetObject(Key, reminders);
        var newest = due.Max(reminder => reminder.Time);
        if (!Presence.IsHere && newest.Date == now.Date)
        {
            due.FindAll(reminder => reminder.Time == newest)
                .ForEach(reminder => DesktopShell.Notify(reminder.Title, reminder.Message, reminder.WithSound));
        }
    }

    /// <summary>The time is local.</summary>
    public sealed record Reminder(int Index, string Title, string Message, DateTime Time, bool WithSound);
}
