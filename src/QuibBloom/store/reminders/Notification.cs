/*
 * Schedules one alarm for each settings row whose date has not passed. RegisterAll starts with
 * UnRegisterAll, which withdraws the keys remembered in a static list, so a second call replaces
 * the first one's alarms.
 */
using static System.FormattableString;

namespace QuibBloom;

/// <summary>The come-back reminders of <see cref="NotificationSetting"/>.</summary>
public static class Notification
{
    public const string Key = "QuibBloomNoti";
    public const string Title = "Quib Bloom!";

    static readonly List<string> registeredKeys = [];

    public static void RegisterAll()
    {
        UnRegisterAll();
        List<string> lines = [];
        foreach (var (index, row) in NotificationSetting.Instance.Rows.Where(entry => entry.Item.Date >= WallClock.Now))
        {
            // The index is the row's place in the whole settings list, not among the rows
            // scheduled: if row 1 has passed, rows 0 and 2 become QuibBloomNoti_0 and
            // QuibBloomNoti_2.
            var key = Invariant($"{Key}_{index:D}");
            Alarm.Register(key, Title, row.Message, row.Date, isSoundEnabled: false);
            registeredKeys.Add(key);
            lines.Add(Describe(key, row.Date, row.Message));
        }

        Debugger.Verbose(string.Join('\n', lines));
    }

    public static void UnRegisterAll()
    {
        registeredKeys.ForEach(Alarm.Unregister);
        registeredKeys.Clear();
    }

    /// <summary>A scheduled reminder as the log shows it.</summary>
    internal static string Describe(string key, DateTime time, string message) =>
        Invariant($"[{key}] {time:yyyy-MM-dd HH:mm:ss} :: {message}");
}
