/*
 * Passes Alarm's calls on to an ILocalNotificationPlugin, turning the time into the plugin's text
 * form and logging each outcome. Register sets one slot, while both ways of unregistering share
 * Cancel, which goes through the entries slot by slot. Results are only logged and do not reach
 * the caller.
 */
namespace Zintra;

/// <summary>Hands reminders to the phone's notification plugin, or to what takes its place on a desktop.</summary>
public static class AlarmAndroid
{
    /// <summary>
    /// The choice is made at the first use and then kept, so an AndroidHost that appears later is
    /// not picked up.
    /// </summary>
    static ILocalNotificationPlugin Plugin => field ??= AndroidHost.Current?.Notifications ?? DesktopNotifications.Instance;

    /// <summary>Does nothing: the plugin is found when it is first needed.</summary>
    public static void Init()
    {
    }

    public static void Register(
        int index, string title, string message, DateTime date, bool isSoundEnabled, bool bigText, string? pictureName,
        string? background)
    {
        var dateText = SafeConvertUtil.DateTimeToString(date, ILocalNotificationPlugin.DateFormat);
        // The plugin takes the message before the title. Both are strings, so the compiler would
        // not notice a swap.
        var isSet = Plugin.registNotification(message, title, dateText, isSoundEnabled, index, bigText, pictureName, background);
        Debugger.Verbose($"AlarmRegister : {Outcome(isSet)}  ({title} - {dateText})");
    }

    public static void Unregister(IEnumerable<Alarm.Entry> entries) => Cancel(entries, "AlarmUnregister");

    public static void AllUnregister(IEnumerable<Alarm.Entry> entries) => Cancel(entries, "AllUnregister");

    static void Cancel(IEnumerable<Alarm.Entry> entries, string logName)
    {
        var failures = 0;
        foreach (var entry in entries)
        {
            // A false result is counted and the loop goes on. On a desktop it means that the slot
            // held no pending reminder, for instance because it had already fallen due.
            var isCancelled = Plugin.unregistNotification(entry.index);
            Debugger.Verbose($"AlarmUnregister : {Outcome(isCancelled)}");
            failures += isCancelled ? 0 : 1;
        }

        if (failures > 0)
        {
            Debugger.Verbose($"{logName} failCnt : {failures}");
        }
    }

    static string Outcome(bool isSuccess) => isSuccess ? "Success" : "Fail";
}
