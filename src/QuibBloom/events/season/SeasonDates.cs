using System.Globalization;
using System.Text.Json.Serialization;

namespace QuibBloom;

/// <summary>A settings row that holds between two midnights, both included.</summary>
public abstract class SeasonDates
{
    const string DayFormat = "yyyy-MM-dd";

    public string startDate = "";
    public string endDate = "";

    [JsonIgnore]
    public DateTime StartDate => DateTime.ParseExact(startDate, DayFormat, CultureInfo.InvariantCulture);

    /// <summary>The midnight with which that day begins: the day itself is no longer played.</summary>
    [JsonIgnore]
    public DateTime EndDate => DateTime.ParseExact(endDate, DayFormat, CultureInfo.InvariantCulture);

    public int Days => (EndDate - StartDate).Days;

    public bool Holds(DateTime time) => time.IsIn(StartDate, EndDate);

    public bool Overlaps(SeasonDates other) => StartDate <= other.EndDate && other.StartDate <= EndDate;

    /// <summary>Whether the row can be played. If not, one line in the log says why.</summary>
    public bool Check(string rowName)
    {
        var fault = !IsDay(startDate) || !IsDay(endDate) ? $"its dates '{startDate}' and '{endDate}' are not both {DayFormat}"
            : EndDate < StartDate ? "it ends before it starts"
            : FindFault();
        if (fault != null)
        {
            Debugger.Error($"{rowName} is left out: {fault}.");
        }

        return fault == null;
    }

    protected abstract string? FindFault();

    static bool IsDay(string text) =>
        DateTime.TryParseExact(text, DayFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out _);
}
