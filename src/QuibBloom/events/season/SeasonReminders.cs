using static System.FormattableString;

namespace QuibBloom;

/// <summary>A run of reminders under one prefix, numbered in the order of their days.</summary>
static class SeasonReminders
{
    /// <returns>A line for each that was set, for the log. Those that the device's own clock has passed are not.</returns>
    public static string Register(
        string prefix, string title, IEnumerable<(DateTime Time, string Text)> reminders, bool isSoundEnabled)
    {
        List<string> lines = [];
        foreach (var (number, (time, text)) in reminders.Index().Where(reminder => reminder.Item.Time > WallClock.Now))
        {
            Alarm.Register(Key(prefix, number), title, text, time, isSoundEnabled);
            lines.Add(Invariant($"[{Key(prefix, number)}] {time:yyyy-MM-dd HH:mm:ss} :: {text}"));
        }

        return string.Join('\n', lines);
    }

    public static void Cancel(string prefix, int lastNumber)
    {
        for (var number = 0; number <= lastNumber; number++)
        {
            Alarm.Unregister(Key(prefix, number));
        }
    }

    static string Key(string prefix, int number) => Invariant($"{prefix}_{number:D}");
}
