namespace QuibBloom;

/// <summary>One come-back reminder: when it is due and what it may say.</summary>
public sealed class NotificationInfo
{
    public TIMING timing;
    public int timingDay;
    public int hour;
    public string[] messages = [];

    /// <summary>Used as it stands when the table sets it; else one of <see cref="messages"/>, kept for the run.</summary>
    public string message = "";

    public enum TIMING
    {
        AFTER_INSTALL,
        AFTER_QUIT,
    }

    public DateTime Date => timing switch
    {
        TIMING.AFTER_INSTALL => CountedFrom(Profile.InstallTime),
        TIMING.AFTER_QUIT => CountedFrom(WallClock.Now),
        _ => default,
    };

    internal string Message => string.IsNullOrEmpty(message) ? message = messages.PickRandom() : message;

    internal bool HasText => !string.IsNullOrEmpty(message) || messages is { Length: > 0 };

    DateTime CountedFrom(DateTime day) => day.Date.AddDays(timingDay).AddHours(hour);
}

public sealed class NotificationSetting : SingletonScriptableBase<NotificationSetting>
{
    public List<NotificationInfo> list = [];

    /// <summary>The rows that have something to say, each with its place in the list.</summary>
    internal (int Index, NotificationInfo Item)[] Rows { get; private set; } = [];

    protected override void Check()
    {
        var rows = list.Index().ToLookup(row => row.Item.HasText);
        var silent = string.Join(", ", rows[false].Select(row => row.Index));
        if (silent != "")
        {
            Debugger.Error($"NotificationSetting: no text in row {silent}, which is left out.");
        }

        Rows = [.. rows[true]];
    }
}
