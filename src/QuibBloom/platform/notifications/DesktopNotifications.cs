using System.Text.Json;

namespace QorvPlatform;

/// <summary>
/// Keeps reminders with their times and gives each to the desktop's notification service when it falls due.
/// They call back to the game, so none shows while it is being played: it then waits until the window is left.
/// Nothing of the game runs once it is closed, so a reminder that fell due in the meantime is dropped.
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
        Application.Idling += ShowDue;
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
            ShowDue();
        }
    }

    void ShowDue()
    {
        if (Application.IsFocused && !Application.IsPaused)
        {
            return;
        }

        while (reminders.Find(static reminder => reminder.Time <= WallClock.Now) is { } due)
        {
            unregistNotification(due.Index);
            DesktopShell.Notify(due.Title, due.Message, due.WithSound);
        }
    }

    /// <summary>The time is local.</summary>
    public sealed record Reminder(int Index, string Title, string Message, DateTime Time, bool WithSound);
}
