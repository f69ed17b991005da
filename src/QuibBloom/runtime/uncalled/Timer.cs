using System.Globalization;

namespace QorvModule.Utility;

/// <summary>A countdown to a fixed local time.</summary>
public sealed class Timer(DateTime destTime)
{
    internal const string StoredFormat = "yyyy/MM/dd HH:mm:ss";

    public DateTime DestTime { get; private set; } = destTime;

    public string DestTimeString => SafeConvertUtil.DateTimeToString(DestTime, StoredFormat);

    public bool IsDone => Span <= TimeSpan.Zero;

    public TimeSpan Span => DestTime - WallClock.Now;

    /// <summary>Whole days are not shown.</summary>
    public string Display => DisplayByFormat("{0:d2}:{1:d2}:{2:d2}");

    public void Init(DateTime destTime) => DestTime = destTime;

    /// <summary>The arguments 0, 1 and 2 are the hours, minutes and seconds that are left.</summary>
    public string DisplayByFormat(string formatString)
    {
        var left = Span;
        return string.Format(CultureInfo.InvariantCulture, formatString, left.Hours, left.Minutes, left.Seconds);
    }
}
