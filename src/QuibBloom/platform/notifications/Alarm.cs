/*
 * Schedules local reminders under string keys. The phone or desktop plugin knows a reminder only
 * by a small integer slot, so the class keeps a list of entries that ties key to slot, stores it
 * in the preferences, and also stores each slot under its own prefixed key. Both Register
 * overloads end in Schedule, which cancels the key's former reminder, picks a free slot, hands the
 * reminder to AlarmAndroid and then stores list and slot. Unregister goes the other way, from key
 * to slot to entry.
 */
using System.Text.Json;

namespace Zintra;

/// <summary>Reminders by key. The keys' slots are stored, so that a reminder of an earlier run can be cancelled.</summary>
public static class Alarm
{
    public const string PREFIX = "ZN_ALARM_";

    const string ListKey = "Alarm";

    /// <summary>
    /// Null until Entries is first read; Load then fills it once, and the list in memory is the one
    /// that is changed and written back.
    /// </summary>
    static List<Entry>? entrys;

    public static int AlarmCount => Entries.Count;

    static List<Entry> Entries => entrys ??= Load();

    /// <summary>A local time that is not in the future changes nothing.</summary>
    public static void Register(
        string key, string title, string message, DateTime alarmTime, bool isSoundEnabled = true, bool bigText = false,
        string? pictureName = null, string? background = null)
    {
        if (alarmTime > WallClock.Now)
        {
            Schedule(key, title, message, alarmTime, isSoundEnabled, bigText, pictureName, background);
        }
    }

    /// <summary>
    /// Counts from the present moment: an interval of 1.5 sets the reminder 90 minutes from now.
    /// </summary>
    public static void Register(
        string key, string title, string message, double intervalHours, bool isSoundEnabled = true, bool bigText = false,
        string? pictureName = null, string? background = null) =>
        Schedule(key, title, message, WallClock.Now.AddHours(intervalHours), isSoundEnabled, bigText, pictureName, background);

    public static void Unregister(string key)
    {
        if (!Preferences.HasKey(PREFIX + key))
        {
            return;
        }

        var index = Preferences.GetInt(PREFIX + key);
        Debugger.Verbose($"Alarm.Unregister index:{index}");
        Debugger.Assert(index >= 0);

        // After the list was lost, the stored slot may have gone to another reminder.
        var slot = Entries.FindAll(entry => entry.index == index);
        // FindAll made a separate list, so Entries can shrink below while the cancelled entries
        // are still being looked up.
        if (slot.Exists(entry => entry.key == PREFIX + key))
        {
            AlarmAndroid.Unregister(slot);
            Entries.RemoveAll(slot.Contains);
        }

        // Runs even when no entry matched, so that a stored slot without its entry does not
        // outlive this call.
        PreferenceUtil.SetObject(ListKey, Entries);
        Preferences.DeleteKey(PREFIX + key);
        Preferences.Save();
    }

    /// <summary>The caller saves the store.</summary>
    public static void AllUnregister()
    {
        Debugger.Verbose("Alarm.AllUnregister");
        // The list is the source of the key names, so the keys must be deleted before it is
        // cleared.
        foreach (var entry in Entries.Where(entry => !string.IsNullOrEmpty(entry.key)))
        {
            Preferences.DeleteKey(entry.key);
        }

        AlarmAndroid.AllUnregister(Entries);
        Entries.Clear();
        PreferenceUtil.SetObject(ListKey, Entries);
    }

    static void Schedule(
        string key, string title, string message, DateTime time, bool isSoundEnabled, bool bigText, string? pictureName,
        string? background)
    {
        // Cancelling first frees the key's old slot for reuse and keeps a second entry for the
        // same key out of the list.
        Unregister(key);
        Debugger.Assert(title.Length > 0 && message.Length > 0);
        Entries.Sort((a, b) => a.index.CompareTo(b.index));
        // Takes the lowest free slot. The entries can fill at most Entries.Count of the Count + 1
        // candidates, so First finds one: with slots 0, 1 and 3 taken, the candidates are 0 to 3
        // and the result is 2.
        var index = Enumerable.Range(0, Entries.Count + 1).First(slot => Entries.TrueForAll(entry => entry.index != slot));
        Debugger.Verbose($"Alarm.Register index : {index} title:{title} message:{message} date:{time} "
            + $"isSoundEnabled:{isSoundEnabled} bigText:{bigText} pictureName:{pictureName}");
        Entries.Add(new Entry { key = PREFIX + key, index = index, title = title, msg = message });

        AlarmAndroid.Register(index, title, message, time, isSoundEnabled, bigText, pictureName, background);
        PreferenceUtil.SetObject(ListKey, Entries);
        PreferenceUtil.SetAndSave(PREFIX + key, index);
    }

    static List<Entry> Load()
    {
        Debugger.Verbose("Alarm static initializer called");
        try
        {
            // Null elements in the stored list are dropped, and a missing list becomes an empty
            // one.
            return PreferenceUtil.GetObject<List<Entry?>>(ListKey)?.OfType<Entry>().ToList() ?? [];
        }
        catch (JsonException error)
        {
            Debugger.Warning($"The stored \"{ListKey}\" list is unreadable and starts empty: {error.Message}");
            return [];
        }
    }

    public sealed class Entry
    {
        /// <summary>
        /// Holds the full preference key, PREFIX included, so that AllUnregister can delete by it
        /// directly.
        /// </summary>
        public string key = "";
        public int index;
        public string title = "";
        public string msg = "";
    }
}
